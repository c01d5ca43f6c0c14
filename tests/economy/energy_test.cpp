/*
 * Plays the energy rules through the game's own controllers: login data sets the starting amount,
 * calls on energy() spend or add units, and the checks read the controller, the saved record and
 * the queued actions. Each test logs in before it touches energy(), because the controller works
 * on the logged-in player. later() takes seconds, while energy's own times are in milliseconds.
 * Several tests restart or log in again, which shows whether the saved amount agrees with the one
 * the player saw.
 */
#include "data/storage/key_value_reader.h"
#include "data/time/backend_time_manager.h"
#include "economy/economy_test.h"
#include "engine/device/notifications.h"
#include "shell/scenes/game_scene.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Energy : EconomyTest {
    static constexpr int64_t minute = 60'000;

    // Logs in a player of level 1 whose main table has this energy, with the next unit due in so many minutes.
    void logInWith(int amount, int64_t minutesTillNext, const std::function<void(PlayerEnergyInfo&)>& change = {})
    {
        logIn([&](ApiPlayer& player) {
            PlayerEnergyInfo& info = *player.mergeData->energyInfos.emplace_back(make<PlayerEnergyInfo>());
            info.tableId = "main";
            info.revisionId = newGuid();
            info.energy = amount;
            info.nextEnergyTime = inMinutes(minutesTillNext);
            // Runs last, so a test can override the values above or fill in further ones.
            if (change) change(info);
        });
    }
    // Negative minutes give a moment in the past, which is how a test makes units overdue at
    // login.
    static BackendTime inMinutes(int64_t minutes)
    {
        return BackendTime::createFromBackendTime(Clock::utcMilliseconds() + minutes * minute);
    }
    static int amount() { return energy().getCurrentEnergyAmount(); }
    static bool spend(int units) { return energy().useEnergy(units, nullptr); }
    static void add(int units)
    {
        energy().addEnergy(GameEconomyAnalyticsType::Standalone, units, RefererCategory::Unknown, nullptr, "");
    }
    // Needs at least one stored record, because back() on an empty list is undefined. The player
    // is looked up at each call, so don't keep the reference across an answer from the backend.
    static const PlayerEnergyInfo& saved() { return *player().mergeData->energyInfos.back(); }
    // Converts each reminder from device time to UTC and rounds to the nearest minute: the added
    // half minute turns 128.7 into 129, where plain division would cut it to 128.
    static std::vector<int> minutesTillReminders()
    {
        std::vector<int> minutes;
        for (const auto& [id, notification] : Notifications::current().scheduled)
            if (notification.group == "energyRefill")
                minutes.push_back(static_cast<int>(
                    (Clock::toUtc(notification.time) - Clock::utcMilliseconds() + minute / 2) / minute));
        return minutes;
    }
};

