/*
 * Finds out which apps the device has, and opens an app, its store page or an address. The
 * installed packages are read into one kept list, which later questions search again. Opening goes
 * from the app itself to its own install address or else the page in the current store, and
 * SystemServices does the actual work.
 */
#include "runtime/util/is_package_installed.h"

#include "engine/core/per_run.h"
#include "engine/device/store.h"
#include "engine/device/system_services.h"

#include <algorithm>

namespace quarrytide {

GameStore IsPackageInstalled::CurrentGameStore()
{
    // Each kind other than Amazon counts as Google Play.
    return Store::current().kind() == "Amazon" ? GameStore::Amazon : GameStore::GooglePlay;
}

const std::vector<std::string>& IsPackageInstalled::installedPackages()
{
    static PerRun<std::vector<std::string>> _packages([] { return SystemServices::current().installedPackages(); });
    return *_packages;
}

bool IsPackageInstalled::isPackageInstalled(const std::string& package)
{
    // Both calls return a reference to the same vector, so the two iterators may be compared.
    return std::ranges::find(installedPackages(), package) != installedPackages().end();
}

bool IsPackageInstalled::isPackageInstalled(const ApplicationPackage& package)
{
    // An app without an Android package name counts as not installed.
    return !package.androidPackage.empty() && isPackageInstalled(package.androidPackage);
}

bool IsPackageInstalled::openPackage(const ApplicationPackage& package)
{
    return isPackageInstalled(package) && openAndroidPackage(package.androidPackage);
}

bool IsPackageInstalled::openAndroidPackage(const std::string& package_id)
{
    return SystemServices::current().launchPackage(package_id);
}

bool IsPackageInstalled::openStore(const ApplicationPackage& package, OpenMode)
{
    // An install address is preferred and its result is final: the store page is not tried when it
    // fails to open.
    if (!package.installUrl.empty()) return openUrl(package.installUrl);
    return !package.androidPackage.empty() && openStoreById(package.androidPackage);
}

bool IsPackageInstalled::openStoreById(const std::string& store_id)
{
    const bool amazon = CurrentGameStore() == GameStore::Amazon;
    return openUrl((amazon ? "amzn://apps/android?p=" : "market://details?id=") + store_id);
}

bool IsPackageInstalled::openPackageOrInstall(const ApplicationPackage& package)
{
    // The store is opened when the app is not in the list, and also when launching it fails.
    return openPackage(package) || openStore(package);
}

bool IsPackageInstalled::openUrl(const std::string& url)
{
    return SystemServices::current().openAddress(url);
}

void IsPackageInstalled::moveGameToBackground()
{
    SystemServices::current().moveToBackground();
}

std::string IsPackageInstalled::getFullIosSchemaUrl(const std::string& schema)
{
    return schema.find('/') == schema.npos ? schema + "://play/" : schema;
}

}
