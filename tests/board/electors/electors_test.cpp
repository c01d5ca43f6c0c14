/*
 * Checks how electors turn placeholder items into real ones according to the player's state. A
 * test first sets that state, through the level, the known items or the factories and heroes
 * standing on a stored board, and then asks the controller of one table for candidates or for a
 * single choice. Candidates may name an item more than once, which serves as its weight. When
 * nothing is left to offer, a fallback item is expected instead.
 */
#include "backend/records/pending_action.h"
#include "board/electors/adaptive_chest_elector.h"
#include "board/electors/electors_manager.h"
#include "board/tables/stored_boards.h"
#include "popups/discoveries/discoveries_manager.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Electors : StoredBoardTest {
    using enum ElectorType;
    using Keys = std::vector<std::string>;

    void SetUp() override { logIn(); }

    static IElectorsController& electors(const std::string& tableId = "main")
    {
        return *ElectorsManager::Instance().getOrCreateElectorsController(tableId);
    }
    // Keeps order and doubles, as both matter to the expectations.
    static Keys keysOf(const IElector::Items& items)
    {
        Keys keys;
        for (const MergeItem* item : items) keys.push_back(keyOf(item));
        return keys;
    }
    static Keys candidates(ElectorType type, int overstep = 0)
    {
        return keysOf(electors().getAllAdaptiveItems(type, overstep));
    }

    // Saves a board whose open cells hold the top item of each group. Items are counted wherever they stand.
    static void complete(const Keys& groups, const std::string& tableId = "main")
    {
        const MergePoint corner = tableId == "main" ? MergePoint(12, -10) : MergePoint(-8, -12);
        // Changes go into a copy, which becomes the current board only when it is saved below.
        const auto table = board(tableId).lastTable().value()->clone();
        // Clearing the cells first means that each call replaces the groups of the call before
        // instead of adding to them.
        for (const auto& [point, cell] : table->cells) cell->setContent({});
        // Cells lie two units apart, five to a row. On the main board the index 6 gives the offset
        // (2, 2) and so the cell (14, -8).
        for (int i = 0; i < std::ssize(groups); ++i)
            table->getCell(corner.x + i % 5 * 2, corner.y + i / 5 * 2)
                ->setContent(MergeRules::createCellContent(ItemListBuilder::getGroup(groups[i])->items.back()));
        board(tableId).setNewTable(*table, PendingActionMode::SaveAndNotifyImmediately);
    }
    void reachLevel(int level)
    {
        backend.changePlayer(
            R"({"mergeData": {"experienceInfos": [{"tableId": "main", "level": )" + std::to_string(level) + "}]}}");
        // This saves an empty main board and delivers the action, so whatever a test placed there
        // before is gone.
        complete({});
        deliverActions();
    }
};

TEST_F(Electors, OfferTheCropsOfThePlayersLevelOnBothIslands)
{
    EXPECT_THAT(candidates(CropsIngredient), ElementsAre("wheat-crops:0"));
    reachLevel(5);
    EXPECT_THAT(candidates(CropsIngredient), ElementsAre("wheat-crops:0", "strawberry-crops:0"));
    reachLevel(9);
    // Only the level of the main table was raised, yet it decides what the second island offers
    // too.
    EXPECT_THAT(keysOf(electors("second").getAllAdaptiveItems(CropsProduct)),
        ElementsAre("wheat-crops:4", "strawberry-crops:4", "carrot-crops:4", "apple-crops:4"));
}

TEST_F(Electors, OfferOnlyDiscoveredCropsToOrders)
{
    EXPECT_THAT(candidates(HeroOrdersElector), IsEmpty());
    // The list of candidates is empty, but a single choice still falls back to wheat.
    EXPECT_EQ(keyOf(electors().getAdaptiveItem(HeroOrdersElector)), "wheat-crops:4");
    DiscoveriesManager::Instance().addKnownItem("strawberry-crops:4");
    DiscoveriesManager::Instance().addKnownItem("carrot-crops:4");
    // The candidates don't follow the order of discovery: strawberries were added first.
    EXPECT_THAT(candidates(HeroOrdersElector), ElementsAre("carrot-crops:4", "strawberry-crops:4"));
}

TEST_F(Electors, OfferPiecesOfTheFirstMissingHero)
{
    EXPECT_THAT(candidates(HeroComponent), ElementsAre("mayor-hero:0"));
    complete({"mayor-hero", "builder-hero"});
    // The lowest piece is listed twice and is therefore twice as likely as the next one.
    EXPECT_THAT(candidates(HeroComponent), ElementsAre("doctor-hero:0", "doctor-hero:0", "doctor-hero:1"));
    EXPECT_EQ(keyOf(electors().replaceElector(item("hero-elector:0"))), "doctor-hero:0");
    EXPECT_THAT(keysOf(electors().getElectorItemsWithoutDuplicates(item("hero-elector:0"))),
        ElementsAre("doctor-hero:0", "doctor-hero:1"));

    // With these heroes complete the second island has no piece left to offer and gives banknotes.
    complete({"hawaiian-hero", "captain-hero", "surfer-hero", "tourist-hero"}, "second");
    EXPECT_EQ(keyOf(electors("second").getAdaptiveItem(HeroComponent)), "banknotes-item:0");
}

