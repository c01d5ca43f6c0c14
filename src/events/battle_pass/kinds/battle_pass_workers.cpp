/*
 * Sets the terms of the workers' pass and turns time spent on buildings and mines into points. An
 * item takes part by its kind, while its pin also depends on the content's present state.
 */
#include "events/battle_pass/kinds/battle_pass_workers.h"

#include "board/rules/merge_rules.h"
#include "board/rules/table_event.h"
#include "data/time/time_utils.h"
#include "data/translations/lazy_translation.h"

namespace quarrytide {

const BattlePassTerms BattlePassWorkers::TERMS{
    .id = "battle-pass-workers",
    .type = BattlePassType::WorkerBP,
    .displayName = _("Workers warm-up"),
    .duration = TimeUtilsMS::hours(72),
    .chargeDuration = TimeUtilsMS::hours(2),
    .remoteSwitch = "disableWorkersBP",
    .pointsRequired = {140, 320, 640, 1130, 1820, 2680, 3570, 4520, 6680, 8640},
};

int BattlePassWorkers::evaluatePoints(const TableEvent& tableEvent) const
{
    const bool isWork =
        tableEvent.eventType == TableEventType::BuildingFinish || tableEvent.eventType == TableEventType::MineReloaded;
    // Whole points only: 59,000 milliseconds give 11, and the remaining 4,000 are lost.
    return isWork ? tableEvent.eventValue / SECONDS_TO_POINT : 0;
}

bool BattlePassWorkers::isParticipatingItem(const MergeItem& item) const
{
    return item.constructionDuration > 0 || item.specialItemType == SpecialItemType::SourceMine;
}

// What is built has nothing more to earn, unless it is a mine that can be reloaded.
bool BattlePassWorkers::shouldShowPin(const Own<MergeCellContent>& content) const
{
    // With no content there is no state to judge, so the pin is shown.
    if (!content) return true;
    // Mines are left out here even before they are built, so for them the reload check alone
    // decides.
    const bool isStillToBuild = content->tag != MergeCellContentTag::ConstructionDone
        && content->item->specialItemType != SpecialItemType::SourceMine;
    return isStillToBuild || MergeRules::hasMineLevelLogicReload(content);
}

}
