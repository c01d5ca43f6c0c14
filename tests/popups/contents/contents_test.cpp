/*
 * Tests the pop-ups that show what a chest or community building holds, from the tap on the board
 * to the produced items. A route opens the pop-up for the content of a cell and reports once,
 * through a callback, whether anything was produced; the fixture gathers these answers in ends and
 * the chest events in openings. The last tests leave the routes aside and check how the chances
 * are grouped, summed and shown.
 */
#include "kit/board_test.h"

#include "board/controllers/i_energy_controller.h"
#include "board/electors/i_electors_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_production_logic.h"
#include "board/model/items_list.h"
#include "board/model/merge_cell_content.h"
#include "board/rules/table_event_manager.h"
#include "data/translations/lazy_translation.h"
#include "popups/contents/community_building_route.h"
#include "popups/contents/content_overview_pop_up.h"
#include "popups/contents/group_tab.h"
#include "popups/contents/info_content_overview_pop_up.h"
#include "popups/contents/item_tab.h"
#include "popups/contents/open_chest_route.h"
#include "popups/pieces/required_item.h"
#include "shell/widgets/candy_button.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {

using testing::ElementsAre;

struct Contents : BoardTest {
    std::vector<bool> ends;
    std::vector<TableEvent> openings;

    // Puts the content with this key wherever the grid has a C. The subscription needs the scene,
    // so it comes after play().
    void playWith(const std::string& key, const Grid& grid = {"C"})
    {
        legend['C'] = {key};
        play(grid);
        TableEventManager::Instance().tableEvent.subscribe(scene()->context, [this](const TableEvent& event) {
            if (event.eventType == TableEventType::ChestOpen) openings.push_back(event);
        });
    }
    // Starts the route for whatever lies in cell {0, 0}, so the content must be there first, and
    // gives the pop-up time to appear.
    template <class Route>
    void start()
    {
        Route::startRoute(&runner(), runner().getCellContentRenderer(contentAt({0, 0})),
            [this](bool hasProduced) { ends.push_back(hasProduced); });
        wait(1.5);
    }
    static std::vector<Ref<RequiredItem>> rows() { return SceneTree::componentsInScenes<RequiredItem>(); }
};

TEST_F(Contents, AChestShowsWhatItMayHoldBeforeItOpens)
{
    playWith("wood-chest:1");
    tapCell({0, 0});
    wait(1.5);
    EXPECT_TRUE(shows("Want to open this chest?"));
    EXPECT_FALSE(rows().empty());
    screenshot("chest");

    tap("ChestInfo");
    wait(1.5);
    EXPECT_TRUE(only<ItemTab>());
    screenshot("chances");
    // Two pop-ups are open now, so the button is looked up inside the upper one.
    tap(only<InfoContentOverviewPopUp>()->object()->find("CloseButton"));
    wait(1);
    EXPECT_EQ(board(), (Grid{"C"}));

    // The button is kept so that it can be clicked again straight after the tap. The single event
    // in openings shows that the second click did nothing.
    const auto open = only<ContentOverviewPopUp>()->openButton;
    tap("OpenButton");
    open->onClick();
    wait(3);
    EXPECT_FALSE(only<ContentOverviewPopUp>());
    EXPECT_THAT(takeMoves(), testing::HasSubstr("ChestOpened"));
    ASSERT_EQ(openings.size(), 1u);
    EXPECT_EQ(openings[0].eventValue, 1);
    EXPECT_EQ(openings[0].itemSource->serializeId(), "wood-chest:1");
    EXPECT_FALSE(scene()->lockerRoutes->isPlanned("OpenChestPopUp"));
}

