#pragma once

#include "board/controllers/i_controllers_feature.h"
#include "economy/records/currencies.h"
#include "runtime/subjects/behavior_subject.h"
#include "services/analytics/game_economy_type.h"
#include "services/analytics/in_game_event_info.h"

namespace quarrytide {

struct AdditionalBenefit;
struct PlayerExperience;

struct ExperienceLevelInfo {
    int currentLevel = 0;
    bool hasNextLevel = false;
    int currentLevelExperience = 0; // What the player has gathered within the current level.
    int nextLevelExperience = 0; // What it takes to leave this level; 0 at the last one.
    int lastLevelExperience = 0; // What it takes to reach the last level from the one before.
};

// The player's level and the experience gathered within it. One gain raises one level at most; the surplus is kept.
class IExperienceController : public IControllersFeature {
public:
    virtual const std::string& tableId() const = 0;
    virtual IBehaviorSubjectReadonly<int> currentLevel() const = 0;
    virtual IBehaviorSubjectReadonly<bool> isLevelUp() const = 0; // The surplus already covers the next level.
    virtual IBehaviorSubjectReadonly<int> experience() const = 0;

    // Takes over the table's stored record when its values differ from the controller's.
    virtual void onPlayerUpdated(const Own<PlayerExperience>& experienceInfo) = 0;
    // Starts a controller that has no record yet at level 1.
    virtual void ensureInitialExperienceInTable() = 0;

    virtual ExperienceLevelInfo getLevelInfo() const = 0;
    virtual ExperienceLevelInfo getLevelExperienceInfoForLevel(int playerLevel) const = 0;

    virtual void addExperience(int amount, RefererCategory category, GameEconomyAnalyticsType analyticsType,
        const Own<InGameEventInfo>& currentEvent) = 0;
    virtual void addExperience(const AdditionalBenefit& benefit) = 0; // Analytics don't hear of this gain.

    // For the developer console.
    virtual void resetExperience() = 0;
    virtual void resetLevel() = 0;
};

}
