/*
 * Checks when sales may start, how long they run, what the player's record keeps of them and how
 * their icons behave. Most tests set the terms of a trial sale, let the manager start it and
 * compare the running sales or the icons. Sales are kept apart by world, "main" and "second" here,
 * and each world has its own runs and pauses. Tests of the rules only log in and open the sales by
 * hand, while tests of the icons enter the world.
 */
#include "shop/sales/sales_test.h"

#include "board/game/i_fly_bonus_controller.h"
#include "data/storage/key_value.h"
#include "engine/input/collider.h"
#include "engine/input/pointer.h"
#include "engine/ui/panel.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/table.h"
#include "features/fly_bonus/fly_bonus_renderer.h"
#include "features/workers/worker_feedback.h"
#include "shop/sales/base_sale_info.h"
#include "shop/sales/base_sales_route.h"
#include "shop/sales/sales_route.h"

namespace quarrytide {

namespace {

using namespace testing;

// A sale whose terms a test sets.
struct TrialSale : BaseSaleInfo {
    std::string id = "Trial", icon = "VipOffer";
    PaymentProductId product{"p7", "hero_boost_offer"};
    // Both are in milliseconds. An interval of zero lets the sale return without a pause.
    int64_t duration = TimeUtilsMS::hours(1), interval = 0;
    // Left as it is, the sale ends by its duration. A time set here takes precedence.
    BackendTime fixedEnd;
    // Without a value the payments of the player do not matter.
    std::optional<SaleLimit> limit;

    std::string getSaleId() const override { return id; }
    SaleType getSaleType() const override { return SaleType::Crown; }
    // Sells the same product in both worlds. The product is copied, so a change to it needs
    // another call.
    void initPurchaseId() override { currentProductId = {{"main", product}, {"second", product}}; }
    int64_t getDuration() const override { return duration; }
    int64_t getSameSaleInterval() const override { return interval; }
    BackendTime getFixedEndTime() const override { return fixedEnd; }
    std::optional<SaleLimit> saleLimits() const override { return limit; }
    std::string getSaleButtonPrefabId() const override { return icon; }
    void createPopUp(Ref<MergeWorldSceneBase>, Own<Sale>, CallbackVoid) override { }
    MiniRoute getCustomRoute() const override { return {}; }
    void resetSale() override { }
};

class Sales : public SalesTest {
public:
    TrialSale terms;

    // Replaces all registered sales by this one. The factory copies the terms at that moment, so
    // later changes to them reach neither it nor a sale that already runs, until the next call.
    Own<Sale> tryToStart(const std::string& tableId = "main")
    {
        sales().salesToRegister = {{terms.id, {[copy = terms] { return make<TrialSale>(copy); }}}};
        MiniRouteParams params;
        params.currentTableId = tableId;
        return sales().tryToStartSaleByType(SaleType::Crown, params);
    }

