/*
 * Lets a scripted player go through the lessons that follow the first one and disturbs him with
 * kills, pauses, trips and random gestures. The long tests give ScriptedPlayer a goal and check
 * that the lessons are finished and the view can be cleared. playDisturbed recognises a new step
 * by the lessons that run and their stored steps, and disturbs each such state once. The shorter
 * tests put a single lesson at a chosen step with resetTutorial and markProgression, then call
 * refreshTutorials so that the runner starts what is due.
 */
#include "kit/lesson_test.h"

#include "board/game/merge_clouds_logic.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/items_list.h"
#include "engine/ui/sprite.h"
#include "kit/scripted_player/scripted_player.h"
#include "popups/islands/extra_islands_pop_up.h"
#include "popups/orders/orders_pop_up.h"
#include "shell/messages/info_pop_up.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/composition/merge_worlds_manager.h"
#include "world/iso/iso_input.h"
#include "world/iso/merge_user_input.h"

#include <fmt/format.h>

#include <random>
#include <set>

namespace quarrytide {
namespace {

class Onboarding : public LessonTest {
protected:
    void openZonesUpTo(int last)
    {
        for (int zone = 2; zone <= last; ++zone) openZones.push_back("Fog-Zone-" + std::to_string(zone));
    }

    void playUntilFinished(const std::string& lesson)
    {
        scripted.playUntil([&] { return timesFinished(lesson) > 0; }, 1);
    }

    // The first hint of each step is photographed before the player follows it.
    void photographHints()
    {
        scripted.beforeHint = [this, last = std::string()]() mutable {
            std::string step = TutorialManager::activeTutorial();
            // Applies only when no tutorial is active. The first unfinished lesson of the three
            // fills the string, and the later ones then leave it alone.
            for (const char* lesson : {"FirstProduceItems", "Orders", "SecondProduceItems"})
                if (step.empty() && timesFinished(lesson) == 0) step = fmt::format("{} {}", lesson, storedStep(lesson));
            // exchange stores the new step and returns the one before, so the hints "Orders 1",
            // "Orders 1", "Orders 2" give two pictures. An empty step at the very beginning gives
            // none.
            if (step == std::exchange(last, step)) return;
            wait(1);
            screenshot(step);
        };
    }

    // Brings an item onto the board the way a balloon's gift arrives. No cell is named, so a test
    // that needs a certain place has to leave only that one free.
    static void drop(const std::string& key)
    {
        const MergeItem* item = ItemListBuilder::getItemBySerializationId(key);
        runner().mergeMechanics->produceFlyBonusItems({}, item, MoveType::FlyBonusProduceItems);
    }

    // The tutorials that run, each with its step.
    static std::string runningSteps()
    {
        // Two running lessons give a text such as "Orders 1; Mine 2; ", and none gives an empty
        // one. playDisturbed uses the whole text as its key.
        std::string steps;
        for (const auto& lesson : TutorialManager::Instance().allTutorials())
            if (lesson->currentStatus == TutorialCurrentStatus::Running)
                steps += fmt::format("{} {}; ", lesson->tutorialId, storedStep(lesson->tutorialId));
        return steps;
    }

    // Plays up to the goal, and is disturbed once in each step that it meets.
    void playDisturbed(const std::function<void()>& disturb, const ScriptedPlayer::Goal& goal)
    {
        // The empty text counts as met from the start, so a moment in which no lesson runs is not
        // disturbed.
        std::set<std::string> met{""};
        // The island is asked for first, so that the lessons and the goal aren't read while a
        // world is loading. The same step counts as new when another lesson runs beside it.
        const auto isInNewStep = [&] { return ScriptedPlayer::isOnIsland() && !met.contains(runningSteps()); };
        const auto isDone = [&] { return ScriptedPlayer::isOnIsland() && goal(); };
        while (!isDone()) {
            scripted.playUntil([&] { return isInNewStep() || isDone(); }, 1);
            // playUntil also returns when the goal is reached, and then there is nothing to
            // disturb.
            if (!isInNewStep()) continue;
            // The state is marked before the disturbance. A disturbance that leaves the lesson in
            // its step would otherwise be repeated without end.
            met.insert(runningSteps());
            SCOPED_TRACE(runningSteps());
            disturb();
            scripted.forgetDeeds();
        }
    }

