/*
 * Keeps one table's level and experience, and turns gains into level-ups with rewards. Changes
 * start with recordToChange() and end in publishAndSave(), which brings the observable values up
 * to date and queues the save. A gain that fills the level also moves the player up, and the
 * reward is credited after the save is queued. Records from the backend come in through
 * onPlayerUpdated() and are published without being saved again. A record must exist before the
 * first change, so ensureInitialExperienceInTable() or onPlayerUpdated() has to run first.
 */
#include "economy/experience/experience_controller.h"

#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "data/records/record_lists.h"
#include "economy/experience/i_experience_levels.h"
#include "economy/records/amounts.h"
#include "economy/records/progress_actions.h"
#include "economy/rewards/transaction_benefit_processor.h"
#include "popups/levels/level_up_pop_up_now_route.h"
#include "services/analytics/analytics_manager.h"
#include "services/analytics/first_session_event.h"

namespace quarrytide {

namespace {
TransactionBenefit prizeFor(const ExperienceOneLevel& level)
{
    if (!level.rewardsSecond) return level.rewardsMain;
    return BonusGiftExtensions::mergeBenefits(std::vector{level.rewardsMain, *level.rewardsSecond});
}
}

ExperienceController::ExperienceController(std::string tableId, Own<IExperienceLevels> experienceLevels)
    : _tableId(std::move(tableId))
    , experienceLevels(std::move(experienceLevels))
{
}

// ---- The record ---------------------------------------------------------------------------------------------------

void ExperienceController::ensureInitialExperienceInTable()
{
    // Does nothing once a record exists. A new one is not in the player record yet;
    // recordToChange() puts it there at a later change.
    if (playerExperience) return;
    playerExperience = make<PlayerExperience>();
    playerExperience->tableId = _tableId;
    playerExperience->level = 1;
    updateSubjects();
}

void ExperienceController::onPlayerUpdated(const Own<PlayerExperience>& experienceInfo)
{
    // Raises the level in the given record itself, so a stored 0 becomes 1 before it is compared
    // or kept.
    experienceInfo->level = std::max(experienceInfo->level, 1);
    ensureInitialExperienceInTable();
    // An equal record is not taken over, so ours stays the working object and nothing is
    // published.
    if (experienceInfo->level == playerExperience->level && experienceInfo->experience == playerExperience->experience)
        return;
    playerExperience = experienceInfo;
    updateSubjects();
}

// After an answer of the backend the player holds an equal copy of our record. Ours goes in behind it before it
// changes: a listener may have the player announced before we save, and the copy would then undo the change.
PlayerExperience& ExperienceController::recordToChange()
{
    if (const auto player = Api::Instance().currentPlayer())
        appendUnlessThere(player->mergeData->experienceInfos, playerExperience);
    return *playerExperience;
}

void ExperienceController::updateSubjects()
{
    _currentLevel.setValue(playerExperience->level);
    _experience.setValue(playerExperience->experience);
    _isLevelUp.setValue(canLeaveLevel());
}

void ExperienceController::publishAndSave()
{
    updateSubjects();
    ApiPendingActions::addAction(make<ExperienceSaveAction>(playerExperience));
}

// ---- Levels -------------------------------------------------------------------------------------------------------

bool ExperienceController::hasNextLevel(int level) const
{
    return experienceLevels->containsLevel(level);
}

bool ExperienceController::canLeaveLevel() const
{
    const int level = playerExperience->level;
    // A level beyond the table has an empty entry, which asks for 0 experience. Without
    // hasNextLevel() the last level would count as full with 0 experience.
    return hasNextLevel(level) && playerExperience->experience >= experienceLevels->getInfoAboutLevel(level).experience;
}

// Uses the published values, so it follows updateSubjects() rather than the record.
ExperienceLevelInfo ExperienceController::getLevelInfo() const
{
    return getLevelExperienceInfoForLevel(_currentLevel.value());
}

ExperienceLevelInfo ExperienceController::getLevelExperienceInfoForLevel(int playerLevel) const
{
    // levelsCount() includes the last level, which cannot be left. With 4 levels,
    // lastLevelExperience is what level 3 asks for.
    return {
        .currentLevel = playerLevel,
        .hasNextLevel = hasNextLevel(playerLevel),
        .currentLevelExperience = _experience.value(),
        .nextLevelExperience = experienceLevels->getInfoAboutLevel(playerLevel).experience,
        .lastLevelExperience = experienceLevels->getInfoAboutLevel(experienceLevels->levelsCount() - 1).experience,
    };
}

// ---- Gaining ------------------------------------------------------------------------------------------------------

void ExperienceController::addExperience(int amount, RefererCategory category, GameEconomyAnalyticsType analyticsType,
    const Own<InGameEventInfo>& currentEvent)
{
    addExperienceInternal(amount);
    AnalyticsManager::Instance().logGameEconomyEvent(
        analyticsType, GameEconomyType::Earned, PaymentCurrency::Experience, amount, category, currentEvent, "");
}

// Credits the amount without an economy event, unlike the overload above.
void ExperienceController::addExperience(const AdditionalBenefit& benefit)
{
    if (benefit.isCorrectType(EntityType::Experience)) addExperienceInternal(benefit.amount);
}

void ExperienceController::addExperienceInternal(int amount)
{
    if (amount <= 0) return;
    PlayerExperience& record = recordToChange();
    record.experience = addAmount(record.experience, amount);
    FirstSessionEvent::shouldReportExperience(record.experience);
    std::optional<TransactionBenefit> prize;
    if (canLeaveLevel()) prize = upgradePlayerLevel();
    publishAndSave();
    if (prize) giveReward(*prize); // In the same frame, so that the disk never holds the level without its reward.
}

// Call it only when canLeaveLevel() holds, or the experience could drop below zero. With 120
// experience in a level that needs 100, the player enters the next one with 20. One call leaves
// one level.
TransactionBenefit ExperienceController::upgradePlayerLevel()
{
    // Read before the level rises, as both the cost and the reward belong to the level being left.
    const ExperienceOneLevel finished = experienceLevels->getInfoAboutLevel(playerExperience->level);
    playerExperience->experience -= finished.experience;
    const int newLevel = ++playerExperience->level;
    const TransactionBenefit prize = prizeFor(finished);
    LevelUpPopUpNowRoute::startRoute({.level = newLevel, .prizes = prize});
    AnalyticsManager::Instance().logLevelUp(newLevel, _tableId);
    return prize;
}

void ExperienceController::giveReward(const TransactionBenefit& prize)
{
    TransactionBenefitProcessor::give(prize, RefererCategory::LevelUp, nullptr);
}

void ExperienceController::resetExperience()
{
    recordToChange().experience = 0;
    publishAndSave();
}

// Keeps the experience, so isLevelUp() turns true if that already covers level 1.
void ExperienceController::resetLevel()
{
    recordToChange().level = 1;
    publishAndSave();
}

}
