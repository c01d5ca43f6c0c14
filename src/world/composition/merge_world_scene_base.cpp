/*
 * Takes a world scene from the loading screen to the moment it goes away. After init has handed
 * over the world and the parameters, the loading list loads the map, hangs it below this scene,
 * bakes it, builds the renderer and the game runner, and starts the HUD. Each step fills members
 * that later ones read, such as worldRoot, worldRenderer and manager, so the steps cannot change
 * places. Once the scene is fully visible, the runner performs its first actions and the offers
 * register. While the backend's time is not valid, the board is still built, but sales, counters
 * and offers are left out.
 */
#include "world/composition/merge_world_scene_base.h"

#include "board/game/merge_game_runner.h"
#include "board/model/map_info.h"
#include "board/model/merge_table.h"
#include "board/tables/i_merge_table_controller.h"
#include "engine/scene/scene_tree.h"
#include "engine/scene/scenes.h"
#include "engine/ui/panel.h"
#include "events/battle_pass/battle_pass_route.h"
#include "events/tournament_views/tournament_event_route.h"
#include "popups/dialogs/floating_dialog_viewer.h"
#include "popups/dialogs/main_dialog_viewer.h"
#include "shell/routes/push_permission_route.h"
#include "shell/routes/rate_mini_route.h"
#include "shell/startup/load_game.h"
#include "shell/tools/sound_manager.h"
#include "shop/offers/bonus_worker_offer.h"
#include "shop/offers/crown_offer.h"
#include "shop/offers/energy_flash_offer.h"
#include "shop/offers/happy_weekend_offer.h"
#include "shop/offers/harvest_season_offer.h"
#include "shop/offers/hero_boost_offer.h"
#include "shop/offers/special_merge_offer.h"
#include "shop/offers/super_energy_offer.h"
#include "shop/offers/weekend_tournament_offer.h"
#include "shop/offers/worker_rush_offer.h"
#include "shop/payments/process_pending_payments_route.h"
#include "shop/sale_icons/sale_icons_list_view.h"
#include "shop/sales/sale_manager.h"
#include "shop/sales/sales_route.h"
#include "shop/store/subscriptions_route.h"
#include "shop/vip/vip_offer_route.h"
#include "social/invitations/invite_friends.h"
#include "social/invitations/like_mini_route.h"
#include "world/art/island/backdrop.h"
#include "world/composition/choose_level_scene.h"
#include "world/composition/first_pictures.h"
#include "world/composition/merge_world_controller.h"
#include "world/composition/merge_world_renderer.h"
#include "world/composition/merge_world_root.h"
#include "world/composition/snapshot_panel.h"
#include "world/iso/iso_input.h"
#include "world/iso/iso_merge_basic_animation.h"
#include "world/iso/merge_user_input.h"
#include "world/task_icons/task_icons_list_view.h"

