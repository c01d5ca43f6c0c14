/*
 * Plays the VIP subscription in the running game: its offer after a hero's rewards, its purchase,
 * the half hour for a video, and the ways in which it ends. A typical test enters at some level,
 * brings up the offer or has the backend report a subscription, moves the clock, and then reads
 * isVip, the limits or the HUD. VIP time can come from the game itself or from the backend's
 * report, and several tests set one against the other. Where the backend must first know what the
 * game did, deliverActions comes before the clock moves.
 */
#include "shop/sales/sales_test.h"

#include "economy/energy/energy_manager.h"
#include "engine/device/ads.h"
#include "features/workers/workers_manager.h"
#include "shop/crystals/crystals_market_pop_up.h"
#include "shop/store/in_app_product.h"
#include "shop/store/subscriptions_core_manager.h"
#include "shop/vip/vip_buy_button.h"
#include "shop/vip/vip_duration_view_pop_up.h"
#include "shop/vip/vip_manager.h"
#include "shop/vip/vip_offer_pop_up.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {

using namespace testing;

class Vip : public SalesTest {
public:
    Vip() { withSales = {"vip"}; }

    static bool isVip() { return VipManager::Instance().isVipActive(); }
    static Ref<VipOfferPopUp> offer() { return only<VipOfferPopUp>(); }
    static std::string countdown() { return find("Experience/Caption") ? textOf("Experience/Caption") : "hidden"; }

    // The maximum energy and the workers of both islands, less so much of each.
    static std::vector<int> limits(int lessEnergy = 0, int lessWorkers = 0)
    {
        // The order is energy then workers, first for "main" and then for "second", so two results
        // can be compared as they are. With VIP on, limits(20, 1) takes the bonus off again and
        // must equal the limits without VIP.
        std::vector<int> all;
        for (const char* table : {"main", "second"}) {
            all.push_back(EnergyManager::Instance().tryGetEnergyController(table)->maxEnergy().value() - lessEnergy);
            all.push_back(WorkersManager::Instance().tryGetWorkerController(table)->maxWorkers().value() - lessWorkers);
        }
        return all;
    }

    void collectFromHero()
    {
        runner().mergeMechanics->onMoveMade(MergeMoveResult(MoveType::HeroProduceRewards));
        wait(2);
    }

    void subscribeFor(int seconds)
    {
        // The doubled braces are fmt's escape for single ones in the JSON. validUntil is in
        // milliseconds, and the int64_t factor keeps the product from overflowing an int, which it
        // would from about 24 days on. A negative number of seconds reports a subscription that
        // has already ended.
        backend.changePlayer(
            fmt::format(R"({{"coreData": {{"subscriptions": [{{"subscriptionId": "vip", "validUntil": {}}}]}}}})",
                BackendTime::Now().asBackendTime() + seconds * int64_t{1000}));
        finish(ApiV2::Instance().updatePlayerFromBackend(8));
    }
};

TEST_F(Vip, IsOfferedAfterAHerosRewardsAndGivesEnergyAndAWorkerOnBothIslandsForItsWeek)
{
    enterAtLevel(5);
    travelTo<SecondLevelScene>(); // Its workers are counted from the first visit on.
    travelTo<ChooseLevelScene>();
    const auto usual = limits();
    EXPECT_EQ(countdown(), "hidden");
    collectFromHero();
    ASSERT_TRUE(offer());
    EXPECT_EQ(textOf("Week"), "7 days");
    EXPECT_EQ(textOf("Month/BuyButton"), "$19.99");
    screenshot("offer");
    // The double tap must still leave a single week: the countdown below starts just under seven
    // days, not fourteen.
    doubleTap("Week/BuyButton");
    wait(3);
    EXPECT_FALSE(offer());
    // The maximum has risen by 20 energy and one worker on either island, so taking that much off
    // gives the usual values.
    EXPECT_EQ(limits(20, 1), usual);
    EXPECT_THAT(icons(), IsEmpty());
    EXPECT_THAT(history().activeSales, IsEmpty());
    EXPECT_TRUE(SaleManager::getSaleHistoryInfo("vip")->hasSaleBought);

    EXPECT_EQ(countdown(), "VIP"); // The backend has yet to report the end.
    deliverActions();
    // A few seconds of the seven days have passed by now, so the largest whole hours left are 6
    // days and 23.
    EXPECT_EQ(countdown(), "6d 23h");
    screenshot("hud");

    // One minute of the week is left after this. The bonus must still hold on both islands, and
    // the skip of 60 seconds below then carries the clock past the end while the duration window
    // is open, which has to close by itself.
    comeBackAfter(7 * day - 60);
    collectFromHero();
    EXPECT_THAT(running(), IsEmpty());
    travelTo<SecondLevelScene>();
    EXPECT_EQ(limits(20, 1), usual);
    choose("Experience/Button");
    ASSERT_TRUE(only<VipDurationViewPopUp>());
    screenshot("duration");
    skip(60);
    wait(1);
    EXPECT_FALSE(only<VipDurationViewPopUp>());
    EXPECT_EQ(limits(), usual);
    EXPECT_EQ(countdown(), "hidden");
}

