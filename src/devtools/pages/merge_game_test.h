/*
 * Declares a console page that is active as soon as isPlaying() holds, while its buttons also wait
 * for isGameReady().
 */
#pragma once

#include "devtools/console/u_game_test_widget.h"

namespace quarrytide {

// Reloads the game into either world.
class MergeGameTest final : public UGameTestWidget {
public:
    std::string getName() const override { return "Merge Level"; }
    bool isActive() const override { return isPlaying(); }
    void drawWidget() override;
};

}
