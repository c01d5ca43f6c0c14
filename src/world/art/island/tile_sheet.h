#pragma once

#include "engine/core/object.h"
#include "engine/core/vector.h"

#include <map>

namespace quarrytide {

class Canvas;
class FogBank;
class Picture;
class TerrainPainter;

// A terrain with its fog at one scale, cut into opaque tiles that the workers paint on demand. Areas are given in world
// points, and margins in tiles.
class TileSheet : public std::enable_shared_from_this<TileSheet> {
public:
    TileSheet(std::shared_ptr<const TerrainPainter> painter, std::shared_ptr<const FogBank> fog);

    float scale() const;
    bool showsFog(const std::shared_ptr<const FogBank>& other) const { return fog == other; }
    // The same sheet under another fog. It takes over all tiles; those that have changed stand in until they are new.
    std::shared_ptr<TileSheet> withFog(std::shared_ptr<const FogBank> newFog) const;

    void order(const Rect& area, int margin = 0); // a few tiles at a time, so ask in every frame
    void orderAll(const Rect& area);
    bool isBusy() const { return ordersOut > 0; }
    bool isComplete(const Rect& area) const; // no tile is missing or only stands in
    void forgetFarFrom(const Rect& area);

    struct Layering {
        const TileSheet* hiddenBy = nullptr; // tiles that this sheet will cover are left out
        const TileSheet* sameAs = nullptr; // tiles that are shared with this sheet are left out
        float alpha = 1;
    };
    void draw(Canvas& canvas, const Transform2& toPixels, const Rect& view, const Layering& layering) const;
    bool covers(const Rect& area) const;

private:
    using Index = std::pair<int, int>; // column and row
    struct Tile {
        Own<Picture> picture;
        bool isCurrent = false, isOrdered = false;
    };
    struct PaintJob;

    void orderTile(Index index);
    std::vector<Index> indicesIn(const Rect& area, int margin = 0) const;
    Rect areaOf(Index index) const;
    const Tile& tileAt(Index index) const;

    std::shared_ptr<const TerrainPainter> painter;
    std::shared_ptr<const FogBank> fog;
    std::map<Index, Tile> tiles;
    int ordersOut = 0;
};

}
