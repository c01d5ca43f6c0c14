/*
 * Plays the daily wheel as a player does and checks its books: which sector it stops on, what it
 * pays, how many spins are left and when they are filled up again. The manager holds the day's
 * spins and the chosen sector, the window turns the wheel to it, and the tests compare the two
 * through the screen, the HUD and holdings. A day starts with one free spin, one for a video and
 * four for crystals. Much of the code moves the clock over midnight at awkward moments, or ends
 * the game while the wheel turns.
 */
#include "board/tables/i_merge_table_controller.h"
#include "economy/rewards/crystals_manager.h"
#include "engine/device/ads.h"
#include "features/delivery/object_delivery_controller.h"
#include "kit/world_test.h"
#include "services/analytics/analytics_manager.h"
#include "services/pushes/push_notifications_manager.h"
#include "shell/routes/mini_route.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/candy_button.h"
#include "shop/records/player_daily_bonus.h"
#include "shop/wheel/daily_bonus_manager.h"
#include "shop/wheel/fortune_wheel_category.h"
#include "shop/wheel/fortune_wheel_main_route.h"
#include "shop/wheel/fortune_wheel_pop_up.h"
#include "shop/wheel/wheel.h"

#include <fmt/format.h>

namespace quarrytide {
namespace {

using testing::ElementsAre;

struct FortuneWheel : WorldTest {
    static DailyBonusManager& manager() { return DailyBonusManager::Instance(); }
    static Ref<FortuneWheelPopUp> popUp() { return only<FortuneWheelPopUp>(); }
    static int crystals() { return CrystalsManager::Instance().crystalsQuantity.value(); }

    static std::string spins()
    {
        const auto state = manager().playerDailyBonus();
        return fmt::format("{} free, {} video, {} crystals", state->freeSpins, state->videoSpins, state->crystalsSpins);
    }

    // The crystals and the items in parcels.
    static int holdings()
    {
        int items = 0;
        for (const auto& parcel :
            world()->manager->tableController->objectDeliveryController()->objectsDelivery()->objectDeliveryInfo)
            items += static_cast<int>(parcel->deliveryItems.size());
        return items + crystals();
    }

    // The sector whose prize stands highest on the screen.
    static int sectorUnderPointer(const Wheel& wheel)
    {
        // The result is an index into the wheel's categories, and so can be compared with
        // lastPrizeSector and used for the table of amounts.
        const auto& prizes = wheel.fortuneWheelCategories;
        const auto height = [](const auto& prize) { return prize->object()->worldPosition().y; };
        return static_cast<int>(std::ranges::max_element(prizes, {}, height) - prizes.begin());
    }

    void passMidnight()
    {
        // The difference is in milliseconds. It is turned into a double before the division, so
        // the fraction of a second isn't cut off and the clock doesn't stop short of midnight. The
        // wait then lets the running game notice the new day.
        later(static_cast<double>(BackendTime::deviceNextDayTime().timeSince(BackendTime::Now())) / 1000);
        wait(1.1);
    }

    void open()
    {
        tap("DailyWheel/Button");
        wait(1.5);
        ASSERT_TRUE(popUp());
    }

    void waitForPrize()
    {
        ASSERT_TRUE(waitUntil([] { return shows("Your reward"); }, 60));
        wait(0.3);
    }

