#pragma once

#include "catalogue/kit/tables.h"

#include <span>

// Animal factories: materials, then buildings that workers construct, and at the top a factory that gives a batch of
// items every six hours.
namespace quarrytide {

enum class FactoryRole { Material, Building, Factory };

struct FactoryLevel {
    TranslationKey displayName;
    FactoryRole role = FactoryRole::Material;
    int64_t constructionDuration = 0;
    MergeSize size = {};
    Vector2 itemCenterPoint = {};
    bool useAsExtraObject = false;
    int extraObjectOffsetY = -55;
    bool allowSelling = false; // as all materials do
};

struct FactoryProduct {
    const char* groupId; // level 0 of it
    int weight;
};

struct FactoryGroup {
    const char* id;
    TranslationKey displayName;
    DiscoveriesTabs tab = DiscoveriesTabs::Factory;
    int order = 0;
    const char* tableId = "main";
    bool showGroupAtGameTest = true;
    const char* source = ""; // where hints point, with the mine
    const char* mine = "";
    MergeAbility factoryMergeAbility = MergeAbility::Mergeable;
    std::span<const FactoryLevel> levels;
    std::span<const FactoryProduct> products;
};

MergeItemGroup buildFactory(const FactoryGroup& factory);

}
