/*
 * Checks how a reward becomes a list of prizes and how a shower of coins reveals credited coins on
 * a counter. The list is a plain computation on a TransactionBenefit. The shower needs a running
 * scene: SetUp credits the counter first, then each test starts the shower, which holds part of
 * the count back and releases it as time passes.
 */
#include "economy/records/transaction_benefit.h"
#include "economy/rewards/currency_prize_logic.h"
#include "economy/spare/coins_fly_animation.h"
#include "kit/plain_counter.h"
#include "kit/play_test.h"
#include "shell/scenes/game_scene.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;

TEST(PrizesOfAReward, StandInAFixedOrderWithoutEmptyOnes)
{
    TransactionBenefit reward = TransactionBenefit::mergeItemBenefit("wood-chest", 1, 2, "main");
    reward.mergeItems.emplace_back("wood-chest:0", 0, "main");
    reward.coins = 50;
    reward.crystals = 10;
    reward.energy = 99; // Only an additional benefit is ever credited.
    for (const auto& [type, amount] : {std::pair(EntityType::UnlimitedEnergy, 60'000), {EntityType::Experience, 7},
             {EntityType::Experience, 8}, {EntityType::TemporaryWorker, 0}}) {
        reward.additionalBenefits.emplace_back().entityType = type;
        reward.additionalBenefits.back().amount = amount;
    }

    std::vector<std::string> prizes;
    for (const auto& prize : CurrencyPrizeLogic::getCurrencyPrizes(reward))
        prizes.push_back(enumName(prize.currency) + " " + std::to_string(prize.amount));
    // Experience was added after UnlimitedEnergy and still comes first. Of its two entries the
    // first counts, giving 7 and not 15, and the worker with amount 0 is left out.
    EXPECT_THAT(prizes, ElementsAre("Experience 7", "Crystals 10", "Coins 50", "UnlimitedEnergy 60000", "Item 2"));
}

class CoinShower : public PlayTest {
public:
    void SetUp() override
    {
        logIn();
        counter = PlainCounter::addTo(scene()->object(), {-200, 480});
        const auto zone = SceneObject::create("Zone", scene()->object())->addComponent<Panel>();
        shower = CoinsFlyAnimation::addTo(zone, counter, zone->object(), counter->object());
        counter->credit(130);
    }

    Ref<PlainCounter> counter;
    Ref<CoinsFlyAnimation> shower;
};

TEST_F(CoinShower, CountsCreditedCoinsInTenPortions)
{
    std::vector<int> portions;
    bool ended = false;
    shower->startFly({.maxPos = {-450, 100},
        .onAnimationEnd = [&] { ended = true; },
        .onCoinsAdded = [&](int portion) { portions.push_back(portion); }});
    // The shower takes 100 of the 130 coins off the display when it starts, although all of them
    // are already credited.
    EXPECT_EQ(counter->displayedCount, 30);
    wait(0.6);
    screenshot("falling");
    wait(0.6);
    // Each portion is a tenth of what is left, rounded down: 100 gives 10, 90 gives 9, 81 gives 8.
    // The tenth portion takes the remaining 41, so the sum is exactly 100.
    EXPECT_THAT(portions, ElementsAre(10, 9, 8, 7, 6, 6, 5, 4, 4, 41));
    EXPECT_EQ(counter->displayedCount, 130);
    wait(0.7);
    // The end is reported well after the last coin is counted, between about 1.9 and 2.2 seconds
    // from the start.
    EXPECT_FALSE(ended);
    wait(0.3);
    EXPECT_TRUE(ended);
    counter->credit(1);
    EXPECT_EQ(counter->displayedCount, 131);
}

TEST_F(CoinShower, LetsGoOfTheCounterWhenItsPopUpIsDestroyed)
{
    shower->startFly({});
    wait(0.8);
    // At 0.8 seconds the shower hasn't ended, so the coins still held back must be given to the
    // counter on destruction.
    shower->object()->destroy();
    step();
    EXPECT_EQ(counter->displayedCount, 130);
}

}
}
