#pragma once

#include "board/controllers/i_energy_controller.h"
#include "economy/energy/energy_rules.h"
#include "economy/energy/i_energy_manager_api.h"
#include "engine/core/guid.h"
#include "engine/core/ordered_map.h"
#include "engine/core/waits.h"
#include "runtime/subjects/subject.h"

namespace quarrytide {

class IExperienceController;

// Works on the very record that the player record holds. Each save gives it a new revision and announces the player at
// once, so onPlayerUpdated() runs inside the save and brings the subjects up to date.
class EnergyController final : public IEnergyController {
public:
    // Without an experience controller the maximum has no bonus for the level.
    EnergyController(std::string tableId, EnergyRules rules, Ref<IEnergyManagerApi> managerApi,
        Ref<IExperienceController> experienceController);
    void made() override;

    IBehaviorSubjectReadonly<int> maxEnergy() const override { return _maxEnergy; }
    IBehaviorSubjectReadonly<int> energyAmount() const override { return _energyAmount; }
    IBehaviorSubjectReadonly<bool> isEnergyFull() const override { return _isEnergyFull; }
    IBehaviorSubjectReadonly<int> currentRefillPriceStep() const { return _currentRefillPriceStep; }
    int getCurrentEnergyAmount() const override;
    int64_t getTimeTillNext() override;

    bool useEnergy(int energyToUse, const Own<InGameEventInfo>& currentEvent) override;
    bool isStillShort() const override { return !isUnlimited() && getCurrentEnergyAmount() < refusedPrice; }
    ISubject<int> onEnergyUsed() const override { return _onEnergyUsed; }
    ISubject<bool> onNotEnoughEnergy() const override { return _onNotEnoughEnergy; }

    void addEnergy(GameEconomyAnalyticsType analyticsType, int addedEnergy, RefererCategory category,
        const Own<InGameEventInfo>& currentEvent, const std::string& productId) override;
    void makeEnergyFull(GameEconomyAnalyticsType analyticsType, RefererCategory category,
        const Own<InGameEventInfo>& currentEvent) override;
    void applyEnergyBenefit(const AdditionalBenefit& benefit) override;
    void setExtraEnergy(const std::string& id, int amount) override;

    void addUnlimitedEnergy(int64_t duration) override;
    IBehaviorSubjectReadonly<bool> isUnlimitedEnergySubject() const override { return _isUnlimitedEnergy; }
    IBehaviorSubjectReadonly<int64_t> unlimitedEnergyAmount() const override { return _unlimitedEnergyAmount; }
    BackendTime getUnlimitedEnergyEndTime() const override;

    KeyValueReader<int32_t>& totalEnergyUsed() override;
    void resetEnergyUsed() override;

    void onPlayerUpdated(const Own<PlayerEnergyInfo>& newEnergyInfo) override;

private:
    int regeneratedUnits() const;
    int restoredPriceSteps() const;
    bool isUnlimited() const;
    void calculateEnergyMetrics();
    void appendFreshEnergyValues();
    void updateMaxEnergy();

    void spend(int energyToUse);
    void planFullEnergyReminder() const;
    void reportShortage();
    Task<> openEnergyMarket();
    bool addEnergyToPlayer(int addedEnergy);
    void extendUnlimitedEnergy(int64_t duration);

    void pullBackDistantTimer();
    bool hasBoughtEnergy() const;
    void applyBoughtEnergy();
    void saveOnBackend(PendingActionMode mode);

    const std::string tableId;
    const EnergyRules rules;
    const Ref<IEnergyManagerApi> managerApi;
    const Ref<IExperienceController> experienceController;
    CancellationToken loggedOut;
    int refusedPrice = 0; // What the player last wanted to spend and didn't have.
    bool awaitingMarket = false; // The market that a shortage has opened has yet to answer.

    Own<PlayerEnergyInfo> playerEnergyInfo;
    Guid lastRevision; // The revision of the record that was adopted last.
    OrderedMap<std::string, int> extraEnergy; // What other features add to the maximum, by their ids.

    BehaviorSubject<int> _maxEnergy{0};
    BehaviorSubject<int> _energyAmount{0};
    BehaviorSubject<bool> _isEnergyFull{false};
    BehaviorSubject<bool> _isUnlimitedEnergy{false};
    BehaviorSubject<int64_t> _unlimitedEnergyAmount{0};
    BehaviorSubject<int> _currentRefillPriceStep{0};
    Subject<int> _onEnergyUsed;
    Subject<bool> _onNotEnoughEnergy;
};

}
