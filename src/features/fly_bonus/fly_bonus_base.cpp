/*
 * Keeps the objects that one controller has in flight, and the time before which it should not
 * launch again. onGameStart has to come first, because it sets the runner that launching depends
 * on. A controller then makes an object with createRenderer, hands it to addRenderer and ends it
 * with removeRenderer. When the scene's routes are blocked, the listed objects are stopped, and
 * they fly on when the block ends.
 */
#include "features/fly_bonus/fly_bonus_base.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/fly_bonus_items.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "features/fly_bonus/fly_bonus_renderer.h"
#include "shell/scenes/game_scene.h"
#include "tutorials/widgets/tutorial_arrow.h"
#include "tutorials/widgets/tutorial_prefabs.h"
#include "world/board_view/sound_type.h"
#include "world/composition/world_icon_storage.h"
#include "world/feedback/merge_animations_logic.h"
#include "world/feedback/merge_vibrations.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <map>
#include <utility>

namespace quarrytide {

namespace {
// The table that each kind has last flown over. A trip is a new log-in, and its controllers are new.
PerRun<std::map<FlyBonusType, std::string>> lastTables;
}

void FlyBonusBase::onGameStart(Ref<MergeGameRunner> gameRunner)
{
    runner = gameRunner;
    renderers.clear();
    // The last visit may have ended with a batch in the air. A flag left at true would keep the
    // next batch from starting.
    isLaunched.setValue(false);
    GameScene::activeScene()->lockerRoutes->isRouteBlocked.subscribe(
        runner->gameRunnerContext, [this](bool isBlocked) { onRouteBlocked(isBlocked); });
}

void FlyBonusBase::onRouteBlocked(bool isBlocked)
{
    for (const auto& renderer : renderers) {
        if (isBlocked)
            renderer->stopSelfMovement();
        else
            renderer->resumeSelfMovement();
    }
}

// ---- Launching ----------------------------------------------------------------------------------------------------

void FlyBonusBase::setNextLaunchTime(int64_t milliseconds)
{
    launchTime = BackendTime::Now() + milliseconds;
}

// Otherwise travelling would bring new balloons at once.
void FlyBonusBase::pauseAfterTrip(int64_t milliseconds)
{
    const std::string table = runner->currentTableId();
    // On the first visit of a run the stored name is empty, so it doesn't count as a trip.
    const std::string lastTable = std::exchange((*lastTables)[type], table);
    const bool isTrip = !lastTable.empty() && lastTable != table;
    // The later time wins: a launch that is due in 200 seconds isn't brought forward by a pause of
    // 30 seconds.
    if (isTrip) launchTime = std::max(launchTime, BackendTime::Now() + milliseconds);
}

bool FlyBonusBase::isLaunchDue() const
{
    return !launchTime.isTimeSet() || launchTime.timeSince(BackendTime::Now()) <= 0;
}

bool FlyBonusBase::canLaunch() const
{
    if (runner && runner->renderingApi()) return true;
    logError("GameRunner is not initialized!");
    return false;
}

FlyBonusBase::Items FlyBonusBase::entriesForLevel(int level) const
{
    Items open;
    // The limit is inclusive: at level 5, entries that require 3 or 5 are open and one that
    // requires 6 is not.
    std::ranges::copy_if(
        entries, std::back_inserter(open), [=](const auto* entry) { return entry->requiredLevel <= level; });
    return open;
}

Vector3 FlyBonusBase::GetPointOnCircle(float radius)
{
    // If belowOne() gives 0.25, the angle is 90 degrees, and a radius of 7 leads to about {0, 0,
    // 7}.
    const float angle = radians(360 * Random::belowOne());
    return Vector3{std::cos(angle), 0, std::sin(angle)} * radius;
}

// ---- The objects in flight ----------------------------------------------------------------------------------------

std::vector<Ref<FlyBonusRenderer>> FlyBonusBase::activeRenderers() const
{
    return {renderers.begin(), renderers.end()};
}

// Goes by the list alone, so an object is out as soon as removeRenderer has erased it, even while
// it still shrinks. Controllers use this to ignore late taps and arrivals.
bool FlyBonusBase::isInFlight(Ref<FlyBonusRenderer> renderer) const
{
    return std::ranges::find(renderers, renderer.own()) != renderers.end();
}

Own<FlyBonusRenderer> FlyBonusBase::createRenderer(const ExtraObjectInfo& info, Vector3 position) const
{
    const auto api = runner->renderingApi();
    const auto renderer =
        make<FlyBonusRenderer>(api, api->getPanel(ZDepth::FlyingDepth), runner->currentTableId(), info);
    renderer->setPosition(position);
    // The depth goes by the ground point, so the height in y is left out.
    renderer->setDepth(ZDepth::FlyingDepth, {position.x, position.z});
    return renderer;
}

void FlyBonusBase::removeRenderer(Ref<FlyBonusRenderer> renderer)
{
    // Holds the object while the list lets go of it, since it is still needed below.
    const auto removed = renderer.own();
    // Nothing erased means that it was removed before, and a second call must not bury it again.
    if (std::erase(renderers, removed) == 0) return;
    removed->destroyBonus();
    Graveyard::bury(removed.shared()); // The object's own flight may be what has led here.
}

void FlyBonusBase::attachHintArrow(FlyBonusRenderer& renderer, const WorldIconStorage& worldIconStorage) const
{
    // destroyBonus takes the widget away, and then there is nothing to hang the arrow on.
    if (!renderer.itemWidget) return;
    const auto arrow =
        worldIconStorage.tutorialPrefabs->uiTutorialArrow.instantiate<TutorialArrow>(renderer.itemWidget->object());
    arrow->object()->setLocalPosition({0, 20});
    arrow->setAngle(0);
    arrow->setSize(100);
    arrow->setDepth(150);
    runner->mergeMechanics->addOtherActiveArrow(renderer.context, arrow);
}

void FlyBonusBase::playClickFeedback() const
{
    if (!runner || !runner->isOpen()) return;
    runner->animationsLogic->playSound(SoundType::SoundFlyBonus);
    MergeVibrations::playVibration(MergeVibrationType::OnFlyBonusClick);
}

}
