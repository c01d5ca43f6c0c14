/*
 * Paints the shared interface pictures in code and keeps them in Art, so that a later request for
 * the same name finds the finished entry. The public functions each give stocked() a key, a design
 * size and a callback that paints. The callbacks share helpers for margins, shades, glossy bodies
 * and signs, and work in units whose y grows upwards. Layers go from back to front, so the order
 * of the calls inside a callback decides what stays visible.
 */
#include "engine/ui/stock_art.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace quarrytide {

namespace {
Color lighter(const Color& color, float share)
{
    return color.mixedWith({1, 1, 1, 1}, share);
}
Color darker(const Color& color, float share)
{
    return color.mixedWith(Color::hex(0x20102c), share);
}

// Cuts margins off, with the bottom one before the top one. {0, 0, 260, 110} with 6, 9 and 3
// becomes {6, 9, 248, 98}. Nothing is clamped, so a rectangle smaller than its margins gets a
// negative size.
Rect inside(const Rect& rect, float sides, float bottom, float top)
{
    return {rect.x + sides, rect.y + bottom, rect.width - 2 * sides, rect.height - bottom - top};
}

constexpr float shadowRoom = 6; // around everything that casts one

// A known name returns at once, and then the size and the callback are ignored. Pictures that
// differ in any way therefore need different names.
Own<Picture> stocked(const std::string& name, bool resizes, Vector2 size, const Picture::Paint& paint)
{
    if (const auto known = Art::find(name)) return known;
    Art::add(resizes ? Picture::resizing(name, size, paint) : Picture::painted(name, size, paint));
    return Art::find(name);
}

// The colour is padded to six hex digits: "button" with 0x3a9be8 gives "stock button 3a9be8". Each
// kind needs its own word, or two pieces of the same colour would share one picture.
std::string keyOf(const char* kind, unsigned rgb)
{
    return fmt::format("stock {} {:06x}", kind, rgb);
}

// A thick, glossy body: dark foot, bright face, light from above.
void paintBody(Painter& painter, const Rect& box, float radius, const Color& color)
{
    // A tenth of the height, but 8 at most: a box 98 high gets 8, one 50 high gets 5. The face
    // begins above it, so this strip of the whole shape stays visible as the foot.
    const float foot = std::min(8.0f, box.height * 0.1f);
    const Shape whole = Shape::box(box, radius);
    const Rect faceBox = inside(box, 0, foot, 0);
    const Shape face = Shape::box(faceBox, radius);
    // The shadow moves down by 3, which is why callers leave 3 more than shadowRoom below the box
    // and 3 less above it.
    painter.shadow(whole, Color::hex(0x10203a, 0.4f), shadowRoom, {0, -3});
    painter.fill(whole, darker(color, 0.38f));
    painter.fill(face, {lighter(color, 0.22f), darker(color, 0.06f)});
    // The gloss starts at 52% of the face and is 60% high, so it passes the top by 12%. The clip
    // cuts that off and keeps the gloss 3 units away from the edge of the face.
    painter.clip(face.grown(-3), [&] {
        const Rect gloss{faceBox.x, faceBox.y + faceBox.height * 0.52f, faceBox.width, faceBox.height * 0.6f};
        painter.fill(Shape::box(gloss, radius), {Color{1, 1, 1, 0.42f}, Color{1, 1, 1, 0.1f}});
    });
    painter.stroke(face, {Color{1, 1, 1, 0.55f}, Color{1, 1, 1, 0.05f}}, 2.5f);
    // The outline comes last because it has to cover the borders of the layers below it.
    painter.stroke(whole.grown(1), darker(color, 0.6f), 2.5f);
}
}

Own<Picture> StockArt::button(unsigned rgb)
{
    // The colour is captured by value, so the callback does not depend on the argument of this
    // call.
    return stocked(keyOf("button", rgb), true, {260, 110}, [color = Color::hex(rgb)](Painter& painter) {
        const Rect box = inside(painter.box(), shadowRoom, shadowRoom + 3, 3);
        // The corners follow the height up to a limit: a box 98 high would get 35.28 and is held
        // at 34, one 50 high gets 18.
        paintBody(painter, box, std::min(34.0f, box.height * 0.36f), color);
    });
}

Own<Picture> StockArt::roundButton(unsigned rgb)
{
    return stocked(keyOf("round button", rgb), false, {120, 120}, [color = Color::hex(rgb)](Painter& painter) {
        const Rect box = inside(painter.box(), shadowRoom, shadowRoom + 3, 3);
        // Half the height makes a circle here, because the 120 by 120 picture leaves a box of 108
        // by 108.
        paintBody(painter, box, box.height / 2, color);
    });
}

