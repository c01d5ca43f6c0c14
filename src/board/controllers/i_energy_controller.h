#pragma once

#include "board/controllers/i_controllers_feature.h"
#include "economy/records/currencies.h"
#include "runtime/subjects/behavior_subject.h"
#include "services/analytics/game_economy_type.h"
#include "services/analytics/in_game_event_info.h"

namespace quarrytide {

struct AdditionalBenefit;
struct BackendTime;
struct PlayerEnergyInfo;
template <class T>
class KeyValueReader;

// The energy of one table. Nothing ticks: what has grown back follows from stored times. The subjects catch up with the
// clock at each spend, each credit and each call of getTimeTillNext(). Times are in milliseconds.
class IEnergyController : public IControllersFeature {
public:
    virtual IBehaviorSubjectReadonly<int> maxEnergy() const = 0;
    virtual IBehaviorSubjectReadonly<int> energyAmount() const = 0; // Rewards may lift it above the maximum.
    virtual IBehaviorSubjectReadonly<bool> isEnergyFull() const = 0;
    virtual int getCurrentEnergyAmount() const = 0; // Always up to date.
    virtual int64_t getTimeTillNext() = 0; // It is 0 while the energy is full.

    // Answers whether the energy was paid. When it is short, the player is told so and nothing changes.
    virtual bool useEnergy(int energyToUse, const Own<InGameEventInfo>& currentEvent) = 0;
    virtual bool isStillShort() const = 0; // Whether the last price that was too high is so still.
    virtual ISubject<int> onEnergyUsed() const = 0;
    virtual ISubject<bool> onNotEnoughEnergy() const = 0; // Delivers whether the player then got more.

    virtual void addEnergy(GameEconomyAnalyticsType analyticsType, int addedEnergy, RefererCategory category,
        const Own<InGameEventInfo>& currentEvent, const std::string& productId) = 0;
    virtual void makeEnergyFull(
        GameEconomyAnalyticsType analyticsType, RefererCategory category, const Own<InGameEventInfo>& currentEvent) = 0;
    // Books what the backend credits, such as a purchase, as bought energy or bought unlimited time.
    virtual void applyEnergyBenefit(const AdditionalBenefit& benefit) = 0;
    // Raises the maximum. Each id holds one amount, and the amounts of all ids add up.
    virtual void setExtraEnergy(const std::string& id, int amount) = 0;

    virtual void addUnlimitedEnergy(int64_t duration) = 0; // Starts unlimited energy, or makes it last longer.
    virtual IBehaviorSubjectReadonly<bool> isUnlimitedEnergySubject() const = 0;
    virtual IBehaviorSubjectReadonly<int64_t> unlimitedEnergyAmount() const = 0; // The whole length, not what is left.
    virtual BackendTime getUnlimitedEnergyEndTime() const = 0;

    // Counts the energy spent on this device, over all tables.
    virtual KeyValueReader<int32_t>& totalEnergyUsed() = 0;
    virtual void resetEnergyUsed() = 0;

    // Takes over the table's stored record, unless its revision is the one that the controller has.
    virtual void onPlayerUpdated(const Own<PlayerEnergyInfo>& newEnergyInfo) = 0;
};

}
