/*
 * Builds the energy offers for a world's table: a small-change offer sized to the player's coins,
 * a fixed pack, and a video that costs no coins. getCorrectPurchases() picks the world's product
 * ids and energyOffersOf() makes the offers anew at each call. The list therefore follows the coin
 * balance of that moment.
 */
#include "popups/energy/energy_purchase.h"

#include "board/tables/table_ids.h"
#include "data/time/time_utils.h"
#include "economy/rewards/coins_manager.h"
#include "economy/rewards/crystals_manager.h"

namespace quarrytide {

namespace {
constexpr int mostSmallChange = 350;
constexpr float dollarsPerEnergy = 0.01f;
// The pack comes to 4 coins for each unit of energy, before beautifyPrice() has its say.
constexpr int packPrice = 320, packEnergy = 80, videoEnergy = 30;
constexpr int64_t videoCooldown = TimeUtilsMS::hours(4);

template <class Ids>
std::vector<Own<EnergyPurchase>> energyOffersOf(const std::string& tableId)
{
    constexpr auto create = &InGamePurchase::createMainEnergyPurchase<EnergyPurchase>;
    const auto video = create(PaymentCurrency::Ads, tableId, Ids::Coins2Energy_ad, 0, videoEnergy);
    video->setCooldown(videoCooldown);

    // The order is fixed, and a missing extra offer keeps its empty place. The pop-up chooses each
    // sprite by this index.
    const std::vector offers{EnergyPurchase::createExtraOffer(tableId, Ids::Coins2Energy_1),
        create(PaymentCurrency::Coins, tableId, Ids::Coins2Energy_75, packPrice, packEnergy), video};
    for (const auto& offer : offers)
        if (offer) offer->beautifyPrice();
    return offers;
}
}

Own<EnergyPurchase> EnergyPurchase::createExtraOffer(const std::string& tableId, const std::string& productId)
{
    const int unitPrice = CrystalsManager::getCoinsPerDollars(dollarsPerEnergy);
    const int coins = CoinsManager::Instance().coinsQuantity.value();
    // A balance equal to one unit's price gives no offer either, while exactly 350 coins may still
    // give one.
    if (coins > mostSmallChange || coins <= unitPrice) return {};
    // The division rounds down and the rest stays with the player. At 4 coins a unit, 30 coins
    // would buy 7 energy for 28 and leave 2.
    const int energy = coins / unitPrice;
    return createMainEnergyPurchase<EnergyPurchase>(
        PaymentCurrency::Coins, tableId, productId, energy * unitPrice, energy);
}

std::vector<Own<EnergyPurchase>> EnergyPurchase::getCorrectPurchases(const std::string& tableId)
{
    if (tableId == MAIN_TABLE_ID) return energyOffersOf<EnergyPurchasesMain>(tableId);
    if (tableId == SECOND_TABLE_ID) return energyOffersOf<EnergyPurchasesSecondWorld>(tableId);
    // Another table has no energy offers, which leaves the market with the lottery's ticket at
    // most.
    return {};
}

}
