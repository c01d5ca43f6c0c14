/*
 * Fixes the behaviour of the JSON classes that callers depend on: which getters forgive a wrong
 * value and which throw, the exact text written for strings and numbers, and what malformed input
 * turns into. Objects and arrays act as views on shared data, so several tests change a nested
 * view and look at the result from its parent. Where a failure should be reported, the captured
 * log is checked as well.
 */
#include "data/json/json.h"
#include "engine/core/object.h"
#include "kit/log_lines.h"

#include <gmock/gmock.h>

#include <limits>

using namespace quarrytide;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

static JSONObject json(std::string_view text)
{
    return JSONObject(text);
}

TEST(Json, GettersConvertAsTheirCallersExpect)
{
    const JSONObject o = json(R"({"five":5,"text":"5","word":"abc","big":3000000000,"half":2.5,"more":3.5,
        "yes":" TRUE ","one":"1","on":true,"none":null,"list":[],"real":" -1.5e1 ","huge":1e300,"signs":"+-5"})");
    // No number is turned into text: a wrong type, a null and a missing key all give nullopt.
    EXPECT_EQ(o.getString("five"), std::nullopt);
    EXPECT_EQ(o.getString("none"), std::nullopt);
    EXPECT_EQ(o.getString("missing"), std::nullopt);
    // The int getter parses text and never throws here. What it can't convert, be it a word, a
    // list or 3000000000, which is beyond 32 bits, reads as 0.
    EXPECT_EQ(o.getInt("text"), 5);
    EXPECT_EQ(o.getInt("word"), 0);
    EXPECT_EQ(o.getInt("signs"), 0);
    EXPECT_EQ(o.getInt("list"), 0);
    EXPECT_EQ(o.getInt("big"), 0);
    // Halves go to the even neighbour, so 2.5 gives 2 and 3.5 gives 4.
    EXPECT_EQ(o.getInt("half"), 2);
    EXPECT_EQ(o.getInt("more"), 4);
    EXPECT_EQ(o.getInt("on"), 1);
    EXPECT_EQ(o.getLong("big"), 3'000'000'000);
    // Only a missing key is forgiven. A value that is there but can't be converted throws, as the
    // checks further down show for a word and for 1e300.
    EXPECT_EQ(o.getLong("missing"), 0);
    EXPECT_EQ(o.getFloat("real"), -15.f);
    // Case and outer spaces don't matter for the word, and any number but zero counts as true, yet
    // the text "1" throws.
    EXPECT_TRUE(o.getBool("yes"));
    EXPECT_TRUE(o.getBool("half"));
    EXPECT_FALSE(o.getBool("none"));
    EXPECT_THROW(o.getLong("word"), JsonConversionError);
    EXPECT_THROW(o.getLong("huge"), JsonConversionError);
    EXPECT_THROW(o.getFloat("word"), JsonConversionError);
    EXPECT_THROW(o.getFloat("list"), JsonConversionError);
    EXPECT_THROW(o.getBool("one"), JsonConversionError);
    // A value of the wrong kind gives an empty handle that can be tested; the exception comes only
    // when something is read through it.
    EXPECT_FALSE(o.getObject("list"));
    EXPECT_THROW(o.getObject("list").getInt("x"), NothingThere);
}

TEST(Json, ArraysAreSoftPastTheirEnd)
{
    const JSONArray a(R"([1,"x",{"y":2}])");
    EXPECT_EQ(a.getInt(3), 0);
    EXPECT_EQ(a.getInt(-1), 0);
    // Past the end the result is an empty text, while an element that is there but is no text
    // gives nullopt.
    EXPECT_EQ(a.getString(3), "");
    EXPECT_EQ(a.getString(0), std::nullopt);
    EXPECT_EQ(a.getObject(2).getInt("y"), 2);
    EXPECT_FALSE(a.getObject(3));
    // Unlike getInt, the long getter refuses an index outside the array.
    EXPECT_THROW(a.getLong(-1), std::out_of_range);
    EXPECT_THAT(JSONArray::readInt(nullptr), IsEmpty());
}

TEST(Json, TextIsWrittenByteForByte)
{
    JSONObject o;
    o.set("b", 1);
    o.set("a", std::numeric_limits<int64_t>::min());
    // Setting a key again replaces the value but keeps its first position, so "b" stays ahead of
    // "a". The slash is left as it is, and everything outside ASCII is escaped, with the four-byte
    // character becoming a surrogate pair.
    o.set("b", "\"\\/\t\v\x7F\xC3\xA9\xF0\x9F\x8F\x9D");
    o.set("none", nullptr);
    // Whole floats lose their point. Exponents have at least two digits and begin at 1E-05 on the
    // small side, while 0.0001 is written out.
    o.set("list", JSONArray::toArray(std::vector{0.1f, 1.f, 1e20f, 1e-5f, 0.0001f, 123456.7f, 1e7f, 16777216.f}));
    // Doubles stay in plain digits up to 1e14 and change to an exponent at 1e15.
    o.set("wide", JSONArray::toArray(std::vector{0.1, 123456789.125, 1e14, 1e15, -2.5e-7}));
    o.set("yes", true);
    o.set("empty", JSONObject());
    EXPECT_EQ(o.ToString(),
        R"({"b":"\"\\/\t\u000b\u007f\u00e9\ud83c\udfdd","a":-9223372036854775808,"none":null,)"
        R"("list":[0.1,1,1E+20,1E-05,0.0001,123456.7,1E+07,16777216],"wide":[0.1,123456789.125,100000000000000,1E+15,-2.5E-07],)"
        R"("yes":true,"empty":{}})");
}

