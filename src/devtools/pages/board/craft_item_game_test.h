#pragma once

#include "devtools/pages/board/items_game_test_helper.h"

#include <array>

namespace quarrytide {

// Sends any item to a board, in a parcel.
class CraftItemGameTest final : public ItemsGameTestHelper {
public:
    std::string getName() const override { return "Craft Item"; }
    bool isActive() const override { return isGameReady(); }
    void drawWidget() override;

private:
    static constexpr std::array countArray{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 25, 50, 75};

    void addToTable() const;

    int count = 0; // An index into countArray.
};

}
