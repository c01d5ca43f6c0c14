/*
 * Checks how records that describe themselves through a fields method travel to JSON and back. One
 * record holds a member of each kind under test, with the conditions for leaving it out, and the
 * tests read it from full text and from an empty object. The rest covers lists with foreign
 * entries and the values an object accepts directly.
 */
#include "data/json/json_support.h"

#include <gmock/gmock.h>

using namespace quarrytide;
using testing::ElementsAre;

namespace {
enum class Season { None, Spring, Summer };

struct Place : JSONSupport {
    int x = 7;
    void fields(Fields& f) override { f("x", x); }
};

// The scalar defaults differ from zero, so a member that was reset can be told from one that was
// left alone.
struct Garden : JSONSupport {
    int64_t planted = 5;
    bool open = true;
    float height = 1;
    std::string name = "old";
    std::optional<std::string> owner = "old";
    Season season = Season::Spring, best = Season::Spring;
    Place gate;
    Own<Place> well = make<Place>();
    std::vector<Place> beds;
    std::vector<std::string> visitors;
    OrderedMap<std::string, int> seeds;
    OrderedMap<int, float> prices;
    std::optional<Place> shed;

    void fields(Fields& f) override
    {
        // The same list serves reading and writing, and its order is the order of the keys in the
        // text, which is compared literally.
        f("planted", planted);
        f("open", open);
        f("height", height);
        f("name", name);
        f("owner", owner, ifSet);
        f("season", season, ifNotZero);
        // Written as "Summer", where the plain season next to it is written as the number 2.
        f("best", byName(best));
        f("gate", gate);
        f("well", well);
        f("beds", beds, ifNotEmpty);
        f("visitors", visitors);
        f("seeds", seeds);
        // Becomes [[2,0.5],[1,3]], which keeps the keys as numbers; seeds, with text keys, becomes
        // an object.
        f("prices", asPairs(prices));
        f("shed", shed, ifSet);
    }
};
}

TEST(JsonSupport, ARecordReadsBackWhatItWrote)
{
    // The planted value needs more than 32 bits, the empty owner is still set and so is written,
    // and "z" before "a" shows that maps keep their order instead of sorting.
    const std::string text = R"({"planted":5000000000,"open":false,"height":0.5,"name":"Moss","owner":"","season":2,)"
                             R"("best":"Summer","gate":{"x":1},"well":{"x":2},"beds":[{"x":3},{"x":4}],)"
                             R"("visitors":["a","b"],"seeds":{"z":1,"a":2},"prices":[[2,0.5],[1,3]],"shed":{"x":5}})";
    EXPECT_EQ(JSONObject(text).read<Garden>().toJSON().ToString(), text);
}

TEST(JsonSupport, MissingKeysReadAsZeroNoneOrFresh)
{
    Garden garden;
    garden.beds.resize(2);
    garden.well->x = 1;
    const Own<Place> well = garden.well;
    garden.fromJSON(JSONObject());
    EXPECT_EQ(garden.owner, std::nullopt);
    EXPECT_EQ(garden.well, well); // filled in place
    // Season and beds are gone because zero and empty values are left out for them. Both places
    // are back at 7, their own default, although the well held 1 before.
    EXPECT_EQ(garden.toJSON().ToString(),
        R"({"planted":0,"open":false,"height":0,"name":"","best":"None","gate":{"x":7},"well":{"x":7},)"
        R"("visitors":[],"seeds":{},"prices":[]})");
}

TEST(JsonSupport, AListLeavesOutWhatIsNoRecord)
{
    EXPECT_EQ(JsonExtensions::readArray<Place>(JSONObject(R"({"a":[1,{"x":2},null]})"), "a").size(), 1u);
    EXPECT_EQ(JsonExtensions::readKey<Place>(JSONObject(), "a").x, 7);
    EXPECT_EQ(JsonExtensions::readOptionalKey<Place>(JSONObject(), "a"), std::nullopt);
}

TEST(JsonSupport, AnObjectTakesRecordsListsAndIds)
{
    JSONObject json;
    json.set("place", Place());
    json.set("places", std::vector<Place>(2));
    json.set("numbers", std::vector{1, 2});
    // A null record adds no key at all, so "none" is missing from the text below.
    json.set("none", Own<Place>());
    // Braces and capitals are accepted on reading, but the id is written in lower case without
    // braces.
    json.set("id", Guid::parse("{0123ABCD-0000-0000-0000-0000000000ff}"));
    EXPECT_EQ(json.ToString(),
        R"({"place":{"x":7},"places":[{"x":7},{"x":7}],"numbers":[1,2],"id":"0123abcd-0000-0000-0000-0000000000ff"})");
    EXPECT_FALSE(JsonExtensions::getGuid(json, "id").isEmpty());
    EXPECT_TRUE(JsonExtensions::getGuid(json, "place").isEmpty());
    // The last group is one digit short, which makes the whole id empty.
    EXPECT_TRUE(Guid::parse("0123abcd-0000-0000-0000-0000000000f").isEmpty());
}
