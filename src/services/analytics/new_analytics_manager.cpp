/*
 * Turns events into names and amounts into transaction bundles, and keeps two running energy
 * totals. Naming and bundling are static and share no state. The totals build up through addEnergy
 * and useEnergy until appendAdditionalData writes them out and sets them back to zero.
 */
#include "services/analytics/new_analytics_manager.h"

#include "economy/records/amounts.h"

#include <array>

namespace quarrytide {

const char* AnalyticsEventDefs::toEventName(AnalyticsEvent event)
{
    // The value of an AnalyticsEvent is the index here, so the order must match the enum:
    // RewardVideoEnd is 11 and gives "rv_hide". A negative value turns into a huge size_t and
    // fails the range test as well.
    static constexpr std::array names{"ab_cohort", "level_complete", "mission_started", "mission_completed",
        "mission_step", "item_collected", "inapp_purchase", "feature_unlocked", "rv_show", "rv_show_fail", "rv_start",
        "rv_hide", "rv_clicked", "rv_collect", "shop_enter", "rv_impression"};
    const auto place = static_cast<size_t>(event);
    return place < names.size() ? names[place] : nullptr;
}

AnalyticsEvent AnalyticsEventDefs::createForRv(VideoAdAnalyticsEvent rvEvent)
{
    switch (rvEvent) {
    case VideoAdAnalyticsEvent::ImpressionInfo:
        return AnalyticsEvent::ImpressionInfo;
    case VideoAdAnalyticsEvent::Click:
        return AnalyticsEvent::RewardVideoClick;
    case VideoAdAnalyticsEvent::Finish:
        return AnalyticsEvent::RewardVideoEnd;
    case VideoAdAnalyticsEvent::Cancel:
        return AnalyticsEvent::RewardVideoShowFail;
    case VideoAdAnalyticsEvent::Start:
        return AnalyticsEvent::RewardVideoStart;
    }
    // Reached by a value without a case above. As the switch has no default, compilers can warn
    // about a forgotten enumerator.
    throw std::invalid_argument("VideoAdAnalyticsEvent unrecognized!");
}

void NewAnalyticsManager::addEnergy(int amount)
{
    addedEnergy = addAmount(addedEnergy, amount);
}
void NewAnalyticsManager::useEnergy(int amount)
{
    usedEnergy = addAmount(usedEnergy, amount);
}

namespace {
TransactionBenefit bundleOf(PaymentCurrency currency, int amount, const std::string& parentId)
{
    switch (currency) {
    case PaymentCurrency::Energy:
        return TransactionBenefit::energyBenefit(amount, parentId);
    case PaymentCurrency::Crystals:
        return TransactionBenefit::crystalsBenefit(amount);
    case PaymentCurrency::Coins:
        return TransactionBenefit::coinsBenefit(amount);
    default:
        return {};
    }
}
}

TransactionBenefit NewAnalyticsManager::getBenefitSpentForCurrency(
    GameEconomyType type, PaymentCurrency currency, int amount, const std::string& parentId)
{
    return type == GameEconomyType::Consumed ? bundleOf(currency, amount, parentId) : TransactionBenefit();
}

TransactionBenefit NewAnalyticsManager::getBenefitReceivedForCurrency(
    GameEconomyType type, PaymentCurrency currency, int amount, const std::string& parentId)
{
    // Mirrors the spent side: 50 consumed coins fill the bundle there and leave this one empty.
    // Every type other than Consumed counts as received.
    return type == GameEconomyType::Consumed ? TransactionBenefit() : bundleOf(currency, amount, parentId);
}

bool NewAnalyticsManager::shouldReportCurrency(GameEconomyType type, PaymentCurrency currency)
{
    // Only the consumed direction of energy is held back; Experience is refused in both.
    if (type == GameEconomyType::Consumed && currency == PaymentCurrency::Energy) return false;
    return currency != PaymentCurrency::Experience;
}

void NewAnalyticsManager::appendAdditionalData(OrderedMap<std::string, int>& data, const MainWorld& world)
{
    data.set("energy", world.energy);
    data.set("max_energy", world.maxEnergy);
    // Reading a total also resets it, so a second call straight afterwards writes 0 for both.
    data.set("energy_earned_since_last_event", std::exchange(addedEnergy, 0));
    data.set("energy_spent_since_last_event", std::exchange(usedEnergy, 0));
    data.set("workers", world.workers);
    data.set("zones", world.zones);
}

}
