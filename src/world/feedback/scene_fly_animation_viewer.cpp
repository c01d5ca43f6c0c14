/*
 * Flies rewards across the screen in two ways. An amount is split into at most five pieces made by
 * the destination's counter; a shared FlyTask holds that counter, and landings add their portions
 * to it, or take them off in a reverse flight. Pictures and existing objects become FlyingPiece
 * entries instead, which set off one after another and are destroyed on landing. Both ways run as
 * coroutines over many frames, so objects are tested again after waits. The end is reported
 * through onAnimationFinished, except by flyItems(), whose caller waits for the task.
 */
#include "world/feedback/scene_fly_animation_viewer.h"

#include "engine/core/log.h"
#include "engine/core/waits.h"
#include "engine/scene/scene_tree.h"
#include "shell/scenes/game_scene.h"
#include "shell/tween/tween_tasks.h"
#include "shell/widgets/consumable_auto_update.h"
#include "shell/widgets/icon_storages.h"
#include "world/feedback/animation_utils.h"
#include "world/feedback/i_consumable_prize_destination.h"

#include <algorithm>
#include <cmath>

namespace quarrytide {

namespace {
// Portions
constexpr int PIECES = 5;
constexpr int PAUSE_BETWEEN_PIECES = 70; // ms
constexpr float FLY_DURATION = 0.6f; // s
constexpr int PAUSE_BEFORE_FINISH = 600; // ms
constexpr int PAUSE_BEFORE_RELEASE = 1000; // ms
constexpr float SCREEN_OFFSET_X_AXIS_MAX_POINT = 300;
constexpr float SCREEN_OFFSET_Y_AXIS_MAX_POINT = 300;
constexpr float STEP_TO_FOUND_MAX_POINT = 10;
// Thirty steps of 10 move a point by 300 units at most.
constexpr int ITERATION_COUNT_TO_FOUND_MAX_POINT = 30;

// Pictures and objects
constexpr float FLY_SPEED_ITEMS = 1200; // units a second
constexpr float MIN_ANIMATION_DURATION = 0.4f; // s
constexpr int PAUSE_BETWEEN_ITEMS_MS = 100;
constexpr int SPRITE_SIZE = 250;
constexpr int SPRITE_DEPTH = 1000;

// A world position in the units in which the object's own position is given.
Vector2 besideObject(const SceneObject& object, Vector3 world)
{
    return object.parent() ? object.parent()->toLocal(world) : world;
}

// A move is cut short while its object is being taken apart. Whoever waits for it goes on a frame later.
Task<> moveAndWait(Ref<UTweenManager> tween, Ref<UTweenable> node, UTweenAction::Step move)
{
    if (!co_await UTweenTaskExtensions::runActionAsync(tween, node, move)) co_await nextFrame();
}

int countPieces(int amount, const SceneAnimationViewerParams& params)
{
    // Time isn't split, and 0 per piece would divide by zero, so both fly as a single piece.
    if (params.amountType == CurrencyAmountType::Time || params.currencyPerPiece == 0) return 1;
    // With 10 per piece, 37 gives 3 pieces, 4 gives 0 and is raised to 1, and 200 gives 20 and is
    // cut to 5.
    return std::clamp(amount / params.currencyPerPiece, 1, PIECES);
}

// Walks until the point crosses a bound and returns that bound, not the point beyond it. If no
// bound is crossed, the place reached by the last step is returned.
float findMaxPoint(float point, float step, float lowerBound, float upperBound)
{
    for (int i = 0; i < ITERATION_COUNT_TO_FOUND_MAX_POINT; ++i) {
        point += step;
        if (point < lowerBound) return lowerBound;
        if (point > upperBound) return upperBound;
    }
    return point;
}

void moveToPosition(const IConsumablePrizeDestination& destination, DestinationPositions positions)
{
    const auto& containers = destination.positions();
    const auto container = std::ranges::find(containers, positions, &DestinationContainer::positions);
    // With no container for these positions, or one without a parent, the destination stays where
    // it is.
    if (container != containers.end() && container->parent)
        destination.destination()->setWorldPosition(container->parent->worldPosition());
}

Ref<UTweenable> createItem(const Own<Picture>& picture, Ref<SceneObject> parent, int size)
{
    const Template& prefab = GlobalIconStorage::Instance()->tableSpritePrefab;
    const TableObject item = AnimationUtils::createSpriteObjectOptimized(picture, parent, prefab, SPRITE_DEPTH);
    item.sprite->setWidth(size);
    item.sprite->setHeight(size);
    item.sprite->setFixedAspect(true);
    return item.node;
}
}

// ---- Portions -------------------------------------------------------------------------------------------------------

// One amount on its way. It keeps the counter that it holds, because the destination may be pointed at another one.
struct SceneFlyAnimationViewer::FlyTask {
    FlyTask(int amount, Destination destination, SceneAnimationViewerParams params, bool reverse)
        : amount(amount)
        , remainingAmount(amount)
        , pieces(countPieces(amount, params))
        , reverse(reverse)
        , destination(destination)
        , counter(destination ? destination->autoUpdate() : nullptr)
        , params(std::move(params))
    {
    }

