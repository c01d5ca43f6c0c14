/*
 * Drives the loading screen and the pop-ups that can lie above it. LoadingScreen supplies loadings
 * that last until a test sets their Completion, and collects what happens, in order, in notes.
 * Dialogs builds on it: it loads a plain stage scene first and opens its pop-ups over that. Most
 * steps are followed by a wait, because scenes and pop-ups come and go over several frames.
 */
#include "app/game_scenes.h"
#include "data/translations/translation.h"
#include "engine/core/build_info.h"
#include "engine/device/system_services.h"
#include "engine/draw/window.h"
#include "engine/files/packaged_text.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "kit/game_test.h"
#include "kit/spare_scenes.h"
#include "popups/terms/ensure_terms_of_service_route.h"
#include "runtime/routes/routes_locker.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/messages/info_pop_up.h"
#include "shell/messages/notification_pop_up.h"
#include "shell/messages/reset_progress_confirmation_pop_up.h"
#include "shell/scenes/loading_overlay_layout.h"
#include "shell/scenes/one_camera.h"
#include "shell/spare/in_work_pop_up.h"
#include "shell/spare/pop_up_purchase_item.h"
#include "shell/spare/transaction_processing_pop_up.h"
#include "shell/startup/loading_scene.h"
#include "shell/startup/update_game_route.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;

struct LoadingScreen : GameTest {
    std::vector<std::string> notes;

    // Scenes are opened by name, so they are registered before a test can ask for one.
    LoadingScreen()
    {
        addGameScenes();
        addSpareScenes();
        Translation::Instance().markAsReady();
    }

    // A loading that goes on until the test lets it end.
    Own<ILoadingTaskV2> task(const std::string& name, const Completion<>& end)
    {
        // The note is written when the loading runs, not when it is planned, which is what lets
        // the tests check the order. The captured end shares its state with the test's own, so
        // set() over there finishes this task.
        return LoadingTaskV2::create(name, [this, name, end](Own<ILoadingTaskContext> context) {
            notes.push_back(name + " begins");
            context->setProgress(0.42f);
            return end.task();
        });
    }
    CallbackVoid ended(const std::string& name)
    {
        return [this, name] { notes.push_back(name + " has ended"); };
    }
    static constexpr auto style = LoadingScene::Style::Loading;
};

TEST_F(LoadingScreen, RunsOneLoadingAfterTheOther)
{
    const Completion<> first, second, third;
    expectError("intruder: LoadingScene multiple interactive tasks");
    LoadingScene::executeLoadingTaskInteractive("start", style, task("start", first), ended("start"));
    // An interactive loading can't start while another one runs. It is refused with the expected
    // error and leaves neither of its two notes, while the planned ones below wait for their turn.
    LoadingScene::executeLoadingTaskInteractive("intruder", style, task("intruder", first), ended("intruder"));
    LoadingScene::planLoadingTaskForNowOrLater("log-in", style, task("log-in", second), ended("log-in"));
    LoadingScene::planLoadingTaskForNowOrLater("world", style, task("world", third), ended("world"));
    wait(1);
    EXPECT_THAT(notes, ElementsAre("start begins"));
    // This reference turns false once the scene is destroyed, which the check after the next wait
    // relies on.
    const auto firstScreen = GameScene::activeScene();

    first.set();
    wait(1);
    EXPECT_THAT(notes, ElementsAre("start begins", "start has ended", "log-in begins"));
    EXPECT_FALSE(firstScreen) << "Each loading has a screen of its own";
    second.set();
    // This one may be set before its loading has begun; the loading must still begin and end.
    // Three loadings with two notes each make the six below.
    third.set();
    wait(2);
    EXPECT_EQ(notes.size(), 6u);
    EXPECT_EQ(notes.back(), "world has ended");
    EXPECT_FALSE(LoadingScene::IsInteractiveLoadingActive());
}

