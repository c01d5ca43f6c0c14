/*
 * Pins the arithmetic of prices and big numbers with tables of inputs and expected results. The
 * first tests call static functions of CrystalsManager that turn waits, crystals and rarities into
 * prices, and most of their cases sit on either side of a rounding or band limit. The later ones
 * check how BigNumber stores, combines and prints amounts.
 */
#include "economy/rewards/big_number.h"
#include "economy/rewards/crystals_manager.h"
#include "kit/game_test.h"
#include "shell/tools/format_big_number.h"

namespace quarrytide {
namespace {

template <class From, class To = int>
using Cases = std::vector<std::pair<From, To>>;

TEST(Prices, SkippingAWaitCostsACrystalForEachHundredSeconds)
{
    // Seconds go in as milliseconds. Halves round to the even number, so 150 (1.5) and 250 (2.5)
    // both cost 2 while 251 costs 3, and even no wait at all costs 1.
    for (const auto& [seconds, price] :
        Cases<int64_t>{{0, 1}, {60, 1}, {150, 2}, {250, 2}, {251, 3}, {3600, 36}, {86400, 864}})
        EXPECT_EQ(CrystalsManager::getCrystalsPriceForTime(seconds * 1000), price) << seconds;
}

TEST(Prices, TheMinutesOfALongWaitAreCheaper)
{
    constexpr int64_t minute = 60'000;
    // Pairs of whole minutes and units per minute, taken at the edges of the bands. The rate holds
    // for the whole wait, so 13 minutes cost 13 * 35 = 455 units, less than the 600 of 12 minutes.
    const Cases<int> unitsPerMinute{
        {4, 60}, {5, 50}, {12, 50}, {13, 35}, {34, 35}, {35, 28}, {49, 28}, {50, 23}, {124, 23}, {125, 20}};
    // The added 59,999 ms are just short of another minute and must not change the price.
    for (const auto& [minutes, units] : unitsPerMinute)
        EXPECT_EQ(CrystalsManager::getUpgradeTimePriceUnits(minutes * minute + 59'999), minutes * units);
    EXPECT_EQ(CrystalsManager::currencyPriceByTime(60 * minute, 14), 2);
    EXPECT_EQ(CrystalsManager::currencyPriceByTime(600 * minute, 14), 18);
    EXPECT_EQ(CrystalsManager::getCoinsPriceForTime(60 * minute), 63);
}

TEST(Prices, AreRoundNumbers)
{
    for (const auto& [crystals, coins] : Cases<int>{{0, 0}, {1, 10}, {2, 15}, {10, 85}, {20, 175}, {100, 870}})
        EXPECT_EQ(CrystalsManager::getCoinsAmountFromCrystals(crystals), coins);
    // The step grows with the amount: 3 goes to a multiple of 5, 137 to one of 10. Halfway cases
    // take the even multiple, so 12.5 falls to 10 and 17.5 rises to 20.
    for (const auto& [amount, rounded] :
        Cases<float>{{3, 5}, {12, 10}, {12.5, 10}, {17.5, 20}, {101, 100}, {137, 140}, {512, 500}, {2624, 2600}})
        EXPECT_EQ(CrystalsManager::roundCurrencyAmount(amount), rounded);
}

TEST(Prices, RarerObjectsHaveLargerDiscounts)
{
    // The upper end of a band belongs to it: 100 still gets 0.1, and 100.5 gets 0.2.
    for (const auto& [rarity, discount] :
        Cases<float, float>{{100, 0.1f}, {100.5, 0.2f}, {4000, 0.85f}, {150001, 0.99f}})
        EXPECT_EQ(CrystalsManager::getExtraObjectDiscount(rarity), discount);
}

using BigNumbers = GameTest;

TEST_F(BigNumbers, KeepSixDigits)
{
    // Reads the stored parts directly. Digits past the sixth are cut, not rounded (1234567 becomes
    // 123456 and one zero), and zeroes move into the value while it has room.
    const auto digitsOf = [](BigNumber number) { return std::pair<uint64_t, int>(number.value, number.zeroes); };
    EXPECT_THAT(digitsOf(BigNumber::createNormalized(1234567, 0)), testing::Pair(123456, 1));
    EXPECT_THAT(digitsOf(BigNumber::createNormalized(5, 3)), testing::Pair(5000, 0));

    const BigNumber million(1, BigNumberSuffix::M);
    EXPECT_EQ(million + BigNumber(250, BigNumberSuffix::K), BigNumber(125, 4));
    // The 9 is lost, as it lies below the six digits that a million keeps.
    EXPECT_EQ(million + BigNumber::fromInt(9), million);
    EXPECT_EQ(BigNumber::fromInt(5) - BigNumber::fromInt(7), BigNumber::zero);
    EXPECT_EQ(million * 25000.f, BigNumber(25, BigNumberSuffix::B));
    EXPECT_EQ(million / 16.f, BigNumber::fromInt(62500));
    EXPECT_EQ(million * -1.f, BigNumber::zero);
    EXPECT_EQ(million / BigNumber(4, 5), 2.5);
    EXPECT_LT(BigNumber::fromInt(999'999), million);

    expectError("BigNumber Infinity div 1M / 0");
    EXPECT_TRUE(std::isinf(million / BigNumber::zero));
}

TEST_F(BigNumbers, AreWrittenWithThreeDigitsAndASuffix)
{
    // Each case is a value, its count of zeroes and the text. Digits are cut here too, hence 1.23M
    // for 1239999. After T at 12 zeroes come letter pairs, one for every three zeroes: aa at 15,
    // az at 15 + 25 * 3 = 90, zz at 15 + 675 * 3 = 2040. Beyond that the exponent is written out.
    const Cases<BigNumber, std::string> cases{{{999, 0}, "999"}, {{1000, 0}, "1K"}, {{1500, 0}, "1.5K"},
        {{1239999, 0}, "1.23M"}, {{5, 2}, "500"}, {{0, 5}, "0"}, {{100, 12}, "100T"}, {{1, 15}, "1aa"},
        {{1, 90}, "1az"}, {{1, 93}, "1ba"}, {{1, 2040}, "1zz"}, {{1, 2043}, "1e2043"}};
    for (const auto& [number, text] : cases) EXPECT_EQ(number.ToString(), text);
    EXPECT_EQ(FormatBigNumber::formatPerSecond(1500, 0), "1.5K/s");
}

}
}
