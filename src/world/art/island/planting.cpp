/*
 * Decides where landmarks and plants stand on an island chart and fills the Planting with their
 * pictures. The Planting constructor lets a Gardener place the landmarks first, since these leave
 * clearings that the plants must respect, and then visits the chart square by square. Both ways
 * end in add, which refuses whatever would hide a cell and keeps one figure for each look and
 * seed. At the end the standing props are sorted from back to front.
 */
#include "world/art/island/planting.h"

#include "engine/draw/model.h"
#include "engine/draw/picture.h"
#include "world/art/island/ground_math.h"
#include "world/art/island/island_chart.h"
#include "world/art/island/wild_plants.h"

#include <map>
#include <tuple>

namespace quarrytide {

namespace {
// Seeds are kept below this number, so that few different figures have to be built and many props
// can share them.
constexpr int sceneryVariants = 3;
constexpr float plantSpacing = 1.05f;
constexpr float shadowRoom = 20; // picture units: trees throw longer shadows than items

struct SceneryFigure {
    Own<Picture> picture;
    Rect place; // in world units from its foot, with the shadow
    std::vector<Vector2> outline;
};

// Scenery has hardly any contour, so that what can be touched stands out from what can't.
SceneryFigure figureOf(const Scenery& scenery, int seed)
{
    Model model;
    scenery.build(model, scenery.rgb, seed);
    Rect area = model.bounds(true);
    // The room is added below and on the right only, where the shadows fall; x stays as it is.
    area.y -= shadowRoom, area.height += shadowRoom, area.width += 2 * shadowRoom;
    SceneryFigure figure{.place = {area.x * worldPerPictureUnit, area.y * worldPerPictureUnit,
                             area.width * worldPerPictureUnit, area.height * worldPerPictureUnit}};
    for (const Vector2 corner : model.outline()) figure.outline.push_back(corner * worldPerPictureUnit);
    // Model and area are captured by value, so painting does not depend on the locals of this
    // function.
    figure.picture = Picture::painted("Scenery", {area.width, area.height}, [model, area](Painter& painter) {
        const auto [shadow, body] = model.render(area, 1 / painter.pixelSize());
        painter.picture(shadow, painter.box());
        painter.picture(body, painter.box(), {.edge = Color::hex(0x1d3a40, 0.32f), .edgeWidth = 1.1f});
    });
    return figure;
}

// Takes a chance from 0 to 1: of four choices, 0.6 picks index 2. The limit catches a chance of
// exactly 1, which would give index 4. The list must not be empty.
const Scenery& oneOf(const std::vector<Scenery>& choice, float chance)
{
    return choice[std::min(static_cast<size_t>(chance * choice.size()), choice.size() - 1)];
}

class Gardener {
public:
    Gardener(const IslandChart& chart, Planting& planting)
        : chart(chart)
        , planting(planting)
    {
    }

    void placeLandmark(const IslandChart::Feature& feature, int seed)
    {
        const CoastFeature& plan = *feature.plan;
        if (!plan.landmark.build) return;
        const bool isHigh = plan.kind == CoastFeature::Kind::Headland;
        auto& props = plan.kind == CoastFeature::Kind::Afloat ? planting.afloat : planting.standing;
        // It steps back until it hides no cell.
        const Vector2 outwards = flatOfBoard({std::cos(radians(plan.bearing)), std::sin(radians(plan.bearing))});
        const Vector2 foot = isHigh ? feature.flat : atSeaLevel(feature.flat);
        // It tries eight places, up to 1.4 times outwards, and takes the first that fits. If none
        // does, the landmark is left out.
        for (int step = 0; step < 8; ++step)
            if (add(props, plan.landmark, seed % sceneryVariants, foot + outwards * (0.2f * step))) break;
        // The clearing lies around the feature itself, however far the landmark stepped back, and
        // is kept even without it. A radius of 3 gives 2.55, and one of 2 gives the minimum of 2.
        clearings.emplace_back(feature.flat, std::max(plan.radius * 0.85f, 2.0f));
    }

    void plantSpot(int column, int row)
    {
        const auto dice = [&](int which) { return scatter(column, row, which); };
        // The dice move a spot by up to 0.8 of its square, which breaks up the grid yet keeps it
        // out of the neighbouring squares.
        const Vector2 flat = Vector2{chart.area().x, chart.area().y}
            + Vector2{column + 0.8f * dice(1), row + 0.8f * dice(2)} * plantSpacing;
        const Spot spot{flat, chart.coastAt(flat), dice(3), dice(4), static_cast<int>(dice(5) * sceneryVariants)};
        // Spots far out at sea are dropped. Those with a rim from -0.45 to 0 get nothing either,
        // which leaves the cliff's edge bare.
        if (spot.coast.shore > 3 || isInClearing(flat)) return;
        if (spot.coast.rim > 0)
            plantLowGround(spot);
        else if (spot.coast.rim < -0.45f && spot.coast.pond > 0.15f)
            plantHighGround(spot);
    }

private:
    struct Spot {
        Vector2 flat;
        IslandChart::Coast coast;
        float chance, choice; // whether something grows here, and what
        int seed;
    };

