#pragma once

#include "devtools/pages/board/items_game_test_helper.h"

namespace quarrytide {

// Puts an item on the board in a bubble.
class BubbleGameTest final : public ItemsGameTestHelper {
public:
    std::string getName() const override { return "Bubble"; }
    bool isActive() const override;
    void drawWidget() override;

private:
    static void spawnBubble(MergeGameRunner& gameRunner, const MergeItem* item);
};

}
