/*
 * Turns the zones that lie under heavy fog into a sorted list of props: a puff for each of their
 * cells, and the sunken items that may show. The constructor first sorts the cells of the map into
 * sets, then measures every puff against the open cells, and these distances decide its height and
 * tint. Nothing changes afterwards; a change of fog calls for a new bank, and comparing two banks
 * tells which places to paint again.
 */
#include "world/art/island/fog_bank.h"

#include "board/model/map_info.h"
#include "world/art/island/ground_math.h"
#include "world/art/island/sunken_item.h"

#include <algorithm>
#include <unordered_set>

namespace quarrytide {

FogBank::FogBank(const MapInfo& map, const std::set<std::string>& heavyZones, std::span<const SunkenItem> sunkenItems,
    const std::set<std::string>& veiledZones)
{
    std::vector<MergePoint> fogged;
    std::unordered_set<MergePoint> notOpen; // The extra islands lie too far out to thin the fog.
    std::unordered_set<MergePoint> withoutItems;
    for (const TableCloudInfo& zone : map.cloudInfos) {
        const auto& cells = zone.blockedPoints;
        const bool isHeavy = heavyZones.contains(zone.cloudId);
        if (isHeavy) fogged.insert(fogged.end(), cells.begin(), cells.end());
        if (isHeavy || zone.isExtraIsland) notOpen.insert(cells.begin(), cells.end());
        if (isHeavy || veiledZones.contains(zone.cloudId)) withoutItems.insert(cells.begin(), cells.end());
    }
    // This has to be complete before the first puffOn, which measures its depth against these
    // cells.
    for (const MapTileInfo& tile : map.tileInfos)
        if (!notOpen.contains(tile.coordinates)) openCells.push_back(tile.coordinates);

    for (const MergePoint cell : fogged) all.push_back(puffOn(cell));
    for (const SunkenItem& item : sunkenItems) {
        // One cell behind the item that still shows its own items is enough to leave it out. An
        // item with no cells behind it passes.
        if (!std::ranges::all_of(item.cellsBehind, [&](MergePoint cell) { return withoutItems.contains(cell); }))
            continue;
        const bool isHeavy = heavyZones.contains(item.zoneId);
        const Prop& shown = isHeavy ? item.inFog : item.underVeil;
        if ((isHeavy || veiledZones.contains(item.zoneId)) && shown.picture) all.push_back(shown);
    }
    // Larger footY means further back, so the back comes first. Being stable, the sort leaves a
    // puff before an item of equal footY.
    std::ranges::stable_sort(all, std::greater(), &Prop::footY);
}

Prop FogBank::puffOn(MergePoint cell) const
{
    constexpr float deepest = 18;
    // With no open cell at all the depth stays at 18, the fullest blue.
    float depth = deepest;
    for (const MergePoint open : openCells) depth = std::min(depth, quickLength(cell - open));

    const Color dusk = Color::hex(0xa8d0ff).mixedWith(Color::hex(0xc4c8ff), hills(Vector2(cell) * 0.14f));

    const Vector2 middle = worldOfBoard(cell), size = Vector2{FogArt::width, FogArt::height} * worldPerPictureUnit;
    return {FogArt::heavy(cell, heightOn(cell, depth)), {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y},
        middle.y + middle.x * 1e-3f, // of two in a row the left one is in front, as the board's sprites are
        Color().mixedWith(dusk, ramp(1, deepest, depth))};
}

FogArt::Height FogBank::heightOn(MergePoint cell, float depth) const
{
    const auto liesBefore = [cell](MergePoint open) {
        return open.x <= cell.x && open.y <= cell.y && quickLength(cell - open) < 3;
    };
    // For a cell at {10, 10}, an open one at {8, 10} is 2 away and lies before it, which gives a
    // hem. If only {12, 10} is open, the puff is low. From 3 on it is middle, and beyond 4.6 some
    // turn tall.
    if (depth < 3) return std::ranges::any_of(openCells, liesBefore) ? FogArt::Height::Hem : FogArt::Height::Low;
    return depth > 4.6f && scatter(cell.x, cell.y, 7) < 0.45f ? FogArt::Height::Tall : FogArt::Height::Middle;
}

std::vector<Rect> FogBank::placesThatDifferIn(const FogBank& other) const
{
    std::vector<Rect> places;
    // Looks both ways, so a prop that changed yields its old and its new place.
    for (const auto& [own, others] : {std::pair{&all, &other.all}, {&other.all, &all}})
        for (const Prop& prop : *own)
            if (std::ranges::find(*others, prop) == others->end()) places.push_back(prop.place);
    return places;
}

}
