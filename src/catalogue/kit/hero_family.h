#pragma once

#include "catalogue/kit/tables.h"

#include <optional>
#include <span>

// Heroes: components that merge up to the hero, who takes orders.
namespace quarrytide {

// Once the hero stands on the board, every component left there turns into banknotes of this level.
struct HeroComponent {
    TranslationKey displayName;
    int banknotes;
    std::optional<int> extraObjectOffsetY = {}; // components that may fly over the board as an extra object
    float rarity = 0; // 0: left to the catalogue
};

struct HeroGroup {
    const char* id;
    TranslationKey displayName;
    int order;
    const char* tableId = "main";
    std::span<const HeroComponent> components;
    bool hideComponents = false; // in the discoveries
    TranslationKey heroName;
    HeroType heroType;
    int complexity;
    Vector2 itemCenterPoint;
    TranslationKey heroDescription;
};

MergeItemGroup buildHero(const HeroGroup& hero);

}