TEST_F(Contents, EveryWayOutEndsTheRouteOnce)
{
    playWith("ingredient-chest:2");
    start<OpenChestRoute>();
    screenshot("many");
    // The first pop-up is still open. The new request is answered with false at once, while the
    // first route has not answered yet.
    start<OpenChestRoute>();
    EXPECT_EQ(ends, std::vector{false}) << "A second request is refused";

    // A pop-up that can't be closed ignores the button, so no answer is added.
    only<ContentOverviewPopUp>()->canBeClosed = false;
    tap("CloseButton");
    EXPECT_EQ(ends.size(), 1u);
    only<ContentOverviewPopUp>()->canBeClosed = true;
    tap("CloseButton");
    wait(1);
    start<OpenChestRoute>();
    only<ContentOverviewPopUp>()->object()->destroy();
    wait(1);
    // An empty reference instead of content is logged and answered with false, without a pop-up.
    expectError("ShowChestPopUp content == null ");
    OpenChestRoute::startRoute(&runner(), {}, [this](bool hasProduced) { ends.push_back(hasProduced); });
    // The four are the refused request, the closed pop-up, the destroyed pop-up and the missing
    // content.
    EXPECT_EQ(ends, std::vector(4, false));
    EXPECT_EQ(board(), (Grid{"C"}));

    // The listener locks each pop-up as it opens. The close button then has no effect, and the
    // only answer comes from opening the chest.
    runner().mergeProductionLogic->onContentOverviewPopUpOpened.AddListener(
        [](Ref<ContentOverviewPopUp> popUp) { popUp->canBeClosed = false; });
    start<OpenChestRoute>();
    tap("CloseButton");
    tap("OpenButton");
    EXPECT_EQ(ends, (std::vector{false, false, false, false, true}));
}

TEST_F(Contents, AChestOpensAfterTheBackendHasAnsweredBehindItsPopUp)
{
    playWith("wood-chest:1", {".C"});
    // The move leaves the game with something to tell the backend, and deliverActions() does so
    // while the pop-up is open. The chest must still open afterwards.
    dragCell({1, 0}, {0, 0});
    wait(1);
    start<OpenChestRoute>();
    deliverActions();
    tap("OpenButton");
    wait(1);
    EXPECT_EQ(ends, std::vector{true});
}

TEST_F(Contents, AChestOnAFullBoardStaysShut)
{
    // There is no free cell for the chest's items. The route ends with false and the pop-up goes,
    // but no opening is reported.
    playWith("wood-chest:1", {"Cxxxx", "xxxxx", "xxxxx", "xxxxx", "xxxxx"});
    start<OpenChestRoute>();
    tap("OpenButton");
    wait(1);
    EXPECT_EQ(ends, std::vector{false});
    EXPECT_TRUE(openings.empty());
    EXPECT_FALSE(only<ContentOverviewPopUp>());
}

TEST_F(Contents, ACommunityBuildingCountsItsBonusAndGivesItsEnergy)
{
    const Grid grid{"C+...", "++...", "....."};
    legend['C'] = {"community-buildings:0", [](MergeCellContent& hall) {
                       hall.tag = MergeCellContentTag::ConstructionDone;
                       hall.remainingItems = 5;
                   }};
    play(grid);
    // The cell content keeps a bare pointer to this item, and the board outlives the test's body,
    // so the item is static.
    static MergeItem generous; // No building of the catalogue gives energy.
    generous = *contentAt({0, 0})->item;
    generous.producedInfinityEnergy = 60000;
    contentAt({0, 0})->item = &generous;

    start<CommunityBuildingRoute>();
    std::vector<std::string> counts;
    for (const auto& row : rows()) counts.push_back(row->itemQuantityLabel->text());
    EXPECT_THAT(counts, ElementsAre("x1", "x2", "x1", "x1", "x1"));
    EXPECT_FALSE(find("ChestInfo"));
    screenshot("bonus");

    tap("OpenButton");
    // The energy counts at once, before the items have finished their flight. Closing the pop-up
    // meanwhile must neither undo it nor turn the answer into false.
    EXPECT_TRUE(runner().getController<IEnergyController>()->isUnlimitedEnergySubject().value());
    tap("CloseButton");
    wait(4);
    EXPECT_EQ(ends, std::vector{true}) << "Closing it during the flight takes nothing back";
    EXPECT_FALSE(only<ContentOverviewPopUp>());
}

