/*
 * Gives the rules of a feature their common steps around a timer and passes changes on to the
 * view. The look is reached through the animation extension with the same feature id. The timer is
 * the end time in the content, so ending a step means changing that field and then recharging the
 * cell.
 */
#include "features/work/work_extension.h"

#include "board/controllers/i_workers_controller.h"
#include "board/game/content_of.h"
#include "board/game/i_animation_extension.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/rules/merge_rules.h"
#include "features/work/item_timer.h"
#include "services/pushes/push_notifications_manager.h"

namespace quarrytide {

void WorkExtension::refresh(const Own<MergeCell>& cell) const
{
    const auto content = contentOf(cell);
    if (!content || !isCorrectFeature(content)) return;
    if (const auto view = gameRunner->getCellContentRenderer(content))
        gameRunner->getAnimationExtension(featureId)->onCellUpdated(cell, view);
}

void WorkExtension::refreshPointer(const Own<MergeCell>& cell) const
{
    gameRunner->getAnimationExtension(featureId)->showOrHidePointer(cell, {});
}

void WorkExtension::remindOfNextTimer(const std::string& pushId, const PushInfo& push) const
{
    // Cancelling first also covers the case that no timer runs. The first one is meant in the
    // order of the list; end times aren't compared.
    PushNotificationsManager::cancelNotification(pushId);
    for (const auto& content : getAllCorrectContent())
        if (ItemTimer::runs(*content))
            return PushNotificationsManager::scheduleSimpleNotification(pushId, content->lastItemRespawn, push);
}

void WorkExtension::finishStepForFree(const Own<MergeCell>& cell) const
{
    cell->content()->lastItemRespawn = BackendTime::Unknown;
    mergeMechanics().rechargeCell(cell);
}

bool WorkExtension::hasWorkerOnFinishedStep(const Own<MergeCellContent>& content) const
{
    return content && !ItemTimer::runs(*content) && workersController().containsContentId(content);
}

bool WorkExtension::fillDrop(MergeCellContent& content)
{
    // Leftover items are kept: with a batch of 5, an item with 2 left stays at 2 and an empty one
    // gets 5.
    if (content.remainingItems == 0) content.remainingItems = content.item->productionItemsInBatch;
    return content.remainingItems > 0;
}

}
