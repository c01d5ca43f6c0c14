#pragma once

#include "board/game/board_fwd.h"
#include "board/model/merge_point.h"
#include "board/view/cell_pointer_type.h"
#include "data/time/backend_time.h"
#include "engine/core/task.h"
#include "runtime/subjects/subject_base.h"

namespace quarrytide {

struct ItemPointerInfo;
enum class MergeItemAnimationType;

// A small widget above an item, as the item's view sees it. The view makes it once, and then shows and hides it.
class ICellPointer : public virtual Object {
public:
    virtual ISubject<MergePoint> onPointerClick() const = 0;
    virtual Ref<ISubjectContext> context() const = 0; // Ended whenever the pointer is hidden.
    virtual Ref<CellContentRenderer> parent() const = 0;
    virtual Ref<MergeGameRunner> gameRunner() const = 0;

    virtual MergePoint cellCoordinates() const = 0;
    virtual void setCellCoordinates(MergePoint point) = 0;
    virtual CellPointerType pointerType() const = 0;
    virtual void setPointerType(CellPointerType type) = 0;
    virtual CellPointerSize pointerSize() const = 0;
    virtual Vector3 initialPos() const = 0;
    virtual void setInitialPos(Vector3 position) = 0;

    virtual void init(Ref<ISubjectContext> context, Ref<CellContentRenderer> parent, const ItemPointerInfo& info) = 0;
    virtual void hide() = 0;
    virtual void show() = 0;
    virtual void destroy() = 0;
    virtual void updateCoordinates(MergePoint point) = 0;
    virtual void initContent(const Own<MergeCellContent>& content) = 0;

    // The delay is in seconds.
    virtual void playAnimation(MergeItemAnimationType type, float delay, BackendTime endTime) = 0;
    virtual Task<> playAnimationAsync(MergeItemAnimationType type, float delay, BackendTime endTime) = 0;
};

}
