/*
 * Checks the offers that start from something the player does, such as a merge, an empty energy
 * bar or a lack of workers. Two tables drive most of it: one lists for each offer a grid and a
 * trigger that start it, the other lists cases that fall just short. A trigger is a member
 * function that takes the number of the try, so one test body can serve all offers. The remaining
 * tests cover prices, the scrolled icon column and the weekend clock. The clock and the tournament
 * must be set before enter(), which starts the game.
 */
#include "shop/sales/sales_test.h"

#include "board/model/items_list.h"
#include "board/tables/i_merge_table_controller.h"
#include "engine/ui/scroll_view.h"
#include "features/delivery/object_delivery_controller.h"
#include "features/fly_bonus/fly_bonus_widget.h"
#include "kit/table_controllers.h"
#include "shop/offers/themed_offer_pop_up.h"
#include "shop/payments/payments_manager.h"
#include "shop/piggy_bank/piggy_event_pop_up.h"
#include "shop/sales/sale.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class ThemedOffers : public SalesTest {
public:
    ThemedOffers()
    {
        // Marks a factory as finished building. The table of near misses reuses it for its lower
        // piece.
        const auto built = [](MergeCellContent& content) { content.tag = MergeCellContentTag::ConstructionDone; };
        legend['d'] = {"doctor-hero:0"};
        legend['1'] = {"strawberry-crops:4"}; // An order counts only the crops that the player knows.
        legend['2'] = {"carrot-crops:4"};
        legend['3'] = {"apple-crops:4"};
        legend['M'] = {"mayor-hero:1"};
        legend['k'] = {"chicken-animal-factory:3", built};
        // The clock is read when the cell is prepared, not in this constructor, which runs before
        // a test calls setTime. With an hour left, the building is still going on when the workers
        // run out.
        legend['U'] = {"pig-animal-factory:5", [](MergeCellContent& content) {
                           content.tag = MergeCellContentTag::ConstructionInProgress;
                           content.lastItemRespawn = BackendTime::Now() + 60 * minute;
                       }};
    }

    void enter(const std::string& saleId, const Grid& grid)
    {
        // Only the named sale can start, so no other offer can answer the trigger in its place.
        withSales = {saleId};
        level = 30;
        play(grid, R"({"launch": 5, "profile": {"nickname": "Robin"}})");
        wait(1);
        deliverActions();
    }

    static Ref<ThemedOfferPopUp> offer() { return only<ThemedOfferPopUp>(); }

    // Each grid has two rows of equal things, for two tries of the trigger.
    void merge(int row)
    {
        // Drags the first thing of the row onto the third. With the second beside it, that makes
        // three of a kind.
        dragCell({0, row}, {2, row});
        wait(2);
    }

    // On whichever island is open.
    void announceMerge()
    {
        // Reports a merge without moving anything, for islands or grids that hold no three equal
        // things. The first filled cell stands for the result.
        std::vector<Own<MergeCell>> merged;
        for (const auto& [point, cell] : runner().table->cells)
            if (cell->content() && merged.empty()) merged.push_back(cell);
        runner().mergeMechanics->onMoveMade(MergeMoveResult::createForNewItems(MoveType::CellMerge, merged));
        wait(2);
    }

    void runOutOfEnergy(int)
    {
        // With all energy spent, the work cannot start and a pop-up comes up instead. Closing that
        // one is what lets the offer appear. The parameter is unused and only fits the type of a
        // trigger.
        runner().getController<IEnergyController>()->useEnergy(energy(), nullptr);
        startWork(first);
        wait(1.5);
        choose("CloseButton");
    }

    void catchFlyingOffer(int)
    {
        runOutOfEnergy(0);
        // The balloon may be missing on the second try, when the offer has been bought, and then
        // there is nothing to tap.
        if (const auto balloon = only<FlyBonusWidget>()) tapOnBoard(balloon->object());
        wait(1.5);
    }

    void runOutOfWorkers(int)
    {
        // Counts from the workers already busy, so the second try does not start the same work
        // again. With none busy it asks for work at columns 0, 2 and 4, with two busy only at
        // column 4.
        for (int column = busyWorkers(); column < 3; ++column) startWork({2 * column, 4});
        wait(1.5);
    }

    // The tournament counts points from its third hour on.
    void mergeInTournament(int row)
    {
        // Only the first try has to wait for the points to count. The second follows a restart and
        // finds the tournament already that far.
        if (row == 0) comeBackAfter(3 * hour);
        // Pop-ups of the new start would catch the drag. The limit of three keeps the loop from
        // running on if one does not close.
        for (int popUps = 0; popUps < 3 && only<PopUp>(); ++popUps) choose("CloseButton");
        merge(row);
    }

    static int crystalsAndParcelledItems()
    {
        // Bought crystals arrive at once and bought items in parcels, so one sum covers both.
        // Energy and coins are not in it: EnergyFlash shows x300 x3 but adds only 3.
        int count = crystals();
        for (const auto& parcel : tableOf("main")->objectDeliveryController()->objectsDelivery()->objectDeliveryInfo)
            count += static_cast<int>(parcel->deliveryItems.size());
        return count;
    }

    static std::string amounts()
    {
        std::string all;
        for (const auto& label : findAll("Tile/Amount"))
            all += (all.empty() ? "" : " ") + label->component<Label>()->text;
        return all;
    }
};

