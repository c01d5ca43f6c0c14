#pragma once

#include "devtools/console/u_game_test_widget.h"

namespace quarrytide {

// Starts, fills and ends the piggy bank.
class PiggyEventGameTest final : public UGameTestWidget {
public:
    std::string getName() const override { return "Piggy Event"; }
    bool isActive() const override { return hasPlayer(); }
    void drawWidget() override;
};

}
