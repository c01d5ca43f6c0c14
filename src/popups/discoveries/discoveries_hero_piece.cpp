/*
 * Shows a hero's state and picture, and makes the tile of the selected hero larger than the
 * others.
 */
#include "popups/discoveries/discoveries_hero_piece.h"

#include "engine/ui/sprite.h"
#include "shell/widgets/state_layout.h"

namespace quarrytide {

void DiscoveriesHeroPiece::assignParams(const Params& newParams)
{
    params = newParams;
    tabsLayout->setState(params.itemState);
    heroSprite->picture = heroSpriteBlur->picture = params.mainHeroSprite;
}

// Only a tile may get this call, because the large portrait has none of the parts used here.
void DiscoveriesHeroPiece::changeHeroVisual(const std::string& currentHero)
{
    const bool isSelected = isCurrentHero(currentHero);
    heroUIWidget->width = isSelected ? selectedSize : baseSize;
    selectionFrame->setActive(isSelected);
    const float scale = isSelected ? 1.1f : 1; // The hero steps forward, and looks over the edge of the tile.
    for (const auto& sprite : {heroSprite, heroSpriteBlur}) sprite->object()->setLocalScale({scale, scale, 1});
    // The mark keeps 16 units from the right edge: x is 54 on a tile of 140 and 84 on one of 200.
    attentionHeroIcon->move({static_cast<float>(heroUIWidget->width) / 2 - 16, 38});
}

void DiscoveriesHeroPiece::updateAttentionIconState(bool hasItemToCollect)
{
    attentionHeroIcon->setActive(hasItemToCollect);
}

}
