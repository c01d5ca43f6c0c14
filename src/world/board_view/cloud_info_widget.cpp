/*
 * Shows on a fog zone what it needs to open, and plays the opening. updateCloudInfoParameters
 * compares the zone's parameters and population with the last ones and, on a change, sets up the
 * button, the state layouts, the padlocks and the bar. previousState keeps the wanted state even
 * while the sign is hidden, and late uses it to slide and fade the sign. playUnlockAnimation
 * shrinks the buttons while the bar runs to full and disappears, after which the fog clip and the
 * callback start.
 */
#include "world/board_view/cloud_info_widget.h"

#include "board/controllers/i_population_controller.h"
#include "board/model/map_info.h"
#include "engine/core/clock.h"
#include "engine/core/numbers.h"
#include "engine/input/collider.h"
#include "engine/ui/clip.h"
#include "engine/ui/label.h"
#include "popups/islands/extra_islands_route.h"
#include "shell/widgets/state_layout.h"
#include "tutorials/widgets/tutorial_arrow.h"
#include "tutorials/widgets/tutorial_girl.h"
#include "world/art/island/ground_math.h"
#include "world/board_view/cloud_info_lock.h"
#include "world/board_view/fog_destruction_pointer.h"
#include "world/board_view/progress_animation.h"
#include "world/composition/merge_world_renderer.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/composition/world_icon_storage.h"
#include "world/hud/hud_places.h"
#include "world/iso/board_camera.h"
#include "world/iso/iso_input.h"
#include "world/iso/iso_transform.h"
#include "world/iso/isometric.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace quarrytide {

namespace {
// Populations are compared as raw counts and multiplied by this for display.
constexpr int shownPerInhabitant = IPopulationController::PopulationMultiplier;

std::string populationProgressText(int64_t shownPopulation, int requiredPopulation)
{
    // The first count comes already multiplied, the second raw: with a multiplier of 10, 250 and
    // 40 give "250/400".
    return fmt::format("{}/{}", shownPopulation, requiredPopulation * shownPerInhabitant);
}
}

void CloudInfoWidget::setPosition(Vector3 isoPosition, const Ref<SceneObject>& newParent)
{
    isoTransform->setPosition(isoPosition);
    object()->setParent(newParent);
}

void CloudInfoWidget::hideInfo()
{
    hidden = true;
    cloudInfoLayout->setState(CloudInfoState::None);
}

void CloudInfoWidget::showInfo()
{
    // previousState also followed the updates that came while hidden, so the sign returns with the
    // latest state.
    hidden = false;
    cloudInfoLayout->setState(previousState);
}

// ---- What the zone needs ------------------------------------------------------------------------------------------

void CloudInfoWidget::updateCloudInfoParameters(const CloudInfoParameters& parameters,
    Ref<IPopulationController> populationController, const WorldIconStorage& worldIconStorage)
{
    // Each update of the player record comes here, and few of them change the sign.
    const std::pair wanted(parameters, populationController ? populationController->currentPopulation().value() : 0);
    // exchange stores the new pair and returns the old one, so an equal update ends here before
    // anything is set up. A missing controller counts as population 0.
    if (std::exchange(shownFor, wanted) == wanted) return;

    initPointer(*parameters.cloudInfo);
    const CloudInfoState state = parameters.cloudInfoState;
    cloudInfoLayout->setState(hidden ? CloudInfoState::None : state);
    lockedCloudLayout->setState(parameters.lockedCloudState);
    initCloudLocks(parameters, worldIconStorage);
    if (state == CloudInfoState::Population || state == CloudInfoState::OpenButton)
        initPopulationProgressbar(parameters, wanted.second, worldIconStorage);

    // The camera moves on the change to OpenButton, not on later updates within that state, and
    // not for extra islands.
    const bool isNew = std::exchange(previousState, state) != state;
    if (isNew && state == CloudInfoState::OpenButton && !parameters.cloudInfo->isExtraIsland)
        forget(focusCameraOnWidget());
}

