/*
 * Turns a fixed table of packs into offers or product ids for one world. Both methods walk the
 * rows in the same order, so an id and an offer at the same position belong together.
 */
#include "shop/bundles/shop_bundle_definitions.h"

#include "board/tables/table_ids.h"
#include "economy/records/full_price_list.h"
#include "shop/bundles/shop_bundle_offer.h"

namespace quarrytide {

namespace {
// The two worlds share a row's label, price point and crystals value; only the child product's id
// differs.
struct ShopBundleRow {
    TranslationKey label;
    const char *pricePoint, *firstWorldId, *secondWorldId;
    int crystalsValue;

    std::string idIn(const std::string& tableId) const
    {
        // Any id other than SECOND_TABLE_ID counts as the first world. The p7 row gives
        // shop_bundle_second_7 for the second world and shop_bundle_7 otherwise.
        return tableId == SECOND_TABLE_ID ? secondWorldId : firstWorldId;
    }
};

// clang-format off
constexpr ShopBundleRow shopBundles[] = {
    {_("Mini Pack"),      "p3",  "shop_bundle_3",  "shop_bundle_second_3",   150},
    {_("Small Pack"),     "p7",  "shop_bundle_7",  "shop_bundle_second_7",   400},
    {_("Adventure Pack"), "p15", "shop_bundle_15", "shop_bundle_second_15",  900},
    {_("Super Pack"),     "p25", "shop_bundle_25", "shop_bundle_second_25", 1700},
    {_("Ultimate Pack"),  "p50", "shop_bundle_50", "shop_bundle_second_50", 3500},
};
// clang-format on
}

std::vector<Own<ShopBundleOffer>> ShopBundleDefinitions::getBundles(const std::string& tableId)
{
    std::vector<Own<ShopBundleOffer>> bundles;
    for (const ShopBundleRow& row : shopBundles)
        bundles.push_back(
            ShopBundleOffer::createShopBundle(row.label, row.crystalsValue, {row.pricePoint, row.idIn(tableId)}));
    return bundles;
}

std::vector<std::string> ShopBundleDefinitions::productIds(const std::string& tableId)
{
    std::vector<std::string> ids;
    for (const ShopBundleRow& row : shopBundles) ids.push_back(row.idIn(tableId));
    return ids;
}

}