Own<Picture> StockArt::frame(unsigned rgb)
{
    return stocked(keyOf("frame", rgb), true, {800, 600}, [color = Color::hex(rgb)](Painter& painter) {
        // The bottom margin is the largest because the shadow is moved down by 6.
        const Rect box = inside(painter.box(), 18, 22, 14);
        const Shape body = Shape::box(box, 46);
        painter.shadow(body, Color::hex(0x10203a, 0.5f), 17, {0, -6});
        painter.fill(body, Color::hex(0x8a5a34));
        // Each inner board has a smaller radius than the one around it, 46, 42 and then 34, so
        // that the rounded corners run roughly parallel.
        painter.fill(Shape::box(inside(box, 5, 8, 4), 42), {Color::hex(0xd79a5c), Color::hex(0xb87840)});
        const Shape paper = Shape::box(inside(box, 14, 18, 14), 34);
        painter.fill(paper, {lighter(color, 0.3f), darker(color, 0.05f)});
        painter.stroke(paper, Color::hex(0x9a6436, 0.55f), 3);
    });
}

Own<Picture> StockArt::titleBar(unsigned rgb)
{
    return stocked(keyOf("title", rgb), true, {500, 110}, [color = Color::hex(rgb)](Painter& painter) {
        const Rect box = inside(painter.box(), shadowRoom, shadowRoom + 3, 3);
        // A picture 500 wide has a box of 488, whose tenth is held at 46; one 300 wide gets 28.8.
        const float tail = std::min(46.0f, box.width * 0.1f);
        for (const bool right : {false, true}) { // the ends of the ribbon hang behind it
            // The sign in way mirrors the end, so one set of points serves both. At 500 wide the
            // left end runs from 6 to 52 and the right one from 494 to 448.
            const float edge = right ? box.x + box.width : box.x, way = right ? -1.0f : 1.0f;
            const float low = box.y, high = box.y + box.height * 0.72f;
            const float fold = edge + way * tail, middle = (low + high) / 2;
            // The fifth point lies half a tail inwards at middle height and cuts the notch into
            // the outer edge.
            painter.fill(
                Shape::polygon({{edge, low}, {fold, low}, {fold, high}, {edge, high}, {edge + way * tail / 2, middle}}),
                {darker(color, 0.25f), darker(color, 0.42f)});
            // This triangle reaches under the body, which is painted later and starts 12% higher.
            // Only the part below the body remains visible, as the shaded fold.
            painter.fill(
                Shape::polygon({{fold, low}, {fold + way * tail, middle}, {fold, middle}}), darker(color, 0.6f));
        }
        paintBody(painter, inside(box, tail, box.height * 0.12f, 0), 20, color);
    });
}

Own<Picture> StockArt::plate(unsigned rgb)
{
    return stocked(keyOf("plate", rgb), true, {300, 120}, [color = Color::hex(rgb)](Painter& painter) {
        const Rect box = inside(painter.box(), 4, 6, 2);
        const Shape body = Shape::box(box, std::min(26.0f, box.height * 0.3f));
        painter.shadow(body, Color::hex(0x5a3a1c, 0.35f), 5, {0, -3});
        painter.fill(body, {lighter(color, 0.35f), color});
        painter.stroke(body, darker(color, 0.22f), 3);
        painter.stroke(body.grown(-3), {Color{1, 1, 1, 0.7f}, Color{1, 1, 1, 0}}, 2);
    });
}

Own<Picture> StockArt::darkPlate()
{
    // The colours are fixed, so the name needs none.
    return stocked("stock dark plate", true, {240, 70}, [](Painter& painter) {
        const Rect box = inside(painter.box(), 3, 4, 2);
        const Shape body = Shape::box(box, std::min(30.0f, box.height / 2));
        painter.shadow(body, Color::hex(0x0a1020, 0.4f), 4, {0, -2});
        painter.fill(body, {Color::hex(0x2c3a5c, 0.92f), Color::hex(0x18213a, 0.92f)});
        painter.stroke(body, {Color::hex(0x6f86b8, 0.9f), Color::hex(0x3a4a72, 0.6f)}, 2.5f);
    });
}

Own<Picture> StockArt::inset(unsigned rgb)
{
    return stocked(keyOf("inset", rgb), true, {300, 50}, [color = Color::hex(rgb)](Painter& painter) {
        const Shape body = Shape::box(inside(painter.box(), 1, 2, 1), std::min(24.0f, painter.size().y / 2));
        // The pale copy lies 1.5 lower and is painted first, so only a thin light edge shows below
        // the body.
        painter.fill(body.moved({0, -1.5f}), Color{1, 1, 1, 0.6f});
        const Color shade = Color::hex(0x7a4e28);
        // The darker colour comes first, the reverse of the raised pieces, and this makes the
        // surface look sunken.
        painter.fill(body, {color.mixedWith(shade, 0.36f), color.mixedWith(shade, 0.08f)});
        painter.stroke(body, color.mixedWith(shade, 0.6f), 2);
    });
}

