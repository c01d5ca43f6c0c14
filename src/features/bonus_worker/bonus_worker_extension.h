#pragma once

#include "board/game/base_logic_extension.h"
#include "engine/core/task.h"
#include "runtime/subjects/subject.h"

#include <cstdint>

namespace quarrytide {

enum class BuildingWidgetIconType;

// The rules of the bonus worker, who does up to an hour of a construction or of a mine's reload at once. He keeps his
// seconds in remainingProductionLimit. After a job he comes back with the rest of them, or leaves a spanner behind.
class BonusWorkerExtension final : public BaseLogicExtension {
public:
    static BonusWorkerExtension& of(const MergeGameRunner& runner);
    static const MergeItem& workerItem();
    static int64_t workingTimeOf(const MergeCellContent& worker); // In milliseconds.

    Subject<> onWorkerUsed; // A bonus worker has used up his time.

    bool isCorrectFeature(const Own<MergeCellContent>& content) const override; // Not the spanners that he is made of.
    bool onCellClick(const Own<MergeCell>& cell, CellClickType clickType, Ref<CellContentRenderer> view) override;
    CustomMergeResult performCustomMerge(const Own<MergeCell>& fromCell, const Own<MergeCell>& toCell) override;
    using BaseLogicExtension::onNewContentCreated;
    void onNewContentCreated(const Own<MergeCellContent>& contentA, const Own<MergeCellContent>& newContent,
        RefererCategory refererCategory, Ref<CellContentRenderer> view) override;

    // ---- For buildings and mines ----

    bool hasAvailableBonusWorker() const;
    bool canUseSendBonusWorker() const; // He is offered only while all ordinary workers are busy.
    BuildingWidgetIconType signOfWaitingSite() const;
    Own<MergeCell> getBonusWorkers() const; // The one with the least time left, or none. One in a bubble is left out.
    void buildWithBonusWorker(const Own<MergeCell>& buildCell);

private:
    CustomMergeResult useBonusWorker(Own<MergeCell> fromCell, Own<MergeCell> toCell);
    void startWork(const Own<MergeCell>& site);
    Task<> finishWork(Own<MergeCell> fromCell, Own<MergeCell> site);
    Own<MergeCell> placeReplacement(MergePoint near, int secondsLeft);
    void shorten(const Own<MergeCell>& site, int64_t time);
};

}
