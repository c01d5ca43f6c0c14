/*
 * Fills the payment provider with the game's products and answers price questions from it. For
 * each id in the header's lists, the price list supplies the dollar price and the title's
 * contents. The provider is configured first, then gets the products and subscriptions, and is
 * started last. With real-money purchases switched off, none of this happens. The price-check
 * sales come from a fixed table instead.
 */
#include "shop/payments/product_id.h"

#include "backend/config/game_features.h"
#include "backend/config/pricelist_manager.h"
#include "data/translations/translation.h"
#include "engine/core/log.h"
#include "runtime/util/numbers_format.h"
#include "shop/store/subscriptions_core_manager.h"

namespace quarrytide {

namespace {
// The starter pack is registered without a look at the price list, so its price stands here.
constexpr int starterPackDollars = 6;

// A row holds the sale's id, the product it is compared with, the discount and the price:
// hc_sale_4 costs 4 dollars and counts as 20 percent off coins_55. The compared product can be a
// sale itself, as for ac_sale_2.
constexpr std::pair<std::string_view, ProductId::SalePurchaseInfo> checkInfos[] = {
    {"hc_sale_4", {"coins_55", 20, 4}},
    {"hc_sale_8", {"coins_110", 20, 8}},
    {"hc_sale_16", {"coins_250", 20, 16}},
    {"hc_sale_30", {"coins_510", 20, 30}},
    {"hc_sale_70", {"coins_1300", 20, 70}},
    {"ac_sale_2", {"ac_sale_3", 30, 2}},
    {"ac_sale_3", {"ac_sale_4", 30, 3}},
    {"ac_sale_4", {"coins_55", 20, 4}},
    {"ac_sale_7", {"coins_110", 30, 7}},
    {"ac_sale_9", {"ac_sale_13", 30, 9}},
    {"ac_sale_13", {"ac_sale_19", 30, 13}},
    {"ac_sale_19", {"ac_sale_27", 30, 19}},
    {"ac_sale_27", {"coins_510", 30, 27}},
};

// Many offers share one price point, so the store can't know which of them the player buys.
std::string offerTitle()
{
    return Translation::_("Special offer");
}

// Gives a function, so that the text is translated when it is asked for and not at registration.
// The amount is formatted now and kept in the function, which then no longer needs the entry.
std::function<std::string()> titleOf(const Purchase& entry)
{
    if (std::ranges::count(ProductId::InApps_Crystals, entry.productId) == 0) return offerTitle;
    return [amount = NumbersFormat::formatLongNumber(entry.benefit.crystals)] {
        return Translation::_("{amount} crystals", {{"amount", amount}});
    };
}

void registerProduct(PaymentProvider& provider, const std::string& id, int dollars, std::function<std::string()> title)
{
    const auto product = InAppProduct::create(InAppPrice::centBelow(dollars));
    product->title = std::move(title);
    provider.addProduct(id, product);
}
}

void ProductId::init()
{
    if (!GameFeatures::realMoneyInApps) return;
    auto& provider = PaymentProvider::Instance();
    provider.configure({.storePrefix = GameConfig::StorePrefix()});
    initInApps(provider);
    SubscriptionsCoreManager::Instance().initSubscriptions(provider);
    provider.init();
}

void ProductId::initInApps(PaymentProvider& provider)
{
    initPurchases(provider, InApps_Crystals);
    initPurchases(provider, InApps_Offers);
    registerProduct(provider, InApp_StarterPack, starterPackDollars, offerTitle);
}

void ProductId::initPurchases(PaymentProvider& provider, std::span<const char* const> ids)
{
    // An id without an entry is logged and gets no product here.
    for (const std::string id : ids) {
        if (const Purchase* entry = PricelistManager::Instance().priceList.getPaymentPurchaseById(id))
            registerProduct(provider, id, entry->dollarPrice, titleOf(*entry));
        else
            logException("InApp price missing in price list " + id);
    }
}

Own<InAppProduct> ProductId::getInAppProduct(const std::string& id)
{
    return PaymentProvider::Instance().getProduct(id);
}

std::optional<InAppPrice> ProductId::priceById(const std::string& id)
{
    const auto product = getInAppProduct(id);
    if (!product) return {};
    return product->price;
}

std::string ProductId::priceText(const std::string& id)
{
    const auto price = priceById(id);
    return price ? price->ToString() : Translation::_(_("Unavailable"));
}

std::optional<ProductId::SalePurchaseInfo> ProductId::checkInfoById(std::string_view id)
{
    // The copy's oldPriceId still points to a literal, so it stays valid.
    for (const auto& [saleId, info] : checkInfos)
        if (saleId == id) return info;
    return {};
}

}
