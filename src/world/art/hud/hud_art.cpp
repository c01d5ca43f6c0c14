/*
 * Paints the HUD pieces as layered shapes and hands them out as pictures registered in Art. A
 * function gives hudPicture a name, a size and a painting function; the picture is added when its
 * name is first asked for and looked up after that. Layers go from back to front, and y points up,
 * so the bottom of a piece has the smaller y. The cream and wooden pieces share paintRim, while
 * paintLevelBadge draws straight into the caller's painter.
 */
#include "world/art/hud/hud_art.h"

#include "engine/ui/stock_art.h"
#include "world/art/items/model_pictures.h"

#include <array>
#include <cmath>

namespace quarrytide {

namespace {
enum class Fit { OwnSize, AnySize };

// The name is the whole key: once it is found, the size and paint of later calls are ignored.
// Whatever changes the look, such as a color or a flag, must therefore be part of the name.
Own<Picture> hudPicture(const std::string& name, Vector2 size, Fit fit, const Picture::Paint& paint)
{
    const std::string key = "HUD " + name;
    if (!Art::find(key)) fit == Fit::AnySize ? Art::addResizing(key, size, paint) : Art::add(key, size, paint);
    return Art::find(key);
}

Color lighter(const Color& color, float share)
{
    return color.mixedWith({}, share);
}

Color darker(const Color& color, float share)
{
    return color.mixedWith(Color::hex(0x20102c), share);
}

// The wooden rim of the pop-ups, around any outline. A pale line sets it off from the items, which are wooden too.
void paintRim(Painter& painter, const Shape& shape)
{
    // The rim reaches past the outline: 3 units at the sides and the top, and 6 at the bottom,
    // where the copy moved down by 3 is grown as well. A picture must leave that much room, as the
    // medallion does with its lowest edge at 68 - 56 = 12.
    painter.shadow(shape.grown(2), Color::hex(0x10203a, 0.55f), 5, {0, -5});
    painter.fill((shape | shape.moved({0, -3})).grown(3), Color::hex(0xfffaf0));
    painter.fill(shape.moved({0, -3}), Color::hex(0x5c3519));
    painter.fill(shape, Color::hex(0x6b4020));
    painter.fill(shape.grown(-2.5f), {Color::hex(0xf4c27c), Color::hex(0xbf7c3e)});
}

void paintBubble(Painter& painter, const Shape& body)
{
    paintRim(painter, body);
    // The cream starts 7 units in and the light wood 2.5 units in, so 4.5 units of wood stay
    // visible.
    painter.fill(body.grown(-7), {Color::hex(0xfffaee), Color::hex(0xf8e6c4)});
}

void paintMedallion(Painter& painter, const Color& color)
{
    const Shape body = Shape::disc({64, 68}, 56), face = body.grown(-10);
    paintRim(painter, body);
    painter.fill(face.grown(2), darker(color, 0.55f));
    painter.fill(face, Paint::radialFrom(lighter(color, 0.55f), color));
    // Cutting away a disc that is shifted right and down leaves a shine at the upper left. The
    // centres are about 10.8 apart, so it is at most 43 + 10.8 - 48 = 5.8 units thick.
    painter.fill(face.grown(-3) - Shape::disc({68, 58}, 48), Color{1, 1, 1, 0.4f});
}

void paintGoldStar(Painter& painter, const Shape& star, float rim)
{
    painter.fill(star.grown(3), Color::hex(0x7a3f0c));
    painter.fill(star, {Color::hex(0xfff09a), Color::hex(0xf08c14)});
    painter.fill(star.grown(-rim), {Color::hex(0xffd93b), Color::hex(0xffab1c)});
}
}

Own<Picture> HudArt::counter()
{
    return hudPicture("counter", {240, 80}, Fit::AnySize, [](Painter& painter) {
        const Shape body = Shape::box({7, 12, painter.size().x - 14, painter.size().y - 15}, 100);
        paintRim(painter, body);
        painter.fill(body.grown(-6.5f), Color::hex(0x9a6436));
        painter.fill(body.grown(-8), {Color::hex(0xf3dcb4), Color::hex(0xfffaee)});
    });
}

Own<Picture> HudArt::bubble()
{
    return hudPicture("bubble", {260, 150}, Fit::AnySize, [](Painter& painter) {
        // Measured from the current width, so that the pointer stays centred. Its base at y = 56
        // lies inside the box, which starts at 34, and the union therefore has no seam.
        const float middle = painter.size().x / 2;
        paintBubble(painter,
            Shape::box({8, 34, painter.size().x - 16, painter.size().y - 38}, 30)
                | Shape::polygon({{middle - 28, 56}, {middle + 28, 56}, {middle, 18}}, 5));
    });
}

Own<Picture> HudArt::sideBubble()
{
    return hudPicture("side bubble", {136, 120}, Fit::AnySize, [](Painter& painter) {
        // The box runs from 18 to height - 4, so its centre is at height / 2 + 7: with a height of
        // 120 it is 67.
        const float middle = painter.size().y / 2 + 7;
        paintBubble(painter,
            Shape::box({24, 18, painter.size().x - 32, painter.size().y - 22}, 30)
                | Shape::polygon({{46, middle - 28}, {46, middle + 28}, {8, middle}}, 5));
    });
}

Own<Picture> HudArt::medallion(unsigned rgb)
{
    return hudPicture("medallion " + std::to_string(rgb), {128, 128}, Fit::OwnSize,
        [rgb](Painter& painter) { paintMedallion(painter, Color::hex(rgb)); });
}

Own<Picture> HudArt::medallion(unsigned rgb, const Own<Picture>& symbol)
{
    // The symbol's own name keeps buttons of one color apart; two symbols of the same name would
    // share a button.
    const std::string name = "medallion " + std::to_string(rgb) + ' ' + symbol->name();
    return hudPicture(name, {128, 128}, Fit::OwnSize, [rgb, symbol](Painter& painter) {
        paintMedallion(painter, Color::hex(rgb));
        // The height follows from the aspect, so an aspect of 2 gives 256 x 128 pixels.
        Pixels pixels = symbol->pixels(256, std::lround(256 / symbol->aspect()));
        pixels.premultiply();
        painter.picture(pixels, {19, 25, 90, 90},
            {.shadow = Color::hex(0x10182c, 0.4f), .shadowSoftness = 4, .shadowOffset = {0, -3}});
    });
}

Own<Picture> HudArt::plus()
{
    return hudPicture("plus", {60, 60}, Fit::OwnSize, [](Painter& painter) {
        const Shape cross = Shape::line({20, 33}, {40, 33}, 8) | Shape::line({30, 23}, {30, 43}, 8);
        painter.fill(cross.grown(2.5f), Color::hex(0x2c6b14));
        painter.fill(cross, Color{});
    });
}

Own<Picture> HudArt::attention()
{
    return hudPicture("attention", {60, 60}, Fit::OwnSize, [](Painter& painter) {
        const Shape dot = Shape::disc({30, 32}, 21);
        const Color red = Color::hex(Palette::red);
        painter.shadow(dot.grown(3), Color::hex(0x10203a, 0.45f), 3, {0, -2});
        painter.fill(dot.grown(3.5f), Color::hex(0xfffaf0));
        painter.fill(dot, {lighter(red, 0.2f), darker(red, 0.12f)});
        painter.fill(Shape::line({30, 43}, {30, 32}, 7) | Shape::disc({30, 21}, 4), Color{});
    });
}

Own<Picture> HudArt::levelStar()
{
    return hudPicture("level star", {130, 130}, Fit::OwnSize, [](Painter& painter) {
        const Shape star = Shape::star({65, 64}, 60, 39, 5, 9);
        painter.shadow(star, Color::hex(0x10203a, 0.45f), 6, {0, -5});
        paintGoldStar(painter, star, 7);
    });
}

Own<Picture> HudArt::star(bool reached)
{
    return hudPicture(reached ? "full star" : "empty star", {60, 60}, Fit::OwnSize, [reached](Painter& painter) {
        const Shape star = Shape::star({30, 28}, 27, 15.5f, 5, 3);
        if (reached) return paintGoldStar(painter, star, 3);
        painter.fill(star.grown(3), Color::hex(0x4a2c18));
        painter.fill(star, {Color::hex(0x8a6a50), Color::hex(0xb89a78)});
    });
}

Own<Picture> HudArt::lock(bool golden)
{
    return hudPicture(golden ? "golden lock" : "grey lock", {130, 160}, Fit::OwnSize, [golden](Painter& painter) {
        const Color metal = Color::hex(golden ? 0xffc02a : 0x93a0c0), steel = Color::hex(0xc9d3e6);
        const Color night = Color::hex(Palette::night);
        // Both boxes start at y = 60, which leaves the bow open below and 15 units thick. Its ends
        // are covered by the body, which is painted later and reaches up to y = 106.
        const Shape bow = Shape::box({32, 60, 66, 92}, 33) - Shape::box({47, 60, 36, 77}, 18);
        // The face starts 8 units above the body's lower edge; the darker metal left there reads
        // as thickness.
        const Shape body = Shape::box({13, 18, 104, 88}, 24), face = Shape::box({13, 26, 104, 80}, 24);
        painter.shadow(body, Color::hex(0x28306a, 0.45f), 9, {0, -7});
        painter.fill(bow.grown(3), night);
        painter.fill(bow, {lighter(steel, 0.7f), darker(steel, 0.45f)});
        painter.fill(body.grown(3), golden ? Color::hex(0x7a3f0c) : night);
        painter.fill(body, darker(metal, 0.28f));
        painter.fill(face, {lighter(metal, 0.45f), metal});
        painter.stroke(face, {Color{1, 1, 1, 0.8f}, Color{1, 1, 1, 0}}, 3);
    });
}

Own<Picture> HudArt::selection()
{
    return hudPicture("selection", {220, 136}, Fit::OwnSize, [](Painter& painter) {
        const Shape cell = Shape::polygon({{32, 68}, {110, 23}, {188, 68}, {110, 113}}, 9);
        painter.shadow(cell, Color::hex(0xfff7b0, 0.5f), 10);
        painter.stroke(cell, Color{}, 4.5f);
    });
}

Own<Picture> HudArt::sparkle()
{
    return hudPicture("sparkle", {60, 60}, Fit::OwnSize, [](Painter& painter) {
        painter.shadow(Shape::disc({30, 30}, 11), Color::hex(0xfff2a8, 0.8f), 16);
        painter.fill(Shape::star({30, 30}, 28, 7, 4), Color{});
    });
}

void HudArt::paintLevelBadge(Painter& painter, Vector2 at, int displayLevel, bool last)
{
    constexpr std::array ladder{
        0x8fa0b4u, 0x4fb23au, 0x2f96ecu, 0x9559e6u, 0xec5a9cu, 0xf07f22u, 0xdc3c34u, 0x13a79cu, 0x3c4fc4u};
    // Levels count from 1 and the colors repeat after nine, so level 10 looks like level 1. The
    // last level is gold whatever its number.
    const Color color = Color::hex(last ? 0xffb81e : ladder[(displayLevel - 1) % ladder.size()]);
    const Shape shape = last ? Shape::star(at, 22, 14.5f, 5, 3) : Shape::disc(at, 13.5f);
    painter.fill(shape.grown(3.6f).moved({0, -1.2f}), ModelPictures::contour().withAlpha(0.55f));
    painter.fill(shape.grown(2.4f), Color::hex(0xfffaf0));
    painter.fill(shape, {lighter(color, 0.2f), darker(color, 0.1f)});
    painter.text(std::to_string(displayLevel), {at.x - 20, at.y - 19.5f, 40, 40},
        {.size = 22, .outline = darker(color, 0.55f), .outlineWidth = 1.8f, .overflow = Overflow::Line});
}

}
