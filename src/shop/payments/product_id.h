#pragma once

#include "economy/records/full_price_list.h"
#include "shop/store/in_app_product.h"

#include <array>
#include <span>

namespace quarrytide {

class PaymentProvider;

// Everything that the game sells for real money. An offer is a child product of a price point, such as "p5": the store
// knows only the price point. No id here carries the store's prefix.
struct ProductId {
    static constexpr std::array InApps_Crystals{
        "crystals_1", "crystals_2", "crystals_5", "crystals_10", "crystals_20", "crystals_50", "crystals_100"};
    static constexpr std::array InApps_Offers{"p2", "p3", "p4", "p5", "p7", "p6", "p8", "p10", "p12", "p13", "p15",
        "p20", "p25", "p40", "p50", "p60", "p70", "p100"};

    static constexpr auto InApp_StarterPack = "starter_pack_6", InApp_PiggyBank = "piggy_bank",
                          InApp_TurnOffAds = "turn_off_ads", InApp_DecorDailyBonusOfferLow = "decor_daily_bonus_offer",
                          InApp_DecorDailyBonusOfferMiddle = "decor_daily_bonus_offer_middle",
                          InApp_DecorDailyBonusOfferHigh = "decor_daily_bonus_offer_high";

    static constexpr auto InApp_BronzeOffer = "p2", InApp_SilverOffer = "p3", InApp_RubyOffer = "p4",
                          InApp_GoldOffer = "p5", InApp_DiamondOffer = "p7", InApp_PlatinumOffer = "p10";
    static constexpr auto InApp_P2 = "p2", InApp_P4 = "p4", InApp_P6 = "p6", InApp_P8 = "p8", InApp_P12 = "p12",
                          InApp_P13 = "p13", InApp_P15 = "p15", InApp_P20 = "p20", InApp_P25 = "p25", InApp_P40 = "p40",
                          InApp_P50 = "p50", InApp_P60 = "p60", InApp_P70 = "p70", InApp_P100 = "p100";

    // Other files' static tables may copy these: inline variables are set up before them.
    static inline const std::array<PaymentProductId, 4> InApps_Royal_Bundles{
        {{"p5", "royal_bundle_a"}, {"p10", "royal_bundle_b"}, {"p20", "royal_bundle_c"}, {"p50", "royal_bundle_d"}}};
    static inline const PaymentProductId newStarterPackId{"p2", "starterPack"};
    static inline const PaymentProductId superStarterPackId{"p5", "super_starterPack"};
    static inline const PaymentProductId ultimateValueDealId{"p2", "starterPack_ultimate_value_deal"};
    static inline const PaymentProductId extraIslandAsphalt{"p8", "extraIsland_AsphaltIsland"};
    static inline const PaymentProductId extraIslandPaving{"p15", "extraIsland_PavingIsland"};
    static inline const PaymentProductId extraIslandForgotten{"p5", "extraIsland_ForgottenIsland"};
    static inline const PaymentProductId extraIslandSapphire{"p15", "extraIsland_SapphireIsland"};
    static inline const PaymentProductId extraIslandElDorado{"p20", "extraIsland_ElDoradoIsland"};
    static inline const PaymentProductId extraIslandWildBeach{"p12", "extraIsland_WildBeachIsland"};
    static inline const PaymentProductId piggyBankBasic{"p2", "piggyBankBasic"};
    static inline const PaymentProductId piggyBankNormal{"p5", "piggyBankNormal"};
    static inline const PaymentProductId weekendTournamentOfferP2{"p2", "tournament_sale_offer_1"};
    static inline const PaymentProductId weekendTournamentOfferP5{"p5", "tournament_sale_offer_2"};
    static inline const PaymentProductId weekendTournamentOfferP10{"p10", "tournament_sale_offer_3"};

    // Registers all products and subscriptions with the store and starts it. It runs once, after the first log-in.
    static void init();

    // All three answer none for a product that the price list lacks.
    static Own<InAppProduct> getInAppProduct(const std::string& id);
    static std::optional<InAppPrice> priceById(const std::string& id);
    static std::optional<InAppPrice> priceById(const PaymentProductId& id) { return priceById(id.productId); }
    static std::string priceText(const std::string& id); // For a button: the price, or a word for a missing product.

    // What a price-check sale costs, and the product that it is compared with.
    struct SalePurchaseInfo {
        std::string_view oldPriceId;
        int discount = 0; // In percent.
        int price = 0; // In dollars.
    };
    static constexpr std::array higherCheckIds{"hc_sale_4", "hc_sale_8", "hc_sale_16", "hc_sale_30", "hc_sale_70"};
    static constexpr std::array averageCheckIds{
        "ac_sale_2", "ac_sale_3", "ac_sale_4", "ac_sale_7", "ac_sale_9", "ac_sale_13", "ac_sale_19", "ac_sale_27"};
    static constexpr std::array<const char*, 0> weekendSaleIds{};
    static std::optional<SalePurchaseInfo> checkInfoById(std::string_view id);
    static std::optional<SalePurchaseInfo> checkPurchaseInfoById(std::string_view id) { return checkInfoById(id); }

private:
    static void initInApps(PaymentProvider& provider);
    static void initPurchases(PaymentProvider& provider, std::span<const char* const> ids);
};

}
