/*
 * Turns a map's cells into a grid of distances to coasts, then answers for any point from the
 * samples around it. A constructor first settles the islands and the charted area; surveyAll()
 * comes last because survey() reads both. For each sample, every island in reach shapes its own
 * coast, draws it back from other islands' cells and joins it to the result so far. Later calls
 * only read the grid.
 */
#include "world/art/island/island_chart.h"

#include "board/model/map_info.h"
#include "world/art/island/ground_math.h"

#include <limits>

namespace quarrytide {

namespace {
using Island = IslandChart::Island;
using Coast = IslandChart::Coast;

constexpr float samplesPerUnit = 4;
constexpr float seaAroundCells = 30, seaAroundIslets = 19; // features and shallow water end within this distance
constexpr float farAway = 40;
constexpr float channelFromCells = 7.2f; // no coast comes nearer to the cells of another island

// Cells are joined into rows, and equal rows into blocks.
std::vector<Rect> blocksOf(std::vector<MergePoint> cells)
{
    // The joining below looks only at the last row, so cells must come by y and then by x. Cells
    // at (0, 0) and (2, 0) become one row from x -1 to 3; a gap or a new y starts another.
    std::ranges::sort(cells, {}, [](MergePoint cell) { return std::pair(cell.y, cell.x); });
    std::vector<Rect> rows, blocks;
    for (const Vector2 cell : cells) {
        if (!rows.empty() && rows.back().y == cell.y - 1 && rows.back().x + rows.back().width == cell.x - 1)
            rows.back().width += 2;
        else
            rows.push_back({cell.x - 1, cell.y - 1, 2, 2});
    }
    for (const Rect& row : rows) {
        const auto beneath = std::ranges::find_if(blocks, [&row](const Rect& block) {
            return block.x == row.x && block.width == row.width && block.y + block.height == row.y;
        });
        if (beneath == blocks.end())
            blocks.push_back(row);
        else
            beneath->height += 2;
    }
    return blocks;
}

Rect boundsOfPoints(const std::vector<Vector2>& points, float margin)
{
    if (points.empty()) return {-margin, -margin, 2 * margin, 2 * margin};
    const auto [left, right] = std::ranges::minmax(points, {}, &Vector2::x);
    const auto [low, top] = std::ranges::minmax(points, {}, &Vector2::y);
    return {left.x - margin, low.y - margin, right.x - left.x + 2 * margin, top.y - low.y + 2 * margin};
}

// A feature comes in from the sea along its bearing, until it is as near to the cells as it asks for.
Vector2 placeOfFeature(const CoastFeature& feature, const Island& island, const Rect& cells)
{
    const Vector2 outwards{std::cos(radians(feature.bearing)), std::sin(radians(feature.bearing))};
    // With out at 0 or more, the start lies beyond the cells' bounds, so the walk meets them from
    // outside. If it never comes near enough, as on an island without cells, it ends within a step
    // of the centre.
    float reach = cells.width + cells.height + feature.out;
    while (reach > 0 && island.distanceToCells(cells.centre() + outwards * reach) > feature.out) reach -= 0.1f;
    return flatOfBoard(cells.centre() + outwards * reach);
}

Island islandOf(const std::vector<MergePoint>& cells, const Climate& climate)
{
    // The blocks must exist before the features are placed, because placing measures distances to
    // them. The climate has to outlive the island, which points into it.
    Island island{&climate, blocksOf(cells)};
    const Rect bounds = boundsOfPoints({cells.begin(), cells.end()}, 1);
    for (const CoastFeature& feature : climate.features)
        island.features.push_back({&feature, placeOfFeature(feature, island, bounds)});
    return island;
}

Coast coastOf(const Island& island, Vector2 flat, float toCells)
{
    // On a cell this is -0.9, and the steps below can only lower the rim, so they leave each cell
    // on high ground.
    float rim = toCells - 0.9f, beach = farAway, pond = farAway;
    for (const auto& [feature, middle] : island.features) {
        const float distance = quickLength(flat - middle) - feature->radius;
        if (feature->kind == CoastFeature::Kind::Headland) rim = melted(rim, distance, 3);
        if (feature->kind == CoastFeature::Kind::Beach) beach = melted(beach, distance, 2);
        if (feature->kind == CoastFeature::Kind::Pond) pond = std::min(pond, distance);
    }
    rim -= 1.9f * hills(flat * 0.27f);
    // With a strand of 2 the shore lies 1.7 units beyond the rim. With none it would lie 0.3
    // behind it, and survey() then moves it to the rim, so the cliff falls straight into the
    // water.
    const float strand = 1.5f * ramp(0.45f, 0.9f, hills(flat * 0.13f + Vector2{9, 3})) + island.climate->beachWidth;
    const float shore = melted(rim + 0.3f - strand, beach - 1.6f * hills(flat * 0.3f), 3.5f);
    return {rim, shore, pond + 1.3f * (hills(flat * 0.6f) - 0.5f)};
}

// The coast draws back from the cells of another island, which lie this far away.
Coast keptFrom(float otherCells, Coast coast)
{
    // Negating, melting and negating again gives the greater of two distances, which cuts land
    // away. At 7 units from the other cells the channel is -0.2, so the shore is at least 0.2 and
    // the rim at least 0.8, both outside the land.
    const float channel = otherCells - channelFromCells;
    const float rim = -melted(-coast.rim, channel - 0.6f, 2);
    return {rim, std::min(rim, -melted(-coast.shore, channel, 2)), coast.pond};
}

// From a point of the board to the nearest island's cells, and to those of the next one.
std::pair<float, float> distancesToCells(const std::vector<Island>& islands, Vector2 board)
{
    float nearest = farAway, next = farAway;
    for (const Island& island : islands) {
        const float distance = island.distanceToCells(board);
        // This needs the old nearest, so it goes first: distances of 5 and then 3 give 3 and 5.
        next = std::min(next, std::max(distance, nearest));
        nearest = std::min(nearest, distance);
    }
    return {nearest, next};
}
}

float Island::distanceToCells(Vector2 board) const
{
    float distance = std::numeric_limits<float>::max();
    for (const Rect& block : blocks) distance = std::min(distance, distanceToRect(block, board));
    return std::max(distance, 0.0f);
}

IslandChart::IslandChart(const MapInfo& map)
    : water(Sea::ofMap(map.mapId))
{
    std::vector<MergePoint> cells;
    std::vector<Vector2> flatCells;
    for (const MapTileInfo& tile : map.tileInfos) {
        cells.push_back(tile.coordinates);
        flatCells.push_back(flatOfBoard(cells.back()));
    }
    for (const TableCloudInfo& zone : map.cloudInfos) {
        if (!zone.isExtraIsland) continue;
        std::erase_if(cells, [&zone](MergePoint cell) { return zone.containsPoint(cell); });
        all.push_back(islandOf(zone.blockedPoints, Climate::ofExtraIsland(zone.cloudId)));
    }
    // The large island gets the cells that the zones have left, so it has to wait for the loop. It
    // goes in front because survey() gives index 0 the wider sea.
    all.insert(all.begin(), islandOf(cells, Climate::ofMap(map.mapId)));

    charted = boundsOfPoints(flatCells, seaAroundCells);
    surveyAll();
}

IslandChart::IslandChart(const Sea& sea, Island island, const Rect& area)
    : water(sea)
    , all{std::move(island)}
    , charted(area)
{
    surveyAll();
}

void IslandChart::surveyAll()
{
    // One extra sample stands for the far edge and one for its neighbour: a width of 60 gives 242
    // columns, and number 240 lies on the edge.
    columns = static_cast<int>(charted.width * samplesPerUnit) + 2;
    rows = static_cast<int>(charted.height * samplesPerUnit) + 2;
    samples.reserve(static_cast<size_t>(columns * rows));
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column)
            samples.push_back(survey({charted.x + column / samplesPerUnit, charted.y + row / samplesPerUnit}));
}

