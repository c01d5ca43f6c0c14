#pragma once

#include "board/game/board_fwd.h"

#include <functional>

namespace quarrytide {

struct NewMergeItem;

// One run of a producer. It drops the items one at a time and keeps the producer's counters in step with the board. The
// production logic makes one for each request and reads afterwards how the run went.
class ItemsProducer {
public:
    using ItemSource = std::function<NewMergeItem(ItemsProducer&)>;

    // Any cell of the producer will do.
    ItemsProducer(MergeGameRunner& gameRunner, const Own<MergeCell>& forCell, const MergeItem* preferredGeneratedItem);

    MergeGameRunner& gameRunner;
    const Own<MergeCell> producerCell; // The producer's base cell.
    const Own<MergeCellContent> originalContent; // The producer itself, also after it has left the board.

    const MergeItem* preferredGeneratedItem; // None as soon as one item has landed.
    int initialItemsQuantity; // The size of the batch. An item's place in it seeds its draw.
    bool createdConsumable = false;
    // The last item of a producer that goes away. It is placed once the producer has made room for it.
    Own<MergeCellContent> preservedContent;

    int remainingItems() const;
    bool canProduceNow() const;

    // Spends one charge on the next item. False, and nothing is spent, when the producer isn't ready or the item finds
    // no cell.
    bool tryProduceToNearest(const ItemSource& draw);
    // Puts the content on the cell and lets it fly there from the producer.
    void createDroppedItem(const Own<MergeCell>& toCell, const Own<MergeCellContent>& newContent) const;

    static void recalculateRemaining(const Own<MergeCellContent>& content); // Takes one charge.

private:
    void produce(const NewMergeItem& next, const Own<MergeCell>& cell);
};

}
