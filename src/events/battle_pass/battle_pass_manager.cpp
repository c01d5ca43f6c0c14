/*
 * Turns board events into points of the running pass, points into stages and stages into rewards,
 * by editing the status in the player record and adding a pending action to save it. initFeature()
 * must come first: it registers the factories and subscribes to player updates and board events. A
 * player update then sets activeBattlePass, from which the stages and their rewards are read,
 * while the status is fetched anew through activeStatus() by the methods that need it. What the
 * world should react to goes through requestSceneRoute(), which plans BattlePassRoute on the open
 * scene.
 */
#include "events/battle_pass/battle_pass_manager.h"

#include "backend/config/game_features.h"
#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "backend/player/merge_api.h"
#include "board/game/merge_game_runner.h"
#include "board/rules/table_event_manager.h"
#include "board/tables/i_merge_table_controller.h"
#include "economy/rewards/transaction_benefit_processor.h"
#include "engine/core/waits.h"
#include "events/battle_pass/battle_pass_gift_route.h"
#include "events/battle_pass/battle_pass_route.h"
#include "events/battle_pass/bp_table_experience.h"
#include "events/battle_pass/kinds/battle_pass_chest.h"
#include "events/battle_pass/kinds/battle_pass_merge.h"
#include "events/battle_pass/kinds/battle_pass_orders.h"
#include "events/battle_pass/kinds/battle_pass_workers.h"
#include "events/battle_pass/main_battle_pass_pop_up_route.h"
#include "events/records/event_actions.h"
#include "runtime/util/u_random.h"
#include "services/analytics/analytics_manager.h"
#include "world/composition/merge_world_scene_base.h"

#include <algorithm>
#include <iterator>
#include <utility>