namespace quarrytide {

namespace {
// The flows that greet the player in every world, in the order in which they may plan something.
constexpr void (*generalRoutesOrder[])(Ref<GameScene>, MiniRouteParams&) = {
    &ProcessPendingPaymentsRoute::miniRoute,
    &MergeWorldController::miniRoute,
    &BattlePassRoute::miniRoute,
    &RateMiniRoute::miniRoute,
    &LikeMiniRoute::miniRoute,
    &InviteFriends::miniRouteInvite,
    &SubscriptionsRoute::miniRoute,
    &PushMiniRoute::miniRoute,
    &TournamentEventRoute::miniRoute,
};

// These come after them.
constexpr void (*additionalRoutesOrder[])(Ref<GameScene>, MiniRouteParams&) = {
    &SalesRoute::miniRoute,
};

// Offers that wait for the same thing on the board hear of it in this order.
constexpr void (*offerRoutesOrder[])(Ref<MergeWorldSceneBase>, Ref<MergeGameRunner>) = {
    &BonusWorkerOfferSaleRoute::registerOffer,
    &WorkerRushOfferRoute::registerOffer,
    &VipOfferRoute::registerOffer,
    &EnergyFlashSaleRoute::registerOffer,
    &CrownSaleRoute::registerOffer,
    &HeroBoostOfferRoute::registerOffer,
    &HarvestSeasonOfferRoute::registerOffer,
    &SpecialMergeOfferSaleRoute::registerOffer,
    &HappyWeekendOfferRoute::registerOffer,
    &SuperEnergyOfferSaleRoute::registerOffer,
    &WeekendTournamentOfferRoute::registerOffer,
};

// Finds the world scene that can be opened again. One that is still loading has no
// currentLoadedScene before onInit sets it, so it counts as none here and the callers turn to
// ChooseLevelScene.
Ref<MergeWorldSceneBase> openWorldScene()
{
    const auto scene = as<MergeWorldSceneBase>(GameScene::activeScene());
    return scene ? scene->currentLoadedScene : nullptr;
}
}

// ---- The world that is open ---------------------------------------------------------------------------------------

void MergeWorldSceneBase::openCurrentScene(Own<ILoadingTaskV2> additionalTask)
{
    if (const auto scene = openWorldScene())
        scene->openScene(additionalTask);
    else
        ChooseLevelScene::openSceneCustom(make<ChooseLevelScene::Params>(), additionalTask);
}

Own<ILoadingTaskV2> MergeWorldSceneBase::getCurrentSceneOpenTask()
{
    const auto scene = openWorldScene();
    return scene ? scene->getOpenSceneTask() : ChooseLevelScene::getOpenSceneTaskStatic();
}

// Reads manager straight from the active scene, without asking for currentLoadedScene. The runner
// is therefore found from initTable on, before onInit has marked the scene as loaded, and the
// result is empty while the map is still loading.
Ref<MergeGameRunner> MergeWorldSceneBase::getGameRunnerFromActiveScene()
{
    const auto scene = as<MergeWorldSceneBase>(activeScene());
    return scene ? scene->manager : nullptr;
}

// ---- Loading ------------------------------------------------------------------------------------------------------

void MergeWorldSceneBase::init(Own<IMergeWorldController> world, Own<ISceneParams> params)
{
    // Has to happen before the loading tasks run, because loadMergeLocation asks worldController
    // which map scene to load.
    worldController = std::move(world);
    sceneParams = std::move(params);
}

Own<ILoadingTaskV2> MergeWorldSceneBase::getBeforeStartLoadingTask()
{
    using Progress = Own<ILoadingTaskContext>;
    // The order follows what each task needs: renderWorld works on the worldRoot that
    // loadMergeLocation finds, and onInit on the manager that renderWorld creates.
    const Ref self = this;
    const auto list = make<LoadingTaskListV2>(sceneName() + ".BeforeStartLoading");
    list->addTask(
        LoadingTaskV2::create("loadMergeLocation", [self](Progress told) { return self->loadMergeLocation(told); }),
        50);
    list->addTask(LoadingTaskV2::create("renderWorld", [self](Progress told) { return self->renderWorld(told); }), 49);
    list->addTask(LoadingTaskV2::create("onInit", [self] { self->onInit(); }), 1);
    // The call itself runs while the list is being built, so the signals are connected before the
    // map is loaded and before manager exists. Only the tasks it returns wait for their turn.
    list->addTask(getExtraBeforeStartLoadingTask(), 10);
    return list;
}

Own<ILoadingTaskV2> MergeWorldSceneBase::getExtraBeforeStartLoadingTask()
{
    connectSignals();
    const Ref self = this;
    const auto list = make<LoadingTaskListV2>(sceneName());
    list->addTask(LoadingTaskV2::create("InitButton", [self] { self->initButtonsExternal(); }), 1);
    // worldRoot is still empty when this list is built, so the lambda reads it through self when
    // the task runs.
    list->addTask(LoadingTaskV2::create("paintIsland", [self] { return self->worldRoot->backdrop->whenSharp(); }), 99);
    return list;
}

Task<> MergeWorldSceneBase::loadMergeLocation(Own<ILoadingTaskContext> progress)
{
    // The last world stays until the loading screen has covered it. Its camera and its fog must not pass for ours.
    while (!SceneTree::componentsInScenes<MergeWorldRoot>().empty()) co_await nextFrame();

    // Turns the root's callback into something this coroutine can await. It must be in place
    // before the load starts, or the root could appear with nobody to announce itself to.
    const Completion<Ref<MergeWorldRoot>> announced;
    *MergeWorldRoot::onLoadCallback = [announced](Ref<MergeWorldRoot> root) { announced.set(root); };
    const SceneLoad load = Scenes::load(worldController->tableController()->sceneName());
    // Progress is passed on once a frame and only below 0.9: a reading of 0.45 is reported, while
    // 0.9 ends the loop unreported. Waiting for load.done() covers the rest.
    for (; load.progress() < 0.9f; co_await nextFrame()) progress->setProgress(load.progress());
    co_await load.done();
    worldRoot = co_await announced;
}

Task<> MergeWorldSceneBase::renderWorld(Own<ILoadingTaskContext> progress)
{
    const auto map = worldRoot->object();
    // The map becomes a child of this scene at a local scale of 1, so a UiRoot that it brought
    // along for itself is removed first.
    if (const auto uiRoot = map->component<UiRoot>()) uiRoot->destroy();
    map->setLocalScale({1, 1, 1});
    map->setParent(object());
    object()->component<Panel>()->alpha = 1; // The loading screen covers it now, and only what is drawn gets painted.
    // Comes before the baking, so that what serves only a map seen on its own is cleared away
    // first.
    worldRoot->cleanUp();
    co_await worldRoot->bakeEnvironment(progress);

    // The renderer comes first, because initTable hands its animation and its input to the runner.
    createWorldRenderer();
    initTable();
    // From here on all that is in view gets painted, so the camera must stand where the player will find it.
    worldRenderer->isoInput->setCameraStartPosition(cameraStartPosition());
    FirstPictures::renderItemsIn(worldRenderer->isoInput->getCameraSize(), *manager);
    // Touches are tracked only after startGame has finished, so that no touch reaches a board that
    // is still starting.
    co_await manager->startGame();
    userInput->startTrackingTouch();
    tasksList->init(worldController->tasksController(), manager->worldIconStorage);
    co_await nextFrame();
    worldRenderer->isoInput->attachToPanels(mergeAnimation->getPanels());
}

void MergeWorldSceneBase::createWorldRenderer()
{
    // mergeAnimation and userInput are shortcuts to parts of this renderer. They stay empty until
    // this point, which is why disabled() tests them.
    worldRenderer = worldRendererPrefab.instantiate<MergeWorldRenderer>(object());
    mergeAnimation = worldRenderer->mergeAnimation;
    userInput = worldRenderer->userInput;
    worldRenderer->isoInput->setCameraBorders(worldController->tableController()->mapInfo().cameraBorder);
    mergeAnimation->tiles = worldRoot->tiles;
    floatingDialogViewer->input = worldRenderer->isoInput;
    snapshotPanel->snapshotHandler = worldRenderer->snapshotHandler;
}

void MergeWorldSceneBase::initTable()
{
    manager = MergeGameRunner::create(worldController);
    mergeAnimation->setParentScene(this);
    // The cells get their positions from the map's layout before the animation and the input are
    // attached.
    manager->table->refreshCellPositions(manager->tableController->mapInfo());
    manager->setAnimation(mergeAnimation);
    manager->setUserInput(userInput);
}

void MergeWorldSceneBase::onInit()
{
    // Set even when the backend's time is not valid, so that openCurrentScene can still find this
    // world and open it anew.
    currentLoadedScene = this;
    if (!BackendTime::isTimeValid()) return;
    SaleManager::Instance().initSales(manager->currentTableId());
    userInput->isoInput->setCameraStartPosition(cameraStartPosition());
    followVip();
    startCounters();
    initBattlePassButton();
    // The list needs the runner and has to be initialised before updateSaleButtons calls on it.
    saleIconsListView->init(manager, context);
    updateSaleButtons();
}

// ---- Showing ------------------------------------------------------------------------------------------------------

void MergeWorldSceneBase::onSetUiDepth(int depth)
{
    // The offsets keep the layers apart. For a scene depth of 10, onSetSceneDepth passes 15, which
    // puts the tasks at 16, the floating dialogs at 17 and the main dialogs at 19. The sale icons
    // go by the scene's own panel instead.
    tasksList->setDepth(depth + 1);
    floatingDialogViewer->setDepth(depth + 2);
    dialogViewerWidget->setDepth(depth + 4);
    saleIconsListView->setDepth(object()->component<Panel>()->depth + 1);
}

void MergeWorldSceneBase::onStartFullyVisible()
{
    GameScene::onStartFullyVisible();
    if (!BackendTime::isTimeValid()) return;
    // Tied to the runner's context and not to the scene's, since the input it steers belongs to
    // the running game.
    isPopUpOpen.subscribe(manager->gameRunnerContext, [this](bool isOpen) { userInput->setPopUpOpenState(isOpen); });
    manager->performInitialActions();
    startLaunchTasks();
    SoundManager::playBackgroundMusic(Sound_Background);
}

// MergeWorldScene overrides this: with a customRoute it runs that route and never gets here, so no
// offer is registered for that visit.
void MergeWorldSceneBase::startLaunchTasks()
{
    for (const auto registerOffer : offerRoutesOrder) registerOffer(this, manager);
}

void MergeWorldSceneBase::showOnLaunchRoutes()
{
    showMiniRoutes();
    showInGameRoutes();
}

void MergeWorldSceneBase::showMiniRoutes()
{
    // One object, made anew for each call, goes by reference through both loops. The nine general
    // routes come first, so SalesRoute is the tenth to plan and finds whatever the others left in
    // it.
    MiniRouteParams params;
    params.freshStart = true;
    params.currentTableId = worldController->tableController()->tableId();
    for (const auto miniRoute : generalRoutesOrder) miniRoute(this, params);
    for (const auto miniRoute : additionalRoutesOrder) miniRoute(this, params);
}

// ---- Resuming and leaving -----------------------------------------------------------------------------------------

void MergeWorldSceneBase::paused(bool pause)
{
    // While a loading runs, this scene is either on its way out or not ready yet, and the player's record may be gone.
    // The loading looks at the backend's time when it ends.
    if (pause || LoadingScene::IsInteractiveLoadingActive()) return;
    // manager is set by initTable, so without it there is no game to resume and the whole game is
    // loaded again.
    if (manager)
        manager->onGameResume();
    else
        LoadGame::reloadGame();
}

void MergeWorldSceneBase::disabled()
{
    // The scene can go before renderWorld has created these, hence the tests. The runner ends
    // first, ahead of the input and the animation it was given.
    if (manager) manager->destroy();
    if (userInput) userInput->destroy();
    if (mergeAnimation) mergeAnimation->destory();
}

}
