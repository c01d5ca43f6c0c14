/*
 * Describes eight heroes and the components that lead to each, and builds one merge group per hero
 * through buildHero. A constant table holds the component chain, and itemGroup adds the texts, the
 * hero type, the complexity and the place in the order. Chains grow from one component for the
 * first hero to nine for the last two, while complexity rises from 0 to 4 and then stays there
 * from the fifth hero on. Each call returns a new group by value.
 */
#include "catalogue/kit/hero_family.h"

namespace quarrytide {

namespace {

// Shared by all eight heroes, so a change moves every one of them.
constexpr Vector2 HERO_CENTRE{0, -25};

// name, banknotes that it turns into, offset as an extra object, own rarity
constexpr HeroComponent MAYOR[] = {
    {_("Top Hat"), 0},
};

// The banknotes column starts at 0 for the first component, as in each table here, and goes up by
// one per row.
constexpr HeroComponent DOCTOR[] = {
    {_("Small Pill"), 0},
    {_("Medium Pill"), 1},
    {_("Big Pill"), 2},
};

// The banknotes column skips 1 and goes 0, 2, 3, 4, 5, so it can't be worked out from the row's
// position. The fifth row is the first with an offset as an extra object, which holds for the
// longer tables too.
constexpr HeroComponent BUILDER[] = {
    {_("Mallet"), 0},
    {_("Hammer"), 2},
    {_("Large Hammer"), 3},
    {_("Hammer Pro"), 4},
    {_("Mega Hammer"), 5, -55},
};

// Grand Wagon is the only component with a rarity of its own, 400. Since fields are given by
// position, it needs the offset before it.
constexpr HeroComponent FARMER[] = {
    {_("Cart Pieces"), 0},
    {_("Cart Frame"), 1},
    {_("Small Cart"), 2},
    {_("Large Cart"), 3},
    {_("Wagon"), 4, -65},
    {_("Big Wagon"), 5, -65},
    {_("Grand Wagon"), 6, -85, 400},
};

// Eight rows, with banknotes from 0 to 7. The offsets grow with the badge, from -30 to -65.
constexpr HeroComponent POLICE[] = {
    {_("Small Badge"), 0},
    {_("Regular Badge"), 1},
    {_("Medium Badge"), 2},
    {_("Big Badge"), 3},
    {_("Honorary Badge"), 4, -30},
    {_("Detective Badge"), 5, -40},
    {_("Police Captain Badge"), 6, -40},
    {_("Police Chief Badge"), 7, -65},
};

// As long as POLICE and with the same banknotes, but with one offset, -55, for the last four rows.
constexpr HeroComponent TAXI_DRIVER[] = {
    {_("Mini Checker Taxi"), 0},
    {_("Checker Taxi"), 1},
    {_("Upgraded Checker Taxi"), 2},
    {_("Super Checker Taxi"), 3},
    {_("Comfortable Checker Taxi"), 4, -55},
    {_("Enlarged Checker Taxi"), 5, -55},
    {_("Stellar Checker Taxi"), 6, -55},
    {_("Premium Checker Taxi"), 7, -55},
};

// Nine rows, yet banknotes stop at 7: the last two components both have 7. The offsets differ from
// row to row, so a new row needs one of its own.
constexpr HeroComponent FIREMAN[] = {
    {_("Fire bell"), 0},
    {_("Small Water Extinguisher"), 1},
    {_("Big Water Extinguisher"), 2},
    {_("Foam Extinguisher"), 3},
    {_("Dry Powder Extinguisher"), 4, -55},
    {_("CO2 Extinguisher"), 5, -40},
    {_("CO2 Extinguisher Cart"), 6, -55},
    {_("Chemical Extinguisher"), 7, -65},
    {_("Chemical Extinguisher Cart"), 7, -65},
};

// Ends with 7 twice, like FIREMAN, so the last merge step brings no higher banknotes value.
constexpr HeroComponent DESIGNER[] = {
    {_("Red Paintbrush"), 0},
    {_("Orange Paintbrush"), 1},
    {_("Yellow Paintbrush"), 2},
    {_("Light-blue Paintbrush"), 3},
    {_("Blue Paintbrush"), 4, -40},
    {_("Violet Paintbrush"), 5, -40},
    {_("Pink Paintbrush"), 6, -40},
    {_("Gold Paintbrush"), 7, -40},
    {_("Premium Paintbrush"), 7, -40},
};

}

// The shortest chain, a single component, and the lowest complexity, 0.
MergeItemGroup MayorHero::itemGroup()
{
    return buildHero({.id = ID,
        .displayName = _("Mayor"),
        .order = 1,
        .components = MAYOR,
        .heroName = _("Mayor"),
        .heroType = HeroType::Mayor,
        .complexity = 0,
        .itemCenterPoint = HERO_CENTRE,
        .heroDescription =
            _("The great and beloved mayor loves forms and documentation. He is determined to build a huge "
              "and rich city, the same as in his children's drawings")});
}

// Three components and complexity 1. Adjacent string literals are joined into one before use, so
// the space at the end of the first piece keeps two words apart.
MergeItemGroup DoctorHero::itemGroup()
{
    return buildHero({.id = ID,
        .displayName = _("Doctor"),
        .order = 2,
        .components = DOCTOR,
        .heroName = _("Doctor"),
        .heroType = HeroType::Doctor,
        .complexity = 1,
        .itemCenterPoint = HERO_CENTRE,
        .heroDescription = _("The new doctor, although she looks young, has two higher educations. In order for her "
                             "patients to read what she wrote to them, she sends them an SMS")});
}

MergeItemGroup BuilderHero::itemGroup()
{
    // Kept in a local because one more record has to follow those that buildHero makes; the other
    // heroes return the result directly.
    MergeItemGroup group = buildHero({.id = ID,
        .displayName = _("Builder"),
        .order = 3,
        .components = BUILDER,
        .heroName = _("Builder"),
        .heroType = HeroType::Builder,
        .complexity = 2,
        .itemCenterPoint = HERO_CENTRE,
        .heroDescription =
            _("Just a nice guy who's always hungry. He can't think or work properly until he's full. Every "
              "morning he drinks a bucket of milk and eats two loaves")});
    // Added last, so the records before it keep their positions.
    group.add({.deletedItem = true}); // the chain was one level longer once
    return group;
}

// Complexity 3 with seven components, the last step before the value levels off at 4.
MergeItemGroup FarmerHero::itemGroup()
{
    return buildHero({.id = ID,
        .displayName = _("Farmer"),
        .order = 4,
        .components = FARMER,
        .heroName = _("Farmer"),
        .heroType = HeroType::Farmer,
        .complexity = 3,
        .itemCenterPoint = HERO_CENTRE,
        .heroDescription = _("This good-natured old man knows all the nuances of plant care. Rumor has it that he buys "
                             "himself a new tractor every year.")});
}

// The first hero with complexity 4; the three after it use the same value although two of their
// chains are longer.
MergeItemGroup PoliceHero::itemGroup()
{
    return buildHero({.id = ID,
        .displayName = _("Police Officer"),
        .order = 5,
        .components = POLICE,
        .heroName = _("Police Officer"),
        .heroType = HeroType::Police,
        .complexity = 4,
        .itemCenterPoint = HERO_CENTRE,
        .heroDescription =
            _("Parents claim that she saved all the kittens from the trees in the neighborhood during the "
              "school holidays, which is why there were always a lot of plasters at home.")});
}

// Differs from the police officer in texts, type, order and component table, but not in
// complexity.
MergeItemGroup TaxiDriverHero::itemGroup()
{
    return buildHero({.id = ID,
        .displayName = _("Taxi Driver"),
        .order = 6,
        .components = TAXI_DRIVER,
        .heroName = _("Taxi Driver"),
        .heroType = HeroType::TaxiDriver,
        .complexity = 4,
        .itemCenterPoint = HERO_CENTRE,
        .heroDescription =
            _("He is a humble and helpful cab driver who goes out of his way to keep a high rating on the "
              "app. He flawlessly knows all the gates.")});
}

// The nine components of FIREMAN raise the length of the chain, not the complexity.
MergeItemGroup FiremanHero::itemGroup()
{
    return buildHero({.id = ID,
        .displayName = _("Fireman"),
        .order = 7,
        .components = FIREMAN,
        .heroName = _("Fireman"),
        .heroType = HeroType::Fireman,
        .complexity = 4,
        .itemCenterPoint = HERO_CENTRE,
        .heroDescription = _("You can always rely on this guy. He can get a cat from a tree and lead people out of a "
                             "burning house. On service 24/7, and the city can sleep peacefully.")});
}

// Last in the order at 8. A hero added after it needs the next number and its own HeroType.
MergeItemGroup DesignerHero::itemGroup()
{
    return buildHero({.id = ID,
        .displayName = _("Designer"),
        .order = 8,
        .components = DESIGNER,
        .heroName = _("Designer"),
        .heroType = HeroType::Designer,
        .complexity = 4,
        .itemCenterPoint = HERO_CENTRE,
        .heroDescription = _("She loves carrot smoothies for breakfast. Advises the Mayor on city design-code")});
}

}
