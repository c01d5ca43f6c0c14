/*
 * Exercises the small helpers that need little of the game: random draws, gzip text, collection
 * functions, digit grouping, and work put off to a later frame. Most cases call plain functions
 * and compare results. The two cases that count random outcomes fix a seed first, so their tallies
 * repeat from run to run. The last two cases stand on GameTest, because one steps frames and the
 * other makes objects tied to a context.
 */
#include "engine/core/ordered_map.h"
#include "kit/game_test.h"
#include "runtime/util/collections.h"
#include "runtime/util/gzip_compression.h"
#include "runtime/util/later.h"
#include "runtime/util/numbers_format.h"
#include "runtime/util/u_random.h"

#include <map>

using namespace quarrytide;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

TEST(URandom, DrawsUpToSoManyElementsOfAList)
{
    RandomSequence random(3);
    const std::vector<int> list{1, 2, 3, 4};
    // Asking for 9 out of 4 gives the 4 there are, none of them twice.
    EXPECT_THAT(URandom::getRandomElements(list, 9, random), UnorderedElementsAre(1, 2, 3, 4));
    EXPECT_EQ(URandom::getRandomElements(list, 2, random).size(), 2u);
    std::vector<int> none;
    // Nothing is asserted here: an empty list must simply come through the call.
    URandom::shuffleArray(none);
}

TEST(URandom, EveryPermutationIsEquallyLikely)
{
    RandomSequence random(11);
    std::map<std::vector<int>, int> seen;
    for (int i = 0; i < 6000; ++i) {
        // The list starts in the same order each round. Shuffling the previous result again could
        // even out a bias and hide it.
        std::vector<int> list{1, 2, 3};
        URandom::shuffleArray(list, random);
        ++seen[list];
    }
    // An order that never came would be missing from the map, so the loop below could not notice
    // it.
    ASSERT_EQ(seen.size(), 6u);
    // Three elements have 6 orders, so 6000 rounds give about 1000 each. The standard deviation is
    // near 29, which makes 150 about five of them.
    for (const auto& [order, times] : seen) EXPECT_NEAR(times, 1000, 150);
}

TEST(URandom, WeightsDecideHowOftenAKeyComes)
{
    // The draws below are given no sequence of their own, so the shared generator is seeded.
    Random::seed(5);
    const OrderedMap<std::string, float> weights{{"a", 1}, {"b", 3}};
    int a = 0;
    for (int i = 0; i < 4000; ++i) a += URandom::getProbabilityItem(weights) == "a";
    // Weights need not add up to 1: "a" has 1 of 4, and 4000 / 4 = 1000.
    EXPECT_NEAR(a, 1000, 120);
    EXPECT_EQ(URandom::getProbabilityItem(OrderedMap<int, float>()), std::nullopt);
}

TEST(URandom, UniqueDrawsComeOnceEach)
{
    UniqueRandom<int> unique({1, 2, 3});
    std::vector<int> drawn;
    while (const auto element = unique.tryGetRandomElement()) drawn.push_back(*element);
    EXPECT_THAT(drawn, UnorderedElementsAre(1, 2, 3));
}