TEST_F(Vip, TheSaleRunsAnHourOnBothIslandsOutlastsARefusalAndPausesADay)
{
    // Level 4 is one short of the offer. The restart gives the second half of the test a fresh
    // start at level 5.
    enterAtLevel(4);
    collectFromHero();
    EXPECT_THAT(running(), IsEmpty());
    restart();

    enterAtLevel(5);
    collectFromHero();
    store().refuses = PurchaseFailure::Cancelled;
    choose("Month/BuyButton");
    // The refused purchase has closed the offer but not the sale: the hero doesn't bring the
    // window up a second time, while the icon still opens it.
    collectFromHero();
    EXPECT_FALSE(offer() || isVip());
    choose("VipOffer/Button");
    ASSERT_TRUE(offer());
    choose("CloseButton");

    travelTo<SecondLevelScene>();
    wait(1);
    EXPECT_TRUE(offer());
    EXPECT_THAT(icons(), ElementsAre("VipOffer"));

    // An hour of sale and a day of pause make 25 hours. Two minutes before that the hero brings
    // nothing, and the skip of 120 seconds completes the time.
    comeBackAfter(25 * hour - 120);
    travelTo<ChooseLevelScene>();
    collectFromHero();
    EXPECT_THAT(icons(), IsEmpty());
    skip(120);
    collectFromHero();
    EXPECT_TRUE(offer());
}

TEST_F(Vip, TheSaleShowsItselfAgainAfterItHasBeenTakenOnTheOtherIsland)
{
    enterAtLevel(5);
    Ads::current().available = true;
    collectFromHero();
    choose("CloseButton");
    // The sale began on the first island and is taken on the second. Back on the first, 25 hours
    // later, it must not still count as running or taken there.
    travelTo<SecondLevelScene>();
    wait(1);
    choose("VideoButton");
    ASSERT_TRUE(waitUntil(&isVip, 60));
    travelTo<ChooseLevelScene>();
    skip(25 * hour);
    collectFromHero();
    EXPECT_TRUE(offer());
}

TEST_F(Vip, AVideoGivesHalfAnHourThatOutlastsARestart)
{
    enterAtLevel(5);
    Ads::current().available = true;
    collectFromHero();
    choose("VideoButton");
    ASSERT_TRUE(waitUntil(&isVip, 60));
    EXPECT_THAT(running(), IsEmpty());

    // Of the 30 minutes 29 pass across the restart, and the skip of 60 seconds further down uses
    // up the last one.
    comeBackAfter(29 * 60);
    EXPECT_TRUE(isVip());
    choose("Experience/Caption"); // The time left belongs to the button, too.
    choose("Continue");
    EXPECT_FALSE(only<VipDurationViewPopUp>());
    skip(60);
    EXPECT_FALSE(isVip());
}

TEST_F(Vip, AnArrowPointsAtTheCrystalsWhenTheVideosTimeIsUp)
{
    enterAtLevel(5);
    Ads::current().available = true;
    collectFromHero();
    choose("VideoButton");
    ASSERT_TRUE(waitUntil(&isVip, 60));
    later(30 * 60);
    EXPECT_TRUE(waitUntil([] { return find("Crystals/Button/TutorialArrow") != nullptr; }));
}

TEST_F(Vip, FollowsARenewalAndACancellationAndEndsEvenBetweenTheIslands)
{
    enterAtLevel(2);
    subscribeFor(60);
    subscribeFor(hour);
    // This is past the end of the first report but well within the hour of the second, so VIP
    // holds only if the renewal has replaced the first end.
    skip(120);
    EXPECT_TRUE(isVip());
    subscribeFor(-1);
    EXPECT_FALSE(isVip());

    subscribeFor(60);
    deliverActions();
    find("Experience")->setActive(false); // Nothing counts down, as on the loading screen.
    // With the HUD's countdown switched off, the end at 60 seconds goes by unnoticed there.
    // Arriving on the other island has to find it out.
    later(61);
    travelTo<SecondLevelScene>();
    EXPECT_FALSE(isVip());
}