    void pauseForAnHour()
    {
        // The handle turns false when the old scene is destroyed. Waiting for this makes sure that
        // waitForScene below answers for the newly loaded world and not for the one that was
        // paused.
        const auto before = scene();
        FrameLoop::happened(WindowEvent::Hidden);
        step();
        // The clock moves on while the window is hidden, so that the game finds the whole hour
        // gone when it is shown again.
        later(3600);
        FrameLoop::happened(WindowEvent::Shown);
        ASSERT_TRUE(waitUntil([&] { return !before; }, 60));
        // The first lesson answers with a reset, which loads the world once more. A lesson waits for the fade-in.
        for (int loads = 0; loads < 2; ++loads) {
            ASSERT_TRUE(waitForScene());
            wait(1);
        }
    }

    void tapAtRandom()
    {
        // The deviation of 0.17 keeps about 95 of 100 values between 0.16 and 0.84 of the screen.
        std::normal_distribution<float> aroundMiddle(0.5f, 0.17f);
        const auto anywhere = [&] {
            return Vector2{aroundMiddle(dice) * Screen::width(), aroundMiddle(dice) * Screen::height()};
        };
        // The 15 gestures are five taps, five double taps and five drags in turn. The dice belong
        // to the fixture and aren't seeded again, so each call within a test gets other places.
        for (int gesture = 0; gesture < 15; ++gesture) {
            const Vector2 spot = anywhere();
            if (gesture % 3 == 0) tap(spot);
            if (gesture % 3 == 1) doubleTap(spot);
            if (gesture % 3 == 2) drag(spot, anywhere(), 3);
            scripted.hand.pause(0.2);
        }
    }

    // Puts the lesson at step 2 without playing the steps before it. The reset comes first, as the
    // lesson may already count as finished, and the refresh makes the runner look for lessons that
    // can start.
    static void beginToCollectWheat()
    {
        TutorialManager::Instance().resetTutorial("FirstProduceItems");
        TutorialManager::Instance().markProgression("FirstProduceItems", 2);
        runner().refreshTutorials(MergeMoveResult(MoveType::Unknown));
    }

    static bool hasMergedFive() { return timesFinished("Merge-x5") > 0; }