IslandChart::Sample IslandChart::survey(Vector2 flat) const
{
    const Vector2 board = boardOfFlat(flat);
    const auto [nearestCells, nextCells] = distancesToCells(all, board);
    Sample sample{{farAway, farAway, farAway}, 0};
    Coast& nearest = sample.coast;
    for (size_t i = 0; i < all.size(); ++i) {
        const float toCells = all[i].distanceToCells(board);
        if (toCells >= (i == 0 ? seaAroundCells : seaAroundIslets)) continue;
        // Both distances come from the same function at the same point, so the equality is exact.
        // The nearest island keeps clear of the next one, and the others keep clear of the
        // nearest.
        const Coast coast =
            keptFrom(toCells == nearestCells ? nextCells : nearestCells, coastOf(all[i], flat, toCells));
        if (coast.shore < nearest.shore) sample.island = static_cast<uint8_t>(i);
        nearest = {std::min(nearest.rim, coast.rim), melted(nearest.shore, coast.shore, 0.8f),
            std::min(nearest.pond, coast.pond)};
    }
    // The cliffs stand in columns.
    if (const float off = std::abs(nearest.rim); off < 3)
        nearest.rim += 0.7f * (pebbles(flat * 0.72f) - 0.55f) * ramp(3, 1.5f, off);
    // The columns may have carried the rim past the shore, and high ground must count as dry land
    // too.
    nearest.shore = std::min(nearest.shore, nearest.rim);
    return sample;
}

Rect IslandChart::worldArea() const
{
    return {charted.x, charted.y / flatStretch, charted.width, charted.height / flatStretch};
}

struct IslandChart::Between {
    const Sample *low, *high; // the left ones of two rows
    float right, up;

    float mixed(float Coast::* part) const
    {
        const auto along = [&](const Sample* row) {
            return row[0].coast.*part + (row[1].coast.*part - row[0].coast.*part) * right;
        };
        return along(low) + (along(high) - along(low)) * up;
    }
};

IslandChart::Between IslandChart::between(Vector2 flat) const
{
    // The clamp gives points beyond the chart its edge values and keeps a neighbour to the right
    // and above: with 242 columns x stops at 240.99, so column is at most 240.
    const float x = std::clamp((flat.x - charted.x) * samplesPerUnit, 0.0f, columns - 1.01f);
    const float y = std::clamp((flat.y - charted.y) * samplesPerUnit, 0.0f, rows - 1.01f);
    const int column = static_cast<int>(x), row = static_cast<int>(y);
    const Sample* low = &samples[static_cast<size_t>(row * columns + column)];
    return {low, low + columns, x - column, y - row};
}

IslandChart::Coast IslandChart::coastAt(Vector2 flat) const
{
    const Between point = between(flat);
    return {point.mixed(&Coast::rim), point.mixed(&Coast::shore), point.mixed(&Coast::pond)};
}

float IslandChart::rimAt(Vector2 flat) const
{
    return between(flat).mixed(&Coast::rim);
}

const IslandChart::Island& IslandChart::islandAt(Vector2 flat) const
{
    // An index can't be mixed, so the lower left sample decides. Where no island reaches, it is 0,
    // the large one.
    return all[between(flat).low->island];
}

float IslandChart::distanceToCells(Vector2 flat) const
{
    return islandAt(flat).distanceToCells(boardOfFlat(flat));
}

}
