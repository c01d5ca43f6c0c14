/*
 * Declares a page that keeps two picks between draws, a set of tasks and a chain in it, and
 * narrows its commands by one and then the other.
 */
#pragma once

#include "devtools/console/u_game_test_widget.h"

namespace quarrytide {

class IChainTasksProvider;
struct ITaskChain;

// Resets, unlocks and completes the task chains of the main world.
class ChainTasksGameTest final : public UGameTestWidget {
public:
    std::string getName() const override { return "Chain Tasks"; }
    bool isActive() const override { return isGameReady(); }
    void drawWidget() override;

private:
    void drawChains(IChainTasksProvider& controller);
    void drawChainCommands(IChainTasksProvider& controller, const ITaskChain& chain) const;

    // A key made of the controller's id, a dot and the tasks id, not the controller's id alone.
    Choice controllerId;
    // A row in the list sorted by name, not a chain id.
    int selectedChain = -1;
};

}
