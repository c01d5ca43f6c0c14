/*
 * Registers square pictures of models in Art under a name, and renders each one when it is first
 * painted. Both public functions go through iconPicture: icon fits the square to the model, and
 * detail takes the square from its caller. The paint function owns the finished pixels, so later
 * paintings just draw them.
 */
#include "world/art/items/model_pictures.h"

#include "engine/draw/art.h"
#include "engine/draw/finished_pictures.h"
#include "engine/draw/hurry.h"
#include "engine/draw/model.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
constexpr float iconUnits = 200;
constexpr int largeSide = 700; // In pixels. A picture that is shown larger than this gets a finer contour.
constexpr float smallestSquare = 84; // In a model's picture units. Small things aren't blown up beyond this.

struct IconMaster {
    SlowOnce rendered;
    Pixels pixels;
};

// Takes the longer side plus two percent, so a thin margin remains. A model of 50 by 60 gets 84 *
// 1.02 = 85.68.
Rect squareAround(const Model& model)
{
    const Rect bounds = model.bounds(false);
    const float side = std::max({bounds.width, bounds.height, smallestSquare}) * 1.02f;
    return {bounds.centre().x - side / 2, bounds.centre().y - side / 2, side, side};
}

Pixels renderIcon(const Model& model, const Rect& square, int side)
{
    const float contourWidth = side > largeSide ? 1.3f : 3;
    Painter painter({iconUnits, iconUnits}, side, side);
    painter.picture(model.render(square, side / square.width).body, painter.box(),
        {.edge = ModelPictures::contour(), .edgeWidth = contourWidth});
    Pixels pixels = painter.finish();
    pixels.premultiply();
    return pixels;
}

Own<Picture> iconPicture(const std::string& name, ModelPictures::Build build, std::optional<Rect> square, int side)
{
    // The name alone decides: a second call with the same name gets the first picture, whatever
    // its build, square or side.
    if (const auto known = Art::find(name)) return known;
    Art::add(name, {iconUnits, iconUnits}, [=, master = std::make_shared<IconMaster>()](Painter& painter) {
        master->rendered.ensure([&] {
            const auto render = [&] {
                Model model;
                build(model);
                return renderIcon(model, square ? *square : squareAround(model), side);
            };
            // The side is part of this name, so another resolution isn't mistaken for this one.
            master->pixels = FinishedPictures::get([&] { return fmt::format("{} in {} pixels", name, side); }, render);
        });
        painter.picture(master->pixels, painter.box());
    });
    return Art::find(name);
}
}

Own<Picture> ModelPictures::icon(const std::string& name, Build build, int side)
{
    return iconPicture(name, std::move(build), std::nullopt, side);
}

Own<Picture> ModelPictures::detail(const std::string& name, Build build, const Rect& square, int side)
{
    return iconPicture(name, std::move(build), square, side);
}

}
