#pragma once

#include "engine/core/engine_event.h"
#include "engine/device/device_service.h"

namespace quarrytide {

// What the game asks of the system around it.
class SystemServices : public DeviceService<SystemServices> {
public:
    virtual std::string clipboard();
    virtual void setClipboard(const std::string& text);
    virtual void share(const std::string& text, const std::string& mimeType, const std::string& title);
    // Opens a web address or a store's page outside the game. Other kinds are logged and ignored.
    bool openAddress(const std::string& address);
    EngineEvent<std::string> addressNotOpened; // Nothing on this machine could show it. It may take a moment to know.

    virtual std::vector<std::string> installedPackages();
    virtual bool launchPackage(const std::string& id);
    virtual void moveToBackground();
    virtual void showNote(const std::string& title, const std::string& text); // Outside of the game's window.

    // The address with which the player opened the game, if any, and those that come while it runs.
    std::string startLink;
    EngineEvent<std::string> linkOpened;

    std::vector<std::string> packages; // what the stand-in names as installed

protected:
    virtual void open(const std::string& address); // a checked one

private:
    std::string copied;
};

}
