/*
 * Checks the registry of discovered items, which rests on two saved lists: the keys a player knows
 * and the keys whose reward was collected. An item's state follows from both, and a change is sent
 * as an action that carries the whole list. The tests seed the lists through the login data,
 * change them through the singleton and then read the states, the actions sent or the groups shown
 * on the tabs.
 */
#include "popups/discoveries/discoveries_manager.h"

#include "board/model/items_list.h"
#include "kit/play_test.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using State = DiscoveriesItemState;

struct Discoveries : PlayTest {
    static DiscoveriesManager& registry() { return DiscoveriesManager::Instance(); }
    // Both arguments are pasted into JSON arrays, so they must be quoted keys separated by commas.
    // An empty string gives an empty list.
    void logInKnowing(const std::string& known, const std::string& rewarded = "")
    {
        logIn(R"({"mergeData": {"discoveriesInfoStorage": {"knownMergeItems": [)" + known
            + R"(], "knownMergeItemsRewarded": [)" + rewarded + "]}}}");
    }
    static bool showsGroup(DiscoveriesTabs tab, const std::string& groupId)
    {
        // A tab may hold groups without items, and front() must not be called on those.
        return std::ranges::any_of(registry().getTabItems(tab), [&](const DiscoveriesGroupItems& group) {
            return !group.items.empty() && group.items.front()->groupId == groupId;
        });
    }
};

TEST_F(Discoveries, AnItemIsDiscoveredOnceAndThenRewarded)
{
    logInKnowing(R"("outdated:1")", R"("builder-hero:1")");
    EXPECT_EQ(registry().getItemState("builder-hero:1"), State::Locked) << "A reward alone discovers nothing";

    registry().addKnownItem("builder-hero:0");
    // The repeated call must neither add the key twice nor send a second save.
    registry().addKnownItem("builder-hero:0");
    EXPECT_EQ(registry().getItemState("builder-hero:0"), State::WaitForUnlock);
    registry().addItemsWithRewardedList("builder-hero:0");
    EXPECT_THAT(takeActions(),
        ElementsAre(R"(merge.table.know-items-save {"knownItems": ["outdated:1", "builder-hero:0"]})",
            R"(merge.table.know-items-rewarded-save {"knownItemsRewarded": ["builder-hero:1", "builder-hero:0"]})"));
    // The state now has to come from the saved lists rather than from memory.
    logInAgain();
    EXPECT_EQ(registry().getItemState("builder-hero:0"), State::Unlocked);
}

TEST_F(Discoveries, AForgottenItemLosesItsRewardToo)
{
    logInKnowing(R"("a:0", "b:0")", R"("a:0", "b:0")");
    // Forgetting a key that isn't known changes nothing, so nothing is saved.
    registry().removeKnownItems({"c:0"});
    EXPECT_THAT(takeActions(), IsEmpty());

    // The key leaves both lists. If the reward entry stayed behind, the item would count as
    // collected as soon as it was found again.
    registry().removeKnownItems({"a:0"});
    EXPECT_THAT(takeActions(),
        ElementsAre(R"(merge.table.know-items-save {"knownItems": ["b:0"]})",
            R"(merge.table.know-items-rewarded-save {"knownItemsRewarded": ["b:0"]})"));
    EXPECT_FALSE(registry().isKnownItem("a:0"));
    EXPECT_FALSE(registry().isItemRewarded("a:0"));
}

TEST_F(Discoveries, AGroupIsKnownUpToItsFirstGap)
{
    // Levels 0, 1 and 3 give 1, because 2 is missing. A group whose level 0 is missing gives -1
    // even though level 1 is known, but a group that doesn't exist gives 0.
    logInKnowing(R"("builder-hero:0", "builder-hero:1", "builder-hero:3", "mayor-hero:1")");
    EXPECT_EQ(registry().getMaxKnownLevelFromGroup("builder-hero"), 1);
    EXPECT_EQ(registry().getMaxKnownLevelFromGroup("mayor-hero"), -1);
    EXPECT_EQ(registry().getMaxKnownLevelFromGroup("no-such-group"), 0);
}

TEST_F(Discoveries, TheTabsShowOneBoardAndPointToTheFirstReward)
{
    logInKnowing("");
    registry().initItemsContainer("second");
    EXPECT_TRUE(showsGroup(DiscoveriesTabs::Hero, "surfer-hero"));
    // Choosing a board replaces the groups of the previous one instead of adding to them.
    registry().initItemsContainer("main");
    EXPECT_FALSE(showsGroup(DiscoveriesTabs::Hero, "surfer-hero"));
    EXPECT_TRUE(showsGroup(DiscoveriesTabs::Hero, "builder-hero"));
    EXPECT_TRUE(std::ranges::is_sorted(
        registry().getTabItems(DiscoveriesTabs::Factory), {}, &DiscoveriesGroupItems::groupOrder));
    EXPECT_THAT(registry().getTabItems(DiscoveriesTabs::None), IsEmpty());

    // This item belongs to the other board, so its waiting reward doesn't count here.
    registry().addKnownItem("surfer-hero:0");
    EXPECT_FALSE(registry().hasAnyItemToCollect());
    registry().addKnownItem("chicken-animal-factory:0");
    EXPECT_TRUE(registry().hasAnyItemToCollect());
    EXPECT_EQ(registry().getFirstActiveTab(), DiscoveriesTabs::Factory);
    registry().addItemsWithRewardedList("chicken-animal-factory:0");
    // Nothing is left to collect on this board, and the answer falls back to the hero tab.
    EXPECT_EQ(registry().getFirstActiveTab(), DiscoveriesTabs::Hero);
}

}
}
