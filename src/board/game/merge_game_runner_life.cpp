/*
 * Builds a board, starts it and closes it again. create makes the runner with its logics and
 * features, and startGame later connects the view, waits for the object delivery, starts the
 * logics and begins to listen to moves. The initial actions, resuming and the update on each frame
 * run inside reloadOnFailure, which restarts the game if one of them throws. Subscriptions bound
 * to gameRunnerContext end together, either in destroy or as soon as a new log-in has ended.
 */
#include "board/game/merge_game_runner.h"

#include "backend/player/merge_api.h"
#include "board/electors/i_electors_controller.h"
#include "board/game/i_animation_extension.h"
#include "board/game/i_extra_merge_feature.h"
#include "board/game/i_merge_logic_extension.h"
#include "board/game/merge_clouds_logic.h"
#include "board/game/merge_find_figures.h"
#include "board/game/merge_input_handler.h"
#include "board/game/merge_map_checker.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_mechanics_input_handler.h"
#include "board/game/merge_orders_logic.h"
#include "board/game/merge_production_logic.h"
#include "board/game/merge_removing_logic.h"
#include "board/tables/i_merge_table_controller.h"
#include "board/view/i_basic_animation_api.h"
#include "board/view/i_merge_consumables_actions.h"
#include "board/view/i_merge_consumables_actions_factory.h"
#include "board/view/i_scene_prize_destinations.h"
#include "engine/core/log.h"
#include "events/tournament/weekend_tournament_manager.h"
#include "features/delivery/merge_object_delivery_logic.h"
#include "features/delivery/object_delivery_controller.h"
#include "popups/discoveries/discoveries_manager.h"
#include "shell/scenes/game_scene.h"
#include "shell/startup/load_game.h"
#include "tutorials/board/merge_tutorials_logic.h"
#include "world/feedback/merge_animations_logic.h"
#include "world/feedback/merge_hint_logic.h"
#include "world/iso/merge_table_camera_logic.h"
#include "world/iso/merge_user_input.h"

