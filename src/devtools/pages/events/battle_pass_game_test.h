#pragma once

#include "devtools/console/u_game_test_widget.h"

namespace quarrytide {

class BattlePassManager;

// Starts a battle pass, or hurries the running one on.
class BattlePassGameTest final : public UGameTestWidget {
public:
    std::string getName() const override { return "Battle Pass"; }
    bool isActive() const override { return isPlaying(); }
    void drawWidget() override;

private:
    void drawRunningPass(BattlePassManager& manager) const;
    void drawStart(BattlePassManager& manager);

    Choice chosenBattlePass; // The id of a kind.
};

}