namespace quarrytide {

namespace {
constexpr int startHourOfPass = 10;
}

// The order matters: chooseNextBattlePass() falls back on the first enabled kind.
BattlePassManager::BattlePassManager()
    : eventsFactories{make<BattlePassWorkersFactory>(), make<BattlePassOrdersFactory>(), make<BattlePassChestFactory>(),
          make<BattlePassMergeFactory>()}
{
}

bool BattlePassManager::isFeatureEnabled()
{
    return GameFeatures::battlePassFeature;
}

// The result can lie on either side of the present: a pass chosen at 15:00 started five hours ago,
// one chosen at 8:00 starts in two hours.
BackendTime BattlePassManager::startTime()
{
    return BackendTimeExtensions::getDayTime(BackendTime::Now(), startHourOfPass, 0);
}

void BattlePassManager::initFeature(Ref<IMergeTableController> openTable)
{
    for (const Factory& factory : eventsFactories) factoriesDictionary.set(factory->battlePassId(), factory);
    tableController = openTable;
    for (const auto& [id, event] : battlePassCache) event->setTableController(openTable); // Prizes follow the player.
    // This method runs for each board, but a second subscription would count the points of each
    // table event twice.
    if (std::exchange(isSubscribed, true)) return;

    const Ref<ISubjectContext> context = &MergeApi::ManagersContext();
    Api::Instance().playerUpdate.subscribe(context, [this] { onPlayerUpdated(); });
    TableEventManager::Instance().tableEvent.subscribe(
        context, [this](const TableEvent& tableEvent) { updateProgress(tableEvent); });
}

// ---- The record ---------------------------------------------------------------------------------------------------

Own<PlayerBattlePass> BattlePassManager::battlePassInfo() const
{
    const Own<Player>& player = Api::Instance().currentPlayer();
    return player && player->ongoingEvents ? player->ongoingEvents->battlePassEvent : nullptr;
}

Own<BattlePassStatus> BattlePassManager::activeStatus() const
{
    const auto info = battlePassInfo();
    return info ? info->activeBattlePass : nullptr;
}

bool BattlePassManager::isStoredPassActive() const
{
    const auto status = activeStatus();
    return status && status->isActive;
}

void BattlePassManager::onPlayerUpdated()
{
    if (!isStoredPassActive() || !BackendTime::isTimeValid()) return;
    // The record holds just the id of the kind, so the event object is looked up from it. It stays
    // empty for an id that no factory knows.
    activeBattlePass = getOrCreateEvent(activeStatus()->eventId);
    if (!activeBattlePass) return;

    // The exchange runs only once the pass has ended. The first such update asks for the route;
    // later ones find shownOnEnd set and just refresh the pin.
    if (isBattlePassEnded() && !std::exchange(shownOnEnd, true))
        requestSceneRoute();
    else
        updatePinStatus();
}

void BattlePassManager::saveNewStatus(const Own<BattlePassStatus>& status, PendingActionMode mode)
{
    ApiPendingActions::addAction(make<BattlePassSetStatus>(status), mode);
}

void BattlePassManager::saveFinishedBattlePass(const BattlePassStatus& status)
{
    const auto info = battlePassInfo();
    if (!info) return;
    BattlePassPastEvent& past = info->finishedEvents.emplace_back();
    past.pastBattlePassId = status.eventId;
    past.finishedTime = BackendTime::Now();
    // The action takes the whole list, so the earlier passes go along with the new one.
    // clearFinishedBattlePass() sends an empty list the same way.
    ApiPendingActions::addAction(make<BattlePassFinishEvent>(info->finishedEvents));
}

void BattlePassManager::clearFinishedBattlePass()
{
    if (battlePassInfo()) ApiPendingActions::addAction(make<BattlePassFinishEvent>(std::vector<BattlePassPastEvent>()));
}

// ---- Kinds --------------------------------------------------------------------------------------------------------

BattlePassManager::Factory BattlePassManager::getFactory(const std::string& id) const
{
    const Factory* factory = factoriesDictionary.get(id);
    return factory ? *factory : nullptr;
}

std::vector<std::string> BattlePassManager::getBattlePassEventIds() const
{
    std::vector<std::string> ids;
    for (const Factory& factory : eventsFactories) ids.push_back(factory->battlePassId());
    return ids;
}

// Keeps one event object per id. Before initFeature() has filled factoriesDictionary no kind is
// found; such a failure isn't cached, so a later call tries again.
Own<IBattlePassEvent> BattlePassManager::getOrCreateEvent(const std::string& id)
{
    if (const auto* cached = battlePassCache.get(id)) return *cached;
    const Factory factory = getFactory(id);
    const auto event = factory ? factory->getBattlePassEvent(this, tableController) : nullptr;
    if (event) battlePassCache.set(id, event);
    return event;
}

Own<InGameEventInfo> BattlePassManager::inGameEvent() const
{
    return activeBattlePass ? BattlePassExtensions::getInGameEvent(*activeBattlePass) : nullptr;
}

// ---- Starting and stopping ----------------------------------------------------------------------------------------

bool BattlePassManager::isBattlePassActive() const
{
    // The general switch, the event in memory and the record must all agree. The kind's own switch
    // is asked each time too, so turning it off silences a running pass without touching its
    // status.
    if (!isFeatureEnabled() || !activeBattlePass || !isStoredPassActive()) return false;
    const Factory factory = getFactory(activeBattlePass->battlePassId());
    return factory && factory->isFeatureEnabled();
}

bool BattlePassManager::isBattlePassCharged() const
{
    return BackendTime::isTimeValid() && isBattlePassActive()
        && activeBattlePass->getBattlePasChargeEndTime() < BackendTime::Now();
}

bool BattlePassManager::isBattlePassEnded() const
{
    if (!BackendTime::isTimeValid()) return false;
    // Without an event in memory the answer is true, so a caller that means a running pass must
    // check activeBattlePass itself, as onPlayerUpdated() does. Reaching the last stage ends a
    // pass before its time is up.
    return !activeBattlePass || activeBattlePass->getBattlePasEndTime() <= BackendTime::Now() || isBattlePassDone();
}

BattlePassManager::Factory BattlePassManager::chooseNextBattlePass()
{
    if (isBattlePassActive() || !BackendTime::isTimeValid() || !battlePassInfo()) return {};

    // The kind that ran last sits out even when its round is over and forgotten.
    std::vector<BattlePassPastEvent> resting = battlePassInfo()->finishedEvents;
    // With four kinds, the fourth finished pass completes the round. Only the newest entry is
    // kept, which leaves three kinds to draw from. The trimming is done on a copy, while the
    // stored list is emptied as a whole.
    if (!resting.empty() && resting.size() >= eventsFactories.size()) {
        resting.erase(resting.begin(), resting.end() - 1);
        clearFinishedBattlePass();
    }

    std::vector<Factory> enabled, rested;
    for (const Factory& factory : eventsFactories) {
        if (!factory->isFeatureEnabled()) continue;
        enabled.push_back(factory);
        if (std::ranges::count(resting, factory->battlePassId(), &BattlePassPastEvent::pastBattlePassId) == 0)
            rested.push_back(factory);
    }
    if (enabled.empty()) return {};

    // A player without finished passes gets the first enabled kind. So does one for whom no
    // enabled kind is rested: with three of four kinds enabled and all three on the list, the
    // round isn't full yet, but nothing is left to draw.
    const Factory candidate =
        resting.empty() || rested.empty() ? enabled.front() : URandom::getArrayRandomElement(rested);
    // Only the candidate is asked; if it can't start, no other kind is tried in this call.
    return candidate->canStart() ? candidate : nullptr;
}

Own<IBattlePassEvent> BattlePassManager::startNewBattlePass()
{
    // The record is checked here because isBattlePassActive() is also false for a stored pass
    // whose kind is switched off. Starting another one would overwrite that pass.
    if (!isFeatureEnabled() || isStoredPassActive()) return {};
    const Factory factory = chooseNextBattlePass();
    const auto event = factory ? beginPass(factory->battlePassId()) : nullptr;
    // The info comes from the new event and not from inGameEvent(), which reads activeBattlePass:
    // beginPass() doesn't set that field itself.
    if (event) AnalyticsManager::Instance().logInGameEventStart(BattlePassExtensions::getInGameEvent(*event));
    return event;
}

// The save comes back through onPlayerUpdated(), which makes the event the active one.
Own<IBattlePassEvent> BattlePassManager::beginPass(const std::string& id)
{
    const auto event = getOrCreateEvent(id);
    if (!event) return {};
    // The new pass gets a status of its own, so the points and taken prizes of the last one don't
    // carry over.
    const auto status = make<BattlePassStatus>();
    status->eventId = id;
    status->isActive = true;
    status->startTime = startTime();
    saveNewStatus(status);

    signalOnBattlePassStart.emit();
    refreshIconOnScene();
    signalOnProgressUpdate.emit();
    return event;
}

void BattlePassManager::stopActiveBattlePass()
{
    const auto status = activeStatus();
    if (!status) return;
    // With this flag off, onPlayerUpdated() returns early, so activeBattlePass goes on naming the
    // pass that has ended.
    status->isActive = false;
    if (activeBattlePass) AnalyticsManager::Instance().logBattlePassFinish(inGameEvent(), getRewardQuantity());
    saveNewStatus(status);
    saveFinishedBattlePass(*status);
    refreshIconOnScene();
    signalOnBattlePassFinish.emit();
}

// ---- Points and stages --------------------------------------------------------------------------------------------

int BattlePassManager::currentProgress() const
{
    const auto status = activeStatus();
    return status ? status->currentProgress : 0;
}

int BattlePassManager::getCurrentStage() const
{
    // Without a status the answer is 0, unlike the -1 of a pass whose first stage isn't reached
    // yet.
    return activeStatus() ? getStageForProgress(currentProgress()) : 0;
}

int BattlePassManager::getStageForProgress(int progress) const
{
    // With stages at 0, 10 and 30 points, a progress of 12 gives stage 1 and 30 gives stage 2. The
    // loop stops at the first stage out of reach, so the required points must not fall from one
    // stage to the next.
    int stage = -1;
    while (stage + 1 < getRewardQuantity() && getNeededPointsForStage(stage + 1) <= progress) ++stage;
    return stage;
}

int BattlePassManager::getNextStageId() const
{
    // With five stages, a current stage of -1 gives 0, 2 gives 3, and 4 stays at 4. The outer max
    // matters when there are no stages and the inner result is -1.
    return std::max(0, std::min(getCurrentStage() + 1, getRewardQuantity() - 1));
}

bool BattlePassManager::isBattlePassDone() const
{
    // Stages count from 0, so with five of them the last is 4. A pass without stages counts as
    // done at once, since -1 + 1 is 0.
    return activeBattlePass && getCurrentStage() + 1 == getRewardQuantity();
}

int BattlePassManager::getRewardQuantity() const
{
    return activeBattlePass ? static_cast<int>(activeBattlePass->getPrizesList().size()) : 0;
}

int BattlePassManager::getNeededPointsForStage(int stage) const
{
    const BattlePassRewardsInfo* info = activeBattlePass ? activeBattlePass->getRewardInfo(stage) : nullptr;
    // A stage without info needs 0 points, so isEnoughPoints() holds for it. In stateOfReward()
    // the comparison with the current stage is what keeps a stage beyond the last from being
    // ready.
    return info ? info->pointsRequired : 0;
}

void BattlePassManager::updateProgress(const TableEvent& tableEvent)
{
    if (!isBattlePassCharged()) return;
    // A charged pass is an active one, so activeBattlePass is set here and needs no check.
    const int points = activeBattlePass->evaluatePoints(tableEvent);
    if (points < 1) return;

    const auto piece = tableEvent.eventSource ? make<BpTableExperience>(tableEvent.eventSource, points) : nullptr;
    // Points either count at once, with the piece as mere show, or lie on the board as a piece. In
    // the second case an event without a source makes no piece and earns nothing.
    if (!activeBattlePass->shouldSpawnFlyingExp()) {
        if (piece) showExperienceFly.emit(piece);
        addProgress(points);
    } else if (piece) {
        tableExperienceSpawn.emit(piece);
        experiencePiecesAction({piece}, BpExperienceActionType::Add);
    }
}

void BattlePassManager::addProgress(int points)
{
    const auto status = activeStatus();
    if (!status) return;
    // There is no upper bound: points beyond the last stage are kept, and getStageForProgress()
    // stops at that stage.
    status->currentProgress += points;
    saveNewStatus(status);
    signalOnProgressUpdate.emit();
    requestSceneRoute();
}

void BattlePassManager::progressSeen()
{
    const auto status = activeStatus();
    if (!status) return;
    status->lastSeenProgress = status->currentProgress;
    saveNewStatus(status);
}

bool BattlePassManager::reachNextStage()
{
    const auto status = activeStatus();
    // Once all stages are reached, getNextStageId() answers the last one again, and going on would
    // cut the progress back to its threshold.
    if (!status || !activeBattlePass || isBattlePassDone()) return false;
    // The total is set, not increased: with thresholds of 10 and 30, a progress of 12 becomes 30,
    // and the 2 spare points are absorbed.
    status->currentProgress = getNeededPointsForStage(getNextStageId());
    saveNewStatus(status);
    signalOnProgressUpdate.emit();
    return true;
}

void BattlePassManager::buyoutNextStage()
{
    // Unlike addProgress(), a buyout doesn't request the scene route.
    reachNextStage();
}

// The pieces belong to the open board, which will look for them in its own storage at its next start.
void BattlePassManager::experiencePiecesAction(
    std::vector<Own<BpExperiencePiece>> pieces, BpExperienceActionType actionType)
{
    // tableController is used unchecked, so a board must have called initFeature() before.
    ApiPendingActions::addAction(
        make<BattlePassFlyingExpAction>(tableController->tableId(), std::move(pieces), actionType));
}

// ---- Rewards ------------------------------------------------------------------------------------------------------

bool BattlePassManager::isRoyalActive() const
{
    const auto status = activeStatus();
    return status && status->isRoyalPassBought;
}

BattlePassState BattlePassManager::stateOfReward(int stage, const std::vector<int>& takenStages) const
{
    // This test comes first because a taken stage is still a reached one. Without it
    // giveNotClaimedRewards() would give the same prize again.
    if (std::ranges::count(takenStages, stage) > 0) return BattlePassState::Taken;
    const bool isReached = getCurrentStage() >= stage && isEnoughPoints(stage);
    return isReached ? BattlePassState::ReadyToTake : BattlePassState::Available;
}

BattlePassState BattlePassManager::getBattlePassButtonStatePassFree(int stage) const
{
    const auto status = activeStatus();
    return status ? stateOfReward(stage, status->prizesGot) : BattlePassState::Available;
}

BattlePassState BattlePassManager::getBattlePassButtonStatePassRoyal(int stage) const
{
    // Buying the royal pass late loses nothing: the stages reached so far turn from Unavailable to
    // ReadyToTake.
    return isRoyalActive() ? stateOfReward(stage, activeStatus()->prizesGotGold) : BattlePassState::Unavailable;
}

void BattlePassManager::updatePinStatus()
{
    if (!AnalyticsManager::Instance().userInfo || !isBattlePassCharged()) return;
    int count = 0;
    // With stage 2 reached, the free reward of stage 0 taken and no royal one taken, the count is
    // 2 + 3 = 5 with the royal pass and 2 without it.
    for (int stage = getCurrentStage(); stage >= 0; --stage) {
        if (getBattlePassButtonStatePassFree(stage) == BattlePassState::ReadyToTake) ++count;
        if (getBattlePassButtonStatePassRoyal(stage) == BattlePassState::ReadyToTake) ++count;
    }
    readyToTakeRewards.setValue(count);
}

int BattlePassManager::getNextAdditionalReward() const
{
    if (!isBattlePassActive()) return -1;
    const int next = activeStatus()->lastAdditionalReward + 1;
    // Rewards come due one at a time: with stage 4 reached and stage 1 credited last, the answer
    // is 2, and it becomes 3 only when claimAdditional() has recorded 2.
    return next <= getCurrentStage() ? next : -1;
}

void BattlePassManager::setRoyalPassBought()
{
    const auto status = activeStatus();
    if (!status) return;
    status->isRoyalPassBought = true;
    saveNewStatus(status);
}

void BattlePassManager::claimAdditional(int stage, const TransactionBenefit& benefit)
{
    const auto status = activeStatus();
    // Without a status the claim could not be recorded, so nothing is credited either.
    if (!status) return;
    applyBenefit(benefit);
    status->lastAdditionalReward = stage;
    saveNewStatus(status);
}

void BattlePassManager::givePrize(const TransactionBenefit& benefit, int stage, bool isRoyal)
{
    applyBenefit(benefit);
    addNewPrizeData(isRoyal, stage);
    // Stages count from 0 here but from 1 in the analytics.
    if (activeBattlePass) AnalyticsManager::Instance().logBattlePassStage(inGameEvent(), stage + 1, isRoyal);
}

void BattlePassManager::addNewPrizeData(bool isRoyal, int stage)
{
    const auto status = activeStatus();
    if (!status) return;
    (isRoyal ? status->prizesGotGold : status->prizesGot).push_back(stage);
    saveNewStatus(status);
}

void BattlePassManager::applyBenefit(const TransactionBenefit& benefit)
{
    TransactionBenefitProcessor::Instance().applyBenefitOnClient(GameEconomyAnalyticsType::Standalone, benefit,
        RefererCategory::BattlePass, inGameEvent(), "", GameEconomyType::Earned);
}

std::optional<TransactionBenefit> BattlePassManager::giveNotClaimedRewards()
{
    if (!activeBattlePass) return {};
    std::vector<TransactionBenefit> given;
    for (const BattlePassRewardsInfo& info : activeBattlePass->getPrizesList()) {
        // Each prize is credited and recorded right here, and given keeps a copy for the sum. The
        // merged result only tells what was given; applying it would credit everything twice.
        const auto giveIfReady = [&](const auto& reward, BattlePassState state, bool isRoyal) {
            if (reward && state == BattlePassState::ReadyToTake)
                BattlePassGiftRoute::givePrize(given.emplace_back(*reward), info.stage, isRoyal);
        };
        giveIfReady(info.rewardPassFree, getBattlePassButtonStatePassFree(info.stage), false);
        giveIfReady(info.rewardPassRoyal, getBattlePassButtonStatePassRoyal(info.stage), true);
    }
    if (given.empty()) return {};
    return BonusGiftExtensions::mergeBenefits(given);
}

// ---- The scene ----------------------------------------------------------------------------------------------------

bool BattlePassManager::shouldAutoShow()
{
    return !std::exchange(shownOnStart, true);
}

void BattlePassManager::refreshIconOnScene()
{
    if (const auto scene = as<MergeWorldSceneBase>(GameScene::activeScene())) scene->initBattlePassButton();
}

// Ending the pass saves and changes the board, which must not happen inside the notification of another save.
static Task<> showPassRoutesNextFrame(Ref<MergeGameRunner> runner)
{
    co_await nextFrame();
    co_await BattlePassRoute::showChildRoutes(runner);
}

void BattlePassManager::requestSceneRoute()
{
    const auto scene = as<MergeWorldSceneBase>(GameScene::activeScene());
    // Outside a world scene the request is dropped; nothing here keeps it for later.
    if (!scene || *MainBattlePassPopUpRoute::routeActive) return;
    // A scene that is still loading has no runner yet, but it will have one when the route's turn comes.
    scene->planRouteIfNotScheduled(
        SCENE_ROUTE, scene->context, [scene] { return showPassRoutesNextFrame(scene->manager); });
}

// ---- For the developer console ------------------------------------------------------------------------------------

void BattlePassManager::forceStartNewBattlePass(const std::string& id)
{
    // Calling beginPass() directly skips the checks of startNewBattlePass(). A pass that still
    // runs is replaced without being added to the finished ones.
    beginPass(id);
    // Lets the end of the new pass be reported, even if that of an earlier one already was.
    shownOnEnd = false;
}

// The save comes first: whoever hears of the end may start the next pass, which this status must not overwrite.
void BattlePassManager::skipBattlePassTimeTest(const IBattlePassEvent& event)
{
    const auto status = activeStatus();
    if (!status) return;
    // With a duration of 48 hours the start moves to 48 hours ago, so the time is just used up.
    status->startTime = BackendTime::BackendNow() - event.battlePassDuration();
    saveNewStatus(status);
    signalOnProgressUpdate.emit();
}

void BattlePassManager::finishNextStageTest()
{
    // When no stage is left to reach, nothing has changed and no route is needed.
    if (reachNextStage()) requestSceneRoute();
}

}
