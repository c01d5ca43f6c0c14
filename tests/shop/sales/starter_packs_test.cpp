/*
 * Follows the starter packs through a player's life: the first offer, the larger one after it, the
 * last chance and the deal that returns. Each test enters at a level, moves the clock with
 * comeBackAfter and reads the open offer, the icons and the running sales. Waiting times are
 * checked from both sides, with one return a minute too early and another a minute later.
 */
#include "shop/sales/sales_test.h"

#include "popups/contents/info_content_overview_pop_up.h"
#include "shop/starter_packs/starter_pack_pop_up.h"

namespace quarrytide {

namespace {

using namespace testing;

class StarterPacks : public SalesTest {
public:
    // All three may start in every test here, so an empty running() speaks for each of them.
    StarterPacks() { withSales = {"NewStarterPack", "SuperStarterPack", "UltimateValueDeal"}; }

    static Ref<StarterPackPopUp> offer() { return only<StarterPackPopUp>(); }
    static Texts goods()
    {
        Texts amounts;
        // The order of the tiles counts, since the tests compare with ElementsAre.
        for (const auto& label : findAll("Tile/Amount")) amounts.push_back(label->component<CandyLabel>()->text());
        return amounts;
    }
};

TEST_F(StarterPacks, TheFirstShowsItselfOnceALevelOnTheMainIslandAndFromItsIcon)
{
    enterAtLevel(5);
    ASSERT_TRUE(offer());
    EXPECT_THAT(goods(), ElementsAre("x300", "x100", "x100", "x1"));
    EXPECT_TRUE(shows("$1.99"));
    EXPECT_TRUE(shows("3x"));
    screenshot("offer");
    choose("InfoButton");
    ASSERT_TRUE(only<InfoContentOverviewPopUp>());
    only<InfoContentOverviewPopUp>()->hide();
    wait(1);
    choose("CloseButton");
    EXPECT_THAT(icons(), ElementsAre("NewStarterPack"));
    // A few seconds into a run of two days, the rounded down rest is 1d 23h. An hour later it is
    // 1d 22h, as checked below.
    EXPECT_EQ(textOf("NewStarterPack/Button/Caption"), "1d 23h");

    // Neither the other island nor the way back opens the offer again. Only the icon does, or a
    // new start of the game.
    travelTo<SecondLevelScene>();
    EXPECT_THAT(icons(), IsEmpty());
    EXPECT_FALSE(offer());
    travelTo<ChooseLevelScene>();
    EXPECT_FALSE(offer());
    choose("NewStarterPack/Button");
    EXPECT_TRUE(offer());

    comeBackAfter(hour);
    EXPECT_TRUE(offer());
    EXPECT_EQ(textOf("TimeLeft"), "1d 22h");
}

TEST_F(StarterPacks, NoneComesBeforeLevelFiveOrForAPlayerWhoHasPaidItsPrice)
{
    enterAtLevel(4);
    EXPECT_THAT(running(), IsEmpty());
    restart();
    // The payment of two dollars is all that sets this player apart from the one who gets the
    // offer at level five.
    enterAtLevel(5, R"({"coreData": {"transactions": [{"gameProductId": "p2", "dollarPrice": 2, "paymentDate": 1}]}})");
    EXPECT_THAT(running(), IsEmpty());
    EXPECT_FALSE(offer());
}

TEST_F(StarterPacks, BuyingTheFirstBringsTheLargerOneHalfADayLaterAndThenNoMore)
{
    // Starting from zero crystals makes the sums below exact: 100 from the first pack, then 300
    // more from the larger one.
    enterAtLevel(5, R"({"coreData": {"crystals": 0}})");
    store().refuses = PurchaseFailure::Cancelled;
    pay();
    ASSERT_TRUE(offer());
    EXPECT_EQ(crystals(), 0);

    store().refuses.reset();
    // Listening begins after the refused try, so the single SalePurchase line belongs to the
    // payment that went through, in spite of the double tap in pay().
    const auto events = ReportedEvents::listen();
    pay();
    EXPECT_FALSE(offer());
    EXPECT_EQ(crystals(), 100);
    EXPECT_THAT(icons(), IsEmpty());
    EXPECT_THAT(events->lines, Contains(AllOf(StartsWith("SalePurchase"), HasSubstr("p2:starterPack"))).Times(1));
    EXPECT_THAT(events->lines, Contains(StartsWith("Sale Purchase OfferID=NewStarterPack::p2:starterPack")));

    comeBackAfter(12 * hour - 60);
    EXPECT_THAT(running(), IsEmpty());
    comeBackAfter(60);
    EXPECT_THAT(running(), ElementsAre("SuperStarterPack"));
    EXPECT_THAT(goods(), ElementsAre("x800", "x300", "x250", "x3"));
    screenshot("super");

    comeBackAfter(9 * day); // Its last chance.
    pay();
    EXPECT_EQ(crystals(), 400);
    EXPECT_FALSE(offer());
    comeBackAfter(30 * day);
    EXPECT_THAT(running(), IsEmpty());
}

TEST_F(StarterPacks, TheLastChanceReturnsUntilThePlayerGivesItUpForGood)
{
    enterAtLevel(5);
    comeBackAfter(10 * day); // The pause between two starts is over, too.
    EXPECT_TRUE(shows("Last Chance"));
    screenshot("last chance");
    choose("CloseButton");
    // Staying leads back to the offer, so the sale goes on.
    choose("Stay");
    ASSERT_TRUE(offer());

    choose("CloseButton");
    logInAgain(); // The question goes down with its scene, which is no answer.
    wait(2);
    EXPECT_FALSE(offer());
    screenshot("icon");
    // The icon still opens the offer, which proves that the unanswered question did not end the
    // sale.
    choose("NewStarterPack/Button");
    choose("CloseButton");
    choose("Leave");
    EXPECT_FALSE(offer());
    EXPECT_THAT(icons(), IsEmpty());

    comeBackAfter(30 * day);
    EXPECT_THAT(running(), IsEmpty());
}

TEST_F(StarterPacks, TheUltimateDealComesAfterFiveDaysAndAWeekAfterItsEndAgain)
{
    // Both starter packs are marked as finished long ago, which leaves only the ultimate deal to
    // come.
    enterAtLevel(5, R"({"ongoingEvents": {"salesHistory": {"saleHistoryInfo": [
        {"saleId": "NewStarterPack", "timeSaleFinished": 1}, {"saleId": "SuperStarterPack", "timeSaleFinished": 1}]}}})");
    comeBackAfter(5 * day - 60);
    EXPECT_THAT(running(), IsEmpty());
    comeBackAfter(60);
    EXPECT_THAT(goods(), ElementsAre("x400", "x150", "x150", "x2"));
    EXPECT_TRUE(shows("4x"));
    screenshot("ultimate");

    comeBackAfter(3 * day);
    // After three days the deal is in its last chance, hence the question. The week of pause
    // counts from this Leave.
    choose("CloseButton");
    choose("Leave");
    comeBackAfter(7 * day - 60);
    EXPECT_THAT(running(), IsEmpty());
    comeBackAfter(60);
    EXPECT_THAT(running(), ElementsAre("UltimateValueDeal"));
}

}

}
