/*
 * Supplies the fixed colours, plants, coasts and water from which the islands of a map are drawn.
 * Builder functions write each climate out as data: one for each of two large islands, and a
 * shared plan that the extra islands fill in with their own colours, tree, shrub and landmark. The
 * lookups at the end choose by map or zone id and hand out references to function-local statics,
 * which are built on first use and live until the program ends. An id that is not known gets a
 * default instead of an error.
 */
#include "world/art/island/climate.h"

#include "board/tables/table_ids.h"
#include "world/art/island/landmarks.h"
#include "world/art/island/wild_plants.h"

#include <map>

namespace quarrytide {

namespace {
using enum CoastFeature::Kind;
using Wild = WildPlants;

// An old quarry town on a green plateau. What is tall stands behind the board, and the harbour lies in front.
Climate temperateClimate()
{
    // The ground names five of its six colours, so the sand keeps its default. A feature reads as
    // kind, bearing, out, radius and landmark. Landmarks may lean on a bare neighbour: the
    // headland at 300 degrees reaches 2 + 4.2 = 6.2 beyond the cells, and the lighthouse's begins
    // at 7.4 - 2.3 = 5.1, so the two join. Moving one without the other could cut the lighthouse
    // off from the island.
    return {.ground = {0x92d24e, 0x68b840, 0xfffbe0, 0xecbc84, 0x8a6058},
        .woods = {{Wild::broadleaf, 0x4aa842}, {Wild::fir, 0x2c8c66}},
        .rareTrees = {{Wild::broadleaf, 0xf79ac0}, {Wild::birch, 0xa6d44c}, {Wild::broadleaf, 0xf2b03c}},
        .undergrowth = {{Wild::bush, 0x48a844}, {Wild::floweringBush, 0xff9cc4}, {Wild::flowers, 0xffffff},
            {Wild::flowers, 0xffe14a}, {Wild::flowers, 0xb08cff}, {Wild::bush, 0x5cb63e}, {Wild::fern, 0x48ac48}},
        .onBeaches = {{Wild::duneGrass, 0x9cc458}, {Wild::shells, 0xff8a5c}, {Wild::duneGrass, 0x84bc54}},
        .features =
            {
                {Headland, 14, 2.5f, 5.5f},
                {Headland, 17, 5.2f, 3.4f, {Landmarks::quarry, 0xe6c49c}},
                {Beach, 42, 1, 4.5f},
                {Headland, 64, 2.5f, 6},
                {Headland, 62, 5.6f, 3.2f, {Landmarks::peak, 0xb0a4b0}},
                {Headland, 73, 4.4f, 2.8f, {Landmarks::peak, 0xbcacac}},
                {Beach, 93, 2, 3.5f},
                {Headland, 116, 1.5f, 5},
                {Headland, 116, 3.6f, 2.4f, {Landmarks::windmill, 0xd8543c}},
                {Beach, 138, 1, 3.6f},
                {Headland, 152, 1.5f, 4.2f},
                {Beach, 172, 1, 5},
                {Beach, 185, 1.5f, 3.6f},
                {Offshore, 175, 8, 0, {Landmarks::pier, 0xd09858}},
                {Afloat, 128, 11.5f, 0, {Landmarks::sailingBoat, 0xd0503c}},
                {Beach, 185, 4.4f, 1, {Landmarks::rowingBoat, 0x3c8cd8}},
                {Headland, 204, 2.5f, 4.2f},
                {Pond, 204, 3.4f, 1.7f},
                {Beach, 225, 0.5f, 4},
                {Offshore, 228, 8, 0, {Landmarks::seaStack, 0xdcac7c}},
                {Headland, 243, 1.5f, 3.8f},
                {Afloat, 246, 11, 0, {Landmarks::sailingBoat, 0x2c7cc8}},
                {Beach, 264, 1, 5},
                {Beach, 280, 0.5f, 4.5f},
                {Beach, 266, 5, 1.4f, {Landmarks::wreck, 0x94643c}},
                {Headland, 300, 2, 4.2f},
                {Headland, 301, 7.4f, 2.3f, {Landmarks::lighthouse, 0xe2503f}},
                {Beach, 318, 1, 3.6f},
                {Headland, 336, 2, 4.4f},
                {Headland, 337, 4, 2, {Landmarks::watchtower, 0xc8bcb4}},
                {Beach, 355, 2, 2.5f},
                {Afloat, 44, 11, 0, {Landmarks::sailingBoat, 0xf0a828}},
            },
        .hasDaisies = true};
}

// A low island of golden sand in a ring of jungle, under a volcano.
Climate tropicalClimate()
{
    // Here the sand has a colour of its own, and a beach width of 1.5 adds sand beside the beach
    // features. The beaches at 240 and 322 degrees begin at 13 - 1.6 = 11.4 and 12 - 2.2 = 9.8
    // beyond the cells, while the coast near them ends at about 8, so they lie apart in the sea as
    // islets.
    return {.ground = {0xf6dc9c, 0x54c458, 0xffe45c, 0xf4cca0, 0xa8745c, 0xfff2cc},
        .woods = {{Wild::palm, 0x4cc040}, {Wild::jungleTree, 0x1ca85c}},
        .rareTrees = {{Wild::jungleTree, 0xff6448}, {Wild::palm, 0x8cd43c}},
        .undergrowth = {{Wild::fern, 0x28b060}, {Wild::floweringBush, 0xff4c6c}, {Wild::fern, 0x68cc40},
            {Wild::flowers, 0xff9c2c}, {Wild::flowers, 0xff6cc0}},
        .onBeaches = {{Wild::palm, 0x58c840}, {Wild::shells, 0xff6c5c}, {Wild::palm, 0x44b848},
            {Wild::shells, 0xc07cf0}},
        .features =
            {
                {Headland, 5, 2, 4.6f},
                {Beach, 26, 2, 5},
                {Headland, 48, 3, 5},
                {Headland, 72, 3.5f, 6.5f},
                {Headland, 68, 6.4f, 4.2f, {Landmarks::volcano, 0x8c6c70}},
                {Headland, 112, 2, 4.2f},
                {Headland, 112, 3.6f, 1.7f, {Landmarks::stoneHead, 0x9c9ca8}},
                {Beach, 138, 2, 5},
                {Beach, 168, 2, 5.5f},
                {Beach, 160, 5, 1.2f, {Landmarks::parasol, 0xff5c5c}},
                {Offshore, 176, 9.4f, 0, {Landmarks::pier, 0xe0b070}},
                {Offshore, 177, 13, 0, {Landmarks::stiltHut, 0xe8c060}},
                {Afloat, 158, 12, 0, {Landmarks::outrigger, 0xff8c2c}},
                {Headland, 200, 2, 4},
                {Pond, 200, 3, 1.6f},
                {Beach, 226, 1.5f, 5.5f},
                {Beach, 226, 4.6f, 1.2f, {Landmarks::parasol, 0x2cb8d8}},
                {Headland, 252, 1, 3.4f},
                {Beach, 276, 2, 6},
                {Beach, 272, 5.6f, 1.2f, {Landmarks::parasol, 0xffb82c}},
                {Offshore, 288, 11.5f, 0, {Landmarks::stiltHut, 0xdcac54}},
                {Afloat, 258, 12, 0, {Landmarks::outrigger, 0xf04c6c}},
                {Beach, 240, 13, 1.6f, {Wild::palm, 0x58c840}},
                {Headland, 316, 2, 4},
                {Beach, 340, 2.5f, 4.5f},
                {Beach, 322, 12, 2.2f},
                {Offshore, 20, 12, 0, {Landmarks::seaStack, 0xd8ac88}},
            },
        .beachWidth = 1.5f};
}

// The small islands share a plan: a landmark behind the cells, a grove beside it and a beach in front.
Climate isletClimate(Climate::Ground ground, Scenery tree, Scenery shrub, Scenery landmark, float beachWidth = 0)
{
    // The landmark's headland begins 2.9 - 2.4 = 0.5 beyond the cells. The middles of the other
    // features lie closer than their radius, so these run in under the cells: 0.6 - 2.4 = -1.8 for
    // the headland at 5 degrees. One tree serves as wood and as rare tree, and the flowers take
    // the blossom colour of the ground to match the dots in the meadow.
    return {.ground = ground,
        .woods = {tree},
        .rareTrees = {tree},
        .undergrowth = {shrub, shrub, {Wild::flowers, ground.blossoms}},
        .onBeaches = {{Wild::shells, 0xff8a5c}},
        .features = {{Headland, 72, 2.9f, 2.4f, landmark}, {Headland, 5, 0.6f, 2.4f}, {Headland, 135, 0.3f, 2},
            {Beach, 240, 0.8f, 2.8f}},
        .beachWidth = beachWidth};
}

// The keys must equal the zone ids to the letter, because the lookup is an exact find. A mistyped
// key raises no error; its island just gets the plain climate.
std::map<std::string, Climate> extraIslandClimates()
{
    // Colours follow the order of Climate::Ground: cells, meadow, blossoms, rock, rock shade and,
    // if a sixth is given, sand. The one entry that passes a beach width is the wild beach, with
    // 1.4; the others leave it at 0 and rely on the single beach of the shared plan.
    return {
        {"Fog-PavingIsland", // Diamond Island
            isletClimate({0xe4f6ec, 0xb4e2d0, 0xffffff, 0xf4f0f4, 0x9c9cc0}, {Wild::birch, 0xa8e4c4},
                {Wild::floweringBush, 0xffffff}, {Landmarks::temple, 0xfaf6f4})},
        {"Fog-ForgottenIsland",
            isletClimate({0x84c05c, 0x4c9c54, 0xd8f0a0, 0xb4b49c, 0x5c6c68}, {Wild::jungleTree, 0x3c8c50},
                {Wild::toadstools, 0xe8503c}, {Landmarks::stoneHead, 0x98b494})},
        {"Fog-AsphaltIsland", // Ruby Island
            isletClimate({0xf4b090, 0xdc8068, 0xffe0d0, 0xe07c60, 0x84384c}, {Wild::broadleaf, 0xe83c54},
                {Wild::bush, 0xd8485c}, {Landmarks::peak, 0xd86c60})},
        {"Fog-WildBeachIsland",
            isletClimate({0xf6e0a0, 0xb4d060, 0xff8cb4, 0xf0c890, 0xa07458, 0xfff0c4}, {Wild::palm, 0x58c040},
                {Wild::duneGrass, 0x84bc4c}, {Landmarks::stiltHut, 0xe8c060}, 1.4f)},
        {"Fog-BetonIsland", // Frozen Island
            isletClimate({0xd4ecfa, 0xf0f8ff, 0x9cd4f8, 0xc4ecfc, 0x5c94d0, 0xf4faff}, {Wild::snowyFir, 0x3c8c8c},
                {Wild::snowDrift, 0xdcf0ff}, {Landmarks::peak, 0xa4d0f0})},
        {"Fog-SapphireIsland",
            isletClimate({0x84b8f0, 0x5488dc, 0xd8ecff, 0xa4b0e0, 0x4c4c94}, {Wild::broadleaf, 0x50a8f8},
                {Wild::toadstools, 0x64e0f4}, {Landmarks::lighthouse, 0x3454c8})},
        {"Fog-ElDoradoIsland",
            isletClimate({0xf4dc64, 0xd4b83c, 0xfff8d0, 0xf4c468, 0xa46c38}, {Wild::palm, 0x9cc434},
                {Wild::fern, 0x8cb834}, {Landmarks::stepPyramid, 0xffc83c})},
        {"Fog-CenteredIsland", // Central Island
            isletClimate({0xe0bc78, 0xbc9048, 0xffe090, 0xcc9868, 0x70483c}, {Wild::broadleaf, 0xf08c2c},
                {Wild::bush, 0xd0702c}, {Landmarks::stoneCircle, 0xb8b0b0})},
    };
}
}

// Tests for the second table alone, so every other id takes the temperate branch. Sea::ofMap makes
// the same choice separately; a map with a look of its own needs a branch in both, or its land and
// water would not match.
const Climate& Climate::ofMap(const std::string& mapId)
{
    // Both are built at the first call, whichever is asked for. The language lets one thread run
    // the initialiser while others wait, so that call may come from any thread.
    static const Climate temperate = temperateClimate(), tropical = tropicalClimate();
    return mapId == SECOND_TABLE_ID ? tropical : temperate;
}

const Climate& Climate::ofExtraIsland(const std::string& zoneId)
{
    static const auto known = extraIslandClimates();
    // It borrows the ground of the main map, but neither its plants nor its features. As this
    // initialiser calls ofMap, ofMap must not call back into this function: entering a static's
    // initialiser again is undefined.
    static const Climate plain = isletClimate(
        ofMap(MAIN_TABLE_ID).ground, {Wild::fir, 0x2c8c66}, {Wild::bush, 0x48a844}, {Landmarks::peak, 0xb0a4b0});
    const auto found = known.find(zoneId);
    return found == known.end() ? plain : found->second;
}

const Sea& Sea::ofMap(const std::string& mapId)
{
    // GroundColors divides the distance from the shore by the shelf width. Where its noise is 0.5,
    // this sea reaches its full deep colour 8.5 from the shore, and the tropical one only at 8.5 *
    // 1.7 = 14.45.
    static constexpr Sea northern{2.3f, 0x9cf0dc, 0x44d2d8, 0x22a8dc, 0x1c7ccb, 1, false};
    // The low cliff also shortens the turf that hangs over it: GroundColors::cliff scales the
    // fringe by 1.1 / 1.8, about 0.61, while a height of 2.3 leaves it whole.
    static constexpr Sea tropical{1.1f, 0xc4fce4, 0x5cecd4, 0x1cc8d8, 0x1490d4, 1.7f, true};
    return mapId == SECOND_TABLE_ID ? tropical : northern;
}

}
