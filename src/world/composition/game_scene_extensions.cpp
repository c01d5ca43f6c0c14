/*
 * Passes a request to hold or release a scene's counters on to the prize destination extension
 * once a cast has found such counters; if the cast yields nothing, the call has no effect.
 */
#include "world/composition/game_scene_extensions.h"

#include "board/view/i_scene_prize_destinations.h"
#include "economy/rewards/scene_prize_destination_extension.h"
#include "shell/scenes/game_scene.h"

namespace quarrytide {

void GameSceneExtensions::blockAutoUpdate(const Ref<GameScene>& scene)
{
    if (const auto counters = as<IScenePrizeDestinations>(scene))
        ScenePrizeDestinationExtension::blockAutoUpdate(*counters);
}

void GameSceneExtensions::unblockAutoUpdate(const Ref<GameScene>& scene)
{
    if (const auto counters = as<IScenePrizeDestinations>(scene))
        ScenePrizeDestinationExtension::unblockAutoUpdate(*counters);
}

}
