#include "world/art/island/fog_bank.h"

#include "board/model/map_info.h"
#include "world/art/island/fog_art.h"
#include "world/art/island/ground_math.h"

#include <unordered_set>

namespace quarrytide {

FogBank::FogBank(const MapInfo& map, const std::set<std::string>& heavyZones)
{
    std::vector<MergePoint> fogged;
    std::unordered_set<MergePoint> notOpen; // the extra islands lie too far out to thin the fog
    for (const TableCloudInfo& zone : map.cloudInfos) {
        const bool isHeavy = heavyZones.contains(zone.cloudId);
        if (isHeavy) fogged.insert(fogged.end(), zone.blockedPoints.begin(), zone.blockedPoints.end());
        if (isHeavy || zone.isExtraIsland) notOpen.insert(zone.blockedPoints.begin(), zone.blockedPoints.end());
    }
    for (const MapTileInfo& tile : map.tileInfos)
        if (!notOpen.contains(tile.coordinates)) openCells.push_back(tile.coordinates);
    for (const MergePoint cell : fogged) all.push_back(puffOn(cell));
    std::ranges::stable_sort(all, std::greater(), &Prop::footY);
}

Prop FogBank::puffOn(MergePoint cell) const
{
    constexpr float deepest = 18;
    float depth = deepest;
    for (const MergePoint open : openCells) depth = std::min(depth, quickLength(cell - open));

    const bool towers = depth > 4.6f && scatter(cell.x, cell.y, 7) < 0.45f;
    const auto height = depth < 3 ? FogArt::Height::Low : towers ? FogArt::Height::Tall : FogArt::Height::Middle;
    const Color dusk = Color::hex(0xb4d8ff).mixedWith(Color::hex(0xccd4ff), hills(Vector2(cell) * 0.14f));

    const Vector2 middle = worldOfBoard(cell), size = Vector2{FogArt::width, FogArt::height} * worldPerPictureUnit;
    return {FogArt::heavy(cell, height), {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y},
        middle.y + middle.x * 1e-3f, // of two in a row the left one is in front, as the board's sprites are
        Color().mixedWith(dusk, ramp(2, deepest, depth))};
}

std::vector<Rect> FogBank::placesThatDifferIn(const FogBank& other) const
{
    std::vector<Rect> places;
    for (const auto& [own, others] : {std::pair{&all, &other.all}, {&other.all, &all}})
        for (const Prop& puff : *own)
            if (std::ranges::find(*others, puff) == others->end()) places.push_back(puff.place);
    return places;
}

}
