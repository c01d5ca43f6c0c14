/*
 * Plays the discoveries book inside the running world. A test marks items as known or collected in
 * the registry, opens the book through its route or its button, and then taps tabs, cards and
 * gifts. Results are read from the parameters of the cards on show, from the player's coins and
 * from the answers the routes give when they end. The waits between steps let pop-ups, flights and
 * scrolling finish, so the order of taps and waits matters.
 */
#include "kit/world_test.h"

#include "board/model/items_list.h"
#include "data/translations/translation.h"
#include "engine/ui/scroll_view.h"
#include "popups/discoveries/discoveries_hero_tab.h"
#include "popups/discoveries/discoveries_items_group.h"
#include "popups/discoveries/discoveries_manager.h"
#include "popups/discoveries/discoveries_piece.h"
#include "popups/discoveries/discoveries_pop_up.h"
#include "popups/discoveries/discoveries_quantity_auto_update.h"
#include "popups/discoveries/discoveries_route.h"
#include "popups/item_help/factory_item_info_pop_up.h"
#include "popups/item_help/item_info_pop_up.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/gg_button.h"
#include "shell/widgets/state_layout.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/feedback/animated_icon.h"

namespace quarrytide {

namespace {

struct Book : WorldTest {
    // Gets one entry for each route started by open() once it ends: true if a reward was
    // collected, false if not.
    std::vector<bool> ends;