// One offer with what starts it and what it must bring. The trigger is called with 0 before the
// purchase and with 1 after the restart, and picks its row of the grid by that number.
struct OfferCase {
    const char* saleId;
    BoardTest::Grid grid;
    void (ThemedOffers::*trigger)(int attempt);
    // A timed offer has an icon with a countdown, the others have none.
    bool isTimed;
    const char* amounts;
    int crystalsAndItems;
};

class EachThemedOffer : public ThemedOffers, public testing::WithParamInterface<OfferCase> { };

TEST_P(EachThemedOffer, StartsWithItsTriggerIsBoughtAndStaysAwayAfterARestart)
{
    const OfferCase& row = GetParam();
    // Compares the text, as two plain char pointers would compare by address.
    withTournament = row.saleId == std::string("WeekendTournament");
    setTime({2024, 5, withTournament ? 18 : 19, 10}); // A Saturday or a Sunday.
    enter(row.saleId, row.grid);
    (this->*row.trigger)(0);
    ASSERT_TRUE(offer());
    screenshot("open");
    EXPECT_EQ(amounts(), row.amounts);
    EXPECT_EQ(icons().size(), row.isTimed ? 1u : 0u);

    // Counted after the trigger, so that whatever the merge itself brings is not taken for a part
    // of the purchase.
    const int before = crystalsAndParcelledItems();
    pay();
    EXPECT_FALSE(offer());
    EXPECT_EQ(crystalsAndParcelledItems(), before + row.crystalsAndItems);
    EXPECT_THAT(icons(), IsEmpty());

    // The restart shows that the purchase was saved, and the second try that the same trigger no
    // longer brings the offer.
    comeBackAfter(60);
    (this->*row.trigger)(1);
    EXPECT_FALSE(offer());
    EXPECT_THAT(running(), IsEmpty());
}

// clang-format off
INSTANTIATE_TEST_SUITE_P(, EachThemedOffer, testing::Values(
    OfferCase{"HeroBoost", {"ddd", "ddd"}, &ThemedOffers::merge, true, "x7 x4", 11},
    OfferCase{"EnergyFlash", {"S"}, &ThemedOffers::runOutOfEnergy, true, "x300 x3", 3},
    OfferCase{"HarvestSeason", {"aaa.M", "xxx", "", "e123"}, &ThemedOffers::merge, true, "x180 x45 x3", 48},
    OfferCase{"SuperEnergyOffer", {"S"}, &ThemedOffers::catchFlyingOffer, false, "x600", 0},
    OfferCase{"BonusWorkerOffer", {"", "", "", "", "B.B.B"}, &ThemedOffers::runOutOfWorkers, false, "x8", 8},
    OfferCase{"Crown", {"aaa", "xxx", "", "", "B.B"}, &ThemedOffers::merge, true, "x15", 15},
    OfferCase{"SpecialMergeOffer", {"kkk", "", "kkk"}, &ThemedOffers::merge, false, "x2 x25", 27},
    OfferCase{"WorkerRush", {"U", "", "", "", "B.B.B"}, &ThemedOffers::runOutOfWorkers, true, "x3 x2", 5},
    OfferCase{"HappyWeekend", {"aaa", "xxx"}, &ThemedOffers::merge, true, "x250 x125 x750", 125},
    OfferCase{"WeekendTournament", {"aaa", "xxx"}, &ThemedOffers::mergeInTournament, true, "x150 50 Minutes x1", 151}),
    [](const auto& info) { return info.param.saleId; });
