#pragma once

#include "board/model/merge_cell.h"
#include "board/model/merge_item.h"

#include <functional>

namespace quarrytide {

class CellContentRenderer;
class MergeGameRunner;

// One item as a player sees it on the open ground.
struct Thing {
    Own<MergeCell> cell; // Its base cell.
    Own<MergeCellContent> content;

    MergePoint point() const { return cell->coordinates; }
    const MergeItem& item() const { return *content->item; }
    bool is(SpecialItemType type) const { return item().specialItemType == type; }
    std::vector<MergePoint> footprint() const;
    std::string name() const; // Such as "wood-chest:1 at (8, -18)".
};

// What a player sees of the running board at one moment: nothing under fog, and nothing that is locked or in a bubble.
class Glance {
public:
    explicit Glance(MergeGameRunner& runner);

    std::vector<Thing> things;
    int freeCells = 0;

    std::vector<Thing> where(const std::function<bool(const Thing&)>& fits) const;
    std::vector<Thing> equalTo(const Thing& thing) const; // The thing itself is among them.
    // Two glances have the same print when nothing has moved, come, gone or changed its state.
    size_t print() const;
};

}
