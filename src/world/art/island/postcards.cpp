/*
 * Builds three toy islands as models from stacked drums and kit parts, and has ModelPictures turn
 * each into a named picture. Town and tropics share a lagoon and fixed colours, while an extra
 * island takes its colours and scenery from the climate of its zone. The props stand at heights
 * that match the tops of the drums below them, so a drum's height can't change alone.
 */
#include "world/art/island/postcards.h"

#include "engine/draw/model.h"
#include "world/art/families/families.h"
#include "world/art/island/climate.h"
#include "world/art/items/model_pictures.h"
#include "world/art/kit/building_parts.h"
#include "world/art/kit/nature.h"
#include "world/art/kit/stuffs.h"

namespace quarrytide {

namespace {
constexpr int postcardPixels = 384;

void addLagoon(Model& m)
{
    // Each drum is narrower and taller than the one before, so all three show as rings: the last,
    // with a radius of 84, leaves 8 units of the second in sight.
    m.drum({}, 104, 5, {0x44d2d8});
    m.drum({}, 92, 6, {0x9cf0dc});
    m.drum({}, 84, 10, {0xfbe6ac});
}

void buildTownPostcard(Model& m)
{
    addLagoon(m);
    m.drum({-4, 0, -4}, 72, 24, {0xd9a474});
    m.drum({-4, 24, -4}, 74, 6, {0x8ccf4c});
    m.placed({-38, 30, -38}, 0.9f, 0, [&] { toy::pine(m, 0x2f8f4f); });
    m.placed({24, 30, -44}, 0.72f, 0, [&] { toy::tree(m, 0x5cb83c, 3); });
    m.placed({-50, 30, 22}, 0.6f, 0, [&] { toy::tree(m, 0xf49ab8, 5); });
    m.placed({10, 30, 12}, 1, 0, [&] { toy::house(m, {58, 40, 56}, toy::masonry, 0xe2503f); });
}

void buildTropicsPostcard(Model& m)
{
    addLagoon(m);
    // This drum starts at 10, the top of the lagoon's last one, and ends at 15, where the palms
    // stand. The hut starts at 12, so its foot is sunk 3 units.
    m.drum({-10, 10, -10}, 58, 5, {0xa8dc58});
    m.placed({-34, 15, -30}, 1.25f, 0, [&] { toy::palm(m, 1); });
    m.placed({30, 15, -42}, 0.95f, 140, [&] { toy::palm(m, 2); });
    m.placed({-46, 15, 28}, 0.8f, 250, [&] { toy::palm(m, 3); });
    m.placed({14, 12, 14}, 1, 0, [&] {
        m.drum({}, 22, 30, toy::planks);
        m.rod({0, 28, 0}, {0, 62, 0}, 32, 2, toy::straw);
        m.placed({}, 1, 35, [&] { toy::door(m, {0, 0, 21}); });
    });
    toy::blossom(m, {56, 14, 20}, 8, 0xf06a8c);
    toy::blossom(m, {4, 14, 62}, 8, 0xffb02a);
}

void buildIsletPostcard(Model& m, const Climate& climate)
{
    constexpr float ground = 28;
    const auto put = [&](const Scenery& scenery, float x, float z, float scale, int seed) {
        m.placed({x, ground, z}, scale, 0, [&] { scenery.build(m, scenery.rgb, seed); });
    };
    m.drum({}, 108, 5, {0x44d2d8});
    m.drum({}, 99, 6, {0x9cf0dc});
    m.drum({}, 92, 9, {climate.ground.sand});
    // Rock up to 23 and a cap of 5 make 28, the ground on which the props are put.
    m.drum({-3, 0, -3}, 81, ground - 5, {climate.ground.rock, Grain::Rock});
    m.drum({-3, ground - 5, -3}, 83, 5, {climate.ground.cells});

    // The climate must list at least one feature, wood and undergrowth, as front() has no
    // fallback.
    put(climate.features.front().landmark, -28, -28, 0.46f, 0);
    put(climate.woods.front(), 34, -56, 0.46f, 1);
    put(climate.woods.front(), -58, 32, 0.42f, 2);
    put(climate.undergrowth.front(), 60, -22, 0.45f, 0);
    put(climate.undergrowth.front(), -28, 60, 0.45f, 1);
    m.placed({14, ground, 46}, 0.5f, 0, [&] { toy::chest(m, toy::Chest::Currency, 1); });
    m.placed({50, ground, 18}, 0.46f, 0, [&] { toy::crystals(m, 2); });
}
}

Own<Picture> Postcards::town()
{
    return ModelPictures::icon("town postcard", &buildTownPostcard, postcardPixels);
}

Own<Picture> Postcards::tropics()
{
    return ModelPictures::icon("tropics postcard", &buildTropicsPostcard, postcardPixels);
}

Own<Picture> Postcards::extraIsland(const std::string& zoneId)
{
    constexpr int pixels = 560;
    // The builder holds its own copy of the name, so it doesn't depend on the caller's string.
    const auto build = [zoneId](Model& m) { buildIsletPostcard(m, Climate::ofExtraIsland(zoneId)); };
    return ModelPictures::icon(zoneId + " postcard", build, pixels);
}

}