// clang-format on

TEST_F(ThemedOffers, TheBonusWorkerComesInPlaceOfTheNoticeThatNoWorkerIsFree)
{
    enter("BonusWorkerOffer", {"", "", "", "", "B.B.B"});
    // The first lack of workers brings the offer and no notice, the second the notice and no
    // offer.
    for (const bool isOffered : {true, false}) {
        for (int column = busyWorkers(); column < 3; ++column) startWork({2 * column, 4});
        wait(0.3);
        EXPECT_EQ(shows("There are no available workers"), !isOffered);
        wait(1.5);
        ASSERT_EQ(static_cast<bool>(offer()), isOffered);
        if (isOffered) choose("CloseButton");
    }
}

TEST_F(ThemedOffers, ATimedOneShowsOnceARunAndSurvivesARefusedPayment)
{
    // The same hero under another letter, for the second merge in row 2.
    legend['o'] = {"doctor-hero:0"};
    enter("HeroBoost", {"ddd", "", "ooo"});
    merge(0);
    store().refuses = PurchaseFailure::Cancelled;
    pay();
    ASSERT_TRUE(offer());
    store().refuses.reset();
    choose("CloseButton");
    // The sale still runs, but it has shown itself once and must not do so again before the next
    // start.
    merge(2);
    EXPECT_FALSE(offer());

    comeBackAfter(23 * hour);
    ASSERT_TRUE(offer());
    choose("CloseButton");
    // The second tap must not open a second offer: a single CloseButton below has to leave none.
    doubleTap("HeroBoostOffer/Button");
    wait(1.5);
    ASSERT_TRUE(offer());
    choose("CloseButton");
    EXPECT_FALSE(offer());
    // 23 hours and one more use up the day that the offer lasts.
    comeBackAfter(hour);
    EXPECT_THAT(running(), IsEmpty());
}

TEST_F(ThemedOffers, LeaveTheirColumnWhereThePlayerHasScrolledIt)
{
    enter("SpecialMergeOffer", {"kkk", "", "kkk"});
    // Starts a sale directly in the given world, without its trigger, to end after so many
    // minutes.
    const auto start = [](const char* id, const char* world, int minutes) {
        const auto info = sales().getSaleInfoById(id);
        info->currentTableId = world;
        return sales().startNewSale(info, BackendTime::Now() + minutes * minute);
    };
    for (const char* id : {"HeroBoost", "EnergyFlash", "Crown"}) start(id, "main", 60);
    // Ends within the skip of 60 seconds below, and then turns into its last chance while the
    // column stays on the screen.
    start("NewStarterPack", "main", 1);
    const auto elsewhere = start("HeroBoost", "second", 60);
    wait(0.5);
    scroll("HeroBoostOffer/Button", -9);
    wait(1);
    const auto expectScrolled = [](const char* after) {
        // A value of 1 is the far end of the column. Rebuilding the icons at the start or end of a
        // sale must not throw it back.
        EXPECT_NEAR(find("Sales")->componentInChildren<ScrollView>()->dragAmount().y, 1, 0.01) << after;
    };
    expectScrolled("the wheel");

    merge(0);
    ASSERT_TRUE(offer());
    expectScrolled("the start of an offer without an icon");
    choose("CloseButton");
    merge(2);
    expectScrolled("that offer's end");
    sales().finishActiveSale(elsewhere);
    expectScrolled("the end of an offer in the other world");
    skip(60);
    EXPECT_TRUE(shows("Last Chance"));
    expectScrolled("the end of a countdown");
}

