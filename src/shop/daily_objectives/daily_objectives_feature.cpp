/*
 * Joins the daily objectives to a game in two steps: the constructor gives the manager the table's
 * id, and initFeature gives it the runner.
 */
#include "shop/daily_objectives/daily_objectives_feature.h"

#include "board/game/merge_game_runner.h"
#include "shop/daily_objectives/daily_objectives_extension.h"
#include "shop/daily_objectives/daily_objectives_manager.h"

namespace quarrytide {

DailyObjectivesFeature::DailyObjectivesFeature(Ref<DailyObjectivesManager> manager, const std::string& tableId)
    : manager(manager)
    , extension(make<DailyObjectivesExtension>(manager))
{
    manager->currentTableId = tableId;
}

// The feature owns the extension, so the reference is good for as long as the feature lives.
Ref<IMergeLogicExtension> DailyObjectivesFeature::mergeLogicExtension() const
{
    return extension;
}

void DailyObjectivesFeature::initFeature(Ref<MergeGameRunner> gameRunner)
{
    manager->gameRunner = gameRunner;
}

}
