#include "world/art/island/postcards.h"

#include "engine/draw/model.h"
#include "world/art/items/model_pictures.h"
#include "world/art/kit/building_parts.h"
#include "world/art/kit/nature.h"
#include "world/art/kit/stuffs.h"

namespace quarrytide {

namespace {
constexpr int postcardPixels = 384;

void addLagoon(Model& m)
{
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
}

Own<Picture> Postcards::town()
{
    return ModelPictures::icon("town postcard", &buildTownPostcard, postcardPixels);
}

Own<Picture> Postcards::tropics()
{
    return ModelPictures::icon("tropics postcard", &buildTropicsPostcard, postcardPixels);
}

}
