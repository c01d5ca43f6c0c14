/*
 * Composes the landscapes that serve as backdrops for scenes in the town. Each stage starts from a
 * shared base, either the bay or the inland meadows, then sets its paths, adds buildings and
 * figures, and ends with plants in the foreground. In a place, the first number runs from left to
 * right and the second away from the viewer, so negative depths lie close by. Every call builds a
 * new Landscape by value, so a stage can change its base without touching the others.
 */
#include "board/tables/table_ids.h"
#include "world/art/families/families.h"
#include "world/art/heroes/heroes.h"
#include "world/art/island/landmarks.h"
#include "world/art/resources/livestock.h"
#include "world/art/resources/resources.h"
#include "world/art/story/stage_kit.h"
#include "world/art/story/stage_props.h"
#include "world/art/story/stages.h"

namespace quarrytide {

using namespace stage;

namespace {
using enum CoastFeature::Kind;

// The number that follows one of these in a figure selects the model: publicBuilding is used below
// with 0, 1, 2, 4 and 6.
constexpr Scenery publicBuilding{level<toy::communityBuilding>}, vehicle{level<toy::vehicle>},
    lighthouse{Landmarks::lighthouse, 0xe2503f};
// Fits toy::chest to the signature that a Scenery calls. The kind of chest is fixed here, and the
// colour goes unused.
void woodenChest(Model& m, unsigned, int size)
{
    toy::chest(m, toy::Chest::Wood, size);
}

constexpr unsigned redRoof = 0xe2503f, blueRoof = 0x3c8cd8, yellowRoof = 0xf0a030, violetRoof = 0x9468d8,
                   tealRoof = 0x28b09c, pinkRoof = 0xf07ca8;

constexpr Landscape::Weather fairDay{0x3ca4f0, 0xccecfc, 2400};

// The result holds pointers to the table's climate and sea, so its copies share them. The weather
// is copied, which lets a stage alter it for itself alone.
Landscape townland(std::vector<Landscape::Land> lands)
{
    return {.climate = &Climate::ofMap(MAIN_TABLE_ID),
        .sea = &Sea::ofMap(MAIN_TABLE_ID),
        .weather = fairDay,
        .lands = std::move(lands)};
}

// A meadow above a bay. The lighthouse stands on the far side, on the left.
Landscape bay()
{
    // The gap between these lands is the water. Boats are placed in it by bayWithBoats, so moving
    // or enlarging a land here can leave them aground.
    Landscape land = townland({{Headland, {0, -500}, 860}, {Headland, {820, 100}, 560}, {Headland, {1500, 1000}, 700},
        {Headland, {-760, 1250}, 330}, {Headland, {-1300, 1500}, 420}, {Beach, {-620, 860}, 160}});
    // This assignment replaces the whole list, so it has to come before anything is added to the
    // land.
    land.figures = {{lighthouse, 0, {-640, 1200}, 1.15f}};
    plant(land, fir, {-1000, 1400}, {260, 160}, 10);
    plant(land, fir, {1150, 900}, {420, 260}, 16);
    plant(land, oak, {640, 420}, {260, 150}, 9);
    return land;
}

Landscape bayWithBoats()
{
    Landscape land = bay();
    add(land,
        {{{Landmarks::sailingBoat, 0xd0503c}, 0, {-60, 900}},
            {{Landmarks::sailingBoat, 0x2c7cc8}, 1, {330, 1900}, 1.2f}});
    return land;
}

// Meadows as far as the mountains.
Landscape inland()
{
    // The lands overlap in three rows, one behind the other, so that no water shows between them.
    Landscape land = townland({{Headland, {0, -500}, 900}, {Headland, {-900, 300}, 800}, {Headland, {900, 300}, 800},
        {Headland, {0, 1300}, 1100}, {Headland, {-1100, 1500}, 900}, {Headland, {1100, 1500}, 900},
        {Headland, {-1000, 2700}, 1100}, {Headland, {1000, 2700}, 1100}, {Headland, {0, 2900}, 900}});
    // Only these two values differ from fairDay; the rest of the weather stays as townland set it.
    land.weather.sight = 1900;
    land.weather.clouds = 4;
    // Two colours take turns while the number goes 0, 1, 2, 0. So even the first and the last
    // peak, which share a model, differ in colour.
    land.figures = {
        {{Landmarks::peak, 0xb0a4b0}, 0, {-1700, 3300}, 3},
        {{Landmarks::peak, 0xbcacac}, 1, {-880, 3100}, 2.5f},
        {{Landmarks::peak, 0xb0a4b0}, 2, {540, 3300}, 2.2f},
        {{Landmarks::peak, 0xbcacac}, 0, {1650, 3200}, 3},
    };
    plant(land, fir, {-1300, 2300}, {900, 200}, 18, 1.6f);
    plant(land, fir, {1300, 2200}, {900, 200}, 18, 1.6f);
    plant(land, oak, {-900, 1200}, {500, 160}, 8);
    plant(land, oak, {900, 1100}, {500, 160}, 9);
    return land;
}

// What shows beside the text box, at the feet of the heroes.
void addForeground(Landscape& land, const Scenery& flowers)
{
    // Everything here keeps at least 190 to the left or right of the middle, and nearer than the
    // stages' own figures. The middle stays free for the path, which runs out at a depth of -600.
    add(land,
        {{bush, 2, {-262, -440}, 1.1f}, {roses, 2, {-228, -462}, 0.9f}, {flowers, 2, {-190, -420}, 1},
            {bush, 1, {262, -440}, 1.1f}, {flowers, 2, {226, -462}, 1}, {flowers, 1, {200, -400}, 1}});
}
}

// The fog has left nobody but a gull to listen.
Landscape TownStages::townInFog()
{
    // The plain bay is used, without boats. Path, main building and its turn are the same as in
    // townHall(), so the two stages show one place; a change to one of them belongs in the other
    // as well.
    Landscape land = bay();
    // Replaces the weather as a whole, so nothing of fairDay remains.
    land.weather = {0x8098e0, 0xdce4fc, 480, 0, 0, {0.88f, 0.91f, 1}};
    land.paths = {{{{-50, 10}, {-110, -90}, {-70, -260}, {60, -600}}, 76}};
    add(land,
        {item(publicBuilding, 0, {10, 120}, 14, 1.1f), item({toy::cottage, redRoof}, 1, {-330, 260}, 40),
            item({toy::gull}, 0, {-185, -30}, 0, 1.2f), item({toy::bench, 0xe08848}, 0, {-290, 30}, 50),
            item({toy::streetLamp, 0xfff4b0}, 0, {-150, 60})});
    // Lays a row of puffs at one depth. The step grows with the size, so big puffs stand farther
    // apart: from -640 to -340 at size 1.1 the step is 68.2, which makes five puffs, the last at
    // -367.2.
    const auto addBank = [&](float away, float from, float to, float size) {
        for (float x = from; x < to; x += 62 * size) {
            // The chance comes from the puff's position, and it shifts the depth and the size
            // together: a puff that is set back farther is also larger.
            const float chance = scatter(below(x), below(away));
            land.fog.push_back({{x, away + 30 * chance}, size * (0.9f + 0.3f * chance)});
        }
    };
    addBank(900, -1100, 1300, 2.4f);
    addBank(520, -900, 900, 1.8f);
    // From here on the banks come in pairs with a gap in the middle. It keeps the building, the
    // path and the gull clear: at depth 110, for example, nothing starts between -340 and 200.
    addBank(340, -620, -150, 1.2f);
    addBank(330, 160, 800, 1.4f);
    addBank(110, -640, -340, 1.1f);
    addBank(110, 200, 640, 1.2f);
    addBank(-70, -560, -270, 1);
    addBank(-60, 190, 560, 1);
    addBank(-190, -480, -230, 0.8f);
    addBank(-180, 200, 480, 0.8f);
    addBank(-290, -400, -190, 0.7f);
    addBank(-280, 180, 400, 0.7f);
    addForeground(land, bluebells);
    return land;
}

Landscape TownStages::meadow()
{
    Landscape land = bay();
    addForeground(land, daisies);
    return land;
}

Landscape TownStages::town()
{
    Landscape land = bayWithBoats();
    // The street leads from the building at the back straight through the middle, so the cottages
    // stand on both sides of it, three and three.
    land.paths = {{{{0, 260}, {10, 60}, {-40, -160}, {30, -600}}, 120}};
    add(land,
        {item(publicBuilding, 0, {10, 330}, 24, 1.25f), item({toy::cottage, redRoof}, 1, {-190, 210}, 62),
            item({toy::cottage, violetRoof}, 2, {-270, 60}, 58), item({toy::cottage, blueRoof}, 3, {-200, 360}, 60),
            item({toy::cottage, yellowRoof}, 1, {205, 210}, 22), item({toy::cottage, tealRoof}, 2, {290, 60}, 28),
            item({toy::cottage, pinkRoof}, 3, {220, 360}, 24), item({toy::bunting}, 0, {4, 120}, 45),
            item({toy::streetLamp, 0xffee9a}, 0, {-85, -50}), item({toy::streetLamp, 0xffee9a}, 0, {95, -50}),
            item({toy::bench, 0xe08848}, 0, {-165, -20}, 50)});
    plant(land, cherry, {-360, 260}, {40, 60}, 2);
    addForeground(land, daisies);
    return land;
}

Landscape TownStages::townHall()
{
    Landscape land = bayWithBoats();
    // The base sets no paths, so this list is complete. The path begins just in front of the
    // building and ends behind the viewer's flowers, at the lower edge.
    land.paths = {{{{-50, 10}, {-110, -90}, {-70, -260}, {60, -600}}, 76}};
    add(land,
        {item(publicBuilding, 0, {10, 120}, 14, 1.1f), item(vehicle, 0, {-165, -60}, 24),
            item({toy::cottage, redRoof}, 1, {-330, 250}, 40), item({toy::cottage, blueRoof}, 2, {-230, 330}, 30),
            item({toy::gull}, 0, {175, -40}), item({toy::bench, 0xe08848}, 0, {-240, 40}, 50), {roses, 0, {150, 20}},
            {roses, 1, {210, 60}}, {daisies, 2, {-270, -30}}, {buttercups, 2, {-360, 60}}});
    plant(land, cherry, {330, 250}, {70, 50}, 3);
    addForeground(land, daisies);
    return land;
}

Landscape TownStages::hospital()
{
    Landscape land = bayWithBoats();
    land.paths = {{{{-70, 0}, {-130, -100}, {-80, -260}, {40, -600}}, 80}};
    add(land,
        {item(publicBuilding, 1, {10, 130}, 8, 1.25f), item({toy::bench, 0x58c8e0}, 0, {-210, 20}, 45),
            item({toy::streetLamp, 0xffee9a}, 0, {-180, 60}), item({toy::picketFence, 0xfffaf0}, 0, {-290, 190}, 40),
            item({toy::picketFence, 0xfffaf0}, 0, {-420, 190}, 40), {daisies, 2, {-250, 90}}, {roses, 1, {-330, 150}},
            {roses, 0, {170, 20}}, {bluebells, 2, {160, -40}}, {bluebells, 1, {-270, -30}}});
    plant(land, birch, {-380, 280}, {90, 60}, 4);
    plant(land, cherry, {300, 260}, {90, 60}, 4);
    addForeground(land, bluebells);
    return land;
}

Landscape TownStages::fireStation()
{
    Landscape land = bayWithBoats();
    // Both paths contain the point {-30, -100}. That is where they join, so it must be changed in
    // both.
    land.paths = {{{{0, 20}, {-30, -100}, {-500, -200}}, 100}, {{{-30, -100}, {600, -260}}, 100}};
    add(land,
        {item(publicBuilding, 2, {0, 120}, 16, 1.6f), item({level<toy::firemanPiece>}, 0, {-185, 30}, 0, 1),
            item({level<toy::firemanPiece>}, 6, {170, 10}, 0, 0.9f),
            item({toy::cottage, yellowRoof}, 1, {-340, 230}, 40), item({toy::cottage, tealRoof}, 2, {-240, 330}, 40),
            item({toy::streetLamp, 0xffee9a}, 0, {-240, -20}), {roses, 1, {-320, 100}}, {buttercups, 2, {-300, 20}}});
    plant(land, maple, {300, 260}, {90, 60}, 4);
    addForeground(land, buttercups);
    return land;
}

Landscape TownStages::policeOffice()
{
    Landscape land = inland();
    // The paths cross at {-70, -40}, a point that only the second one names; the first passes
    // through it on its level line.
    land.paths = {{{{-700, -40}, {700, -40}}, 84}, {{{-60, 400}, {-70, -40}, {30, -600}}, 84}};
    add(land,
        {item(publicBuilding, 4, {100, 170}, 14, 1.5f), item(vehicle, 2, {-125, -45}, 40, 1.2f),
            item(vehicle, 2, {55, -45}, 220, 1.2f), item({toy::streetLamp, 0x78c0ff}, 0, {-130, 70}),
            item({toy::signpost, 0xe0a860}, 0, {-250, 20}), item({toy::cottage, redRoof}, 1, {-330, 190}, 40),
            item({toy::cottage, blueRoof}, 3, {-190, 300}, 40), {bluebells, 2, {-220, 40}},
            {daisies, 2, {-280, -120}}});
    plant(land, oak, {330, 280}, {90, 60}, 4);
    addForeground(land, bluebells);
    return land;
}

Landscape TownStages::library()
{
    Landscape land = bayWithBoats();
    land.paths = {{{{-40, 20}, {-120, -90}, {-60, -260}, {40, -600}}, 76}};
    // Muted colours take the place of the roof colours above. Together with the numbers 1, 2, 3
    // and 1 they still make four different cottages.
    constexpr unsigned grey = 0xb0acb8, beige = 0xd4c4a8;
    add(land,
        {item(publicBuilding, 6, {10, 120}, 16, 1.6f), item({toy::cottage, grey}, 1, {-320, 210}, 40),
            item({toy::cottage, beige}, 2, {-220, 320}, 40), item({toy::cottage, grey}, 3, {-420, 330}, 40),
            item({toy::cottage, beige}, 1, {240, 320}, 20), item({toy::bench, 0xb88858}, 0, {-240, 10}, 50),
            item({level<toy::designerPiece>}, 3, {-170, -50}), {bush, 1, {180, 30}}, {daisies, 2, {-330, 60}}});
    plant(land, oak, {-260, 100}, {20, 20}, 1, 1.5f);
    plant(land, birch, {330, 220}, {70, 50}, 3);
    addForeground(land, daisies);
    return land;
}

Landscape TownStages::workshop()
{
    Landscape land = inland();
    land.paths = {{{{-40, 10}, {-130, -100}, {-60, -260}, {40, -600}}, 84}};
    // One chain supplies all the furniture here, from number 0, which appears three times, up to 4
    // as the centrepiece.
    constexpr Scenery carpentry{level<toy::furnitureChain>};
    add(land,
        {item(carpentry, 4, {0, 110}, 10, 1.7f), item(carpentry, 3, {-270, 110}, 10, 1.2f),
            item(carpentry, 1, {-190, -30}, 30, 1.1f), item(carpentry, 2, {175, 0}, 0, 1.1f),
            item(carpentry, 0, {-330, 10}), item(carpentry, 0, {-130, -90}), item(carpentry, 0, {-400, 90}),
            item({woodenChest}, 0, {160, -90}), {{WildPlants::toadstools, 0xe8503c}, 0, {-270, 20}},
            {{WildPlants::fern, 0x48ac48}, 1, {-440, 40}}});
    plant(land, fir, {-420, 330}, {260, 110}, 12, 1.4f);
    plant(land, fir, {400, 320}, {260, 120}, 12, 1.4f);
    plant(land, oak, {0, 420}, {300, 60}, 7, 1.3f);
    addForeground(land, buttercups);
    return land;
}

Landscape TownStages::bakery()
{
    Landscape land = bayWithBoats();
    land.paths = {{{{-40, 10}, {-120, -100}, {-60, -260}, {40, -600}}, 84}};
    constexpr Scenery baker{level<toy::bakeryChain>};
    add(land,
        {item(baker, 6, {10, 120}, 8, 1.2f), {{toy::smoke, 0x8c8898}, 0, {100, 190}, 1.5f},
            item({toy::cottage, redRoof}, 1, {-330, 220}, 40), item({toy::cottage, violetRoof}, 2, {-230, 320}, 40),
            item(baker, 4, {-250, 70}, 20, 1.1f), item({level<toy::firemanPiece>}, 1, {-150, -60}),
            item({toy::streetLamp, 0xffee9a}, 0, {-170, 30}), {roses, 1, {180, 10}}, {buttercups, 2, {-320, 20}}});
    plant(land, maple, {320, 260}, {80, 60}, 4);
    addForeground(land, buttercups);
    return land;
}

Landscape TownStages::dairy()
{
    Landscape land = inland();
    land.paths = {{{{-50, 0}, {-130, -100}, {-60, -260}, {40, -600}}, 84}};
    // Wraps toy::farmCow, which takes neither colour nor number, and leaves only place and turn to
    // choose. The 0 is there to fill the unused number.
    const auto cow = [](Vector2 place, float degrees) {
        return item({[](Model& m, unsigned, int) { toy::farmCow(m); }}, 0, place, degrees);
    };
    add(land,
        {item({level<toy::dairyChain>}, 7, {20, 130}, 10, 1.2f), item({toy::bunting}, 2, {-70, -50}, 45, 0.9f),
            cow({-300, 110}, 20), cow({-390, 200}, 130), cow({-230, 230}, -20), cow({330, 130}, 60),
            item({toy::picketFence, 0xfffaf0}, 0, {-370, 40}, 45),
            item({toy::picketFence, 0xfffaf0}, 0, {-210, 40}, 45), item({level<toy::dairyChain>}, 3, {170, -10}),
            {buttercups, 2, {-300, 60}}, {buttercups, 1, {-420, 130}}});
    plant(land, oak, {-480, 420}, {240, 80}, 7, 1.3f);
    plant(land, oak, {460, 380}, {240, 80}, 8, 1.3f);
    addForeground(land, buttercups);
    return land;
}

Landscape TownStages::field()
{
    Landscape land = inland();
    land.paths = {{{{-190, 420}, {-110, 120}, {-150, -120}, {-60, -600}}, 70}};
    // The kind and the stage of the crop are fixed inside these functions, so the number given to
    // item() below has no effect.
    const Scenery wheat{[](Model& m, unsigned, int) { toy::crop(m, toy::Crop::Wheat, 3); }};
    const Scenery carrots{[](Model& m, unsigned, int) { toy::crop(m, toy::Crop::Carrot, 3); }};
    // Sixteen beds form a diamond with a pitch of 72. Bed (0, 0) lies at {60, 330}, (3, 0) at
    // {276, 114}, (0, 3) at {-156, 114} and (3, 3) at {60, -102}. The row i = 3, on the near right
    // side, holds the carrots.
    for (int i = 0; i < 4; ++i) // The beds lie on the board's grid.
        for (int j = 0; j < 4; ++j)
            land.figures.push_back(item(i == 3 ? carrots : wheat, 0, {60 + 72.0f * (i - j), 330 - 72.0f * (i + j)}));
    add(land,
        {item({Landmarks::windmill, 0xd8543c}, 0, {-330, 430}, 0, 1.3f),
            item({level<toy::farmerPiece>}, 3, {-200, -30}, 10),
            item({level<toy::sheepFarmChain>}, 6, {-330, 170}, 20, 1.2f), {buttercups, 2, {-250, 40}}});
    plant(land, oak, {460, 380}, {240, 80}, 8, 1.3f);
    addForeground(land, buttercups);
    return land;
}

Landscape TownStages::road()
{
    Landscape land = inland();
    // The points swing from side to side on the way from the far meadows to the viewer. The taxi
    // below stands between the points {-120, 80} and {0, -200}; if the bend moves, it must move
    // too.
    land.paths = {{{{160, 1500}, {-160, 900}, {160, 420}, {-120, 80}, {0, -200}, {40, -600}}, 110}};
    add(land,
        {item({level<toy::taxiDriverPiece>}, 2, {-40, 0}, 20, 1.5f),
            item({toy::signpost, 0xe0a860}, 0, {-200, 0}, 0, 1.2f), item({toy::bench, 0xe08848}, 0, {150, 70}, 20),
            item({toy::streetLamp, 0xffee9a}, 0, {120, 200}), item({toy::streetLamp, 0xffee9a}, 0, {-220, 160}),
            item({toy::cottage, redRoof}, 1, {-330, 460}, 40), item({toy::cottage, blueRoof}, 2, {330, 700}, 40),
            {daisies, 2, {-280, -40}}, {roses, 1, {-300, 130}}});
    plant(land, oak, {-560, 300}, {160, 80}, 5, 1.3f);
    plant(land, maple, {440, 330}, {160, 80}, 5, 1.3f);
    addForeground(land, daisies);
    return land;
}

}