TEST_F(LoadingScreen, StopsTheFlowsOfTheSceneThatItReplaces)
{
    const Completion<> first, end;
    LoadingScene::executeLoadingTaskInteractive("start", style, task("start", first));
    first.set();
    wait(1);
    // Taken while the old scene is still the active one. An action that is added to its queue
    // after the next loading has started must not run any more.
    const auto queue = GameScene::activeScene()->lockerRoutes;
    LoadingScene::executeLoadingTaskInteractive("log-in", style, task("log-in", end));
    queue->addPlanActionLastAsync("late", [this] {
        notes.push_back("a flow of the old scene");
        return finishedTask();
    });
    wait(1);
    EXPECT_THAT(notes, ElementsAre("start begins", "log-in begins"));
}

TEST_F(LoadingScreen, ShowsItsProgressAndATip)
{
    for (const auto& [name, width] : {std::pair("sea", Screen::width()), {"wide", 2520}}) {
        Screen::setSize(width, 1080);
        const Completion<> end;
        LoadingScene::executeLoadingTaskInteractive("start", style, task("start", end));
        wait(1);
        EXPECT_TRUE(shows("42%"));
        screenshot(name);
        end.set();
        // Short enough to catch the full bar before the screen goes.
        wait(0.1);
        EXPECT_TRUE(shows("100%"));
        // Lets the loading finish, as the next round starts an interactive one, which would be
        // refused beside a running one.
        wait(1);
    }
}

TEST_F(LoadingScreen, WorksWithoutAScreen)
{
    expectError("Loading");
    // Puts a builder that throws in place of the real scene. The task and its callback must run
    // all the same, only without a picture.
    Scenes::add("Loading", [](Ref<SceneObject>) { throw std::runtime_error("Loading is broken"); });
    const Completion<> end;
    // Set in advance, so the task is finished as soon as it has begun.
    end.set();
    LoadingScene::executeLoadingTaskInteractive("start", style, task("start", end), ended("start"));
    wait(0.5);
    EXPECT_THAT(notes, ElementsAre("start begins", "start has ended"));
}

TEST_F(LoadingScreen, HasReadItsPictureBeforeItShows)
{
    Window::open({.width = 480, .height = 270, .headless = true});
    const Completion<> first, second;
    LoadingScene::executeLoadingTaskInteractive("start", style, task("start", first));
    LoadingScene::planLoadingTaskForNowOrLater("log-in", style, task("log-in", second));
    wait(1);
    const auto old = GameScene::activeScene();
    first.set();
    // Stops at the very change of screens, so that the frames after it run with the folder already
    // gone.
    EXPECT_TRUE(waitUntil([&] { return GameScene::activeScene() != old; }));
    PackagedText::useFolder("nowhere"); // A frame that still has to read the file logs an error.
    wait(0.5);
    // The folder is shared state and has to be put back for whatever runs next.
    PackagedText::useFolder(assetsFolder());
    Window::close();
}

TEST_F(LoadingScreen, PopUpsLieAboveIt)
{
    const Completion<> end;
    LoadingScene::executeLoadingTaskInteractive("start", style, task("start", end));
    wait(0.5);
    const auto logo = as<LoadingScene>(GameScene::activeScene())->gameLogo;
    EXPECT_EQ(logo->alpha, 1);
    EXPECT_EQ(find<Panel>("Loading/Root")->depth, 5020);
    InWorkPopUp::create(GameScene::activeScene(), ended("pop-up"));
    // Early enough to picture the pop-up while it is still on its way in.
    wait(0.15);
    screenshot("coming");
    wait(1);
    EXPECT_LT(find<Panel>("Loading/Root")->depth, find<Panel>("InWorkPopUp")->depth);
    screenshot("there");
    EXPECT_EQ(logo->alpha, 0) << "It would stick out behind the pop-up";
    tap("InWorkPopUp/Holder/OK");
    // Checked without a wait: the callback comes with the tap, while the pop-up itself takes
    // another moment to go.
    EXPECT_THAT(notes, ElementsAre("start begins", "pop-up has ended"));
    wait(0.5);
    EXPECT_FALSE(find("InWorkPopUp"));
    EXPECT_EQ(logo->alpha, 1);
}

