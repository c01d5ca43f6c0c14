/*
 * Tests the shop that sells crystals, opened by the player from the HUD or by routes that need
 * more crystals than there are. ensure() starts such a route with note() as its callback, and the
 * tests compare the yes or no collected in answers as well as the balances and the rows on offer.
 * buyPack() buys through the button, and goOn() waits for the result window and leaves it. The
 * last test stands apart and measures a price label.
 */
#include "backend/config/pricelist_manager.h"
#include "economy/rewards/ensure_enough_coins_route.h"
#include "economy/rewards/ensure_enough_crystals_route.h"
#include "economy/spare/buy_inner_product_route.h"
#include "economy/spare/crystals_price_label.h"
#include "shell/layouts/place.h"
#include "shop/crystals/crystals_market_pop_up.h"
#include "shop/market/market_test.h"

namespace quarrytide {

using namespace testing;

class CrystalsShop : public MarketTest {
public:
    static Ref<CrystalsMarketPopUp> shop() { return only<CrystalsMarketPopUp>(); }

    void ensure(int amount)
    {
        EnsureEnoughCrystalsRoute::ensureEnough(amount, {}, nullptr, note());
        wait(1);
    }
    void buyPack(size_t index)
    {
        doubleTap(shop()->instantiatedOffers[index]->currentButton->object());
        goOn();
    }
    void goOn()
    {
        waitForText("Continue");
        tap("ContinueButton");
        wait(6);
    }
};

TEST_F(CrystalsShop, OpensFromItsCounterAndStaysOpenAfterAPurchase)
{
    enterWith(2, 0, 50);
    tap("Crystals/Button");
    wait(1);
    EXPECT_THAT(rowIds(shop()),
        ElementsAre("crystals_2", "crystals_5", "crystals_10", "crystals_20", "crystals_50", "crystals_100"));
    EXPECT_EQ(textOf("crystals_5/Amount"), "x270");
    EXPECT_TRUE(shows("$4.99"));
    screenshot("packs");

    buyPack(0);
    EXPECT_EQ(crystals(), 150);
    EXPECT_THAT(rowIds(shop()), AllOf(SizeIs(5), Not(Contains("crystals_2")))); // The cheapest pack is sold once.
    close("CrystalsMarketPopUp");
    tap("Coins/Button");
    wait(1);
    EXPECT_EQ(market()->currentTab.value(), ItemsTabs::Banknotes);
}

TEST_F(CrystalsShop, CannotBeClosedWhileThePaidCrystalsAreOnTheirWay)
{
    enterWith(2, 0, 0);
    ensure(100);
    store().answersAfter = 1;
    tap(shop()->instantiatedOffers[0]->currentButton->object());
    wait(0.5);
    // Half a second after the tap the store has not answered yet. With the network held back, the
    // purchase then hangs between the store's answer and the delivery. The next tap goes to the
    // point of the button and so meets whatever covers it. Had it closed the shop, the caller
    // would have got false.
    holdBack(WorkKind::Network);
    wait(3);
    tap(Spot(find("CrystalsMarketPopUp")->find("CloseButton")).point);
    release(WorkKind::Network);
    goOn();
    EXPECT_THAT(answers, ElementsAre(true));
}

TEST_F(CrystalsShop, AnswersWhetherTheCrystalsSuffice)
{
    enterWith(2, 0, 100);
    ensure(100);
    EXPECT_FALSE(shop());
    ensure(101);
    close("CrystalsMarketPopUp");
    // One pack of 270 makes 370, too little for 1000, so that caller gets false. The second makes
    // 640 and answers the call for 500 with true.
    ensure(1000);
    buyPack(1);
    ensure(500);
    buyPack(1);
    EXPECT_FALSE(shop());
    EXPECT_EQ(crystals(), 640);
    EXPECT_THAT(answers, ElementsAre(true, false, false, true));
}

TEST_F(CrystalsShop, PassesToTheNewestCallerAndAnswersWhenItsSceneGoes)
{
    enterWith(2, 0, 0);
    ensure(10);
    // The second call takes over the open pop-up, and the first caller gets false at once.
    ensure(20);
    EXPECT_THAT(answers, ElementsAre(false));
    EXPECT_EQ(findAll("CrystalsMarketPopUp").size(), 1u);
    MergeWorldSceneBase::openCurrentScene();
    wait(8);
    EXPECT_THAT(answers, ElementsAre(false, false));
    ensure(10);
    EXPECT_TRUE(shop());
}

TEST_F(CrystalsShop, AndTheMarketAnswerNoWithoutAWorld)
{
    logIn();
    ensure(100'000);
    EnsureEnoughCoinsRoute::ensureEnough(100'000, {}, nullptr, note());
    EXPECT_THAT(answers, ElementsAre(false, false));
}

TEST_F(CrystalsShop, AndTheMarketSellNothingThatThePriceListLacks)
{
    expectError("Purchase is missing");
    enterWith(2, 0, 0);
    PricelistManager::Instance().setNewPriceList({});
    ensure(10);
    EXPECT_THAT(rowIds(shop()), IsEmpty());
    close("CrystalsMarketPopUp");

    openMarket(ItemsTabs::Bundles);
    EXPECT_EQ(buttonOf("shop_bundle_3"), "Out of stock");
    buyRow("shop_bundle_3");
    // The handler is called directly, past the state that the button shows.
    row("daily_deal_1_1")->currentButton->onClick();
    wait(2);
    EXPECT_THAT(backend.requests(createPayment), IsEmpty());
}

TEST_F(CrystalsShop, StandsInWhenAnInnerProductCostsTooMuch)
{
    enterWith(2, 0, 60);
    const InnerProduct product = *PricelistManager::Instance().priceList.getInnerPurchaseById("crystals2coins_1");
    BuyInnerProductRoute::startBuyInnerProductRoute(product, {}, nullptr, note());
    EXPECT_THAT(answers, IsEmpty());
    // 50 of the 60 crystals buy 435 coins. The 10 that are left do not pay for a second round, so
    // the crystals shop opens, and closing it gives up the purchase without taking anything.
    goOn();
    deliverActions();
    EXPECT_EQ(coins(), 435);
    EXPECT_EQ(crystals(), 10);

    BuyInnerProductRoute::startBuyInnerProductRoute(product, {.immediateTransaction = true}, nullptr, note());
    wait(1);
    close("CrystalsMarketPopUp");
    EXPECT_THAT(answers, ElementsAre(true, false));
    EXPECT_EQ(crystals(), 10);
}

TEST_F(CrystalsShop, APriceLabelKeepsItsCrystalBeforeTheDigits)
{
    logIn();
    const auto price = CrystalsPriceLabel::addTo(Place(scene()->object(), {-200, -40, 400, 80}));
    for (const int amount : {5, 12'500, 5}) {
        price->setPrice(amount);
        // Text and icon are placed by their centres, so half the width leads to the edge: a centre
        // at 20 and a printed width of 60 put the left edge at -10. Going from 5 to 12,500 and
        // back checks that the gap holds as the text grows and shrinks.
        const float textLeft =
            price->labelCrystal->object()->localPosition().x - price->labelCrystal->printedSize().x / 2;
        const float iconRight = price->iconCrystal->object()->localPosition().x + price->iconCrystal->rect().width / 2;
        EXPECT_GT(textLeft, iconRight) << amount;
        EXPECT_LT(textLeft, iconRight + 40) << amount;
    }
    price->setText("Free");
    price->setPrice(5);
    EXPECT_EQ(price->labelCrystal->text, "5");
}

}
