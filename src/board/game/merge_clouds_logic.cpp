/*
 * Keeps the fog on the board in step with the lock controller and turns taps on fog into requests
 * to open zones. onGameStart subscribes to the controller, and its reports then drive the drawing:
 * a zone that leaves the locked list has its fog lifted, and onFogLifted uncovers the items
 * afterwards. Opening runs the other way: unlockCloud only asks the controller, and the fog
 * follows from the next report. While liftingFogs is above 0, ready marks and signs are held back,
 * and watchFogLift makes up for them once the last fog is gone.
 */
#include "board/game/merge_clouds_logic.h"

#include "backend/records/pending_action_mode.h"
#include "board/controllers/i_experience_controller.h"
#include "board/controllers/i_experience_lock_controller.h"
#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_orders_logic.h"
#include "board/model/map_info.h"
#include "board/model/merge_table.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "board/view/i_rendering_api.h"
#include "data/translations/translation.h"
#include "economy/records/player_experience_lock.h"
#include "engine/core/waits.h"
#include "engine/input/collider.h"
#include "engine/ui/widget.h"
#include "popups/islands/extra_islands_route.h"
#include "runtime/routes/hold_launches.h"
#include "shell/scenes/game_scene.h"
#include "shell/tools/sound_manager.h"
#include "tutorials/board/merge_tutorials_logic.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/board_view/basic_animation_assets.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/cell_content_widget.h"
#include "world/board_view/cloud_renderer.h"
#include "world/board_view/cloud_widget.h"
#include "world/board_view/fog_destruction_pointer.h"
#include "world/board_view/i_merge_item_renderer.h"
#include "world/board_view/table_content_renderer.h"
#include "world/feedback/merge_animations_logic.h"
#include "world/feedback/merge_vibrations.h"

#include <algorithm>

