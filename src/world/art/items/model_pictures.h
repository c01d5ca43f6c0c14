#pragma once

#include "engine/core/object.h"
#include "engine/draw/pixels.h"

#include <functional>

namespace quarrytide {

class Model;
class Picture;

// Makes pictures for the interface from models.
struct ModelPictures {
    using Build = std::function<void(Model&)>; // It may run on any thread.

    // The model with a contour, without ground or shadow, fitted into a square. The same name gives the same picture.
    // It is rendered once, with a side of so many pixels, when it is first painted.
    static Own<Picture> icon(const std::string& name, Build build, int side = 256);
    // The same for a part of the model, given in picture units from its origin: a portrait.
    static Own<Picture> detail(const std::string& name, Build build, const Rect& square, int side = 256);

    static Color contour() { return Color::hex(0x3a2418, 0.92f); }
};

}
