/*
 * Finds the items of more than one cell that a map places inside its fog zones, and makes two hazy
 * likenesses of each: one for the heavy fog and one for the light veil. A figure, with its
 * pictures, area and outline, is made once per item and shared by all its placements. Figures
 * count in picture units from the item's foot, and each placement converts them to world points or
 * converts cells back to them.
 */
#include "world/art/island/sunken_item.h"

#include "board/model/items_list.h"
#include "board/model/map_info.h"
#include "board/tables/table_ids.h"
#include "data/json/json_resource.h"
#include "engine/draw/picture.h"
#include "world/art/island/ground_math.h"
#include "world/art/items/item_models.h"

#include <algorithm>
#include <map>

namespace quarrytide {

namespace {
// In the views in which a player first sees an island or lifts its first fog, these would stick out from behind the
// HUD. They stay under the fog.
struct HiddenItem {
    std::string_view mapId;
    MergePoint point;
};
// The points must equal those at which the map places the items, so an item that moves there needs
// its entry changed here.
constexpr HiddenItem hiddenItems[] = {
    {MAIN_TABLE_ID, {-2, -10}},
    {MAIN_TABLE_ID, {14, 14}},
    {MAIN_TABLE_ID, {20, 10}},
    {SECOND_TABLE_ID, {6, -10}},
};

bool isHidden(const std::string& mapId, MergePoint point)
{
    return std::ranges::any_of(
        hiddenItems, [&](const HiddenItem& item) { return item.mapId == mapId && item.point == point; });
}

struct SunkenFigure {
    Own<Picture> inFog, underVeil;
    Rect area;
    std::vector<Vector2> outline;
};

// What the air does to a premultiplied colour at a height. Heights count in picture units, up the screen from the
// middle of the item's footprint.
using Haze = Color (*)(const Color& color, float height);

Color inHeavyFog(const Color& color, float height)
{
    // The fog colour is multiplied by alpha first, as the pixel is premultiplied, so empty pixels
    // stay empty. The fog's share falls from 0.55 at a height of 30 to 0.15 at 180. The second
    // ramp then fades the whole pixel to nothing from 50 down to -30.
    return color.mixedWith(Color::hex(0xc4d0f4) * color.a, 0.55f - 0.4f * ramp(30, 180, height))
        * ramp(-30, 50, height);
}

Color underLightFog(const Color& color, float)
{
    return color.mixedWith(Color::hex(0xe4eeff) * color.a, 0.08f);
}

Own<Picture> hazyPicture(const std::string& name, const Model& model, const Rect& area, Haze haze)
{
    // The painting function captures copies, as the model and area of sunkenFigureOf are locals
    // that don't outlive it.
    return Picture::painted(name, {area.width, area.height}, [=](Painter& painter) {
        Pixels body = model.render(area, 1 / painter.pixelSize()).body;
        for (int y = 0; y < body.height; ++y) {
            // Row 0 is the top, while heights count upwards. With an area from -40 to 160 and 100
            // rows, row 0 lies at 159 and row 99 at -39.
            const float height = area.y + area.height * (1 - (y + 0.5f) / body.height);
            for (int x = 0; x < body.width; ++x) body.at(x, y) = packed(haze(body.color(x, y), height));
        }
        painter.picture(body, painter.box());
    });
}

SunkenFigure sunkenFigureOf(const MergeItem& item)
{
    const Model model = ItemModels::bare(item);
    const Rect area = model.bounds(false);
    const std::string name = "Sunken item " + item.serializeId();
    return {hazyPicture(name + " in fog", model, area, inHeavyFog),
        hazyPicture(name + " under a veil", model, area, underLightFog), area, model.outline()};
}

bool encloses(const std::vector<Vector2>& convex, Vector2 point)
{
    size_t edgesToItsLeft = 0;
    for (size_t i = 0; i < convex.size(); ++i) {
        const Vector2 edge = convex[(i + 1) % convex.size()] - convex[i], toPoint = point - convex[i];
        edgesToItsLeft += edge.x * toPoint.y < edge.y * toPoint.x;
    }
    // The point is inside when it lies on the same side of every edge, so the outline may run
    // either way round, but it must be convex. For a square from 0 to 2, the point (3, 1) is
    // beyond one edge of four and so outside.
    return edgesToItsLeft == 0 || edgesToItsLeft == convex.size();
}

// It stands just behind the puffs of its own row, which then billow around its walls.
Prop likenessAt(Vector2 foot, const Rect& area, const Own<Picture>& picture)
{
    const Vector2 corner = foot + Vector2{area.x, area.y} * worldPerPictureUnit;
    const Vector2 size = Vector2{area.width, area.height} * worldPerPictureUnit;
    // A greater footY means further back, so the extra 0.1 has the puffs at the same foot drawn
    // over the likeness.
    return {picture, {corner.x, corner.y, size.x, size.y}, foot.y + 0.1f};
}

std::vector<MergePoint> cellsCoveredFrom(Vector2 foot, const SunkenFigure& figure, const MapInfo& map)
{
    std::vector<MergePoint> cells;
    for (const MapTileInfo& tile : map.tileInfos) {
        const MergePoint cell = tile.coordinates;
        // This undoes the scaling and shift of likenessAt, so that the cell's middle can be
        // compared with the outline.
        if (encloses(figure.outline, (worldOfBoard(cell) - foot) / worldPerPictureUnit)) cells.push_back(cell);
    }
    return cells;
}
}

std::vector<SunkenItem> SunkenItem::allOn(const MapInfo& map)
{
    const auto items = JsonResource::readResourceFromFile<ItemsOnMapInfo>("maps/" + map.mapId + "TableItemsInfo");
    std::map<const MergeItem*, SunkenFigure> figures;
    std::vector<SunkenItem> all;
    for (const WorldItemOnTableInfo& placed : items->itemOnTableInfos) {
        const auto zone = std::ranges::find_if(
            map.cloudInfos, [&](const TableCloudInfo& zone) { return zone.containsPoint(placed.point); });
        const ItemRef item = ItemListBuilder::getItem(placed.groupId, placed.itemLevel);
        // Items outside all zones, items the list doesn't know and those of a single cell get no
        // likeness. The zone may be read only after this.
        if (zone == map.cloudInfos.end() || !item || !item->multiCell()) continue;

        if (!figures.contains(&*item)) figures[&*item] = sunkenFigureOf(*item);
        const SunkenFigure& figure = figures[&*item];
        const Vector2 foot = worldOfBoard(Vector2(placed.point) + Vector2(item->size.width, item->size.height));
        // A hidden item keeps its entry, veil and covered cells, and only the picture in the fog
        // is left out.
        const auto inFog = isHidden(map.mapId, placed.point) ? nullptr : figure.inFog;
        all.push_back({zone->cloudId, likenessAt(foot, figure.area, inFog),
            likenessAt(foot, figure.area, figure.underVeil), cellsCoveredFrom(foot, figure, map)});
    }
    return all;
}

}
