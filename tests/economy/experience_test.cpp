/*
 * Feeds experience to the main controller and checks levels, rewards and saved progress. A gain is
 * added to what the player has gathered, a rise takes the price of the level away, and the rest is
 * carried on. The last two tests make the player's data change around or during a gain, where a
 * stale record could replace the newer amount.
 */
#include "economy/economy_test.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Experience : EconomyTest {
    using Progress = std::pair<int, int>;

    void logInAt(int level, int gathered)
    {
        logIn([=](ApiPlayer& player) {
            // Starts the wallet at zero, so that a reward can be read as an absolute amount.
            player.coreData->coins = player.coreData->crystals = 0;
            PlayerExperience& record = *player.mergeData->experienceInfos.emplace_back(make<PlayerExperience>());
            record.tableId = "main";
            record.level = level;
            record.experience = gathered;
        });
    }
    static Progress progress() { return {experience().currentLevel().value(), experience().experience().value()}; }
};

TEST_F(Experience, ANewPlayerNeedsTenForTheSecondLevel)
{
    logInAt(0, 0); // A stored level below 1 reads as 1.
    const ExperienceLevelInfo info = experience().getLevelInfo();
    EXPECT_EQ(info.currentLevel, 1);
    EXPECT_EQ(info.nextLevelExperience, 10);
    EXPECT_EQ(info.lastLevelExperience, 14850);

    gainExperience(0);
    gainExperience(-5);
    EXPECT_THAT(takeChanges(), IsEmpty());
    // 15 - 10 leaves 5 at level 2. The level also queues other actions, so the check looks for
    // this one among them.
    gainExperience(15);
    EXPECT_THAT(takeChanges(),
        testing::Contains(
            R"(merge.experience.save {"experienceInfo": {"tableId": "main", "level": 2, "experience": 5}})"));
    EXPECT_EQ(ExperienceManager::Instance().mainExperienceLevel(), 2);
}

TEST_F(Experience, OneGainRaisesOneLevelAtMost)
{
    logInAt(2, 0);
    // Level 2 costs 100, so 400 remain although they would pay for more. The next point makes 401,
    // pays 200 and leaves 201. After this second rise isLevelUp reads false, so false doesn't mean
    // that no level was gained.
    gainExperience(500);
    EXPECT_EQ(progress(), Progress(3, 400));
    EXPECT_TRUE(experience().isLevelUp().value());
    gainExperience(1);
    EXPECT_EQ(progress(), Progress(4, 201));
    EXPECT_FALSE(experience().isLevelUp().value());
}

TEST_F(Experience, ALevelPaysItsRewardInBothWorlds)
{
    // One point short of the 14850 that the last level costs, so a gain of 1 triggers the reward.
    // Energy is spent on both tables beforehand, and each is checked for its share.
    logInAt(20, 14849);
    energy("main").useEnergy(101, nullptr);
    energy("second").useEnergy(101, nullptr);
    gainExperience(1);
    EXPECT_EQ(crystals(), 10);
    EXPECT_EQ(coins(), 75);
    EXPECT_EQ(energy("main").getCurrentEnergyAmount(), 75);
    EXPECT_EQ(energy("second").getCurrentEnergyAmount(), 75);
}

TEST_F(Experience, KeepsGrowingAtTheLastLevel)
{
    logInAt(21, 0);
    // With no next level there is nothing to pay, so the whole amount stays on the record.
    gainExperience(100'000);
    EXPECT_EQ(progress(), Progress(21, 100'000));
    EXPECT_FALSE(experience().getLevelInfo().hasNextLevel);
    EXPECT_EQ(experience().getLevelInfo().nextLevelExperience, 0);
}

TEST_F(Experience, AnAnswerBetweenTwoGainsNeverShowsOrSavesTheOldAmount)
{
    logInAt(5, 0);
    gainExperience(10);
    const auto& shown = follow(experience().experience());
    // The answer still says 10. Showing it would put a 10 in front of the 20.
    whileARequestIsUnderWay([] { gainExperience(10); });
    gainExperience(10);
    EXPECT_THAT(shown, ElementsAre(20, 30));
    logInAgain();
    EXPECT_EQ(progress(), Progress(5, 30));
}

TEST_F(Experience, AListenerThatChangesThePlayerDoesNotUndoTheGain)
{
    logInAt(5, 0);
    gainExperience(10);
    deliverActions(); // Now the player holds a copy of the controller's record.
    // The listener runs in the middle of the gain and changes the player, whose copy still says
    // 10. Reading that copy back would lose the second gain.
    experience().experience().subscribe(
        GlobalSubjectContext::Instance(), [] { CoinsManager::Instance().cheatAddCoins(1); }, true);
    gainExperience(10);
    restart();
    logIn();
    EXPECT_EQ(progress(), Progress(5, 20));
}

}
}
