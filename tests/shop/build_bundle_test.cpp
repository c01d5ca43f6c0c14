/*
 * Follows the royal bundle from its offer to the parcel that delivers it: the price by past
 * purchases, the discount, the list of chests, the choice for two slots and the payment. The
 * helpers work on the manager singleton, so a test can change its offer in place and read the
 * cells built from it. Tests of the rules call the manager directly, while those of the windows
 * enter the game at a level and tap their way through. A test that replaces the catalogue must
 * then call createChestList or open the choice, since cells() reads what was built earlier.
 */
#include "board/model/items_list.h"
#include "board/model/merge_item.h"
#include "economy/rewards/balances_manager.h"
#include "features/records/objects_delivery.h"
#include "popups/market/market_pop_up.h"
#include "popups/market/market_route.h"
#include "shell/startup/loading_scene.h"
#include "shell/widgets/candy_button.h"
#include "shop/build_bundle/build_bundle_main_pop_up_route.h"
#include "shop/build_bundle/build_bundle_one_chest_row.h"
#include "shop/build_bundle/bundle_chest_chosen_pop_up_route.h"
#include "shop/build_bundle/royal_bundle_one_row.h"
#include "shop/purchase_test.h"
#include "world/composition/second_level_scene.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct RoyalBundle : PurchaseTest {
    int callbacks = 0;

    static BuildBundleManager& manager() { return BuildBundleManager::Instance(); }
    static BuildBundleOfferInfo& info() { return *manager().bundleOffer->info; }
    // Null while no choice is open, which the tests use to see that it has closed.
    static Ref<BundleChestChosenPopUp> choice() { return only<BundleChestChosenPopUp>(); }
    static int bought() { return BuildBundleManager::getPurchaseQuantitySubject().value(); }

    // Replaces the catalogue's chests. The groups are real ones, and their levels get these rarities.
    static void offerChests(const std::vector<std::pair<std::string, std::vector<float>>>& groups)
    {
        // The chests of earlier calls go too, so a test can replace the catalogue more than once.
        info().buildBundleChestList.clear();
        for (const auto& [groupId, rarities] : groups)
            for (int level = 0; const float rarity : rarities) {
                // The place of a rarity is its level, counted from 0: {16, 40, 70} for wood-chest
                // gives 16 to wood-chest:0, 40 to wood-chest:1 and 70 to wood-chest:2.
                const MergeItem* item = ItemListBuilder::getItem(groupId, level++);
                info().buildBundleChestList.push_back({0, item, rarity, groupId, item->serializeId()});
            }
    }
    // Writes a cell as its copies and its chest, such as "3 x wood-chest:1". A cell without copies
    // still shows, as "0 x".
    static std::vector<std::string> cells()
    {
        std::vector<std::string> texts;
        for (const auto& cell : manager().chestsCells)
            texts.push_back(std::to_string(cell->amount) + " x " + cell->chest.mergeItemSerializationId);
        return texts;
    }

    void openBundlesTab()
    {
        MarketRoute::startRoute({RefererCategory::Market}, ItemsTabs::Bundles, nullptr, {}, false);
        wait(1.5);
    }
    void openChoice()
    {
        BundleChestChosenPopUpRoute::startRoute(scene(), world()->manager, &manager(), [this] { ++callbacks; }, {});
        wait(1.5);
    }
    void pick(size_t row)
    {
        tap(choice()->chestsForChoose.at(row)->chestButton->object());
        wait(0.5);
    }
    void tapAndWait(const Spot& spot)
    {
        tap(spot);
        wait(1.5);
    }
    // An empty slot has no cell to ask, so it counts as 0 copies.
    static int copiesIn(const BuildBundleSlotInfo& slot) { return slot.chosenChest() ? slot.chosenChest()->amount : 0; }
};

TEST_F(RoyalBundle, ItsPriceFollowsTheAveragePurchase)
{
    logIn();
    // The purchases pile up from call to call, so the order of the calls matters. The averages are
    // 5, then (5 + 4) / 2 = 4.5, then 29 / 3 or about 9.7, and at last 129 / 4 = 32.25.
    const auto expectOfferAfter = [&](const char* purchase, const PaymentProductId& product, int crystals) {
        if (purchase) finish(buy({purchase}, false));
        manager().updateBundleOffer();
        EXPECT_EQ(info().paymentProductId, product) << product.ToString();
        EXPECT_EQ(info().crystalsAmount, crystals);
    };
    expectOfferAfter(nullptr, {"p5", "royal_bundle_a"}, 100);
    expectOfferAfter("p5", {"p10", "royal_bundle_b"}, 200);
    expectOfferAfter("p4", {"p5", "royal_bundle_a"}, 100); // 4.5 rounds to 4.
    expectOfferAfter("p20", {"p20", "royal_bundle_c"}, 400);
    expectOfferAfter("p100", {"p50", "royal_bundle_d"}, 1000);
    EXPECT_EQ(info().getPayerGroupByPaymentsSum(5000)->ToString(), "20+");
}

