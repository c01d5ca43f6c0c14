#pragma once

#include "engine/draw/blitter.h"
#include "engine/draw/pixels.h"

#include <map>
#include <memory>
#include <mutex>
#include <string>

namespace quarrytide {

class FogBank;
class Picture;
struct Prop;
struct Terrain;

// Paints parts of a terrain with its fog, at one scale. Several threads may use it at once.
class TerrainPainter {
public:
    TerrainPainter(std::shared_ptr<const Terrain> terrain, float pixelsPerUnit);

    float scale() const { return pixelsPerUnit; }
    // The part counts in pixels from the origin of the screen plane, with y down. The result is opaque.
    Pixels paint(const PixelBox& part, const FogBank& fog) const;

private:
    struct Stamp {
        std::once_flag painted;
        Pixels pixels;
    };

    std::string recipe(const PixelBox& part, const FogBank& fog) const;
    Pixels paintAnew(const PixelBox& part, const FogBank& fog) const;
    PixelBox boxOf(const Prop& prop) const;
    void stamp(Pixels& onto, const PixelBox& part, const Prop& prop) const;
    void fillInGround(Pixels& props, const PixelBox& part) const;

    std::shared_ptr<const Terrain> terrain;
    float pixelsPerUnit;
    mutable std::mutex stampsLock;
    mutable std::map<const Picture*, Stamp> stamps; // each picture is painted when it is first needed
};

}
