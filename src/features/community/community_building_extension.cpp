/*
 * Runs the cycle of a finished community building: the timer ends, rechargeCell fills the
 * building, a tap opens the pop-up, and collecting the bonus starts the timer again. The state
 * lives in the content, where remainingItems tells whether a bonus is waiting and lastItemRespawn
 * holds the end of the timer. A tap during the countdown can lead to the complete-now pop-up
 * instead.
 */
#include "features/community/community_building_extension.h"

#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/rules/merge_rules.h"
#include "features/work/item_timer.h"
#include "popups/complete_now/complete_now_route.h"
#include "popups/contents/community_building_route.h"
#include "services/pushes/push_notifications_manager.h"
#include "shell/scenes/game_scene.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/feedback/merge_vibrations.h"

namespace quarrytide {

bool CommunityBuildingExtension::isCorrectFeature(const Own<MergeCellContent>& content) const
{
    // Both conditions are needed, because a community building still under construction follows
    // the rules of construction sites.
    return MergeRules::isCommunityBuilding(content) && MergeRules::isBuildingConstructed(content);
}

bool CommunityBuildingExtension::onCellClick(
    const Own<MergeCell>& cell, CellClickType clickType, Ref<CellContentRenderer> view)
{
    const auto building = contentOf(cell);
    if (building && !view) view = gameRunner->getCellContentRenderer(building);
    if (!building || !view) return false;

    // While the timer runs, a tap on the pointer plans the complete-now route, and other taps just
    // refresh the cell.
    if (!ItemTimer::runs(*building))
        openCommunityBuildingPopUp(view);
    else if (clickType == CellClickType::Pointer)
        CompleteNowRoute::plan("CommunityBuilding_CompleteNow", gameRunner, building);
    refresh(cell);
    return false;
}

bool CommunityBuildingExtension::rechargeCell(const Own<MergeCell>& cell)
{
    const auto building = contentOf(cell);
    // The test for an empty building keeps a bonus that wasn't collected from being filled in
    // again at each later refresh.
    if (!building || !ItemTimer::isOver(*building) || building->remainingItems != 0) return false;

    fillDrop(*building);
    remindOfNextTimer(
        NotificationsInfoHolder::PUSH_ID_PRODUCTION_BUILDINGS, NotificationsInfoHolder::productionBuildings);
    return true;
}

void CommunityBuildingExtension::openCommunityBuildingPopUp(Ref<CellContentRenderer> view)
{
    // The callback runs when the pop-up is over, so it checks that this extension and the view
    // still exist. Closing without collecting leaves the timer alone.
    const auto onRouteEnd = [self = Ref(this), view](bool hasProduced) {
        if (hasProduced && self && view) self->updateCommunityTime(view);
    };
    // The tutorial holds the scene's queue of routes, so a planned route would wait for ever.
    if (TutorialManager::Instance().TutorialCommunityBuilding->isActive())
        CommunityBuildingRoute::startRoute(gameRunner, view, onRouteEnd);
    else
        GameScene::activeScene()->planRouteIfNotScheduled("CommunityBuilding_ContentOverview",
            gameRunner->gameRunnerContext, [runner = gameRunner, view, onRouteEnd] {
                return CommunityBuildingRoute::startRouteAsync(runner, view, onRouteEnd);
            });
    MergeVibrations::playVibration(MergeVibrationType::OnChestClick);
}

void CommunityBuildingExtension::updateCommunityTime(Ref<CellContentRenderer> view)
{
    if (!gameRunner || !gameRunner->isOpen()) return;
    const auto cell = gameRunner->getCell(view->cellCoordinates);
    const auto building = contentOf(cell);
    if (!building) return;

    // The timer restarts only when nothing is left inside. After a partial collection the old end
    // stays, and the building keeps offering the rest.
    if (building->remainingItems == 0)
        building->lastItemRespawn = BackendTime::Now() + building->item->productionBatchRespawn;
    // This has to follow the assignment above, since the notification is scheduled for the new
    // end.
    PushNotificationsManager::scheduleSimpleNotification(NotificationsInfoHolder::PUSH_ID_PRODUCTION_BUILDINGS,
        building->lastItemRespawn, NotificationsInfoHolder::productionBuildings);
    mergeMechanics().hideSelectedCell();
    mergeMechanics().updateActiveTable();
    refresh(cell);
}

}
