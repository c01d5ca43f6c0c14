#pragma once

#include "board/game/board_logic.h"
#include "runtime/app/signal.h"

namespace quarrytide {

class ContentOverviewPopUp;

// Turns producers into new items: taps on producers, chests, and the payouts of obstacles and heroes.
class MergeProductionLogic : public BoardLogic {
public:
    using BoardLogic::BoardLogic;

    Signal<Ref<ContentOverviewPopUp>> onContentOverviewPopUpOpened;

    // Each answers whether the cell has produced.
    bool produceItemsOnClick(Own<MergeCell> cell);
    bool produceOnRemoving(Own<MergeCell> cell);
    bool produceItemsToNearestCell(Own<MergeCell> cell);
    // Called for every occupied cell after every move, so it has to be cheap.
    void produceItemsOnEmptySpace(const Own<MergeCell>& cell);

    bool openChestPopUp(const Own<MergeCell>& cell); // False when the cell holds no chest that can be opened now.

    // A free cell beside the item's equals, or else near the middle of the screen; none on a full board.
    Own<MergeCell> findMostSuitableCell(const MergeItem* item, bool useInfinityDistance) const;
    // The rarest item of the producer's next batch, or none.
    const MergeItem* getProductionItem(const Own<MergeCellContent>& content, const MergeItem* item) const;
    void setPreferredGeneratedItem(const MergeItem* item);
};

}