void CloudInfoWidget::initPointer(const TableCloudInfo& zone)
{
    // An ordinary zone uses just the fog button. For an island, a crystal price below 1 selects
    // the real money style, and 1 or more the crystal style.
    if (!zone.isExtraIsland) return fogDestructionPointer->init(zone);
    extraIslandPointer->init(zone);
    if (ExtraIslandsRoute::getCrystalsPrice(zone.cloudId) < 1)
        extraIslandPointer->realMoneyStyle();
    else
        extraIslandPointer->crystalsStyle();
    extraIslandPointer->runExtraIslandsPointerAnimation(tween);
}

void CloudInfoWidget::initCloudLocks(const CloudInfoParameters& parameters, const WorldIconStorage& worldIconStorage)
{
    // Grey and golden padlocks are separate widgets. The set in use is filled, and other states
    // fill neither.
    if (parameters.lockedCloudState == LockedCloudState::Grey) {
        initLockLayouts(*heroLockGreyLayout, *levelLockGreyLayout, parameters);
        initLocks(*greyHeroLock, *greyLevelLock, parameters, worldIconStorage);
    } else if (parameters.lockedCloudState == LockedCloudState::Golden) {
        initLockLayouts(*heroLockGoldLayout, *levelLockGoldLayout, parameters);
        initLocks(*goldHeroLock, *goldLevelLock, parameters, worldIconStorage);
    }
}

void CloudInfoWidget::initLockLayouts(
    StateLayout& heroLayout, StateLayout& levelLayout, const CloudInfoParameters& parameters)
{
    heroLayout.setState(parameters.heroLockStatus);
    levelLayout.setState(parameters.levelLockStatus);
}

void CloudInfoWidget::initLocks(CloudInfoLock& heroLock, CloudInfoLock& levelLock,
    const CloudInfoParameters& parameters, const WorldIconStorage& worldIconStorage)
{
    heroLock.init(parameters.cloudInfo->getRequiredItem(), worldIconStorage);
    levelLock.init(parameters.cloudInfo->level);
}

void CloudInfoWidget::initPopulationProgressbar(
    const CloudInfoParameters& parameters, int population, const WorldIconStorage& worldIconStorage)
{
    populationCount = parameters.cloudInfo->populationCount;
    populationProgressIcon->picture = worldIconStorage.getUiElementStorage(PaymentCurrency::Population)->sprite;
    populationProgressLabel->text = populationProgressText(int64_t{population} * shownPerInhabitant, populationCount);
    // 30 of 40 gives 0.75. Testing for a full bar first keeps a requirement of 0 from being
    // divided by and stops a surplus at 1.
    const bool isFull = population >= populationCount;
    populationProgressBar->setValue(isFull ? 1 : static_cast<float>(population) / static_cast<float>(populationCount));
}

Task<> CloudInfoWidget::focusCameraOnWidget()
{
    const auto scene = as<MergeWorldSceneBase>(GameScene::activeScene());
    // The fog before this one may still lift.
    while (scene && scene->lockerRoutes->planedActionBlockedLaunch.value()) co_await nextFrame();
    // The scene and the sign may go away during the waits, so both are tested again before the
    // camera is used. A false answer to the wait also cancels the flight.
    if (!scene || !co_await scene->lockerRoutes->waitForUnblockPlanetList() || !scene || !exists()) co_return;
    co_await scene->worldRenderer->isoInput->moveCameraToAsync(Isometric::IsoToScreen(isoTransform->Position()));
}

// ---- Opening ------------------------------------------------------------------------------------------------------

void CloudInfoWidget::playUnlockAnimation(std::function<void()> callbackVoid)
{
    pointerAnimation();
    progressbarAnimation(std::move(callbackVoid));
}

void CloudInfoWidget::pointerAnimation()
{
    for (const auto& pointer : {fogDestructionPointer, extraIslandPointer}) {
        pointer->object()->component<Collider>()->setEnabled(false); // A button that has done its work takes no taps.
        const auto shrink = UTweenAction::ScaleTo(DESTROY_DURATION, 0);
        tween->runAction(pointer->tweenNode, UTweenAction::Ease(Easing::EaseInBack(), shrink));
    }
}

