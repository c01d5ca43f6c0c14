/*
 * Opens one book of discoveries at a time and fills it with rows of cards for the chosen tab. The
 * opener's callback has to call loaded(), which selects the first tab. Selecting a tab builds its
 * rows, brings the cards up to date with the registry and scrolls to the first reward that waits;
 * the heroes' tab builds its own content. Card states take two passes over one flat list: forward
 * from group to group, then backward from each top to its lower levels.
 */
#include "popups/discoveries/discoveries_pop_up.h"

#include "board/game/merge_game_runner.h"
#include "popups/discoveries/discoveries_hero_tab.h"
#include "popups/discoveries/discoveries_items_group.h"
#include "popups/discoveries/discoveries_manager.h"
#include "popups/discoveries/discoveries_piece.h"
#include "popups/discoveries/discoveries_tab.h"
#include "popups/discoveries/i_discoveries_routing.h"
#include "runtime/routes/call_after.h"
#include "shell/tools/widget_toolkit_extensions.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/gg_button.h"
#include "shell/widgets/state_layout.h"
#include "world/composition/world_icon_storage.h"

#include <algorithm>

namespace quarrytide {

namespace {

// The book that is loading or open.
struct OpenBook {
    Ref<DiscoveriesPopUp> popUp; // None while it loads.
    Completion<> closed;
};
// The entry is made before the pop-up loads, so a second call during loading finds it too. A
// closed book's entry stays until the next call replaces it.
PerRun<std::optional<OpenBook>> openBook;

// On these tabs a group stays unknown until the top of the group before it is known.
bool isTabForTheSameRewards(DiscoveriesTabs tab)
{
    return tab == DiscoveriesTabs::Hero || tab == DiscoveriesTabs::AnimalFactory;
}

bool isTabForTierRewardSystem(DiscoveriesTabs tab)
{
    return isTabForTheSameRewards(tab) || tab == DiscoveriesTabs::Factory;
}

}

// ---- Opening ------------------------------------------------------------------------------------------------------

Task<> DiscoveriesPopUp::createPopUp(Ref<IDiscoveriesRouting> connectedRoute, Ref<GameScene> parent,
    Fill<DiscoveriesPopUp> callback, DiscoveriesTabs tab)
{
    // A call that comes while the book still loads has no pop-up to hand its route to, and just
    // waits for the same end. In an open book, clicking the current tab rebuilds nothing and
    // scrolls to the first waiting reward.
    if (const std::optional<OpenBook> book = *openBook; book && !book->closed.done()) {
        if (book->popUp) {
            book->popUp->connectedRoute = connectedRoute.own();
            connectedRoute->setDiscoveriesPopUp(book->popUp);
            book->popUp->onClickedTab(book->popUp->currentTab);
        }
        return book->closed.task();
    }

    const Completion<> closed = openBook->emplace().closed;
    const CallbackVoid end = [closed] { closed.set(); };
    // init() has to come before the callback, where loaded() reads initTab and builds cards that
    // need the route.
    const Fill<DiscoveriesPopUp> fill = [=](Ref<DiscoveriesPopUp> popUp) {
        (*openBook)->popUp = popUp;
        popUp->signalOnClose.AddListener(popUp, end);
        popUp->init(connectedRoute, tab);
        callback(popUp);
    };
    // The end of show() sets the completion too, so a book that goes without its close signal
    // doesn't leave callers waiting.
    forget(callAfter(show(parent, fill), end));
    return closed.task();
}

void DiscoveriesPopUp::init(Ref<IDiscoveriesRouting> newConnectedRoute, DiscoveriesTabs tab)
{
    connectedRoute = newConnectedRoute.own();
    discoveriesHeroTab->init(connectedRoute);
    initTab = tab;
}

void DiscoveriesPopUp::loaded()
{
    uiScrollView->automaticBounds = false; // The list changes its size only when it is built.
    onClickedTab(initTab);
}

void DiscoveriesPopUp::initTabButtons()
{
    for (const auto& button : discoveriesTabs)
        button->tabButton->signalOnClick.AddListener(this, [this, tab = button->tab] { onClickedTab(tab); });
}

// ---- Tabs ---------------------------------------------------------------------------------------------------------

void DiscoveriesPopUp::onClickedTab(DiscoveriesTabs selectedTab)
{
    updateAttentionIconsState();
    if (selectedTab == currentTab) return scrollToFirstPrize();

    discoveriesHeroTab->clearItems();
    currentTab = selectedTab;
    tabsLayout->setState(currentTab);
    tabsLayout->flush(); // Lists can be measured only while they show, also before the pop-up has started.
    refreshCurrentTabItems();
    onTabSwitch.emit(selectedTab);
}

void DiscoveriesPopUp::updateAttentionIconsState()
{
    for (const auto& button : discoveriesTabs)
        button->setAttentionActive(DiscoveriesManager::Instance().isActiveAttentionIcon(button->tab));
}

void DiscoveriesPopUp::refreshCurrentTabItems()
{
    if (currentTab == DiscoveriesTabs::Hero) {
        // Emptying the list of cards leaves scrollToFirstPrize() nothing to find when the heroes'
        // tab is clicked again.
        clearRows();
        discoveriesHeroTab->setHeroDiscoveries();
    } else {
        setDiscoveries(DiscoveriesManager::Instance().getTabItems(currentTab));
        scrollToFirstPrize();
    }
}

void DiscoveriesPopUp::clearRows()
{
    // A scroll that still runs was measured on the old rows, so it stops before they go.
    tweenManager->stopAllActions(scrollTweenable);
    scrollRectItemContainer->destroyChildren();
    currentListDiscoveriesPieces.clear();
}

void DiscoveriesPopUp::setDiscoveries(const std::vector<DiscoveriesGroupItems>& groups)
{
    clearRows();
    int prevHeight = 0;
    // Unlocked lets the first group keep its own states. Where groups depend on each other, a top
    // in another state locks the next group, whose locked top then locks the one after it. These
    // are starting states: updateCurrentTab() below restores the registry's state to cards behind
    // a known top, even if its reward still waits.
    DiscoveriesItemState lastGroupItemState = DiscoveriesItemState::Unlocked;
    for (const DiscoveriesGroupItems& group : groups) {
        auto cards = DiscoveriesPieceParams::getDiscoveriesPieceItemParams(
            group, currentTab, *connectedRoute->gameRunner()->worldIconStorage);
        if (lastGroupItemState != DiscoveriesItemState::Unlocked && isTabForTheSameRewards(currentTab))
            for (DiscoveriesPieceParams& card : cards) card.itemState = DiscoveriesItemState::Locked;
        if (!cards.empty()) lastGroupItemState = cards.back().itemState;

        const Pieces pieces = DiscoveriesItemsGroup::instantiateDiscoveries(
            discoveriesItemsGroup, scrollRectItemContainer, cards, group.groupName, connectedRoute, prevHeight);
        currentListDiscoveriesPieces.insert(currentListDiscoveriesPieces.end(), pieces.begin(), pieces.end());
        prevHeight += DiscoveriesItemsGroup::calculateHeight(cards.size());
    }
    uiScrollView->dragColliders(scrollRectItemContainer, true);
    updateCurrentTab();
}

// ---- The cards' states --------------------------------------------------------------------------------------------

void DiscoveriesPopUp::updateCurrentTab()
{
    updateAttentionIconsState();
    if (currentTab == DiscoveriesTabs::Hero) return discoveriesHeroTab->updateCurrentHeroTab(false);

    refreshCurrentItemsState();
    refreshPreviousItemState(currentListDiscoveriesPieces);
    uiScrollView->reset();
    // This is read right after the reset, while the list stands at its top, because
    // scrollToFirstPrize() measures from here.
    autoscrollOffset = uiScrollView->object()->localPosition().y;
}

// Carries the state of the last top from group to group. If the top of group 1 is locked, the
// lower cards of group 2 keep the state they were built with, but its top is still updated; if
// that one is known, group 3 follows the registry again. On tabs without this dependence each card
// is updated.
void DiscoveriesPopUp::refreshCurrentItemsState()
{
    bool isPreviousTopKnown = true;
    for (const auto& piece : currentListDiscoveriesPieces) {
        const DiscoveriesItemState state = DiscoveriesManager::Instance().getItemState(piece->currentParams().itemID);
        const bool opensNextGroup = piece->currentParams().lastItem && isTabForTheSameRewards(currentTab);
        if (opensNextGroup || isPreviousTopKnown) piece->changeState(state);
        if (opensNextGroup) isPreviousTopKnown = state != DiscoveriesItemState::Locked;
    }
}

// Walks backward to meet a group's top before its lower levels. With five levels, where 2 and 3
// are locked and the rest known, it registers 3 and then 2. Showing a tab can thus write to the
// registry, so the attention icons are refreshed again at the end.
void DiscoveriesPopUp::refreshPreviousItemState(const Pieces& pieces)
{
    if (!isTabForTierRewardSystem(currentTab)) return;
    auto& registry = DiscoveriesManager::Instance();
    bool isTopKnown = false;
    for (auto piece = pieces.rbegin(); piece != pieces.rend(); ++piece) {
        const DiscoveriesPieceParams& card = (*piece)->currentParams();
        const bool isKnown = card.itemState != DiscoveriesItemState::Locked;
        if (card.lastItem) isTopKnown = isKnown;
        if (isKnown || !isTopKnown) continue;
        registry.addKnownItem(card.itemID);
        (*piece)->changeState(registry.getItemState(card.itemID)); // A reward that was paid before isn't offered again.
    }
    updateAttentionIconsState();
}

void DiscoveriesPopUp::scrollToFirstPrize()
{
    const auto first = std::ranges::find(currentListDiscoveriesPieces, DiscoveriesItemState::WaitForUnlock,
        [](const auto& piece) { return piece->currentParams().itemState; });
    if (first == currentListDiscoveriesPieces.end()) return;

    // Rows further down have a lower y, so the way to a row is its negated position, cut to what
    // the list can scroll. For a row at -900, a list 1500 high and a panel of 800, longestWay is
    // 700 and the scroll goes 700, not 900. A list shorter than the panel gives 0.
    const float rowOffset =
        -(*first)->object()->componentInParents<DiscoveriesItemsGroup>()->object()->localPosition().y;
    const float longestWay = std::max(0.0f, uiScrollView->bounds().height - uiScrollView->panel()->rect().height);
    const auto scroll = UTweenAction::Ease(Easing::EaseInOutBack(),
        WidgetToolkitExtensions::tweenScrollVerticalFor(
            autoScrollDuration, autoscrollOffset + std::min(rowOffset, longestWay)));

    // The curve swings past both ends, where the view would pull the list back.
    tweenManager->stopAllActions(scrollTweenable);
    // Leftover spring or momentum would move the list against the tween.
    uiScrollView->stopSpring();
    uiScrollView->momentum = {};
    uiScrollView->staysInside = false;
    scroll->onEnd.AddListener(uiScrollView, [view = uiScrollView](bool) { view->staysInside = true; });
    tweenManager->runAction(scrollTweenable, scroll);
}

}
