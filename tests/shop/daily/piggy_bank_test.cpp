/*
 * Plays the piggy bank, a 72-hour offer that saves crystals from merges and sells them, from its
 * start to the bank that follows. playWith() enters with a bank of a given age and content. The
 * tests then tap, let time pass, kill the game or log in again, and compare the pop-up's mode, the
 * crystals and the delivered items. Two prizes recur: the first is gold-item:1, the second
 * ingredient-chest:0 with bonus-worker:1. Several tests check that a payment or a prize comes once
 * even if its way to the player is interrupted.
 */
#include "board/game/merge_game_runner.h"
#include "economy/rewards/balances_manager.h"
#include "engine/device/store.h"
#include "kit/reported_events.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/state_layout.h"
#include "shop/daily/daily_feature_test.h"
#include "shop/payments/payment_route.h"
#include "shop/payments/product_id.h"
#include "shop/piggy_bank/piggy_event_goal.h"
#include "shop/piggy_bank/piggy_event_manager.h"
#include "shop/piggy_bank/piggy_event_pop_up.h"
#include "shop/piggy_bank/piggy_event_route.h"
#include "shop/prize_info/prize_info_widget.h"

namespace quarrytide {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::IsSupersetOf;
using testing::StartsWith;

class PiggyBank : public DailyFeatureTest {
public:
    static constexpr int64_t noon = 1'715'774'400'000, hour = 3'600'000;
    std::vector<int> dollars; // What the player has paid, oldest first. Set it before playWith().

    PiggyBank()
    {
        level = 5;
        withPiggyBank = true;
    }

    // Enters with a basic bank that was started so many hours ago, and waits for its pop-up.
    void playWith(int saved, double hoursAgo, std::vector<int> claimed = {}, const Grid& grid = {"x"})
    {
        // The crystals start at 0, so a later balance is just what has been paid out. The lambda
        // copies the arguments but reads dollars through this, which is why that field has to be
        // filled first. With hoursAgo at 72 - 20.0 / 3600 the bank started 259,180 seconds ago and
        // has 20 seconds of its 72 hours left.
        play(grid, [=, this](ApiPlayer& player) {
            player.coreData->crystals = 0;
            PlayerPiggyEvent& status = *player.ongoingEvents->piggyEvent;
            status.piggyStart = BackendTime::createFromBackendTime(noon - static_cast<int64_t>(hoursAgo * hour));
            status.piggyCoins = saved;
            status.piggySmallRewardStatuses = claimed;
            pay(player, dollars);
        });
        wait(1.5);
    }
    static void pay(ApiPlayer& player, const std::vector<int>& dollars)
    {
        for (const int price : dollars) {
            PaymentBriefInfo& payment = player.coreData->transactions.emplace_back();
            payment.gameProductId = "p" + std::to_string(price);
            payment.dollarPrice = price;
        }
    }

