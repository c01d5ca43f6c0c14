/*
 * Checks the device's clock after each merge and starts the weekend sale within its window.
 * Saturday and Sunday take different ways to start, but getDuration makes both end at the same
 * hour on Sunday.
 */
#include "shop/offers/happy_weekend_offer.h"

#include "data/time/time_utils.h"
#include "shell/widgets/candy_label.h"
#include "shop/sales/sale.h"
#include "shop/sales/sales_route.h"

namespace quarrytide {

int64_t HappyWeekendOfferInfo::getDuration() const
{
    const BackendTime now = BackendTime::Now();
    const bool isSecondDay = now.toDeviceDate().weekday == DAY_OF_WEEK_SECOND;
    // Takes today's 8:00 relative to now and adds 30 hours, or 6 on Sunday, when a day has already
    // passed. Saturday at 10:00 gives -2 + 30 = 28 hours and Sunday at 10:00 gives -2 + 6 = 4,
    // both ending on Sunday at 14:00.
    return BackendTimeExtensions::getDayTime(now, START_AT_HOURS, 0).timeSince(now)
        + TimeUtilsMS::hours(DURATION_HOURS - (isSecondDay ? 24 : 0));
}

int HappyWeekendOfferInfo::getDiscountAmount()
{
    constexpr std::pair<const char*, int> discounts[] = {{"p5", 25}, {"p10", 25}, {"p20", 20}, {"p50", 10}};
    const auto product = getPurchaseId();
    // A missing product or a price point outside the table gives 0.
    for (const auto& [pricePoint, percent] : discounts)
        if (product && product->productId == pricePoint) return percent;
    return 0;
}

void HappyWeekendOfferRoute::registerOffer(Scene scene, Runner gameRunner)
{
    onEachMerge(scene, gameRunner, [gameRunner](const MergeItem&) { checkCondition(gameRunner); });
}

// A start on Saturday belongs to no world until its route gives it one, so its interval doesn't hold Sunday's back.
void HappyWeekendOfferRoute::checkCondition(Runner gameRunner)
{
    using Info = HappyWeekendOfferInfo;
    const LocalTime now = BackendTime::Now().toDeviceDate();
    if (now.weekday == Info::DAY_OF_WEEK_FIRST && now.hour >= Info::START_AT_HOURS)
        SalesRoute::tryToStartConcreteSale(SaleType::HappyWeekend, {});
    // The end hour is exclusive: 13:59 still starts the sale, 14:00 doesn't.
    if (now.weekday == Info::DAY_OF_WEEK_SECOND && now.hour < Info::END_AT_HOURS) tryToStart(gameRunner);
}

void HappyWeekendPopUp::initContents()
{
    showAmount(energyAmount, sale->info->getEntityTypeAmount(EntityType::Energy));
    showAmount(crystalAmount, sale->info->getCrystalAmount());
    showAmount(banknotesAmount, sale->info->getBanknotesAmount());
    discountAmount->setText('-' + std::to_string(sale->info->getDiscountAmount()) + '%');
}

}
