/*
 * Looks up the market's sprite lists by name and hands one sprite's parameters to a set of
 * viewers. The names and the lookup both go through marketLists, so a name that is offered can
 * also be found.
 */
#include "world/spare/sprites_group_config_helper.h"

#include "world/board_view/market_sprite_container.h"
#include "world/board_view/merge_item_sprite_viewer.h"

namespace quarrytide {

namespace {
// Each row pairs a name with a pointer to a member, so a new list needs a row here and no other
// code.
constexpr struct {
    const char* name;
    std::vector<SpritesParameters> MarketSpriteContainer::* list;
} marketLists[] = {
    {"banknotesSprites", &MarketSpriteContainer::banknotesSprites},
    {"goldSprites", &MarketSpriteContainer::goldSprites},
    {"energySprites", &MarketSpriteContainer::energySprites},
};

Ref<MarketSpriteContainer> containerOn(Ref<SceneObject> object)
{
    return object ? object->component<MarketSpriteContainer>() : nullptr;
}
}

std::vector<std::string> SpritesGroupConfigHelper::getMarketSpritesListsNames() const
{
    std::vector<std::string> names;
    if (containerOn(marketSprites))
        for (const auto& entry : marketLists) names.emplace_back(entry.name);
    return names;
}

// An unknown name gives an empty list, just as a missing container does. The result is a copy, so
// pointers into it last only as long as the caller keeps it.
std::vector<SpritesParameters> SpritesGroupConfigHelper::getListParamsForMarket(const std::string& name) const
{
    if (const auto container = containerOn(marketSprites))
        for (const auto& entry : marketLists)
            if (name == entry.name) return (*container).*entry.list;
    return {};
}

void SpritesGroupConfigHelper::configViewers(const SpritesParameters* parameters) const
{
    for (const auto& viewer : viewers) viewer->setupSpriteWithParameters(parameters);
}

}
