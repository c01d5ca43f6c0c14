/*
 * Blocking and unblocking walk the same kind of list, built afresh from the scene at each call,
 * and switch the animation mode of each counter on it.
 */
#include "economy/rewards/scene_prize_destination_extension.h"

#include "board/view/i_scene_prize_destinations.h"
#include "shell/widgets/consumable_auto_update.h"
#include "world/feedback/i_consumable_prize_destination.h"

namespace quarrytide {

namespace {
std::vector<Ref<IConsumableAutoUpdate>> blockableCounters(const IScenePrizeDestinations& scene)
{
    std::vector<Ref<IConsumableAutoUpdate>> counters;
    // A destination that the scene lacks, or one without a counter, is left out. A block and its
    // unblock therefore reach the same counters only while the scene offers the same destinations.
    for (const auto& destination :
        {scene.coins(), scene.energy(), scene.experience(), scene.crystals(), scene.orders(), scene.workers()})
        if (destination && destination->autoUpdate()) counters.push_back(destination->autoUpdate());
    return counters;
}
}

void ScenePrizeDestinationExtension::blockAutoUpdate(const IScenePrizeDestinations& scene)
{
    for (const auto& counter : blockableCounters(scene)) counter->enableAnimationMode();
}

void ScenePrizeDestinationExtension::unblockAutoUpdate(const IScenePrizeDestinations& scene)
{
    for (const auto& counter : blockableCounters(scene)) counter->disableAnimationMode();
}

}