    void claim()
    {
        tap("Claim");
        waitUntil([] { return !shows("Your reward"); });
        wait(0.3);
    }
};

TEST_F(FortuneWheel, StopsOnWhatItPaysThroughAllSpinsOfADay)
{
    // The prizes by sector, in the order of the wheel's categories. A spin for crystals pays
    // double.
    constexpr int amounts[] = {1, 1, 2, 1, 1, 15, 2, 5};
    enterAt(5, 0);
    CrystalsManager::Instance().cheatAddCrystals(100);
    Ads::current().available = true;
    screenshot("button");
    open();
    screenshot("free");
    struct Spin {
        Ref<CandyButton> button;
        int price, factor;
        const char* title;
    };
    const auto wheel = popUp()->fortuneWheel;
    // The free spin comes first, then four for crystals at 5, 10, 15 and 20, and last the video.
    // The four cost 50 together, which the 100 crystals added above cover even if no prize brings
    // any.
    for (const Spin& spin :
        std::vector<Spin>{{popUp()->freeSpin, 0, 1, "Get one spin for free"}, {popUp()->crystalsSpin, 5, 2, "double"},
            {popUp()->crystalsSpin, 10, 2, "double"}, {popUp()->crystalsSpin, 15, 2, "double"},
            {popUp()->crystalsSpin, 20, 2, "double"}, {popUp()->videoSpin, 0, 1, "Spin the fortune wheel"}}) {
        EXPECT_TRUE(shows(spin.title));
        if (spin.price == 5) screenshot("paid");
        const int before = holdings(), crystalsLeft = crystals() - spin.price;
        // A double tap must start and charge one spin. The counter below would otherwise be lower
        // by a second price.
        doubleTap(spin.button->object());
        ASSERT_TRUE(waitUntil([] { return popUp()->isAnimationRunning; }, 60));
        EXPECT_EQ(counter("Crystals"), std::to_string(crystalsLeft)) << "The HUD tells the prize beforehand";
        popUp()->hideInitiated(); // It refuses while the wheel turns.
        waitForPrize();

        // For example, sector 5 on the first paid spin gives 15 * 2 = 30: the prize reads "x30",
        // and the holdings end at 30 - 5 = 25 more than before.
        const int amount = amounts[sectorUnderPointer(*wheel)] * spin.factor;
        EXPECT_EQ(sectorUnderPointer(*wheel), manager().playerDailyBonus()->lastPrizeSector);
        EXPECT_EQ(textOf("Prize"), "x" + std::to_string(amount));
        if (spin.price == 5) screenshot("prize");
        claim();
        EXPECT_EQ(holdings(), before - spin.price + amount);
    }
    wait(1);
    // With the last spin gone the window closes by itself, and the button has nothing but its
    // message left.
    EXPECT_FALSE(popUp());
    tap("DailyWheel/Button");
    wait(0.5);
    EXPECT_TRUE(shows("Come back tomorrow!"));
}

TEST_F(FortuneWheel, IsFilledOnceForEachDayOfTheDevice)
{
    setTimeZone("Asia/Tokyo"); // It is nine in the evening there.
    enterAt(5, 0);
    manager().spinMade(SpinCurrency::Free);
    // There is one free spin a day, so the second has nothing to take and the count must stay at 0
    // instead of going below it.
    manager().spinMade(SpinCurrency::Free);
    manager().spinMade(SpinCurrency::Crystals);
    for (const auto& [hours, left] :
        {std::pair(2, "0 free, 1 video, 3 crystals"), std::pair(2, "1 free, 1 video, 4 crystals")}) {
        restart();
        later(hours * 3600);
        enterWorld();
        EXPECT_EQ(spins(), left);
    }
}

TEST_F(FortuneWheel, IsFilledAtMidnightWhileTheGameStaysOpen)
{
    withDesk = true; // It shows the reminders.
    setTimeZone("Asia/Tokyo");
    enterAt(5, 0);
    // One free, one video and four crystal spins use up the day, which is why the button says to
    // come back tomorrow.
    for (const SpinCurrency spin : {SpinCurrency::Free, SpinCurrency::Video, SpinCurrency::Crystals,
             SpinCurrency::Crystals, SpinCurrency::Crystals, SpinCurrency::Crystals})
        manager().spinMade(spin);
    deliverActions();
    tap("DailyWheel/Button");
    EXPECT_TRUE(waitUntil([] { return shows("Come back tomorrow!"); }));

    // The second night shows that the reminder is planned anew after it has come, and not just
    // once. The spin is made after the reminder's time, so the one found at the end must belong to
    // the next night.
    for (int night = 0; night < 2; ++night) {
        passMidnight();
        open();
        EXPECT_TRUE(shows("Get one spin for free"));
        later(600);
        wait(1.1); // The reminder of this night comes.
        tap(popUp()->freeSpin->object());
        waitForPrize();
        claim();
        tap("CloseButton");
        wait(1);
        EXPECT_TRUE(PushNotificationsManager::isScheduled(NotificationsInfoHolder::PUSH_ID_FORTUNE_WHEEL))
            << "Nothing reminds of the next night's";
    }
}

TEST_F(FortuneWheel, OffersTheNewDaysFreeSpinInItsOpenWindow)
{
    enterAt(5, 0);
    manager().spinMade(SpinCurrency::Free);
    open();
    screenshot("before midnight");
    tap(popUp()->crystalsSpin->object());
    wait(2);
    // The spin under way costs 5 and the one after it 10, so the label must keep the 5 until the
    // prize has been shown.
    EXPECT_EQ(textOf("Price"), "5") << "The next spin is on offer before the prize";
    passMidnight();
    EXPECT_TRUE(popUp()->isAnimationRunning);
    EXPECT_FALSE(popUp()->freeSpin->object()->active()) << "The wheel still turns to yesterday's prize";
    waitForPrize();
    claim();
    EXPECT_TRUE(shows("Get one spin for free"));

    tap(popUp()->freeSpin->object());
    waitForPrize();
    // This midnight falls while the prize is on show. The prize must stay to be claimed, and the
    // new day's free spin is there afterwards.
    passMidnight();
    EXPECT_TRUE(shows("Your reward"));
    claim();
    manager().spinMade(SpinCurrency::Free);
    const int before = crystals();
    // The finger goes down on the paid spin before midnight and comes up after it, when the free
    // spin has taken its place. Letting go must neither charge the old price nor use the free
    // spin.
    press(popUp()->crystalsSpin->object());
    passMidnight();
    EXPECT_TRUE(shows("Get one spin for free"));
    screenshot("after midnight");
    letGo();
    wait(1);
    EXPECT_EQ(crystals(), before) << "The price has gone under the player's finger";
    EXPECT_EQ(spins(), "1 free, 1 video, 4 crystals");
    tap(popUp()->freeSpin->object());
    waitForPrize();
    EXPECT_EQ(spins(), "0 free, 1 video, 4 crystals");
}

// Each of the 20,000 draws adds 0.005 to its sector, so the eight sums are percentages. At 20
// percent the standard deviation is about 0.28 points, which the tolerance of one point leaves
// ample room for. A sector outside 0 to 7 makes at() throw.
TEST_F(FortuneWheel, DrawsItsSectorsByTheirWeights)
{
    logIn();
    std::vector<double> percents(8);
    for (int draw = 0; draw < 20'000; ++draw) {
        manager().refreshNextSector();
        percents.at(static_cast<size_t>(manager().nextSector)) += 100.0 / 20'000;
    }
    EXPECT_THAT(percents, testing::Pointwise(testing::DoubleNear(1), {10, 10, 20, 10, 20, 5, 15, 10}));
}

TEST_F(FortuneWheel, OpensByItselfAtLevelFiveAndOnlyThen)
{
    enterAt(4, 0);
    tap("DailyWheel/Button");
    wait(0.5);
    EXPECT_TRUE(shows("Reach level 5 to unlock"));

    const auto levelUp = [this] {
        // The level is noted once at the start, and experience is added until it changes. Other
        // windows may come up first, so the second loop taps near the corner to send them away
        // until the wheel shows or ten tries are over.
        for (const int level = world()->manager->currentPlayerLevel(); world()->manager->currentPlayerLevel() == level;)
            gainExperience(50);
        for (int taps = 0; taps < 10 && !popUp(); ++taps) {
            wait(1.5);
            if (only<PopUp>() && !popUp()) tap(Vector2{20, 20});
        }
    };
    levelUp();
    ASSERT_TRUE(popUp());
    wait(1.5);
    tap("CloseButton");
    wait(1);
    // This leads to level 6, where the wheel must not open by itself again.
    levelUp();
    EXPECT_FALSE(popUp());
}

TEST_F(FortuneWheel, AFlingSpinsItAndASlowTurnDoesNot)
{
    enterAt(5, 0);
    MiniRouteParams params;
    FortuneWheelMainRoute::miniRoute(scene(), params);
    wait(1.5);
    const auto wheel = popUp()->fortuneWheel;
    const Vector2 centre = Spot(wheel->object()).point, top = centre + Vector2{0, 200},
                  right = centre + Vector2{200, 0};

    // A quarter turn clockwise in 60 steps: the wheel follows the finger to -90 degrees and stays
    // there, too slow for a spin.
    drag(top, right, 60);
    EXPECT_NEAR(wheel->wheelBackground->getRotation(), -90, 1);
    EXPECT_FALSE(popUp()->isAnimationRunning);

    press(right);
    // The same way back in 5 steps would be a fling, but the window loses the focus before the
    // finger is lifted.
    moveTo(top, 5);
    FrameLoop::happened(WindowEvent::FocusLost);
    wait(1);
    EXPECT_FALSE(popUp()->isAnimationRunning) << "Whoever leaves the window in the middle of it asks for no spin";

    // Right to top runs against the clock, where the rotation grows, so more than 360 degrees
    // means at least a full turn in that direction.
    drag(right, top, 5);
    wait(1);
    EXPECT_GT(wheel->wheelBackground->getRotation(), 360) << "It goes on in the direction of the fling";
    waitForPrize();
    EXPECT_EQ(spins(), "0 free, 1 video, 4 crystals");

    tap("CloseButton");
    wait(0.1);
    EXPECT_FALSE(popUp()->hideStarted()) << "The prize flies first";
    EXPECT_TRUE(waitUntil([] { return !popUp(); }));
}

TEST_F(FortuneWheel, PaysWhateverEndsTheGameBeforeItStops)
{
    enterAt(5, 0);
    CrystalsManager::Instance().cheatAddCrystals(100);
    // With the free spin gone, the window offers the paid one that each round taps.
    manager().spinMade(SpinCurrency::Free);
    const std::pair<const char*, std::function<void()>> ends[] = {
        {"a quit",
            [&] {
                restart();
                enterWorld();
            }},
        {"a kill",
            [&] {
                killGame();
                enterWorld();
            }},
        {"a new log-in", [&] { logInAgain(); }},
    };
    for (const auto& [name, end] : ends) {
        SCOPED_TRACE(name);
        // What would be left had the price been paid and no prize come. The smallest doubled prize
        // is 2, so a paid prize always lifts the holdings above this. The price is read anew in
        // each round because it rises with every paid spin.
        const int left = holdings() - manager().getSpinCostCrystals();
        open();
        tap(popUp()->crystalsSpin->object());
        wait(2);
        EXPECT_TRUE(popUp()->isAnimationRunning);
        end();
        wait(2);
        EXPECT_GT(holdings(), left);
    }
    // Three of the four crystal spins are used, one for each ending, so none was lost or given
    // back by the way the game ended.
    EXPECT_EQ(spins(), "0 free, 1 video, 1 crystals");
}

}
}
