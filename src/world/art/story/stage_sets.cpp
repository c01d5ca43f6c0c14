#include "world/art/story/stage_sets.h"

#include "board/model/merge_item.h"
#include "catalogue/items_list.h"
#include "engine/draw/art.h"
#include "world/art/items/item_models.h"
#include "world/art/items/model_pictures.h"
#include "world/art/kit/nature.h"

#include <cmath>

namespace quarrytide {

namespace {
enum class SetLand { Town, Tropics };

struct SetPlan {
    const char* key;
    const char* item; // It stands in the middle.
    float radius; // The island's, in the model's units.
    SetLand land;
    bool fillsScreen = false;
};

constexpr SetPlan setPlans[] = {
    {"town", "community-buildings:0", 190, SetLand::Town, true},
    {"dairy", "dairy-plant-animal-factory:7", 190, SetLand::Town, true},
    {"town-hall", "community-buildings:0", 180, SetLand::Town},
    {"hospital", "community-buildings:1", 180, SetLand::Town},
    {"fire-station", "community-buildings:2", 150, SetLand::Town},
    {"police-office", "community-buildings:4", 150, SetLand::Town},
    {"library", "community-buildings:6", 150, SetLand::Town},
    {"workshop", "chicken-animal-factory:4", 150, SetLand::Town},
    {"bakery", "bakery-animal-factory:6", 180, SetLand::Town},
    {"field", "wheat-crops:3", 110, SetLand::Town},
    {"road", "population-buildings:3", 110, SetLand::Town},
    {"lagoon", "\u0441ocktail:4", 120, SetLand::Tropics, true}, // The group's id begins with a Cyrillic letter.
    {"peacock", "parrot-animal-factory:9", 140, SetLand::Tropics, true},
    {"beach", "surfer-hero:5", 110, SetLand::Tropics},
    {"bananas", "banana-source:5", 110, SetLand::Tropics},
    {"gorilla", "monkey-animal-factory:7", 125, SetLand::Tropics},
    {"flamingo", "parrot-animal-factory:5", 110, SetLand::Tropics},
};

constexpr int setPixels = 900;

// The angle counts from straight behind the middle, clockwise on the screen.
Vector3 onSetRim(float radius, float degrees)
{
    return {-radius * std::cos(radians(degrees + 45)), 0, -radius * std::sin(radians(degrees + 45))};
}

void addSetIsland(Model& m, float radius, SetLand land)
{
    const bool isTown = land == SetLand::Town;
    const float scale = std::sqrt(radius / 130);
    m.drum({0, -3, 0}, radius * 1.27f, 3, {0x5cdcdc});
    m.drum({0, -3, 0}, radius * 1.2f, 3.3f, {0xb4f8e8});
    m.drum({0, -3, 0}, radius * 1.13f, 3.6f, {0xfbe6ac});
    m.drum({0, -3, 0}, radius * (isTown ? 1 : 0.94f), 4, {isTown ? 0x8ccf4cu : 0xa8dc58u});
    int seed = 0;
    for (const float degrees : {-78.0f, -48.0f, 46.0f, 80.0f})
        m.placed(onSetRim(radius * 0.84f, degrees), scale * (++seed % 2 ? 0.8f : 1.05f), degrees * 2, [&] {
            if (!isTown)
                toy::palm(m, seed);
            else if (seed == 2)
                toy::pine(m, 0x2f8f4f);
            else
                toy::tree(m, seed == 1 ? 0xf49ab8 : 0x5cb83c, seed);
        });
    for (const float degrees : {-150.0f, -118.0f, 122.0f, 156.0f}) {
        toy::blossom(m, onSetRim(radius * 0.88f, degrees) + Vector3{0, 5, 0}, 7, ++seed % 2 ? 0xf06a8c : 0xffd230);
        toy::sprout(m, onSetRim(radius * 0.86f, degrees + 11), 14);
    }
}

Own<Picture> setIsland(const SetPlan& plan)
{
    const MergeItem* item = ItemListBuilder::getItemBySerializationId(plan.item);
    const auto build = [item, plan](Model& m) {
        m = ItemModels::bare(*item);
        addSetIsland(m, plan.radius, plan.land);
    };
    return ModelPictures::icon(std::string("set ") + plan.key, build, setPixels);
}

void paintSetCloud(Painter& painter, Vector2 at, float size)
{
    const Shape puffs = Shape::box({at.x - 1.9f * size, at.y - 0.5f * size, 3.8f * size, size}, size / 2)
        | Shape::disc(at + Vector2{-0.6f, 0.55f} * size, 0.85f * size)
        | Shape::disc(at + Vector2{0.6f, 0.35f} * size, 0.65f * size);
    painter.fill(puffs, {Color::hex(0xffffff), Color::hex(0xe4ecff)});
}

// It is day over the town, and evening in the tropics.
void paintSeascape(Painter& painter, SetLand land)
{
    const bool isDay = land == SetLand::Town;
    constexpr float horizon = 790;
    const float width = painter.size().x;
    const Vector2 sun = isDay ? Vector2{400, 910} : Vector2{440, 820};
    painter.fill(Shape::box({-2, horizon - 2, width + 4, 470}),
        {Color::hex(isDay ? 0x58b8f8 : 0x8a7ce0), Color::hex(isDay ? 0xdcf6ff : 0xffd49a)});
    painter.fill(Shape::disc(sun, 260), Paint::radialFrom(Color::hex(0xfff6cf, 0.9f), Color::hex(0xfff6cf, 0)));
    painter.fill(Shape::disc(sun, isDay ? 62 : 96), {Color::hex(0xfffbe0), Color::hex(0xffe070)});
    for (const Vector3 cloud : {Vector3{140, 850, 46}, {680, 920, 32}, {1330, 900, 44}, {1770, 850, 38}})
        paintSetCloud(painter, cloud, cloud.z);
    painter.fill(Shape::box({-2, -2, width + 4, horizon + 2}), {Color::hex(0x2a8cd4), Color::hex(0x58e0d8)});
    for (int wave = 0; wave < 46; ++wave) {
        const Vector2 from{
            std::fmod(static_cast<float>(wave) * 743, width), horizon - 18 - static_cast<float>(wave) * 15};
        painter.fill(
            Shape::line(from, from + Vector2{36 + static_cast<float>(wave) * 1.6f, 0}, 5), Color::hex(0xffffff, 0.35f));
    }
}

Own<Picture> setPanorama(const SetPlan& plan)
{
    const std::string name = std::string("panorama ") + plan.key;
    if (const auto known = Art::find(name)) return known;
    Art::add(name, {1920, 1080}, [island = setIsland(plan), land = plan.land](Painter& painter) {
        paintSeascape(painter, land);
        Pixels pixels = island->pixels(setPixels, setPixels);
        pixels.premultiply();
        painter.picture(pixels, {530, 140, 860, 860});
    });
    return Art::find(name);
}
}

std::vector<StageSet> StageSets::all()
{
    std::vector<StageSet> sets;
    for (const SetPlan& plan : setPlans)
        sets.push_back({plan.key, plan.fillsScreen ? setPanorama(plan) : setIsland(plan), plan.fillsScreen});
    return sets;
}

}
