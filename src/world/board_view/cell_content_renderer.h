#pragma once

#include "board/game/board_fwd.h"
#include "board/game/drag_coordinates.h"
#include "board/view/cell_pointer_type.h"
#include "board/view/merge_overlay_type.h"
#include "data/time/backend_time.h"
#include "engine/core/ordered_map.h"
#include "engine/scene/template.h"
#include "runtime/subjects/subject.h"
#include "world/board_view/item_looks.h"
#include "world/board_view/merge_item_animation_type.h"
#include "world/iso/z_depth.h"

#include <functional>
#include <optional>

namespace quarrytide {

class CellContentRootWidget;
class CellContentWidget;
class Curve;
class ICellPointer;
class IMergeItemRenderer;
class IRenderingApi;
class ITutorial;
class Picture;
class TutorialArrow;
class UTweenable;
class UTweenManager;
class Widget;
struct IdleBehaviourInfo;
enum class ArrowType;

// The view of one content: its overlays, of which the item's picture is one, at most one shown pointer and at most one
// hint arrow. It holds no game state. It is a component of its widget's object, so a Ref to it reads as none as soon as
// the item has left the screen. The registry makes views. All times are in seconds.
//
//     CellContent_(x,y)       the widget and the view; it flies, pops in and shrinks
//         Content             the pointers
//             Root            the overlays; it jumps and shakes
//         the hint arrow
class CellContentRenderer : public Component {
public:
    using CellHandler = std::function<void(Own<MergeCell>, Ref<CellContentRenderer>)>;

    static constexpr float SCALE_ON_DRAG_DURATION = 0.2f;
    static constexpr float TILE_MOVE_DURATION = 0.05f;
    static constexpr float DESTROY_DURATION = 0.15f;
    static constexpr float APPEAR_DURATION = 0.3f;
    static constexpr float IDLE_FLYING_SPEED = 3; // In iso units a second, before the flight's multiplier.
    static constexpr float MIN_FLY_DURATION = 0.4f;
    static constexpr float MERGE_SHOW_DIRECTION_DURATION = 0.3f;
    static constexpr float MERGE_SHOW_DIRECTION_OFFSET = 25; // In the units of the item's picture.

    CellContentRenderer(
        Ref<TableContentRenderer> owner, Ref<MergeGameRunner> gameRunner, Ref<CellContentWidget> widget);

    const Ref<TableContentRenderer> tableContentRenderer;
    const Ref<MergeGameRunner> gameRunner;
    const Ref<CellContentWidget> widget;
    const Ref<CellContentRootWidget> widgetRoot;
    const Own<ISubjectContext> context; // All that the view, its pointers and its arrow subscribe to lives in it.

    MergePoint cellCoordinates;
    Own<MergeCellContent> currentContent; // None until the view is bound to a cell.

    Ref<IRenderingApi> renderingApi() const;
    const IdleBehaviourInfo* idleBehaviourInfo() const;
    bool isSelected() const; // Then the player has opened its card.
    MergePoint currentPositionPoint() const; // The point nearest to where the view is right now.
    Ref<SceneObject> transform() const { return object(); }
    static float baseScale();

    void updateContentRenderer(const Own<MergeCell>& cell); // Binds the view to the cell and refreshes it.
    void playIdleAnimation();
    void clearContentRenderer(); // Leaves only the item's picture, and ends all subscriptions.
    void destroy(); // At once. The registry is not told.
    void destroyed() override;

    // Each call adds one more handler. It is called with the cell at the view's point, if that holds a content.
    void subscribeToCellEvent(Ref<ISubjectContext> lifetime, const ISubject<>& subject, CellHandler handler);
    void subscribeItemTimeEndEvent(BackendTime endTime, CellHandler handler);
    // This handler is called for an empty cell as well.
    void subscribeToCellEvent(
        Ref<ISubjectContext> lifetime, const ISubject<>& subject, std::function<void(Own<MergeCell>)> handler);

    // ---- Depth ----

    void setDepth(ZDepth depth, MergePoint basePoint); // Also moves the view into the panel of that depth class.
    void changeZDepth(ZDepth depth, MergePoint basePoint) { setDepth(depth, basePoint); }
    void transferToPanel(ZDepth depth) { setDepth(depth, latestDepthPoint); }
    int getItemSavedDepth() const;
    void attachToInitialPoint(MergePoint point); // Under fog, the item is grey and hidden.
    // Heavy fog is painted into the ground, so it covers nothing. A view under fog therefore shows none of its parts
    // while its picture is hidden. The picture calls this when it is hidden or shown.
    void refreshFogCover();

    // ---- Overlays ----

    Ref<IMergeItemRenderer> activeCellItemOverlay; // The item's picture.
    Ref<IMergeItemRenderer> selectedTileItemOverlay;

    Ref<IMergeItemRenderer> getOverlay(MergeOverlayType type) const;
    Ref<IMergeItemRenderer> getOrCreateOverlay(MergeOverlayType type); // Throws for a type that isn't registered.
    template <class T>
    Ref<T> getOrCreateOverlay(MergeOverlayType type)
    {
        return as<T>(getOrCreateOverlay(type));
    }
    void destroyOverlay(MergeOverlayType type);
    void refreshOverlays();

    void changeShader(EffectType effect);
    void setSize(RenderSelfMode mode);
    bool setSprite(const Own<Picture>& sprite); // True when the item's picture has changed.
    void activeCellItemPlayAnimation(MergeItemAnimationType type, float delay = 0);

