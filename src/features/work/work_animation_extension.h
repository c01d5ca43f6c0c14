#pragma once

#include "board/game/base_animation_extension.h"
#include "board/game/feature_id.h"
#include "board/view/cell_pointer_type.h"
#include "engine/core/task.h"
#include "runtime/subjects/subject_base.h"

namespace quarrytide {

// Base of the look of items that work against a timer. It follows the timer and the permission to show pointers; a
// feature says in updatePointer() which pointer belongs to which state.
class WorkAnimationExtension : public BaseAnimationExtension {
public:
    explicit WorkAnimationExtension(FeatureId featureId)
        : featureId(featureId)
    {
    }

    void initCell(const Own<MergeCell>& cell, Ref<CellContentRenderer> view) override;
    void onCellUpdated(const Own<MergeCell>& cell, Ref<CellContentRenderer> view) override;
    void changeItemPhase(const Own<MergeCell>& cell, ItemPhaseType phaseType) override;
    void subscribeToTimeEnd(const Own<MergeCell>& cell, Ref<CellContentRenderer> view) final;
    // Without a view the cell's own is taken. An item of another feature keeps its pointer.
    void showOrHidePointer(const Own<MergeCell>& cell, Ref<CellContentRenderer> view) final;

protected:
    using CellHandler = std::function<void(const Own<MergeCell>&, Ref<CellContentRenderer>)>;

    // Called only while the item may show a pointer.
    virtual void updatePointer(const Own<MergeCellContent>& content, CellContentRenderer& view) = 0;
    virtual void onTimeUp(const Own<MergeCell>& cell, Ref<CellContentRenderer> view) { onCellUpdated(cell, view); }

    // Calls the handler at each signal, while the view lives and shows an item of this feature.
    void follow(const ISubject<>& signal, CellContentRenderer& view, CellHandler handler);
    static void show(CellPointerType type, CellContentRenderer& view);
    static void showTimer(CellContentRenderer& view, bool canSpeedUpForRv = false);
    void updateBuildingAttention(const Own<MergeCell>& cell, Ref<CellContentRenderer> view);

private:
    bool handles(const Own<MergeCellContent>& content) const;
    void timeIsUp(const Own<MergeCell>& cell, Ref<CellContentRenderer> view);
    Task<> timeIsUpNextFrame(Ref<CellContentRenderer> view);

    const FeatureId featureId;
};

}
