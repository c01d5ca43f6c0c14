/*
 * Composes the landscapes for scenes on the warm islands. A stage starts from one of two bases,
 * the shore with its lagoon or the clearing in the jungle, adds its own figures and closes with a
 * common foreground. Unlike the base's lists, which are assigned outright, the stage's figures are
 * added to what is there. Each call returns a fresh Landscape, so no stage affects another.
 */
#include "board/tables/table_ids.h"
#include "world/art/animals/animals.h"
#include "world/art/heroes/heroes.h"
#include "world/art/island/landmarks.h"
#include "world/art/resources/resources.h"
#include "world/art/story/stage_kit.h"
#include "world/art/story/stage_props.h"
#include "world/art/story/stages.h"

namespace quarrytide {

using namespace stage;

namespace {
using enum CoastFeature::Kind;

// The last three values weight red up and blue down, which warms the whole picture.
constexpr Landscape::Weather lateSun{0x38a8ec, 0xffe8c4, 2600, 0.55f, 9, {1.03f, 1, 0.95f}};

// The counterpart of a temperate coast: climate and sea are those of the second table, held by
// pointer, while the weather is a copy.
Landscape warmIsland(std::vector<Landscape::Land> lands)
{
    return {.climate = &Climate::ofMap(SECOND_TABLE_ID),
        .sea = &Sea::ofMap(SECOND_TABLE_ID),
        .weather = lateSun,
        .lands = std::move(lands)};
}

// Sand down to a lagoon, and on its far side a green island under a volcano. The fog keeps out at sea.
Landscape shore()
{
    // The first beach forms the near ground. The lagoon lies between it and the two headlands at
    // depths 1700 and 1800, which carry the volcano.
    Landscape land = warmIsland({{Beach, {0, -600}, 780}, {Headland, {900, 100}, 420}, {Headland, {-1150, -50}, 420},
        {Headland, {-700, 1700}, 420}, {Headland, {-1250, 1800}, 420}});
    // The list is assigned, not extended, so it must stand before the calls that plant more.
    land.figures = {{{Landmarks::volcano, 0x8c6c70}, 0, {-950, 1950}, 1.7f}, {palm, 0, {-440, 40}, 2},
        {palm, 2, {-520, 120}, 1.6f}, {fern, 1, {-470, 0}, 1.6f}};
    plant(land, palm, {-800, 1650}, {500, 100}, 12, 1.3f);
    plant(land, palm, {620, 170}, {190, 110}, 9, 1.6f);
    plant(land, fern, {560, 60}, {150, 60}, 8, 1.6f);
    // The 26 puffs run from x = -300 to x = 2950. The volcano at x = -950 is thus left clear of
    // them.
    for (int i = 0; i < 26; ++i) land.fog.push_back({{130.0f * i - 300, 2500 + 300 * scatter(i, 1)}, 3 + scatter(i)});
    return land;
}

// A clearing among palms and jungle trees, with a view of the volcano.
Landscape clearing()
{
    // Three lands make the near ground. The fourth lies far behind them, under the volcano.
    Landscape land = warmIsland({{Headland, {0, -500}, 900}, {Headland, {-900, 300}, 700}, {Headland, {900, 300}, 700},
        {Headland, {300, 1900}, 560}});
    land.figures = {{{Landmarks::volcano, 0x8c6c70}, 0, {330, 2000}, 1.9f}};
    plant(land, palm, {300, 1600}, {500, 80}, 10, 1.4f);
    // Jungle, ferns and hibiscus are planted in pairs, left and right, at nearly mirrored places.
    // The opening between them keeps the volcano in view and leaves room for a stage's main
    // figures.
    plant(land, jungle, {-560, 330}, {300, 130}, 11, 1.9f);
    plant(land, jungle, {560, 330}, {300, 130}, 11, 1.9f);
    plant(land, palm, {-190, 330}, {80, 40}, 3, 1.8f);
    plant(land, fern, {-420, 180}, {230, 40}, 12, 1.7f);
    plant(land, fern, {420, 180}, {230, 40}, 12, 1.7f);
    plant(land, hibiscus, {-380, 130}, {200, 30}, 5, 1.2f);
    plant(land, hibiscus, {400, 130}, {200, 30}, 5, 1.2f);
    return land;
}

void addWarmForeground(Landscape& land)
{
    // The plants keep to the left and right corners, more than 220 from the middle, so they do not
    // cover the figures.
    add(land,
        {{fern, 2, {-262, -440}, 1.6f}, {hibiscus, 2, {-222, -462}}, {fern, 1, {262, -440}, 1.6f},
            {marigolds, 2, {222, -462}, 1.2f}});
}
}

Landscape TropicalStages::lagoon()
{
    Landscape land = shore();
    // The hut and the outrigger stand at depths 700 and 640, out in the lagoon, while the bar and
    // the hammock stay on the near sand.
    add(land,
        {item({toy::beachBar, 0xe8c060}, 0, {10, 60}, 14, 1.35f), item({toy::hammock, 0xff6c5c}, 0, {-265, 60}, 40),
            {{Landmarks::stiltHut, 0xe8c060}, 0, {330, 700}, 1.4f},
            {{Landmarks::outrigger, 0xff8c2c}, 0, {-110, 640}, 1.2f}, {marigolds, 1, {-120, -30}, 1.2f},
            {hibiscus, 0, {160, 20}}});
    addWarmForeground(land);
    return land;
}

Landscape TropicalStages::beach()
{
    Landscape land = shore();
    // The rowing boat is drawn up on the sand in front of the parasol; the sailing boat, at depth
    // 1000, is out on the water.
    add(land,
        {item({Landmarks::parasol, 0xff5c5c}, 0, {20, 40}, 0, 1.7f), item({toy::hammock, 0x2cb8d8}, 0, {-260, 90}, 40),
            item({level<toy::surferPiece>}, 2, {150, 60}), item({level<toy::surferPiece>}, 4, {200, 100}),
            item({Landmarks::rowingBoat, 0x3c8cd8}, 0, {-90, -40}, 0, 1.1f),
            {{WildPlants::shells, 0xff6c5c}, 1, {110, -60}, 1.2f},
            {{Landmarks::sailingBoat, 0xd0503c}, 0, {-90, 1000}, 1.9f}});
    addWarmForeground(land);
    return land;
}

Landscape TropicalStages::bananas()
{
    Landscape land = clearing();
    constexpr Scenery banana{level<toy::bananaSource>}, monkey{level<toy::monkeyChain>};
    // The largest plant stands in the middle at the back with two smaller ones beside it. The four
    // monkeys use four different numbers, so no two are alike.
    add(land,
        {item(banana, 5, {0, 130}, 0, 1.9f), item(banana, 3, {-190, 150}, 0, 1.5f),
            item(banana, 3, {180, 170}, 0, 1.5f), item(banana, 2, {130, 10}, 0, 1.2f),
            item(monkey, 1, {-110, -10}, 0, 1.3f), item(monkey, 4, {25, -30}, 0, 1.3f),
            item(monkey, 2, {-270, 40}, 0, 1.2f), item(monkey, 0, {-200, -40})});
    addWarmForeground(land);
    return land;
}

Landscape TropicalStages::gorilla()
{
    Landscape land = clearing();
    constexpr Scenery banana{level<toy::bananaSource>}, monkey{level<toy::monkeyChain>};
    // The gorilla comes from the same chain as the monkeys, as number 7. It stands nearer than
    // both large banana plants, so they frame it without hiding it.
    add(land,
        {item(monkey, 7, {0, 60}, 0, 1.8f), item(banana, 5, {-250, 130}, 0, 1.6f), item(banana, 5, {230, 150}, 0, 1.6f),
            item(banana, 0, {-150, -40}, 0, 1.2f), item(monkey, 0, {-210, 0})});
    addWarmForeground(land);
    return land;
}

Landscape TropicalStages::flamingo()
{
    Landscape land = shore();
    add(land,
        {item({toy::ridingFlamingo, 0x20b4a8}, 0, {0, 330}, 0, 2.6f),
            {{Landmarks::stiltHut, 0xe8c060}, 0, {380, 800}, 1.5f}, item({level<toy::surferPiece>}, 4, {-190, 60}),
            item({level<toy::surferPiece>}, 1, {-250, 90}), {{WildPlants::shells, 0xff6c5c}, 1, {60, 0}, 1.3f}});
    addWarmForeground(land);
    return land;
}

Landscape TropicalStages::peacock()
{
    Landscape land = clearing();
    constexpr Scenery magnolia{level<toy::magnoliaSource>};
    // The bird stands in front at depth 40; the two large magnolias, at 150 and 170, form its
    // background.
    add(land,
        {item({level<toy::birdChain>}, 9, {0, 40}, 0, 2.1f), item(magnolia, 5, {-230, 150}, 0, 1.7f),
            item(magnolia, 5, {220, 170}, 0, 1.7f), item(magnolia, 1, {-330, 90}, 0, 1.4f),
            {marigolds, 2, {-150, 0}, 1.3f}, {hibiscus, 1, {160, 10}}});
    addWarmForeground(land);
    return land;
}

}
