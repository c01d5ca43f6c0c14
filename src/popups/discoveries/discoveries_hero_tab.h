#pragma once

#include "engine/scene/component.h"
#include "engine/scene/template.h"
#include "popups/discoveries/discoveries_hero_piece.h"

#include <vector>

namespace quarrytide {

class CandyLabel;
class DiscoveriesPiece;
class Grid;
class IDiscoveriesRouting;
class ScrollView;
struct DiscoveriesGroupItems;

// The heroes' tab of the book. A tile chooses a hero. The page then shows the cards of the hero's items, and the hero's
// story once all their rewards are collected. Heroes are known by the key of their top item.
class DiscoveriesHeroTab : public Component {
public:
    static constexpr int HERO_IN_LINE = 7;

    // Set by the layout.
    Ref<DiscoveriesHeroPiece> mainHeroInBackground;
    Ref<CandyLabel> discoveriesHeroLineLabel; // The hero's name.
    Ref<CandyLabel> discoveriesHeroText;
    Ref<ScrollView> uiScrollViewHero, uiScrollViewHeroItems;
    Ref<Grid> heroesGrid, heroItemsGrid;
    Template discoveriesPieceHero, discoveriesPiece; // The templates of a tile and of a card.

    std::vector<Ref<DiscoveriesHeroPiece>> currentListDiscoveriesHeroPieces;
    std::vector<Ref<DiscoveriesPiece>> currentListDiscoveriesPieces; // The cards of the selected hero.

    void init(Own<IDiscoveriesRouting> route) { connectedRoute = std::move(route); }
    void setHeroDiscoveries(); // Builds the tab. The last hero whom the player has met is selected.
    // Brings the tiles up to date. The page is built anew when it is dirty, or when all its rewards are collected.
    void updateCurrentHeroTab(bool isDirty);
    void clearItems();

    const std::string& getSelectedHero() const { return selectedHeroId; }
    void setSelectedHero(const std::string& heroID);

private:
    void addTile(const DiscoveriesHeroPiece::Params& params);
    void refreshMainHeroesState();
    bool hasCurrentHeroItemsToUnlock() const; // True when every card on the page is collected.
    void refreshHeroDescription();
    void showHeroItems(const DiscoveriesGroupItems& hero);
    void clearHeroItems();

    Own<IDiscoveriesRouting> connectedRoute;
    std::string selectedHeroId;
};

}
