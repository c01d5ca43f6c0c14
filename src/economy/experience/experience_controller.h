/*
 * Declares the controller that holds the level and experience of one table. The public methods
 * change a record and the private subjects mirror it for listeners, so a change has to end in
 * updateSubjects(), directly or through publishAndSave(). Queries such as getLevelInfo() and
 * isLevelUp() answer from the subjects, while canLeaveLevel() reads the record.
 */
#pragma once

#include "board/controllers/i_experience_controller.h"

namespace quarrytide {

class IExperienceLevels;
struct TransactionBenefit;

// Works on the very record that the player record holds, and saves it after each change.
class ExperienceController final : public IExperienceController {
public:
    ExperienceController(std::string tableId, Own<IExperienceLevels> experienceLevels);

    const std::string& tableId() const override { return _tableId; }
    IBehaviorSubjectReadonly<int> currentLevel() const override { return _currentLevel; }
    IBehaviorSubjectReadonly<bool> isLevelUp() const override { return _isLevelUp; }
    IBehaviorSubjectReadonly<int> experience() const override { return _experience; }

    void onPlayerUpdated(const Own<PlayerExperience>& experienceInfo) override;
    void ensureInitialExperienceInTable() override;

    ExperienceLevelInfo getLevelInfo() const override;
    ExperienceLevelInfo getLevelExperienceInfoForLevel(int playerLevel) const override;

    void addExperience(int amount, RefererCategory category, GameEconomyAnalyticsType analyticsType,
        const Own<InGameEventInfo>& currentEvent) override;
    void addExperience(const AdditionalBenefit& benefit) override;

    void resetExperience() override;
    void resetLevel() override;

private:
    PlayerExperience& recordToChange();
    void addExperienceInternal(int amount);
    // True for a level that can be left, so it is false for the last one.
    bool hasNextLevel(int level) const;
    bool canLeaveLevel() const;
    TransactionBenefit upgradePlayerLevel(); // Answers the reward, which is still to be credited.
    static void giveReward(const TransactionBenefit& prize);
    void updateSubjects();
    void publishAndSave();

    const std::string _tableId;
    const Own<IExperienceLevels> experienceLevels;
    // Null until ensureInitialExperienceInTable() or onPlayerUpdated() has run, and replaced when
    // a differing record arrives.
    Own<PlayerExperience> playerExperience;

    // Levels start at 1, so 0 means that no record has been published yet.
    BehaviorSubject<int> _currentLevel{0};
    BehaviorSubject<bool> _isLevelUp{false};
    BehaviorSubject<int> _experience{0};
};

}
