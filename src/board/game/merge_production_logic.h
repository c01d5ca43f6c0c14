#pragma once

#include "board/game/board_logic.h"
#include "runtime/app/signal.h"

namespace quarrytide {

class ContentOverviewPopUp;
class IElectorsController;
class ItemsProducer;
struct NewMergeItem;

// Turns producers into new items: taps on producers, chests, and the payouts of obstacles and heroes. All state lies in
// the producer's content. A batch that is used up is only marked here; the feature that owns the producer refills it.
class MergeProductionLogic : public BoardLogic {
public:
    // Times the square of the camera's zoom, this is how far from the middle of the screen an item seeks its equals.
    static constexpr float zoomToFlyFraction = 0.25f;

    using BoardLogic::BoardLogic;

    Signal<Ref<ContentOverviewPopUp>> onContentOverviewPopUpOpened;

    // ---- Requests. Each answers whether the cell has produced. ----

    bool produceItemsOnClick(Own<MergeCell> cell); // The caller ends the move.
    bool produceOnRemoving(Own<MergeCell> cell); // Pays out an obstacle whose timer has ended, and ends the move.
    // Drops the whole batch, or all sets of a chest, and retires a producer that is used up. On a full board it stops
    // and tells the player; the next request resumes with the same item. The caller ends the move.
    bool produceItemsToNearestCell(Own<MergeCell> cell);
    // Called for every occupied cell after every move, so it has to be cheap.
    void produceItemsOnEmptySpace(const Own<MergeCell>& cell);

    bool openChestPopUp(const Own<MergeCell>& cell); // False when the cell holds no chest that can be opened now.

    // ---- What comes next, and where it lands ----

    // The next item that lands is this one, if the producer's table holds it.
    void setPreferredGeneratedItem(const MergeItem* item) { preferredGeneratedItem = item; }
    // The rarest item of the producer's next batch, or none.
    const MergeItem* getProductionItem(const Own<MergeCellContent>& content, const MergeItem* item) const;
    // A free cell beside the item's equals, or else near the middle of the screen; none on a full board.
    Own<MergeCell> findMostSuitableCell(const MergeItem* item, bool useInfinityDistance) const;

private:
    enum class RunResult {
        Done,
        Stopped,
        // An obstacle's very last item found no cell. It gets the obstacle's own.
        LastItemWaits,
    };

    bool tryToProduceUsingWorkers(const Own<MergeCell>& cell);
    bool tryToProduceUsingEnergy(const Own<MergeCell>& cell);

    RunResult produceSets(ItemsProducer& producer);
    RunResult produceBatch(ItemsProducer& producer);
    void finishRun(ItemsProducer& producer, RunResult result);
    void markBatchAsUsedUp(const ItemsProducer& producer);
    void showNoSpace(const Own<MergeCellContent>& producer) const;

    void destroyItem(ItemsProducer& producer);
    Own<MergeCellContent> createFollower(ItemsProducer& producer) const;
    void downgradeItem(const ItemsProducer& producer);

    NewMergeItem getNext(const ItemsProducer& producer) const;
    NewMergeItem getNextForSet(const ItemsProducer& producer) const;
    IElectorsController& electorsController() const;

    const MergeItem* preferredGeneratedItem = nullptr;
};

}
