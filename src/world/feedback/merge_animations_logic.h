/*
 * Declares the one place through which the board's rules reach what the player sees, hears and
 * feels. Calls that return void start their effect and don't wait for it, while those that return
 * a task let a flow go on when the animation has ended. The class keeps little state of its own:
 * views are looked up for each call through the private helpers, and a flag tells whether rewards
 * may fly.
 */
#pragma once

#include "board/game/board_logic.h"
#include "board/game/drag_coordinates.h"
#include "board/view/fly_destinations_type.h"
#include "data/time/backend_time.h"
#include "engine/core/task.h"

#include <functional>
#include <optional>

namespace quarrytide {

class SceneObject;
struct AudioClip;
struct CloudInfoParameters;
struct MergeItemInfo;
struct TableCloudInfo;
// A scoped enum that is declared without a type is an int. The full definitions must keep to that,
// or they clash with these lines.
enum class BlockingLayerType;
enum class MergeConsumableSource;
enum class MergeConsumableType;
enum class MergeItemAnimationType;
enum class PaymentCurrency;
enum class RemoveMode;
enum class SoundType;
enum class ZDepth;

// Turns each event of the board into motion, sound and haptics. The board's logics and features never touch a view:
// they call one operation here. What needs a view is skipped for a content that has none. Delays are in seconds.
class MergeAnimationsLogic : public BoardLogic {
public:
    using BoardLogic::BoardLogic;

    Ref<CellContentRenderer> pendingContentRenderer; // None on our boards, which show no pending content.

    // The reference is meant for use at once. Ask again after a wait, since the board may have
    // closed by then.
    TableContentRenderer& tableRenderer() const; // Throws while the runner has no view.
    void playSound(SoundType type) const;

    // ---- Items that appear ----

    void renderInitialTable(const Own<MergeTable>& table);
    // With isInitial the item appears without sound and vibration. The point is where its view is
    // made and shown.
    void createMergeResult(
        const Own<MergeCell>& cell, MergePoint targetPoint, bool isInitial = false, bool delayedAppear = true);
    // Ends when the item has landed, and the content counts as busy until then. A mine that isn't
    // blocked doesn't fly, so for it the task has nothing to wait for.
    Task<> createProducedItem(
        Own<MergeCellContent> producer, Own<MergeCell> toCell, MergePoint fromPoint, MergePoint toPoint);
    // Returns while the drop is still flying. The start may lie outside the board, but the target
    // must be a point of it.
    void createFlyBonusDrop(const Own<MergeCell>& cell, MergePoint fromPoint, MergePoint toPoint);
    void onItemsProducedFromCell(const Own<MergeCell>& cell);

    // ---- Items that go ----

    void destroyContent(
        const Own<MergeCellContent>& content, Vector2 destroyPoint, bool overUi, std::optional<DragCoordinates> flyTo);
    // Without a cell to fly to, the content goes where it is. With one, its view is sent to that
    // cell's coordinates.
    void destroyContent(
        const Own<MergeCellContent>& content, MergePoint destroyPoint, const Own<MergeCell>& flyToCell = {});
    // The same end as destroyContent gives, with overUi set and without a flight.
    void destroyContentOverUi(const Own<MergeCellContent>& content, Vector2 destroyPoint);
    // The chest's view plays its opening and is released, so the content has no view to ask for
    // afterwards.
    void destroyChest(const Own<MergeCellContent>& content, MergePoint destroyPoint);

    // ---- Items that change ----

    Task<> showSourceProductAnimation(Own<MergeCellContent> content);
    // For a factory that was working, the task ends 1.5 s after the production animation, and for
    // others together with it. It ends at once for a content of another type or without a view.
    Task<> startAnimalFactoryProductAnimation(Own<MergeCellContent> content);
    Task<> showItemPopUpTimerDecreasing(Own<MergeCellContent> content, BackendTime endTime);
    // Call this after the cell's layer has changed: the new layer is passed in and isn't read from
    // the cell.
    void changeBlockingVisual(const Own<MergeCell>& cell, BlockingLayerType layer);
    void showUnblockCellAnimation(const Own<MergeCellContent>& content);
    // Passing false brings the item back, so one call undoes the other.
    void hideCell(const Own<MergeCell>& cell, bool hidden);
    void showItem(const Own<MergeCellContent>& content);
    // The view is passed in and not looked up, and may be empty. A content without building logic
    // is left alone.
    void updateBuildingAlpha(const Own<MergeCellContent>& content, Ref<CellContentRenderer> view);
    // Chooses between grey and normal by the cell's present state, so it has to be called again
    // whenever its blocking changes.
    void updateWidgetForItemsWithStepWiseLogic(const Own<MergeCell>& cell);
    void playAllIdleAnimations(const Own<MergeCellContent>& content);

