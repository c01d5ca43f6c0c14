#pragma once

#include "devtools/console/u_game_test_widget.h"

namespace quarrytide {

// Lists the notifications that are planned on this device.
class PushNotificationsGameTest final : public UGameTestWidget {
public:
    std::string getName() const override { return "Push notifications"; }
    bool isActive() const override { return isPlaying(); }
    void drawWidget() override;
};

}