    // The book begins empty: what a new board shows is forgotten.
    void enter(std::vector<std::string> finishedTutorials = {"Discoveries"})
    {
        enterAt(1, 0, std::move(finishedTutorials));
        registry().removeKnownItems(registry().getKnownItems());
    }
    static DiscoveriesManager& registry() { return DiscoveriesManager::Instance(); }
    static void discover(std::initializer_list<std::string> keys, bool isCollected = false)
    {
        for (const std::string& key : keys) {
            // The item must become known as well, since a reward entry alone leaves it locked.
            registry().addKnownItem(key);
            if (isCollected) registry().addItemsWithRewardedList(key);
        }
    }
    void open(DiscoveriesTabs tab)
    {
        DiscoveriesRoute::startRoute({}, tab, world()->manager, {}, [this](bool any) { ends.push_back(any); });
        wait(1.5);
    }
    static Ref<DiscoveriesPopUp> book() { return only<DiscoveriesPopUp>(); }
    static const DiscoveriesPiece::Params& card(const std::string& key)
    {
        return find<DiscoveriesPiece>(key)->currentParams();
    }
    // A letter for each shown card of a group: unknown (.), waiting (!) or collected (x).
    static std::string statesOf(const std::string& groupId)
    {
        std::string states;
        for (const auto& piece : SceneTree::componentsInScenes<DiscoveriesPiece>())
            if (piece->currentParams().parentGroup == groupId)
                states += ".! x"[static_cast<int>(piece->currentParams().itemState)];
        return states;
    }
    static bool callsForAttention()
    {
        return world()->discoveriesQuantityAutoUpdate->animatedIcon->stateLayout->activeState() == "Ready";
    }
};

TEST_F(Book, ItsButtonIsLockedUntilItsTutorialAndThenLeadsToTheFirstReward)
{
    enter({});
    // A reward is already waiting, so the quiet button below is due to the unfinished tutorial and
    // not to a lack of finds.
    discover({"wheat-crops:0"});
    tap("Discoveries/Button");
    wait(0.5);
    EXPECT_TRUE(shows("Keep playing to unlock!"));
    EXPECT_FALSE(book());
    EXPECT_FALSE(callsForAttention());
    screenshot("locked");

    TutorialManager::Instance().TutorialDiscoveries->markAsFinished();
    discover({"population-buildings:0"});
    wait(3);
    EXPECT_TRUE(callsForAttention());
    screenshot("calling");
    world()->discoveriesButton()->onClick();
    // Clicks again before the first route has shown the book. The second route must not bring up
    // another book after the first is closed.
    world()->discoveriesButton()->onClick();
    wait(1.5);
    // The crops were found first, yet the book opens on the buildings: the order of the tabs
    // decides, not the order of the finds.
    EXPECT_EQ(book()->currentTab, DiscoveriesTabs::Building);
    EXPECT_EQ(findAll("Attention").size(), 2u);

    tap("population-buildings:0/Reward");
    tap("CropsTab");
    wait(1);
    tap("wheat-crops:0/Reward");
    EXPECT_FALSE(find("Attention"));
    tap("CloseButton");
    wait(3);
    EXPECT_FALSE(book()) << "The second click has planned a route of its own";
    EXPECT_FALSE(callsForAttention());
    // Each of the two finds is the first of its chain and pays 1 coin, so 250 becomes 252.
    EXPECT_EQ(counter("Coins"), "252");
}

TEST_F(Book, PaysOnceForANewFindByItsPlaceInTheChain)
{
    enter();
    discover({"wheat-crops:0", "wheat-crops:1"}, true);
    discover({"wheat-crops:2"});
    open(DiscoveriesTabs::Crops);
    EXPECT_EQ(statesOf("wheat-crops"), "xx!..");
    const auto piece = find<DiscoveriesPiece>("wheat-crops:2");
    // The card's position is animated, so the test polls until the jump reaches this height.
    EXPECT_TRUE(waitUntil([&] { return piece->node->getPosition().y == 20; })) << "The gift jumps";
    screenshot("waiting");
    // Closes the book with the gift untouched, which must end the route with false and leave the
    // reward waiting.
    tap("CloseButton");
    wait(1);

    open(DiscoveriesTabs::Crops);
    // The button is held from before the tap, so that it can be clicked once more after the reward
    // is taken.
    const auto button = find<DiscoveriesPiece>("wheat-crops:2")->rewardButton;
    tap("wheat-crops:2/Reward");
    button->onClick();
    EXPECT_EQ(statesOf("wheat-crops"), "xxx..");
    // The coins are booked at once: level 2 is the third of its chain and pays 3, so 250 becomes
    // 253. The counter on screen stays at 250 until the flying coins arrive.
    EXPECT_EQ(player().coreData->coins, 253);
    EXPECT_EQ(counter("Coins"), "250");
    wait(0.5);
    screenshot("flight");
    wait(3);
    EXPECT_EQ(counter("Coins"), "253");
    tap("CloseButton");
    EXPECT_EQ(ends, (std::vector{false, true}));

    // After a restart the item must still be collected and the coins must not be paid again.
    restart();
    enterWorld();
    EXPECT_EQ(registry().getItemState("wheat-crops:2"), DiscoveriesItemState::Unlocked);
    EXPECT_EQ(player().coreData->coins, 253);
}

TEST_F(Book, ASecondRouteTakesItOverAndAllRoutesEnd)
{
    enter();
    open(DiscoveriesTabs::Chest);
    // The book is already open, so this route joins it: no second pop-up appears and the chest tab
    // stays. Closing the book once then answers both routes.
    open(DiscoveriesTabs::Crops);
    EXPECT_EQ(SceneTree::componentsInScenes<DiscoveriesPopUp>().size(), 1u);
    EXPECT_EQ(book()->currentTab, DiscoveriesTabs::Chest);
    tap("CloseButton");
    EXPECT_EQ(ends.size(), 2u);

    wait(1);
    open(DiscoveriesTabs::Crops);
    // Removes the book without its close button. The route has to notice this and still answer.
    book()->object()->destroy();
    wait(0.5);
    EXPECT_EQ(ends.size(), 3u);
}

TEST_F(Book, ScrollsToTheFirstRewardAndAgainWhenItsTabIsTapped)
{
    enter();
    const auto& groups = registry().getTabItems(DiscoveriesTabs::Crops);
    // The find is in the second group, so its card lies below the top and the list has to scroll.
    discover({groups[1].items[0]->serializeId()});
    open(DiscoveriesTabs::Chest);
    const auto position = [] { return book()->uiScrollView->object()->localPosition().y; };
    // Taken before the tab changes, as the zero point for the distances below.
    const float top = position();
    tap("CropsTab");
    wait(2);
    EXPECT_NEAR(position() - top, 380, 1);

    const auto firstCard = book()->currentListDiscoveriesPieces.front();
    drag(groups[1].items[0]->serializeId() + "/Reward", Vector2{400, 0});
    wait(2);
    EXPECT_LT(position() - top, 300) << "A drag on a gift scrolls the list";
    // This tab is already the current one. The tap must bring the list back to the reward and keep
    // the existing cards, which the reference to the first card proves by staying valid.
    tap("CropsTab");
    wait(2);
    EXPECT_NEAR(position() - top, 380, 1);
    EXPECT_TRUE(firstCard) << "Nothing is built anew";
    EXPECT_EQ(DiscoveriesItemsGroup::calculateHeight(13), 980);
}

TEST_F(Book, TheTopOfAFactoryOpensAllItsLevels)
{
    enter();
    // Level 6 is the last of the chicken chain and level 3 is in the middle of the bakery chain,
    // so only the first of the two opens its lower levels.
    discover({"chicken-animal-factory:6", "bakery-animal-factory:3"});
    discover({"chicken-animal-factory:1"}, true);
    open(DiscoveriesTabs::Factory);
    // The six levels that weren't collected all wait for their reward, and level 1 keeps the state
    // it had.
    EXPECT_EQ(statesOf("chicken-animal-factory"), "!x!!!!!");
    EXPECT_EQ(statesOf("bakery-animal-factory"), "...!...");
    // The lower levels are entered in the registry itself and not just drawn as known.
    EXPECT_TRUE(registry().isKnownItem("chicken-animal-factory:0"));

    tap("chicken-animal-factory:6/Info");
    wait(1.5);
    EXPECT_TRUE(only<FactoryItemInfoPopUp>());
}

TEST_F(Book, AnimalFactoriesShowOneAfterTheOther)
{
    enter();
    const auto& factories = registry().getTabItems(DiscoveriesTabs::Factory);
    const auto key = [&](size_t group, size_t level) { return factories[group].items[level]->serializeId(); };
    const std::string second = factories[1].items[0]->groupId;
    discover({key(1, 0)}, true);
    discover({key(1, 1)});
    open(DiscoveriesTabs::AnimalFactory);
    book()->setDiscoveries(factories); // The catalogue has no group on this tab.
    // Level 0 of this group is collected and level 1 waits, yet every card is shown as unknown as
    // long as the top of the group before it hasn't been found.
    EXPECT_EQ(statesOf(second), ".......");

    // Level 6 is the top of the first group. Once it is known, the second group shows its true
    // states.
    discover({key(0, 6)});
    book()->setDiscoveries(factories);
    EXPECT_EQ(statesOf(second), "x!.....");

    // The first group loses its top again, but now the second has its own, and that alone is
    // enough to show it with all its levels.
    registry().removeKnownItems({key(0, 6)});
    discover({key(1, 6)});
    book()->setDiscoveries(factories);
    EXPECT_EQ(statesOf(second), "x!!!!!!") << "A reward that was paid doesn't come back";
}

TEST_F(Book, EveryTabShowsItsChains)
{
    enter();
    // Groups without a tab have no page in the book, so their items are left out.
    for (const auto& [key, item] : ItemsList::Instance().items())
        if (ItemListBuilder::getGroup(item->groupId)->itemDiscoveriesTab != DiscoveriesTabs::None)
            discover({key}, true);
    open(DiscoveriesTabs::Hero);
    for (const std::string tab : {"Hero", "Factory", "Sources", "Chest", "Crops", "Building"}) {
        tap(tab + "Tab");
        wait(0.2);
        screenshot(tab);
        if (tab != "Crops") continue;
        // In this chain of five cards level 2 points on with an arrow, level 3 shows the basket
        // and level 4 ends the row.
        EXPECT_EQ(card("wheat-crops:2").lastItemIconsState, DiscoveriesLastPieceState::Arrow);
        EXPECT_EQ(card("wheat-crops:3").lastItemIconsState, DiscoveriesLastPieceState::Basket);
        EXPECT_EQ(card("wheat-crops:4").lastItemIconsState, DiscoveriesLastPieceState::Last);
        EXPECT_EQ(card("wheat-crops:4").itemIconsState, DiscoveriesPieceState::Collect);
    }
    // Buildings were the last tab tapped, so these are the cards now on show.
    EXPECT_EQ(card("population-buildings:5").displayName, "2430");
    EXPECT_EQ(card("community-buildings:0").lastItemIconsState, DiscoveriesLastPieceState::Last);

    tap("SpecialItemTab");
    wait(0.2);
    screenshot("Special");
    find<DiscoveriesPiece>("tape-item:3")->infoButton->onClick();
    wait(1.5);
    EXPECT_TRUE(shows("The Super Crown merges with any two equal items"));
}

TEST_F(Book, AHeroTellsAStoryOnceAllItemsAreCollected)
{
    enter();
    open(DiscoveriesTabs::Hero);
    EXPECT_EQ(textOf("HeroName"), "Unknown");
    EXPECT_TRUE(shows("Keep playing to unlock this character..."));
    screenshot("nobody");

    const auto& heroes = registry().getTabItems(DiscoveriesTabs::Hero);
    const MergeItem& first = *heroes[0].items.back();
    const MergeItem& second = *heroes[1].items.back();
    // Two heroes are known by the last item of their chain, the third only by its first.
    discover({first.serializeId(), second.serializeId(), heroes[2].items[0]->serializeId()});
    // Leaving the tab and coming back makes it pick its hero from the new finds.
    tap("ChestTab");
    tap("HeroTab");
    wait(0.2);
    // Of the two heroes that have reached their top, the later one is chosen. The third doesn't
    // count yet.
    EXPECT_EQ(textOf("HeroName"), second.displayName.untranslated());
    EXPECT_EQ(statesOf(second.groupId), std::string(heroes[1].items.size(), '!'));

    for (const MergeItem* item : heroes[1].items) {
        // Both sides point to the same catalogue item, so the picture is taken just before the
        // last reward, while one gift is left.
        if (item == &second) screenshot("collecting");
        tap(item->serializeId() + "/Reward");
    }
    wait(4);
    // With the last reward collected the cards go and the hero's description takes their place.
    EXPECT_EQ(statesOf(second.groupId), "");
    EXPECT_TRUE(shows(Translation::_(second.heroDescription)));
    EXPECT_FALSE(find("Hero " + second.serializeId() + "/Attention"));
    screenshot("story");

    tap("Hero " + first.serializeId() + "/Button");
    EXPECT_EQ(textOf("HeroName"), first.displayName.untranslated());
}

TEST_F(Book, TheSecondIslandHasItsOwnPages)
{
    enter({"Discoveries", "Orders"});
    // The reference turns empty when the old scene is gone. Waiting for that first keeps
    // waitForScene() from being satisfied by the scene that is being left.
    const Ref<GameScene> from = scene();
    tap("Travel/Button");
    wait(1.5);
    tap("Go");
    ASSERT_TRUE(waitUntil([&] { return !from; }));
    ASSERT_TRUE(waitForScene());
    wait(1);
    open(DiscoveriesTabs::Hero);
    const auto& tiles = book()->discoveriesHeroTab->currentListDiscoveriesHeroPieces;
    // Stops the test if the count is wrong, because a tile is read by index below.
    ASSERT_EQ(tiles.size(), 7u);
    EXPECT_EQ(tiles[4]->currentParams().itemState, DiscoveriesItemState::Hide);
    screenshot("heroes");
}

}

}
