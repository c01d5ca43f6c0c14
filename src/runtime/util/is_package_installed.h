#pragma once

#include <string>
#include <vector>

namespace quarrytide {

enum class GameStore { Unknown = 0, AppStore = 1, GooglePlay = 2, Amazon = 3 };

// One app, as the stores of each platform know it.
struct ApplicationPackage {
    std::string installUrl; // goes before the store's page
    std::string iosSchema;
    std::string androidPackage;
    std::string iosAppStoreId;
    std::string fbLink;
};

// Other apps on the device, and the stores that sell them. Whatever opens something answers whether it did.
struct IsPackageInstalled {
    enum class OpenMode { StoreListing = 0, Review = 1 }; // only some platforms make a difference

    static GameStore CurrentGameStore(); // The store that this game came from.

    static const std::vector<std::string>& installedPackages(); // as they were at the first question
    static bool isPackageInstalled(const std::string& package);
    static bool isPackageInstalled(const ApplicationPackage& package);
    static bool openPackage(const ApplicationPackage& package);
    static bool openAndroidPackage(const std::string& package_id);
    static bool openStore(const ApplicationPackage& package, OpenMode openMode = OpenMode::StoreListing);
    static bool openStoreById(const std::string& store_id);
    static bool openPackageOrInstall(const ApplicationPackage& package);

    static bool openUrl(const std::string& url); // web addresses and store pages only
    static void moveGameToBackground();

    static bool canUseUrlSchema(const std::string& url) { return false; } // apps are known by their package here
    static std::string getFullIosSchemaUrl(const std::string& schema);
};

}
