/*
 * Checks the text, map, enum and rounding helpers, mostly at their edges: characters that take two
 * UTF-16 units, broken UTF-8, keys that are erased and added again, enum values without a name,
 * and numbers too large for an int.
 */
#include "engine/core/enum_name.h"
#include "engine/core/numbers.h"
#include "engine/core/ordered_map.h"
#include "engine/core/text.h"

#include <gmock/gmock.h>

#include <string>

using namespace quarrytide;
using testing::ElementsAre;
using testing::Pair;

TEST(Text, countsAndCutsAsUtf16Does)
{
    // The island takes two units and the others one each, which makes 5. Starts and lengths count
    // in these units, so a part of 3 would end inside the island and leaves it out.
    const std::string text = "aé🏝b";
    EXPECT_EQ(utf16Length(text), 5u);
    EXPECT_EQ(utf16Part(text, 1, 1), "é");
    EXPECT_EQ(utf16Part(text, 0, 3), "aé"); // no half island
    EXPECT_EQ(utf16Part(text, 2), "🏝b");
    EXPECT_EQ(fromUtf16(toUtf16(text)), text);
}

TEST(Text, brokenUtf8IsRepaired)
{
    const std::string whole = "Ωμέγα 🏝";
    EXPECT_EQ(repairedUtf8(whole), whole);
    // FF is valid nowhere, and C3 lacks its second byte; each becomes one replacement character.
    EXPECT_EQ(repairedUtf8("a\xFF\xC3"), "a\uFFFD\uFFFD");
    // The three bytes begin one character of four, so they give one replacement together, and the
    // "!" survives.
    EXPECT_EQ(repairedUtf8("\xF0\x9F\x8F!"), "\uFFFD!");
    EXPECT_EQ(repairedUtf8("\xED\xA0\x80").find("\xED"), std::string::npos); // half a pair is no character
}

TEST(OrderedMap, keepsTheOrderInWhichKeysCameIn)
{
    OrderedMap<std::string, int> map{{"b", 1}, {"a", 2}};
    map["b"] = 3;
    map.set("c", 4);
    EXPECT_THAT(map, ElementsAre(Pair("b", 3), Pair("a", 2), Pair("c", 4)));
    map.erase("a");
    // A new value leaves a key in its place, but a key that was erased comes back at the end.
    map["a"] = 5;
    EXPECT_THAT(map, ElementsAre(Pair("b", 3), Pair("c", 4), Pair("a", 5)));
    EXPECT_EQ(map.get("x"), nullptr);
    EXPECT_THROW(map.at("x"), std::out_of_range);
}

TEST(OrderedMap, findsEveryKeyInALargeMap)
{
    OrderedMap<int, int> map;
    // Multiples of 64 share their lowest six bits, which crowds a table that looks only at those.
    // After the even ones are erased, the first key is 1 * 64.
    for (int i = 0; i < 1000; ++i) map.set(i * 64, i);
    for (int i = 0; i < 1000; i += 2) EXPECT_TRUE(map.erase(i * 64));
    EXPECT_EQ(map.size(), 500u);
    for (int i = 0; i < 1000; ++i) EXPECT_EQ(map.contains(i * 64), i % 2 == 1);
    EXPECT_EQ(map.begin()->first, 64);
}

namespace {
enum class Tide { Unknown = -1, Low, High = 3, Flood = 3 };
enum class Far { Away = 500 };
}
template <>
struct quarrytide::EnumRange<Far> {
    // The values among which the names of Far are sought; 500 lies within them.
    static constexpr int first = 490, last = 510;
};

TEST(EnumName, spellsMembersAsTheSourceDoes)
{
    EXPECT_EQ(enumName(Tide::Unknown), "Unknown");
    // Two members share the value 3 and the first one names it; a value without a member is
    // spelled as its number.
    EXPECT_EQ(enumName(Tide::Flood), "High");
    EXPECT_EQ(enumName(static_cast<Tide>(2)), "2");
    EXPECT_EQ(enumName(Far::Away), "Away");
    EXPECT_EQ(enumValue<Tide>("Low"), Tide::Low);
    EXPECT_EQ(enumValue<Tide>("low"), std::nullopt);
    EXPECT_THAT(enumValues<Tide>(), ElementsAre(Tide::Unknown, Tide::Low, Tide::High));
}

TEST(Numbers, halvesGoToTheEvenNeighbour)
{
    EXPECT_EQ(roundHalfEven(2.5), 2.0);
    EXPECT_EQ(roundToInt(3.5f), 4);
    EXPECT_EQ(roundToInt(-2.5), -2);
    // Too large for an int, so it stops at the largest one.
    EXPECT_EQ(roundToInt(1e300), 2147483647);
}
