/*
 * Stands in for the system around the game: requests such as sharing or launching are written down
 * with note(), while the clipboard and the installed packages are plain members. openAddress()
 * checks the scheme before it calls open(), so an override of open() needn't repeat that check for
 * what comes this way.
 */
#include "engine/device/system_services.h"

#include "engine/core/log.h"

#include <algorithm>
#include <array>
#include <fmt/format.h>
#include <strings.h>

namespace quarrytide {

namespace {
// The web, the stores, and the app of the social network.
constexpr std::array openedSchemes{"http", "https", "market", "amzn", "social"};

bool mayBeOpened(const std::string& address)
{
    // Without "://" find() gives npos and substr() returns the whole address. The comparison of
    // sizes below then refuses it, so a bare "market" doesn't pass. Case doesn't matter: "HTTPS"
    // matches "https".
    const std::string scheme = address.substr(0, address.find("://"));
    return scheme.size() < address.size()
        && std::ranges::any_of(
            openedSchemes, [&scheme](const char* known) { return strcasecmp(known, scheme.c_str()) == 0; });
}
}

bool SystemServices::openAddress(const std::string& address)
{
    if (!mayBeOpened(address)) {
        logWarning(fmt::format("Not an address to open: {}", address));
        return false;
    }
    open(address);
    return true;
}

void SystemServices::open(const std::string& address)
{
    note("open " + address);
}

std::string SystemServices::clipboard()
{
    return copied;
}
void SystemServices::setClipboard(const std::string& text)
{
    copied = text;
}

void SystemServices::share(const std::string& text, const std::string& mimeType, const std::string& title)
{
    note(fmt::format("share {} as {}: {}", mimeType, title, text));
}

std::vector<std::string> SystemServices::installedPackages()
{
    return packages;
}

bool SystemServices::launchPackage(const std::string& id)
{
    // The request is noted even when the package is missing and the answer is false.
    note("launch " + id);
    return std::ranges::find(packages, id) != packages.end();
}

void SystemServices::moveToBackground()
{
    note("move to background");
}

void SystemServices::showNote(const std::string& title, const std::string& text)
{
    note(fmt::format("show {}: {}", title, text));
}

}
