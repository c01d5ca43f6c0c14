#include "shop/offers/happy_weekend_offer.h"

#include "runtime/util/time_utils.h"
#include "shell/widgets/candy_label.h"
#include "shop/sales/sale.h"
#include "shop/sales/sale_manager.h"
#include "shop/sales/sales_route.h"

namespace quarrytide {

namespace {
int deviceWeekday()
{
    return BackendTime::Now().toDeviceDate().weekday;
}

int64_t timeUntilTodaysStart() // It is negative afterwards.
{
    const BackendTime now = BackendTime::Now();
    return BackendTimeExtensions::getDayTime(now, HappyWeekendOfferInfo::START_AT_HOURS, 0).timeSince(now);
}

int64_t restOfHappyWeekend()
{
    const bool isSecondDay = deviceWeekday() == HappyWeekendOfferInfo::DAY_OF_WEEK_SECOND;
    return timeUntilTodaysStart() + TimeUtilsMS::hours(HappyWeekendOfferInfo::DURATION_HOURS - (isSecondDay ? 24 : 0));
}
}

int64_t HappyWeekendOfferInfo::getDuration() const
{
    return restOfHappyWeekend();
}

int HappyWeekendOfferInfo::getDiscountAmount()
{
    constexpr std::pair<const char*, int> discounts[] = {{"p5", 25}, {"p10", 25}, {"p20", 20}, {"p50", 10}};
    const auto product = getPurchaseId();
    for (const auto& [pricePoint, percent] : discounts)
        if (product && product->productId == pricePoint) return percent;
    return 0;
}

void HappyWeekendOfferRoute::registerOffer(Scene scene, Runner gameRunner)
{
    onEachMerge(scene, gameRunner, [gameRunner](const MergeItem&) { checkCondition(gameRunner); });
}

// A start on Saturday belongs to no world until its pop-up is planned, so its interval doesn't hold Sunday's back.
void HappyWeekendOfferRoute::checkCondition(Runner gameRunner)
{
    if (deviceWeekday() == HappyWeekendOfferInfo::DAY_OF_WEEK_FIRST && timeUntilTodaysStart() <= 0) {
        const auto isRunning = [] { return SaleManager::Instance().isSaleActiveById(HappyWeekendOfferInfo::SALE_ID); };
        const bool wasRunning = isRunning();
        SalesRoute::tryToStartConcreteSale(SaleType::HappyWeekend, {});
        if (!wasRunning && isRunning()) SaleManager::updateSaleButtons(); // Only now has it a world for its icon.
    }
    if (deviceWeekday() == HappyWeekendOfferInfo::DAY_OF_WEEK_SECOND && restOfHappyWeekend() > 0)
        tryToStart(gameRunner);
}

void HappyWeekendPopUp::initContents()
{
    showAmount(energyAmount, sale->info->getEntityTypeAmount(EntityType::Energy));
    showAmount(crystalAmount, sale->info->getCrystalAmount());
    showAmount(banknotesAmount, sale->info->getBanknotesAmount());
    discountAmount->setText('-' + std::to_string(sale->info->getDiscountAmount()) + '%');
}

}
