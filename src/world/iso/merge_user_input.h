#pragma once

#include "board/game/drag_coordinates.h"
#include "board/game/i_draggable_node.h"
#include "engine/input/pointer_listener.h"
#include "engine/scene/component.h"
#include "engine/scene/layers.h"

#include <optional>
#include <set>

namespace quarrytide {

class BlockGUI;
class BoxCollider;
class Camera;
class IsoInput;
class IsoMergeCell;
class ItemPointer;
class MergeInputHandler;
class PointerButtonClickHandler;
class TableContentRenderer;
struct RayHit;

// Turns presses, drags and releases on the board into the gestures of the running game, and converts between the screen
// and the board. It hears of every press that the interface leaves to the board, and decides whom the press belongs to:
// an item or a flying object follows it, and anywhere else the camera does.
//
// The gestures stand in merge_user_input_gestures.cpp. Screen positions are pixels.
class MergeUserInput : public Component, public PointerListener {
public:
    static constexpr FrameGroup frameGroup = FrameGroup::BoardInput;

    // Set by the layout.
    Ref<IsoInput> isoInput;
    Ref<BoxCollider> boxCollider; // It covers the board and takes the presses.

    Ref<MergeInputHandler> inputHandler; // Set by the game runner, before init().

    void init();
    void startTrackingTouch();
    void stopTrackingTouch() { isTrackingTouch = false; }
    void destroy(); // The game has ended. The component itself stays.

    // ---- Touches ----

    bool isTouchActive() const { return static_cast<bool>(touchNode); }
    void touchEnded() { touchMoved(true); } // Ends the touch as if the finger were lifted.
    void cutOffPress(); // Sends a dragged item home. The release that follows means nothing.
    void clearTouchNode() { touchNode.reset(); }
    // While it is active, the board takes presses and the camera can't be dragged; otherwise it is the other way round.
    void setLayer(bool active);

    // ---- The camera ----

    void setCameraMovementAllowed(bool isAllowed); // A camera that is held stays blocked.
    // Blocks the camera until this holder and all others have let go. One holder counts once.
    void holdCamera(const Object& holder);
    void releaseCamera(const Object& holder);
    void unblockCamera(Ref<BlockGUI> blockGUI); // The board stays touchable while a tutorial blocks the interface.
    bool isCameraBlocked() const { return blockCamera; }
    void setPopUpOpenState(bool isOpened); // A pop-up that opens sends a dragged item home.
    void setCameraStartPosition(Vector2 position);
    void setCameraPosition(Vector3 pos, bool animate, std::function<void()> callback = {});
    void moveCameraToPositionWithBlock(Vector3 pos); // The player can't interfere until the camera has arrived.
    float getCurrentZoomLevel() const;
    Vector3 fixPositionOfBounds(Vector3 pos, Vector2 xOffsetOfBounds, Vector2 yOffsetOfBounds) const;
    Ref<Camera> cam() const;
    Ref<IsoInput> isoInputReference() const { return isoInput; }

    // ---- Between the screen and the board ----

    Vector3 convertMapToScreenCoordinates(Ref<SceneObject> fromTransform) const;
    // The place on the ground that shows at a position. It may lie in the sea, where there is no cell.
    DragCoordinates getCalculatedWorldPosition(Vector2 position) const;
    DragCoordinates getDragCoordinatesByCamPoint(Vector2 camPoint = {0.5f, 0.5f}) const; // From 0 to 1 on both axes.

    // The tile at a position, or none. When the mask includes the items' outlines, an item's picture stands for its
    // tile.
    Ref<IsoMergeCell> getCellFromRay(Vector2 rayOrigin, LayerMask layerMask) const;
    Ref<IsoMergeCell> getTouchPoint(LayerMask layerMask) const; // Where the finger is, or was last.
    // These two look through the items at the ground.
    Ref<IsoMergeCell> getCellUnderPointer() const { return getTouchPoint(allExceptFullSizeColliders); }
    Ref<IsoMergeCell> getCentralIsoMergeCell() const;

    void pressed(bool down) override;
    void pressLost() override;
    void dragged(Vector2 delta) override;
    void everyFrame() override;
    void paused(bool pause) override;

private:
    using Hits = std::vector<RayHit>;
    struct Touched {
        Hits hits;
        std::optional<Vector2> point; // The cell's, if there is one.
        Ref<ItemPointer> card; // None where the ground or an item shows.
    };

    Ref<TableContentRenderer> tableRenderer() const;
    Vector2 pixelsOf(Vector2 camPoint) const;
    Ref<IsoMergeCell> cellOfOutline(const SceneObject& outline) const;

    double timeAfterFirstClick() const;
    bool canDoClick() const;
    bool canDoDoubleClick() const;
    bool acceptsTouches() const;

    Touched whatShowsUnderPointer() const;
    void clearWayForLesson(Hits& hits, MergePoint point) const;
    bool leavesInReach(const ItemPointer& card, MergePoint point) const;
    void press(const Touched& touched);
    bool tryTouchFlyingObject(const Hits& hits);
    void pressGround(std::optional<Vector2> point);
    void release(const Touched& touched);
    void releaseGround(const Touched& touched);
    bool isSecondClickOnButton(const Hits& hits) const;
    void touchItemOf(const Ref<ItemPointer>& card);
    void endTouch();
    void doubleClickOnConsumable();
    void cutOffTouch();

    void setTouchNode(Vector2 point, DragState state);
    void startTouch(Own<IDraggableNode> node, DragState state);
    void checkDragState();
    void touchMoved(bool finish);
    void showTouch();
    DragCoordinates coordinatesOfTouch() const;
    void holdTouch();
    void scrollAtEdge();
    void scrollAtRim();
    void stopScrolling();
    void reportHover();
    void closeCardLeftBehind();

    LayerMask fullSizeCollidersLayer = 0, allExceptFullSizeColliders = allLayers;
    bool isTrackingTouch = false;
    bool blockCamera = false;
    std::set<const Object*> cameraHolders;

    Own<IDraggableNode> touchNode; // The touch of an item or a flying object, from its press to its release.
    Vector2 touchStartCoordinates;
    std::optional<DragCoordinates> shownAt; // Where a dragged item shows, and where a drop puts it.
    bool isMapDrag = false; // The press belongs to the camera.
    bool isScrolling = false; // The map moves because a finger holds an item near the edge of the screen.
    float secondsAtRim = 0; // How long the mouse has held an item at the rim of the screen.
    bool isPressCutOff = false; // The press has ended for the game, although its release is still to come.
    Vector2 savedDelta; // The last movement of any drag.
    std::optional<Vector2> previousCellClick; // The point of the last item that was pressed.
    double savedClickTime = 0; // The real time at which the last touch of an item ended, in seconds.
    Ref<PointerButtonClickHandler> clickedButton; // The last one on an item's card or bubble,
    double buttonClickTime = 0; // when it was clicked, in seconds of real time,
    Vector2 buttonClickPosition; // and where.
};

}
