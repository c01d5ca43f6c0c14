/*
 * Turns moments of the game into analytics events for several receivers: Statistics2,
 * DeltaDnaAnalytics through sendLive(), and NewAnalyticsManager through sendMission(). One moment
 * may go to more than one of them, each time under other names and with other parameters, and some
 * also report a step of the first session. The methods that write to userInfo do nothing until
 * isInit is set, and end with saveUser() so that the change is kept.
 */
#include "backend/player/api.h"
#include "board/model/merge_item.h"
#include "economy/records/orders_recipe.h"
#include "engine/core/text.h"
#include "services/analytics/analytics_manager.h"
#include "services/analytics/delta_dna_analytics.h"
#include "services/analytics/first_session_event.h"

namespace quarrytide {

namespace {
// Names the live event, if any, in which it happened.
void sendLive(const std::string& name, StatisticsParameters parameters, const Own<InGameEventInfo>& event = nullptr)
{
    DeltaDnaAnalytics::Instance().logEvent(name, std::move(parameters), event);
}

// The level is a general number: a tutorial step, a stage or a place in a chain, and 0 where the
// mission has none. Mind the order, since logMissionTypeEvent() takes it first.
void sendMission(AnalyticsEvent event, MissionType type, const std::string& name, int level)
{
    NewAnalyticsManager::Instance().logMissionTypeEvent(level, event, type, name);
}

// The step here is 1 for the start and 2 for the finish. The tutorial's own step number travels
// only with the mission event.
StatisticsParameters tutorialParameters(const std::string& tutorialId, int step, const std::string& stepName)
{
    return {{"ftue_name", tutorialId}, {"ftue_version", 1}, {"ftue_step", step}, {"ftue_step_name", stepName}};
}

void appendFriendInfo(StatisticsParameters& parameters, const FriendDetails& friendInfo)
{
    parameters.setString("friend_userID", friendInfo.userId);
    parameters.setString("friend_name", friendInfo.name);
    parameters.setInt("friend_total", friendInfo.totalFriends);
}

int secondsSince(BackendTime time)
{
    // Divides before the cast, because milliseconds soon outgrow an int: 30 days are 2,592,000,000
    // of them but only 2,592,000 seconds. The rest is cut off, so 1,999 ms give 1.
    return static_cast<int>(BackendTime::Now().timeSince(time) / 1000);
}
}

// ---- Progress -----------------------------------------------------------------------------------------------------

void AnalyticsManager::logTutorialStart(const std::string& tutorialId, int fromStep)
{
    // A tutorial taken up again at step 4 still sends ftue_step 1 here; the 4 goes out as the
    // level of the mission.
    auto parameters = tutorialParameters(tutorialId, 1, "Start");
    parameters.setBool("ftue_complete_flag", false);
    parameters.setInt("ftue_duration", 0);
    sendLive("ftue_flow", std::move(parameters));
    sendMission(AnalyticsEvent::MissionStarted, MissionType::FTUE, tutorialId, fromStep);
}

void AnalyticsManager::logTutorialStep(const std::string& tutorialId, int step)
{
    // Steps in between go to the missions alone; ftue_flow hears only of the start and the finish.
    sendMission(AnalyticsEvent::MissionStep, MissionType::FTUE, tutorialId, step);
}

void AnalyticsManager::logTutorialFinish(const std::string& tutorialId, int finishedOn, BackendTime startTime)
{
    auto parameters = tutorialParameters(tutorialId, 2, "Finish");
    parameters.setBool("ftue_complete_flag", true);
    // With no start time set there is nothing to measure from, so the duration is sent as 0.
    parameters.setInt("ftue_duration", startTime.isTimeSet() ? secondsSince(startTime) : 0);
    sendLive("ftue_flow", std::move(parameters));
    sendMission(AnalyticsEvent::MissionCompleted, MissionType::FTUE, tutorialId, finishedOn);
}

void AnalyticsManager::logLevelUp(int newLevel, const std::string& tableId)
{
    Statistics2::logEvent("Level Up", {{"newLevel", newLevel}});
    Statistics2::logLevelUp(newLevel);
    // Call this while lastLevelUp still holds the time of the previous level-up, or the duration
    // comes out near 0. The level reported here is the one left behind: reaching 8 sends
    // finished_level 7, while the mission below carries 8.
    sendLive("level_complete",
        {{"completion_duration", secondsSince(getUserInfo()->lastLevelUp)}, {"finished_level", newLevel - 1},
            {"table_id", tableId}});
    sendMission(AnalyticsEvent::MissionCompleted, MissionType::LevelUp, tableId, newLevel);
    FirstSessionEvent::shouldReportLevel(newLevel);
}

void AnalyticsManager::logUnlockTask(const std::string& taskId, int chainSequenceId)
{
    sendMission(AnalyticsEvent::MissionStarted, MissionType::Task, taskId, chainSequenceId);
}

void AnalyticsManager::logFinishTask(const std::string& taskId, int chainSequenceId, const MergeItem* createdObject)
{
    sendMission(AnalyticsEvent::MissionCompleted, MissionType::Task, taskId, chainSequenceId);
    // A task may create no object; then only the mission is sent and the first session isn't
    // asked.
    if (createdObject) FirstSessionEvent::shouldReportTask(*createdObject);
}

void AnalyticsManager::logOrdersStart(const OrdersRecipe& recipe)
{
    // Start and finish are tied together by buildId() alone, so the recipe must give the same id
    // both times.
    sendMission(AnalyticsEvent::MissionStarted, MissionType::Orders, recipe.buildId(), 0);
}

void AnalyticsManager::logOrdersFinish(const OrdersRecipe& recipe)
{
    sendMission(AnalyticsEvent::MissionCompleted, MissionType::Orders, recipe.buildId(), 0);
}

void AnalyticsManager::logCloudUnlock(const std::string& cloudId, bool premiumIsland)
{
    sendMission(AnalyticsEvent::MissionCompleted, premiumIsland ? MissionType::PremiumZone : MissionType::RegularZone,
        cloudId, 0);
    // Only clouds outside the premium island count for the first session.
    if (!premiumIsland) FirstSessionEvent::shouldReportCloud(cloudId);
}

void AnalyticsManager::logDiscovery(const MergeItem& item)
{
    FirstSessionEvent::shouldReportItem(item);
}

void AnalyticsManager::logExperienceOverflow(BackendTime time, int level)
{
    if (!isInit) return;
    // Nothing is sent here. A later overflow replaces both values, so only the last one is kept.
    userInfo->experienceOverflowTime = time;
    userInfo->experienceOverflowLevel = level;
    saveUser();
}

void AnalyticsManager::logSkipDialog(const std::string& text, const std::string& hero)
{
    if (!isInit) return;
    // Raised before sending, so the first skipped dialog is reported with a count of 1.
    ++userInfo->dialogsSkipped;
    sendLive("dialogue_skip", {{"skip_text", text}, {"skip_character", hero}, {"skip_cnt", userInfo->dialogsSkipped}});
    saveUser();
}

void AnalyticsManager::logOpenScene(const std::string& name)
{
    Statistics2::logEvent("Open Scene", {{"scene", name}});
}

// ---- Live events and offers ---------------------------------------------------------------------------------------

void AnalyticsManager::logInGameEventStart(const Event& eventInfo)
{
    sendLive("live_op_start", {}, eventInfo);
    // Without an event live_op_start still goes out, but a mission needs the id and is left out.
    if (eventInfo) sendMission(AnalyticsEvent::MissionStarted, MissionType::LiveOps, eventInfo->id, 0);
}

void AnalyticsManager::logBattlePassStage(const Event& battlePass, int stageId, bool isRoyal)
{
    // For an id "pass", the royal track and stage 3, track is "pass.royal" and stage is
    // "pass.royal.3". The battle pass must not be null, as its id is read at once.
    const std::string track = battlePass->id + (isRoyal ? ".royal" : ".free"), number = std::to_string(stageId);
    const std::string stage = track + '.' + number;
    sendLive("tasks_complete",
        {{"task_name", stage}, {"task_internal_id", stage}, {"task_items_required", "merge"}, {"task_type", track},
            {"task_order", number}, {"task_completed_cnt", stageId}},
        battlePass);
    // The mission knows only the id and the stage, not the track: stage 3 looks the same here
    // whether free or royal.
    sendMission(AnalyticsEvent::MissionStep, MissionType::LiveOps, battlePass->id, stageId);
}

void AnalyticsManager::logBattlePassFinish(const Event& battlePass, int stages)
{
    sendMission(AnalyticsEvent::MissionCompleted, MissionType::LiveOps, battlePass->id, stages);
}

void AnalyticsManager::logGrowUpEvent(GrowUp mainParam)
{
    // Here and in the other events that use enumName(), the spelling of the enumerator is the
    // value reported. Renaming one splits the statistics into an old and a new name.
    Statistics2::logEvent("Grow Up Event", {{"subaction", enumName(mainParam)}});
}

void AnalyticsManager::logOfferState(
    const std::string& offerId, const std::string& purchaseId, OfferState state, OfferReferrer referrer)
{
    const bool bought = state == OfferState::Conversion;
    // Two states are reported, the showing of an offer and its purchase; a call with another state
    // ends here.
    if (!bought && state != OfferState::ShowOffer) return;
    Statistics2::logEvent(bought ? "Sale Purchase" : "Sale Shown",
        {{"OfferID", offerId}, {"SKU", purchaseId}, {"Status", bought ? "purch" : "show"},
            {"Placement", enumName(referrer)}});
}

void AnalyticsManager::logSalePurchase(const std::string& saleId, const std::string& purchaseId)
{
    Statistics2::logEvent("SalePurchase", {{"saleId", saleId}, {"purchaseId", purchaseId}});
}

void AnalyticsManager::logOpenGameStore(RefererCategory refererCategory, const Event& currentEvent)
{
    sendLive("store_view",
        {{"store_type", "store"}, {"store_prior_location", enumName(refererCategory)}, {"store_sku", ""}},
        currentEvent);
}

void AnalyticsManager::logInventorySlotPurchase(int newSlotsCount, int price, const Event& currentEvent)
{
    // The price goes only to the live event below; this one has just the new number of slots.
    Statistics2::logEvent("Inventory Upgrade", {{"newSlotsCount", newSlotsCount}});
    sendLive("inventory_slot", {{"slot_cnt", newSlotsCount}, {"slot_cost", price}}, currentEvent);
}

// ---- The board ----------------------------------------------------------------------------------------------------

void AnalyticsManager::logBubbleAction(BubbleAction action, const MergeItem& item, BubbleUnlockType type)
{
    Statistics2::logEvent(
        "Bubble Action", {{"item", item.serializeId()}, {"action", enumName(action)}, {"type", enumName(type)}});
}

void AnalyticsManager::logExtraObjectAction(ExtraObjectAction action, const MergeItem& item)
{
    Statistics2::logEvent("ExtraObject Action", {{"item", item.serializeId()}, {"action", enumName(action)}});
}

void AnalyticsManager::logFlyRvBonusAction(FlyRvAction action, const std::vector<MergeItemQuantity>& items)
{
    StatisticsParameters parameters;
    for (const auto& quantity : items) { // the last one stays
        // Both keys are written again for each item: for 2 of one and then 5 of another, the event
        // says 5 and names the second. An empty list sets neither, and the event carries the
        // action alone.
        parameters.setString("amount", std::to_string(quantity.amount));
        parameters.setString("item", quantity.mergeItemSerializationId);
    }
    parameters.setString("action", enumName(action));
    Statistics2::logEvent("FlyRvObject Action", std::move(parameters));
    FirstSession::logFirstSessionStep(FirstSessionEvent::first_click_fly_bonus_rv);
}

void AnalyticsManager::logFlyRvBonusAction(FlyRvAction action, const TransactionBenefit& benefit)
{
    // Copies the items into a vector, so that both overloads send the same event and the same
    // first-session step.
    logFlyRvBonusAction(action, std::vector<MergeItemQuantity>(benefit.mergeItems.begin(), benefit.mergeItems.end()));
}

void AnalyticsManager::logExtraIslandAction(ExtraIslandAction action, const std::string& cloudId)
{
    Statistics2::logEvent("ExtraIsland Action", {{"cloudId", cloudId}, {"action", enumName(action)}});
}

// ---- Friends and profile ------------------------------------------------------------------------------------------

void AnalyticsManager::logNameChange(const std::string& newName)
{
    sendLive("change_name", {{"character_name", newName}, {"character_type", "player"}});
}

void AnalyticsManager::logFriendRequestSend(const FriendDetails& friendInfo, const std::string& requestType)
{
    const bool asks = requestType == "ask-energy";
    // Only these two texts are known; a request of another type is dropped before anything is
    // built.
    if (!asks && requestType != "send-energy") return;
    StatisticsParameters parameters;
    appendFriendInfo(parameters, friendInfo);
    parameters.setString("ask_currency_type", "energy");
    // The amount is fixed, so each request is reported as one unit of energy whatever was really
    // asked or sent.
    parameters.setInt("ask_currency_amt", 1);
    sendLive(asks ? "friend_ask_currency" : "friend_send_currency", std::move(parameters));
}

void AnalyticsManager::logFriendAccepted(const FriendDetails& friendInfo)
{
    StatisticsParameters parameters;
    appendFriendInfo(parameters, friendInfo);
    sendLive("friend_accepted", std::move(parameters));
}

void AnalyticsManager::logSocialInvite(const std::string& placement)
{
    sendLive("social_invite", {{"social_location_invited", placement}, {"social_service_used", "native"}});
}

void AnalyticsManager::logInviteFriendsAction(InviteReferrer referrer, InviteType type)
{
    Statistics2::logEvent("Invite Friends Action", {{"referrer", enumName(referrer)}, {"inviteType", enumName(type)}});
}

void AnalyticsManager::logSocialEvent(SocialAnalyticsEvents socialEvent)
{
    Statistics2::logEvent("Social Event", {{"name", enumName(socialEvent)}});
}

void AnalyticsManager::logRateGameAction(RateType type)
{
    Statistics2::logEvent("Rate Game Action", {{"rateType", enumName(type)}});
}

// ---- Videos, wheel, segments --------------------------------------------------------------------------------------

void AnalyticsManager::logRewardedVideo(
    VideoAdAnalyticsEvent action, const RewardedVideoAnalyticsParameters& parameters)
{
    const std::string& placement = parameters.referrer.referrer;
    // ImpressionInfo comes after the video's result and would be a second report of it, so it goes
    // only to NewAnalyticsManager at the end. The others are named after the action, such as
    // "Rewarded Video Start".
    if (action != VideoAdAnalyticsEvent::ImpressionInfo)
        Statistics2::logEvent("Rewarded Video " + enumName(action), {{"referrer", placement}});

    if (action == VideoAdAnalyticsEvent::Start) {
        StatisticsParameters details{{"rv_placement", placement}, {"is_ad_view_fail", false}};
        // The name is left out when there is no product, but the quantity is always sent, then
        // normally as its default 0.
        if (!parameters.productId.empty()) details.setString("resource_name", parameters.productId);
        details.setInt("resource_quantity", parameters.productQuantity);
        sendLive("rewarded_video", std::move(details), parameters.extra.currentEvent);
    }
    if (action == VideoAdAnalyticsEvent::Finish) {
        // The total already includes this video, and the comparison is exact: with 4 watched
        // before, finishing this one sends watch_rewarded_5, and a total of 6 sends none.
        for (const int milestone : {5, 10, 15})
            if (parameters.totalWatchedVideos == milestone)
                logAttributionEvent("watch_rewarded_" + std::to_string(milestone));
        sendLive("rewarded_video_complete", {{"rv_placement", placement}}, parameters.extra.currentEvent);
        saveRewardedVideoImpression();
    }
    // Reached for each action, with the full parameters, so this receiver sees the cancelled
    // videos and the impression details too.
    NewAnalyticsManager::Instance().logRewardedVideo(action, parameters);
}

void AnalyticsManager::logInterstitialVideo(
    VideoAdAnalyticsEvent action, const InterstitialVideoAnalyticsParameters& parameters)
{
    // Starts, clicks and cancelled interstitials are dropped; one event is sent for each that was
    // finished.
    if (action != VideoAdAnalyticsEvent::Finish) return;
    sendLive("interstitial_video", {{"is_ad_view_fail", false}, {"placement", parameters.referrer.referrer}});
}

StatisticsParameters AnalyticsManager::getFirstVideoStatistics(int mainExperienceLevel)
{
    // Call it only when there is a current player, since the launch number is read from it
    // directly.
    return {{"level", mainExperienceLevel}, {"launch", Api::Instance().currentPlayer()->launch}};
}

void AnalyticsManager::logDailyBonusSpin(SpinCurrency type, int sector)
{
    if (!isInit) return;
    // Raised before sending, so the count includes this spin. If isInit isn't set, neither the
    // event nor the first-session step goes out.
    ++userInfo->dailyBonusSpins;
    sendLive("daily_bonus_spin",
        {{"spin_reward", std::to_string(sector)}, {"spin_type", lowerCase(enumName(type))},
            {"daily_bonus_spin_cnt", userInfo->dailyBonusSpins}});
    FirstSession::logFirstSessionStep(FirstSessionEvent::first_spin_fortune_wheel);
    saveUser();
}

void AnalyticsManager::logUserSegment(const std::string& segmentType, const std::string& segment)
{
    sendLive("user_segment", {{"segment_type", segmentType}, {"segment_id", segment}});
}

}
