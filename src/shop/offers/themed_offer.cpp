/*
 * Holds the table that sets the themed offers apart, and finds a row by its sale type.
 * ThemedOfferInfo and ThemedOfferRoute each keep a reference to their row and read their ids,
 * times, level and prices from it. Price tiers are tried from the top, so each filled list runs
 * from the lowest limit upwards and ends with a test that everyone passes. A row with a null
 * button id makes the offer an instant one. A new kind of offer needs its row here before its
 * description or route can be constructed.
 */
#include "shop/offers/themed_offer.h"

#include "data/time/time_utils.h"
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

#include <algorithm>

namespace quarrytide {

namespace {
// A strict test, so the limit itself belongs to the next tier. For SuperEnergyOffer an average of
// 3.99 passes below<4> and gets p4, while 4.0 fails it and falls to p6. The limit is a template
// argument so that each instance is a plain function whose address fits Tier::suits.
template <int dollars>
bool below(float check)
{
    return check < dollars;
}

// An inclusive test, which lets upTo<0> pick out an average of zero. For WorkerRush, 0 gives p3,
// 6.0 still gives p7, and 6.01 goes on to p12.
template <int dollars>
bool upTo(float check)
{
    return check <= dollars;
}

// Closes a tier list. ThemedOfferInfo::initPurchaseId uses the tier it finds without a check, so
// some tier has to suit even the highest average.
bool anyCheck(float)
{
    return true;
}

// Gives the rows a plain function pointer that makes a new route of the right class, so the shared
// code can start a route knowing only its row.
template <class Route>
Own<ThemedOfferRoute> routeOf()
{
    return make<Route>();
}

// Lets the rows be written in hours while the columns hold milliseconds: hours(7 * 24) is a week,
// or 604,800,000.
constexpr auto hours = TimeUtilsMS::hours;
constexpr int64_t ownRule = 0; // The offer's description works its duration out.

// clang-format off
const ThemedOffer themedOffers[] = {
    {SaleType::HeroBoost, HeroBoostOfferInfo::SALE_ID, "HeroBoostOfferRoute", "HeroBoostOffer",
        hours(24), hours(120), HeroBoostOfferInfo::MIN_LEVEL, &routeOf<HeroBoostOfferRoute>, {
        {upTo<6>,   "p7",  "hero_boost_offer"},
        {upTo<14>,  "p15", "hero_boost_offer_p15"},
        {anyCheck,  "p20", "hero_boost_offer_p20"}}},
    {SaleType::EnergyFlash, EnergyFlashSaleOfferInfo::SALE_ID, "EnergyFlashSaleRoute", "EnergyFlash",
        hours(24), hours(12), EnergyFlashSaleOfferInfo::MIN_LEVEL, &routeOf<EnergyFlashSaleRoute>, {
        {anyCheck,  "p3",  "energy_flash"}}},
    {SaleType::HarvestSeason, HarvestSeasonOfferInfo::SALE_ID, "HarvestSeasonOfferRoute", "HarvestSeasonOffer",
        hours(4), hours(48), HarvestSeasonOfferInfo::MIN_LEVEL, &routeOf<HarvestSeasonOfferRoute>, {
        {upTo<0>,   "p3",  "harvest_season_offer"},
        {below<4>,  "p5",  "harvest_season_offer_p5"},
        {below<10>, "p10", "harvest_season_offer_p10"},
        {below<15>, "p15", "harvest_season_offer_p15"},
        {anyCheck,  "p3",  "harvest_season_offer"}}},
    {SaleType::SuperEnergyOffer, SuperEnergyOfferInfo::SALE_ID, "SuperEnergyOfferSaleRoute", nullptr,
        0, hours(24), 0, &routeOf<SuperEnergyOfferSaleRoute>, {
        {below<4>,  "p4",  "super_energy"},
        {anyCheck,  "p6",  "super_energy_p6"}}},
    {SaleType::BonusWorker, BonusWorkerOfferInfo::SALE_ID, "BonusWorkerOfferSaleRoute", nullptr,
        0, hours(24), 0, &routeOf<BonusWorkerOfferSaleRoute>, {
        {anyCheck,  "p5",  "bonus_worker"}}},
    {SaleType::Crown, CrownSaleInfo::SALE_ID, "CrownSaleRoute", "CrownOffer",
        hours(8), hours(7 * 24), CrownSaleInfo::MIN_LEVEL, &routeOf<CrownSaleRoute>, {
        {anyCheck,  "p10", "crown_offer"}}},
    {SaleType::SpecialMerge, SpecialMergeOfferInfo::SALE_ID, "SpecialMergeOfferSaleRoute", nullptr,
        0, hours(24), 0, &routeOf<SpecialMergeOfferSaleRoute>, {}}, // Its price follows the merged item.
    {SaleType::WorkerRush, WorkerRushOfferInfo::SALE_ID, "WorkerRushOfferRoute", "WorkerRushOffer",
        hours(24), hours(72), WorkerRushOfferInfo::MIN_LEVEL, &routeOf<WorkerRushOfferRoute>, {
        {upTo<0>,   "p3",  "worker_rush_offer"},
        {upTo<6>,   "p7",  "worker_rush_offer_p7"},
        {anyCheck,  "p12", "worker_rush_offer_p12"}}},
    {SaleType::HappyWeekend, HappyWeekendOfferInfo::SALE_ID, "HappyWeekendOfferRoute", "HappyWeekendOffer",
        ownRule, hours(120), HappyWeekendOfferInfo::MIN_LEVEL, &routeOf<HappyWeekendOfferRoute>, {
        {below<4>,  "p5",  "happy_weekend_offer"},
        {below<10>, "p10", "happy_weekend_offer_p10"},
        {below<20>, "p20", "happy_weekend_offer_p20"},
        {anyCheck,  "p50", "happy_weekend_offer_p50"}}},
    {SaleType::WeekendTournament, WeekendTournamentOfferInfo::SALE_ID, "WeekendTournamentOfferRoute",
        "WeekendTournamentOffer", ownRule, hours(48), 0, &routeOf<WeekendTournamentOfferRoute>, {
        {below<4>,  "p5",  "weekend_tournament_offer"},
        {below<9>,  "p10", "weekend_tournament_offer_p10"},
        {below<14>, "p15", "weekend_tournament_offer_p15"},
        {below<19>, "p20", "weekend_tournament_offer_p20"},
        {anyCheck,  "p50", "weekend_tournament_offer_p50"}}},
};
// clang-format on
}

// The reference stays valid for the rest of the run, since it points into a constant table. That
// is why descriptions and routes may keep it as a member.
const ThemedOffer& ThemedOffer::of(SaleType type)
{
    const auto offer = std::ranges::find(themedOffers, type, &ThemedOffer::type);
    // A type without a row stops here, while the description or route is being constructed,
    // instead of reading past the table's end.
    if (offer == std::end(themedOffers)) throw std::logic_error("This kind of sale is no themed offer");
    return *offer;
}

}
