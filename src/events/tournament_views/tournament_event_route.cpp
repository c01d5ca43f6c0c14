#include "events/tournament_views/tournament_event_route.h"

#include "board/game/merge_game_runner.h"
#include "events/tournament/weekend_tournament_manager.h"
#include "events/tournament_views/tournament_route.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

void TournamentEventRoute::miniRoute(Ref<GameScene> scene, MiniRouteParams&)
{
    const auto world = as<MergeWorldSceneBase>(scene);
    if (!world || !world->manager) return;
    world->lockerRoutes->addPlanActionLastAsync("TournamentEventRoute_miniRoute_displayChildRoutes",
        [runner = Ref<MergeGameRunner>(world->manager)] { return displayChildRoutes(runner); });
}

Task<> TournamentEventRoute::displayChildRoutes(Ref<MergeGameRunner> gameRunner)
{
    const auto isOpen = [gameRunner] { return gameRunner && gameRunner->isOpen(); };
    const Ref manager = &WeekendTournamentManager::Instance();
    if (!manager->isFeatureEnabled() || !isOpen()) co_return;

    if (manager->isTournamentRunning()) {
        if (!manager->isMatchLoaded()) co_await manager->whenOpeningLoadEnds();
        if (isOpen()) co_await TournamentRoute::startRoute(manager, TournamentRoutePlacement::SceneOpen);
    } else if (co_await manager->startNewTournamentIfCan()) {
        co_await TournamentRoute::startRoute(manager, TournamentRoutePlacement::TournamentStart);
    }
}

}
