#pragma once

#include "engine/draw/solid.h"

#include <span>

namespace quarrytide {

// Renders the solids of a model once. It looks at them along parallel rays from the eye, four to a pixel, and again
// from the sun to find the shadows. Only Model uses it.
class ModelRenderer {
public:
    static constexpr float shadowReach = 18; // How far a shadow may lie to the right of the model, in picture units.
    static constexpr float pictureUnitsPerModelUnit = 1.41421f;

    // The directions of the screen in the model, for an eye that looks down by so many degrees.
    struct Gaze {
        explicit Gaze(float pitch);
        Vector3 right, up, toEye;
    };

    ModelRenderer(std::span<const std::shared_ptr<Solid>> solids, const Rect& area, float pixelsPerUnit, float pitch);
    Model::Layers render();
    std::vector<Vector2> silhouette();

private:
    // The model along parallel rays. Each sample tells which solid is nearest, and how near it is.
    struct View {
        Vector3 right, up, toward;
        Vector2 topLeft;
        float step = 1;
        int width = 0, height = 0;
        std::vector<float> depth;
        std::vector<uint16_t> solid; // Counted from 1; 0 where the ray meets nothing.

        void clear();
        void trace(const Solid& solid, uint16_t number);
        Vector3 start(float x, float y) const { return right * (topLeft.x + x * step) + up * (topLeft.y - y * step); }
        Vector2 sample(Vector3 at) const;
    };

    void aimSun();
    void traceSolids(View& view, Solid::Role unseen);
    void measureGround();
    float sunlight(Vector3 at) const;
    Color lit(const Solid& solid, Vector3 at, float sunk) const;
    Pixels shadow() const;
    Pixels body() const;

    std::span<const std::shared_ptr<Solid>> solids;
    float pixelsPerUnit;
    int width, height;
    View eye, sun;
    std::vector<float> surroundings; // The mean depth around each pixel.
    std::vector<float> groundShade;
};

}