TEST_F(RoyalBundle, TheDiscountShrinksWithEachPurchase)
{
    logIn();
    EXPECT_FLOAT_EQ(manager().bundleOffer->slotBaseMaxRarity, 112.5f);
    // The place in the list is the number of bundles bought before: 30% off for the first two, 10%
    // for the next two, nothing for the fifth and sixth.
    for (const float discount : {0.3f, 0.3f, 0.1f, 0.1f, 0.0f, 0.0f}) {
        EXPECT_EQ(info().discount.value(), discount) << bought();
        BalancesManager::Instance().addToBalance("build_bundle_purchase_count", 1);
        step(2);
    }
}

TEST_F(RoyalBundle, EachKindOfChestIsOfferedAtOneLevel)
{
    logIn();
    // The real catalogue has to be checked here, as offerChests replaces it below.
    for (const BuildBundleChest& chest : info().buildBundleChestList) {
        EXPECT_GT(chest.rarity, 0) << chest.mergeItemSerializationId;
        EXPECT_THAT(chest.groupId, testing::Not(testing::AnyOf("wood-chest-tutorial", "beehive-chest")));
    }

    // With a base of 100 a slot may spend 100 + 50 = 150, or 200 less what the other slot uses
    // when that is more. A use of 30 leaves 170, while 120 would leave 80, so 150 stands.
    manager().bundleOffer->slotBaseMaxRarity = 100;
    EXPECT_EQ(manager().getAllowedRarity(0), 150);
    EXPECT_EQ(manager().getAllowedRarity(30), 170);
    EXPECT_EQ(manager().getAllowedRarity(120), 150);

    offerChests({
        {"wood-chest", {16, 40, 70}}, // 9 copies are too many, and 30 left over bring no fourth.
        {"brick-chest", {70}}, // 10 left over bring a third.
        {"bamboo-chest", {16, 18, 22}}, {"glass-chest", {200, 300}},
        {"hay-chest", {16, 18}}, // The last chest of all never stands in.
    });
    // The budget is 150. Wood passes over 9 copies at 16 and takes 3 at 40. Bamboo passes over its
    // first two levels and takes 6 at 22. Glass is too dear at both levels and stays as a cell
    // without copies.
    manager().createChestList(0, "main");
    const auto offered =
        ElementsAre("3 x wood-chest:1", "3 x brick-chest:0", "6 x bamboo-chest:2", "0 x glass-chest:1");
    EXPECT_THAT(cells(), offered);
    // Row 3 is the glass chest without copies, and row 4 lies past the four cells. Neither can be
    // chosen.
    EXPECT_FALSE(manager().chooseChestForSlot(3));
    EXPECT_FALSE(manager().chooseChestForSlot(4));

    // A rarity of 0 gives no number of copies, so createChestList reports it and keeps the cells
    // it built before.
    expectError("Item rarity = 0: wood-chest:0");
    offerChests({{"wood-chest", {0}}});
    manager().createChestList(0, "main");
    EXPECT_THAT(cells(), offered);
}

