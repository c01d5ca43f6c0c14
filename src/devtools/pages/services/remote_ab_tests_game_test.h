#pragma once

#include "devtools/console/u_game_test_widget.h"

namespace quarrytide {

struct RemoteConfigEntry;

// Shows the tests and rollouts that the player is in, and the remote configuration.
class RemoteAbTestsGameTest final : public UGameTestWidget {
public:
    std::string getName() const override { return "Remote AB tests"; }
    bool isActive() const override;
    void drawWidget() override;

private:
    void drawTestInfo(const Texts& tests);
    void drawRemoteConfig();
    void drawEntries(const std::vector<RemoteConfigEntry>& entries) const;

    Choice testToStop;
    bool showRemoteConfig = false;
};

}
