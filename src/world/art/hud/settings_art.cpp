/*
 * Builds the settings signs and the heart as named pictures. The toggles and the pencil go through
 * signOnButton(), which returns a picture that Art already knows, or else registers one whose
 * paint step lays a sign over a stock round button. The heart is a model instead and is handed to
 * ModelPictures. Since pictures are found by name, whatever changes a picture's look has to show
 * in its name.
 */
#include "world/art/hud/settings_art.h"

#include "engine/core/enum_name.h"
#include "engine/draw/model.h"
#include "engine/ui/stock_art.h"
#include "world/art/items/model_pictures.h"
#include "world/art/kit/stuffs.h"

namespace quarrytide {

namespace {
// All shapes lie in a square of 100, around the middle of a round button's face.
Shape notesShape()
{
    return Shape::ellipse({27, 31, 18, 14}) | Shape::ellipse({52, 35, 18, 14}) | Shape::line({42, 39}, {42, 70}, 5.5f)
        | Shape::line({67, 43}, {67, 75}, 5.5f) | Shape::polygon({{41, 64}, {68, 69}, {68, 76}, {41, 71}}, 1.5f);
}

Shape speakerShape()
{
    // The wedge opens to the right from (44, 53), so the intersection keeps just the part of both
    // rings that faces away from the speaker.
    const Shape wedge = Shape::polygon({{44, 53}, {90, 13}, {90, 93}});
    const Shape waves = Shape::ring({48, 53}, 14, 5) | Shape::ring({48, 53}, 25, 5);
    return Shape::polygon({{27, 46}, {36, 46}, {49, 35}, {49, 71}, {36, 60}, {27, 60}}, 2) | (waves & wedge);
}

Shape shakingPhoneShape()
{
    Shape phone = Shape::box({37, 31, 26, 44}, 6) - Shape::box({42, 40, 16, 29}, 1.5f);
    // The two sides mirror each other around x = 50: long strokes at 30 and 70, shorter ones at 22
    // and 78.
    for (const float side : {-1.0f, 1.0f})
        phone = phone | Shape::line({50 + side * 20, 42}, {50 + side * 20, 64}, 4.5f)
            | Shape::line({50 + side * 28, 48}, {50 + side * 28, 58}, 4.5f);
    return phone;
}

Shape pencilShape()
{
    // Drawn lying flat with the tip at the left, which keeps the coordinates simple, then turned
    // by 45 degrees around (50, 53).
    const Shape lying = Shape::polygon({{23, 53}, {34, 46}, {34, 60}}, 1) | Shape::box({38, 45, 27, 16}, 1)
        | Shape::box({68, 45, 9, 16}, 3);
    return lying.turned(45, {50, 53});
}

Shape shapeOf(SettingsArt::Sign sign)
{
    using enum SettingsArt::Sign;
    return sign == Music ? notesShape() : sign == Sound ? speakerShape() : shakingPhoneShape();
}

void paintEdged(Painter& painter, const Shape& shape, unsigned rgb)
{
    painter.fill(shape.grown(2.4f), Color::hex(Palette::night, 0.85f));
    painter.fill(shape, Color::hex(rgb));
}

Own<Picture> signOnButton(const std::string& name, const Shape& sign, unsigned rgb, bool struckThrough = false)
{
    if (const auto known = Art::find(name)) return known;
    Art::add(name, {100, 100}, [=, button = StockArt::roundButton(rgb)](Painter& painter) {
        // The picture is 100 units wide, so a pixel size of 0.5 asks the button for 200 x 200
        // pixels, matching the resolution being painted.
        const int side = static_cast<int>(100 / painter.pixelSize());
        Pixels pixels = button->pixels(side, side);
        pixels.premultiply();
        painter.picture(pixels, painter.box());
        paintEdged(painter, sign, struckThrough ? 0xdfe1ea : 0xffffff);
        if (struckThrough) paintEdged(painter, Shape::line({27, 76}, {73, 30}, 7), Palette::red);
    });
    return Art::find(name);
}
}

Own<Picture> SettingsArt::toggle(Sign sign, bool on)
{
    // The button's colour is missing from the name, but it follows from on, which is part of it.
    return signOnButton(
        "Switch " + enumName(sign) + (on ? " on" : " off"), shapeOf(sign), on ? Palette::green : Palette::grey, !on);
}

Own<Picture> SettingsArt::pencilBadge()
{
    return signOnButton("Pencil", pencilShape(), Palette::blue);
}

Own<Picture> SettingsArt::heart()
{
    return ModelPictures::icon("Heart", [](Model& m) {
        const Shape outline = Shape::disc({-19, 62}, 23) | Shape::disc({19, 62}, 23)
            | Shape::polygon({{-33, 48}, {0, 14}, {33, 48}, {0, 66}}, 4);
        m.placed({}, 1, 35, [&] { m.slab({}, outline, 20, {toy::Tint::red, Grain::Plain, 1, 8}); });
    });
}

}