    // A log-in alone opens no world, so the sales of "main" are started by hand.
    void logInWithSales(const PlayerDescription& description = {})
    {
        logIn(description);
        sales().initSales("main");
    }
};

TEST_F(Sales, RunOnceInEachWorldAndPauseFromTheirPlannedEnd)
{
    logInWithSales();
    terms.interval = TimeUtilsMS::hours(2);
    const auto sale = tryToStart();
    // A sale that runs already is handed back instead of being started twice.
    EXPECT_EQ(tryToStart(), sale);
    // The planned end is stored under the id and the world: now plus one hour.
    EXPECT_EQ(KeyValue::readLong("sm.last_sale.Trial_main.end"), BackendTime::Now().asBackendTime() + 3'600'000);
    EXPECT_NE(tryToStart("second"), sale);

    // The id lacks the variation "hero_boost_offer", so it does not match and the sale goes on.
    sales().endSaleIfItIsActive({"p7"});
    EXPECT_THAT(running(), ElementsAre("Trial"));
    sales().finishActiveSale(sale);
    EXPECT_THAT(running(), IsEmpty());
    EXPECT_THAT(running("second"), ElementsAre("Trial"));

    // The sale was finished early, but its pause of two hours counts from the planned end after
    // one hour. It may therefore return after three hours, and not a second before.
    later(3 * hour - 1);
    EXPECT_FALSE(tryToStart());
    EXPECT_THAT(history().activeSales, IsEmpty()); // The other world's has expired.
    later(1);
    // Five milliseconds from now, so it is plain that the duration of an hour was not used.
    terms.fixedEnd = BackendTime::Now() + 5;
    EXPECT_EQ(tryToStart()->endTime, terms.fixedEnd);
    EXPECT_THAT(history().saleHistoryInfo, SizeIs(1));

    // Forgets the pauses too, or the sale could not start again at once.
    sales().resetAllSales();
    EXPECT_THAT(history().saleHistoryInfo, IsEmpty());
    EXPECT_TRUE(tryToStart());
}

TEST_F(Sales, KeepAwayFromPlayersWhoPayMuchOrHavePaidLately)
{
    logInWithSales();
    const SaleLimit small = SaleManager::smallSalesLimit();
    // A limit holds the dollars and then the hours since the last payment. Both bounds are
    // inclusive: 10 dollars and 72 hours pass, 11 dollars or 71 hours do not. A zero switches its
    // half off, so {0, 72} admits a player who has paid 50 dollars.
    const struct {
        SaleLimit limit;
        int dollars, hoursAgo;
        bool mayStart;
    } cases[] = {{small, 10, 72, true}, {small, 11, 72, false}, {small, 10, 71, false}, {{0, 72}, 50, 72, true},
        {{10, 0}, 10, 0, true}, {small, 0, 0, true}};
    for (const auto& [limit, dollars, hoursAgo, mayStart] : cases) {
        // The comparison serves as the number of payments: one, or none for zero dollars.
        player().coreData->transactions.assign(dollars > 0, {});
        for (PaymentBriefInfo& payment : player().coreData->transactions) {
            payment.dollarPrice = dollars;
            payment.paymentDate = BackendTime::Now() - TimeUtilsMS::hours(hoursAgo);
        }
        terms.limit = limit;
        EXPECT_EQ(sales().canStartSale(terms), mayStart) << dollars << " dollars, " << hoursAgo << " hours ago";
    }
}

TEST_F(Sales, ThatTheConsoleMarksSkipTheRulesOnce)
{
    logInWithSales();
    sales().testMarkSaleAsReady("SuperStarterPack");
    EXPECT_THAT(running(), ElementsAre("SuperStarterPack"));
    // The mark is used up by the first run, so the sale does not start once more after its end.
    sales().finishActiveSale(sales().getActiveSaleById("SuperStarterPack"));
    EXPECT_THAT(running(), IsEmpty());
}

TEST_F(Sales, ComeBackFromTheRecordWithoutUnknownDoubledOrUnsellableOnes)
{
    expectError("[Caught] Read Active Sales (Get PurchaseId) - null SuperStarterPack");
    // The entries stand for a sale that no longer exists, one that is listed twice, one without a
    // product and one with a variation of its own.
    logIn(R"({"ongoingEvents": {"salesHistory": {"activeSales": [
        {"saleId": "Retired", "productId": "p2"},
        {"saleId": "NewStarterPack", "endTime": 5},
        {"saleId": "NewStarterPack", "tableId": "main", "endTime": 6, "productId": "p2"},
        {"saleId": "SuperStarterPack", "tableId": "second"},
        {"saleId": "UltimateValueDeal", "productId": "p9", "childProductId": "old"}]}}})");
    EXPECT_THAT(running(), IsEmpty()); // No world has opened yet.

    sales().initSales("main");
    EXPECT_THAT(running(), ElementsAre("NewStarterPack", "UltimateValueDeal"));
    // The record names only "p2", and the sale adds the variation itself. The next one keeps the
    // "old" from its record.
    EXPECT_EQ(sales().getActiveSaleById("NewStarterPack")->info->getPurchaseId()->ToString(), "p2:starterPack");
    EXPECT_EQ(sales().getActiveSaleById("UltimateValueDeal")->info->getPurchaseId()->ToString(), "p9:old");
    deliverActions();
    // The record is cleaned as well: of its five entries the two running sales remain.
    EXPECT_THAT(history().activeSales, SizeIs(2));
}

