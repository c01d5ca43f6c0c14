/*
 * Picks the next thing to do on the board, does it with the hand, and later judges whether it
 * helped. doNext() takes a fresh glance, tries fog and gifts, then goes down a table that pairs
 * conditions with actions, and stops at the first action that reports success. The try is kept in
 * attempt, and judgeLast() compares the board's print with the one from before it. It has to run
 * between two calls of doNext(), or the new try overwrites the old one unjudged. Names in
 * fruitless are passed over by doNext() until startAfresh().
 */
#include "kit/scripted_player/chores.h"

#include "board/controllers/i_energy_controller.h"
#include "board/controllers/i_experience_lock_controller.h"
#include "board/controllers/i_orders_controller.h"
#include "board/controllers/i_workers_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_orders_logic.h"
#include "board/rules/merge_rules.h"
#include "board/view/pointer_button_click_handler.h"
#include "engine/input/collider.h"
#include "features/delivery/object_delivery_widget.h"
#include "features/fly_bonus/fly_bonus_renderer.h"
#include "features/step_wise/step_wise_building_extension.h"
#include "features/work/item_timer.h"
#include "kit/board_test.h"
#include "kit/scripted_player/careful_hand.h"
#include "kit/scripted_player/merge_planner.h"
#include "kit/scripted_player/scripted_player.h"
#include "runtime/routes/routes_locker.h"
#include "shell/scenes/game_scene.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/fog_destruction_pointer.h"
#include "world/pointers/item_pointer.h"
#include "world/remove_tool/remove_item_button.h"

#include <algorithm>