    // An item that can't be moved has no selection frame.
    void tryCreateSelectedTile();
    void selectedTileItemPlayAnimation(MergeItemAnimationType type, float delay = 0);
    void deselectTile();

    template <class T>
    Ref<T> attachPrefab(const Ref<Component>& parent, const Template& prefab) const
    {
        return prefab.instantiate<T>(parent->object());
    }

    // ---- Pointers. Each is made once, and then only shown and hidden. ----

    Subject<> onActivePointerChange; // The shown pointer or the hint arrow has changed.
    bool canHidePointer = true; // Tutorials switch it off to keep a pointer on the screen.

    Ref<ICellPointer> activePointer() const { return _activePointer; }
    CellPointerType activePointerType() const { return _activePointerType; }
    bool isActivePointer(Ref<ICellPointer> pointer) const;
    Ref<ICellPointer> getPointer(CellPointerType type) const;
    Ref<ICellPointer> createOrGetPointer(CellPointerType type, bool isShowPointer);
    template <class T>
    Ref<T> createOrGetPointer(CellPointerType type, bool isShowPointer)
    {
        return as<T>(createOrGetPointer(type, isShowPointer));
    }
    void showPointer(Ref<ICellPointer> pointer);
    void hidePointer();
    void updateCurrentPointer(); // The shown pointer takes the view's point and content.
    void updateItemPointerCoordinates(); // It takes only the point.
    void onPointerClick();
    Task<> showItemPopUpTimerDecreasing(BackendTime endTime);

    // ---- Motion. A view that is being destroyed ignores whatever would hold it back. ----

    bool isFlying() const { return _isFlying; } // True during a production flight.

    void startItemDrag();
    void setDragPosition(const DragCoordinates& coordinates);
    void setIsoPositionImmediately(const DragCoordinates& coordinates);

    // Answers the flight's duration. Unless a fixed one of 0 or more is given, it follows from the distance.
    float showFlyAnimationSegment(const DragCoordinates& target, const Curve* easing, float speedMultiplier,
        std::function<void()> onDone = {}, float fixedDuration = -1);
    void flyAndAttach(const DragCoordinates& target);
    // Jumps to the target with a trail. The task ends at the landing, or when the view is destroyed.
    Task<> showProductionAnimation(
        DragCoordinates target, float speedMultiplier, std::vector<MergeItemAnimationType> animationOnEnd);

    void showAppearAnimation(MergePoint point, bool delayedAppear); // Does nothing unless delayedAppear is set.
    void showAppearAnimation(MergePoint point, float delay);
    void showHideAnimation();
    void showSelectedAnimation();
    // Leans towards the item at `to` again and again, for as long as the dragged item hovers there.
    void showMergeDirection(
        Ref<CellContentRenderer> moveToContent, MergePoint to, Ref<CellContentRenderer> mergeInitiatorCellContent);

    // The caller releases the view from the registry.
    void destroyAnimated(Vector2 destroyPoint, bool overUi, std::optional<DragCoordinates> flyTo = {});
    void playOpenedChestAnimation(Vector2 destroyPoint);

    // ---- The hint arrow ----

    // A view that has an arrow keeps it as it is. An ItemAndPointer arrow goes away once no pointer is shown and the
    // condition holds.
    Ref<TutorialArrow> createHintArrow(ArrowType type, Vector2 offset = {}, std::function<bool()> condition = {},
        Ref<ITutorial> parent = {}, bool usePointerOffset = false);
    void destroyHintArrow();
    bool canShowAutoHintArrow() const { return !arrowObject; }

private:
    struct ArrowRule;

    Own<MergeCell> currentCell() const;
    MergePoint depthPoint() const;
    void liftInto(ZDepth depth);

    std::vector<Own<IMergeItemRenderer>> overlays() const;
    Own<IMergeItemRenderer> makeOverlay(MergeOverlayType type) const;
    void removeOverlay(MergeOverlayType type);
    Ref<ICellPointer> createPointer(CellPointerType type);

    void stopScaling();
    void stopMoving();
    void fly(const DragCoordinates& target, const Curve* easing, float duration, std::function<void()> onDone);
    void scaleTo(float scale, float duration, const Curve* easing);
    void shrinkAndRemove();
    Vector2 leanTowards(const CellContentRenderer& other) const;
    void onShakeEnded(Ref<CellContentRenderer> moveToContent, MergePoint to);

    Ref<TutorialArrow> placeHintArrow(Vector2 position);
    void followWithHintArrow(const ArrowRule& rule);
    void updateHintArrow(const ArrowRule& rule);

    const Ref<UTweenManager> tween; // The scene's tween runner.
    const Ref<UTweenable> tweenNode;

    ZDepth latestDepth = ZDepth::ItemsNormal;
    MergePoint latestDepthPoint; // The base point, without the item's size.

    OrderedMap<MergeOverlayType, Own<IMergeItemRenderer>> activeOverlayes;
    OrderedMap<CellPointerType, Ref<ICellPointer>> existingPointers;
    Ref<ICellPointer> _activePointer;
    CellPointerType _activePointerType = CellPointerType::None;

    bool _isFlying = false;
    bool isLeaving = false; // The view's destruction has begun.
    std::optional<MergePoint> mergeDirectionLastPosition; // The target of the running shake.
    Ref<CellContentRenderer> mergeInitiatorRenderer;

    Ref<SceneObject> arrowObject;
    Own<ISubjectContext> arrowContext;
};

}