TEST_F(Energy, StartsFullAndGrowsBackByOneUnitInTwoMinutes)
{
    logIn();
    EXPECT_EQ(energy().energyAmount().value(), 82);
    EXPECT_EQ(energy().getTimeTillNext(), 0);

    // The spends at 0 s and 30 s leave 79. The timer began with the first one, so its unit is due
    // at 120 s, 90 s after the second spend; at 121 s the amount is 80.
    EXPECT_TRUE(spend(2));
    EXPECT_EQ(energy().energyAmount().value(), 80);
    EXPECT_EQ(energy("second").getCurrentEnergyAmount(), 82);
    later(30);
    EXPECT_TRUE(spend(1));
    EXPECT_EQ(energy().getTimeTillNext(), 90'000) << "A second spend doesn't start the timer again";
    later(91);
    EXPECT_EQ(amount(), 80);
    later(3600);
    EXPECT_EQ(energy().getTimeTillNext(), 0);
    EXPECT_EQ(energy().energyAmount().value(), 82);
    EXPECT_TRUE(energy().isEnergyFull().value());
}

TEST_F(Energy, TimersKeepTheirRhythmWhenWhatHasGrownIsSaved)
{
    // Units fell due 10, 8, 6, 4 and 2 minutes ago and one falls due now, so 10 becomes 16. Adding
    // a unit saves 17 with the next one due two minutes after start.
    const BackendTime start = inMinutes(0);
    logInWith(10, -10, [](PlayerEnergyInfo& info) {
        info.energyRefillStep = 3;
        info.lastRefillTime = inMinutes(-9 * 60);
    });
    EXPECT_EQ(amount(), 16);
    add(1);
    EXPECT_EQ(saved().energy, 17);
    EXPECT_EQ(saved().nextEnergyTime, start + 2 * minute);
    EXPECT_EQ(saved().energyRefillStep, 1);
    EXPECT_EQ(saved().lastRefillTime, start - 60 * minute);
}

TEST_F(Energy, MayRiseAboveItsMaximumWhichFollowsLevelAndGrants)
{
    // 10 + 100 passes the maximum and isn't cut. Nothing can grow back up there, so the saved
    // record has no next time.
    logInWith(10, 1);
    add(100);
    EXPECT_EQ(amount(), 110);
    EXPECT_FALSE(saved().nextEnergyTime.isTimeSet());

    // Ten points bring level 2, which raises the maximum from 82 to 83. The grant is repeated
    // under the same key and counts once: 83 + 20 = 103.
    gainExperience(10);
    EXPECT_EQ(energy().maxEnergy().value(), 83);
    energy().setExtraEnergy("vip_extra_energy", 20);
    energy().setExtraEnergy("vip_extra_energy", 20);
    EXPECT_EQ(energy().maxEnergy().value(), 103);

    deliverActions();
    restart();
    logIn(R"({"mergeData": {"experienceInfos": [{"tableId": "main", "level": 40}]}})");
    EXPECT_EQ(energy().maxEnergy().value(), 114);
}

TEST_F(Energy, AShortageIsToldAndCostsNothing)
{
    struct Toasts final : IToastViewer {
        std::vector<std::string> texts;
        void showToast(const ToastConfig& toast) override { texts.push_back(toast.text); }
    };
    logInWith(3, 1);
    const auto toasts = make<Toasts>();
    scene()->toastViewer = toasts;
    // follow() skips the value a subject already holds, so the list contains just what the refused
    // spend delivers.
    const auto& shortages = follow(energy().onNotEnoughEnergy());

    EXPECT_FALSE(spend(4));
    EXPECT_THAT(toasts->texts, ElementsAre("Recharge your energy"));
    EXPECT_THAT(shortages, ElementsAre(false));
    EXPECT_THAT(takeChanges(), IsEmpty());
    EXPECT_TRUE(spend(3));
}

TEST_F(Energy, APlayerWhoRunsLowIsRemindedWhenItIsFullAgain)
{
    logIn();
    // 82 - 61 leaves 21 and no reminder yet. One more leaves 20, and the 62 missing units need 124
    // minutes; the reminder comes 5 minutes after that. The next spend replaces it, so a single
    // entry remains.
    spend(61);
    EXPECT_THAT(minutesTillReminders(), IsEmpty());
    spend(1);
    EXPECT_THAT(minutesTillReminders(), ElementsAre(124 + 5));
    spend(10);
    EXPECT_THAT(minutesTillReminders(), ElementsAre(144 + 5));
}

TEST_F(Energy, IsFreeWhileItIsUnlimited)
{
    logInWith(0, 2);
    // Two grants of 30 s add up to 60 s, so 500 units cost nothing at 59 s even though the player
    // has none. At 61 s the time is over.
    energy().addUnlimitedEnergy(minute / 2);
    energy().addUnlimitedEnergy(minute / 2);
    takeChanges();
    const auto& used = follow(energy().onEnergyUsed());

    later(59);
    EXPECT_TRUE(spend(500));
    EXPECT_THAT(takeChanges(), IsEmpty());
    EXPECT_THAT(used, IsEmpty());
    later(2);
    // The returned time isn't used; the controller is asked so that it notices the expiry before
    // the subject is read.
    energy().getTimeTillNext();
    EXPECT_FALSE(energy().isUnlimitedEnergySubject().value());
}

TEST_F(Energy, ThatWasBoughtIsAppliedOnceInTheNextFrame)
{
    logInWith(10, 2);
    // Creates the controller before the purchase appears, so the bought energy reaches one that is
    // already running.
    energy();
    backend.changePlayer([](ApiPlayer& player) {
        PlayerEnergyInfo& info = *player.mergeData->energyInfos.front();
        info.revisionId = newGuid();
        info.boughtEnergy = 50;
        info.boughtEnergyTime = minute;
    });
    // Gives the delivery something to send; the backend's answer to it brings the changed player.
    CoinsManager::Instance().cheatAddCoins(1);
    deliverActions();
    step(5);
    EXPECT_THAT(takeChanges(),
        ElementsAre(
            "economics.coins.cheats-add-coins", "merge.energy.use-bought", "merge.energy.save", "merge.energy.save"));
    EXPECT_EQ(saved().energy, 60);
    EXPECT_TRUE(energy().isUnlimitedEnergySubject().value());

    // 10 + 50 stays 60 after another login, where a second application would give 110.
    logInAgain();
    EXPECT_EQ(amount(), 60);
    EXPECT_EQ(energy().unlimitedEnergyAmount().value(), minute);
}

TEST_F(Energy, NeverWaitsLongerThanOneIntervalAfterAJumpOfTheClock)
{
    // A unit due in five hours can't come from a two-minute interval, so the wait is cut to at
    // most one interval and the corrected record is queued for saving.
    logInWith(10, 5 * 60);
    EXPECT_THAT(energy().getTimeTillNext(), testing::AllOf(testing::Gt(minute), testing::Le(2 * minute)));
    EXPECT_THAT(waitingActions(), testing::Contains("merge.energy.save"));
}

TEST_F(Energy, DoesNotGrowWhenOnlyTheDevicesClockMoves)
{
    logIn();
    spend(30);
    // The backend time is noted before the device jumps and is put back afterwards, so from the
    // backend's point of view no time has passed.
    const int64_t backendTime = BackendTime::BackendNow().timestamp;
    setTime({2024, 5, 20});
    BackendTimeManager::Instance()->setBackendTime(backendTime);
    EXPECT_EQ(amount(), 52);
    EXPECT_EQ(energy().getTimeTillNext(), 2 * minute);
}

TEST_F(Energy, AnAnswerBetweenTwoSpendsNeverShowsOrSavesTheOldAmount)
{
    logIn();
    spend(10);
    const auto& shown = follow(energy().energyAmount());
    // The answer knows of the first spend alone, which left 72. That number must not show up
    // between 62 and 52.
    whileARequestIsUnderWay([] { spend(10); });
    spend(10);
    deliverActions();
    spend(10);
    EXPECT_THAT(shown, ElementsAre(62, 52, 42));

    // Four spends leave 42, and five minutes bring two whole units, hence 44.
    restart();
    later(5 * 60);
    logIn();
    EXPECT_EQ(amount(), 44);
}

TEST_F(Energy, SpentOnBothTablesIsCountedTogether)
{
    logIn();
    spend(1);
    energy("second").useEnergy(2, nullptr);
    spend(4);
    EXPECT_EQ(energy("second").totalEnergyUsed().value(), 7);
}

}
}