namespace quarrytide {

namespace {
constexpr float UNCOVERED_ITEM_APPEAR_SECONDS = 0.5f;

bool namesZone(const std::vector<std::string>& cloudIds, const std::string& cloudId)
{
    return std::ranges::find(cloudIds, cloudId) != cloudIds.end();
}
}

// A listener that does nothing once the board has closed, which may be before the board's view ends its context.
template <class... Values>
auto MergeCloudsLogic::whileBoardIsOpen(void (MergeCloudsLogic::*method)(const Values&...))
{
    // The listener holds a Ref, not an Own, and tests it on each call, so a subscription that
    // lasts longer than this logic doesn't keep it alive.
    return [self = Ref(this), method](const Values&... values) {
        if (self && self->isBoardOpen()) (self.get()->*method)(values...);
    };
}

void MergeCloudsLogic::onGameStart()
{
    // The subscriptions below are bound to the view's context, so the view must be set before the
    // game starts.
    const auto context = gameRunner->renderingApi()->subjectContext();
    cloudLocks = gameRunner->getController<IExperienceLockController>();
    cloudLocks->setComponents(gameRunner->mergeOrdersLogic);
    cloudInfos = &gameRunner->tableController->mapInfo().cloudInfos;

    hideOpenedClouds(cloudLocks->getLockInfo()->unlockedLocks);
    using Self = MergeCloudsLogic;
    cloudLocks->lockedLocks().subscribe(context, whileBoardIsOpen(&Self::refreshClouds));
    cloudLocks->readyToBeUnlocked().subscribe(context, whileBoardIsOpen(&Self::refreshReadyToBeUnlockedClouds));
    cloudLocks->currentCloud().subscribe(context, whileBoardIsOpen(&Self::changeCurrentCloudView));
    cloudLocks->refreshCloudView().subscribe(context, whileBoardIsOpen(&Self::changeCurrentCloudView));
    cloudLocks->lockedExtraIslands().subscribe(context, whileBoardIsOpen(&Self::refreshLockedExtraIslands));
}

// ---- Zones --------------------------------------------------------------------------------------------------------

const TableCloudInfo* MergeCloudsLogic::getCloudInfo(const std::string& cloudId) const
{
    // None until onGameStart has run. An id that names no zone gives the same answer, so callers
    // can't tell the two apart.
    if (!cloudInfos) return nullptr;
    const auto found = std::ranges::find(*cloudInfos, cloudId, &TableCloudInfo::cloudId);
    return found == cloudInfos->end() ? nullptr : &*found;
}

const TableCloudInfo* MergeCloudsLogic::getCloudInfoByPoint(MergePoint point) const
{
    // onGameStart sets cloudInfos after cloudLocks, so this one test also covers the use of
    // cloudLocks in the loop.
    if (!cloudInfos) return nullptr;
    for (const TableCloudInfo& zone : *cloudInfos)
        if (cloudLocks->isLocked(zone.cloudId) && zone.containsPoint(point)) return &zone;
    return nullptr;
}

const TableCloudInfo* MergeCloudsLogic::getCurrentCloudInfo() const
{
    return cloudLocks ? getCloudInfo(cloudLocks->currentCloud().value()) : nullptr;
}

// Ids that name no zone of this board are left out.
MergeCloudsLogic::Zones MergeCloudsLogic::zonesOf(const Ids& cloudIds) const
{
    Zones zones;
    for (const std::string& cloudId : cloudIds)
        if (const auto* zone = getCloudInfo(cloudId)) zones.push_back(zone);
    return zones;
}

bool MergeCloudsLogic::isZoneCleared(const std::string& cloudId) const
{
    // Asks the controller, not the view: the answer turns true as soon as the zone is listed as
    // unlocked, which can be while its fog is still lifting.
    return cloudLocks && namesZone(cloudLocks->getLockInfo()->unlockedLocks, cloudId);
}

bool MergeCloudsLogic::canShowToast(const std::string& cloudId) const
{
    const auto* zone = getCloudInfo(cloudId);
    return zone && !zone->neighbours.empty();
}

bool MergeCloudsLogic::canShowPopUp(const std::string& cloudId) const
{
    if (!cloudLocks || cloudId.empty()) return false;
    const bool opensSoon = cloudId == cloudLocks->currentCloud().value() || cloudId == cloudLocks->nextCloud().value();
    return opensSoon && !cloudLocks->isReadyToBeUnlocked(cloudId);
}

// ---- Following the locks ------------------------------------------------------------------------------------------

void MergeCloudsLogic::hideOpenedClouds(const Ids& openedClouds)
{
    for (const auto* zone : zonesOf(openedClouds)) {
        animationsLogic().renderCloud(*zone);
        // The callback is empty on purpose: onFogLifted would save the table and report
        // CloudsCleared again for zones that were already open when the game started.
        animationsLogic().unlockCloud(*zone, {}, true);
    }
}

// Compares the new list with what is drawn, first adding and then lifting. With A and B drawn and
// B and C reported, the first loop skips B and draws C, and the second lifts A, which leaves B and
// C in renderedClouds.
void MergeCloudsLogic::refreshClouds(const Ids& activeClouds)
{
    for (const auto* zone : zonesOf(activeClouds)) {
        if (namesZone(renderedClouds, zone->cloudId)) continue;
        animationsLogic().renderCloud(*zone);
        renderedClouds.push_back(zone->cloudId);
    }
    // zonesOf builds a list of its own, so erasing from renderedClouds inside the loop doesn't
    // disturb the iteration.
    for (const auto* zone : zonesOf(renderedClouds)) {
        if (namesZone(activeClouds, zone->cloudId)) continue;
        // The widget is looked up before unlockCloud is called, because its disappearance is what
        // ends the watch.
        forget(watchFogLift(gameRunner->renderingApi()->getCloudWidget(zone->cloudId)));
        const auto onLifted = whileBoardIsOpen(&MergeCloudsLogic::onFogLifted);
        // The zone pointer may be kept for the later callback: it points into the map's zones, not
        // into the list of this loop.
        animationsLogic().unlockCloud(*zone, [onLifted, zone] { onLifted(*zone); }, false);
        std::erase(renderedClouds, zone->cloudId);
    }
}

// Nothing may draw the eye from the fog that the player has just lifted: no pop-up, no flight of the camera and no
// other zone that gets ready.
Task<> MergeCloudsLogic::watchFogLift(Ref<CloudWidget> fog)
{
    constexpr double lastLookMilliseconds = 1000;
    // A local of the coroutine, so it is kept through the delay at the end. The ready marks and
    // signs come back earlier, as soon as the fog is gone.
    const auto lifting = make<ManualSubjectContext>();
    holdLaunches(GameScene::activeScene()->lockerRoutes, lifting);
    // A count and not a flag, as several fogs can lift together. With two of them it goes from 2
    // to 1 when the first ends, whose refresh below then returns early; the second brings it to 0
    // and its refresh gets through.
    ++liftingFogs;
    while (fog && isBoardOpen()) co_await nextFrame();
    // Must come before the refresh, since both methods called there return at once while the count
    // is above 0.
    --liftingFogs;
    // Asked again because the loop also ends when the board closes with the fog still there.
    if (isBoardOpen()) {
        refreshReadyToBeUnlockedClouds(cloudLocks->readyToBeUnlocked().value());
        changeCurrentCloudView();
    }
    co_await delay(lastLookMilliseconds);
}

void MergeCloudsLogic::refreshReadyToBeUnlockedClouds(const Ids& cloudIds)
{
    // A report that is dropped here isn't lost: watchFogLift reads the controller's current list
    // when the last fog has gone.
    if (liftingFogs > 0) return;
    for (const auto* zone : zonesOf(cloudIds)) {
        animationsLogic().markCloudAsCanUnlock(*zone);
        showItemsUnderCloud(zone->blockedPoints);
    }
}

// Unlike the ready zones, the islands aren't held back by a lifting fog. The list grows here and
// is handed to the controller in updateCloudView, which is how the islands get their signs.
void MergeCloudsLogic::refreshLockedExtraIslands(const Ids& extraIslandsIds)
{
    for (const auto* island : zonesOf(extraIslandsIds)) {
        lockedBonusIslands.push_back(island);
        animationsLogic().markCloudAsCanUnlock(*island);
        mergeMechanics().showItems(island->blockedPoints);
    }
}

// ---- The signs ----------------------------------------------------------------------------------------------------

void MergeCloudsLogic::changeCurrentCloudView()
{
    // Takes no values and reads both ids from the controller, so the same method can serve two
    // subscriptions and the end of watchFogLift.
    if (liftingFogs > 0) return;
    updateCloudView(cloudLocks->currentCloud().value(), cloudLocks->nextCloud().value());
}

void MergeCloudsLogic::updateCloudView(const std::string& current, const std::string& next)
{
    const auto* currentZone = getCloudInfo(current);
    // The signs need a known backend time, a view and a current zone. A next zone isn't required:
    // getCloudInfo(next) may hand none to the controller.
    if (!BackendTime::isTimeValid() || !gameRunner->animation || !currentZone) return;
    const auto signs = cloudLocks->getCloudParameters(
        *currentZone, getCloudInfo(next), lockedBonusIslands, neighboursOfOpenGround(*currentZone));
    for (const auto& [cloudId, parameters] : signs) animationsLogic().updateClouds(parameters);
}

// The zones next to the open ones and to the current one, each once and without the current one.
MergeCloudsLogic::Zones MergeCloudsLogic::neighboursOfOpenGround(const TableCloudInfo& current) const
{
    // Say A is open with neighbours B and C, and the current zone B has neighbours A and D. A
    // yields C, as B is the current zone, and B yields A and D, so the result is C, A, D. An open
    // zone can thus be in it. Comparing pointers is enough because all of them point into the same
    // map list.
    Zones reached = zonesOf(cloudLocks->getLockInfo()->unlockedLocks);
    reached.push_back(&current);

    Zones neighbours;
    for (const auto* zone : reached)
        for (const auto* neighbour : zonesOf(zone->neighbours))
            if (neighbour != &current && std::ranges::find(neighbours, neighbour) == neighbours.end())
                neighbours.push_back(neighbour);
    return neighbours;
}

void MergeCloudsLogic::changeCloudsInfosVisibility(bool visible)
{
    if (!cloudLocks) return;
    for (const auto* zone : zonesOf({cloudLocks->currentCloud().value(), cloudLocks->nextCloud().value()}))
        animationsLogic().changeCloudInfoVisibility(*zone, visible);
}

// ---- Taps ---------------------------------------------------------------------------------------------------------

void MergeCloudsLogic::triggerDropInCloud(
    std::optional<Vector2> position, const std::optional<GameMoveInfo>& enforcedMove)
{
    // While a move is enforced, a tap on fog does nothing, not even show the refusal.
    if (enforcedMove || !position) return;
    const auto* zone = getCloudInfoByPoint(MergePoint::floorToInt(*position));
    if (!zone) return;
    // A tap on the fog itself opens only islands. Any other zone is refused here, or ignored if it
    // has no neighbours, and is opened through its button in triggerDropFogDestruction.
    if (zone->isExtraIsland) {
        tryUnlockCloud(*zone);
        gameRunner->refreshTutorials(MergeMoveResult(MoveType::ExtraIslandClicked));
    } else if (canShowToast(zone->cloudId)) {
        refuseTap(*zone);
    }
}

void MergeCloudsLogic::refuseTap(const TableCloudInfo& zone)
{
    if (const auto view = gameRunner->tableRenderer()->getCloudRenderer(zone)) view->runHighlightAnimation();
    if (cloudLocks->isReadyToBeUnlocked(zone.cloudId)) return; // Its own button says what to do.
    gameRunner->renderingApi()->showMessage(Translation::_("Keep playing to unlock!"), GameScene::TopDepth());
    MergeVibrations::playVibration(MergeVibrationType::DropInCloud);
    MergeTutorialsLogic::showPopulationArrow();
}

bool MergeCloudsLogic::triggerDropFogDestruction(const std::vector<RayHit>& hits)
{
    for (const RayHit& hit : hits) {
        const auto button = hit.object->component<FogDestructionPointer>();
        if (!button || !button->isSeen()) continue;
        // The first visible button takes the tap. The method answers true even if the button's id
        // names no zone, so the hits behind it aren't looked at.
        if (const auto* zone = getCloudInfo(button->cloudId)) tryUnlockCloud(*zone);
        gameRunner->refreshTutorials(MergeMoveResult(MoveType::ExtraIslandClicked));
        return true;
    }
    return false;
}

// ---- Opening a zone -----------------------------------------------------------------------------------------------

// An extra island opens only when it is bought.
void MergeCloudsLogic::tryUnlockCloud(const TableCloudInfo& zone)
{
    if (!zone.isExtraIsland) return unlockCloud(zone);
    // The running tutorial gets its offer at once, without waiting for a planned route.
    if (TutorialManager::Instance().TutorialExtraIsland->currentStatus == TutorialCurrentStatus::Running)
        return forget(offerIsland(zone, {"ExtraIslandTutorial", "ExtraIslandTutorial"}));

    constexpr auto routeId = "ExtraIslandBuyout";
    const InGameEventInfo extraIslandEventInfo{gameRunner->currentTableId(), routeId};
    // The offer may start after this call has returned. The Own keeps the logic alive until then,
    // but the zone is held by reference only, so callers must pass one from the map's list and not
    // a temporary copy.
    GameScene::activeScene()->planRouteIfNotScheduled(routeId, gameRunner->gameRunnerContext,
        [self = ownOf(*this), &zone, extraIslandEventInfo] { return self->offerIsland(zone, extraIslandEventInfo); });
}

Task<> MergeCloudsLogic::offerIsland(const TableCloudInfo& island, const InGameEventInfo& eventInfo)
{
    // A purchase may finish after the board has closed, and the wrapper then drops the call to
    // unlockCloud.
    const auto unlock = whileBoardIsOpen(&MergeCloudsLogic::unlockCloud);
    // This is a plain function and not a coroutine, so eventInfo is copied before it returns. The
    // tutorial's call relies on that: it passes a temporary that is gone when its statement ends.
    return ExtraIslandsRoute::startRouteAsync(island, GameScene::activeScene(), gameRunner->currentTableId(),
        make<InGameEventInfo>(eventInfo), [unlock, &island](bool isBought) {
            if (isBought) unlock(island);
        });
}

// The fog goes away when the controller reports its new locks.
void MergeCloudsLogic::unlockCloud(const TableCloudInfo& zone)
{
    const auto locks = gameRunner->tableController->experienceLockController();
    // The experience depends on the controller's answer, so a refused request grants none.
    if (!locks || !locks->unlock(zone.cloudId)) return;
    gameRunner->getController<IExperienceController>()->addExperience(zone.experienceCount,
        RefererCategory::UnlockCloud, GameEconomyAnalyticsType::Standalone, gameRunner->tableController->eventInfo());
}

void MergeCloudsLogic::onFogLifted(const TableCloudInfo& zone)
{
    // The items come first: with the calls swapped, the cloud would be destroyed before its items
    // are uncovered.
    unlockBlockedCells(zone.blockedPoints);
    animationsLogic().destroyCloud(zone);
    const auto& assets = gameRunner->renderingApi()->animationAssets();
    SoundManager::playEffect(assets.getSoundByType(SoundType::SoundFogDisappearance));
}

void MergeCloudsLogic::unlockBlockedCells(const std::vector<MergePoint>& blockedPoints)
{
    showItemsUnderCloud(blockedPoints);
    // No move of the player leads here directly, so the table is updated and the change is then
    // reported as a move of its own, CloudsCleared.
    mergeMechanics().updateActiveTable(PendingActionMode::SaveAndNotifyImmediately);
    mergeMechanics().onMoveMade(MergeMoveResult(MoveType::CloudsCleared), PendingActionMode::SaveAndNotifyImmediately);
}

void MergeCloudsLogic::showItemsUnderCloud(const std::vector<MergePoint>& blockedPoints)
{
    for (const MergePoint point : blockedPoints) {
        const auto cell = table().getCell(point);
        // Parts are skipped so that an item covering several cells is handled once, through its
        // base cell. For an item on four cells, three points are passed over.
        if (!contentOf(cell) || MergeMechanics::isPartCell(cell)) continue;
        const auto view = gameRunner->getCellContentRenderer(cell->content());
        if (!view) return;
        showItemUnderCloud(cell, *view);
    }
}

// Items show through a ready zone's light fog already. They don't appear once more when it lifts: they would blink.
void MergeCloudsLogic::showItemUnderCloud(const Own<MergeCell>& cell, CellContentRenderer& view)
{
    const MergePoint point = cell->coordinates;
    // Read before the view is touched, so that it tells how the item looked until now. The appear
    // animation at the end depends on it.
    const bool wasSeen = view.widget->contentNode->object()->activeSelf();
    view.changeZDepth(ZDepth::ItemsNormal, point);
    // Lifting the fog doesn't free every item: one that the rules still count as blocked is shown
    // in grey.
    view.changeShader(mergeRules().isBlockedContent(cell) ? EffectType::GrayScale : EffectType::Normal);
    gameRunner->triggerFeatureInitCell(cell);
    view.updateContentRenderer(cell);
    view.attachToInitialPoint(point);
    if (view.activeCellItemOverlay) view.activeCellItemOverlay->playAnimationLater(0, MergeItemAnimationType::ShowItem);
    if (!wasSeen) view.showAppearAnimation(point, UNCOVERED_ITEM_APPEAR_SECONDS);
    animationsLogic().playAllIdleAnimations(cell->content());
}

}
