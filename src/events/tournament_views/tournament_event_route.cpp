/*
 * Brings the weekend tournament to the player while a merge world is open. miniRoute() queues a
 * route at once, on each new weekend and after a tournament finishes. displayChildRoutes() decides
 * when its turn comes: it shows a running tournament or tries to start a new one.
 */
#include "events/tournament_views/tournament_event_route.h"

#include "board/game/merge_game_runner.h"
#include "events/tournament/weekend_tournament_manager.h"
#include "events/tournament_views/tournament_route.h"
#include "runtime/subjects/subject_generators.h"
#include "world/composition/merge_world_scene_base.h"

#include <functional>
#include <utility>

namespace quarrytide {

namespace {
// Tells the weekends apart. The extra hour counts as one more, which only makes the world ask in vain.
int64_t startOfLatestWeekend()
{
    return WeekendTournamentManager::Instance().timeSettings.getStartTime(BackendTime::Now()).timestamp;
}

void onEachWeekend(const Ref<ISubjectContext>& context, std::function<void()> call)
{
    SubjectGenerators::eachSecond().subscribe(context, [call, known = startOfLatestWeekend()]() mutable {
        const int64_t latest = startOfLatestWeekend();
        // exchange() stores the new start and returns the old one, so one change leads to one
        // call.
        if (std::exchange(known, latest) != latest) call();
    });
}
}

void TournamentEventRoute::miniRoute(Ref<GameScene> scene, MiniRouteParams&)
{
    const auto world = as<MergeWorldSceneBase>(scene);
    if (!world || !world->manager) return;
    const auto ask = [world, runner = Ref<MergeGameRunner>(world->manager)] {
        world->lockerRoutes->addPlanActionLastAsync(
            "TournamentEventRoute_miniRoute_displayChildRoutes", [runner] { return displayChildRoutes(runner); });
    };
    // The timer reports only later changes, so the current weekend needs a call of its own.
    ask();
    onEachWeekend(world->manager->gameRunnerContext, ask);
    WeekendTournamentManager::Instance().signalOnTournamentFinished.subscribe(world->manager->gameRunnerContext, ask);
}

Task<> TournamentEventRoute::displayChildRoutes(Ref<MergeGameRunner> gameRunner)
{
    const auto isOpen = [gameRunner] { return gameRunner && gameRunner->isOpen(); };
    const Ref manager = &WeekendTournamentManager::Instance();
    if (!manager->isFeatureEnabled() || !isOpen()) co_return;

    if (manager->isTournamentRunning()) {
        // The load may also fail, and the route starts even so. The world can close during the
        // wait, so isOpen() is asked again after it.
        if (!manager->isMatchLoaded()) co_await manager->whenOpeningLoadEnds();
        if (isOpen()) co_await TournamentRoute::startRoute(manager, TournamentRoutePlacement::SceneOpen);
    } else if (co_await manager->startNewTournamentIfCan()) {
        co_await TournamentRoute::startRoute(manager, TournamentRoutePlacement::TournamentStart);
    }
}

}