// A case that misses one condition of its offer, named after what is missing.
struct NearMiss {
    const char* name;
    const char* saleId;
    BoardTest::Grid grid;
    void (ThemedOffers::*trigger)(int attempt);
};

class NoThemedOffer : public ThemedOffers, public testing::WithParamInterface<NearMiss> { };

TEST_P(NoThemedOffer, Starts)
{
    const NearMiss& row = GetParam();
    // Pieces one step away from those that count: a hero of level 1 instead of 0, and a factory of
    // level 2 instead of 3.
    legend['D'] = {"doctor-hero:1"};
    legend['K'] = {"chicken-animal-factory:2", legend['k'].prepare};
    legend['H'] = {"bonus-worker:0"};
    // The weekend offer ends on Sunday at 14:00, so this is the first moment at which it may no
    // longer start.
    setTime({2024, 5, 19, 14}); // A Sunday.
    enter(row.saleId, row.grid);
    (this->*row.trigger)(0);
    // Asks the history rather than the screen, which also catches a sale that started without
    // showing itself.
    EXPECT_FALSE(SaleManager::getSaleHistoryInfo(row.saleId));
}

// clang-format off
INSTANTIATE_TEST_SUITE_P(, NoThemedOffer, testing::Values(
    NearMiss{"OneMergeFromAHero", "HeroBoost", {"DDD"}, &ThemedOffers::merge},
    NearMiss{"WithoutAHeroWhoLacksCrops", "HarvestSeason", {"aaa"}, &ThemedOffers::merge},
    NearMiss{"WithOneHighItem", "Crown", {"aaa", "", "", "", "B"}, &ThemedOffers::merge},
    NearMiss{"ForALowPieceOfAFactory", "SpecialMergeOffer", {"KKK"}, &ThemedOffers::merge},
    NearMiss{"WhileABonusWorkerWaits", "WorkerRush", {"U...H", "", "", "", "B.B.B"}, &ThemedOffers::runOutOfWorkers},
    NearMiss{"AfterSundayAtTwo", "HappyWeekend", {"aaa"}, &ThemedOffers::merge},
    NearMiss{"WithoutATournament", "WeekendTournament", {"aaa"}, &ThemedOffers::merge}),
    [](const auto& info) { return info.param.name; });
// clang-format on

TEST_F(ThemedOffers, ThePriceFollowsThePlayersPayments)
{
    enter("", {"a"});
    struct Row {
        const char* saleId;
        std::vector<int> payments; // In dollars.
        const char* product;
    };
    // clang-format off
    const Row rows[] = {
        {"HeroBoost", {6}, "hero_boost_offer"},
        {"HeroBoost", {6, 7}, "hero_boost_offer_p15"},
        {"HeroBoost", {14, 15}, "hero_boost_offer_p20"},
        {"HarvestSeason", {}, "harvest_season_offer"},
        {"HarvestSeason", {3, 4}, "harvest_season_offer_p5"},
        {"HarvestSeason", {4}, "harvest_season_offer_p10"},
        {"HarvestSeason", {10}, "harvest_season_offer_p15"},
        {"HarvestSeason", {15}, "harvest_season_offer"},
        {"WorkerRush", {}, "worker_rush_offer"},
        {"WorkerRush", {6}, "worker_rush_offer_p7"},
        {"WorkerRush", {6, 7}, "worker_rush_offer_p12"},
        {"SuperEnergyOffer", {4}, "super_energy_p6"},
        {"HappyWeekend", {20}, "happy_weekend_offer_p50"},
        {"WeekendTournament", {9}, "weekend_tournament_offer_p15"},
    };
    // clang-format on
    for (const Row& row : rows) {
        // Each row stands for a player of its own, so the payments of the row before have to go.
        player().coreData->transactions.clear();
        for (const int dollars : row.payments) player().coreData->transactions.emplace_back().dollarPrice = dollars;
        const auto info = sales().getSaleInfoById(row.saleId);
        // The world must be set before initPurchaseId, as it becomes the ending of the product,
        // here _second.
        info->currentTableId = "second";
        info->initPurchaseId();
        EXPECT_EQ(info->getPurchaseId()->childProductId, row.product + std::string("_second"));
    }
}