TEST_F(RoyalBundle, OffersOnlyWhatTheOpenIslandCanHold)
{
    enterAt(5, 0);
    SecondLevelScene::openSceneCustom(make<SecondLevelScene::Params>());
    ASSERT_TRUE(waitUntil([] { return as<SecondLevelScene>(scene()) && !LoadingScene::IsInteractiveLoadingActive(); }));
    openChoice();
    screenshot("second");
    const auto expectItsChests = [] {
        EXPECT_THAT(cells(),
            ElementsAre(HasSubstr("ingredient"), HasSubstr("special"), HasSubstr("currency"), HasSubstr("banana"),
                HasSubstr("reed"), HasSubstr("milk"), HasSubstr("parrot")));
    };
    expectItsChests();
    // Selecting the other slot must not bring in chests of the main island.
    tapAndWait("SecondSlot/ChestButton");
    expectItsChests();

    // Nine copies are too many. Such a chest is only offered when another group follows, be it the other island's.
    manager().bundleOffer->slotBaseMaxRarity = 100;
    // The order matters. Parrot-chest follows hay-chest, so hay is offered on the main island, but
    // parrot itself ends the catalogue and is missing on the second. Banana-chest moves up to the
    // level where 150 / 40 gives 3 copies.
    offerChests({{"wood-chest", {16}}, {"banana-chest", {16, 40}}, {"hay-chest", {16}}, {"parrot-chest", {16}}});
    manager().createChestList(0, "main");
    EXPECT_THAT(cells(), ElementsAre("9 x wood-chest:0", "9 x hay-chest:0"));
    manager().createChestList(0, "second");
    EXPECT_THAT(cells(), ElementsAre("3 x banana-chest:1"));
}

TEST_F(RoyalBundle, IsLockedBelowLevelFive)
{
    enterAt(4, 0);
    openBundlesTab();
    EXPECT_EQ(only<MarketPopUp>()->instantiatedOffers.front()->itemID, "RoyalBundle");
    EXPECT_TRUE(shows("Unlocks at level 5"));
    EXPECT_FALSE(find("Open"));
    screenshot("locked");
}

TEST_F(RoyalBundle, LeadsFromTheMarketToAParcelOfTheChosenChests)
{
    enterAt(5, 0);
    // One earlier bundle still leaves 30% off. The purchase below makes it two, and the discount
    // falls to 10%.
    BalancesManager::Instance().addToBalance("build_bundle_purchase_count", 1);
    openBundlesTab();
    EXPECT_EQ(textOf("Discount"), "-30%");
    screenshot("market");
    tapAndWait("Open");
    screenshot("empty");
    tapAndWait("Choose");
    pick(0);
    tapAndWait("Confirm");
    ASSERT_EQ(choice()->selectedSlotIndex, 1) << "The empty slot is selected instead";
    pick(2);
    screenshot("choice");

    // One entry for each copy, because the parcels list copies singly. It is read before the
    // choice closes and takes its slots along.
    std::vector<std::string> chests;
    for (const auto& cell : {choice()->firstSlot.chosenChest(), choice()->secondSlot.chosenChest()})
        chests.insert(chests.end(), static_cast<size_t>(cell->amount), cell->chest.mergeItemSerializationId);
    tapAndWait("Confirm");
    tapAndWait("FirstSlot/ChestButton");
    ASSERT_TRUE(choice()) << "A slot leads back to the choice, which keeps both chests";
    tapAndWait("Confirm");
    EXPECT_EQ(textOf("BuildBundleMainPopUp/Holder/BuyButton"), "$4.99");
    screenshot("filled");

    // The second tap must not start another payment, which the single request below shows.
    doubleTap("BuildBundleMainPopUp/Holder/BuyButton");
    wait(3);
    screenshot("bought");
    tapAndWait("PurchasePopUp/Holder/CloseButton");
    EXPECT_EQ(backend.requests(createPayment).size(), 1u);
    EXPECT_EQ(crystals(), 120);
    EXPECT_EQ(bought(), 2);
    EXPECT_EQ(textOf("Discount"), "-10%");

    tapAndWait("CloseButton");
    std::vector<std::string> delivered;
    for (const auto& table : player().mergeData->objectsDelivery)
        for (const auto& parcel : table->objectDeliveryInfo)
            delivered.insert(delivered.end(), parcel->deliveryItems.begin(), parcel->deliveryItems.end());
    // The order is free, but the numbers are not: a missing or an extra copy fails.
    EXPECT_THAT(delivered, testing::UnorderedElementsAreArray(chests));
}

// The market under the window begins a new period, and offers what suits the player's last purchase.
TEST_F(RoyalBundle, CostsWhatItsWindowShows)
{
    enterAt(5, 0);
    openBundlesTab();
    // This purchase calls for the p50 offer, yet the window opened next still sells the old one.
    // The change comes with the new period, twelve hours later.
    finish(buy({"p100"}, false));
    wait(2);
    tapAndWait("Open");
    tapAndWait("Choose");
    pick(0);
    tapAndWait("Confirm");
    pick(2);
    tapAndWait("Confirm");
    later(12 * 3600);
    wait(2);
    // Without this change under the open window, the checks below would prove nothing.
    ASSERT_EQ(info().paymentProductId.productId, "p50");

    EXPECT_EQ(textOf("BuildBundleMainPopUp/Holder/BuyButton"), "$4.99");
    tap("BuildBundleMainPopUp/Holder/BuyButton");
    wait(3);
    EXPECT_THAT(backend.requests(createPayment).back().ToString(), HasSubstr("royal_bundle_a"));
}

