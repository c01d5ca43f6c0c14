#pragma once

#include "devtools/console/u_game_test_widget.h"

namespace quarrytide {

// Shows the workers of the running table, and adds temporary ones.
class WorkersGameTest final : public UGameTestWidget {
public:
    std::string getName() const override { return "Workers"; }
    bool isActive() const override { return isGameReady(); }
    void drawWidget() override;
};

}