TEST_F(Sales, ReadTheirGiftFromThePriceList)
{
    logIn();
    terms.product = {"p5", "super_starterPack"};
    // Copies the product into the entries of both worlds, so it has to follow the line above.
    terms.initPurchaseId();
    EXPECT_EQ(terms.getCrystalAmount(), 0); // It stands for no world yet.
    terms.currentTableId = "main";
    EXPECT_EQ(terms.getCrystalAmount(), 300);
    EXPECT_EQ(terms.getBanknotesAmount(), 800);
    EXPECT_EQ(terms.getEntityTypeAmount(EntityType::Energy), 250);
    EXPECT_EQ(terms.getEntityTypeAmount(EntityType::Experience), 0);

    terms.currentProductId["main"] = {"p7", "hero_boost_offer"};
    EXPECT_EQ(terms.getFirstItem()->mergeItemSerializationId, "tape-item:3"); // The last of two.
    // An unknown variation falls back to the product itself, with its 270 crystals. An unknown
    // product has no gift at all.
    terms.currentProductId["main"] = {"crystals_5", "unknown"};
    EXPECT_EQ(terms.getCrystalAmount(), 270);
    terms.currentProductId["main"] = {"unknown"};
    EXPECT_FALSE(terms.getSecondItem());
}

TEST_F(Sales, AreShownOnceInEachWorldUntilTheyEndThere)
{
    // The saver is the only memory between the calls, and the terms merely say which world is
    // meant.
    SaleShowSaver saver;
    const auto change = [&](const char* world, bool isShown) {
        terms.currentTableId = world;
        // Answers whether the state has changed. Clearing "second" lets it be shown again there,
        // while "main" stays marked as shown.
        return BaseSalesRoute::tryChangeShowedState(saver, terms, isShown);
    };
    EXPECT_TRUE(change("second", true));
    EXPECT_FALSE(change("second", true));
    EXPECT_TRUE(change("main", true));
    EXPECT_TRUE(change("second", false));
    EXPECT_TRUE(change("second", true));
    EXPECT_FALSE(change("main", true));
}

TEST_F(Sales, HaveIconsThatScrollJumpAndGoWithTheirTime)
{
    enterAtLevel(2);
    const auto start = [&](const std::string& id, int hours) {
        terms.id = terms.icon = id;
        terms.duration = TimeUtilsMS::hours(hours);
        return tryToStart();
    };
    // It ends the moment it starts and must not leave an icon.
    start("Instant", 0);
    start("VipOffer", 1);
    const auto second = start("NewStarterPack", 48);
    EXPECT_THAT(icons(), ElementsAre("VipOffer", "NewStarterPack"));
    // Two icons fit into the column, and the third brings the arrows.
    EXPECT_FALSE(find("Sales/Arrows"));
    start("SuperStarterPack", 24);
    EXPECT_TRUE(find("Sales/Arrows"));
    start("UltimateValueDeal", 72);
    wait(0.5);
    screenshot("four");
    scroll("VipOffer/Button", -9);
    wait(1);
    EXPECT_NEAR(find("Sales")->componentInChildren<ScrollView>()->dragAmount().y, 1, 0.01);
    // The icon must lie under the pointer itself, since an arrow or the edge of the window could
    // cover it after scrolling.
    const auto lowest = find("UltimateValueDeal/Button");
    EXPECT_EQ(Pointer::under(Spot(lowest).point), lowest);
    // The wheel has to work over an arrow too, not only over an icon.
    scroll(Spot(find("Sales/Arrows")->child(1)).point, 9);
    wait(1);
    EXPECT_NEAR(find("Sales")->componentInChildren<ScrollView>()->dragAmount().y, 0, 0.01);

    const auto face = find("VipOffer/Button/Picture");
    const auto isInTheAir = [&] { return face->localPosition().y > 8; };
    // The jump is periodic: none comes within the first 18 seconds, and one within the 12 after
    // them.
    EXPECT_FALSE(waitUntil(isInTheAir, 18));
    EXPECT_TRUE(waitUntil(isInTheAir, 12));

    // Only the sale of one hour is over by now. The others keep the order in which they were
    // started, whatever their durations.
    skip(hour);
    EXPECT_THAT(icons(), ElementsAre("NewStarterPack", "SuperStarterPack", "UltimateValueDeal"));
    sales().finishActiveSale(second);
    EXPECT_THAT(icons(), ElementsAre("SuperStarterPack", "UltimateValueDeal"));
    EXPECT_FALSE(find("Sales/Arrows"));
}

