#include "popups/discoveries/discoveries_hero_piece.h"

#include "shell/widgets/state_layout.h"

namespace quarrytide {

void DiscoveriesHeroPiece::assignParams(const Params& newParams)
{
    params = newParams;
    tabsLayout->setState(params.itemState);
    heroSprite->picture = heroSpriteBlur->picture = params.mainHeroSprite;
}

void DiscoveriesHeroPiece::changeHeroVisual(const std::string& currentHero)
{
    heroUIWidget->width = isCurrentHero(currentHero) ? selectedSize : baseSize;
    selectionFrame->setActive(isCurrentHero(currentHero));
}

void DiscoveriesHeroPiece::updateAttentionIconState(bool hasItemToCollect)
{
    attentionHeroIcon->setActive(hasItemToCollect);
}

}