TEST_F(ThemedOffers, TheSpecialMergeIsPricedByTheItemsWorth)
{
    enter("", {"a"});
    // The values sit on the borders: 42.85 is still p5_1 and 42.86 already p5_2, while 3825 is the
    // last with a product. Above it there is neither product nor discount, which the format turns
    // into a blank and 0.
    for (const auto& [rarity, expected] : {std::pair(42.85f, "special_merge_p5_1 30"),
             {42.86f, "special_merge_p5_2 30"}, {100.1f, "special_merge_p10 30"}, {615.0f, "special_merge_p40 40"},
             {3825.0f, "special_merge_p60 60"}, {3825.1f, " 0"}}) {
        const MergeItem item{.rarity = rarity};
        const auto info = sales().getSaleInfoById("SpecialMergeOffer");
        info->currentTableId = "main";
        info->saleItem = &item;
        const auto product = info->getPurchaseId();
        EXPECT_EQ(fmt::format("{} {}", product ? *product->childProductId : "", info->getDiscountAmount()), expected);
    }
}

TEST_F(ThemedOffers, TheHappyWeekendKeepsToTheDevicesClock)
{
    // The zone differs from UTC, so a start or an end reckoned in UTC would miss the hours
    // expected here.
    setTimeZone("America/New_York");
    setTime({2024, 5, 18, 7, 58});
    enter("HappyWeekend", {"aaa", "xxx"});
    merge(0);
    EXPECT_THAT(running(), IsEmpty());
    // Two minutes carry 7:58 on to 8:00 on Saturday, when the offer may start.
    later(120);
    merge(1);
    ASSERT_TRUE(offer());
    const LocalTime end = sales().getActiveSaleById("HappyWeekend")->endTime.toDeviceDate();
    EXPECT_EQ(fmt::format("{} {}:{:02}", end.day, end.hour, end.minute), "19 14:00");
    EXPECT_THAT(icons(), ElementsAre("HappyWeekendOffer"));
}

TEST_F(ThemedOffers, TheHappyWeekendThatIsBoughtOnSaturdayComesAgainOnSunday)
{
    setTime({2024, 5, 18, 10}); // A Saturday.
    enter("HappyWeekend", {"aaa", "xxx"});
    merge(0);
    pay();
    ASSERT_THAT(running(), IsEmpty());
    // Sunday at ten is still before the end at 14:00, and the purchase of Saturday must not count
    // for the new day.
    skip(day);
    merge(1);
    EXPECT_TRUE(offer());
}

TEST_F(ThemedOffers, TheHappyWeekendShowsItselfOnBothIslandsAlsoInAGameThatStaysOpen)
{
    setTime({2024, 5, 18, 10}); // A Saturday.
    // One thing alone cannot be merged, so this test announces its merges.
    enter("HappyWeekend", {"a"});
    const auto expectOffer = [this](const char* when) {
        if (only<PiggyEventPopUp>()) choose("CloseButton"); // One begins in between.
        ASSERT_TRUE(offer()) << when;
        EXPECT_THAT(icons(), ElementsAre("HappyWeekendOffer")) << when;
        choose("CloseButton");
    };
    travelTo<SecondLevelScene>();
    announceMerge();
    expectOffer("on the second island");
    travelTo<ChooseLevelScene>();
    wait(1);
    // No merge is announced here: once started on one island, the offer shows itself on the other
    // by the visit alone.
    expectOffer("on the main island");

    for (const char* week : {"a week later", "two weeks later"}) {
        // The game is not restarted, so the old offer has to go and the new one has to come while
        // it runs.
        skip(7 * day);
        EXPECT_THAT(icons(), IsEmpty());
        announceMerge();
        expectOffer(week);
    }
    travelTo<SecondLevelScene>();
    wait(1);
    expectOffer("on the second island, after a week without a visit");
}

}
}
