/*
 * Paints the pieces that frame a story dialog, with y running upwards. Each public method hands a
 * name, a size and a paint function to stagePiece(), which registers the picture in Art on the
 * first request and finds it there by name from then on. Pieces that fit any size take their
 * measures from the painter, while the others draw at fixed coordinates.
 */
#include "world/art/story/dialog_art.h"

#include "engine/draw/model_math.h"
#include "engine/ui/stock_art.h"

namespace quarrytide {

namespace {
constexpr unsigned stageNight = 0x141c33, stageWood = 0xc98646, stageWoodEdge = 0x6b3f1d;

// The name is the key. A second call with the same name gets the first picture, and its own size
// and paint function are dropped, so two pieces must not share a name.
Own<Picture> stagePiece(const std::string& name, Vector2 size, bool fitsAnySize, Picture::Paint paint)
{
    const std::string fullName = "dialog " + name;
    if (!Art::find(fullName))
        Art::add((fitsAnySize ? Picture::resizing : Picture::painted)(fullName, size, std::move(paint)));
    return Art::find(fullName);
}

// Grown by 2, so that the fill's own edge lies outside the picture and the veil is full right up
// to the border.
Shape beyondTheEdges(const Painter& painter)
{
    return Shape::box(painter.box()).grown(2);
}

// A planed beam in the HUD's wood. Its shadow falls into the picture.
void paintBeam(Painter& painter, bool isUpper)
{
    constexpr float shadow = 14, rim = 5;
    const auto [width, height] = painter.size();
    // The wood overshoots the picture by 20 on three sides, so only its inner edge shows. At a
    // height of 60 the upper beam spans y 14 to 80 and the lower one -20 to 46, which leaves a
    // strip of 14 for the shadow. The face stops 5 short of that edge, and the darker wood beneath
    // becomes the rim.
    const Rect wood{-20, isUpper ? shadow : -20, width + 40, height - shadow + 20};
    const Rect face{-20, isUpper ? shadow + rim : -20, width + 40, height - shadow + 20 - rim};
    painter.shadow(Shape::box(wood), Color::hex(0x10203a, 0.5f), 9, {0, isUpper ? -4.0f : 2.0f});
    painter.fill(Shape::box(wood), Color::hex(0x6b4020));
    painter.fill(Shape::box(face), {Color::hex(0xf4c27c), Color::hex(0xbf7c3e)});
    for (int i = 0; i < 9; ++i) {
        // Places are shares of the visible face, so the grain spreads with the beam's size.
        const float x = width * scatter(i, 1),
                    y = (isUpper ? shadow + rim : 0) + (height - shadow - rim) * scatter(i, 2);
        painter.fill(
            Shape::line({x, y}, {x + width * (0.06f + 0.1f * scatter(i, 3)), y}, 2), Color::hex(0x94592f, 0.3f));
    }
}
}

Own<Picture> DialogArt::upperBar()
{
    return stagePiece("upper bar", {1920, 60}, true, [](Painter& painter) { paintBeam(painter, true); });
}

Own<Picture> DialogArt::lowerBar()
{
    return stagePiece("lower bar", {1920, 60}, true, [](Painter& painter) { paintBeam(painter, false); });
}

Own<Picture> DialogArt::shade()
{
    return stagePiece("shade", {100, 100}, true, [](Painter& painter) {
        painter.fill(beyondTheEdges(painter), {Color::hex(0x3048b0, 0.3f), Color::hex(0x141c60, 0.8f)});
    });
}

// It lies over the upper rim of the text's frame, StockArt::frame(). Each of the rim's lines turns into the tip's.
Own<Picture> DialogArt::tip()
{
    return stagePiece("tip", {110, 80}, false, [](Painter& painter) {
        constexpr float edge = 18, wood = 8, line = 5; // The heights at which the frame's own begin.
        const auto above = [](float height) { return Shape::box({0, height, 110, 80 - height}); };
        const Shape tip = Shape::polygon({{44, 0}, {100, 0}, {21, 62}}, 2);
        // Each layer covers the middle of the one before, so 4 of the dark edge and 9 of the wood
        // stay visible. The tip itself is not cut off below, because it has to cover the frame's
        // rim and open into the text's ground.
        painter.fill(tip.grown(13) & above(edge), Color::hex(0x8a5a34));
        painter.fill(tip.grown(9) & above(wood), Color::hex(0xd79a5c));
        painter.fill(tip, Color::hex(0xfff6e6));
        painter.fill((tip - tip.grown(-3)) & above(line), Color::hex(0x9a6436, 0.55f));
    });
}

Own<Picture> DialogArt::onwards()
{
    return stagePiece("onwards", {44, 44}, false, [](Painter& painter) {
        const Shape triangle = Shape::polygon({{10, 32}, {34, 32}, {22, 12}}, 3);
        painter.fill(triangle.grown(2.5f), Color::hex(stageWoodEdge));
        painter.fill(triangle, {Color::hex(0xffc62a), Color::hex(Palette::orange)});
    });
}

Own<Picture> DialogArt::speechBubble()
{
    return stagePiece("speech bubble", {200, 120}, true, [](Painter& painter) {
        // The margins of 6 at the sides, 8 below and 4 above leave room for the shadow, which
        // falls downwards.
        const Shape body = Shape::box({6, 8, painter.size().x - 12, painter.size().y - 12}, 34);
        painter.shadow(body, Color::hex(stageNight, 0.35f), 5, {0, -3});
        painter.fill(body, Color::hex(stageWoodEdge));
        painter.fill(body.grown(-2), Color::hex(stageWood));
        painter.fill(body.grown(-7), {Color::hex(0xfffaee), Color::hex(0xf8e6c4)});
    });
}

}