Own<Picture> StockArt::barFill(unsigned rgb)
{
    return stocked(keyOf("bar", rgb), true, {300, 50}, [color = Color::hex(rgb)](Painter& painter) {
        const Rect box = inside(painter.box(), 4, 5, 4);
        const Shape body = Shape::box(box, box.height / 2);
        painter.fill(body, {lighter(color, 0.28f), darker(color, 0.08f)});
        // A strip of light with round ends, as its radius is half its height. In a box 41 high it
        // is 9.84 high and starts 12.3 from either end.
        painter.fill(Shape::box({box.x + box.height * 0.3f, box.y + box.height * 0.58f, box.width - box.height * 0.6f,
                                    box.height * 0.24f},
                         box.height * 0.12f),
            Color{1, 1, 1, 0.5f});
        painter.stroke(body, darker(color, 0.35f), 2);
    });
}

// ---- Signs ----------------------------------------------------------------------------------------------------------

Own<Picture> StockArt::emoji(const std::string& glyph)
{
    return stocked("stock emoji " + glyph, false, {128, 128}, [glyph](Painter& painter) {
        // The bottom margin of 10 holds a shadow with a softness of 6 that is moved down by 4.
        painter.emoji(glyph, inside(painter.box(), 8, 10, 6),
            {.shadow = Color::hex(0x10182c, 0.45f), .shadowSoftness = 6, .shadowOffset = {0, -4}});
    });
}

namespace {
// The grown shape goes first, so that 6 units of it stay visible around the sign as its edge.
void paintSign(Painter& painter, const Shape& shape, const Color& edge)
{
    painter.fill(shape.grown(6), edge);
    painter.fill(shape, {Color{}, Color::hex(0xe8ecf6)});
}
}

Own<Picture> StockArt::cross()
{
    return stocked("stock cross", false, {100, 100}, [](Painter& painter) {
        const Shape shape = Shape::line({28, 28}, {72, 72}, 18) | Shape::line({28, 72}, {72, 28}, 18);
        paintSign(painter, shape, Color::hex(0x7a1f18));
    });
}

Own<Picture> StockArt::check()
{
    return stocked("stock check", false, {100, 100}, [](Painter& painter) {
        // The short stroke falls from the left to (42, 28), and the long one rises from there.
        const Shape shape = Shape::line({22, 50}, {42, 28}, 17) | Shape::line({42, 28}, {78, 74}, 17);
        painter.fill(shape.grown(6), Color::hex(0x2c6b14));
        painter.fill(shape, {Color::hex(0xb9f26a), Color::hex(0x63bf2f)});
    });
}

Own<Picture> StockArt::info()
{
    return stocked("stock info", false, {100, 100}, [](Painter& painter) {
        // The disc is the dot; it lies above the stroke because y grows upwards.
        paintSign(painter, Shape::disc({50, 76}, 9) | Shape::line({50, 26}, {50, 52}, 17), Color::hex(0x1c4f86));
    });
}

Own<Picture> StockArt::arrow()
{
    return stocked("stock arrow", false, {100, 100}, [](Painter& painter) {
        paintSign(painter, Shape::polygon({{34, 26}, {70, 50}, {34, 74}}, 7), Color::hex(Palette::night));
    });
}

Own<Picture> StockArt::glow(unsigned rgb)
{
    return stocked(keyOf("glow", rgb), false, {200, 200}, [color = Color::hex(rgb)](Painter& painter) {
        // The outer colour is the same one without alpha, so the glow fades without changing its
        // hue.
        painter.fill(Shape::disc({100, 100}, 99), Paint::radialFrom(color.withAlpha(0.85f), color.withAlpha(0)));
    });
}

Own<Picture> StockArt::rays(unsigned rgb)
{
    return stocked(keyOf("rays", rgb), false, {400, 400}, [color = Color::hex(rgb)](Painter& painter) {
        // Twelve rays, one every 0.524 radians. Each is 0.26 wide, about half of that.
        constexpr float period = 6.2831853f / 12, halfWidth = 0.13f; // In radians.
        constexpr float radius = 198;
        painter.fill(painter.box(), [&](Vector2 point) {
            const Vector2 way = point - Vector2{200, 200};
            const float distance = way.length();
            if (distance >= radius) return color.withAlpha(0);
            // The remainder is the signed angle to the middle of the nearest ray. An angle of 0.6
            // gives about 0.076, which is within halfWidth.
            const float offMiddle = std::abs(std::remainder(std::atan2(way.y, way.x), period));
            // The angle left to the edge times the distance is a length, and dividing by the pixel
            // size turns it into pixels. The edge itself gets 0.5 and blends over one pixel. In
            // the centre the distance is 0, which also gives 0.5.
            const float inside = std::clamp(0.5f + (halfWidth - offMiddle) * distance / painter.pixelSize(), 0.f, 1.f);
            return color.withAlpha(0.8f * inside * (1 - distance / radius));
        });
    });
}

}
