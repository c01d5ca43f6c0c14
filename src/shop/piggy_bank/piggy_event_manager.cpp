/*
 * Runs a piggy bank from its start through merges, small prizes and buy-out to its last chance.
 * The lasting state is the player's PlayerPiggyEvent, which is changed in place and then queued as
 * a pending action. The crystal count is also held in piggyCrystals, and the goal and prize checks
 * read it there. The prize lists need the board's electors, so initPrizes() or ensurePrizes() has
 * to run before prizes are counted or given. A bank ends by time or by buy-out, and
 * isLastChanceShowed then tells whether anything is still owed to the player.
 */
#include "shop/piggy_bank/piggy_event_manager.h"

#include "backend/config/game_features.h"
#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "board/electors/i_electors_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/model/items_list.h"
#include "data/time/time_utils.h"
#include "economy/rewards/balances_manager.h"
#include "economy/rewards/transaction_benefit_processor.h"
#include "services/analytics/analytics_manager.h"
#include "services/analytics/delta_dna_analytics.h"
#include "shell/routes/game_story.h"
#include "shell/scenes/game_scene.h"
#include "shop/payments/payments_manager.h"
#include "shop/payments/product_id.h"
#include "shop/piggy_bank/piggy_bank_analytics.h"
#include "shop/records/shop_actions.h"

#include <algorithm>

