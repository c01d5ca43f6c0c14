/*
 * Keeps the energy of one table: regrows it with the clock, spends and credits it, and saves its
 * record. Regrown units and price steps are at first only computed from stored times;
 * appendFreshEnergyValues() writes them into the record before a spend or a credit.
 * saveOnBackend() then hands the record over, and onPlayerUpdated() adopts it and refreshes the
 * subjects. A spend that can't be paid goes to reportShortage(), which may open the energy market.
 * Bought energy waits in fields of its own until applyBoughtEnergy() credits it.
 */
#include "economy/energy/energy_controller.h"

#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "backend/player/merge_api.h"
#include "board/controllers/i_experience_controller.h"
#include "economy/records/amounts.h"
#include "economy/records/newest_record.h"
#include "economy/records/progress_actions.h"
#include "popups/energy/energy_market_route.h"
#include "runtime/subjects/subject_extensions.h"
#include "runtime/util/later.h"
#include "runtime/util/scope_exit.h"
#include "services/analytics/analytics_manager.h"
#include "services/pushes/push_notifications_manager.h"
#include "shell/scenes/game_scene.h"
#include "tutorials/triggered/tutorial_free_energy.h"
#include "world/feedback/merge_vibrations.h"

namespace quarrytide {

namespace {
constexpr int lowEnergy = 20; // A player who is left with this much or less is told when the energy is full again.
}

// lastRevision starts as a fresh id, so the first stored record counts as new and replaces the one
// made here. In the body the parameters have already been moved from, hence this->.
EnergyController::EnergyController(std::string tableId, EnergyRules rules, Ref<IEnergyManagerApi> managerApi,
    Ref<IExperienceController> experienceController)
    : tableId(std::move(tableId))
    , rules(std::move(rules))
    , managerApi(managerApi)
    , experienceController(experienceController)
    , playerEnergyInfo(make<PlayerEnergyInfo>())
    , lastRevision(newGuid())
{
    playerEnergyInfo->tableId = this->tableId;
    playerEnergyInfo->energy = this->rules.originalEnergy;
}

void EnergyController::made()
{
    const Ref<ISubjectContext> context = &MergeApi::ManagersContext();
    loggedOut = SubjectExtensions::getCancellationToken(context);
    // The maximum has to be set before a record is read, because regrown units are capped by it
    // and fullness is measured against it.
    updateMaxEnergy();
    if (experienceController) experienceController->currentLevel().subscribe(context, [this] { updateMaxEnergy(); });

    // The stored record was announced before this controller existed.
    if (const auto player = Api::Instance().currentPlayer())
        if (const auto stored = newestRecord(player->mergeData->energyInfos, tableId)) onPlayerUpdated(stored);
    calculateEnergyMetrics();
}

// ---- What follows from the stored times ---------------------------------------------------------------------------

// A timer that isn't set counts as long past, so a record without one fills up at once.
int EnergyController::regeneratedUnits() const
{
    if (!BackendTime::isTimeValid()) return 0;
    const int64_t overdue = BackendTime::Now().timeSince(playerEnergyInfo->nextEnergyTime);
    if (overdue <= 0) return 0;
    const int missing = subtractAmount(_maxEnergy.value(), playerEnergyInfo->energy);
    // The 1 is the unit that fell due at nextEnergyTime itself. With an interval of 120000 and a
    // timer 250000 past, 250000 / 120000 + 1 gives 3 units, or 2 if only 2 are missing.
    return static_cast<int>(std::min<int64_t>(missing, overdue / rules.refillInterval + 1));
}

// Counts whole intervals since lastRefillTime, but no more than the stored step. With a stored
// step of 3 and 2.5 intervals elapsed, 2 steps are restored and step 1 remains.
int EnergyController::restoredPriceSteps() const
{
    if (!BackendTime::isTimeValid()) return 0;
    const int64_t elapsed = std::max<int64_t>(0, BackendTime::Now().timeSince(playerEnergyInfo->lastRefillTime));
    return static_cast<int>(
        std::min<int64_t>(playerEnergyInfo->energyRefillStep, elapsed / rules.energyChangeStepInterval));
}

bool EnergyController::isUnlimited() const
{
    return BackendTime::isTimeValid() && getUnlimitedEnergyEndTime() > BackendTime::Now();
}

BackendTime EnergyController::getUnlimitedEnergyEndTime() const
{
    return playerEnergyInfo->unlimitedEnergyStart + playerEnergyInfo->unlimitedEnergyDuration;
}

int EnergyController::getCurrentEnergyAmount() const
{
    return addAmount(playerEnergyInfo->energy + regeneratedUnits(), playerEnergyInfo->boughtEnergy);
}

int64_t EnergyController::getTimeTillNext()
{
    // Units already due push the timer ahead: 250 s overdue at 120 s an interval makes 3 units, so
    // the next one comes in 360 - 250 = 110 s.
    const BackendTime next = playerEnergyInfo->nextEnergyTime + regeneratedUnits() * rules.refillInterval;
    calculateEnergyMetrics();
    return _isEnergyFull.value() ? 0 : next.timeSince(BackendTime::Now());
}

void EnergyController::calculateEnergyMetrics()
{
    _currentRefillPriceStep.setValue(playerEnergyInfo->energyRefillStep - restoredPriceSteps());
    _energyAmount.setValue(getCurrentEnergyAmount());
    _isEnergyFull.setValue(_energyAmount.value() >= _maxEnergy.value());
    _isUnlimitedEnergy.setValue(isUnlimited());
    _unlimitedEnergyAmount.setValue(playerEnergyInfo->boughtEnergyTime + playerEnergyInfo->unlimitedEnergyDuration);
}

// Moves what time has brought into the record. Both timers keep their rhythm.
void EnergyController::appendFreshEnergyValues()
{
    // Both counts are taken before a field changes, since they derive from the fields moved below.
    // Energy 10 with 3 units due becomes 13 with none due, so the total stays the same. Saving is
    // left to the caller.
    const int units = regeneratedUnits();
    const int steps = restoredPriceSteps();
    PlayerEnergyInfo& info = *playerEnergyInfo;
    info.energyRefillStep -= steps;
    info.lastRefillTime = info.lastRefillTime + steps * rules.energyChangeStepInterval;
    info.energy += units;
    info.nextEnergyTime = info.nextEnergyTime + units * rules.refillInterval;
    calculateEnergyMetrics();
}

// ---- The maximum --------------------------------------------------------------------------------------------------

void EnergyController::updateMaxEnergy()
{
    const int level = experienceController ? experienceController->currentLevel().value() : 0;
    int maximum = rules.originalEnergy + rules.bonusEnergy[std::min<size_t>(level, rules.bonusEnergy.size() - 1)];
    for (const auto& [id, amount] : extraEnergy) maximum += amount;
    _maxEnergy.setValue(maximum);
}

void EnergyController::setExtraEnergy(const std::string& id, int amount)
{
    extraEnergy.set(id, amount);
    updateMaxEnergy();
}

// ---- Spending -----------------------------------------------------------------------------------------------------

bool EnergyController::useEnergy(int energyToUse, const Own<InGameEventInfo>&)
{
    calculateEnergyMetrics();
    if (_isUnlimitedEnergy.value()) return true;
    if (_energyAmount.value() < energyToUse) {
        refusedPrice = energyToUse;
        reportShortage();
        return false;
    }
    spend(energyToUse);
    return true;
}

void EnergyController::spend(int energyToUse)
{
    appendFreshEnergyValues();
    // Read after the regrown units are in and before the price is deducted. At a maximum of 100,
    // spending 10 from 100 starts a timer; from 95 a running timer goes on; from 120 none is
    // started, as 110 is left.
    const bool wasFull = playerEnergyInfo->energy >= _maxEnergy.value();
    playerEnergyInfo->energy -= energyToUse; // It may fall below 0 until the bought energy is applied.
    totalEnergyUsed().setValue(addAmount(totalEnergyUsed().value(), energyToUse));
    _onEnergyUsed.emit(energyToUse);

    PlayerEnergyInfo& info = *playerEnergyInfo; // The listeners may have brought another record.
    const BackendTime inOneInterval = BackendTime::BackendNow() + rules.refillInterval;
    const bool startsTimer = info.energy < _maxEnergy.value() && (wasFull || !info.nextEnergyTime.isTimeSet());
    if (startsTimer || info.nextEnergyTime > inOneInterval) info.nextEnergyTime = inOneInterval;
    if (info.energy <= lowEnergy) planFullEnergyReminder();

    saveOnBackend(PendingActionMode::SaveAndNotifyImmediately);
    NewAnalyticsManager::Instance().useEnergy(energyToUse);
}

// At a maximum of 100 with 15 left, the reminder comes 85 intervals from now. The interval under
// way counts in full, so it may come slightly after energy is full.
void EnergyController::planFullEnergyReminder() const
{
    constexpr auto pushId = NotificationsInfoHolder::PUSH_ID_ENERGY_REFILL;
    const int missing = _maxEnergy.value() - playerEnergyInfo->energy;
    PushNotificationsManager::cancelNotification(pushId);
    PushNotificationsManager::scheduleSimpleNotification(
        pushId, BackendTime::Now() + missing * rules.refillInterval, NotificationsInfoHolder::energyFullRefill);
}

void EnergyController::reportShortage()
{
    const auto scene = GameScene::activeScene();
    if (scene) scene->showToast(Translation::_("Recharge your energy"));
    MergeVibrations::playVibration(MergeVibrationType::NoAvailableEnergy);
    // The feedback above is given for each refusal, but while a market has yet to answer no second
    // one is planned.
    if (awaitingMarket) return;
    if (!scene || Tutorial_FreeEnergy::hasRunsLeft()) return _onNotEnoughEnergy.emit(false);
    scene->planRouteIfNotScheduled("EnergyController_useEnergy_openEnergyMarket", scene->context,
        [self = ownOf(*this)] { return self->openEnergyMarket(); });
}

Task<> EnergyController::openEnergyMarket()
{
    awaitingMarket = true;
    const ScopeExit ended([this] { awaitingMarket = false; });
    const Completion<bool> gotEnergy;
    const auto market = EnergyMarketRoute::startRoute(
        {RefererCategory::NotEnoughEnergy, {}}, make<InGameEventInfo>(), [gotEnergy](bool got) { gotEnergy.set(got); });
    // Without a route there is nobody to answer, so the wait below is ended here.
    if (!market) gotEnergy.set(false);
    // awaitingMarket is still set during this emit, so a listener whose retry falls short again
    // doesn't open another market.
    _onNotEnoughEnergy.emit(co_await gotEnergy);
}

// All tables count into one stored number, so they share one reader of it.
KeyValueReader<int32_t>& EnergyController::totalEnergyUsed()
{
    static PerRun<KeyValueReaderInt> counter{"totalEnergyUsed"};
    return *counter;
}

void EnergyController::resetEnergyUsed()
{
    totalEnergyUsed().setValue(0);
}

// ---- Crediting ----------------------------------------------------------------------------------------------------

void EnergyController::addEnergy(GameEconomyAnalyticsType analyticsType, int addedEnergy, RefererCategory category,
    const Own<InGameEventInfo>& currentEvent, const std::string& productId)
{
    if (!addEnergyToPlayer(addedEnergy)) return;
    AnalyticsManager::Instance().logGameEconomyEvent(analyticsType, GameEconomyType::Earned, PaymentCurrency::Energy,
        addedEnergy, category, currentEvent, productId);
}

void EnergyController::makeEnergyFull(
    GameEconomyAnalyticsType analyticsType, RefererCategory category, const Own<InGameEventInfo>& currentEvent)
{
    // At or above the maximum the difference is 0 or less, such as 100 - 120 = -20.
    // addEnergyToPlayer() refuses that, so nothing is saved or logged.
    addEnergy(analyticsType, _maxEnergy.value() - _energyAmount.value(), category, currentEvent, "energy_refill");
}

bool EnergyController::addEnergyToPlayer(int addedEnergy)
{
    if (addedEnergy < 1) return false;
    // Regrown units are capped by what is missing, so they go in first. With 90 of 100, 5 units
    // due and 10 added, the result is 105; adding first would lose the 5.
    appendFreshEnergyValues();
    PlayerEnergyInfo& info = *playerEnergyInfo;
    info.energy = addAmount(info.energy, addedEnergy);

    const BackendTime now = BackendTime::BackendNow();
    // A full record needs no timer. Otherwise an overdue one moves to its next beat: 250 s past at
    // 120 s an interval leaves 250 % 120 = 10, so the next unit comes in 110 s.
    if (info.energy >= _maxEnergy.value())
        info.nextEnergyTime = BackendTime::Unknown;
    else if (info.nextEnergyTime.isTimeSet() && info.nextEnergyTime <= now) // The timer moves on in its old rhythm.
        info.nextEnergyTime = now + rules.refillInterval - now.timeSince(info.nextEnergyTime) % rules.refillInterval;

    saveOnBackend(PendingActionMode::SaveAndNotifyImmediately);
    NewAnalyticsManager::Instance().addEnergy(addedEnergy);
    return true;
}

void EnergyController::addUnlimitedEnergy(int64_t duration)
{
    extendUnlimitedEnergy(duration);
    saveOnBackend(PendingActionMode::SaveAndNotifyImmediately);
}

// Extends a running spell or starts a new one now. 30 minutes begun 20 minutes ago and extended by
// 60 last 90 from the old start, so 70 remain. The caller has to save.
void EnergyController::extendUnlimitedEnergy(int64_t duration)
{
    if (isUnlimited()) {
        playerEnergyInfo->unlimitedEnergyDuration += duration;
        return;
    }
    playerEnergyInfo->unlimitedEnergyStart = BackendTime::BackendNow();
    playerEnergyInfo->unlimitedEnergyDuration = duration;
}

// ---- Bought energy ------------------------------------------------------------------------------------------------

void EnergyController::applyEnergyBenefit(const AdditionalBenefit& benefit)
{
    playerEnergyInfo->applyEnergyBenefit(benefit);
}

bool EnergyController::hasBoughtEnergy() const
{
    return playerEnergyInfo->boughtEnergy > 0 || playerEnergyInfo->boughtEnergyTime > 0;
}

void EnergyController::applyBoughtEnergy()
{
    // Each adopted record with bought energy queues a call, so several may arrive. The first
    // clears the amounts and the others stop here.
    if (loggedOut.cancelled() || !hasBoughtEnergy()) return;
    // The amounts are copied and then cleared before crediting, because addEnergyToPlayer() saves
    // and so re-enters onPlayerUpdated(), which would otherwise find them again and count them
    // twice.
    const int energy = playerEnergyInfo->boughtEnergy;
    const int64_t duration = playerEnergyInfo->boughtEnergyTime;
    ApiPendingActions::addAction(make<EnergyUseBoughtEnergyAction>(energy, duration, playerEnergyInfo));
    // The action leaves the amounts in a record that an answer of the backend has just pushed out of the player's.
    playerEnergyInfo->boughtEnergy = 0;
    playerEnergyInfo->boughtEnergyTime = 0;

    // If only a duration was bought, energy is 0 and this call saves nothing, so the save at the
    // end is still needed.
    addEnergyToPlayer(energy);
    if (duration > 0) extendUnlimitedEnergy(duration);
    saveOnBackend(PendingActionMode::SaveAndNotifyImmediately);
}

// ---- The stored record --------------------------------------------------------------------------------------------

void EnergyController::onPlayerUpdated(const Own<PlayerEnergyInfo>& newEnergyInfo)
{
    // The controller's own saves come back through here too. Their fresh revision lets them pass,
    // while a repeated announcement of an adopted record ends here.
    if (newEnergyInfo->revisionId == lastRevision) return;
    lastRevision = newEnergyInfo->revisionId;
    playerEnergyInfo = newEnergyInfo;
    pullBackDistantTimer();
    calculateEnergyMetrics();
    // Applying saves, which must not happen inside the notification that brought the record.
    if (hasBoughtEnergy()) Later::run([self = ownOf(*this)] { self->applyBoughtEnergy(); });
}

// After a jump of the clock the next unit may lie hours ahead. The player never waits longer than one interval.
void EnergyController::pullBackDistantTimer()
{
    if (_isEnergyFull.value() || !BackendTime::isTimeValid()) return;
    const BackendTime inOneInterval = BackendTime::BackendNow() + rules.refillInterval;
    if (playerEnergyInfo->nextEnergyTime <= inOneInterval) return;
    // Set before saving, so that the nested onPlayerUpdated() finds the timer within one interval
    // and doesn't save again.
    playerEnergyInfo->nextEnergyTime = inOneInterval;
    appendFreshEnergyValues();
    saveOnBackend(PendingActionMode::SavePlayerImmediately);
}

void EnergyController::saveOnBackend(PendingActionMode mode)
{
    // Without a new revision onPlayerUpdated() would take the record for one it has adopted and
    // leave the subjects stale.
    playerEnergyInfo->revisionId = newGuid();
    managerApi->updateEnergyInPlayer(playerEnergyInfo, mode);
}

}