    static PiggyEventManager& bank() { return PiggyEventManager::Instance(); }
    static Ref<PiggyEventPopUp> popUp() { return only<PiggyEventPopUp>(); }
    static std::string mode() { return popUp() ? popUp()->stateLayout->activeState() : "closed"; }
    void close()
    {
        tap(find("PiggyEventPopUp")->find("CloseButton"));
        wait(1);
    }
    void returnAfter(double hours)
    {
        restart();
        later(hours * 3600);
        playOn();
        wait(1.5);
    }
};

TEST_F(PiggyBank, StartsAtLevelFiveAndFillsAsThePlayerMerges)
{
    play({"aaa..", ".....", "aaa.."});
    wait(1.5);
    EXPECT_EQ(mode(), "InitialMode");
    screenshot("new");
    tap("OK");
    wait(1);

    // The two rows of three are merged one after the other. The first merge has no partner yet and
    // pays nothing. The second completes the pair and brings one crystal, which the counter shows
    // after its flight.
    dragCell({0, 0}, {1, 0});
    EXPECT_EQ(bank().getCurCrystalsAmount(), 0);
    dragCell({0, 2}, {1, 2});
    EXPECT_EQ(textOf("PiggyEvent/Button/Picture/Amount"), "0") << "The crystal is still flying";
    wait(3);
    EXPECT_EQ(textOf("PiggyEvent/Button/Picture/Amount"), "1");
    EXPECT_EQ(mode(), "closed");

    returnAfter(1);
    EXPECT_EQ(mode(), "InitialMode");
    EXPECT_EQ(textOf("Saved"), "1");
}

TEST_F(PiggyBank, PaysForPairsOfMerges)
{
    playWith(0, 1);
    struct Move {
        int threes, fives, crystals;
    };
    // The moves share the bank's memory of an unpaired merge, so their order matters. A pair pays
    // 2 if both are merges of five and 1 otherwise. The first {1, 0} leaves a three over and pays
    // 0, and the next {0, 1} completes that pair for 1. The {0, 1} after it leaves a five, which
    // the following one turns into a pair for 2. {5, 0} pays two pairs and keeps a three for the
    // last move. The sum is 9.
    for (const Move move : {Move{0, 2, 2}, {1, 1, 1}, {1, 0, 0}, {0, 1, 1}, {0, 1, 0}, {0, 1, 2}, {5, 0, 2}, {1, 0, 1}})
        EXPECT_EQ(bank().piggyMergeLogic(move.threes, move.fives), move.crystals) << move.threes << ' ' << move.fives;
    EXPECT_EQ(player().ongoingEvents->piggyEvent->piggyCoins, 9);
}

TEST_F(PiggyBank, TakesNoMoreThanFitsAndOpensWhenItIsFull)
{
    playWith(199, 1, {0}, {"aaaaa", "aaaaa"});
    EXPECT_EQ(mode(), "CanBuyMode");
    EXPECT_EQ(textOf("Payout"), "120");
    screenshot("goal-reached");
    close();
    screenshot("hud");

    // 199 is one below the limit of this bank. The merge fills it up to 200, the pop-up comes back
    // without a tap on its button, and the payout rises from the goal of 120 to the full 200.
    dragCell({0, 0}, {2, 0});
    wait(4);
    EXPECT_EQ(mode(), "FullMode");
    EXPECT_EQ(textOf("PiggyEvent/Button/Picture/Amount"), "200");
    EXPECT_EQ(textOf("Payout"), "200");
    screenshot("full");
}

TEST_F(PiggyBank, StartsOnlyForThoseWhoseLevelAndPaymentsSuit)
{
    level = 4;
    play({"x"});
    EXPECT_FALSE(bank().isPiggyEventActive());
    EXPECT_FALSE(find("PiggyEvent/Button"));

    struct Case {
        std::vector<int> dollars; // Oldest first.
        std::string bank;
    };
    // The outcome does not simply rise with the price: a payment of 2 or 10 leads to the normal
    // bank, one of 5 or 12 to none. A payment of 12 no longer stands in the way after five newer
    // ones of 2.
    const Case cases[] = {{{}, "basic"}, {{2}, "normal"}, {{10}, "normal"}, {{12}, "none"},
        {{12, 2, 2, 2, 2, 2}, "normal"}, {{5}, "none"}};
    for (const Case& tried : cases) {
        restart();
        enterWorld([&](ApiPlayer& player) {
            player.mergeData->experienceInfos.front()->level = 5;
            player.ongoingEvents->piggyEvent = make<PlayerPiggyEvent>();
            player.coreData->transactions.clear();
            pay(player, tried.dollars);
        });
        wait(1.5);
        const std::string kind = bank().getMaxCrystal() == 200 ? "basic" : "normal";
        EXPECT_EQ(bank().isPiggyEventActive() ? kind : "none", tried.bank) << testing::PrintToString(tried.dollars);
        deliverActions();
    }
}

TEST_F(PiggyBank, ShowsWhatItsPrizesHoldAndGivesEachOnceAfterItsFlight)
{
    playWith(12, 1);
    tap("Prize3/Button");
    wait(0.3);
    EXPECT_EQ(only<PrizeInfoWidget>()->getPrizeIndex(), 2);
    tap("Prize2/Button");
    wait(0.3);
    EXPECT_EQ(only<PrizeInfoWidget>()->getPrizeIndex(), 1);
    screenshot("prize-info");
    tap("Prize2/Button");
    wait(0.3);
    EXPECT_FALSE(only<PrizeInfoWidget>());

    const auto events = ReportedEvents::listen();
    // The 12 saved crystals reach the first prize but not the second, so this tap claims instead
    // of showing the contents. The second tap must add nothing.
    tap("Prize1/Button");
    tap("Prize1/Button");
    EXPECT_THAT(deliveredItems(), IsEmpty());
    close();
    wait(3);
    EXPECT_THAT(deliveredItems(), ElementsAre("gold-item:1"));
    // A bank of 72 hours that started an hour ago has a little less than 71 left, which is
    // reported as 70 whole hours.
    EXPECT_THAT(events->lines,
        Contains(
            StartsWith("piggy_bank_rewards remained_time=70 reward_id=1 reward_name=gold-item:1 reward_quantity=1")));

    doubleTap("PiggyEvent/Button");
    wait(1.2);
    EXPECT_EQ(popUp()->prizesPositions[0]->state(), EventGoalState::Claimed);
    close();
    EXPECT_EQ(mode(), "closed") << "The second tap opens it again";
}

TEST_F(PiggyBank, ABuyOutPaysTheGoalAndTheBasicBanksPrizesAndTheNextBankIsANormalOne)
{
    playWith(150, 1);
    const auto events = ReportedEvents::listen();
    backend.fail("/api/create-payment/", FaultKind::Drop);
    tap("Buy");
    ASSERT_TRUE(waitUntil([] { return static_cast<bool>(find("NoInternetPopUp")); }, 60));
    wait(1.2);
    find("NoInternetPopUp")->component<PopUp>()->hideInitiated();
    wait(1.2);
    EXPECT_THAT(events->lines, Contains(StartsWith("Piggy Bank Event name=BuyOutFailed")));
    EXPECT_TRUE(bank().isPiggyEventActive());

    backend.mend("/api/create-payment/");
    tap("Buy");
    expectTitleInSightDuringFlight();
    screenshot("flight");
    ASSERT_TRUE(waitUntil([] { return !popUp(); }, 30));
    // 150 crystals are saved, but a basic bank that is not full pays its goal of 120. The two
    // prizes within reach that were not claimed come along.
    EXPECT_EQ(crystals(), 120);
    EXPECT_THAT(deliveredItems(), ElementsAre("gold-item:1", "ingredient-chest:0", "bonus-worker:1"));
    EXPECT_THAT(events->lines,
        IsSupersetOf(
            {StartsWith("Piggy Bank Event name=BuyOutMinGoal"), StartsWith("Piggy Bank Event name=BuyOutSuccess")}));
    EXPECT_FALSE(find("PiggyEvent/Button"));
    EXPECT_TRUE(PiggyEventRoute::startRoute(&bank()).done()) << "A bought bank is offered again";

    // The next bank falls due about 72 hours after the purchase, although the bought one would
    // have run out after 71. At 71.9 hours nothing shows, at 72.1 the normal bank does.
    returnAfter(71.9);
    EXPECT_EQ(mode(), "closed");
    EXPECT_EQ(crystals(), 120);
    returnAfter(0.2);
    EXPECT_EQ(mode(), "InitialMode");
    EXPECT_EQ(textOf("Saved"), "0");
    EXPECT_TRUE(shows("350"));
    screenshot("normal");
}

// The parameter is the number of hours until the player returns. The bank runs for 71 more.
class InterruptedBuyOut : public PiggyBank, public testing::WithParamInterface<int> { };

TEST_P(InterruptedBuyOut, IsPaidInFullAndOnceAfterTheRestart)
{
    playWith(150, 1);
    expectError("No confirmation for purchase=p2"); // A price point has no result window of its own.
    // The store takes a minute to answer and the game is killed after a second, so the purchase
    // has to be settled by a later launch.
    Store::current().answersAfter = 60;
    tap("Buy");
    wait(1);
    killGame();
    later(GetParam() * 3600);
    playOn();

    for (int launch = 0; launch < 2; ++launch) {
        wait(3);
        EXPECT_EQ(mode(), "closed");
        EXPECT_FALSE(find("PiggyEvent/Button"));
        EXPECT_EQ(crystals(), 120);
        EXPECT_THAT(deliveredItems(), ElementsAre("gold-item:1", "ingredient-chest:0", "bonus-worker:1"));
        EXPECT_EQ(BalancesManager::Instance().getBalance("piggyStep").value(), 1);
        returnAfter(1);
    }
}

// After 1 hour the bank's time would still be running, after 200 it is long over.
INSTANTIATE_TEST_SUITE_P(, InterruptedBuyOut, testing::Values(1, 200));

TEST_F(PiggyBank, ANewLogInDuringABuyOutPaysItOnce)
{
    playWith(200, 1, {0, 1});
    // The store answers about 19 seconds after the new log-in begins, so the answer meets a
    // session that did not start the purchase. A full bank pays 200, and with the first two prizes
    // claimed the third is left.
    Store::current().answersAfter = 20;
    tap("Buy");
    wait(1);
    logInAgain();
    wait(25);
    returnAfter(1);
    EXPECT_EQ(mode(), "closed");
    EXPECT_EQ(crystals(), 200);
    EXPECT_THAT(deliveredItems(), ElementsAre("ingredient-chest:1", "tape-item:0"));
    EXPECT_EQ(BalancesManager::Instance().getBalance("piggyStep").value(), 1);
}

// A player who has paid for something else meanwhile gets a dearer bank next time.
TEST_F(PiggyBank, CostsWhatItsPopUpShowsAlsoWhenItsTimeEndsUnderIt)
{
    // About 20 seconds remain. The other purchase makes the player one for the normal bank, then
    // the time runs out with the pop-up open. Price and product must still be those of the basic
    // bank.
    playWith(130, 72 - 20.0 / 3600);
    PaymentRoute::Params pack({"crystals_1"}, {RefererCategory::Market, ""}, nullptr);
    pack.showSuccessConfirmation = false;
    finish(scene()->paymentRoute().buy(pack));
    wait(25);
    ASSERT_FALSE(bank().isPiggyEventActive());
    EXPECT_TRUE(shows("$1.99"));
    tap("Buy");
    wait(1);
    EXPECT_THAT(backend.requests("/api/create-payment/").back().ToString(), testing::HasSubstr("piggyBankBasic"));
}

TEST_F(PiggyBank, ItsLastChanceHandsOutThePrizesAndComesOnce)
{
    playWith(130, 72 - 20.0 / 3600);
    close();
    wait(20);
    EXPECT_FALSE(find("PiggyEvent/Button"));

    dragCell({0, 0}, {1, 0});
    ASSERT_TRUE(waitUntil([] { return static_cast<bool>(popUp()); }));
    killGame(); // It has handed out nothing yet.
    playOn();
    ASSERT_TRUE(waitUntil([] { return static_cast<bool>(popUp()); }));
    // The last chance does not give way to this request at once: it still stands eight seconds
    // later, with its prizes handed out.
    popUp()->hideInitiated();
    wait(8);
    EXPECT_EQ(mode(), "LastChance");
    EXPECT_THAT(deliveredItems(), ElementsAre("gold-item:1", "ingredient-chest:0", "bonus-worker:1"));
    screenshot("last-chance");
    close();

    returnAfter(1);
    EXPECT_EQ(mode(), "closed");
}

// The parameter is the number of hours since the start: a running bank, which is bought, or one in its last chance.
class EndedBank : public PiggyBank, public testing::WithParamInterface<int> { };

TEST_P(EndedBank, GivesItsPrizesAlsoWhenTheGameEndsDuringTheirFlight)
{
    // After 1 hour the prizes fly because of the purchase, after 80 hours the last chance hands
    // them out by itself. The game is killed 0.2 seconds after the first is seen as claimed.
    playWith(150, GetParam());
    if (bank().isPiggyEventActive()) tap("Buy");
    const auto flies = [] { return popUp() && popUp()->prizesPositions[0]->state() == EventGoalState::Claimed; };
    ASSERT_TRUE(waitUntil(flies, 30));
    wait(0.2);
    killGame();
    playOn();
    wait(3);
    EXPECT_EQ(mode(), "closed");
    EXPECT_THAT(deliveredItems(), ElementsAre("gold-item:1", "ingredient-chest:0", "bonus-worker:1"));
}

INSTANTIATE_TEST_SUITE_P(, EndedBank, testing::Values(1, 80));

// The hours since the bank's start, the dollars that the player has paid meanwhile, and the pop-up that greets him: the
// last chance of the old bank, or the next one.
using LateReturn = std::tuple<int, std::vector<int>, std::string>;
class LateReturnToABank : public PiggyBank, public testing::WithParamInterface<LateReturn> { };

TEST_P(LateReturnToABank, BringsAllItsPrizesOnce)
{
    const auto& [hoursAgo, paid, greeting] = GetParam();
    dollars = paid;
    playWith(130, hoursAgo);
    EXPECT_EQ(mode(), greeting);
    for (const int hoursAway : {0, 1000}) {
        killGame();
        later(hoursAway * 3600);
        playOn();
        wait(6);
        EXPECT_THAT(deliveredItems(), ElementsAre("gold-item:1", "ingredient-chest:0", "bonus-worker:1"));
    }
}

// At 80 hours the next bank is not due yet, at 150 it is. A payment of 12 suits no bank, so then
// the last chance of the old one comes even at 150.
INSTANTIATE_TEST_SUITE_P(, LateReturnToABank,
    testing::Values(LateReturn{150, {}, "InitialMode"}, LateReturn{150, {2}, "InitialMode"},
        LateReturn{80, {2}, "LastChance"}, LateReturn{150, {12}, "LastChance"}));

// The computer may sleep for days while the pop-up is open.
TEST_F(PiggyBank, IsSoldInFullAlsoWhenTheNextOneFallsDueUnderItsPopUp)
{
    // 71 and 75 hours make 146 since the start, so the bank's own end and the start of the next
    // one both pass while the pop-up stays open.
    playWith(200, 71);
    later(75 * 3600);
    wait(3);
    tap("Buy");
    ASSERT_TRUE(waitUntil([] { return !popUp(); }, 30));
    EXPECT_EQ(crystals(), 200);
}

TEST_F(PiggyBank, GivesAPrizeOnceThatStillFliesWhenTheNextBankStarts)
{
    playWith(130, 71);
    later(75 * 3600);
    wait(3);
    tap("Prize1/Button");
    tap("Prize2/Button");
    close();
    wait(3);
    // The amount of 0 shows that the next bank has taken over from the one with 130 crystals, and
    // the old prizes must still arrive.
    EXPECT_EQ(bank().getCurCrystalsAmount(), 0);
    EXPECT_THAT(deliveredItems(), ElementsAre("gold-item:1", "ingredient-chest:0", "bonus-worker:1"));
}

TEST_F(PiggyBank, BelowItsGoalItOnlyHandsOutWhatIsLeft)
{
    // 60 crystals are short of the goal of 120, so there is nothing to buy. The second prize is
    // the one still open.
    playWith(60, 80, {0});
    wait(4);
    EXPECT_EQ(mode(), "LastChancePrizeOnly");
    EXPECT_THAT(deliveredItems(), ElementsAre("ingredient-chest:0", "bonus-worker:1"));
    screenshot("prizes-only");
}

TEST_F(PiggyBank, WithNothingLeftItEndsInSilence)
{
    // With both reachable prizes claimed there is no pop-up, but the last chance still counts as
    // shown.
    playWith(60, 80, {0, 1});
    EXPECT_EQ(mode(), "closed");
    EXPECT_TRUE(player().ongoingEvents->piggyEvent->isLastChanceShowed);
}

}
}