    const int amount;
    // What hasn't landed yet: starts at amount and is 0 once the last piece has landed.
    int remainingAmount;
    const int pieces;
    const bool reverse;
    const Destination destination;
    const Ref<IConsumableAutoUpdate> counter;
    // Must stay below pieces: members are initialized in the order of declaration, and the
    // constructor moves from its argument here, which countPieces() has to read first.
    const SceneAnimationViewerParams params;

    // SubtractBeforeApply suits a counter that already includes the amount: it is taken off first,
    // and the landings bring it back. With 37 on the way in three pieces, 100 drops to 63 and then
    // goes to 75, 87 and 100. AddBeforeApply does the opposite for a reverse flight.
    void holdCounter() const
    {
        if (!counter) return;
        counter->enableAnimationMode();
        const PrizeAnimationStyle style = params.prizeAnimationStyle;
        if (!reverse && style == PrizeAnimationStyle::SubtractBeforeApply) counter->subtractCount(amount);
        if (reverse && style == PrizeAnimationStyle::AddBeforeApply) counter->addCount(amount);
    }

    // None when there is nothing to fly to, or when the counter can't make a piece.
    Ref<IConsumablePrizeFlyingPiece> createPiece() const
    {
        Ref<IConsumablePrizeFlyingPiece> piece;
        // The destination's object is tested too, because flyPiece() reads its position without a
        // test.
        if (counter && destination && destination->destination()) guarded([&] { piece = counter->createPrizePiece(); });
        return piece;
    }

    // The last piece brings what the division has left over.
    void onOnePieceAnimationFinish(int index)
    {
        // 37 in 3 pieces lands as 12, 12 and 13. If the last piece lands early it takes all that
        // remains, and std::min() leaves 0 for those still to come, so the portions add up to the
        // amount in any order.
        addCoinsOneTime(index + 1 == pieces ? remainingAmount : std::min(amount / pieces, remainingAmount));
    }

    void addCoinsOneTime(int portion)
    {
        remainingAmount -= portion;
        // Other amount types leave the counter's number alone here, but the callback below still
        // gets the portion.
        if (counter && params.amountType == CurrencyAmountType::Amount)
            reverse ? counter->subtractCount(portion) : counter->addCount(portion);
        if (params.onOnePortionAdded) guarded([&] { params.onOnePortionAdded(portion); });
    }