    // ---- Selecting and dragging ----

    void setCellSelectionPoint(const Own<MergeCell>& cell);
    void hideSelectedCell();
    void removeCellSelection();
    void showSelectionAnimation(const Own<MergeCell>& cell);
    void showTileSelection(const Own<MergeCellContent>& content, bool canDrop);
    void deselectTile(const Own<MergeCellContent>& content);
    void showRemoveSelection(const Own<MergeCellContent>& content, bool canRemove);
    void setElementRemoveMode(const Own<MergeCellContent>& content, RemoveMode mode);
    void showMergeDirection(
        const Own<MergeCellContent>& content, const Own<MergeCellContent>& initiator, MergePoint toPoint);
    void showFlyAnimation(const Own<MergeCellContent>& content, MergePoint toPoint);
    // Takes the cell by value like the other tasks, so that it lives as long as the flight.
    Task<> showFlyWithTrail(
        Own<MergeCell> cell, MergePoint toCell, float speedMultiplier, MergeItemAnimationType endAnimation);
    void transferToPanel(const Own<MergeCellContent>& content, ZDepth depth);
    void playBlockedItemSound() { } // These two moments are silent on purpose.
    void playSwapSound() { }

    // ---- Fog ----

    void renderCloud(const TableCloudInfo& cloud);
    void destroyCloud(const TableCloudInfo& cloud);
    void updateClouds(const CloudInfoParameters& parameters);
    void changeCloudInfoVisibility(const TableCloudInfo& cloud, bool visible);
    void markCloudAsCanUnlock(const TableCloudInfo& cloud);
    void unlockCloud(const TableCloudInfo& cloud, std::function<void()> onEnd, bool initial);

    // ---- Rewards and toasts. An origin is a position on the screen, and texts are translated already. ----

    void collectConsumables(const MergeItemInfo& info, const Own<MergeCellContent>& content, Vector3 origin,
        DestinationPositions positions);
    void collectFixedConsumables(const Own<MergeCellContent>& content, MergeConsumableType type,
        MergeConsumableSource source, int amount, Vector3 origin, DestinationPositions positions);
    void showOtherFlyDestination(
        Ref<SceneObject> mapTransform, FlyDestinationsType type, int amount, DestinationPositions positions);
    void disableFlyAnimations(Ref<ISubjectContext> context); // Until the context ends.
    // Sets the flag at once, without regard to a context that was passed to disableFlyAnimations.
    void enableFlyAnimation() { isFlyAnimationEnable = true; }
    void showMergeBonusAnimation(const Own<MergeCellContent>& content, const std::string& text, float delay);
    void showLocalToast(const Own<MergeCellContent>& content, const std::string& message, PaymentCurrency currency,
        float delay, Ref<CellContentRenderer> view = {});
    void showCollectableRequiresHigherLevel(const Own<MergeCellContent>& content);
    void showTapeInfo(const Own<MergeCellContent>& content);
    // AudioClip is only declared above, so whoever calls this has to include its definition.
    AudioClip getToastAudioClip(PaymentCurrency currency) const;

private:
    // The answer may be empty, and has to be tested before use.
    Ref<CellContentRenderer> viewOf(const Own<MergeCellContent>& content) const;
    Ref<CellContentRenderer> viewOf(const Own<MergeCell>& cell) const;
    void play(const Own<MergeCellContent>& content, MergeItemAnimationType type) const;
    // Differs from play in its answer: a task that is already finished when there is nothing to
    // play.
    Task<> playAndWait(const Own<MergeCellContent>& content, MergeItemAnimationType type) const;
    void showMessageAbout(const Own<MergeCellContent>& content, const std::string& text) const;

    // Rewards fly from the start, without a first call of enableFlyAnimation.
    bool isFlyAnimationEnable = true;
};

}