// A slot may spend 162.5, or else 225 less what the other slot reserves, when that is more. Choices from the list
// reserve too much for that, so the test sets the first slot's share itself.
TEST_F(RoyalBundle, TheSlotsShareOneBudget)
{
    enterAt(5, 0);
    offerChests({{"wood-chest", {70}}, {"glass-chest", {200}}, {"brick-chest", {45}}, {"hay-chest", {190}}});
    openChoice();
    BuildBundleSlotInfo &first = choice()->firstSlot, &second = choice()->secondSlot;
    // One copy takes 200, which is more than 162.5.
    pick(1);
    EXPECT_FALSE(first.chosenChest()) << "The budget buys no copy of it";
    screenshot("no copies");

    const auto fillSecondBesideACheapFirst = [&](size_t row) {
        // A share of 35 leaves the second slot 225 - 35 = 190. It must be set before the second
        // slot picks its chest. The last tap selects the first slot again, so that the next pick
        // goes there.
        first.chest.slotRarityUsed = 35;
        tapAndWait("SecondSlot/ChestButton");
        pick(row);
        tapAndWait("FirstSlot/ChestButton");
    };
    pick(0);
    fillSecondBesideACheapFirst(2);
    // 190 buys 4 copies at 45, and the 10 left over bring a fifth.
    EXPECT_EQ(copiesIn(second), 5);
    pick(2);
    EXPECT_EQ(choice()->selectedSlotIndex, 0);
    // The first slot now reserves its real share, so both slots are back at 162.5. That buys 3
    // copies at 45, and the 27.5 left over bring no fourth.
    EXPECT_EQ(copiesIn(first), 3);
    EXPECT_EQ(copiesIn(second), 3);

    fillSecondBesideACheapFirst(3); // Its row is beyond the first slot's list.
    EXPECT_EQ(copiesIn(second), 1);
    // The first slot's new chest reserves more than 35, so the second falls back to 162.5 and can
    // no longer pay 190.
    pick(0);
    EXPECT_FALSE(second.chosenChest()) << "It has fallen to no copy";

    tapAndWait("FirstSlot/ChestButton");
    EXPECT_FALSE(first.chosenChest()) << "A tap on the selected slot empties it";
}

TEST_F(RoyalBundle, ClosingTheChoiceEndsTheFlowSilently)
{
    enterAt(5, 0);
    openChoice();
    // The first tap has to be refused. If it closed the pop-up, the line after it would have no
    // choice to work on.
    choice()->canClose = false;
    tapAndWait("CloseButton");
    choice()->canClose = true;
    tapAndWait("CloseButton");
    EXPECT_FALSE(choice());
    EXPECT_EQ(callbacks, 0);

    // The counter is still 0 here, so the 1 below comes from closing the main pop-up, which does
    // call back.
    BuildBundleMainPopUpRoute::startRoute(scene(), world()->manager, &manager(), [this] { ++callbacks; }, {});
    wait(1.5);
    tapAndWait("CloseButton");
    EXPECT_EQ(callbacks, 1);
}

TEST_F(RoyalBundle, IsNotSoldWhenThePriceListLacksItsProduct)
{
    for (const char* error : {"InApp price missing in price list", "[Caught] Purchase is missing"}) expectError(error);
    // The list knows p10 alone, whereas a player without purchases is offered p5.
    backend.local().configure(JSONObject(R"({"priceList": {"payments": [{"productId": "p10", "dollarPrice": 10}]}})"));
    enterAt(5, 0);
    openBundlesTab();
    EXPECT_FALSE(only<RoyalBundleOneRow>()->openButton->isEnabled());
    // Goes past the disabled button. The route must still finish its initialization, and ask for
    // no payment.
    const auto route = BuildBundleMainPopUpRoute::startRouteAndGet(scene(), world()->manager, &manager(), {}, {});
    EXPECT_TRUE(route->onInitialized.done());
    EXPECT_THAT(backend.requests(createPayment), IsEmpty());
}

}
}
