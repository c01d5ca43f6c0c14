#pragma once

#include "board/model/merge_item_types.h"
#include "board/model/merge_size.h"
#include "data/translations/translation_key.h"
#include "engine/core/object.h"
#include "popups/discoveries/discoveries_item_state.h"

#include <vector>

namespace quarrytide {

class Picture;
class WorldIconStorage;
struct DiscoveriesGroupItems;
struct MergeItem;
struct SpritesParameters;

// The mark in a card's corner, which tells what the item is good for.
enum class DiscoveriesPieceState {
    None = 0,
    Ruin = 1, // It is cleared for resources.
    Collect = 2, // It is collected with a tap.
    CollectF = 3, // It is a factory.
    CollectAF = 4, // It is an animal factory.
};

// What follows a card in its row.
enum class DiscoveriesLastPieceState {
    Arrow = 0, // The item merges into the next one.
    Basket = 1, // The next one is harvested from it.
    Last = 2,
    SpecialLast = 3,
};

// All that the card of one item type shows.
struct DiscoveriesPieceParams {
    std::string itemID;
    std::string displayName; // The name is translated already.
    bool itemWithIcon = false; // The name is an amount, and iconSprite stands beside it.
    bool lastItem = false;
    bool isHeroItem = false;
    int itemTier = 1; // The item's place in its group, counted from 1.
    DiscoveriesItemState itemState = DiscoveriesItemState::Locked;
    DiscoveriesPieceState itemIconsState = DiscoveriesPieceState::None;
    DiscoveriesLastPieceState lastItemIconsState = DiscoveriesLastPieceState::Arrow;
    DiscoveriesTabs discoveriesTab = DiscoveriesTabs::None;
    std::string parentGroup;
    const SpritesParameters* sprite = nullptr;
    Own<Picture> iconSprite;
    bool showInfo = false;
    TranslationKey info;
    MergeSize itemSize;

    // One for each item of the group, in the state that the registry gives it.
    static std::vector<DiscoveriesPieceParams> getDiscoveriesPieceItemParams(
        const DiscoveriesGroupItems& group, DiscoveriesTabs selectedTab, const WorldIconStorage& icons);

    static DiscoveriesPieceState getPieceState(const MergeItem& item, bool isLast);
    static DiscoveriesLastPieceState getLastPieceState(const MergeItem& item, bool isLast);
    static std::string getPieceName(const MergeItem& item);
    static bool isDisplayConsumableName(const MergeItem& item);
};

}