// ---- Pop-ups --------------------------------------------------------------------------------------------------------

class Meadow : public LoadingScene {
public:
    // Replaces what LoadingScene does when it awakes, so that the stage stays a bare scene for
    // pop-ups.
    void onAwake() override { }
};

// Its constructor runs a real loading up to the end, so each test starts with the stage as the
// active scene and with notes empty.
struct Dialogs : LoadingScreen {
    Dialogs()
    {
        Scenes::add("Meadow", [](Ref<SceneObject> root) {
            root->addComponent<Panel>();
            const auto meadow = root->addComponent<Meadow>();
            meadow->loading = layOutLoadingOverlay(root);
            OneCamera::add(root)->clearColor = Color::hex(0x8cc063);
        });
        LoadingScene::executeLoadingTaskInteractive(
            "stage", style, GameScene::getOpenSceneLoadingTask<Meadow>("Meadow"));
        wait(1);
        scene = GameScene::activeScene();
    }
    Ref<GameScene> scene;
    // A point near the left edge, outside the paper of the pop-ups, where a tap lands on the
    // shade.
    static constexpr Vector2 besideIt{40, 500};
};

TEST_F(Dialogs, AnswerOnce)
{
    const auto ask = [&] { NotificationPopUp::create(scene, ended("yes"), ended("no")); };
    ask();
    wait(1);
    screenshot("question");
    tap("NotificationPopUp/Holder/Yes");
    // The pop-up is already closing, so this second tap must not call the callback again.
    tap("NotificationPopUp/Holder/Yes");
    wait(1);
    EXPECT_THAT(notes, ElementsAre("yes has ended"));
    ask();
    wait(1);
    tap("NotificationPopUp/Holder/Background");
    EXPECT_EQ(notes.size(), 1u) << "A tap on the paper closes nothing";
    // The shade and the cross both count as a refusal: each leads to the callback for no.
    tap(besideIt);
    wait(1);
    EXPECT_THAT(notes, ElementsAre("yes has ended", "no has ended"));
    ask();
    wait(1);
    tap("NotificationPopUp/Holder/CloseButton");
    wait(1);
    EXPECT_EQ(notes.size(), 3u);
    EXPECT_FALSE(find("NotificationPopUp"));
}

TEST_F(Dialogs, WarnOfAResetAndThankForAPendingPurchase)
{
    const auto reset = ResetProgressConfirmationPopUp::create(scene);
    wait(1);
    screenshot("reset");
    tap("Keep it");
    // The button that keeps the progress answers No; the flow ends with that value.
    EXPECT_EQ(finish(reset), MessageAnswer::No);
    wait(1);

    TransactionProcessingPopUp::create(scene);
    wait(1);
    screenshot("pending");
    EXPECT_TRUE(shows("Your purchase is on its way"));
}

TEST_F(Dialogs, EndTheirFlowOnEveryWayOut)
{
    struct Way {
        const char* name;
        std::function<void()> take;
        // Empty where the player gave no answer, because the game hid or destroyed the pop-up. The
        // flow must end there too, or whoever waits for it would wait forever.
        std::optional<MessageAnswer> answer;
    };
    const Way ways[] = {
        {"a button", [&] { tap("NotificationPopUp/Holder/Yes"); }, MessageAnswer::Yes},
        {"the cross", [&] { tap("NotificationPopUp/Holder/CloseButton"); }, MessageAnswer::Close},
        {"hidden by the game", [&] { only<MessagePopUp>()->hide(); }, std::nullopt},
        {"destroyed", [&] { find("NotificationPopUp")->destroy(); }, std::nullopt},
    };
    for (const Way& way : ways) {
        SCOPED_TRACE(way.name);
        const auto reply = NotificationPopUp::create(scene);
        wait(1);
        EXPECT_FALSE(reply.done());
        way.take();
        wait(1);
        // Stops here if the flow hasn't ended, before its result is read.
        ASSERT_TRUE(reply.done());
        EXPECT_EQ(reply.result(), way.answer);
    }
}

