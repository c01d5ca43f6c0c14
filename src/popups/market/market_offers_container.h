#pragma once

#include "engine/core/object.h"
#include "popups/market/items_tabs.h"

#include <array>
#include <vector>

namespace quarrytide {

class IElectorsController;
class MarketOffer;

// The market's catalogue. Each call makes the offers anew, so that they follow the player's progress.
struct MarketOffersContainer {
    using Offers = std::vector<Own<MarketOffer>>;

    // The ids of the offers. The key of an item takes the place of {0}.
    static constexpr auto IngredientsChest = "ingredients_chest_t3";
    static constexpr auto Crops_5 = "crops_5_{0}";
    static constexpr auto Crops_10 = "crops_10_{0}";
    static constexpr auto AdaptiveAFChest = "animal_factory_chest_{0}";
    static constexpr auto HeroObject = "hero_object_{0}";
    static constexpr auto HeroChest = "hero_chest";
    static constexpr auto FreeChest = "free_chest";
    static constexpr auto TapeT1 = "tape_t1";
    static constexpr auto TapeT4 = "tape_t4";
    static constexpr auto BonusWorkerT5 = "bonus_worker_t5";
    static constexpr int FreeChestRequiredLevel = 4;

    // The products of the crystals shop.
    static constexpr std::array availableCrystalsOffers{
        "crystals_2", "crystals_5", "crystals_10", "crystals_20", "crystals_50", "crystals_100"};

    // The rows of the Bundles tab come from elsewhere, so its list is empty.
    static Offers getOffersForTab(IElectorsController& electorsController, const std::string& tableId, ItemsTabs tab);

private:
    static Offers getCoinsOffers();
    static Offers getIngredientsOffers(IElectorsController& electors, const std::string& tableId);
    static Offers getChestsOffers(IElectorsController& electors, const std::string& tableId);
    static Offers getSpecialOffers(IElectorsController& electors, const std::string& tableId);
};

}