TEST_F(Electors, OfferTheChestOfTheFirstMissingFactory)
{
    // The chest keeps the level of the placeholder: "adaptive-chest-item:1" becomes a chest of
    // level 1.
    const auto adapted = [](const std::string& tableId) {
        return keyOf(electors(tableId).getElector(AdaptiveChest)->adaptItem(item("adaptive-chest-item:1")));
    };
    EXPECT_EQ(adapted("main"), "wood-chest:1");
    complete({"chicken-animal-factory", "cow-animal-factory"});
    EXPECT_EQ(adapted("main"), "brick-chest:1");
    EXPECT_THAT(candidates(AdaptiveChest, 1), ElementsAre("bamboo-chest:0"));
    // Even an overstep as large as 50 still answers with a chest.
    EXPECT_THAT(candidates(AdaptiveChest, 50), ElementsAre("beehive-chest:0"));
    // replaceElector gives null for the chest placeholder, which is why adapted asks the elector
    // itself.
    EXPECT_FALSE(electors().replaceElector(item("adaptive-chest-item:1")));

    complete({"monkey-animal-factory", "panda-animal-factory"}, "second");
    EXPECT_EQ(adapted("second"), "reed-chest:1");

    // A factory standing twice is logged as an error but still counts as built, so the chest moves
    // on from wood.
    expectError("TODO Migration - Was more than one chicken-animal-factory:6!");
    complete({"chicken-animal-factory", "chicken-animal-factory"});
    EXPECT_EQ(adapted("main"), "brick-chest:1");
}

TEST_F(Electors, AFactoryCountsAsBuiltOnceAllItsDeliveriesAreMade)
{
    const MergePoint site(12, -10);
    const auto isBuilt = [&](const char* factory) {
        // The first point is an empty cell, so the factory has to be found among all the points
        // given.
        return AdaptiveChestElector::isFactoryBuild({{14, -10}, site}, board("main"), item(factory));
    };
    complete({"chicken-animal-factory"});
    // A reference into the current board, taken after complete because that saves a new one.
    // Changes made through it count at once, without saving.
    auto& required = board("main").lastTable().value()->getCell(site)->content()->requiredItems;
    required = {{"wood-source:0", 2, 0}};
    EXPECT_FALSE(isBuilt("chicken-animal-factory:6"));

    required.front().currentAmount = 2;
    EXPECT_TRUE(isBuilt("chicken-animal-factory:6"));
    EXPECT_FALSE(isBuilt("cow-animal-factory:7"));
}

TEST_F(Electors, RepeatASeededChoiceAndLeaveOutWhatIsExcluded)
{
    complete({"mayor-hero"});
    const Guid id = newGuid();
    // Draws 300 times with one id and a running offset, so equal arguments must give an equal
    // list.
    const auto choices = [&](const IElector::Items& except) {
        Keys keys;
        for (int offset = 0; offset < 300; ++offset)
            keys.push_back(keyOf(electors().getAdaptiveItem(HeroComponent, id, offset, except)));
        return keys;
    };
    const auto share = [](const Keys& keys, const char* key) { return std::ranges::count(keys, key) / 300.0; };

    EXPECT_EQ(choices({}), choices({}));
    // Two of the three candidates are "doctor-hero:0", hence two thirds.
    EXPECT_NEAR(share(choices({}), "doctor-hero:0"), 2.0 / 3, 0.08);
    // Gold isn't even a candidate, but any exclusion reduces the list to distinct items, which
    // leaves one of two.
    EXPECT_NEAR(share(choices({item("gold-item:0")}), "doctor-hero:0"), 0.5, 0.08); // Exclusions drop the weights.
    EXPECT_EQ(share(choices({item("doctor-hero:0")}), "doctor-hero:1"), 1);
    // With both pieces excluded the choice falls back to banknotes.
    EXPECT_EQ(share(choices({item("doctor-hero:0"), item("doctor-hero:1")}), "banknotes-item:0"), 1);
}

TEST_F(Electors, LeaveRealItemsAlone)
{
    const MergeItem* gem = item("gold-item:0");
    EXPECT_FALSE(electors().getAdaptiveItem(None));
    // An item that isn't a placeholder comes back unchanged and without an error, whereas
    // adaptItem below returns it too but logs one.
    EXPECT_EQ(electors().replaceElector(gem), gem);
    expectError("Tried to adapt an item without electorType gold-item:0");
    EXPECT_EQ(electors().getElector(HeroComponent)->adaptItem(gem), gem);
}

}
}
