/*
 * Fills the heroes' tab with a tile for each hero group that has items, and with a page for the
 * selected hero. setHeroDiscoveries builds the tiles and picks a hero, and a tap on a tile changes
 * the choice. Both lead to updateCurrentHeroTab, which renews the page first, then lets the pop-up
 * refresh the cards, and last brings the tiles up to date. The heroes' states are worked out anew
 * from DiscoveriesManager. init has to come before all this, because the route leads to the icons
 * and the pop-up.
 */
#include "popups/discoveries/discoveries_hero_tab.h"

#include "board/game/merge_game_runner.h"
#include "board/model/merge_item.h"
#include "data/translations/translation.h"
#include "engine/ui/grid.h"
#include "engine/ui/scroll_view.h"
#include "popups/discoveries/discoveries_manager.h"
#include "popups/discoveries/discoveries_piece.h"
#include "popups/discoveries/discoveries_pop_up.h"
#include "popups/discoveries/i_discoveries_routing.h"
#include "shell/widgets/candy_button.h"
#include "world/composition/world_icon_storage.h"

#include <algorithm>

namespace quarrytide {

namespace {

const DiscoveriesGroupItems* groupOfHero(const std::string& heroId)
{
    // A hero's key is that of the last item in the group. The result is null for a key that ends
    // no group, which is how refreshMainHeroesState passes over the hidden tiles.
    for (const DiscoveriesGroupItems& group : DiscoveriesManager::Instance().getTabItems(DiscoveriesTabs::Hero))
        if (!group.items.empty() && group.items.back()->serializeId() == heroId) return &group;
    return nullptr;
}

bool isHeroHaveItemsInState(const DiscoveriesGroupItems& hero, DiscoveriesItemState state)
{
    return std::ranges::any_of(hero.items, [state](const MergeItem* item) {
        return DiscoveriesManager::Instance().getItemState(item->serializeId()) == state;
    });
}

// A hero is locked while none of the items is known, and unlocked when all are collected.
DiscoveriesItemState stateOfHero(const DiscoveriesGroupItems& hero)
{
    using enum DiscoveriesItemState;
    // The order of the tests matters. One waiting reward is enough to keep the cards on the page,
    // even beside collected ones. Without any, a mix of Unlocked and Locked is in progress, and
    // Unlocked alone is complete.
    if (isHeroHaveItemsInState(hero, WaitForUnlock)) return HeroUnlockInProgress;
    if (!isHeroHaveItemsInState(hero, Unlocked)) return Locked;
    return isHeroHaveItemsInState(hero, Locked) ? HeroUnlockInProgress : Unlocked;
}

}

// ---- The tiles ----------------------------------------------------------------------------------------------------

void DiscoveriesHeroTab::setHeroDiscoveries()
{
    clearItems();
    const auto& registry = DiscoveriesManager::Instance();
    const IconStorage& avatars = connectedRoute->gameRunner()->worldIconStorage->heroesAvatarStorage;
    for (const DiscoveriesGroupItems& hero : registry.getTabItems(DiscoveriesTabs::Hero)) {
        if (hero.items.empty()) continue;
        const std::string id = hero.items.back()->serializeId();
        // A known hero replaces the one before, so the last in the order of the groups stays. If
        // none is known, the earlier choice is kept as long as its group still exists.
        if (registry.isKnownItem(id)) selectedHeroId = id;
        addTile({id, stateOfHero(hero), avatars.getIcon(hero.items.front()->groupId)});
    }
    // Hidden tiles keep the first line as wide as the page.
    while (currentListDiscoveriesHeroPieces.size() < HERO_IN_LINE) addTile({});
    // front() is there even without heroes, because the loop above has added hidden tiles up to
    // HERO_IN_LINE. In that case the key is empty, and refreshHeroDescription returns early.
    if (!groupOfHero(selectedHeroId)) selectedHeroId = currentListDiscoveriesHeroPieces.front()->currentParams().itemID;

    heroesGrid->reposition();
    uiScrollViewHero->dragColliders(heroesGrid->object(), true);
    uiScrollViewHero->reset();
    updateCurrentHeroTab(true);
}

void DiscoveriesHeroTab::addTile(const DiscoveriesHeroPiece::Params& params)
{
    const auto tile = discoveriesPieceHero.instantiate<DiscoveriesHeroPiece>(heroesGrid->object());
    currentListDiscoveriesHeroPieces.push_back(tile);
    tile->assignParams(params);
    if (params.itemID.empty()) return;
    tile->object()->setName("Hero " + params.itemID);
    // The listener keeps its own copy of the key, since params may not outlive this call.
    tile->heroButton->signalOnClick.AddListener(this, [this, id = params.itemID] { setSelectedHero(id); });
}

void DiscoveriesHeroTab::clearItems()
{
    heroesGrid->object()->destroyChildren();
    currentListDiscoveriesHeroPieces.clear();
    clearHeroItems();
}

void DiscoveriesHeroTab::setSelectedHero(const std::string& heroID)
{
    // exchange returns the old key, so a tap on the hero who is already selected changes nothing.
    if (std::exchange(selectedHeroId, heroID) != heroID) updateCurrentHeroTab(true);
}

void DiscoveriesHeroTab::updateCurrentHeroTab(bool isDirty)
{
    if (isDirty || hasCurrentHeroItemsToUnlock()) refreshHeroDescription();
    // This may bring new rewards, so the tiles' marks follow it.
    connectedRoute->discoveriesPopUp()->refreshPreviousItemState(currentListDiscoveriesPieces);
    refreshMainHeroesState();
}

void DiscoveriesHeroTab::refreshMainHeroesState()
{
    for (const auto& tile : currentListDiscoveriesHeroPieces) {
        DiscoveriesHeroPiece::Params params = tile->currentParams();
        const DiscoveriesGroupItems* hero = groupOfHero(params.itemID);
        if (!hero) continue;
        params.itemState = stateOfHero(*hero);
        tile->assignParams(params);
        // This runs for the unselected tiles too, so that the one chosen before shrinks back.
        tile->changeHeroVisual(selectedHeroId);
        tile->updateAttentionIconState(isHeroHaveItemsInState(*hero, DiscoveriesItemState::WaitForUnlock));
        if (tile->isCurrentHero(selectedHeroId)) mainHeroInBackground->assignParams(params);
    }
}

// ---- The selected hero's page -------------------------------------------------------------------------------------

bool DiscoveriesHeroTab::hasCurrentHeroItemsToUnlock() const
{
    // An empty list also gives true. So a page that shows only text is rebuilt at every update,
    // while one with two of three cards collected is left as it is.
    return std::ranges::all_of(currentListDiscoveriesPieces,
        [](const auto& piece) { return piece->currentParams().itemState == DiscoveriesItemState::Unlocked; });
}

void DiscoveriesHeroTab::refreshHeroDescription()
{
    const DiscoveriesGroupItems* hero = groupOfHero(selectedHeroId);
    if (!hero) return;
    // The cards go first whatever the state, because only an unfinished hero gets new ones and the
    // text takes the same room.
    clearHeroItems();
    const MergeItem& top = *hero->items.back();
    discoveriesHeroLineLabel->setText(Translation::_(top.displayName));
    switch (stateOfHero(*hero)) {
    case DiscoveriesItemState::Locked:
        discoveriesHeroLineLabel->setText(Translation::_("Unknown"));
        return discoveriesHeroText->setText(Translation::_("Keep playing to unlock this character..."));
    case DiscoveriesItemState::Unlocked:
        return discoveriesHeroText->setText(Translation::_(top.heroDescription));
    default:
        discoveriesHeroText->setText("");
        showHeroItems(*hero);
    }
}

void DiscoveriesHeroTab::showHeroItems(const DiscoveriesGroupItems& hero)
{
    const auto cards = DiscoveriesPieceParams::getDiscoveriesPieceItemParams(
        hero, DiscoveriesTabs::Hero, *connectedRoute->gameRunner()->worldIconStorage);
    currentListDiscoveriesPieces =
        DiscoveriesPiece::instantiateDiscoveries(discoveriesPiece, cards, heroItemsGrid->object(), connectedRoute);
    heroItemsGrid->reposition();
    uiScrollViewHeroItems->dragColliders(heroItemsGrid->object(), true);
    uiScrollViewHeroItems->reset();
}

void DiscoveriesHeroTab::clearHeroItems()
{
    heroItemsGrid->object()->destroyChildren();
    currentListDiscoveriesPieces.clear();
}

}
