/*
 * Checks when the player is asked to rate the game and what the answers lead to, and then how the
 * story pop-up moves through its parts. The rating tests wipe the record of the last request and
 * reopen the world, because the request comes up on arrival. The story tests follow the index of
 * the next part over time, so changing one wait shifts the checks after it.
 */
#include "backend/config/game_config.h"
#include "data/storage/key_value.h"
#include "engine/device/system_services.h"
#include "kit/reported_events.h"
#include "kit/world_test.h"
#include "services/bridge/veltro_native.h"
#include "shell/routes/rate_mini_route.h"
#include "shell/spare/game_story_pop_up.h"
#include "shell/tween/tweenable.h"

namespace quarrytide {

namespace {

using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;

struct Rating : WorldTest {
    void reopenWorld()
    {
        const auto before = scene();
        MergeWorldSceneBase::openCurrentScene();
        // The old scene has to go first, or the wait for a scene could be answered by the one that
        // is leaving.
        ASSERT_TRUE(waitUntil([&] { return !before; }) && waitForScene());
        wait(2);
    }
    void arriveUnaskedAt(int level)
    {
        enterAt(level, 0);
        // The first arrival could already have asked and left its record. The key is removed and
        // the events are recorded from here, so that only the next arrival counts.
        KeyValue::deleteKey("rate.shown");
        events = ReportedEvents::listen();
        reopenWorld();
    }
    // Holds if a single recorded line contains both texts.
    static auto action(const char* type) { return Contains(AllOf(HasSubstr("Rate Game Action"), HasSubstr(type))); }

    Own<ReportedEvents> events;
};

TEST_F(Rating, IsNotAskedForBelowLevel15)
{
    arriveUnaskedAt(14);
    EXPECT_FALSE(find("RateGamePopUp"));
    EXPECT_FALSE(find("LikeGamePopUp") || find("InviteForCoinsPopUp")) << "A launch never offers these";
}

TEST_F(Rating, IsAskedForOnceAndLeadsToTheStore)
{
    arriveUnaskedAt(15);
    screenshot("request");
    // What is stored is the number of the launch, from which the gap to the next request is
    // counted.
    EXPECT_EQ(KeyValue::readInt("rate.shown"), player().launch);
    tap("Rate");
    wait(1);
    EXPECT_TRUE(RateMiniRoute::isRated());
    EXPECT_THAT(SystemServices::current().takeCalls(), Contains("open " + GameConfig::PackageId().installUrl));
    EXPECT_THAT(events->lines, AllOf(action("Rate_Promt_Opened"), action("Rate_Clicked")));
    EXPECT_FALSE(scene()->lockerRoutes->isBlockedPlanedList());

    reopenWorld();
    EXPECT_FALSE(find("RateGamePopUp"));
}

TEST_F(Rating, EndsUnratedWhenClosedOrLeftToTheStoresOwnPrompt)
{
    arriveUnaskedAt(15);
    tap("CloseButton");
    wait(1);
    EXPECT_FALSE(scene()->lockerRoutes->isBlockedPlanedList());

    VeltroNative::setAndroidNativeReviewsEnabled(true);
    player().launch = 0;
    // Done as soon as the call returns. The request is recorded as shown but not as rated.
    EXPECT_TRUE(RateMiniRoute::startRateRoute(scene()).done());
    EXPECT_THAT(events->lines, action("Native_Rate_Opened"));
    EXPECT_EQ(KeyValue::readInt("rate.shown"), 1);
    EXPECT_FALSE(RateMiniRoute::isRated());
}

TEST_F(Rating, IsAskedForAgainAfterGapsThatGrow)
{
    enterAt(15, 0);
    // The launches stand on both sides of the steps: the gap of an unrated game is 4 at 19, 9 from
    // 21 to 49, 19 from 50 to 99 and 49 at 100, where a rating no longer makes it longer.
    const struct {
        int launch, gap, gapWhenRated;
    } cases[] = {{19, 4, 9}, {21, 9, 19}, {49, 9, 19}, {50, 19, 39}, {99, 19, 39}, {100, 49, 49}};
    for (const auto& [launch, gap, gapWhenRated] : cases)
        for (const bool rated : {false, true})
            for (const int beyond : {0, 1}) {
                player().launch = launch;
                KeyValue::writeInt("rate.liked", rated);
                // Puts the last request exactly one gap back, or one launch more. At launch 19,
                // unrated, a request at 15 is too recent and one at 14 is old enough.
                KeyValue::writeInt("rate.shown", launch - (rated ? gapWhenRated : gap) - beyond);
                EXPECT_EQ(RateMiniRoute::isTimeToShow({}), beyond == 1) << launch << (rated ? " rated" : "");
            }
}

struct Story : PlayTest {
    void begin()
    {
        logIn();
        bool exists = false;
        GameStoryPopUp::create(scene(), [&] { exists = true; });
        ASSERT_TRUE(waitUntil([&] { return exists; }));
        popUp = only<GameStoryPopUp>();
    }

    Ref<GameStoryPopUp> popUp;
};

TEST_F(Story, TellsItselfAndCloses)
{
    begin();
    for (const int next : {1, 2, -1}) { // The parts come at 0.1, 1.6 and 3.1 seconds.
        // The checks fall at 0.25 and 1.5 seconds, 1.75 and 3.0, 3.25 and 4.5: shortly after a
        // part has come and shortly before the next is due. An index of -1 means that no part is
        // left.
        wait(0.25);
        EXPECT_EQ(popUp->getIndex(), next);
        wait(1.25);
        EXPECT_EQ(popUp->getIndex(), next);
    }
    screenshot("told");
    // That makes 6.9 seconds, when it hasn't begun to close. By 7.6 it is gone.
    wait(2.4);
    EXPECT_FALSE(popUp->hideStarted());
    wait(0.7);
    EXPECT_FALSE(popUp);
}

TEST_F(Story, ATapHurriesIt)
{
    begin();
    const auto second = popUp->introParts[1];
    wait(1);
    tap("TapArea");
    step(2);
    EXPECT_EQ(second->getAlphaWidget(), 1);
    // About 1.9 seconds in, past the 1.6 at which the second part would have come by itself.
    wait(0.9);
    EXPECT_EQ(popUp->getIndex(), 2) << "The timer that ran at the tap does nothing";
    wait(0.4);
    EXPECT_EQ(popUp->getIndex(), -1);
    // With no part left to hurry, a tap closes the pop-up instead.
    tap("TapArea");
    EXPECT_TRUE(popUp->hideStarted());
}

TEST_F(Story, CanBeSkippedWhileItAppears)
{
    begin();
    wait(0.3);
    tap(GameStoryPopUp::SKIP_TEMPLATE);
    wait(3);
    EXPECT_FALSE(popUp);
}

}

}
