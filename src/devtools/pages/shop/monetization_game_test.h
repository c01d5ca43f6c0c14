#pragma once

#include "devtools/console/u_game_test_widget.h"

namespace quarrytide {

// Shows and resets what decides about videos and advertisements.
class MonetizationGameTest final : public UGameTestWidget {
public:
    std::string getName() const override { return "Monetization"; }
    bool isActive() const override { return hasPlayer(); }
    void drawWidget() override;

private:
    void drawRewardedVideo() const;
    void drawSegmentation() const;
};

}
