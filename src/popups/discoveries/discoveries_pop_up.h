#pragma once

#include "board/model/merge_item_types.h"
#include "engine/scene/template.h"
#include "popups/discoveries/discoveries_group_items.h"
#include "shell/scenes/pop_up.h"

namespace quarrytide {

class DiscoveriesHeroTab;
class DiscoveriesPiece;
class DiscoveriesTab;
class IDiscoveriesRouting;
class ScrollView;
class StateLayout;
class UTweenable;
class UTweenManager;

// The book of discoveries. Each tab lists item groups, and each group has a card for each of its items: unknown, known
// with a reward that waits, or collected. The heroes have a tab of their own kind. A DiscoveriesRoute opens the book.
class DiscoveriesPopUp : public PopUp {
public:
    using Pieces = std::vector<Ref<DiscoveriesPiece>>;

    static constexpr auto SCENE = "DiscoveriesPopUp";
    static constexpr float autoScrollDuration = 0.5f; // In seconds.
    static void layOut(Ref<SceneObject> root);
    static void addTemplates();

    // The task ends when the player closes the book, or when it is lost. There is one book at a time: one that is open
    // already goes over to the new route and stays on its tab, and the callback isn't called.
    static Task<> createPopUp(Ref<IDiscoveriesRouting> connectedRoute, Ref<GameScene> parent,
        Fill<DiscoveriesPopUp> callback, DiscoveriesTabs tab);

    // Set by the layout.
    Ref<ScrollView> uiScrollView;
    Ref<SceneObject> scrollRectItemContainer; // The parent of the groups' rows.
    Template discoveriesItemsGroup;
    Ref<StateLayout> tabsLayout; // It has a state for each of DiscoveriesTabs.
    Ref<Panel> panelTutorial; // Tutorials put their masks on it.
    Ref<UTweenManager> tweenManager;
    Ref<UTweenable> scrollTweenable;
    std::vector<Ref<DiscoveriesTab>> discoveriesTabs;
    Ref<DiscoveriesHeroTab> discoveriesHeroTab;

    DiscoveriesTabs currentTab = DiscoveriesTabs::None;
    Subject<DiscoveriesTabs> onTabSwitch;
    Pieces currentListDiscoveriesPieces; // The cards of the current tab in their order, unless it is the heroes' tab.

    void loaded();
    void initTabButtons();
    void onClickedTab(DiscoveriesTabs selectedTab);
    void setDiscoveries(const std::vector<DiscoveriesGroupItems>& groups); // Fills the current tab with these groups.

    void updateCurrentTab(); // Brings the cards up to date with the registry, and scrolls to the top.
    void updateAttentionIconsState();
    // Whoever has reached the top of a hero's or a factory's chain may collect the rewards of all its lower levels.
    void refreshPreviousItemState(const Pieces& pieces);

private:
    void init(Ref<IDiscoveriesRouting> newConnectedRoute, DiscoveriesTabs tab);
    void refreshCurrentTabItems();
    void clearRows();
    void refreshCurrentItemsState();
    void scrollToFirstPrize();

    Own<IDiscoveriesRouting> connectedRoute;
    DiscoveriesTabs initTab = DiscoveriesTabs::Hero;
    float autoscrollOffset = 0; // Where the list's panel stands when it shows the top.
};

}
