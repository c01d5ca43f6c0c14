/*
 * Prepares the device's preferences and the backend's player, launches the game and waits for a
 * scene. logIn() and enterWorld() differ in the scene they open and share startAs(), which puts
 * off what the test hasn't asked for. launch() then records each action as it is queued, and
 * finishLoggingIn() sets aside those of the log-in. logInAgain() skips the preparation and reloads
 * within the same run.
 */
#include "kit/play_test.h"

#include "app/desk_services.h"
#include "app/start_game.h"
#include "app/store_reports.h"
#include "backend/config/game_config.h"
#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "backend/player/pending_actions_player_holder.h"
#include "data/storage/key_value.h"
#include "data/storage/key_value_reader.h"
#include "engine/device/store.h"
#include "engine/ui/panel.h"
#include "kit/finished_tasks.h"
#include "kit/no_battle_pass.h"
#include "kit/no_bonuses.h"
#include "kit/no_piggy_bank.h"
#include "kit/no_sales.h"
#include "kit/no_tournament.h"
#include "kit/spare_scenes.h"
#include "popups/terms/ensure_terms_of_service_route.h"
#include "shell/scenes/loading_overlay_layout.h"
#include "shell/scenes/one_camera.h"
#include "shell/startup/initial_game_loader.h"
#include "shell/startup/load_game.h"
#include "shell/startup/loading_scene.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/feedback/local_toast_viewer.h"
#include "world/feedback/toast_viewer.h"

#include <fmt/ranges.h>

namespace quarrytide {

namespace {
// Stands where the world would, for tests that need none.
class SceneWithoutWorld : public GameScene {
public:
    static void layOut(Ref<SceneObject> root)
    {
        OneCamera::add(root);
        root->addComponent<Panel>();
        const auto scene = root->addComponent<SceneWithoutWorld>();
        scene->loading = layOutLoadingOverlay(root);
        scene->toastViewer = ToastViewer::addTo(root);
        scene->localToastViewer = LocalToastViewer::addTo(root);
    }
    static Own<ILoadingTaskV2> getLoadingTask()
    {
        return getOpenSceneLoadingTask<SceneWithoutWorld>("SceneWithoutWorld");
    }

    PurchaseReferer referer() const override { return {}; }
    Own<InGameEventInfo> inGameEventInfo() const override { return make<InGameEventInfo>(); }
    std::string sceneName() const override { return "SceneWithoutWorld"; }
};

QueuedAction readable(const PendingActionParcel& parcel)
{
    return {parcel.actionType, parcel.apiVersion, JSONObject(parcel.data.ToString())};
}

// An active scene isn't enough: it may be the loading screen itself, or loading may still go on.
bool isSceneVisible()
{
    const auto scene = GameScene::activeScene();
    return scene && !as<LoadingScene>(scene) && !LoadingScene::IsInteractiveLoadingActive()
        && !GameTest::only<LoadingScene>();
}
}

// The body of a destructor runs before members such as the backend are destroyed, which gives the
// order below.
PlayTest::~PlayTest()
{
    FrameLoop::endRun(); // The game ends before its backend does.
}

// ---- Starting -----------------------------------------------------------------------------------------------------

void PlayTest::logIn(const PlayerDescription& description)
{
    opensWorld = false;
    // The name must be the one that getLoadingTask() asks for.
    Scenes::add("SceneWithoutWorld", &SceneWithoutWorld::layOut);
    InitialGameLoader::replaceFirstScene(&SceneWithoutWorld::getLoadingTask);
    startAs(description);
}

void PlayTest::enterWorld(const PlayerDescription& description)
{
    opensWorld = true;
    startAs(description);
}

void PlayTest::logInAgain()
{
    // Without this, actions that the test hasn't taken yet would count as those of the new log-in.
    actions.clear();
    LoadGame::reloadGame(opensWorld ? nullptr : SceneWithoutWorld::getLoadingTask());
    finishLoggingIn();
}

void PlayTest::startAs(const PlayerDescription& description)
{
    // Once one description has asked for everything, later ones in the same test can't take it
    // back.
    everythingOn |= description.everythingOn;
    if (!withBonuses && !everythingOn) NoBonuses::putOffBalloons();
    // The value is set at every start, so a logIn() after an enterWorld() turns the switch off
    // again.
    TutorialManager::disableTutorials().setValue(opensWorld && !withTutorials && !everythingOn);
    // This has to come before the preferences below are written, those of the sales included.
    KeyValue::setPrefix(GameConfig::GameId);
    KeyValue::writeString(EnsureTermsOfServiceRoute::TERMS_KEY, "05/15/2024 12:00:00");
    if (opensWorld && !withTasks) backend.changePlayer(&FinishedTasks::completeAll);
    if (opensWorld && !withPiggyBank && !everythingOn) backend.changePlayer(&NoPiggyBank::putOff);
    KeyValue::writeInt("rate.shown", 1'000'000); // Nobody is asked for a rating, unless the test deletes this.
    if (!everythingOn) NoSales::putOff(withSales);
    if (opensWorld && !withTournament && !everythingOn) backend.changePlayer(&NoTournament::putOff);
    // The description follows the changes above, so it has the last word over them: a tournament
    // that it describes replaces the one that was put off. Only the battle pass is dealt with
    // afterwards.
    backend.changePlayer(description);
    if (opensWorld && !everythingOn) backend.changePlayer(&NoBattlePass::keepAway);
    launch();
    finishLoggingIn();
}

void PlayTest::launch()
{
    actions.clear();
    // Each action is turned into a readable one at the moment it is queued, so it stays in the
    // list even if the game replaces it later.
    PendingActions_PlayerHolder::onQueued().subscribe(GlobalSubjectContext::Instance(),
        [this](Own<PendingActionParcel> parcel) { actions.push_back(readable(*parcel)); });
    GameConfig::useBackend(backend.url());
    if (withDesk) useDeskServices();
    // Reports go to the test's backend only if nothing has been set for sales yet.
    if (!Store::current().sold) StoreReports::sendTo(backend.local());
    startGame();
    addSpareScenes();
}

bool PlayTest::waitForScene()
{
    return waitUntil(&isSceneVisible, 60);
}

void PlayTest::finishLoggingIn()
{
    // A timeout ends the test here, with the game's own errors in the message, because what
    // follows needs a scene.
    if (!waitForScene())
        throw std::runtime_error(
            fmt::format("The game reaches no scene. Its errors: {}", fmt::join(log.errors(), "\n")));
    // This also empties the list, so the test's first takeActions() begins after the log-in.
    actionsAtLogIn = takeActions();
}

// ---- The record and its changes -----------------------------------------------------------------------------------

Player& PlayTest::player()
{
    return *Api::Instance().currentPlayer();
}

Ref<GameScene> PlayTest::scene()
{
    return GameScene::activeScene();
}

std::vector<QueuedAction> PlayTest::takeActions()
{
    return std::exchange(actions, {});
}

std::vector<QueuedAction> PlayTest::waitingActions()
{
    std::vector<QueuedAction> waiting;
    for (const auto& parcel : ApiPendingActions::unconfirmedActions()) waiting.push_back(readable(*parcel));
    return waiting;
}

void PlayTest::deliverActions()
{
    // A failed delivery is noted as a failure, but the test goes on.
    EXPECT_TRUE(finish(ApiPendingActions::deliverPendingActions(Api::SHORT_TIMEOUT))) << "The delivery failed";
}

}
