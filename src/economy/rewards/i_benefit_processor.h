#pragma once

#include "economy/records/currencies.h"
#include "services/analytics/game_economy_type.h"
#include "services/analytics/in_game_event_info.h"
#include "shop/records/payment_confirmation_info.h"

namespace quarrytide {

struct BackendTime;
struct Guid;
struct Player;

// Handles one kind of reward. A processor holds no state and ignores whatever isn't of its kind.
template <class Benefit>
class IProcessorOf {
public:
    virtual ~IProcessorOf() = default;

    // The local step of a pending action whose bundle the backend credits. It queues nothing.
    virtual void applyBenefit(
        const Guid& benefitId, Player& player, const Benefit& benefit, BackendTime actionTime) = 0;

    // Reports a reward that the backend has credited. Not every kind has an event for that.
    virtual void logBenefitToAnalytics(GameEconomyAnalyticsType analyticsType, const Benefit& benefit,
        RefererCategory referer, const Own<InGameEventInfo>& currentEvent, const std::string& productId,
        GameEconomyType type)
    {
    }

    // Pays a reward by queuing the pending actions that it takes.
    virtual void applyBenefitOnClient(GameEconomyAnalyticsType analyticsType, const Benefit& benefit,
        RefererCategory referer, const Own<InGameEventInfo>& currentEvent, const std::string& productId,
        GameEconomyType type) = 0;

    // Answers none when a purchase of this reward needs no result window.
    virtual std::optional<PaymentConfirmationInfo> getConfirmation(const Benefit& gift) = 0;

protected:
    static std::optional<PaymentConfirmationInfo> confirmationIf(bool isWorthShowing)
    {
        return isWorthShowing ? std::optional(PaymentConfirmationInfo()) : std::nullopt;
    }
};

// A processor that sees the whole bundle.
using IBenefitProcessor = IProcessorOf<TransactionBenefit>;

// A processor that sees one additional benefit of a bundle at a time.
using IAdditionalBenefitProcessor = IProcessorOf<AdditionalBenefit>;

}
