/*
 * Checks the stored state of the tutorials through the TutorialManager, without playing any
 * lesson. Each test logs in first, marks steps, starts or finishes directly, and then reads the
 * effect from the manager, the queued save action or the scene's routes. Recorded step and number
 * of completions are separate values, and a tutorial may have either without the other.
 */
#include "data/storage/key_value_reader.h"
#include "kit/play_test.h"
#include "shell/scenes/game_scene.h"
#include "tutorials/framework/tutorial_manager.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct TutorialRegistry : PlayTest {
    // Asks for the instance at each call, so no test holds a reference across restart().
    static TutorialManager& tutorials() { return TutorialManager::Instance(); }
};

TEST_F(TutorialRegistry, KeepsStepsAndCompletionsInOneSave)
{
    logIn();
    // Sends off what the login has queued, so that only the save made by this test is waiting
    // below.
    deliverActions();
    // Recording a step doesn't count as a completion. The step 3 also stays on record when the
    // tutorial is finished twice afterwards.
    tutorials().markProgression("Orders", 3);
    EXPECT_FALSE(tutorials().TutorialOrders->isFinished());
    tutorials().TutorialOrders->markAsFinished();
    tutorials().TutorialOrders->markAsFinished();
    tutorials().markAsFinished("hero-recharge");
    // All the changes end up in one waiting action that carries the latest state.
    EXPECT_THAT(waitingActions(), ElementsAre(R"(merge.tutorial.save {"tutorialStatuses": {"completedTutorials": [
        {"tutorialId": "Orders", "timesCompleted": 2, "recordedProgression": 3},
        {"tutorialId": "hero-recharge", "timesCompleted": 1, "recordedProgression": 0}]}})"));

    restart();
    logIn();
    EXPECT_EQ(tutorials().TutorialOrders->finishedTimes(), 2);
    // Nothing was recorded for this one, so resetting it queues no save.
    tutorials().resetTutorial("Mine");
    EXPECT_THAT(takeActions(), IsEmpty());
    tutorials().resetTutorial("Orders");
    EXPECT_FALSE(tutorials().TutorialOrders->isFinished());
    EXPECT_TRUE(tutorials().isFinishedTutorial("hero-recharge"));
    tutorials().resetTutorials();
    EXPECT_FALSE(tutorials().isFinishedTutorial("hero-recharge"));
}

TEST_F(TutorialRegistry, OneBlockingTutorialRunsAtATimeAndHoldsTheScenesRoutes)
{
    logIn();
    const auto workers = tutorials().TutorialWorkers;
    workers->markAsStarted(0);
    // While a blocking tutorial is active, neither it nor another blocking one can start.
    EXPECT_FALSE(workers->canStart());
    EXPECT_FALSE(tutorials().TutorialFreeChest->canStart());
    EXPECT_TRUE(tutorials().TutorialMine->canStart()) << "It doesn't block";
    EXPECT_TRUE(log.has("Can't start tutorial Mine because Workers is active"));

    bool hasRouteRun = false;
    scene()->planInGameRoute("Offer", scene()->context, [&] {
        hasRouteRun = true;
        return finishedTask();
    });
    // Calling off Mine must not release the route, which Workers still holds back.
    tutorials().TutorialMine->cancelStart();
    wait(1);
    EXPECT_FALSE(hasRouteRun);

    workers->markAsFinished();
    wait(1);
    EXPECT_TRUE(hasRouteRun);
    EXPECT_TRUE(tutorials().TutorialFreeChest->canStart());
    TutorialManager::disableTutorials().setValue(true);
    EXPECT_FALSE(tutorials().TutorialFreeChest->canStart());
}

TEST_F(TutorialRegistry, HonoursTheStepsOfTheRetiredOnboarding)
{
    logIn();
    const auto isOnStartAndPassed = [] {
        return std::pair(
            tutorials().isOldTutorialOnStart("How-To-Play", 14), tutorials().isPassedOldTutorial("How-To-Play", {14}));
    };
    // Steps 1 to 14 count as being on the start and steps from 14 on as passed, so 14 is both and
    // 0 is neither.
    for (const auto& [step, isOnStart, isPassed] :
        {std::tuple(0, false, false), {1, true, false}, {13, true, false}, {14, true, true}, {15, false, true}}) {
        tutorials().markProgression("How-To-Play", step);
        EXPECT_EQ(isOnStartAndPassed(), std::pair(isOnStart, isPassed)) << step;
    }
    // Step 1 alone would give true and false, as in the table above. The completion outweighs the
    // recorded step and turns both round.
    tutorials().markProgression("How-To-Play", 1);
    tutorials().TutorialHowToPlay->markAsFinished();
    EXPECT_EQ(isOnStartAndPassed(), std::pair(false, true));
}

TEST_F(TutorialRegistry, TheLocalBackendCanStartAPlayerWithTutorialsFinished)
{
    // Has to be set before the login that creates the player. A name listed twice counts as two
    // completions.
    backend.local().configure(
        JSONObject(R"({"newPlayer": {"finishedTutorials": ["Free-energy", "Orders", "Free-energy"]}})"));
    logIn();
    EXPECT_TRUE(tutorials().TutorialOrders->isFinished());
    EXPECT_EQ(tutorials().TutorialFreeEnergy->finishedTimes(), 2);
    EXPECT_FALSE(tutorials().TutorialWorkers->isFinished());
}

}
}