TEST_F(Dialogs, CloseWithATapBesideThemButNotOnTheirTitle)
{
    const auto reply = NotificationPopUp::create(scene);
    wait(1);
    const Vector2 title = Spot("Title").point;
    tap(title + Vector2{0, 36}); // The upper half of its ribbon sticks out of the paper.
    wait(1);
    EXPECT_FALSE(reply.done());
    // 24 units further than the tap before, which misses the ribbon and lands on the shade.
    tap(title + Vector2{0, 60});
    wait(1);
    EXPECT_TRUE(reply.done());
}

TEST_F(Dialogs, EndTheirFlowWhenTheyCannotOpen)
{
    expectError("There is no scene");
    expectError("can't be opened");
    expectError("torn");
    // Four ways to fail: a scene name that doesn't exist, a set-up function that throws, an owner
    // that is destroyed while the pop-up is on its way, and an owner that is already gone. Each
    // reply must be done and empty, and no pop-up may be left over.
    const auto unknown = MessagePopUp::ask(scene, "Nowhere", {});
    const auto halfFilled = InWorkPopUp::create(scene, {}, [](auto) { throw std::runtime_error("torn"); });
    wait(1);
    const auto onItsWay = NotificationPopUp::create(scene);
    scene->object()->destroy();
    wait(1);
    const auto tooLate = NotificationPopUp::create(scene);
    wait(1);
    for (const auto& reply : {unknown, halfFilled, onItsWay, tooLate}) {
        ASSERT_TRUE(reply.done());
        EXPECT_EQ(reply.result(), std::nullopt);
    }
    EXPECT_FALSE(only<MessagePopUp>());
}

TEST_F(Dialogs, TakeLostTermsForNoConsent)
{
    EnsureTermsOfServiceRoute::startRoute(ended("terms"));
    wait(1);
    // Losing the pop-up is not an answer. The route gives no consent, doesn't call back and asks
    // again, so the tap on Accept below finds a new pop-up.
    find("TermsOfServicePopUp")->destroy();
    wait(1);
    EXPECT_FALSE(EnsureTermsOfServiceRoute::hasConsent());
    EXPECT_TRUE(notes.empty());
    tap("TermsOfServicePopUp/Holder/Accept");
    wait(1);
    EXPECT_TRUE(EnsureTermsOfServiceRoute::hasConsent());
    EXPECT_THAT(notes, ElementsAre("terms has ended"));
}

// The first second after a pop-up has come is for reading, where it says so.
TEST_F(Dialogs, MayRefuseAQuickClose)
{
    struct Patient : PopUp {
        bool preventQuickClose() const override { return true; }
    };
    Scenes::add("Patient", [](Ref<SceneObject> root) {
        const PopUpFrame frame(root, {858, 620}, "Patience");
        root->addComponent<Patient>();
    });
    Ref<Patient> popUp;
    PopUp::openPopUp<Patient>(scene, "Patient", [&](Ref<Patient> opened) { popUp = opened; });
    // The times below count from the moment when the pop-up is there, not from the request.
    ASSERT_TRUE(waitUntil([&] { return static_cast<bool>(popUp); }));
    wait(0.9);
    EXPECT_FALSE(popUp->canAcceptClicks());
    tap(besideIt);
    EXPECT_FALSE(popUp->hideStarted());
    // 0.9 and 0.15 seconds make 1.05, just past the first second.
    wait(0.15);
    // From here on the time no longer refuses the tap, so only this flag can keep the pop-up open.
    popUp->hideOnBlackOverlayClick = false;
    tap(besideIt);
    EXPECT_FALSE(popUp->hideStarted());
    popUp->hideOnBlackOverlayClick = true;
    tap(besideIt);
    EXPECT_TRUE(popUp->hideStarted());
}

