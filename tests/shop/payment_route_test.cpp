/*
 * Follows purchases for real money from the request to the windows, the analytics reports and the
 * crystals on the counter. The tests start a purchase as a task, act as the player while it waits,
 * and then check its result. Some work after a log-in without the world, with a store that answers
 * by itself, and others enter the world and tap through the store's sheet. Failures are arranged
 * beforehand in the backend, the store or the price list. Where the scene goes on afterwards, it
 * must no longer be blocked.
 */
#include "backend/player/api_pending_actions.h"
#include "economy/records/currency_actions.h"
#include "popups/offers/turn_off_ads_route.h"
#include "services/analytics/statistics2.h"
#include "shell/messages/purchase_pop_up.h"
#include "shop/payments/payments_manager.h"
#include "shop/payments/process_pending_payments_route.h"
#include "shop/purchase_test.h"
#include "shop/store/sheet_store.h"

namespace quarrytide {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

struct PaymentReports final : IStatisticsProvider {
    std::vector<std::string> heard;
    void logEvent(const std::string&, Parameters) override { }
    void logRealMoneyPaymentInitiated(const RealMoneyPayment& payment, Parameters) override { hear("begun", payment); }
    void logRealMoneyPaymentCancel(const RealMoneyPayment& payment, Parameters) override { hear("canceled", payment); }
    void logRealMoneyPayment(const RealMoneyPayment& payment, Parameters) override { hear("paid", payment); }
    // Joins stage, product and price into one line, such as "paid crystals_5 4.99USD", so that a
    // test can compare the whole sequence at once. The payment must carry a price.
    void hear(const std::string& stage, const RealMoneyPayment& payment)
    {
        heard.push_back(stage + ' ' + payment.productId + ' ' + payment.price->fullText());
    }
};

struct Buying : PurchaseTest {
    const Own<PaymentReports> reports = make<PaymentReports>();