namespace quarrytide {

namespace {

// A board that has failed in the middle of a step can't be trusted any more, so the game starts again from the save.
void reloadOnFailure(const std::function<void()>& step)
{
    // The exception stops here whatever its type. It is logged and not thrown on, so the caller
    // carries on normally after the reload has been asked for.
    try {
        step();
    } catch (...) {
        logException("GAME RUNNER UNHANDLED: " + messageOf(std::current_exception()));
        LoadGame::reloadGame();
    }
}

// One of the logic's own calls may be what closes the board, so it is freed only at the end of the frame.
template <class T>
void dropAfterFrame(Own<T>& logic)
{
    // The exchange empties the runner's member at once, so later code already finds it null while
    // the object itself lives on until the frame ends.
    Graveyard::bury(std::exchange(logic, nullptr).shared());
}

}

Own<MergeGameRunner> MergeGameRunner::create(Own<IMergeWorldController> worldController)
{
    const auto runner = make<MergeGameRunner>(std::move(worldController));
    DiscoveriesManager::Instance().initItemsContainer(runner->currentTableId());
    WeekendTournamentManager::Instance().initOnGameStart(runner);
    // The logics must exist before the features are registered, because initFeature and
    // initExtension receive the runner and may reach for them.
    runner->createLogics();
    runner->registerFeatures();
    // The callback holds a Ref and checks it together with isOpen, so a log-in that ends after
    // this board has gone or closed does nothing to it.
    MergeApi::ManagersContext().registerSubscription([self = Ref<MergeGameRunner>(runner)] {
        if (self && self->isOpen()) self->onLogInEnded();
    });
    return runner;
}

// A new log-in drops the player and the managers at once, while this board stays on the screen until the loading screen
// has covered it. Nothing on it may make a move meanwhile: no touch, no timer and no flight that lands.
void MergeGameRunner::onLogInEnded()
{
    hasLogInEnded = true;
    // This also ends the subscription to lastMove, so a move that still comes through no longer
    // reaches the features.
    gameRunnerContext->unsubscribeAll();
    // The log-in may end before setUserInput has been called, and then there is no touch to stop.
    if (!userInput) return;
    userInput->stopTrackingTouch();
    userInput->clearTouchNode();
}

void MergeGameRunner::createLogics()
{
    // The logics are made one after another with the same runner. Inside a constructor the members
    // assigned further down are still empty, so a logic must not use them before createLogics has
    // finished.
    const Ref<MergeGameRunner> runner = this;
    inputHandler = make<MergeInputHandler>(runner);
    mergeMechanics = make<MergeMechanics>(runner);
    mergeProductionLogic = make<MergeProductionLogic>(runner);
    mergeOrdersLogic = make<MergeOrdersLogic>(runner);
    cloudsLogic = make<MergeCloudsLogic>(runner);
    animationsLogic = make<MergeAnimationsLogic>(runner);
    mergeFindFigures = make<MergeFindFigures>(runner);
    mergeMapChecker = make<MergeMapChecker>(runner);
    mergeHint = make<MergeHintLogic>(runner);
    tutorialsLogic = make<MergeTutorialsLogic>(runner);
    mechanicsInputHandler = make<MergeMechanicsInputHandler>(runner);
    mergeRemovingLogic = make<MergeRemovingLogic>(runner);
    mergeObjectDeliveryLogic = make<MergeObjectDeliveryLogic>(runner);
    cameraLogic = make<MergeTableCameraLogic>(runner);
}

void MergeGameRunner::setUserInput(Ref<MergeUserInput> newUserInput)
{
    userInput = newUserInput;
    // The handler is set before init, so that init can already use it. It exists by now because
    // createLogics runs within create.
    userInput->inputHandler = inputHandler;
    userInput->init();
}

Task<> MergeGameRunner::startGame()
{
    if (!BackendTime::isTimeValid()) co_return;
    // Made before the features and the view are connected, so they can find it on the runner.
    mergeConsumablesActions = tableController->mergeConsumablesActionsFactory()->create(
        as<IScenePrizeDestinations>(GameScene::activeScene()), tableController->eventInfo(), this);
    connectFeaturesAndView();

    co_await tableController->objectDeliveryController()->onGameStart(getController<IElectorsController>());
    // The board may have been closed during the wait. Starting the logics then would use members
    // that destroy has emptied.
    if (isDestroyed()) co_return;

    startLogics();
    // The time is checked again because it may have become invalid since the start of the method.
    // In that case the logics are running, but neither the delivery nor the subscription to moves
    // begins.
    if (!BackendTime::isTimeValid()) co_return;
    mergeObjectDeliveryLogic->onGameStart();
    mergeMechanics->lastMove.subscribe(
        gameRunnerContext, [this](const MergeMoveResult& move) { onMergeMechanicsMoveMade(move); }, true);
    // The start is reported as a move of its own, straight to the handler and not through
    // lastMove, whose value stays as it was. This is what triggers OnWorldLaunch.
    onMergeMechanicsMoveMade(MergeMoveResult(MoveType::OnGameStart));
}

void MergeGameRunner::connectFeaturesAndView()
{
    // The order is connections between features first, then the runner's animation, then the
    // features' own looks, so initAnimation finds both of the others ready.
    for (const auto& logic : logicExtensions()) logic->initFeatureConnections();
    animation->init(this);
    for (const auto& feature : registeredFeaturesList)
        if (const auto look = feature->animationExtension()) look->initAnimation(this);
}

void MergeGameRunner::startLogics()
{
    // The flying bonuses come last and get the runner with its mechanics, orders and clouds
    // already started.
    mechanicsInputHandler->onGameStart();
    mergeMechanics->onGameStart();
    mergeOrdersLogic->onGameStart();
    cloudsLogic->onGameStart();
    triggerOnFlyBonusOnGameStart();
}

void MergeGameRunner::performInitialActions()
{
    reloadOnFailure([this] {
        // This leaves only the lambda. With an invalid time neither the initial actions nor the
        // tutorials start.
        if (!BackendTime::isTimeValid()) return;
        mergeMechanics->performInitialActions();
        startTutorials();
    });
}

void MergeGameRunner::startTutorials()
{
    // Set before onMoveEnd, so that the call below already counts as allowed. The last move is
    // then played to the tutorials again, after the initial actions may have changed it.
    tutorialsLogic->areTutorialAllowed = true;
    tutorialsLogic->onMoveEnd(MergeMoveResult(mergeMechanics->lastMove.value()), true);
}

void MergeGameRunner::refreshTutorials(const MergeMoveResult& forcedResult)
{
    // Unlike startTutorials, this takes the result from the caller and leaves areTutorialAllowed
    // alone.
    tutorialsLogic->onMoveEnd(forcedResult, false);
}

void MergeGameRunner::onGameResume()
{
    reloadOnFailure([this] {
        // destroy has emptied mergeMechanics, so a closed board can't be resumed and the game is
        // loaded anew instead.
        if (isDestroyed())
            LoadGame::reloadGame();
        else
            mergeMechanics->onGameResume();
    });
}

// An input that still drives a closed board fails here, because that board has no mechanics.
void MergeGameRunner::onUpdate()
{
    reloadOnFailure([this] { mergeMechanics->onUpdate(); });
}

void MergeGameRunner::destroy()
{
    // Subscriptions go first, so none of them calls into a board that is already losing its parts.
    gameRunnerContext->unsubscribeAll();
    animation = nullptr;
    dropAfterFrame(inputHandler);
    dropAfterFrame(mergeMechanics);
}

}
