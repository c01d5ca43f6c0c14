#pragma once

#include "board/game/board_fwd.h"
#include "board/game/drag_coordinates.h"
#include "board/view/cell_pointer_type.h"
#include "board/view/merge_overlay_type.h"
#include "data/time/backend_time.h"
#include "engine/core/task.h"

#include <functional>

namespace quarrytide {

class ICellPointer;
class IMergeItemRenderer;
class SceneObject;
enum class EffectType;
enum class MergeItemAnimationType;
enum class ZDepth;

// The view of one content: its overlays, at most one shown pointer and at most one hint arrow. It holds no game state.
class CellContentRenderer : public Object {
public:
    using CellHandler = std::function<void(Own<MergeCell>, Ref<CellContentRenderer>)>;

    MergePoint cellCoordinates;
    Own<MergeCellContent> currentContent; // None until the view is bound to a cell.

    Ref<SceneObject> transform() const;
    int getItemSavedDepth() const;

    void updateContentRenderer(const Own<MergeCell>& cell); // Binds the view to the cell and refreshes it.
    void refreshOverlays();
    void playIdleAnimation();
    void clearContentRenderer(); // Leaves only the item's picture.

    Ref<IMergeItemRenderer> getOverlay(MergeOverlayType type) const;
    Ref<IMergeItemRenderer> getOrCreateOverlay(MergeOverlayType type);
    void destroyOverlay(MergeOverlayType type);
    void changeShader(EffectType effect);
    void activeCellItemPlayAnimation(MergeItemAnimationType type, float delay);
    void selectedTileItemPlayAnimation(MergeItemAnimationType type, float delay);
    void deselectTile();

    Ref<ICellPointer> getPointer(CellPointerType type) const;
    void showPointer(Ref<ICellPointer> pointer);
    void hidePointer();

    // Calls the handler when the time has come, if the view's cell still holds a content.
    void subscribeItemTimeEndEvent(BackendTime endTime, CellHandler handler);

    void setDepth(ZDepth depth, MergePoint basePoint);
    void attachToInitialPoint(MergePoint point);
    void startItemDrag();
    void setDragPosition(const DragCoordinates& coordinates);
    void setIsoPositionImmediately(const DragCoordinates& coordinates);
    void flyAndAttach(const DragCoordinates& target);
};

}