// Stands for the list [A, A, B, C].
struct FourChoices : IElectorsController {
    static const MergeItem* wheat(int level) { return ItemListBuilder::getItem("wheat-crops", level); }
    // The first level is listed twice, so that a placeholder's share has to be summed for equal
    // items.
    Items getAllAdaptiveItems(ElectorType, int) override { return {wheat(0), wheat(0), wheat(1), wheat(2)}; }

    void ensureInitialElectorsInTable() override { }
    Own<IElector> getElector(ElectorType) const override { return {}; }
    ItemRef getAdaptiveItem(ElectorType, const Items&) override { return {}; }
    ItemRef getAdaptiveItem(ElectorType, const Guid&, int, const Items&) override { return {}; }
    ItemRef replaceElector(const MergeItem*) override { return {}; }
    Items getElectorItemsWithoutDuplicates(const MergeItem*) override { return {}; }
};

TEST_F(Contents, ChancesAreGroupedByNameAndSharedAmongAPlaceholdersItems)
{
    // The elector type makes this a placeholder: the list shows the items that the controller
    // offers for it, not the item itself.
    const MergeItem placeholder{.electorType = ElectorType::CropsIngredient};
    const auto set = [](TranslationKey name, int least, int most, std::vector<ItemProbabilityPair> pairs) {
        return MergeProducedItems{
            .dropQuantities = {{least, most}}, .setAlias = name, .probabilityPairs = std::move(pairs)};
    };
    const MergeProducedItemsSets sets{{
        set(_("Tools"), 1, 3,
            {{.item = &placeholder, .percentage = 40}, {.item = &MergeItem::DullItem, .percentage = 60}}),
        set(_("Seeds"), 2, 2, {{.item = FourChoices::wheat(3), .percentage = 100}}),
        set(_("Tools"), 5, 5, {{.item = FourChoices::wheat(0), .percentage = 12.5}}),
    }};

    std::vector<std::string> lines;
    for (const DropChances::Group& group : DropChances::setUpInfos(sets, *make<FourChoices>())) {
        lines.push_back(group.title());
        for (const auto& info : group.items) {
            lines.back() += fmt::format(" | {} {}", info.item->level, info.probability);
        }
    }
    // The placeholder's 40 percent are split among four entries, 10 each, and the doubled level 0
    // gets 20. DullItem isn't listed. The second set called Tools joins the first, whose
    // quantities stay in the title, and its 12.5 keeps an entry of its own although the item is
    // the same.
    EXPECT_THAT(lines, ElementsAre("Tools, 1-3 | 0 20 | 1 10 | 2 10 | 0 12.5", "Seeds, 2 | 3 100"));

    // Four entries give a height of 156, five give 268 and eight give 380.
    for (const auto [entries, steps] : {std::pair{4, 0}, {5, 1}, {8, 2}})
        EXPECT_EQ(GroupTab::blockHeight(entries, 4, 100), 156 + 112 * steps);
}

TEST_F(Contents, NoChestPromisesAnItemThatItCantDrop)
{
    play();
    for (const auto& [key, item] : ItemsList::Instance().items()) {
        // Items without sets produce nothing and have no chances to show.
        if (!item->producedItemsSets) continue;
        for (const auto& group :
            DropChances::setUpInfos(*item->producedItemsSets, *runner().getController<IElectorsController>()))
            for (const auto& info : group.items) EXPECT_GT(info.probability, 0) << key << ", " << group.title();
    }
    InfoContentOverviewPopUp::createPopUp(scene(), &runner(), ItemListBuilder::getItem("fortune-chest", 2));
    wait(1.5);
    // Two decimals are wanted even for whole numbers, as in "5.00%".
    EXPECT_THAT(only<ItemTab>()->probabilityLabel->text(), testing::MatchesRegex("[0-9]+\\.[0-9][0-9]%"));
    screenshot("special");
}

}

}
