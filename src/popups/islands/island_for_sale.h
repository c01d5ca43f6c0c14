#pragma once

#include "data/translations/lazy_translation.h"
#include "economy/records/full_price_list.h"
#include "popups/islands/extra_islands_pop_up.h"

#include <span>

namespace quarrytide {

// A fog zone that is bought instead of unlocked by progress. It costs either crystals or real money.
struct IslandForSale {
    std::string cloudId;
    TranslationKey name;
    ExtraIslandsPopUp::IslandStyle style = ExtraIslandsPopUp::IslandStyle::BetonIsland;
    float dollarsInCrystals = 0;
    std::optional<PaymentProductId> product;

    static std::span<const IslandForSale> all();
    static const IslandForSale& of(const std::string& cloudId); // An unknown island has neither a name nor a price.
};

}
