/*
 * Builds the table of known sales, from which SaleManager creates descriptions by id. Each entry
 * pairs a factory with a flag that says whether the manager may start the sale unasked.
 */
#include "shop/sales/sale_registry.h"

#include "shop/offers/bonus_worker_offer.h"
#include "shop/offers/crown_offer.h"
#include "shop/offers/energy_flash_offer.h"
#include "shop/offers/happy_weekend_offer.h"
#include "shop/offers/harvest_season_offer.h"
#include "shop/offers/hero_boost_offer.h"
#include "shop/offers/special_merge_offer.h"
#include "shop/offers/super_energy_offer.h"
#include "shop/offers/weekend_tournament_offer.h"
#include "shop/offers/worker_rush_offer.h"
#include "shop/starter_packs/new_starter_pack_sale_info.h"
#include "shop/starter_packs/super_starter_pack_sale_info.h"
#include "shop/starter_packs/ultimate_value_deal_info.h"
#include "shop/vip/vip_sale_info.h"

namespace quarrytide {

OrderedMap<std::string, RegisteredSale> saleRegistry()
{
    // registerSales() takes just the entries marked byItself as candidates; the others can be
    // started through tryToStartSaleByType().
    constexpr bool byItself = true, byFeature = false;
    // The entries hold pointers to factories, so no description is built here. When sales share a
    // type, the earlier entry is tried first. Taking an entry out also ends its running sales,
    // since readActiveSales() skips ids it can't find here.
    return {
        {NewStarterPackSaleInfo::SaleId, {&make<NewStarterPackSaleInfo>, byItself}},
        {SuperStarterPackSaleInfo::SaleId, {&make<SuperStarterPackSaleInfo>, byItself}},
        {UltimateValueDealInfo::SaleId, {&make<UltimateValueDealInfo>, byItself}},
        {HeroBoostOfferInfo::SALE_ID, {&make<HeroBoostOfferInfo>, byFeature}},
        {EnergyFlashSaleOfferInfo::SALE_ID, {&make<EnergyFlashSaleOfferInfo>, byFeature}},
        {HarvestSeasonOfferInfo::SALE_ID, {&make<HarvestSeasonOfferInfo>, byFeature}},
        {SuperEnergyOfferInfo::SALE_ID, {&make<SuperEnergyOfferInfo>, byFeature}},
        {BonusWorkerOfferInfo::SALE_ID, {&make<BonusWorkerOfferInfo>, byFeature}},
        {CrownSaleInfo::SALE_ID, {&make<CrownSaleInfo>, byFeature}},
        {SpecialMergeOfferInfo::SALE_ID, {&make<SpecialMergeOfferInfo>, byFeature}},
        {WorkerRushOfferInfo::SALE_ID, {&make<WorkerRushOfferInfo>, byFeature}},
        {VipSaleInfo::SALE_ID, {&make<VipSaleInfo>, byFeature}},
        {HappyWeekendOfferInfo::SALE_ID, {&make<HappyWeekendOfferInfo>, byFeature}},
        {WeekendTournamentOfferInfo::SALE_ID, {&make<WeekendTournamentOfferInfo>, byFeature}},
    };
}

}
