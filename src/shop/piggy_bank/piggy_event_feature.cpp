/*
 * Holds one logic extension for the game, built on the same manager that receives the game runner.
 */
#include "shop/piggy_bank/piggy_event_feature.h"

#include "board/game/merge_game_runner.h"
#include "shop/piggy_bank/piggy_event_extension.h"
#include "shop/piggy_bank/piggy_event_manager.h"

namespace quarrytide {

PiggyEventFeature::PiggyEventFeature(Ref<PiggyEventManager> manager)
    : manager(manager)
    , extension(make<PiggyEventExtension>(manager))
{
}

Ref<IMergeLogicExtension> PiggyEventFeature::mergeLogicExtension() const
{
    return extension;
}

void PiggyEventFeature::initFeature(Ref<MergeGameRunner> gameRunner)
{
    // A later call replaces the runner, so the latest one counts.
    manager->gameRunner = gameRunner;
}

}