TEST_F(Dialogs, StayOpenAfterADoubleClickOnTheirButton)
{
    InfoPopUp::createPopUp(scene);
    ASSERT_TRUE(waitUntil([] { return static_cast<bool>(only<InfoPopUp>()); }));
    // After 0.3 seconds a tap on the shade still counts as the rest of a double click, and after
    // 0.5 it closes the pop-up. This one doesn't ask for the longer second of reading.
    wait(0.3);
    tap(besideIt);
    EXPECT_FALSE(only<InfoPopUp>()->hideStarted());
    wait(0.2);
    tap(besideIt);
    EXPECT_TRUE(only<InfoPopUp>()->hideStarted());
}

TEST_F(Dialogs, SendThePlayerOfAnOldGameToTheStore)
{
    UpdateGameMiniRoute::startUpdateRoute(ended("update"));
    wait(1);
    screenshot("update");
    tap("UpdateGamePopUp/Holder/Update");
    wait(0.5);
    EXPECT_THAT(notes, ElementsAre("update has ended"));
    // The matcher wants exactly one call to the system, so a store page that opened twice would
    // fail here.
    EXPECT_THAT(SystemServices::current().takeCalls(), ElementsAre(testing::HasSubstr("quarrytide.invalid/install")));
}

TEST_F(Dialogs, TellAboutTheGame)
{
    InfoPopUp::createPopUp(scene);
    wait(1);
    EXPECT_TRUE(shows("Quarrytide™"));
    // Nobody has logged in, so there is no identifier to show.
    EXPECT_FALSE(shows("Your player identifier:"));
    screenshot("about");
}

TEST_F(Dialogs, ShowWhatAPurchaseBrings)
{
    // Builds the row by hand, with one child for each mode. The state layout shows the child that
    // belongs to the current mode and hides the other.
    const auto object = SceneObject::create("Row", scene->object());
    const auto coins = SceneObject::create("Coins", object), lives = SceneObject::create("Lives", object);
    coins->addComponent<Label>();
    lives->addComponent<Label>();
    const auto row = object->addComponent<PopUpPurchaseItem>();
    row->isNewDesign = true;
    row->quantity = coins->addComponent<CandyLabel>();
    row->livesQuantity = lives->addComponent<CandyLabel>();
    row->purchaseModeStateLayout = object->addComponent<StateLayout>();
    row->purchaseModeStateLayout->add(PurchaseModeState::Coins, {coins});
    row->purchaseModeStateLayout->add(PurchaseModeState::Lives, {lives});
    row->purchaseModeStateLayout->rebuildCache();
    // Lives are given as a time in milliseconds: 7,200,000 divided by 3,600,000 for an hour makes
    // the 2h below.
    row->init({PurchaseModeState::Lives, 7'200'000});
    step(2);
    EXPECT_TRUE(shows("2h"));
    row->init({PurchaseModeState::Coins, 12500});
    step(2);
    EXPECT_TRUE(shows("12500"));
    // The change of mode must also hide the label of the mode before.
    EXPECT_FALSE(shows("2h"));
}

TEST_F(Dialogs, WaitUnderTheBusySign)
{
    // The sign counts its calls. Two shows and one hide leave 1, so it stays; the next hide brings
    // 0 and it begins to go, but a show 0.1 seconds later makes it 1 again. Of the last two hides
    // the second is one too many and must do no harm.
    const auto busy = scene->loading;
    busy->show();
    busy->show();
    wait(1);
    screenshot("busy");
    busy->hide();
    wait(1);
    EXPECT_TRUE(find("LoadingOverlay"));
    busy->hide();
    wait(0.1);
    busy->show();
    wait(1);
    EXPECT_TRUE(find("LoadingOverlay")) << "Asked for again while it was going";
    busy->hide();
    busy->hide();
    wait(1);
    EXPECT_FALSE(find("LoadingOverlay"));
}

}
}
