/*
 * Launches batches of balloons and drops an item for each one tapped. Each move runs
 * checkCooldown, which starts a batch when the pause is over. All balloons of a batch share
 * currentFlyBonusItem, which is drawn at launch and read again at each tap. A balloon ends by a
 * tap or at the end of its flight, and both ways lead to endBatchIfEmpty, which starts the next
 * pause.
 */
#include "features/fly_bonus/fly_bonus_logic.h"

#include "board/electors/i_electors_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/fly_bonus_items.h"
#include "economy/experience/experience_manager.h"
#include "engine/core/random.h"
#include "features/fly_bonus/fly_bonus_renderer.h"
#include "runtime/subjects/subject_extensions.h"
#include "world/composition/world_icon_storage.h"

#include <algorithm>

namespace quarrytide {

namespace {
// The tries lie on ever wider circles. A balloon for which all of them fail starts in the middle.
Vector3 offsetApartFrom(const std::vector<Vector3>& taken, int batchSize)
{
    constexpr int distance = FlyBonusLogic::RADIUS_SPAWN, triesPerBalloon = 3;
    // A batch of 4 has 12 tries for each balloon, on radii from 7 to 18. The first balloon has no
    // others to avoid, so it takes the first try.
    for (int radius = distance; radius < distance + triesPerBalloon * batchSize; ++radius) {
        const Vector3 offset = FlyBonusBase::GetPointOnCircle(static_cast<float>(radius));
        if (std::ranges::none_of(taken, [&](Vector3 other) { return (other - offset).length() < distance; }))
            return offset;
    }
    return {};
}
}

void FlyBonusLogic::onGameStart(Ref<MergeGameRunner> gameRunner)
{
    // The base sets the runner, which the lines below and pauseAfterTrip read.
    FlyBonusBase::onGameStart(gameRunner);
    pauseAfterTrip(COOLDOWN_ON_UNCOLLECTED);
    flyBonusContext = SubjectExtensions::createChildContext(runner->gameRunnerContext);
    runner->mergeMechanics->lastMove.subscribe(
        runner->gameRunnerContext, [this](const MergeMoveResult&) { checkCooldown(); }, true);
}

// Doesn't touch the runner, so it can answer before a game has started.
bool FlyBonusLogic::hasAvailableBonuses() const
{
    return !entriesForLevel(ExperienceManager::Instance().mainExperienceLevel()).empty();
}

// ---- Launching ----------------------------------------------------------------------------------------------------

void FlyBonusLogic::checkCooldown()
{
    if (isLaunchDue()) launchFlyBonus();
}

void FlyBonusLogic::launchFlyBonus()
{
    // The launch time moves only when a batch ends, so moves made during a flight still find it
    // due. The isLaunched flag is what holds back a second batch.
    if (!canLaunch() || isLaunched.value() || !hasAvailableBonuses()) return;

    setFlyBonusItem();
    const int count = currentFlyBonusItem->itemDropQuantities.getDropAmount();
    std::vector<Vector3> offsets;
    for (int number = 1; number <= count; ++number) {
        offsets.push_back(offsetApartFrom(offsets, count));
        launchBalloon(offsets.back(), number + 2);
    }
    isLaunched.setValue(true);
}

void FlyBonusLogic::setFlyBonusItem()
{
    const Items open = entriesForLevel(runner->currentPlayerLevel());
    currentFlyBonusItem = open.at(Random::range(0, static_cast<int>(open.size())));
}

void FlyBonusLogic::launchBalloon(Vector3 offset, int delay)
{
    const auto api = runner->renderingApi();
    const auto balloon =
        make<FlyBonusRenderer>(api, FlyBonusType::FlyBonus, FlySaleType::None, runner->currentTableId(),
            api->getPanel(ZDepth::FlyingDepth), SubjectExtensions::createChildContext(flyBonusContext));
    // An offset of {0, 0, 7} makes a balloon start at {15.5, 0, 97}.
    const Vector3 start = initialPos + offset;
    balloon->setPosition(start);
    balloon->setDepth(ZDepth::FlyingDepth, {start.x, start.z});
    balloon->launchFlyingAnimation(
        delay, targetPos + offset, 1, [this](auto arrived) { bonusReachedMapEdge(arrived); });
    // launchFlyingAnimation has to come before this, because the resumed flight uses the handler
    // stored there. Without it an arrival would not end the batch.
    balloon->resumeSelfMovement();
    addRenderer(balloon);
}

void FlyBonusLogic::createHintArrow()
{
    for (const auto& balloon : activeRenderers()) attachHintArrow(*balloon, *runner->worldIconStorage);
}

// ---- The end of a balloon -----------------------------------------------------------------------------------------

// On a full board the balloon is gone all the same.
void FlyBonusLogic::clickedOnBonus(Ref<FlyBonusRenderer> renderer)
{
    if (!isInFlight(renderer)) return;
    const Vector3 position = renderer->currentPosition();
    // Removed before the item is produced, so that a second tap on the same balloon stops at the
    // check above.
    removeRenderer(renderer);

    MergeMechanics& mechanics = *runner->mergeMechanics;
    // The elector may give no item. The balloon then drops nothing but still counts as collected.
    if (const ItemRef item = mechanics.electorsController()->getAdaptiveItem(currentFlyBonusItem->producedItemsElector))
        mechanics.produceFlyBonusItems({position.x, position.z}, item, MoveType::FlyBonusProduceItems);
    endBatchIfEmpty(COOLDOWN_ON_COLLECTED);
    playClickFeedback();
}

void FlyBonusLogic::bonusReachedMapEdge(Ref<FlyBonusRenderer> renderer)
{
    removeRenderer(renderer);
    endBatchIfEmpty(COOLDOWN_ON_UNCOLLECTED);
}

// Of three balloons, two may be tapped, but if the last one drifts off, the pause is 30 seconds.
// If the last one is tapped, it is 300 seconds.
void FlyBonusLogic::endBatchIfEmpty(int64_t cooldown)
{
    if (hasObjectsInFlight()) return;
    // Set before the flag falls, so whoever reacts to the flag already reads the new time.
    setNextLaunchTime(cooldown);
    isLaunched.setValue(false);
}

}