TEST(Json, WhatWasReadIsWrittenBackUnchanged)
{
    // Includes an empty key and surrogates without a partner, which have to survive although they
    // form no valid character.
    for (const std::string text : {R"({"a":[1,1.5,1E+20,[],{}],"b":{"c":null},"":"\ud83d x \udc00\ud83d\udc00"})",
             R"({"long key, longer than fifteen bytes":"and a text that is longer as well","z":-0.25})"})
        EXPECT_EQ(json(text).ToString(), text);
    EXPECT_EQ(json(R"({"a":"Möwe \u006e 🏝","b":"Чайка"})").getString("a"), "Möwe n 🏝");
    // The repeated "a" keeps its first place with its last value, the twenty digits that fit no
    // integer become 0, and text after the closing brace is ignored.
    EXPECT_EQ(json(R"( {"a":1,"b":2.0,"a":1e5,"c":99999999999999999999,"d":"\u0041\/"} rest)").ToString(),
        R"({"a":100000,"b":2,"c":0,"d":"A/"})");
}

TEST(Json, MalformedTextReadsAsEmpty)
{
    LogLines log;
    // Empty text and a root of the other kind also read as empty, but without a log line. Only the
    // broken texts below are logged, ten of them with one line each.
    EXPECT_EQ(json("").Count(), 0u);
    EXPECT_EQ(json("[1]").Count(), 0u);
    EXPECT_EQ(JSONArray("{}").Count(), 0);
    EXPECT_THAT(log.lines(), IsEmpty());
    for (const char* text : {"{", R"({"a")", R"({"a":})", R"({"a":1)", R"({"a":"\u12)", R"({"a":"x)", R"({"a":--1})",
             R"({"a":tru})", R"({a:1})", R"({"a":"\)"})
        EXPECT_EQ(json(text).Count(), 0u) << text;
    EXPECT_EQ(log.lines().size(), 10u);
}

TEST(Json, HostileDepthIsMalformedAndCyclesHaveNoText)
{
    const auto nested = [](int levels) { return std::string(levels, '[') + std::string(levels, ']'); };
    LogLines log;
    // 512 levels are the deepest nesting accepted; one more makes the whole text malformed.
    EXPECT_EQ(JSONArray(nested(512)).ToString(), nested(512));
    EXPECT_EQ(JSONArray(nested(513)).Count(), 0);
    // The parser has to give up at its limit, since following ten million levels by recursion
    // would exhaust the stack.
    EXPECT_EQ(JSONArray(std::string(10'000'000, '[')).Count(), 0);

    JSONObject ring;
    ring.set("again", ring);
    EXPECT_THROW(ring.ToString(), JsonSerializationError);
    // Takes the object out of itself again, so that no cycle is left behind.
    ring.remove("again");
}

TEST(Json, ANumberThatIsNoneNamesItsPlace)
{
    LogLines log;
    JSONObject root = json(R"({"items":[0,0,0,{"id":1}]})");
    // Setting the value succeeds, and only writing the root throws. The log then names the path
    // down to the value.
    root.getArray("items").getObject(3).set("id", std::numeric_limits<float>::quiet_NaN());
    EXPECT_THROW(root.ToString(), JsonSerializationError);
    EXPECT_THAT(log.lines(), ElementsAre("[Json] Can't serialize value at path .items[3].id-nan", HasSubstr("digits")));
}

TEST(Json, ViewsShareTheirData)
{
    JSONObject parent = json(R"({"child":{"x":1}})");
    JSONObject view = parent.getObject("child");
    view.set("x", 2);
    // Stores the view's data without copying it, so the later change of "y" shows under both keys.
    parent.set("twin", view);
    view.set("y", 3);
    EXPECT_EQ(parent.ToString(), R"({"child":{"x":2,"y":3},"twin":{"x":2,"y":3}})");
    // An empty handle is refused, whereas a plain nullptr is stored as null.
    EXPECT_THROW(parent.set("none", JSONObject(nullptr)), NothingThere);
}

TEST(Json, MapsTravelAsPairs)
{
    // A pair without a value is skipped, a third element is ignored, and a later pair replaces an
    // earlier one with the same key, which leaves a=2.
    const JSONArray pairs(R"([["a",1],["b"],["a",2,"x"]])");
    EXPECT_THAT(JSONArray::readDictionaryFromStringsInts(pairs), ElementsAre(std::pair(std::string("a"), 2)));
    const OrderedMap<int32_t, std::vector<int32_t>> map{{7, {1, 2}}, {5, {}}, {3, {4}}};
    // Each value gets a pair of its own, so 7 with two values is written twice and 5 with none
    // disappears. Reading the text back therefore gives two keys, not three.
    const JSONArray written = JSONArray::toIntPairArrayDictionary(map);
    EXPECT_EQ(written.ToString(), "[[7,1],[7,2],[3,4]]");
    EXPECT_EQ(JSONArray::readDictionaryFromIntPairList(written).size(), 2u);
}

TEST(Json, AnEnumerableIsWalkedOnce)
{
    const JSONArray array("[1,2,3]");
    // The first loop uses the sequence up, even though it is const; a second walk needs a new
    // enumerator from the array.
    const auto numbers = array.getIntEnumerator();
    std::vector<int> first, second;
    for (const int number : numbers) first.push_back(number);
    for (const int number : numbers) second.push_back(number);
    EXPECT_THAT(first, ElementsAre(1, 2, 3));
    EXPECT_THAT(second, IsEmpty());
}
