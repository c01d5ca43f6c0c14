#pragma once

#include "shop/market/basic_in_game_offer.h"

namespace quarrytide {

// An offer of the energy market.
class EnergyPurchase final : public BasicInGameOffer<EnergyPurchase> {
public:
    // Turns all of the player's coins into energy, as long as they are small change. Otherwise it answers none.
    static Own<EnergyPurchase> createExtraOffer(const std::string& tableId, const std::string& productId);
    // The offers of a table, in the market's order. One that doesn't exist now leaves its place empty.
    static std::vector<Own<EnergyPurchase>> getCorrectPurchases(const std::string& tableId);

    std::string getAdProductId(const std::string& baseId) const override { return "EnergyPurchase:" + baseId; }
};

// The ids of each world's offers. The player record and the analytics know the offers by them.
struct EnergyPurchasesMain {
    static constexpr auto Coins2Energy_1 = "coins2energy_1", Coins2Energy_75 = "coins2energy_75",
                          Coins2Energy_ad = "coins2energy_ad";
};
struct EnergyPurchasesSecondWorld {
    static constexpr auto Coins2Energy_1 = "coins2energy_1_second", Coins2Energy_75 = "coins2energy_75_second",
                          Coins2Energy_ad = "coins2energy_ad_second";
};

}