void CloudInfoWidget::progressbarAnimation(std::function<void()> callbackVoid)
{
    UCustomActionExtensions::setValue(progressbarNode, ProgressAnimation(), 0);
    populationProgressBar->onChange.AddListener(this, &CloudInfoWidget::setProgressLabel);
    // The listener was added after the value had been set to 0, so the label needs this one direct
    // call to start from there.
    setProgressLabel();

    // The runner is a component of this sign's object, so no step runs after the sign is gone.
    const auto liftFog = [this, callbackVoid] {
        forget(fogAnimation->play());
        if (callbackVoid) callbackVoid();
    };
    // With DESTROY_DURATION at 0.5, the bar fills until 0.5 seconds and shrinks until 1. Then the
    // fog clip starts, and the callback runs without waiting for the clip to end.
    tween->runAction(progressbarNode,
        ProgressAnimation()
            .createAction(DESTROY_DURATION, 1)
            ->then(UTweenAction::ScaleTo(DESTROY_DURATION, 0))
            ->then(UTweenAction::CallFunc(liftFog))
            ->then(UTweenAction::DelayTime(fogAnimation->length()))
            ->then(UTweenAction::CallFunc(
                [onChange = populationProgressBar->onChange] { onChange.RemoveAllListeners(); })));
}

// The numbers count up with the bar.
void CloudInfoWidget::setProgressLabel()
{
    // A bar at 0.5 with a count of 40 and a multiplier of 10 shows 200/400.
    const float shown = populationProgressBar->value() * static_cast<float>(populationCount) * shownPerInhabitant;
    populationProgressLabel->text = populationProgressText(roundToInt(shown), populationCount);
}

// ---- In sight -----------------------------------------------------------------------------------------------------

namespace {
// What shows in this state, without the offer of an island.
Rect areaOfSign(CloudInfoState state)
{
    using enum CloudInfoState;
    // These rectangles must follow the layout, since sliding and fading are measured by them.
    // OpenButton differs from Population in the last number, 194 instead of 96, to take in the
    // button.
    if (state == Locks) return {-125, -68, 250, 156};
    if (state == Population) return {-150, -42, 306, 96};
    if (state == OpenButton) return {-150, -42, 306, 194};
    return {};
}
}

void CloudInfoWidget::late()
{
    // The slide comes first, since the fade measures where the sliding part now stands.
    if (previousState == CloudInfoState::Population || previousState == CloudInfoState::OpenButton) slideOutOfHud();
    fadeBehindMessage();
}

// The bar does what the items' cards do. It lets go where its zone leaves the screen, or else the ends of many bars
// would look in from beyond the edges.
void CloudInfoWidget::slideOutOfHud()
{
    constexpr float lastUnits = 100;
    const Vector2 middle = BoardCamera::toScreen().apply(object()->worldPosition());
    // Negative while the middle is on the screen, which gives a hold of 1. At 25 units beyond the
    // edge the hold is 0.75, and from 100 on it is 0 and the bar is back in its place.
    const float beyondEdge =
        std::max(std::abs(middle.x) - UiScreen::width() / 2, std::abs(middle.y) - UiScreen::height / 2);
    const float hold = 1 - std::clamp(beyondEdge / lastUnits, 0.0f, 1.0f);
    const auto columns = HudPlaces::columns(UiScreen::width());
    // The way is measured from the sign's own object, not from the part that slides, so it does
    // not add up from frame to frame.
    const Vector3 way = HudPlaces::wayOutOnBoard(*object(), areaOfSign(previousState), *object(), columns) * hold;
    sliding->setLocalPosition(object()->toLocal(object()->worldPosition() + way));
}

// Otherwise half a padlock looks over the message's rim. The zone at which the lesson points stays.
void CloudInfoWidget::fadeBehindMessage()
{
    constexpr float seconds = 0.2f;
    const auto message = TutorialGirl::coveredArea();
    const bool isHidden = message && overlap(BoardCamera::onScreen(*sliding, areaOfSign(previousState)), *message)
        && !object()->componentInChildren<TutorialArrow>();
    // A full fade takes 0.2 seconds, so a frame of 0.05 changes alpha by 0.25. Stepping from the
    // present alpha lets a fade turn back midway without a jump.
    const float step = Clock::frameSeconds() / seconds;
    for (const auto& part : fading) part->alpha = std::clamp(part->alpha + (isHidden ? -step : step), 0.0f, 1.0f);
}

}
