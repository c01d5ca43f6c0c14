#pragma once

#include "board/game/base_logic_extension.h"
#include "engine/core/vector.h"

namespace quarrytide {

// The rules that hold for every item: a tap opens a chest or collects a consumable.
class CoreExtension final : public BaseLogicExtension {
public:
    bool isCorrectFeature(const Own<MergeCellContent>&) const override { return true; }
    bool onCellClick(
        const Own<MergeCell>& cell, CellClickType clickType, Ref<CellContentRenderer> contentRenderer) override;

    // Right after a crop was collected, this collects all other crops.
    void onCellDoubleEmptyClick();

private:
    // Where the crop lay that was tapped last, on the board and on the screen. A tap on any other item forgets both.
    Own<MergeCell> savedForDoubleClickCell;
    Vector3 savedFromScreenCoordinates;
};

}
