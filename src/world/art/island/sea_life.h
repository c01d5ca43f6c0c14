#pragma once

#include "world/art/island/prop.h"

#include <vector>

namespace quarrytide {

class Canvas;
struct Terrain;

// What moves on the water, above the painted sea: crests, surf, glints, boats and gulls. All of it follows from the
// time alone, and keeps to open water, where nothing of the terrain would have to hide it.
class SeaLife {
public:
    explicit SeaLife(const Terrain& terrain); // on any thread

    void draw(Canvas& canvas, const Transform2& toPixels, const Rect& view, double seconds) const;

private:
    // It comes up, drifts a little and fades, again and again.
    struct Ripple {
        Own<Picture> picture;
        Vector2 from, drift; // in world points
        float period, phase; // seconds, and the share of a period
    };

    void addRipplesAt(const Terrain& terrain, int column, int row);
    void addSurfAt(const Terrain& terrain, Vector2 flat, float toShore, float delay); // in shares of its period
    void drawGulls(Canvas& canvas, const Transform2& toPixels, Vector2 boat, double seconds) const;

    std::vector<Own<Picture>> crests, surf, gulls; // surf by its direction, and gulls by the beat of their wings
    Own<Picture> glint, wake;
    std::vector<Ripple> ripples;
    std::vector<Prop> boats;
};

}