    void reportEnd() const
    {
        if (params.onAnimationFinished) guarded(params.onAnimationFinished);
    }
};

void SceneFlyAnimationViewer::startAnimation(
    int amount, Destination destination, SceneAnimationViewerParams params, DestinationPositions)
{
    // The caller gets no task to wait for, so the end is known only through
    // params.onAnimationFinished. The pieces share one FlyTask, which each coroutine keeps alive
    // through its own Own.
    forget(launchAnimations(make<FlyTask>(amount, destination, std::move(params), false)));
}

void SceneFlyAnimationViewer::startReverseAnimation(
    int amount, Destination destination, SceneAnimationViewerParams params)
{
    forget(launchAnimations(make<FlyTask>(amount, destination, std::move(params), true)));
}

Task<> SceneFlyAnimationViewer::launchAnimations(Own<FlyTask> task)
{
    // An amount of 0 or less still reports its end. This happens before the counter is held, so
    // there is nothing to release.
    if (task->amount <= 0) co_return task->reportEnd();
    task->holdCounter();
    std::vector<Task<>> landings;
    for (int index = 0; index < task->pieces; ++index) landings.push_back(launchPieceAnimation(index, task));
    co_await whenAll(std::move(landings));

    // With three pieces the last sets off after 210 ms and lands at about 810 ms. The end is then
    // reported near 1410 ms and the counter released near 2410 ms.
    co_await delay(PAUSE_BEFORE_FINISH);
    task->reportEnd();
    co_await delay(PAUSE_BEFORE_RELEASE);
    if (task->counter) task->counter->disableAnimationMode();
}

// A piece that can't fly, or that is destroyed on its way, counts as landed.
Task<> SceneFlyAnimationViewer::launchPieceAnimation(int index, Own<FlyTask> task)
{
    co_await delay((index + 1) * PAUSE_BETWEEN_PIECES);
    // The viewer may have gone during the wait; then no piece is made.
    const auto piece = exists() ? task->createPiece() : nullptr;
    if (piece) co_await flyPiece(piece, task);
    // The portion is credited before the piece is tested, so a lost piece doesn't lose its amount.
    // The test below is needed because the piece can be destroyed in flight.
    task->onOnePieceAnimationFinish(index);
    if (!piece) co_return;
    piece->onAnimationFinished();
    piece->sceneObject()->destroy();
}

// Not a coroutine itself: the steps run within the call, and only the task of the move is handed
// back. createPiece() has checked the destination just before, with no wait in between, so it is
// read here without a test.
Task<> SceneFlyAnimationViewer::flyPiece(Ref<IConsumablePrizeFlyingPiece> piece, Own<FlyTask> task)
{
    Vector3 start = task->params.originPosition, end = task->destination->destination()->worldPosition();
    if (task->reverse) std::swap(start, end);
    // A forward arc is bent from the point halfway between its ends, a reverse one from the
    // panel's own position.
    const Vector3 middle = findArcMiddle(task->reverse ? panel->object()->worldPosition() : (start + end) / 2);

    SceneObject& object = *piece->sceneObject();
    object.setWorldPosition(start);
    const auto arc = UTweenAction::MoveToBezier(FLY_DURATION, besideObject(object, middle), besideObject(object, end));
    piece->onAnimationStarted();
    return moveAndWait(tween, piece->tweenNode(), arc);
}

// Both points are world positions. The arc is found in the panel's units, so its shape doesn't depend on where in the
// HUD the counter hangs.
Vector3 SceneFlyAnimationViewer::findArcMiddle(Vector3 centre) const
{
    const Vector2 inPanel = panel->object()->toLocal(centre);
    const Rect bounds = panel->rect();
    return panel->object()->toWorld({findMaxPositionAxis(inPanel.x, SCREEN_OFFSET_X_AXIS_MAX_POINT, bounds.width),
        findMaxPositionAxis(inPanel.y, SCREEN_OFFSET_Y_AXIS_MAX_POINT, bounds.height)});
}

float SceneFlyAnimationViewer::findMaxPositionAxis(float centre, float offset, float axisSize)
{
    // A centre within half the axis steps by -10, one beyond it by +10. With an offset of 300 on
    // an axis of 1000, 450 walks down and ends at 300, while 600 walks up and ends at 700. On an
    // axis of 2000, 650 ends at 350, when the steps run out.
    const float step = std::abs(centre) > axisSize / 2 ? STEP_TO_FOUND_MAX_POINT : -STEP_TO_FOUND_MAX_POINT;
    return centre > 0 ? findMaxPoint(centre, step, offset, axisSize - offset)
                      : findMaxPoint(centre, step, offset - axisSize, -offset);
}

void SceneFlyAnimationViewer::setParentDepth(int depth)
{
    panel->depth = depth + 8;
}

// ---- Pictures and objects -------------------------------------------------------------------------------------------

ItemsFlyViewerParams::ItemsFlyViewerParams()
{
    // Without an active scene parent stays unset, and startItemsAnimationAsync() then flies
    // nothing.
    if (const auto scene = GameScene::activeScene()) parent = scene->object();
}

void SceneFlyAnimationViewer::startItemsAnimation(Pictures pictures, ItemsFlyViewerParams params)
{
    forget(startItemsAnimationAsync(std::move(pictures), std::move(params)));
}

void SceneFlyAnimationViewer::startItemsAnimation(
    int, Pictures pictures, Destination destination, SceneAnimationViewerParams params, DestinationPositions positions)
{
    ItemsFlyViewerParams flight;
    flight.originPosition.assign(pictures.size(), params.originPosition + Vector3(0, 0.1f));
    flight.size = SPRITE_SIZE;
    flight.onAnimationFinished = std::move(params.onAnimationFinished);
    // Replaces the scene's object set by the constructor, even with null. In that case no picture
    // flies, but onAnimationFinished is still called.
    flight.parent = destination ? destination->destination() : nullptr;
    if (flight.parent) {
        // The move comes first, since the position read below is where the pictures fly to.
        moveToPosition(*destination, positions);
        flight.parent->setActive(true);
        flight.destinationPosition = flight.parent->worldPosition();
    }
    startItemsAnimation(std::move(pictures), std::move(flight));
}

Task<> SceneFlyAnimationViewer::startItemsAnimationAsync(Pictures pictures, ItemsFlyViewerParams params)
{
    // Null pictures are dropped so that createItem() isn't given one. An empty list flies nothing
    // and goes on to the callback.
    std::erase(pictures, nullptr);
    if (params.parent)
        co_await launchItemsAnimations(createPieces(pictures, params), params);
    else if (!pictures.empty())
        logException("startItemsAnimation parent is null");
    if (params.onAnimationFinished) params.onAnimationFinished();
}

std::vector<SceneFlyAnimationViewer::FlyingPiece> SceneFlyAnimationViewer::createPieces(
    const Pictures& pictures, const ItemsFlyViewerParams& params)
{
    std::vector<FlyingPiece> pieces;
    for (size_t i = 0; i < pictures.size(); ++i) {
        // A picture without an origin of its own starts from Vector3(): with two origins and three
        // pictures, that is the third.
        const Vector3 start = i < params.originPosition.size() ? params.originPosition[i] : Vector3();
        pieces.push_back({createItem(pictures[i], params.parent, params.size), start});
    }
    return pieces;
}

// Flies objects that already exist from where they are, and uses them up: flyItem() destroys them
// on landing, so the caller must not count on them afterwards.
Task<> SceneFlyAnimationViewer::flyItems(
    std::vector<Ref<SceneObject>> objects, Vector3 destination, ItemsFlyParams params)
{
    std::vector<FlyingPiece> pieces;
    for (const auto& flying : objects)
        pieces.push_back({flying->getOrAddComponent<UTweenable>(), flying->worldPosition()});
    // The parent set by the constructor isn't made the parent of these objects.
    // launchItemsAnimations() only tests it, and starts no more flights once it is gone.
    ItemsFlyViewerParams flight;
    flight.destinationPosition = destination;
    flight.startScale = params.startScale;
    flight.endScale = params.endScale;
    return launchItemsAnimations(std::move(pieces), std::move(flight));
}

Task<> SceneFlyAnimationViewer::launchItemsAnimations(std::vector<FlyingPiece> pieces, ItemsFlyViewerParams params)
{
    // All are hidden up front because later pieces wait their turn; flyItem() shows a piece when
    // it sets off.
    for (const FlyingPiece& piece : pieces) piece.node->object()->setActive(false);
    std::vector<Task<>> landings;
    for (const FlyingPiece& piece : pieces) {
        // Tested on each round, because the viewer, the parent or the node can go during the
        // delay.
        if (!exists() || !params.parent || !piece.node) co_return;
        landings.push_back(flyItem(piece, params));
        co_await delay(PAUSE_BETWEEN_ITEMS_MS);
    }
    co_await whenAll(std::move(landings));
}

// The piece flies sideways first, and then turns towards its destination.
Task<> SceneFlyAnimationViewer::flyItem(FlyingPiece piece, ItemsFlyViewerParams params)
{
    const Ref<SceneObject> flying = piece.node->object();
    const Vector2 start = besideObject(*flying, piece.startPosition);
    // Converted once, before the move, so a destination that shifts later isn't followed.
    const Vector2 end = besideObject(*flying, params.destinationPosition);
    // 1800 units take 1.5 s; 300 would take 0.25 s and are held at 0.4 s. The scaling below lasts
    // exactly this minimum, so it isn't planned to outlast the move, and nothing waits for it.
    const float duration = std::max((end - start).length() / FLY_SPEED_ITEMS, MIN_ANIMATION_DURATION);

    flying->setActive(true);
    flying->move(start);
    piece.node->setScale({params.startScale, params.startScale});
    tween->runAction(piece.node, UTweenAction::ScaleTo(MIN_ANIMATION_DURATION, params.endScale));
    // From (0, 0) to (600, 800) the curve is drawn towards (600, 0) on its way.
    co_await moveAndWait(tween, piece.node, UTweenAction::MoveToBezier(duration, {end.x, start.y}, end));
    // The object may have been destroyed during the flight, so the Ref is tested again.
    if (flying) flying->destroy();
}

}