TEST(Gzip, PacksTextAndRefusesWhatIsDamagedOrTooLarge)
{
    for (const std::string text : {"", "Ωμέγα 🏝", "{\"data\":{}}"})
        EXPECT_EQ(GzipCompression::Unzip(*GzipCompression::Zip(text)), text);

    LogLines log;
    std::string packed = *GzipCompression::Zip(std::string(10'000, 'x'));
    EXPECT_EQ(GzipCompression::Unzip("not gzip at all"), std::nullopt);
    EXPECT_EQ(GzipCompression::Unzip(packed.substr(0, packed.size() / 2)), std::nullopt);
    // A gzip stream ends in 4 bytes of check sum and 4 of length, so the fifth byte from the end
    // is the last of the check sum. The packed data stays whole, and only comparing the sum can
    // reveal the change.
    packed[packed.size() - 5] ^= 1; // the check sum
    EXPECT_EQ(GzipCompression::Unzip(packed), std::nullopt);
    const std::string tooLarge(GzipCompression::largestText + 1, 'x');
    // Zip still packs a text one character over the limit; it is Unzip that refuses it.
    EXPECT_EQ(GzipCompression::Unzip(*GzipCompression::Zip(tooLarge)), std::nullopt);
    EXPECT_EQ(log.errors().size(), 4u);
}

TEST(Collections, AddOrReplaceTouchesTheFirstMatch)
{
    std::vector<int> list{1, 2, 4};
    const auto even = [](int x) { return x % 2 == 0; };
    LinqExtensions::AddOrReplace(list, 6, even);
    LinqExtensions::AddOrReplace(list, 8, [](int x) { return x > 9; });
    // 2 is the first even number and becomes 6, while 4 stays. Nothing is above 9, so 8 is
    // appended.
    EXPECT_THAT(list, ElementsAre(1, 6, 4, 8));
}

TEST(Collections, TheEarliestOfEqualKeysCounts)
{
    const std::vector<std::pair<char, int>> pairs{{'x', 1}, {'y', 2}, {'z', 1}, {'w', 2}};
    // 'y' and 'w' share the greatest value, 2, and 'y' comes first.
    EXPECT_EQ(LinqExtensions::MaxBy(pairs, &std::pair<char, int>::second).first, 'y');
    EXPECT_THAT(LinqExtensions::UniqueBy(pairs, &std::pair<char, int>::second), ElementsAre(pairs[0], pairs[1]));
    EXPECT_THROW(LinqExtensions::MaxBy(std::vector<int>(), std::identity()), std::logic_error);
}

TEST(Collections, SelectTwoTakesNeighbours)
{
    // Each element has its right neighbour taken from it: 1 - 6, 6 - 4, 4 - 8. Four elements give
    // three results.
    EXPECT_THAT(LinqExtensions::SelectTwo(std::vector{1, 6, 4, 8}, std::minus<>()), ElementsAre(-5, 2, -4));
}

TEST(Collections, MapsAreEqualWhateverTheirOrder)
{
    using Map = OrderedMap<std::string, int>;
    EXPECT_TRUE(DictionaryExtension::IsDictionaryEqualTo(Map{{"a", 1}, {"b", 2}}, Map{{"b", 2}, {"a", 1}}));
    // Each entry of the first map is also in the second, so looking from one side only would miss
    // the difference.
    EXPECT_FALSE(DictionaryExtension::IsDictionaryEqualTo(Map{{"a", 1}}, Map{{"a", 1}, {"b", 2}}));
    EXPECT_FALSE(DictionaryExtension::IsDictionaryEqualTo(Map{{"a", 1}}, Map{{"a", 2}}));
}

TEST(NumbersFormat, GroupsThreeDigits)
{
    EXPECT_EQ(NumbersFormat::formatLongNumber(999), "999");
    EXPECT_EQ(NumbersFormat::formatLongNumber(1000), "1 000");
    EXPECT_EQ(NumbersFormat::formatLongNumber(1234567), "1 234 567");
    EXPECT_EQ(NumbersFormat::formatLongNumber(-5000), "-5 000");
    // The minus sign must not count as a digit, or a gap would follow it.
    EXPECT_EQ(NumbersFormat::formatLongNumber(-500), "-500");
}

using UtilOverFrames = GameTest;

TEST_F(UtilOverFrames, LaterRunsInTheNextFrame)
{
    int runs = 0;
    Later::run([&] { ++runs; });
    EXPECT_EQ(runs, 0);
    step();
    EXPECT_EQ(runs, 1);
}

TEST_F(UtilOverFrames, AListIsDisposedWithItsContext)
{
    struct Lock {
        int disposed = 0;
        void Dispose() { ++disposed; }
    };
    const auto context = make<ManualSubjectContext>();
    const auto lock = make<Lock>();
    // The test keeps no handle to the list, so what ties it to the context must be enough to reach
    // the lock later.
    make<DisposableList<Own<Lock>>>(context)->Add(lock);
    EXPECT_EQ(lock->disposed, 0);
    context->unsubscribeAll();
    EXPECT_EQ(lock->disposed, 1);
}
