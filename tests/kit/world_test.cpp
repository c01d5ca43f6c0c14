/*
 * Enters the world with a player record made to measure, and gives tests short ways to raise the
 * experience and to read the HUD.
 */
#include "kit/world_test.h"

#include "tutorials/records/all_tutorial_statuses.h"

namespace quarrytide {

void WorldTest::enterAt(int level, int experience, std::vector<std::string> finishedTutorials)
{
    enterWorld([=](ApiPlayer& player) {
        player.coreData->coins = 250;
        player.coreData->crystals = 20;
        // The reference points to the record that the list already holds, so the fields set below
        // land in the player's data.
        PlayerExperience& record = *player.mergeData->experienceInfos.emplace_back(make<PlayerExperience>());
        record.tableId = "main";
        record.level = level;
        record.experience = experience;
        for (const std::string& id : finishedTutorials) {
            auto& status =
                *player.mergeData->tutorialStatuses->finishedTutorials.emplace_back(make<OneTutorialState>());
            status.tutorialId = id;
            status.timesCompleted = 1;
        }
    });
}

void WorldTest::gainExperience(int amount)
{
    controller<IExperienceController>().addExperience(
        amount, RefererCategory::UnlockCloud, GameEconomyAnalyticsType::Standalone, nullptr);
}

std::string WorldTest::counter(const std::string& name)
{
    // The number stands in a child of the counter: "Coins" reads the text of "Coins/Amount".
    return textOf(name + "/Amount");
}

}