TEST_F(Vip, AVideosHalfHourEndsEvenBetweenTheIslands)
{
    enterAtLevel(5);
    VipManager::Instance().addTrialVip();
    deliverActions();
    find("Experience")->setActive(false); // Nothing counts down, as on the loading screen.
    later(31 * 60);
    travelTo<SecondLevelScene>();
    EXPECT_FALSE(isVip());
}

TEST_F(Vip, GivesItsBonusOnAnIslandThatThePlayerSeesForTheFirstTime)
{
    enterAtLevel(5);
    subscribeFor(hour);
    travelTo<SecondLevelScene>();
    // Taken while VIP is on, and on the second island's first visit. Had that island missed the
    // bonus, its values here would be 20 and 1 lower than those after the cancellation.
    const auto usual = limits(20, 1);
    subscribeFor(-1);
    EXPECT_EQ(limits(), usual);
}

TEST_F(Vip, APurchaseThatTheBackendHasYetToReportOutlastsAJourney)
{
    enterAtLevel(5);
    subscribeFor(60);
    deliverActions();
    later(61); // The last report is still that of the subscription that has now run out.
    wait(1);
    ASSERT_FALSE(isVip());
    // The game now has a purchase of its own while the backend's last word is an expired
    // subscription. The journey must not let the old report win.
    finish(VipManager::Instance().buyPremium("subscriptionvip"));
    travelTo<SecondLevelScene>();
    EXPECT_TRUE(isVip());
}

TEST_F(Vip, LeadsTheCrystalsShopWhichClosesAfterAnyAttempt)
{
    enterAtLevel(5);
    collectFromHero();
    choose("CloseButton");
    const auto week = SubscriptionsCoreManager::Instance().getSubscription("subscriptionvip");
    // The subscription gets a trial of three periods, which the row words as days.
    week->subscriptionMetadata.trialDuration.emplace().periods = 3;

    store().refuses = PurchaseFailure::Cancelled;
    choose("Crystals/Button");
    EXPECT_TRUE(shows("3 days Free Trial"));
    screenshot("row");
    choose("Week/BuyButton");
    EXPECT_FALSE(only<CrystalsMarketPopUp>() || isVip());
    EXPECT_THAT(icons(), IsEmpty());

    store().refuses.reset();
    choose("Crystals/Button");
    choose("Month/BuyButton");
    EXPECT_TRUE(isVip());
    choose("Crystals/Button");
    // With VIP running, its row no longer leads the shop and a pack of crystals stands first.
    EXPECT_EQ(only<CrystalsMarketPopUp>()->instantiatedOffers.front()->itemID, "crystals_2");
}

TEST_F(Vip, AButtonForASinglePurchaseShowsOnlyItsPrice)
{
    enterAtLevel(5);
    const auto week = SubscriptionsCoreManager::Instance().getSubscription("subscriptionvip");
    week->subscriptionMetadata.trialDuration.emplace().periods = 3;
    choose("Crystals/Button");
    ASSERT_TRUE(shows("3 days Free Trial"));

    for (const auto& button : only<CrystalsMarketPopUp>()->object()->componentsInChildren<VipBuyButton>()) {
        // The button showed a subscription with a trial before this, so the label must be put away
        // and not merely left unwritten.
        button->setProductData(*InAppProduct::create({"12.34"}));
        EXPECT_FALSE(button->_durationLabel->object()->activeSelf());
    }
    EXPECT_TRUE(shows("$12.34"));
    EXPECT_FALSE(shows("3 days Free Trial"));
}

TEST_F(Vip, CannotBeBoughtWhereItIsUnavailable)
{
    enterAtLevel(5);
    // Without its logic the manager can't sell. The listener must still hear exactly one answer,
    // false, and the screen must not stay locked after the attempt.
    VipManager::Instance().managerLogic = nullptr;
    std::vector<bool> answers;
    const Signal<bool> onEnd;
    onEnd.AddUnownedListener([&](bool success) { answers.push_back(success); });
    finish(VipManager::Instance().buyPremium("subscriptionvip", onEnd));
    EXPECT_THAT(answers, ElementsAre(false));
    wait(1);
    EXPECT_FALSE(scene()->lockerRoutes->isBlockedPlanedList());
}

}

}
