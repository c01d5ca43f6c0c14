/*
 * Describes the island of the loading screen as a Landscape and paints nothing itself. The climate
 * and the sea are those of the main table. Lands come first, then the single figures, and at last
 * the scattered plants, which are appended to the same list. The second number of a place grows
 * with the distance from the viewer.
 */
#include "board/tables/table_ids.h"
#include "world/art/families/families.h"
#include "world/art/heroes/heroes.h"
#include "world/art/island/landmarks.h"
#include "world/art/resources/resources.h"
#include "world/art/story/stage_kit.h"
#include "world/art/story/stage_props.h"
#include "world/art/story/stages.h"

namespace quarrytide {

using namespace stage;

namespace {
// Pier and mayor form one figure, so he keeps his place on it wherever it is put and however it is
// scaled. At the scale of 2.7 used below he ends up 1.15 x 2.7, about 3.1 times his own size.
void mayorOnPier(Model& m, unsigned planks, int seed)
{
    // The lamp stands at the other end, clear of his key.
    m.placed({}, 1, 194, [&] { Landmarks::pier(m, planks, seed); });
    m.placed({10, 22, 62}, 1.15f, 36, [&] { toy::heroFigure(m, HeroType::Mayor, Mood::Happy); });
}
}

Landscape TitleStage::island()
{
    using enum CoastFeature::Kind;
    // level<> drops the colour and passes the seed on as the level, so the seeds 0 and 1 below are
    // two levels of this building, and the bakery with 6 is at level 6.
    constexpr Scenery building{level<toy::communityBuilding>};
    Landscape land{.climate = &Climate::ofMap(MAIN_TABLE_ID),
        .sea = &Sea::ofMap(MAIN_TABLE_ID),
        .eye = {.distance = 2600, .height = 480, .zoom = 0.66f, .foot = 385},
        .weather = {0x3c9cf0, 0xd8f0fc, 4200, 0.6f, 2}};
    land.lands = {{Headland, {-380, 380}, 520}, {Headland, {330, 420}, 560}, {Headland, {-980, 160}, 260},
        {Headland, {1000, 420}, 300}, {Beach, {-40, -210}, 300}, {Beach, {620, -60}, 200}, {Beach, {960, -190}, 270},
        {Beach, {-720, -40}, 220}, {Headland, {-1900, 2300}, 260}, {Headland, {1750, 1900}, 220}};
    // This assignment replaces the whole list, so plant() may only follow it. The entries in plain
    // braces, the peaks and the boat, do without the contour that item() gives.
    land.figures = {
        {{Landmarks::peak, 0xb0a4b0}, 0, {-360, 800}, 2.2f},
        {{Landmarks::peak, 0xbcacac}, 1, {160, 860}, 2.5f},
        item({Landmarks::lighthouse, 0xe2503f}, 0, {-960, 150}, 0, 1.8f),
        item(building, 0, {0, 150}, 14, 1.5f),
        item(building, 1, {-430, 200}, 10, 1.3f),
        item({level<toy::bakeryChain>}, 6, {400, 180}, 10, 1.3f),
        item({toy::cottage, 0xe2503f}, 1, {-220, 40}, 30, 1.4f),
        item({toy::cottage, 0x3c8cd8}, 2, {220, 30}, 20, 1.4f),
        item({toy::cottage, 0xf0a030}, 3, {-620, 60}, 30, 1.4f),
        item({toy::cottage, 0x9468d8}, 1, {565, 130}, 20, 1.4f),
        item({Landmarks::pier, 0xd09858}, 0, {-40, -400}, 0, 1.3f),
        {{Landmarks::sailingBoat, 0xd0503c}, 0, {-560, -430}, 1.5f},
        // A window over the loading screen hides him whole.
        item({mayorOnPier, 0xd09858}, 0, {690, -470}, 0, 2.7f),
    };
    plant(land, fir, {-560, 620}, {360, 120}, 16, 1.6f);
    plant(land, fir, {620, 640}, {360, 140}, 16, 1.6f);
    // This group and the next stand on the two far headlands and repeat their places, so they have
    // to move along with them.
    plant(land, fir, {-1900, 2300}, {200, 80}, 9, 2);
    plant(land, fir, {1750, 1900}, {160, 80}, 7, 2);
    plant(land, oak, {950, 330}, {130, 70}, 6, 1.6f);
    plant(land, oak, {-280, 380}, {120, 60}, 5, 1.6f);
    plant(land, cherry, {220, 360}, {80, 40}, 3, 1.5f);
    return land;
}

}
