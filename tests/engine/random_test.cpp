/*
 * Checks that seeded draws repeat, that ranges include their lower end but not their upper one,
 * and that ids are fresh unless fixed. Random draws from one shared state, while a RandomSequence
 * is a generator of its own.
 */
#include "engine/core/per_run.h"
#include "engine/core/random.h"

#include <gmock/gmock.h>

#include <set>

using namespace quarrytide;

TEST(Random, theSameSeedGivesTheSameDraws)
{
    Random::seed(7);
    const int first = Random::range(0, 1'000'000);
    // A copy taken between the two draws; putting it back repeats the second, not the first.
    const RandomSequence saved = Random::state();
    const int second = Random::range(0, 1'000'000);
    Random::seed(7);
    EXPECT_EQ(Random::range(0, 1'000'000), first);
    Random::state() = saved;
    EXPECT_EQ(Random::range(0, 1'000'000), second);
}

TEST(Random, rangesHoldTheirEnds)
{
    RandomSequence random(1);
    std::set<int> dice;
    for (int i = 0; i < 1000; ++i) dice.insert(random.next(1, 7));
    EXPECT_THAT(dice, testing::ElementsAre(1, 2, 3, 4, 5, 6));
    // An empty range gives its lower end.
    EXPECT_EQ(random.next(3, 3), 3);
    for (int i = 0; i < 1000; ++i) {
        // The span of 4'000'000'000 doesn't fit an int, so it has to be worked out in a wider
        // type.
        const int wide = random.next(-2'000'000'000, 2'000'000'000);
        EXPECT_TRUE(wide >= -2'000'000'000 && wide < 2'000'000'000);
        const float part = random.belowOne();
        EXPECT_TRUE(part >= 0 && part < 1);
    }
}

TEST(Random, idsAreFreshUnlessATestFixesThem)
{
    EXPECT_NE(newGuid(), newGuid());
    EXPECT_NE(randomBytes(16), randomBytes(16));
    useFixedIds(5);
    const Guid id = newGuid();
    const std::string bytes = randomBytes(8);
    useFixedIds(5);
    // Drawn in the opposite order this time, yet both match.
    EXPECT_EQ(randomBytes(8), bytes); // bytes and ids don't disturb each other
    EXPECT_EQ(newGuid(), id);
    useFixedIds({});
    EXPECT_EQ(id.toString().size(), 36u);
    EXPECT_EQ(Guid::parse(id.toString()), id);
}
