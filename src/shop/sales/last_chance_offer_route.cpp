/*
 * Picks a sale that shows itself in a scene, and asks before an expired one is given up.
 * commonRoute() considers only sales named through fillAvailableSalesList(), so until that is
 * called it starts nothing. An expired sale goes before a running one. The record of what has been
 * shown is shared by all these routes, and finishing a sale here resets it.
 */
#include "shop/sales/last_chance_offer_route.h"

#include "data/translations/translation.h"
#include "economy/experience/experience_manager.h"
#include "popups/offers/sure_offer_pop_up.h"
#include "shop/sales/sale_manager.h"
#include "world/composition/i_sale_scene.h"

#include <algorithm>

namespace quarrytide {

namespace {

struct LastChanceMemory {
    std::vector<std::string> availableSales;
    bool onStartupAutoShown = false; // A running sale has shown itself, at savedLevel.
    int savedLevel = 0;
    std::string shownLastChanceSale;
};

PerRun<LastChanceMemory> lastChances;

Own<Sale> takeLastChance(const SaleManager::Sales& candidates)
{
    for (const auto& sale : candidates) {
        // Only the last id is remembered, which keeps the same last chance from coming up twice in
        // a row.
        if (!sale->isExpired() || sale->info->getSaleId() == lastChances->shownLastChanceSale) continue;
        lastChances->shownLastChanceSale = sale->info->getSaleId();
        return sale;
    }
    return nullptr;
}

Own<Sale> takeShowingOfLevel(const SaleManager::Sales& candidates)
{
    const auto running = std::ranges::find_if(candidates, [](const auto& sale) { return !sale->isExpired(); });
    const int level = ExperienceManager::Instance().mainExperienceLevel();
    // A showing at level 7 blocks the next one until the level changes or onSaleFinished() clears
    // the flag. With no running sale the memory stays as it is.
    if (running == candidates.end() || (lastChances->onStartupAutoShown && lastChances->savedLevel == level))
        return nullptr;
    lastChances->onStartupAutoShown = true;
    lastChances->savedLevel = level;
    return *running;
}

}

void LastChanceOfferRoute::fillAvailableSalesList(std::vector<std::string> sales)
{
    lastChances->availableSales = std::move(sales);
}

bool LastChanceOfferRoute::isAvailableForThisRoute(const std::string& saleId)
{
    return std::ranges::count(lastChances->availableSales, saleId) > 0;
}

void LastChanceOfferRoute::commonRoute(
    Ref<GameScene> scene, const MiniRouteParams& args, Own<LastChanceOfferRoute> route)
{
    if (!as<ISaleScene>(scene)) return;
    SaleManager::Sales candidates = SaleManager::Instance().getActiveSales(args.currentTableId);
    std::erase_if(candidates, [](const auto& sale) { return !isAvailableForThisRoute(sale->info->getSaleId()); });

    Own<Sale> sale = takeLastChance(candidates);
    // Asked only when there is no last chance, so a last chance doesn't use up the level's
    // showing.
    if (!sale) sale = takeShowingOfLevel(candidates);
    if (sale) startRoute(scene, sale, route, {});
}

Task<> LastChanceOfferRoute::openPopUp()
{
    while (co_await showPopUp()) {
        // The question comes up only for a sale that has expired and isn't finished. Yes, or no
        // answer at all, ends the loop; another answer shows the pop-up again.
        if (concreteSale->isFinished || !concreteSale->isExpired()) break;
        if (!co_await openSurePopUp()) break;
    }
    if (lastCallback) lastCallback();
}

void LastChanceOfferRoute::onPurchaseEnd(bool result) const
{
    if (result) onSaleFinished(true);
}

// A question that went down with its scene has no answer. The last chance then comes back with the next start.
Task<bool> LastChanceOfferRoute::openSurePopUp()
{
    const auto answer = co_await SureOfferPopUp::create(scene, {}, {}, Translation::_("Last Chance"));
    if (answer == MessageAnswer::Yes) onSaleFinished(false);
    co_return answer.has_value() && answer != MessageAnswer::Yes;
}

void LastChanceOfferRoute::onSaleFinished(bool hasBought) const
{
    // Clearing both lets another sale show itself at the same level.
    lastChances->shownLastChanceSale.clear();
    lastChances->onStartupAutoShown = false;
    finishSale(hasBought);
}

}