namespace quarrytide {

namespace {
int piggySetting(const char* key, int usual)
{
    return RemoteConfig::getInt("piggy_bank", key, usual);
}

// clang-format off
int PIGGY_MERGE_X3_ENABLE()             { return piggySetting("mergeX3Enable", 1); }
int PIGGY_MERGE_COUNT_STEP()            { return piggySetting("mergeCountStep", 2); }
int PIGGY_MERGE_CRYSTALS_AMOUNT()       { return piggySetting("piggyMergeCrystalsAmount", 1); }
int PIGGY_EXTRA_MERGE_COUNT_STEP()      { return piggySetting("extraMergeCountStep", 2); }
int PIGGY_EXTRA_MERGE_CRYSTALS_AMOUNT() { return piggySetting("piggyExtraMergeCrystalsAmount", 2); }
// clang-format on

// Takes all whole steps out of a count of merges, and answers how many there were.
int takeWholeSteps(int& merges, int step)
{
    // With 5 merges and a step of 2 this answers 2 and leaves 1 in the caller's counter. A
    // negative count gives no steps and stays as it is.
    const int steps = std::max(merges / step, 0);
    merges -= steps * step;
    return steps;
}

bool hasPaidSince(const PaymentProductId& product, BackendTime start)
{
    // A payment made at the very moment of the start counts. There must be a player, which
    // finishIfPaid() makes sure of through eventStatus().
    return std::ranges::any_of(
        Api::Instance().currentPlayer()->coreData->transactions, [&](const PaymentBriefInfo& payment) {
            return payment.variationId == product.childProductId && payment.paymentDate >= start;
        });
}

int piggyStep()
{
    return BalancesManager::Instance().getBalance(PiggyEventManager::BALANCE_STEP).value();
}

bool isNextBankBasic()
{
    // One counted step or one real payment is enough to rule out the basic bank for good measure
    // of both: the two conditions must hold together.
    return piggyStep() <= 0 && !PaymentsManager::Instance().hasMadeRealPayments();
}

const PaymentProductId& productOf(bool isBasicBank)
{
    return isBasicBank ? ProductId::piggyBankBasic : ProductId::piggyBankNormal;
}
}

void PiggyEventManager::init()
{
    // The listener only hears later updates, so the present player is passed on by hand right
    // after it.
    Api::Instance().signalPlayerUpdated.AddListener(
        this, [this](const Own<Player>& player) { onPlayerUpdated(player); });
    onPlayerUpdated(Api::Instance().currentPlayer());
}

void PiggyEventManager::onPlayerUpdated(const Own<Player>& player)
{
    // Each update overwrites the local count with the player's own. Without a player the last
    // count stays.
    if (player) piggyCrystals.setValue(player->ongoingEvents->piggyEvent->piggyCoins);
}

Own<PlayerPiggyEvent> PiggyEventManager::eventStatus() const
{
    const Own<Player>& player = Api::Instance().currentPlayer();
    return player ? player->ongoingEvents->piggyEvent : nullptr;
}

void PiggyEventManager::updatePiggyEventOnBackend(const Own<PlayerPiggyEvent>& piggyEvent)
{
    ApiPendingActions::addAction(make<UpdatePiggyEventAction>(piggyEvent));
}

bool PiggyEventManager::isBoardOpen() const
{
    return gameRunner && gameRunner->isOpen();
}

Own<InGameEventInfo> PiggyEventManager::getInGameEventInfo()
{
    return make<InGameEventInfo>(InGameEventInfo{"PiggyBank", "PiggyBank"});
}

// ---- Times --------------------------------------------------------------------------------------------------------

BackendTime PiggyEventManager::piggyEventStart() const
{
    return eventStatus()->piggyStart;
}

BackendTime PiggyEventManager::piggyEventEnd() const
{
    // With a start at 0 the end is 259,200,000 ms. If the bank is bought after one day, the end
    // moves to 86,400,000, and the wait for the next bank counts from there.
    const BackendTime buyout = eventStatus()->piggyBuyout;
    return buyout.isTimeSet() ? buyout : piggyEventStart() + PIGGY_EVENT_DURATION;
}

int64_t PiggyEventManager::getEventRemainingTime(BackendTime endTime)
{
    // A feature that is switched off, or a clock that isn't valid yet, reads as no time left, so
    // isPiggyEventActive() turns false as well.
    if (!GameFeatures::piggyBankFeature || !BackendTime::isTimeValid()) return 0;
    return std::max<int64_t>(endTime.timeSince(BackendTime::Now()), 0);
}

int PiggyEventManager::getHoursRemaining() const
{
    // The fraction is cut off towards zero, so both the last hour before the end and the first
    // hour after it give 0.
    return static_cast<int>(piggyEventEnd().timeSince(BackendTime::Now()) / TimeUtilsMS::hours(1));
}

// A bought bank stays closed even when a new log-in sets the clock back behind its buy-out.
bool PiggyEventManager::isPiggyEventActive() const
{
    // The status has to be tested first, because piggyEventEnd() reads it without a check.
    return eventStatus() && !eventStatus()->piggyBuyout.isTimeSet() && getEventRemainingTime(piggyEventEnd()) > 0;
}

BackendTime PiggyEventManager::getNextPiggyEventStart() const
{
    return BackendTime::isTimeValid() ? piggyEventEnd() + PIGGY_EVENT_INTERVAL : BackendTime::Unknown;
}

// ---- Starting -----------------------------------------------------------------------------------------------------

bool PiggyEventManager::canStartPiggyEvent()
{
    // The checks further down rely on these: the next start is read from the status, and the level
    // from the game runner.
    if (!GameFeatures::piggyBankFeature || !BackendTime::isTimeValid() || !eventStatus() || !isBoardOpen())
        return false;
    if (GameScene::activeScene()->isPopUpOpen.value()) return false; // It may still be selling the last bank.
    const bool isPriceNew = passesPriceTest();
    const int highestPayment = PaymentsManager::Instance().getHighestCheck(PIGGY_EVENT_LAST_TRANSACTIONS_CHECK);
    return gameRunner->currentPlayerLevel() >= GameStory::PIGGY_EVENT_MIN_XP_LEVEL
        && BackendTime::Now() >= getNextPiggyEventStart() && highestPayment <= PIGGY_EVENT_LAST_TRANSACTIONS_MAX_LIMIT
        && isPriceNew;
}

// The start saves the change.
void PiggyEventManager::initPiggyType()
{
    // By now passesPriceTest() may have raised the step from 0 to 1. The kind is worked out again
    // here, so it matches the price that passed.
    eventStatus()->isSpecialOfferBasic = isNextBankBasic();
}

// A bank is offered only at a price that the player has never paid. The first refusal counts as a buy-out.
bool PiggyEventManager::passesPriceTest()
{
    // This is a function and not a stored value, because the kind of the next bank can change
    // between the two calls.
    const auto isPriceNew = [] {
        return !PaymentsManager::Instance().isPriceOnCheck(productOf(isNextBankBasic()).productId);
    };
    if (isPriceNew()) return true;
    // Only a player at step 0 gets a second try. From step 1 on the bank is normal already, and
    // another step wouldn't change its price.
    if (piggyStep() != 0) return false;
    // The step makes isNextBankBasic() false, so a refused basic price is followed by a test of
    // the normal one. If the normal price was the one refused, the second test refuses it again.
    BalancesManager::Instance().addToBalance(BALANCE_STEP, 1);
    return isPriceNew();
}

bool PiggyEventManager::tryStartPiggyIfCan()
{
    // The prizes must go before the two calls that follow, which overwrite the kind, the coins and
    // the claimed list that decide what is due.
    if (isPiggyEventActive() || !canStartPiggyEvent()) return false;
    giveDuePrizes(); // The last bank goes, and its last chance may never have come.
    initPiggyType();
    startPiggyEvent();
    return true;
}

void PiggyEventManager::startPiggyEvent()
{
    // All fields are reset before the one save, so a single action carries the whole new bank.
    const auto status = eventStatus();
    status->isLastChanceShowed = false;
    status->piggyCoins = 0;
    status->piggyStart = BackendTime::Now();
    // A buy-out left over from the last bank would keep piggyEventEnd() in the past and the new
    // bank inactive.
    status->piggyBuyout = BackendTime::Unknown;
    // Prizes are claimed by index, and the same indexes return in each bank. A kept entry would
    // block the new bank's prize.
    status->piggySmallRewardStatuses.clear();
    updatePiggyEventOnBackend(status);

    const auto eventInfo = getInGameEventInfo();
    PiggyBankAnalytics::logPiggyBankEvent(PiggyBankAnalyticsEvents::EventStart);
    // The hours are worked out from piggyStart, so this has to come after the reset.
    DeltaDnaAnalytics::Instance().logEvent("piggy_bank_start", {{"remained_time", getHoursRemaining()}}, eventInfo);
    AnalyticsManager::Instance().logInGameEventStart(eventInfo);
    signalOnPiggyEventChanged.Invoke();
}

// Neither the price, the level nor the wait is tested, and due prizes of the bank before aren't
// handed out.
void PiggyEventManager::startWithoutCheck(bool isBasic)
{
    eventStatus()->isSpecialOfferBasic = isBasic;
    eventStatus()->isSpecialOfferSpecial = false;
    startPiggyEvent();
}

// ---- Crystals and goals -------------------------------------------------------------------------------------------

BuyoutType PiggyEventManager::getBuyoutType() const
{
    const auto status = eventStatus();
    // The special mark outranks the basic one. Since isBasicBank() asks for FirstBuyout, a special
    // bank uses the normal goals and prizes, while no status at all counts as basic.
    if (status && status->isSpecialOfferSpecial) return BuyoutType::SpecialBuyout;
    return !status || status->isSpecialOfferBasic ? BuyoutType::FirstBuyout : BuyoutType::SecondBuyout;
}

int PiggyEventManager::getMinCrystal() const
{
    return isBasicBank() ? PIGGY_BANK_MIN_CRYSTALS_BASIC : PIGGY_BANK_MIN_CRYSTALS_NORMAL;
}

int PiggyEventManager::getMaxCrystal() const
{
    return isBasicBank() ? PIGGY_BANK_MAX_CRYSTALS_BASIC : PIGGY_BANK_MAX_CRYSTALS_NORMAL;
}

int PiggyEventManager::getRemainingCoinsToFullBank() const
{
    return std::max(getMaxCrystal() - getCurCrystalsAmount(), 0);
}

void PiggyEventManager::addPiggyCrystals(int coinsToAdd)
{
    // A basic bank at 199 that is given 2 takes 1 and stands at 200. A full bank takes nothing,
    // and no action is queued for it.
    const int added = std::min(coinsToAdd, getRemainingCoinsToFullBank());
    if (added <= 0) return;
    const auto status = eventStatus();
    piggyCrystals.setValue(getCurCrystalsAmount() + added);
    status->piggyCoins = getCurCrystalsAmount();
    updatePiggyEventOnBackend(status);
}

int PiggyEventManager::piggyMergeLogic(int mergeX3Count, int mergeX5Count)
{
    // Both counters carry their leftovers from call to call. With the usual settings and empty
    // counters, three merges of three and one of five leave 1 extra, pay 1 crystal for a whole
    // step and leave 1 normal. The two leftovers then pair up for 1 more, so the answer is 2.
    piggyExtraMergeCount += mergeX5Count;
    int amount =
        takeWholeSteps(piggyExtraMergeCount, PIGGY_EXTRA_MERGE_COUNT_STEP()) * PIGGY_EXTRA_MERGE_CRYSTALS_AMOUNT();

    // When this is off, merges of three aren't even counted, and no pair can be made.
    if (PIGGY_MERGE_X3_ENABLE() != 0) {
        piggyMergeCount += mergeX3Count;
        amount += takeWholeSteps(piggyMergeCount, PIGGY_MERGE_COUNT_STEP()) * PIGGY_MERGE_CRYSTALS_AMOUNT();
        if (piggyExtraMergeCount == 1 && piggyMergeCount == 1) { // One leftover of each kind makes a pair.
            piggyExtraMergeCount = piggyMergeCount = 0;
            amount += PIGGY_MERGE_CRYSTALS_AMOUNT();
        }
    }
    // The bank may take less than this near its top, yet the answer is the full amount.
    addPiggyCrystals(amount);
    return amount;
}

float PiggyEventManager::shareOfFirstHalf(int crystals) const
{
    // The casts keep the fraction, which whole numbers would drop: 60 of 120 is 0.5. Beyond the
    // minimum goal the share goes above 1.
    return static_cast<float>(crystals) / static_cast<float>(getMinCrystal());
}

float PiggyEventManager::shareOfSecondHalf(int crystals) const
{
    // For a basic bank 155 crystals give 35 / 80, or 0.4375. Below the minimum goal the share is
    // negative.
    return static_cast<float>(crystals - getMinCrystal()) / static_cast<float>(getMaxCrystal() - getMinCrystal());
}

float PiggyEventManager::getFreeGoalPositionFirstHalf(float progressBarWidth, int indexFreeGoal) const
{
    return shareOfFirstHalf(getCrystalsForPrize(indexFreeGoal)) * progressBarWidth;
}

float PiggyEventManager::getFreeGoalPositionSecondHalf(float progressBarWidth, int indexFreeGoal) const
{
    // On a bar 400 wide, the third basic prize at 155 crystals sits at 175.
    return shareOfSecondHalf(getCrystalsForPrize(indexFreeGoal)) * progressBarWidth;
}

// ---- Small prizes -------------------------------------------------------------------------------------------------

void PiggyEventManager::initPrizes(const IElectorsController& electorsController)
{
    const auto one = [](const char* groupId, int level) {
        return MergeItemQuantity::set(1, ItemListBuilder::getItem(groupId, level));
    };
    // The elector settles the chest while the list is built, so a list keeps that choice until
    // initPrizes() builds both anew.
    const auto chest = [elector = electorsController.getElector(ElectorType::AdaptiveChest)](int level) {
        return MergeItemQuantity::set(1, elector->adaptItem(ItemListBuilder::getItem("adaptive-chest-item", level)));
    };
    // The place in the list is the prize's index and has to match the thresholds in
    // crystalsForPrizeBasic and crystalsForPrizeNormal. Items in one row are given together. Both
    // lists are filled, as prizes() picks by the kind of bank at each call.
    prizesBasic = {
        {one("gold-item", 1)},
        {one("ingredient-chest", 0), one("bonus-worker", 1)},
        {one("ingredient-chest", 1), one("tape-item", 0)},
    };
    prizesNormal = {
        {chest(0)},
        {chest(1), one("bonus-worker", 1)},
        {chest(2), one("bonus-worker", 1)},
    };
}

int PiggyEventManager::getCrystalsForPrize(int index) const
{
    // An index outside the thresholds throws here, a negative one too, since the cast makes it
    // huge.
    return (isBasicBank() ? crystalsForPrizeBasic : crystalsForPrizeNormal).at(static_cast<size_t>(index));
}

auto PiggyEventManager::getPrizeForCrystalsByIndex(int index) const -> const Items*
{
    // The pointer leads into the manager's own list, so it shouldn't be kept across another
    // initPrizes().
    return index >= 0 && index < std::ssize(prizes()) ? &prizes()[static_cast<size_t>(index)] : nullptr;
}

bool PiggyEventManager::isRewardClaimed(int index) const
{
    const auto status = eventStatus();
    return status && std::ranges::count(status->piggySmallRewardStatuses, index) > 0;
}

bool PiggyEventManager::canClaimPrize(int index) const
{
    // Time plays no part here. A prize that was reached can still be claimed after the end, which
    // the last chance depends on.
    return eventStatus() && getCurCrystalsAmount() >= getCrystalsForPrize(index) && !isRewardClaimed(index);
}

int PiggyEventManager::countPrizeToClaim() const
{
    int reached = 0;
    // Claimed prizes count too, so claiming one doesn't change the number that isTimeToShowPopUp()
    // compares.
    for (int index = 0; index < std::ssize(prizes()); ++index)
        if (getCurCrystalsAmount() >= getCrystalsForPrize(index)) ++reached;
    return reached;
}

int PiggyEventManager::getPrizeCountToClaim() const
{
    // A normal bank at 310 has reached two prizes and the minimum goal, which makes 3. At 350 it
    // is all three prizes and both goals, or 5.
    return countPrizeToClaim() + (hasEnoughPiggyCoins() ? 1 : 0) + (hasMaximumPiggyCoins() ? 1 : 0);
}

std::vector<PiggyPrize> PiggyEventManager::getDuePrizes() const
{
    std::vector<PiggyPrize> due;
    for (int index = 0; index < std::ssize(prizes()); ++index)
        if (canClaimPrize(index)) due.push_back({index, *getPrizeForCrystalsByIndex(index)});
    return due;
}

TransactionBenefit PiggyEventManager::getPrizes(const PiggyPrize& prize) const
{
    // Ask for this before giveReward(), which marks the prize as claimed and leaves nothing to
    // show.
    return isRewardClaimed(prize.index) ? TransactionBenefit() : benefitOf(prize.items);
}

TransactionBenefit PiggyEventManager::benefitOf(const Items& items) const
{
    TransactionBenefit benefit;
    for (const MergeItemQuantity& item : items)
        BonusGiftExtensions::addMergeItem(benefit, item, item.getItemGroupTableId(gameRunner->currentTableId()));
    return benefit;
}

// A prize that was still flying when the next bank started has been handed out by then.
void PiggyEventManager::giveReward(const PiggyPrize& prize)
{
    if (!canClaimPrize(prize.index)) return;
    applyRewardOnClient(prize.items);
    // This entry is what makes a second call for the same prize do nothing.
    eventStatus()->piggySmallRewardStatuses.push_back(prize.index);
    updatePiggyEventOnBackend(eventStatus());
    logReward(prize);
}

void PiggyEventManager::giveDuePrizes()
{
    // Without the lists getDuePrizes() would find nothing, and the prizes would be lost silently.
    ensurePrizes();
    for (const PiggyPrize& prize : getDuePrizes()) giveReward(prize);
}

void PiggyEventManager::applyRewardOnClient(const Items& items) const
{
    TransactionBenefitProcessor::give(benefitOf(items), RefererCategory::PiggyBank, make<InGameEventInfo>());
}

void PiggyEventManager::logReward(const PiggyPrize& prize) const
{
    // The index is logged from 1 up, so the first prize has the id 1. The hours can be negative
    // for a prize given after the end.
    StatisticsParameters parameters{{"remained_time", getHoursRemaining()}, {"reward_id", prize.index + 1}};
    // Only the first item of a prize is reported, even where the prize holds two.
    if (!prize.items.empty()) {
        parameters.setString("reward_name", prize.items.front().mergeItemSerializationId);
        parameters.setInt("reward_quantity", prize.items.front().amount);
    }
    DeltaDnaAnalytics::Instance().logEvent("piggy_bank_rewards", parameters, getInGameEventInfo());
}

// ---- The buy-out --------------------------------------------------------------------------------------------------

const PaymentProductId& PiggyEventManager::getPaymentProductId() const
{
    return productOf(eventStatus()->isSpecialOfferBasic);
}

int PiggyEventManager::getPaymentCrystalCount() const
{
    // Only the two goals are paid out: a basic bank at 150 answers 120. Below the minimum goal the
    // answer is still the minimum.
    return hasMaximumPiggyCoins() ? getMaxCrystal() : getMinCrystal();
}

PurchaseReferer PiggyEventManager::getPurchaseReferer()
{
    return {RefererCategory::PiggyBank, {}};
}

bool PiggyEventManager::finishIfPaid()
{
    const auto status = eventStatus();
    // The bank must have started and not be bought yet. The board is needed because prizes are
    // given through its game runner.
    if (!status || !status->piggyStart.isTimeSet() || status->piggyBuyout.isTimeSet() || !isBoardOpen()) return false;
    const bool hasPaidBasic = hasPaidSince(ProductId::piggyBankBasic, status->piggyStart);
    if (!hasPaidBasic && !hasPaidSince(ProductId::piggyBankNormal, status->piggyStart)) return false;

    status->isSpecialOfferBasic = hasPaidBasic; // Older versions of the game could change the kind after the payment.
    // The kind set above decides which thresholds and items apply here. Once the buy-out is
    // stamped, the end of the event is now, and the logged hours would drop to 0.
    giveDuePrizes();
    finishPiggyEvent();
    return true;
}

void PiggyEventManager::finishPiggyEvent()
{
    // A repeated call would otherwise add a second step and log the sale twice.
    if (eventStatus()->piggyBuyout.isTimeSet()) return;
    BalancesManager::Instance().addToBalance(BALANCE_STEP, 1);
    setPiggyBankAsBought();
    logBuyOut();
    PiggyBankAnalytics::logPiggyBankEvent(PiggyBankAnalyticsEvents::BuyOutSuccess);
    signalOnPiggyEventChanged.Invoke();
}

void PiggyEventManager::setPiggyBankAsBought()
{
    // This change is saved by the call below, which queues the whole status. Both marks together
    // make isSettled() true.
    eventStatus()->piggyBuyout = BackendTime::Now();
    setLastChanceShowed();
}

void PiggyEventManager::logBuyOut() const
{
    using enum PiggyBankAnalyticsEvents;
    PiggyBankAnalytics::logPiggyBankEvent(hasMaximumPiggyCoins() ? BuyOutMaxGoal : BuyOutMinGoal);
}

// ---- When the pop-up is due ---------------------------------------------------------------------------------------

bool PiggyEventManager::isRunningUnsettled() const
{
    return isPiggyEventActive() && !eventStatus()->isLastChanceShowed;
}

bool PiggyEventManager::isSettled() const
{
    // An ended bank that still waits for its last chance is neither running nor settled. No player
    // at all counts as settled.
    return !isPiggyEventActive() && (!eventStatus() || eventStatus()->isLastChanceShowed);
}

// The board starts before the HUD, which builds the prizes otherwise.
void PiggyEventManager::ensurePrizes()
{
    if (prizes().empty()) initPrizes(*gameRunner->getController<IElectorsController>());
}

bool PiggyEventManager::tryShowOnLaunch()
{
    if (!isRunningUnsettled()) return false;
    ensurePrizes();
    // What the pop-up shows at launch becomes the mark to compare with, so the next merge doesn't
    // bring it up for the same goals.
    lastPrizeView = getPrizeCountToClaim();
    return true;
}

bool PiggyEventManager::isTimeToShowPopUp()
{
    // In a basic bank the step from 50 to 55 crystals raises the count from 1 to 2 and answers
    // true. At 60 it is still 2, and the answer is false.
    if (!isRunningUnsettled() || getPrizeCountToClaim() == lastPrizeView) return false;
    lastPrizeView = getPrizeCountToClaim();
    return true;
}

bool PiggyEventManager::canShowLastChance()
{
    // Past this line there is a status and the bank has ended without its last chance, so
    // setLastChanceShowed() can rely on it.
    if (isPiggyEventActive() || isSettled()) return false;
    ensurePrizes();
    if (hasEnoughPiggyCoins() || hasPrizeForCrystalsToClaim()) return true;
    // With nothing to offer the event is closed here, and later calls stop at isSettled(). When
    // there is an offer, the caller has to set the mark.
    setLastChanceShowed();
    return false;
}

void PiggyEventManager::setLastChanceShowed()
{
    eventStatus()->isLastChanceShowed = true;
    updatePiggyEventOnBackend(eventStatus());
}

}
