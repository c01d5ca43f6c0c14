#pragma once

#include "devtools/console/u_game_test_widget.h"

namespace quarrytide {

// Shows advertisements without a reward. The log tells how they ended.
class AppLovinGameTest final : public UGameTestWidget {
public:
    std::string getName() const override { return "AppLovin MAX"; }
    bool isActive() const override { return isPlaying(); }
    void drawWidget() override;
};

}