    // The store is exchanged before the game starts, so that the game begins with it. The reports
    // are connected after the start and hear only what the test itself causes.
    void enterWithSheet()
    {
        Store::replaceWith(make<SheetStore>());
        enterAt(3, 0);
        Statistics2::addProvider(reports);
        wait(1);
    }
    void expectSceneIsFree()
    {
        EXPECT_TRUE(waitUntil([] { return !scene()->lockerRoutes->isRouteBlocked.value(); }));
        // One more crystal shows that the counter follows the record again. Tests that check the
        // balance afterwards have to count it in.
        ApiPendingActions::addAction(make<AddCrystalsAction>(1));
        wait(2);
        EXPECT_EQ(counter("Crystals"), std::to_string(crystals()));
    }
};

TEST_F(Buying, LeadsFromTheStoresSheetToCrystalsOnTheCounter)
{
    enterWithSheet();
    // Empties the list, so that the confirmation found further down belongs to this purchase.
    takeActions();
    const Task<bool> purchase = buy({"crystals_5"});
    waitForText("No real money is charged.");
    EXPECT_TRUE(shows("270 crystals"));
    EXPECT_TRUE(shows("$4.99"));
    screenshot("sheet");

    tap("Buy");
    waitForText("Purchase successfully completed!");
    screenshot("success");
    // The record has the 20 + 270 crystals as soon as the window opens, while the counter waits at
    // 20 for the player to continue.
    EXPECT_EQ(crystals(), 290);
    EXPECT_EQ(counter("Crystals"), "20");
    EXPECT_THAT(takeActions(), Contains("economics.transactions.confirm-transaction"));
    EXPECT_FALSE(purchase.done());

    tap("ContinueButton");
    // In each frame of the flight the counter must stay between the old and the new balance. The
    // limit of 600 frames keeps a purchase that hangs from stopping the tests.
    for (int frame = 0; frame < 600 && !purchase.done(); ++frame) {
        step();
        ASSERT_THAT(std::stoi(counter("Crystals")), testing::AllOf(testing::Ge(20), testing::Le(290)));
    }
    EXPECT_TRUE(purchase.result());
    EXPECT_THAT(reports->heard, ElementsAre("begun crystals_5 4.99USD", "paid crystals_5 4.99USD"));
    expectSceneIsFree();
}

TEST_F(Buying, GivesNothingWhenThePlayerCancels)
{
    enterWithSheet();
    // Only the window for success is switched off, so the one for failure still has to come.
    const Task<bool> purchase = buy(ProductId::superStarterPackId, false);
    waitForText("Special offer");
    tap("Cancel");
    waitForText("Purchase failed!");
    screenshot("failure");

    tap("ContinueButton");
    ASSERT_TRUE(purchase.done());
    EXPECT_FALSE(purchase.result());
    // Anything still waiting to be sent is delivered first, so that a late gift would show in the
    // balance.
    deliverActions();
    EXPECT_EQ(crystals(), 20);
    EXPECT_THAT(reports->heard, ElementsAre("begun p5 4.99USD", "canceled p5:super_starterPack 4.99USD"));
    expectSceneIsFree();
}

TEST_F(Buying, SpeaksTheLanguageThatThePlayerHasChosenSinceTheStart)
{
    enterWithSheet();
    const auto before = scene();
    for (const char* button : {"HUD/Settings/Button", "Language", "de"}) {
        tap(button);
        wait(1.2);
    }
    // The choice of a language replaces the scene. The old reference turns empty when that has
    // happened, and only then is the new scene waited for.
    ASSERT_TRUE(waitUntil([&] { return !before; }) && waitForScene());
    forget(buy(ProductId::superStarterPackId));
    waitForText("Sonderangebot");
}

TEST_F(Buying, AsksTheBackendForTheCallersOwnBundle)
{
    logIn();
    PaymentRoute::Params params(ProductId::InApps_Royal_Bundles[0],
        {RefererCategory::Market, TransactionBenefit::coinsBenefit(7), ""}, nullptr);
    params.showSuccessConfirmation = false;
    EXPECT_TRUE(finish(scene()->paymentRoute().buy(params)));

    // The comparison as text fixes the names and the order of the fields. The caller's seven coins
    // have to appear in the request as well as in the player's balance.
    EXPECT_EQ(backend.requests(createPayment).at(0).ToString(),
        R"({"paymentRequest":{"gameProductId":"p5","storeProductId":"p5","variationId":"royal_bundle_a",)"
        R"("benefit":{"coins":7,"category":null},"processingVersion":2}})");
    EXPECT_EQ(player().coreData->coins, 107);
    EXPECT_EQ(crystals(), 50);
}

TEST_F(Buying, RepairsOnceAndThenTellsOfTheLostConnection)
{
    logIn();
    // The purchase is tried again after one refusal, so two are needed to make it fail and one is
    // overcome further down.
    backend.fail(createPayment, FaultKind::Refuse, 2);
    const Task<bool> purchase = buy({"crystals_5"});
    waitForText("Error");
    // The store has only been initialized: without a payment created by the backend it is not
    // asked to sell anything.
    EXPECT_THAT(store().takeCalls(), ElementsAre("initialize"));
    tap("CloseButton");
    EXPECT_FALSE(finish(purchase));

    backend.fail(createPayment, FaultKind::Refuse, 1);
    EXPECT_TRUE(finish(buy({"crystals_5"}, false)));
}

// The new log-in ends the waiting purchase with a failure, and no window may be left over in the
// new scene.
TEST_F(Buying, EndsWithoutAWordWhenANewLogInBegins)
{
    logIn();
    const Task<bool> purchase = buy(ProductId::superStarterPackId);
    logInAgain();
    EXPECT_FALSE(finish(purchase));
    EXPECT_FALSE(scene()->isPopUpOpen.value());
}

TEST_F(Buying, StartsAStoreAgainThatWasNotReady)
{
    store().fails = StoreStartFailure::PurchasingUnavailable;
    logIn();
    const Task<bool> hopeless = buy({"crystals_5"});
    waitForText("Purchase failed!");
    EXPECT_TRUE(log.has("[OnlineTroubleshoot] Remaining issues: StoreLoaded "));
    tap("CloseButton");
    EXPECT_FALSE(finish(hopeless));

    // The store works from here on, but nobody starts it. The next purchase has to do that itself
    // before it can go on.
    store().fails.reset();
    EXPECT_TRUE(finish(buy({"crystals_5"}, false)));
    EXPECT_TRUE(log.has("[PaymentRoute] Troubleshooting finished isSuccess=True"));
    EXPECT_EQ(crystals(), 320);
}

TEST_F(Buying, ChargesNothingForWhatThePriceListLacks)
{
    for (const char* error :
        {"InApp price missing in price list", "Product id not found", "No confirmation for", "Purchase is missing"})
        expectError(error);
    // The list has a single product without variations, and it must be in place before the log-in.
    backend.local().configure(JSONObject(R"({"priceList": {"payments": [{"productId": "p10", "dollarPrice": 10}]}})"));
    logIn();
    EXPECT_EQ(ProductId::priceById("p10")->ToString(), "$9.99");
    // A price to show does not make a product sellable: this one has a price, and the purchase
    // below still fails.
    EXPECT_EQ(ProductId::priceById("starter_pack_6")->ToString(), "$5.99");
    EXPECT_FALSE(ProductId::priceById(ProductId::superStarterPackId));

    // The three fail in different ways: a product without a price, a variation that the list
    // lacks, and a product with a price but no entry.
    for (const PaymentProductId& id : {PaymentProductId{"p5"}, {"p10", "royal_bundle_b"}, {"starter_pack_6"}})
        EXPECT_FALSE(finish(buy(id))) << id.ToString();
    EXPECT_TRUE(log.has("Product id not found p10/royal_bundle_b"));
    EXPECT_THAT(backend.requests(createPayment), IsEmpty());
    EXPECT_THAT(store().takeCalls(), ElementsAre("initialize"));
}

TEST_F(Buying, ShowsPurchasesFromBeforeARestartOneAfterTheOther)
{
    logIn();
    payAndDie({"crystals_1", "crystals_5", "p5"});
    logIn();
    wait(11);
    // All three purchases are in the record, 50 + 50 + 270 + 250, although no window has shown
    // them and no confirmation has been sent.
    EXPECT_EQ(crystals(), 50 + 50 + 270 + 250);
    EXPECT_THAT(takeActions(), testing::Not(Contains("economics.transactions.confirm-transaction")));

    // The third purchase has no window of its own, which is why the loop below expects two.
    expectError("No confirmation for purchase=p5");
    ProcessPendingPaymentsRoute::inGameRoute(scene());
    for (int window = 0; window < 2; ++window) {
        waitForText("Purchase success!");
        // The second window may not open before the first has been closed.
        ASSERT_EQ(findAll("ContinueButton").size(), 1u);
        if (window == 0) screenshot("restored");
        tap("ContinueButton");
    }
    wait(2);
    EXPECT_FALSE(find("ContinueButton"));
    EXPECT_FALSE(PaymentsManager::Instance().hasUndisplayedPayments());
    EXPECT_FALSE(scene()->lockerRoutes->isRouteBlocked.value());
}

TEST_F(Buying, GreetsThePlayerWithAPurchaseFromBeforeARestart)
{
    logIn();
    payAndDie({"crystals_5"});
    enterWorld();
    waitForText("Purchase success!");
    tap("ContinueButton");
    expectSceneIsFree();
    // 50 + 270, and the one crystal that expectSceneIsFree has added.
    EXPECT_EQ(crystals(), 321);
}

TEST_F(Buying, ClosesTheResultWindowOnceAtASecondTapDuringTheFlight)
{
    enterAt(3, 0);
    TransactionBenefit bundle = TransactionBenefit::mergeItemBenefit("special-chest", 1, 3, "main");
    bundle.crystals = 15;
    int continued = 0;
    PurchasePopUp::createPopUp(scene(), {.info = {.transactionBenefit = bundle}},
        [&](Ref<PurchasePopUp> popUp) { popUp->signalContinueClick.AddListener(popUp, [&] { ++continued; }); });
    waitForText("Purchase success!");
    screenshot("two-prizes");

    tap("ContinueButton");
    // The first tap starts the flight of the prizes and does not continue yet. The second cuts it
    // short, and the end of the flight must not signal again.
    EXPECT_EQ(continued, 0);
    tap("ContinueButton");
    EXPECT_EQ(continued, 1);
    wait(5);
    EXPECT_EQ(continued, 1);
    expectSceneIsFree();
}

TEST_F(Buying, RemovesAdsOnlyWhereThereAreAny)
{
    logIn();
    // Without ads to remove the route ends at once and shows nothing.
    EXPECT_TRUE(TurnOffAdsRoute::startRoute().done());

    TurnOffAdsRoute::productId() = {"crystals_2"};
    const Task<bool> offer = TurnOffAdsRoute::showPopUp();
    waitForText("Remove Ads!");
    EXPECT_EQ(textOf("BuyButton"), "$1.99");
    EXPECT_TRUE(shows("100"));
    screenshot("offer");

    // A refused payment leaves the offer open for another try. Only the second round pays and ends
    // it, which brings 50 + 100 crystals.
    for (const bool pays : {false, true}) {
        EXPECT_FALSE(offer.done());
        store().refuses = pays ? std::nullopt : std::optional(PurchaseFailure::Unknown);
        tap("BuyButton");
        waitForText(pays ? "Purchase success!" : "Purchase failed!");
        tap("ContinueButton");
        wait(2);
    }
    EXPECT_TRUE(offer.done());
    EXPECT_EQ(crystals(), 150);
}

}
}
