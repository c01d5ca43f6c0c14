/*
 * Checks that a new level pays its reward at once and just once, while the window and the counters
 * present it later. Experience raises the level and the coins together, then a queued flow opens
 * LevelUpPopUp, and a tap sends the coins flying to the counter. Two amounts are therefore
 * compared: coins() is what the player owns, and counter() is what the screen tells. A lesson's
 * lock can hold the window back, and kills, restarts and reopened scenes can cut it short.
 */
#include "kit/world_test.h"

#include "economy/rewards/coins_manager.h"
#include "engine/scene/frame_loop.h"
#include "engine/ui/progress_bar.h"
#include "popups/levels/level_up_pop_up.h"
#include "popups/spare/experience_pop_up.h"

namespace quarrytide {

namespace {

// The first level pays 75 coins and the second one 25. The player starts with 250.
struct LevelUp : WorldTest {
    static int coins() { return CoinsManager::Instance().coinsQuantity.value(); }
    void waitUntilNoFlowRuns()
    {
        EXPECT_TRUE(waitUntil([] { return !world()->lockerRoutes->isBlockedPlanedList(); }));
    }
    // As a lesson does, which holds back all that comes after it.
    SubjectLock startLesson()
    {
        // The lock is taken once the queue is empty, so what the test starts afterwards comes
        // behind it.
        waitUntilNoFlowRuns();
        return world()->block(world()->context, "A lesson");
    }
    void tapAnywhere() { tap(Vector2{960, 500}); }
    bool waitUntilClosed()
    {
        // The window is captured once, at the call, so this waits for that very window and isn't
        // held up by the one for the next level. With no window open it succeeds at once.
        return waitUntil([popUp = only<LevelUpPopUp>()] { return !popUp; });
    }
};

TEST_F(LevelUp, PaysAtOnceAndShowsEachLevelUntilATap)
{
    enterAt(1, 0);
    waitUntilNoFlowRuns(); // The window can open at once.
    // Level 1 needs 10 and level 2 needs 100, so 110 gives two levels in one go and 250 + 75 + 25
    // = 350 coins. The extra point then pays nothing more.
    gainExperience(110);
    gainExperience(1);
    EXPECT_EQ(coins(), 350);
    wait(3);
    EXPECT_EQ(textOf("NewLevel"), "2");
    EXPECT_EQ(counter("Coins"), "250") << "The counter tells the reward before it flies";

    tapAnywhere();
    wait(0.3);
    tapAnywhere();
    ASSERT_TRUE(waitUntilClosed());
    wait(2);
    EXPECT_EQ(textOf("NewLevel"), "3");
    EXPECT_EQ(counter("Coins"), "325") << "The counter tells the second reward before it flies";
    screenshot("waiting");
    tapAnywhere();
    wait(0.7);
    EXPECT_LT(std::stoi(counter("Coins")), 350) << "The counter counts the coins as they land";
    screenshot("flying");
    ASSERT_TRUE(waitUntilClosed());
    wait(2);
    EXPECT_EQ(counter("Coins"), "350");
    EXPECT_EQ(counter("Crystals"), "30");
    EXPECT_TRUE(find("HUD/Coins"));
}

// Until then the counters go on telling what else the player earns and spends, be it the reward itself.
TEST_F(LevelUp, StaysOffTheCountersWhileALessonHoldsItsWindowBack)
{
    enterAt(2, 0);
    const SubjectLock lesson = startLesson();
    gainExperience(100);
    CoinsManager::Instance().cheatAddCoins(10);
    wait(3);
    ASSERT_FALSE(only<LevelUpPopUp>());
    EXPECT_EQ(coins(), 285);
    // The player owns 250 + 25 + 10 = 285, but the 25 still wait for their window, so the counter
    // tells 260.
    EXPECT_EQ(counter("Coins"), "260");
    EXPECT_EQ(counter("Crystals"), "20");
    EXPECT_EQ(counter("Energy"), "84/84");
    screenshot("held back by a lesson");
    // This spends part of the waiting reward: 285 - 270 leaves 15, while the counter would stand
    // at 260 - 270 = -10 and stops at 0. After the window it tells 15.
    CoinsManager::Instance().subtractCoins({}, 270, RefererCategory::Unknown, nullptr, nullptr);
    EXPECT_EQ(counter("Coins"), "0");

    lesson.unlock();
    ASSERT_TRUE(waitUntil([] { return static_cast<bool>(only<LevelUpPopUp>()); }));
    tapAnywhere();
    ASSERT_TRUE(waitUntilClosed());
    wait(2);
    EXPECT_EQ(counter("Coins"), "15");
    EXPECT_EQ(counter("Crystals"), "25");
}

TEST_F(LevelUp, PaysOnceWhateverEndsIt)
{
    const std::pair<const char*, std::function<void()>> ends[] = {
        {"closed by code", [&] { only<LevelUpPopUp>()->hide(); }},
        {"the scene is reopened", [&] { MergeWorldSceneBase::openCurrentScene(); }},
        {"the scene is reopened during the flight",
            [&] {
                tapAnywhere();
                MergeWorldSceneBase::openCurrentScene();
            }},
        {"a new log-in", [&] { logInAgain(); }},
        {"the game is closed",
            [&] {
                restart();
                enterWorld();
            }},
        {"a pause, and then the tap",
            [&] {
                FrameLoop::pause(true);
                FrameLoop::pause(false);
                tapAnywhere();
            }},
    };
    enterAt(2, 0);
    for (const auto& [name, end] : ends) {
        SCOPED_TRACE(name);
        const int before = coins();
        gainExperience(controller<IExperienceController>().getLevelInfo().nextLevelExperience);
        wait(2);
        ASSERT_TRUE(only<LevelUpPopUp>());
        end();
        wait(4);
        // Some of these ends load the scene anew, so the totals are read once it stands and the
        // pending actions are delivered. A reward paid twice would show as 50 instead of 25.
        ASSERT_TRUE(waitForScene());
        deliverActions();
        EXPECT_EQ(coins(), before + 25);
        EXPECT_EQ(counter("Coins"), std::to_string(coins()));
    }
}

// Whatever the frame of the kill, the player finds either the old level or the new one with its reward.
TEST_F(LevelUp, AKillKeepsTheLevelAndItsRewardTogether)
{
    enterAt(1, 0);
    // A pass that loses the level is repeated with one more frame before the kill, from step(0)
    // upwards. The coins must then still be 250, and once the level survives, the 75 must be there
    // too.
    for (int frames = 0; controller<IExperienceController>().currentLevel().value() == 1; ++frames) {
        ASSERT_LE(frames, 12) << "More than 200 ms were lost";
        EXPECT_EQ(coins(), 250);
        gainExperience(10);
        step(frames);
        killGame();
        enterWorld();
    }
    EXPECT_EQ(coins(), 325);
}

TEST_F(LevelUp, IsForgottenWhenTheSceneEndsBeforeItsTurn)
{
    enterAt(1, 0);
    startLesson();
    gainExperience(10);
    wait(1);
    ASSERT_FALSE(only<LevelUpPopUp>());
    MergeWorldSceneBase::openCurrentScene();
    wait(3);
    EXPECT_EQ(coins(), 325);
    EXPECT_EQ(counter("Coins"), "325");
    EXPECT_FALSE(only<LevelUpPopUp>());
}

using ExperienceWindow = WorldTest;

TEST_F(ExperienceWindow, ShowsTheWayToTheNextLevelOrThatThereIsNone)
{
    enterAt(2, 36);
    ExperienceRoute::startRoute();
    wait(1);
    const auto popUp = only<ExperiencePopUp>();
    EXPECT_FLOAT_EQ(popUp->progressBar->value(), 0.36f);
    EXPECT_TRUE(shows("36/100"));
    screenshot("next level");

    // Level 21 comes without a goal for a next level, so both numbers are lastLevelExperience, the
    // bar is full and the surplus of 150 isn't shown.
    popUp->init({{.currentLevel = 21, .currentLevelExperience = 15000, .lastLevelExperience = 14850}});
    EXPECT_EQ(popUp->progressBar->value(), 1);
    EXPECT_TRUE(shows("14850/14850"));
    EXPECT_FALSE(shows("22"));
}

}

}
