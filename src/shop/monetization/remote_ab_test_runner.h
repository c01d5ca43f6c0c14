#pragma once

#include "backend/config/remote_config_manager.h"

namespace quarrytide {

// Tells the A/B tests who is new to the game, and the analytics which test a player has joined.
class RemoteAbTestRunner final : public IRemoteAbTestRunner {
public:
    bool isNewPlayer() override;
    void onNewTestStart(const RemoteAbTest& test, const std::string& variantId) override;
    void onTestContinue(const RemoteAbTest&, const std::string&) override { }
};

}
