/*
 * Describes four heroes of the "second" table, each by its chain of components and its own texts,
 * and lets buildHero() make the groups. Components stand in order of level, and the chains grow
 * with the hero's order: three, four, six and seven pieces. All four have complexity 1.
 */
#include "catalogue/kit/hero_family.h"

namespace quarrytide {

namespace {

// name, banknotes that it turns into
constexpr HeroComponent HAWAIIAN[] = {
    {_("Timbrel"), 0},
    {_("Small Drum"), 1},
    {_("Big Drum"), 2},
};

// As in the other tables, the number equals the row's position, so a row put in the middle means
// renumbering those after it.
constexpr HeroComponent CAPTAIN[] = {
    {_("Sailor's Cap"), 0},
    {_("Bosun's cap"), 1},
    {_("Deputy captain Cap"), 2},
    {_("Captain's cap"), 3},
};

constexpr HeroComponent SURFER[] = {
    {_("Fish board"), 0},
    {_("Shortboard"), 1},
    {_("Hybrid board"), 2},
    {_("Gun board"), 3},
    {_("Funboard"), 4},
    {_("Longboard"), 5},
};

// The longest chain, seven rows, so its last piece has the number 6.
constexpr HeroComponent TOURIST[] = {
    {_("Children's Backpack"), 0},
    {_("Student Backpack"), 1},
    {_("Picnic Backpack"), 2},
    {_("Backpack for Motorcyclist"), 3},
    {_("Rucksack for Walks"), 4},
    {_("Rucksack with Tent"), 5},
    {_("Rucksack for Travel"), 6},
};

}

// The only hero here that sets hideComponents; the rest keep its default.
MergeItemGroup HawaiianHero::itemGroup()
{
    // The two literals of the description form one string, so the space that ends the first is
    // part of the translation key and has to stay when the text is wrapped differently.
    return buildHero({.id = ID,
        .displayName = _("Hawaiian Girl"),
        .order = 1,
        .tableId = "second",
        .components = HAWAIIAN,
        .hideComponents = true,
        .heroName = _("Hawaiian Girl"),
        .heroType = HeroType::HawaiianGirl,
        .complexity = 1,
        .heroDescription = _("Tanned girl from the island of Hawaii. She loves the ocean, surfing, dancing, and music. "
                             "Be sure that she organizes any party in the city.")});
}

MergeItemGroup CaptainHero::itemGroup()
{
    return buildHero({.id = ID,
        .displayName = _("Captain"),
        .order = 2,
        .tableId = "second",
        .components = CAPTAIN,
        .heroName = _("Captain"),
        .heroType = HeroType::Captain,
        .complexity = 1,
        .heroDescription = _("A brave sea dog who knows all kinds of marine diesel engines. Once shipwrecked, he lived "
                             "for a year on a desert island. But this did not stop him from further sea adventures.")});
}

MergeItemGroup SurferHero::itemGroup()
{
    return buildHero({.id = ID,
        .displayName = _("surfer"),
        .order = 3,
        .tableId = "second",
        .components = SURFER,
        .heroName = _("Surfer"),
        .heroType = HeroType::Surfer,
        .complexity = 1,
        .heroDescription =
            _("This guy is crazy about surfing. He sold the business to do it for the rest of his life. People say he "
              "once rode an 80 ft wave. He also often likes to hang out in a bar with a Hawaii girl.")});
}

MergeItemGroup TouristHero::itemGroup()
{
    return buildHero({.id = ID,
        .displayName = _("Tourist"),
        .order = 4,
        .tableId = "second",
        .components = TOURIST,
        .heroName = _("Tourist"),
        .heroType = HeroType::Tourist,
        .complexity = 1,
        .heroDescription = _("She has already visited half of all the countries in the world. Flaunts that he can set "
                             "up a tent faster than anyone")});
}

}
