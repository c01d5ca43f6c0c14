/*
 * Holds the rules of construction: a site goes from None to ConstructionInProgress to
 * ConstructionDone, and cancelling takes it back to None. The tag and the end time in
 * lastItemRespawn change together, and both are set before others are told of the move. A worker
 * is taken at the start and released at the end or on cancelling. Nothing here waits for the end;
 * recalculateBuildingItem() has to be called to notice that the time is over.
 */
#include "features/building/building_extension.h"

#include "board/controllers/i_workers_controller.h"
#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/rules/controllers_extensions.h"
#include "board/rules/merge_rules.h"
#include "catalogue/item_groups.h"
#include "economy/records/currencies.h"
#include "features/bonus_worker/bonus_worker_extension.h"
#include "features/work/item_timer.h"
#include "services/analytics/first_session.h"
#include "services/analytics/first_session_event.h"
#include "services/pushes/push_notifications_manager.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/sound_type.h"
#include "world/feedback/merge_animations_logic.h"
#include "world/feedback/merge_vibrations.h"

namespace quarrytide {

BuildingExtension& BuildingExtension::of(const MergeGameRunner& runner)
{
    return *runner.getLogicExtension<BuildingExtension>(FeatureId::Building);
}

bool BuildingExtension::isCorrectFeature(const Own<MergeCellContent>& content) const
{
    // A constructed building no longer matches, which leaves it to other features; neither does a
    // site inside a bubble.
    return MergeRules::hasBuildingLogic(content) && !MergeRules::isBuildingConstructed(content)
        && !MergeRules::isBubbleContent(content);
}

bool BuildingExtension::onCellClick(const Own<MergeCell>& cell, CellClickType clickType, Ref<CellContentRenderer>)
{
    const auto site = contentOf(cell);
    if (!site) return false;

    // A tap on the pointer starts a site that has not begun. Any other real click, also one on the
    // cell itself, goes to the speed-up branch.
    if (clickType == CellClickType::Pointer && site->tag == MergeCellContentTag::None)
        buildItemOnClick(cell, true);
    else if (clickType != CellClickType::None)
        speedUpOrUpdateBuildTime(cell);
    refresh(cell);
    return false;
}

void BuildingExtension::onBonusWorkerClick(MergePoint point)
{
    const auto cell = gameRunner->getCell(point);
    if (!contentOf(cell)) return;

    BonusWorkerExtension& bonusWorkers = BonusWorkerExtension::of(*gameRunner);
    // Checked again at the tap, because the site may have been started or the bonus worker used
    // since the card was drawn.
    if (cell->content()->tag == MergeCellContentTag::None && bonusWorkers.hasAvailableBonusWorker())
        bonusWorkers.buildWithBonusWorker(cell);
    else
        speedUpOrUpdateBuildTime(cell);
    refreshPointer(cell);
}

void BuildingExtension::buildItemOnClick(const Own<MergeCell>& cell, bool useWorker)
{
    using enum MergeCellContentTag;
    const auto site = contentOf(cell);
    if (!site || site->tag == ConstructionInProgress || site->tag == ConstructionDone) return;
    // The worker is taken after the checks and before any change, so a refusal leaves the site as
    // it was. With useWorker false the work starts without asking for one.
    if (useWorker && !workersController().useWorker(*gameRunner, cell)) return;

    // During the work this field holds the end time: 60000 ms begun at 12:00:00 ends at 12:01:00.
    site->lastItemRespawn = BackendTime::Now() + site->item->constructionDuration;
    PushNotificationsManager::scheduleSimpleNotification(
        NotificationsInfoHolder::PUSH_ID_BUILDER_FREE, site->lastItemRespawn, NotificationsInfoHolder::builderFinished);
    // The tag is set before the calls below, so that idle state, animations and the move's
    // listeners see a site under construction.
    site->tag = ConstructionInProgress;
    gameRunner->triggerFeatureUpdateIdleState(cell);
    gameRunner->animationsLogic->playAllIdleAnimations(site);
    mergeMechanics().onMoveMade(MergeMoveResult::createForCell(MoveType::BuildingStart, cell));
    gameRunner->animationsLogic->playSound(SoundType::SoundConstructionStart);
}

void BuildingExtension::cancelBuilding(const Own<MergeCell>& cell)
{
    const auto site = contentOf(cell);
    // A site without an end time is not being built, so there is no worker to release.
    if (!MergeRules::hasBuildingLogic(site) || !site->lastItemRespawn.isTimeSet()) return;

    // The duration is 0 here, unlike the full one passed for finished work. No progress is kept: a
    // new start counts the whole duration again.
    workersController().releaseWorker(site, 0, gameRunner->currentTableId());
    site->tag = MergeCellContentTag::None;
    site->lastItemRespawn = BackendTime::Unknown;
    mergeMechanics().onMoveMade(MergeMoveResult::createForCell(MoveType::BuildingCancel, cell));
}

bool BuildingExtension::recalculateBuildingItem(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    const auto site = contentOf(cell);
    if (!MergeRules::hasBuildingLogic(site) || site->tag != MergeCellContentTag::ConstructionInProgress) return false;
    // An unset end time must not count as one that has passed.
    if (!site->lastItemRespawn.isTimeSet() || !ItemTimer::isOver(*site)) return false;

    const int64_t duration = site->item->constructionDuration;
    workersController().releaseWorker(site, duration, gameRunner->currentTableId());
    // Changing the tag before the events makes completion happen once: a call from a listener, or
    // the next update, returns false at the check above.
    site->tag = MergeCellContentTag::ConstructionDone;
    site->lastItemRespawn = BackendTime::Unknown;

    ControllersExtensions::registerFireEvent(
        *gameRunner, {TableEventType::BuildingFinish, static_cast<int>(duration), cell});
    mergeMechanics().onMoveMade(MergeMoveResult::createForCell(MoveType::BuildingFinish, cell));
    // Listeners of the move may already have changed the cell, so from here on the finished
    // building is reached through site.
    gameRunner->triggerFeatureOnNewContentCreated(site, RefererCategory::BuildingConstructed, view);
    MergeVibrations::playVibration(MergeVibrationType::ConstructionComplete);
    remindOfNextTimer(NotificationsInfoHolder::PUSH_ID_BUILDER_FREE, NotificationsInfoHolder::builderFinished);
    if (site->item->groupId == CommunityBuildings::ID) FirstSession::logFirstSessionStep(FirstSessionEvent::build_CB_1);
    return true;
}

}