    // Low ground is drawn lower on the board by the height of the cliff, so feet that stand there
    // must move down with it.
    Vector2 atSeaLevel(Vector2 flat) const { return flat - Vector2{0, chart.sea().cliffHeight}; }

    bool isInClearing(Vector2 flat) const
    {
        return std::ranges::any_of(
            clearings, [flat](const auto& clearing) { return quickLength(flat - clearing.first) < clearing.second; });
    }

    void plantLowGround(const Spot& spot)
    {
        const Vector2 foot = atSeaLevel(spot.flat);
        if (chart.rimAt(foot) < 1) return; // it would stand behind the island
        const Climate& climate = *chart.islandAt(spot.flat).climate;
        const bool isAtCliff = spot.coast.rim < 0.7f;
        // About one beach spot in five gets a beach plant. Stones take about a quarter of the
        // spots at the foot of a cliff, but only 1.5 in a hundred elsewhere.
        if (spot.coast.shore < -0.9f && !isAtCliff && spot.chance < 0.2f)
            add(planting.standing, oneOf(climate.onBeaches, spot.choice), spot.seed, foot);
        else if (spot.chance > (isAtCliff ? 0.74f : 0.985f))
            add(planting.standing, {WildPlants::stones, climate.ground.rock}, spot.seed, foot);
    }

    void plantHighGround(const Spot& spot)
    {
        const float toCells = chart.distanceToCells(spot.flat);
        if (toCells < 0.6f) return;
        const Climate& climate = *chart.islandAt(spot.flat).climate;
        // Close to a pond only reeds grow, and closer than 0.15 plantSpot has already ruled out
        // everything.
        if (spot.coast.pond < 0.6f) {
            if (spot.chance < 0.6f) add(planting.standing, {WildPlants::reeds, 0x5cb03c}, spot.seed, spot.flat);
            return;
        }
        const float density = 0.22f + 0.7f * hills(spot.flat * 0.16f + Vector2{5, 11});
        // A tree covers what lies behind it, so the ground further back must be free of ponds and
        // landmarks.
        const bool hidesNothing = chart.coastAt(spot.flat + Vector2{0, 1.6f}).pond > 0.6f && spot.coast.pond > 1
            && !isInClearing(spot.flat + Vector2{0, 1.2f}) && !isInClearing(spot.flat + Vector2{0, 2.4f});
        if (toCells > 1.4f && hidesNothing && spot.chance < density) {
            // The same dice decide on growth and rarity: at a density of 0.57, 0.07 / 0.57 or
            // about one tree in eight is rare. Woods are chosen by the slowly changing hills
            // instead, so neighbours tend to be of one kind and form groves.
            const Scenery& tree = spot.chance < 0.07f ? oneOf(climate.rareTrees, spot.choice)
                                                      : oneOf(climate.woods, hills(spot.flat * 0.2f));
            // Where the tree would hide a cell, the spot is still open to the lower undergrowth.
            if (add(planting.standing, tree, spot.seed, spot.flat)) return;
        }
        if (spot.chance > 0.3f + 0.5f * hills(spot.flat * 0.4f))
            add(planting.standing, oneOf(climate.undergrowth, spot.choice), spot.seed, spot.flat);
    }

    // It is left out where it would hide a cell.
    bool add(std::vector<Prop>& props, const Scenery& scenery, int seed, Vector2 flat)
    {
        SceneryFigure& figure = figures[{reinterpret_cast<uintptr_t>(scenery.build), scenery.rgb, seed}];
        if (!figure.picture) figure = figureOf(scenery, seed);
        const Vector2 foot = worldOfFlat(flat);
        // The outline is laid flat over the ground as the player sees it, so a tall thing is
        // tested against the cells behind it. The room for the shadow does not count.
        const auto hidesCell = [&](Vector2 corner) { return chart.distanceToCells(flatOfWorld(foot + corner)) < 0.1f; };
        if (std::ranges::any_of(figure.outline, hidesCell)) return false;
        const auto& [x, y, width, height] = figure.place;
        props.push_back({figure.picture, {foot.x + x, foot.y + y, width, height}, foot.y});
        return true;
    }

    const IslandChart& chart;
    Planting& planting;
    std::map<std::tuple<uintptr_t, unsigned, int>, SceneryFigure> figures;
    std::vector<std::pair<Vector2, float>> clearings; // around the landmarks: middle and radius
};
}

Planting::Planting(const IslandChart& chart)
{
    Gardener gardener(chart, *this);
    int seed = 0;
    // The seed also advances for features without a landmark, so giving one to a feature leaves
    // the others' looks unchanged.
    for (const auto& island : chart.islands())
        for (const auto& feature : island.features) gardener.placeLandmark(feature, seed++);
    for (int row = 0; row < chart.area().height / plantSpacing; ++row)
        for (int column = 0; column < chart.area().width / plantSpacing; ++column) gardener.plantSpot(column, row);
    // Landmarks and plants were added in separate passes and have to be mixed by depth. The
    // highest foot comes first, so that nearer things can be drawn over farther ones.
    std::ranges::stable_sort(standing, std::greater(), &Prop::footY);
}

}