TEST_F(Sales, ShowWholeIconsWhereverAHandLeavesTheirColumn)
{
    enterAtLevel(2);
    terms.duration = TimeUtilsMS::hours(1);
    for (const char* id : {"VipOffer", "NewStarterPack", "SuperStarterPack", "UltimateValueDeal"}) {
        terms.id = terms.icon = id;
        tryToStart();
    }
    const auto window = find("Sales/Window")->component<Panel>();
    // Gives for each icon the share of its height that lies inside the window. An icon from -40 to
    // 60 in a window that begins at 0 yields 60 / 100 = 0.6. One wholly outside would come out
    // negative and is raised to zero.
    const auto shownShares = [&] {
        std::vector<float> shares;
        const Rect view = window->rect();
        for (const auto& icon : SceneTree::componentsInScenes<SaleIcon>()) {
            const Rect whole = boundsOfWidgets(*icon->object(), *window->object());
            const float top = std::min(whole.y + whole.height, view.y + view.height);
            shares.push_back(std::max(0.0f, top - std::max(whole.y, view.y)) / whole.height);
        }
        return shares;
    };
    EXPECT_THAT(shownShares(), Pointwise(FloatNear(0.01f), {1, 1, 0, 0}));
    const Vector2 icon = Spot("NewStarterPack/Button").point;
    // Drags in both directions from the same point of the screen. Wherever the hand lets go, the
    // column must settle with two whole icons and no part of another.
    for (const float way : {70.0f, -70.0f}) {
        drag(icon, icon + Vector2{0, way});
        wait(2);
        EXPECT_THAT(shownShares(), Each(AnyOf(FloatNear(0, 0.01f), FloatNear(1, 0.01f))));
        EXPECT_THAT(shownShares(), Contains(FloatNear(1, 0.01f)).Times(2));
    }
}

// Offers that listen to merges ask for that at each one.
TEST_F(Sales, KeepTheirIconsWhenAskedToRefreshThem)
{
    enterAtLevel(2);
    terms.id = terms.icon = "NewStarterPack";
    terms.duration = TimeUtilsMS::hours(48);
    tryToStart();
    const auto icon = only<SaleIcon>();
    SaleManager::updateSaleButtons();
    // The reference would be empty if the icon had been destroyed and made anew, even if the new
    // one looked the same.
    EXPECT_TRUE(icon);
    EXPECT_THAT(icons(), ElementsAre("NewStarterPack"));
}

TEST_F(Sales, AnOfferOfAWorkerTakesThePlaceOfTheComplaint)
{
    play({"a"});
    terms.id = "BonusWorkerOffer";
    const auto offer = tryToStart();
    // The sale is finished at the end of the first round, so the second sees the same refusal
    // without an offer.
    for (const bool isOffered : {true, false}) {
        WorkerFeedback::showRefusal(runner(), runner().getCell(first.point()));
        wait(0.3);
        EXPECT_EQ(shows("There are no available workers"), !isOffered);
        sales().finishActiveSale(offer);
    }
}

TEST_F(Sales, AFlyingOneAnswersTapsUntilItIsBoughtOrHasLeft)
{
    enterAtLevel(2);
    const auto logic = runner().getFlyBonusController(FlyBonusType::FlySale);
    std::string taps;
    logic->launchFlyBonus(FlySaleType::SuperEnergy, [&] { taps += 'a'; });
    // One of this type is flying already, so the second launch adds nothing and its callback is
    // dropped.
    logic->launchFlyBonus(FlySaleType::SuperEnergy, [&] { taps += 'b'; });
    ASSERT_THAT(logic->activeRenderers(), SizeIs(1));
    // Owning the view keeps it usable for the late click below, when the controller may have let
    // it go.
    const Own<FlyBonusRenderer> view = logic->activeRenderers().front().own();
    wait(1.5);
    EXPECT_NEAR(view->currentPosition().y, 0, 0.01); // It has sunk to its place.
    screenshot("flying");

    tapOnBoard(view->itemWidget->object()->componentInChildren<Collider>()->object());
    wait(1);
    logic->saleBought(FlySaleType::SuperEnergy);
    // A click that arrives after the purchase must not call back again, so the "a" of the real tap
    // stays alone.
    logic->clickedOnBonus(view);
    EXPECT_EQ(taps, "a");

    // The purchase does not bar the type for good: another may fly, and it leaves by itself if
    // nobody taps it.
    logic->launchFlyBonus(FlySaleType::SuperEnergy, [] { });
    EXPECT_THAT(logic->activeRenderers(), SizeIs(1));
    EXPECT_TRUE(waitUntil([&] { return logic->activeRenderers().empty(); }, 90));
}

}

}
