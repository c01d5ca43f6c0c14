#pragma once

#include "engine/draw/model_math.h"
#include "world/art/island/landscape.h"
#include "world/art/island/wild_plants.h"

// What all stages are put together with.
namespace quarrytide::stage {

inline constexpr Scenery oak{WildPlants::broadleaf, 0x4aa842}, cherry{WildPlants::broadleaf, 0xf79ac0},
    maple{WildPlants::broadleaf, 0xf2b03c}, birch{WildPlants::birch, 0xa6d44c}, fir{WildPlants::fir, 0x2c8c66},
    bush{WildPlants::bush, 0x48a844}, roses{WildPlants::floweringBush, 0xff9cc4},
    daisies{WildPlants::flowers, 0xffffff}, buttercups{WildPlants::flowers, 0xffe14a},
    bluebells{WildPlants::flowers, 0xb08cff};
inline constexpr Scenery palm{WildPlants::palm, 0x4cc040}, jungle{WildPlants::jungleTree, 0x1ca85c},
    flameTree{WildPlants::jungleTree, 0xff6448}, fern{WildPlants::fern, 0x28b060},
    hibiscus{WildPlants::floweringBush, 0xff4c6c}, marigolds{WildPlants::flowers, 0xff9c2c};

// A level of a chain of items.
template <auto chain>
void level(Model& m, unsigned, int level)
{
    chain(m, level);
}

inline void add(Landscape& land, const std::vector<Landscape::Figure>& figures)
{
    land.figures.insert(land.figures.end(), figures.begin(), figures.end());
}

// A thing with a contour, which draws the eye.
inline Landscape::Figure item(const Scenery& look, int seed, Vector2 place, float degrees = 0, float size = 1)
{
    return {look, seed, place, size, degrees, true};
}

// The plants stand like the seeds of a sunflower, stretched over an oval.
inline void plant(Landscape& land, const Scenery& plants, Vector2 middle, Vector2 radii, int count, float size = 1.2f)
{
    for (int i = 0; i < count; ++i) {
        const Vector3 seed = spread(i, 1 / std::sqrt(static_cast<float>(count)));
        land.figures.push_back({.look = plants,
            .seed = i % 3,
            .place = middle + Vector2{seed.x * radii.x, seed.z * radii.y},
            .scale = size * (0.85f + 0.3f * scatter(i, count))});
    }
}

}
