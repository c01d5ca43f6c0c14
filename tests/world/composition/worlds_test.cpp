/*
 * Checks what the main and the second world share, how long their controllers live and how flows
 * reach a scene's queue. Worlds are taken from MergeWorldsManager after a log-in and compared by
 * the identity of their controllers. For the routes, flow() makes small tasks that write their
 * names into one list, so the list shows which of them ran and in which order. Planning through
 * requestSceneRoute() needs an open world scene, whereas pendingRoutes is filled beforehand and
 * emptied at a launch.
 */
#include "board/controllers/i_energy_controller.h"
#include "board/controllers/i_experience_controller.h"
#include "board/game/i_extra_merge_feature_factory.h"
#include "board/tables/i_merge_table_controller.h"
#include "engine/core/waits.h"
#include "kit/play_test.h"
#include "shell/routes/mini_route.h"
#include "world/composition/merge_world_controller.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/composition/merge_worlds_manager.h"
#include "world/composition/world_builder.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;

class Worlds : public PlayTest {
public:
    static Own<IMergeWorldController> mainWorld() { return MergeWorldsManager::Instance().mainWorld; }
    static Own<IMergeWorldController> secondWorld() { return MergeWorldsManager::Instance().secondWorld; }

    std::function<Task<>()> flow(std::string name)
    {
        // The name is added when the flow runs, not when it is made. The function keeps a pointer
        // to the fixture, so it must not outlive the test.
        return [this, name] {
            flows.push_back(name);
            return finishedTask();
        };
    }
    std::vector<std::string> flows;
};

TEST_F(Worlds, ShareThePlayersLevelAndNothingElse)
{
    logIn();
    EXPECT_EQ(mainWorld()->tableController()->tableId(), "main");
    EXPECT_EQ(secondWorld()->tableController()->tableId(), "second");
    // Both worlds hold the same experience controller, so experience gained in one counts in the
    // other. The energy controllers below are separate objects.
    EXPECT_EQ(
        mainWorld()->getController<IExperienceController>(), secondWorld()->getController<IExperienceController>());
    EXPECT_NE(mainWorld()->getController<IEnergyController>(), secondWorld()->getController<IEnergyController>());
    EXPECT_NE(mainWorld()->worldIconStorage(), secondWorld()->worldIconStorage());
    for (const auto& world : {mainWorld(), secondWorld()}) {
        EXPECT_EQ(world->featureFactoriesList().front()->featureId(), FeatureId::Core);
        EXPECT_TRUE(world->hasFeature(FeatureId::Core));
        EXPECT_FALSE(world->hasFeature(FeatureId::Remove));
    }
}

TEST_F(Worlds, KeepTheirControllersUntilTheNextLogIn)
{
    logIn();
    const auto energy = mainWorld()->getController<IEnergyController>();
    // Even a newly built main world gets the controller that already exists. Only the log-in below
    // replaces it.
    EXPECT_EQ(MainWorldBuilder::createWorld()->getController<IEnergyController>(), energy);
    logInAgain();
    EXPECT_NE(mainWorld()->getController<IEnergyController>(), energy);
}

TEST_F(Worlds, ABundleKeepsTheFirstControllerAndReportsAMissingOne)
{
    logIn();
    WorldBundle bundle;
    expectError("Try get not registered controller IEnergyController");
    EXPECT_FALSE(bundle.getController<IEnergyController>());
    // The main world's controller is added first. Adding the second world's must leave it in
    // place, as the last check shows.
    for (const auto& world : {mainWorld(), secondWorld()})
        bundle.addController<IEnergyController>(world->getController<IEnergyController>());
    EXPECT_EQ(bundle.getController<IEnergyController>(), mainWorld()->getController<IEnergyController>());
}

TEST_F(Worlds, PlanFlowsOnlyInAWorldScene)
{
    const auto lasting = make<ManualSubjectContext>(), ended = make<ManualSubjectContext>();
    logIn();
    // There is no world scene yet, so the request is refused and its flow never runs: "outside" is
    // absent from the list at the end.
    EXPECT_FALSE(mainWorld()->requestSceneRoute("Tasks", lasting, flow("outside")));

    restart();
    enterWorld();
    // The block keeps both routes waiting in the queue. It hangs on the same context as the route
    // "Other", so ending that context frees the queue and drops that route in one go, and only
    // "planned" is left to run.
    scene()->block(ended, "Test");
    EXPECT_TRUE(mainWorld()->requestSceneRoute("Tasks", lasting, flow("planned")));
    EXPECT_TRUE(mainWorld()->requestSceneRoute("Other", ended, flow("dropped")));
    EXPECT_TRUE(scene()->lockerRoutes->isPlanned("MergeWorldController_requestSceneRoute_Tasks"));
    ended->unsubscribeAll();
    wait(1);
    EXPECT_THAT(flows, ElementsAre("planned"));
}

TEST_F(Worlds, ShowTheirPendingRoutesAtALaunchTheLatestFirst)
{
    enterWorld();
    CancellationSource cancelled;
    cancelled.cancel();
    // A stack: the route pushed last comes first, and the one with the cancelled token is passed
    // over. Hence "last" and then "first".
    auto& pending = as<MergeWorldController>(mainWorld())->pendingRoutes;
    pending.push({{}, flow("first")});
    pending.push({cancelled.token(), flow("cancelled")});
    pending.push({{}, flow("last")});

    MiniRouteParams params;
    MergeWorldController::miniRoute(scene(), params);
    wait(1);
    EXPECT_THAT(flows, ElementsAre("last", "first"));
}

}
}
