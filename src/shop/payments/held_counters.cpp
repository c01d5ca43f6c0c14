/*
 * Blocks the automatic update of a scene's counters on construction and unblocks it on
 * destruction, unless the run is ending.
 */
#include "shop/payments/held_counters.h"

#include "shell/scenes/game_scene.h"
#include "world/composition/game_scene_extensions.h"

namespace quarrytide {

HeldCounters::HeldCounters(const Ref<GameScene>& scene)
    : scene(scene)
{
    GameSceneExtensions::blockAutoUpdate(scene);
}

HeldCounters::~HeldCounters()
{
    if (!PerRunBase::ending()) GameSceneExtensions::unblockAutoUpdate(scene);
}

}