namespace quarrytide {

namespace {
using enum SpecialItemType;

// Below ten free cells chests are merged instead of opened, and junk is thrown away. At exactly
// ten a chest is opened, while a parcel needs eleven.
constexpr int cellsToKeepFree = 10;
constexpr int cellsForADrop = 4;
constexpr int64_t quickBuilding = MergeItem::minutes(15);

MergeGameRunner& board()
{
    return BoardTest::runner();
}

bool hasFreeWorker()
{
    return board().getController<IWorkersController>()->hasAvailableWorkers();
}

bool isObstacle(const Thing& thing)
{
    return thing.is(CropsRemoving) || MergeRules::containsPhases(thing.content);
}

std::vector<Ref<SceneObject>> balloonsWithSeeds()
{
    std::vector<Ref<SceneObject>> balloons;
    for (const auto& widget : SceneTree::componentsInScenes<FlyBonusWidget>()) {
        const auto view = widget->associatedRenderer;
        if (view && view->flyBonusType == FlyBonusType::FlyBonus && widget->collider->isEnabled())
            balloons.push_back(widget->object());
    }
    return balloons;
}

// Null when there is no tool or its zone is still locked. isJunk() then finds nothing due, which
// throwAway() relies on, as it fetches the tool again without a check.
Ref<SceneObject> removeTool()
{
    const auto tool = GameTest::only<RemoveItemButton>();
    const bool isShown = tool && !board().getController<IExperienceLockController>()->isLocked(tool->targetZone);
    return isShown ? tool->object() : nullptr;
}
}

// The order of the rows is the order of urgency. Quick buildings come before clearing and work,
// since these compete for the same free workers, and slower buildings come after. Both build rows
// share a verb, so a building that proved fruitless in one is skipped in the other too.
const Chores::Chore Chores::all[] = {
    {"merge", &Chores::canMerge, &Chores::merge},
    {"collect", &Chores::canCollect, &Chores::tap},
    {"feed", &Chores::isFodder, &Chores::feed},
    {"finish", &Chores::isFreeToFinish, &Chores::tap},
    {"serve", &Chores::canServe, &Chores::tap},
    {"empty", &Chores::hasDrop, &Chores::tap},
    {"open", &Chores::canOpen, &Chores::tap},
    {"build", &Chores::canBuildQuickly, &Chores::sendWorker},
    {"clear", &Chores::canClear, &Chores::sendWorker},
    {"work", &Chores::canWork, &Chores::sendWorker},
    {"build", &Chores::canBuild, &Chores::sendWorker},
    {"throw away", &Chores::isJunk, &Chores::throwAway},
};

// ---- Choosing -----------------------------------------------------------------------------------------------------

std::optional<std::string> Chores::doNext()
{
    glance.emplace(board());
    // Low levels come first, which decides what is served first within a row, while things of one
    // level keep the board's order. Don't take a print of this sorted glance: print() depends on
    // the order.
    std::ranges::stable_sort(glance->things, {}, [](const Thing& thing) { return thing.item().level; });
    if (const auto done = openFog()) return done;
    if (const auto done = catchGifts()) return done;
    for (const Chore& chore : all)
        for (const Thing& thing : glance->things) {
            if (!ScriptedPlayer::isOnIsland())
                return std::nullopt; // A try takes time, and the island may go meanwhile.
            if ((this->*chore.isDue)(thing) && begin(chore.verb + (' ' + thing.name()))
                && (this->*chore.carryOut)(thing))
                return attempt->what;
        }
    // Nothing was carried out, but begin() may have left a refused or failed try behind. Without
    // the reset judgeLast() would count it as a miss.
    attempt.reset();
    return std::nullopt;
}

// Stores the try before it looks at fruitless, so a refused one replaces attempt as well. The
// print comes from a new Glance, because a failed try earlier in the same doNext() may have
// changed the board since the stored one was taken.
bool Chores::begin(const std::string& what)
{
    attempt = {what, Glance(board()).print(), GameScene::activeScene()->lockerRoutes->isBlockedPlanedList()};
    return !fruitless.contains(what);
}

// Works without begin(), so the merge is neither judged nor held back by fruitless. The glance
// stays unsorted here, and the first group in the board's order wins.
bool Chores::mergeAnything()
{
    glance.emplace(board());
    const auto found = std::ranges::find_if(glance->things, [this](const Thing& thing) { return canMerge(thing); });
    return found != glance->things.end() && merge(*found);
}

void Chores::judgeLast()
{
    const auto last = std::exchange(attempt, {});
    if (!last) return;
    const size_t print = Glance(board()).print();
    boards.insert(last->printBefore);
    // The insertion succeeds for a print not seen before. Say one chore led from board A to B, and
    // the next leads back to A: A is already in the set and differs from B, so the second chore is
    // dropped at once. An unchanged board is known too, as its print went in just above.
    if (boards.insert(print).second) {
        if (last->what == lastMiss) lastMiss.clear();
        return;
    }
    if (print != last->printBefore) { // Two merges that can't be finished would undo each other's drags for ever.
        fruitless.insert(last->what);
        return;
    }
    // Amid flows this returns before the exchange, so lastMiss stays as it was. Otherwise a first
    // miss stores its name and returns, and a second with the same name falls through. A miss of
    // another chore in between starts the count again.
    if (last->wasAmidFlows || last->what != std::exchange(lastMiss, last->what)) return;
    fruitless.insert(last->what);
    stumbles.push_back(last->what);
}

std::optional<double> Chores::secondsToNextTimer() const
{
    std::optional<double> soonest;
    for (const Thing& thing : Glance(board()).things) {
        const double seconds = static_cast<double>(ItemTimer::timeLeft(*thing.content)) / 1000;
        // value_or(seconds) lets the first timer stand as it is: 90 seconds followed by 30 gives
        // 90, then 30. Zero and less are left out, so a finished timer doesn't hide one that still
        // runs.
        if (seconds > 0) soonest = std::min(seconds, soonest.value_or(seconds));
    }
    return soonest;
}

// ---- What stands on no cell ---------------------------------------------------------------------------------------

std::optional<std::string> Chores::openFog()
{
    const auto locks = board().getController<IExperienceLockController>();
    for (const auto& button : SceneTree::componentsInScenes<FogDestructionPointer>()) {
        // The cloud's id is part of the name, so one zone that won't open doesn't hold up the
        // others.
        const std::string what = "open " + button->cloudId;
        if (locks->isReadyToBeUnlocked(button->cloudId) && begin(what) && hand.tapOnBoard(button->object()))
            return what;
    }
    return std::nullopt;
}

std::optional<std::string> Chores::catchGifts()
{
    const auto parcel = GameTest::only<ObjectDeliveryWidget>();
    if (parcel && glance->freeCells > cellsToKeepFree && begin("unpack a parcel") && hand.tapOnBoard(parcel->object()))
        return attempt->what;
    for (const auto& balloon : balloonsWithSeeds())
        if (glance->freeCells > cellsForADrop && begin("catch a balloon") && hand.tapOnBoard(balloon))
            return attempt->what;
    return std::nullopt;
}

// The name must stay the same text as in catchGifts(). Otherwise a visit could go on waiting for a
// balloon that doNext() refuses to catch. All balloons share that name, so one fruitless catch
// holds back the rest.
bool Chores::expectsBalloon() const
{
    return !balloonsWithSeeds().empty() && Glance(board()).freeCells > cellsForADrop
        && !fruitless.contains("catch a balloon");
}

// ---- When a chore is due ------------------------------------------------------------------------------------------

// An obstacle that a worker has begun with is better finished.
std::vector<Thing> Chores::mergeableLike(const Thing& thing) const
{
    auto equals = glance->equalTo(thing);
    std::erase_if(equals, [](const Thing& equal) {
        return !MergeRules::canMergeItems(equal.content) || !board().mergeRules().canMoveContent(equal.cell)
            || ItemTimer::runs(*equal.content) || (isObstacle(equal) && equal.content->remainingItems > 0);
    });
    return equals;
}

bool Chores::canMerge(const Thing& thing) const
{
    // canOpen() has the same limit, so a chest is due for opening or for merging, not for both.
    if (thing.is(Chest) && glance->freeCells >= cellsToKeepFree) return false;
    const auto equals = mergeableLike(thing);
    // A group is due at its first member alone: of equal things on cells A, B and C, those on B
    // and C fail here. Without this a group that can't be brought together would be planned once
    // for each member.
    return equals.size() >= 3 && equals.front().cell == thing.cell && !thing.is(Tape)
        && board().mergeMechanics->getMergedItem(equals[0].cell, equals[1].cell);
}

bool Chores::canCollect(const Thing& thing) const
{
    return MergeRules::isConsumableItem(&thing.item());
}

bool Chores::hasDrop(const Thing& thing) const
{
    if (glance->freeCells < cellsForADrop || ItemTimer::runs(*thing.content)) return false;
    // A hero is decided by its order and doesn't reach the rule on remainingItems below.
    if (thing.is(Hero)) return MergeOrdersLogic::orderCompleted(thing.content);
    const bool yields = isObstacle(thing) || thing.is(Crops)
        || ((thing.is(AnimalFactory) || thing.is(CommunityBuildings))
            && MergeRules::isBuildingConstructed(thing.content));
    return yields && thing.content->remainingItems > 0 && !thing.content->isOnAnimation.value();
}

bool Chores::isFreeToFinish(const Thing& thing) const
{
    return isObstacle(thing) && ItemTimer::runs(*thing.content) && ItemTimer::isFreeToFinish(*thing.content);
}

bool Chores::canServe(const Thing& thing) const
{
    return thing.is(Hero) && MergeOrdersLogic::orderIsEmpty(thing.content)
        && board().getController<IOrdersController>()->hasEnoughIngredientsForRecipe(thing.content);
}

// Takes the first match in the glance's order, so the factory of the lowest level. isFodder() and
// feed() ask the same glance, which is why feed() uses the result without a check.
std::optional<Thing> Chores::factoryFor(const Thing& thing) const
{
    for (const Thing& factory : glance->things)
        if (StepWiseBuildingExtension::checkContentsForStepWise(thing.content, factory.cell)) return factory;
    return std::nullopt;
}

bool Chores::isFodder(const Thing& thing) const
{
    return factoryFor(thing).has_value();
}

bool Chores::canOpen(const Thing& thing) const
{
    return thing.is(Chest) && glance->freeCells >= cellsToKeepFree;
}

bool Chores::canBuild(const Thing& thing) const
{
    return MergeRules::isBuildingNotConstructed(thing.content) && thing.content->tag == MergeCellContentTag::None
        && hasFreeWorker();
}

bool Chores::canBuildQuickly(const Thing& thing) const
{
    // Exactly fifteen minutes still count as quick. A building of sixteen waits for the second
    // build row.
    return canBuild(thing) && thing.item().constructionDuration <= quickBuilding;
}

bool Chores::canWork(const Thing& thing) const
{
    // An obstacle with items left belongs to hasDrop(), and one with a running timer to
    // isFreeToFinish(), so the three don't claim it at the same time.
    if (!isObstacle(thing) || ItemTimer::runs(*thing.content) || thing.content->remainingItems > 0) return false;
    const int energy = board().getController<IEnergyController>()->getCurrentEnergyAmount();
    const int cellsNeeded = thing.is(SourceMine) ? cellsToKeepFree : cellsForADrop;
    return hasFreeWorker() && energy >= MergeRules::getEnergyToUse(thing.content) && glance->freeCells >= cellsNeeded
        && !thing.content->isOnAnimation.value();
}

// Withered fields give the seeds of new ones, and without crops no inhabitants come.
bool Chores::canClear(const Thing& thing) const
{
    return thing.is(CropsRemoving) && canWork(thing);
}

bool Chores::isJunk(const Thing& thing) const
{
    const bool isPrecious = thing.item().specialItemType != None || thing.item().groupId.ends_with("-crops");
    return glance->freeCells < cellsToKeepFree && thing.item().allowSelling && !isPrecious && removeTool();
}

// ---- Carrying it out ----------------------------------------------------------------------------------------------

bool Chores::merge(const Thing& thing)
{
    // One call makes one drag. Scattered things take several rounds of doNext(), and each round
    // plans anew from the board as it is then.
    const auto drag = MergePlanner(board(), mergeableLike(thing)).nextDrag();
    return drag && hand.drag(drag->from, drag->to);
}

bool Chores::tap(const Thing& thing)
{
    return hand.tap(thing.point());
}

bool Chores::feed(const Thing& thing)
{
    return hand.drag(thing.point(), factoryFor(thing)->point());
}

// The first tap selects the thing, and its pointer springs up.
bool Chores::sendWorker(const Thing& thing)
{
    const int gesturesBefore = hand.gestures;
    if (!board().mergeMechanics->isSelectedCell(thing.cell) && !hand.tap(thing.point())) return false;
    const auto view = board().getCellContentRenderer(thing.content);
    const auto pointer = view ? as<ItemPointer>(view->activePointer()) : nullptr;
    // The chore was found due before the tap, so the timer is read again before the button is
    // pressed.
    if (pointer && pointer->buttonClickHandler && !ItemTimer::runs(*thing.content))
        hand.tapOnBoard(pointer->buttonClickHandler->object());
    if (hand.gestures == gesturesBefore) hand.pause(0.5); // Something covers the board for a moment.
    // True even when no button was pressed, so that the try is judged. Two such misses in a row
    // outside the scene's flows make it fruitless.
    return true;
}

bool Chores::throwAway(const Thing& thing)
{
    return hand.dragOnto(removeTool(), thing.point());
}

}