    ScriptedPlayer scripted{*this};
    std::mt19937 dice{2};
};

TEST_F(Onboarding, LeadsANewPlayerToTheFourthZoneInOneVisit)
{
    withTasks = true;
    enterWorld();
    playUntilFinished("FirstLaunch");
    // Set only after FirstLaunch, so the pictures begin with the lessons that follow it. The hook
    // is taken away again before the second visit.
    photographHints();
    EXPECT_TRUE(scripted.playVisit([] { return storedStep("SecondProduceItems") == 3; })) << scripted.lastDeeds();
    scripted.beforeHint = {};
    for (const char* lesson : {"FirstProduceItems", "Orders", "PopulationTutorial"})
        EXPECT_EQ(timesFinished(lesson), 1) << lesson;
    EXPECT_TRUE(scripted.playVisit([] { return ScriptedPlayer::isOpen("Fog-Zone-4"); })) << scripted.lastDeeds();
}

TEST_F(Onboarding, GoesOnAfterAKillInEachOfItsSteps)
{
    withTasks = true;
    enterWorld();
    playUntilFinished("FirstLaunch");
    // The counts of steps make 3 + 3 + 4 = 10 kills, each followed by a new start.
    for (const auto& [lesson, steps] : {std::pair("FirstProduceItems", 3), {"Orders", 3}, {"SecondProduceItems", 4}})
        for (int step = 0; step < steps; ++step) {
            // The player may pass a step before the goal is looked at, and a finished lesson may
            // have no step left to compare. Both therefore count as reached.
            const auto isReached = [&] { return storedStep(lesson) >= step || timesFinished(lesson) > 0; };
            ASSERT_TRUE(scripted.playVisit(isReached)) << lesson << ' ' << step << '\n' << scripted.lastDeeds();
            wait(1);
            killGame();
            playOn();
        }
    scripted.playUntil([] { return ScriptedPlayer::isOpen("Fog-Zone-4"); }, 1);
    scripted.leaveFor(0);
    playUntilFinished("SecondProduceItems");
}

TEST_F(Onboarding, GoesOnAfterALongPauseInEachOfItsSteps)
{
    withTasks = true;
    enterWorld();
    playDisturbed([this] { pauseForAnHour(); }, &hasMergedFive);
    EXPECT_EQ(timesFinished("Orders"), 1);
    scripted.clearTheView();
    expectFreeGame();
}

TEST_F(Onboarding, GoesOnAfterATripAwayInEachStepThatAllowsOne)
{
    withTasks = true;
    enterWorld();
    playUntilFinished("Orders");
    int trips = 0;
    const auto goAndReturn = [&] {
        // A tutorial that is active holds the player on the island, so no trip is tried. The state
        // is already marked as met and doesn't come up again.
        if (TutorialManager::isTutorialActive()) return;
        // The first journey leads away and the second one back, so the lesson is met again on its
        // own island.
        ASSERT_TRUE(scripted.travel()) << scripted.lastDeeds();
        ASSERT_TRUE(scripted.travel()) << scripted.lastDeeds();
        ++trips;
    };
    playDisturbed(goAndReturn, &hasMergedFive);
    // Without this the test would also pass if each step had refused the trip.
    EXPECT_GE(trips, 3);
    scripted.clearTheView();
    expectFreeGame();
}

TEST_F(Onboarding, GoesOnAfterRandomTapsInEachOfItsSteps)
{
    withTasks = true;
    enterWorld();
    playUntilFinished("FirstLaunch");
    // Both lessons have to be finished, so the run doesn't end at the merge of five while the
    // order is still open.
    playDisturbed([this] { tapAtRandom(); }, [] { return hasMergedFive() && timesFinished("Orders") > 0; });
    scripted.clearTheView();
    expectFreeGame();
}

TEST_F(Onboarding, TheLaterLessonsGoOnAfterRandomTapsAndALongPauseInEachStep)
{
    openZonesUpTo(5);
    level = 30;
    playWithLessons({"Super-tape", "Mine", "PopulationTutorial"});
    const auto disturb = [this] {
        tapAtRandom();
        pauseForAnHour();
    };
    playDisturbed(disturb, [] { return timesFinished("PopulationTutorial") > 0 && storedStep("Mine") >= 3; });
    EXPECT_EQ(timesFinished("Super-tape"), 1);
    scripted.clearTheView();
    expectFreeGame();
}

TEST_F(Onboarding, TheWheatsLessonEndsAlsoWhenSomethingElseHasTakenAPlace)
{
    legend['w'] = {"wheat-crops:4"};
    level = 30; // The wheat's experience opens no window.
    playWithLessons({}, {"www", "www", "..x"});
    const auto otherFlow = make<ManualSubjectContext>();
    // The foreign block keeps the lesson from getting under way, although it has been told to
    // begin. One of the six wheats is collected in this time.
    scene()->block(otherFlow, "another flow");
    beginToCollectWheat();
    wait(0.5);
    tapCell({0, 0}); // The lesson doesn't count yet.
    otherFlow->unsubscribeAll();
    wait(1.5);
    dragCell({2, 2}, {2, 1}); // The two change places.

    // Five wheats are left. The swap has moved one of them from {2, 1} to {2, 2}, so the lesson
    // has to follow the wheat and not the places that it saw at its start.
    for (const Cell cell : {Cell{1, 0}, {2, 0}, {0, 1}, {1, 1}, {2, 2}}) tapCell(cell);
    EXPECT_EQ(board(), (Grid{"...", "..x", "..."}));
    EXPECT_EQ(timesFinished("FirstProduceItems"), 1);
}

TEST_F(Onboarding, CollectingOtherThingsDoesNotPullTheCameraBackToTheWheat)
{
    legend['w'] = {"wheat-crops:4"};
    legend['g'] = {"gold-item:1"};
    level = 30;
    playWithLessons({}, {"wwwww", ".....", ".....", "ggg..", "ggg.."});
    beginToCollectWheat();
    wait(2);
    lookAt({1, 4});
    const auto cameraAt = [] { return runner().userInput->isoInput->getCameraPosition(); };
    const Vector3 before = cameraAt();
    for (const Cell coins : {Cell{0, 3}, {1, 3}, {2, 3}, {0, 4}, {1, 4}, {2, 4}}) tapCell(coins);
    wait(1);
    // Collecting six coins while the wheat's lesson runs may not move the camera at all, and it
    // may not count as collecting wheat.
    EXPECT_EQ(cameraAt(), before);
    EXPECT_EQ(timesFinished("FirstProduceItems"), 0);

    // The lesson finishes with this one wheat, while four others still lie on the board.
    tapCell({0, 0});
    EXPECT_EQ(board(), (Grid{".wwww", ".....", ".....", ".....", "....."}));
    EXPECT_EQ(timesFinished("FirstProduceItems"), 1);
}

TEST_F(Onboarding, WheatThatWasCarriedElsewhereGetsItsArrowsAgain)
{
    legend['w'] = {"wheat-crops:4"};
    legend['g'] = {"gold-item:1"};
    legend['n'] = {"banknotes-item:1"};
    level = 30;
    playWithLessons({}, {"wwwww", "gngng"});
    beginToCollectWheat();
    wait(2);
    for (int column = 0; column < 5; ++column) dragCell({column, 1}, {column, 0}); // The two change places.
    // After the swaps the upper row holds the gold and the banknotes and the lower row the wheat.
    // Tapping the upper row clears it and leaves the five wheats on new places, each of which
    // needs an arrow.
    for (int column = 0; column < 5; ++column) tapCell({column, 0});
    EXPECT_EQ(board(), (Grid{".....", "wwwww"}));
    wait(1.5);
    EXPECT_EQ(ScreenHint::arrowsInSight().size(), 5);
}

TEST_F(Onboarding, WheatThatGrewAgainOnTheSamePlacesGetsArrowsToo)
{
    legend['w'] = {"wheat-crops:4"};
    level = 30;
    playWithLessons({}, {"www", "www"});
    beginToCollectWheat();
    wait(2);
    for (const Cell cell : {Cell{0, 0}, {1, 0}, {2, 0}, {0, 1}, {1, 1}}) tapCell(cell);
    // Five wheats were collected and five cells are free, so the new ones fill exactly the places
    // of the old. The lesson has to notice them although the board looks as it did before.
    for (int i = 0; i < 5; ++i) drop("wheat-crops:4");
    wait(1);
    EXPECT_EQ(board(), (Grid{"www", "www"}));
    // Takes the last of the original wheats, so the five arrows below can only belong to those
    // that came later.
    tapCell({2, 1});
    wait(1.5);
    EXPECT_EQ(board(), (Grid{"www", "ww."}));
    EXPECT_EQ(ScreenHint::arrowsInSight().size(), 5);
}

TEST_F(Onboarding, TheMayorShowsHisPointerWhenHisLessonBegins)
{
    legend['M'] = {"mayor-hero:1"};
    playWithLessons({"FirstProduceItems", "Orders"}, {"..M.."});
    const auto view = runner().getCellContentRenderer(contentAt({2, 0}));
    // The lesson Orders was asked for too, but the mayor shows no pointer as long as
    // FirstProduceItems is unfinished.
    EXPECT_FALSE(view->activePointer());
    TutorialManager::Instance().TutorialFirstProduceItems->markAsFinished();
    runner().refreshTutorials(MergeMoveResult(MoveType::Unknown));
    waitForHint();
    screenshot("mayor");
    EXPECT_TRUE(view->activePointer());
}

TEST_F(Onboarding, TheFirstOrderHoldsItsPopUpOpenOnlyWhenItCanBeMade)
{
    legend['M'] = {"mayor-hero:1"};
    legend['w'] = {"wheat-crops:4"};
    playWithLessons({"Orders"}, {"..M..", ".....", ".....", "w.w.w"});
    followHint();
    waitForHint();
    EXPECT_EQ(message(), "StartOrder");
    // The order can't be made while its wheat is uncollected, so the pop-up has to let the player
    // go back to the board.
    only<OrdersPopUp>()->hideInitiated();
    ASSERT_TRUE(waitUntil([] { return !only<OrdersPopUp>(); })) << "The wheat still lies on the board";

    // With these three wheats collected the order can be made, and the same attempt to close the
    // pop-up may not even start to hide it.
    for (const int column : {0, 2, 4}) {
        tapCell({column, 3});
        wait(1);
    }
    tapCell({2, 0});
    waitForHint();
    only<OrdersPopUp>()->hideInitiated();
    EXPECT_FALSE(only<OrdersPopUp>()->hideStarted());
}

TEST_F(Onboarding, ALessonWithoutItsItemLetsTheLaterOnesPass)
{
    openZonesUpTo(3);
    playWithLessons({}, {"x"});
    TutorialManager& tutorials = TutorialManager::Instance();
    tutorials.resetTutorial("PopulationTutorial");
    tutorials.resetTutorial("FirstProduceItems");
    // The board holds only an x, so step 1 can't go on. PopulationTutorial has to start all the
    // same, and the stuck lesson stays unfinished.
    tutorials.markProgression("FirstProduceItems", 1); // It looks in vain for a field.
    runner().refreshTutorials(MergeMoveResult(MoveType::Unknown));
    EXPECT_TRUE(waitUntil([] { return message() == "OnPopulationClick"; }));
    EXPECT_EQ(timesFinished("FirstProduceItems"), 0);
}

TEST_F(Onboarding, TheMinesLessonBeginsOnlyWithTheMineThatItsStepNeeds)
{
    legend['m'] = {"mine-wood:0"}; // It is built already, and the lesson's first steps need one that isn't.
    openZonesUpTo(3);
    playWithLessons({"Mine"}, {"m+", "++"});
    const TutorialProgress& lesson = *TutorialManager::Instance().TutorialMine;
    // An unknown start time shows that the lesson never began, as the mine on the board is of the
    // wrong state for its first steps. Step 4 below accepts the same mine.
    EXPECT_EQ(lesson.startTime, BackendTime::Unknown);

    TutorialManager::Instance().markProgression("Mine", 4);
    runner().refreshTutorials(MergeMoveResult(MoveType::Unknown));
    EXPECT_EQ(lesson.currentStatus, TutorialCurrentStatus::Running);
}

TEST_F(Onboarding, TheMineIsBuiltTakenOverAndWorked)
{
    openZonesUpTo(5);
    level = 30;
    playWithLessons({"Mine"});
    // At most ten turns are played, so a lesson that gets stuck fails at the expectation below
    // instead of looping for ever.
    for (int turns = 0; turns < 10 && timesFinished("Mine") == 0; ++turns) {
        // Step 2 waits for the mine to be built, and moving the clock on by 31 seconds completes
        // it.
        if (storedStep("Mine") == 2) later(31);
        waitUntil([] { return ScreenHint::read() || timesFinished("Mine") > 0; });
        // The wait above also ends when the lesson finishes, and then there is no hint to follow.
        if (timesFinished("Mine") == 0) followHint("step " + std::to_string(storedStep("Mine")));
        wait(0.5);
    }
    EXPECT_EQ(timesFinished("Mine"), 1);
    expectFreeGame();
}

TEST_F(Onboarding, AMineThatIsFinishedInThePlayersHandGoesOnWithItsLesson)
{
    openZonesUpTo(5);
    level = 30;
    playWithLessons({"Mine"});
    followHint();
    followHint();
    ASSERT_EQ(storedStep("Mine"), 2);
    const Cell mine = Cell::at({8, -4});
    const auto content = contentAt(mine);
    // The free place is looked up with the mine's own size, since it needs more room than a single
    // cell.
    const auto free = runner().mergeMechanics->findNearestFreeCell({14, -6}, content->item->size);
    pickUp(mine);
    // The building time runs out while the mine is in the player's hand. The lesson still has to
    // reach step 3 once it lies on its new place, with its content unchanged.
    later(31);
    holdOver(Cell::at(free->coordinates));
    letGo();
    wait(1);
    EXPECT_EQ(contentAt(Cell::at(free->coordinates)), content);
    EXPECT_EQ(storedStep("Mine"), 3);
}

TEST_F(Onboarding, AFullBoardBringsUpTheIslandsForSale)
{
    openZonesUpTo(6);
    playWithLessons({"Extra-island"});
    // A 4:3 screen shows less of the width than a wide one, which makes it the harder case for the
    // sign checked below.
    Screen::setSize(1440, 1080);
    const auto fillUntil = [](int freeCells) {
        while (Glance(runner()).freeCells > freeCells) drop("gold-item:0");
    };
    // With 21 free cells no lesson may start, and one item more, which leaves 20, brings it up.
    fillUntil(21);
    wait(1);
    EXPECT_EQ(TutorialManager::activeTutorial(), "");
    fillUntil(20);
    wait(4);
    screenshot("island");
    EXPECT_EQ(message(), "CheckOutExtraIsland");
    const auto sign = find("CloudInfo_Fog-PavingIsland")->find("IslandOffer")->componentInChildren<Sprite>();
    const auto camera = Camera::drawing(sign->object()->layer());
    EXPECT_LT(camera->worldToScreen(sign->worldCorners()[2]).x, Screen::width()) << "A narrow screen cuts the sign";

    // A flight of somebody else takes the blocked camera away. The lesson brings it back.
    runner().userInput->setCameraPosition({}, true);
    wait(8);

    EXPECT_TRUE(scripted.doOneThing());
    wait(1.5);
    EXPECT_TRUE(only<ExtraIslandsPopUp>());
    EXPECT_EQ(timesFinished("Extra-island"), 1);
    scripted.clearTheView();
    expectFreeGame();
}

TEST_F(Onboarding, VehiclesAreCollectedLargestFirstAndNeverLockTheBoard)
{
    legend['v'] = {"population-buildings:1"};
    legend['V'] = {"population-buildings:3"};
    level = 5;
    playWithLessons({"PopulationArrowTutorial"}, {"V.v.V"});
    // Of the two equal large vehicles and the small one, the lesson takes a large one first, at
    // the right end. It lets go without finishing, because its equal is still there.
    followHint("largest");
    wait(1.2);
    EXPECT_EQ(board(), (Grid{"V.v.."}));
    EXPECT_EQ(timesFinished("PopulationArrowTutorial"), 0) << "An equal vehicle is left";
    expectFreeGame();

    // Moving the small vehicle is an ordinary move, after which the lesson resumes. It takes the
    // second large vehicle and finishes, and the small one stays.
    dragCell({2, 0}, {1, 0});
    followUntilFinished("PopulationArrowTutorial");
    EXPECT_EQ(board(), (Grid{".v..."}));
    expectFreeGame();
}

TEST_F(Onboarding, WhileAVehicleIsLitOtherArrowsHideAndOtherLessonsWait)
{
    legend['M'] = {"mayor-hero:1"};
    level = 5;
    playWithLessons({"PopulationArrowTutorial"}, {"M"});
    TutorialManager::Instance().resetTutorial("SecondProduceItems");
    // In step 3 this lesson points at the mayor, which gives the test an arrow that has to hide as
    // soon as a vehicle comes.
    TutorialManager::Instance().markProgression("SecondProduceItems", 3);
    runner().refreshTutorials(MergeMoveResult(MoveType::Unknown));
    const MergePoint mayor = Cell{0, 0}.point();
    EXPECT_EQ(waitForHint().from, mayor);

    drop("population-buildings:3");
    wait(4);
    screenshot("vehicle");
    EXPECT_EQ(ScreenHint::arrowsInSight().size(), 1);
    const MergePoint vehicle = waitForHint().from;
    EXPECT_NE(vehicle, mayor);

    // The counter's explanation may not appear while the vehicle is lit. It isn't lost, though,
    // and is followed below after the vehicle has been collected.
    tap("Population/Button");
    wait(1);
    EXPECT_EQ(message(), "");
    drag(Vector2{300, 300}, Vector2{1600, 900}, 3);
    EXPECT_EQ(followHint().from, vehicle);

    followUntilFinished("PopulationTutorial");
    EXPECT_EQ(timesFinished("PopulationArrowTutorial"), 1);
    expectFreeGame();
    // With the vehicle and the explanation out of the way, the mayor's arrow has to come back by
    // itself.
    EXPECT_EQ(waitForHint().from, mayor);
}

TEST_F(Onboarding, TheSecondIslandWelcomesThePlayerAlsoAfterAKillInEachStep)
{
    level = 3; // No level-up interrupts the lessons.
    playWithLessons({"FirstLaunchSecondWorld", "PopulationArrowTutorialSecond"}, {"a"});
    const auto travel = [this] {
        tap("Travel/Button");
        wait(1.5);
        tap("Go");
        wait(1);
        ASSERT_TRUE(waitForScene());
    };
    // Waits for exactly this step and for its hint, kills the game and travels back. The caller is
    // thus on the second island again and can carry out the step that was interrupted.
    const auto killInStep = [&](int step) {
        ASSERT_TRUE(waitUntil([&] { return storedStep("FirstLaunchSecondWorld") == step; }));
        waitForHint();
        killGame();
        playOn();
        travel();
    };
    travel();
    killInStep(0);
    followDialog();
    killInStep(1);
    followHint("cocktail");
    killInStep(2);
    followHint("zone");
    killInStep(3);
    followUntilFinished("FirstLaunchSecondWorld");
    EXPECT_TRUE(ScriptedPlayer::isOpen("Tropical-Fog-Zone-1"));
    expectFreeGame();

    for (const int step : {0, 1}) { // Without a second cocktail the lesson lets go, and resumes when one comes.
        EXPECT_EQ(storedStep("PopulationArrowTutorialSecond"), step);
        // The first letter of the key is the Cyrillic es, U+0441, which looks like a Latin c. A
        // key typed with the Latin letter would be a different string.
        drop("\u0441ocktail:0");
        followHint();
        wait(3);
        expectFreeGame();
    }
    EXPECT_EQ(timesFinished("PopulationArrowTutorialSecond"), 1);
}

TEST_F(Onboarding, TheSecondCocktailWaitsForAPopUpThatOpensAfterTheFirst)
{
    level = 3;
    playWithLessons({"PopulationArrowTutorialSecond"}, {"a"});
    MergeWorldsManager::Instance().secondWorldLoad();
    wait(1);
    ASSERT_TRUE(waitForScene());
    drop("\u0441ocktail:1"); // The island begins with a smaller one.
    followHint();
    ASSERT_TRUE(waitUntil([] { return storedStep("PopulationArrowTutorialSecond") == 1; }));

    // The pop-up opens between the two cocktails. The lesson has to leave the camera free for as
    // long as it stays open, and goes on after it is hidden.
    InfoPopUp::createPopUp(scene());
    wait(4);
    EXPECT_FALSE(runner().userInput->isCameraBlocked());
    only<InfoPopUp>()->hide();
    followUntilFinished("PopulationArrowTutorialSecond");
    expectFreeGame();
}

}
}
