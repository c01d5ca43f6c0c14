/*
 * Paints the flat signs around items: bars, a bubble, ground frames, a scaffold, and the arrow,
 * hand and spotlight that guide the player. Most are registered in Art through signPicture() or
 * resizingSign(), with a paint function that works from simple shapes, filled from the outermost
 * layer inwards. The ground pictures share one oblique projection, given by the two cell vectors
 * and groundCorners(), so the frame, the platform and the walls agree with each other. The
 * spotlight is rendered to pixels at once instead.
 */
#include "world/art/hud/sign_art.h"

#include "engine/draw/art.h"
#include "engine/draw/painter.h"
#include "engine/draw/picture.h"
#include "engine/ui/stock_art.h"

#include <algorithm>
#include <array>

namespace quarrytide {

namespace {
Own<Picture> signPicture(const std::string& name, Vector2 size, const Picture::Paint& paint)
{
    // Both helpers put the same prefix before the name, so a fixed and a resizing sign must not
    // share a name: the second would get the picture of the first.
    const std::string key = "Sign " + name;
    if (!Art::find(key)) Art::add(key, size, paint);
    return Art::find(key);
}

Own<Picture> resizingSign(const std::string& name, Vector2 size, const Picture::Paint& paint)
{
    const std::string key = "Sign " + name;
    if (!Art::find(key)) Art::addResizing(key, size, paint);
    return Art::find(key);
}
}

// ---- Bars and bubbles -----------------------------------------------------------------------------------------------

namespace {
// The outline of the whole bar, as far as this segment sees it: an open side runs on beyond the picture.
Shape barAround(SignArt::Segment segment, Vector2 size)
{
    // An open side runs on by a full height, twice the corner radius, so its rounding falls
    // outside the picture. At 60 x 26, a whole bar spans 0 to 60, a left end 0 to 86 and a middle
    // -26 to 86.
    const float left = segment == SignArt::Segment::Middle ? -size.y : 0;
    const float right = segment == SignArt::Segment::Whole ? size.x : size.x + size.y;
    return Shape::box({left, 0, right - left, size.y}, size.y / 2);
}

Shape slotOf(SignArt::Segment segment, Vector2 size)
{
    // Shrinking forms the border at the closed sides. At an open side the shrunken bar still
    // passes the edge, so the box cuts it 1.5 before it; two adjoining segments thus show a
    // divider 3 wide.
    return barAround(segment, size).grown(-4.5f) & Shape::box({1.5f, 0, size.x - 3, size.y});
}
}

Own<Picture> SignArt::barTrack(Segment segment)
{
    return resizingSign("track " + std::to_string(static_cast<int>(segment)), {60, 26}, [segment](Painter& painter) {
        painter.fill(barAround(segment, painter.size()).grown(-0.5f), Color::hex(0x4a2c18));
        painter.fill(slotOf(segment, painter.size()), {Color::hex(0x75543c), Color::hex(0x9c7a5a)});
    });
}

Own<Picture> SignArt::barFill(Segment segment, unsigned rgb)
{
    // The colour is part of the name, so each colour gets its own picture.
    const std::string name = "fill " + std::to_string(static_cast<int>(segment)) + ' ' + std::to_string(rgb);
    return resizingSign(name, {60, 26}, [segment, color = Color::hex(rgb)](Painter& painter) {
        const Shape slot = slotOf(segment, painter.size());
        painter.fill(slot, {color.mixedWith({}, 0.3f), color.mixedWith(Color::hex(0x20102c), 0.08f)});
        // Subtracting the slot moved down by 6 leaves a bright strip along the top.
        painter.fill(slot.grown(-2) - slot.moved({0, -6}), Color{1, 1, 1, 0.5f});
    });
}

Own<Picture> SignArt::redBubble()
{
    return resizingSign("red bubble", {120, 136}, [](Painter& painter) {
        const Vector2 size = painter.size();
        const float middle = size.x / 2;
        // The triangle's base at 56 lies inside the box, which begins at 34, so the union has no
        // seam and the tip sticks out below. The tip follows the middle when the width changes.
        const Shape body = Shape::box({8, 34, size.x - 16, size.y - 38}, 30)
            | Shape::polygon({{middle - 28, 56}, {middle + 28, 56}, {middle, 18}}, 5);
        painter.fill(body, Color::hex(0x7a1c14));
        painter.fill(body.grown(-2.5f), {Color::hex(0xff7560), Color::hex(0xd32f22)});
        painter.fill(body.grown(-8), {Color::hex(0xffd9cf), Color::hex(0xff9d8a)});
    });
}

// ---- On the ground --------------------------------------------------------------------------------------------------

namespace {
// The steps on the picture for one cell along each ground axis: to the right and up, and to the
// left and up. One cell is thus a diamond of 200 x 115.4.
constexpr Vector2 CELL_ALONG_X{100, 57.7f}, CELL_ALONG_Y{-100, 57.7f};

// The near, right, far and left corner of a footprint.
std::array<Vector2, 4> groundCorners(Vector2 middle, float cellsAlongX, float cellsAlongY)
{
    // Halved, as the corners lie around the middle. For one cell around (0, 0) they are (0,
    // -57.7), (100, 0), (0, 57.7) and (-100, 0). Callers pick corners by this order.
    const Vector2 x = CELL_ALONG_X * (cellsAlongX / 2), y = CELL_ALONG_Y * (cellsAlongY / 2);
    return {middle - x - y, middle + x - y, middle + x + y, middle - x + y};
}

Shape groundShape(const std::array<Vector2, 4>& corners, float rounding)
{
    return Shape::polygon({corners.begin(), corners.end()}, rounding);
}

void paintBeam(Painter& painter, Vector2 from, Vector2 to, float width, unsigned rgb)
{
    const Shape beam = Shape::line(from, to, width);
    painter.fill(beam.grown(1.7f), Color::hex(0x4a2c18));
    painter.fill(beam, Color::hex(rgb));
    // What remains after taking away the beam moved right and down is a thin highlight on its
    // upper left side.
    painter.fill(beam - beam.moved({2.5f, -2.5f}), Color{1, 1, 1, 0.35f});
}

// The scaffold pictures share size and middle, so that they fit when laid over each other. Two by
// two cells reach 115.4 below the middle, which leaves 4.6 to the bottom edge.
constexpr Vector2 SCAFFOLD_SIZE{420, 300}, SCAFFOLD_MIDDLE{210, 120};
}

Own<Picture> SignArt::footprintFrame(int cellsAlongX, int cellsAlongY)
{
    const auto x = static_cast<float>(cellsAlongX), y = static_cast<float>(cellsAlongY);
    // Both axes add equally to the width and the height, so the sum of the cells is enough. 2 x 1
    // cells give 300 x 173.1, plus a margin of 10 on each side.
    const Vector2 size = CELL_ALONG_X * (x + y) + Vector2{20, 20};
    const std::string name = "footprint " + std::to_string(cellsAlongX) + 'x' + std::to_string(cellsAlongY);
    return signPicture(name, size, [=](Painter& painter) {
        // The frame is 0.18 of a cell smaller than the footprint, which keeps its line off the
        // footprint's border.
        const Shape frame = groundShape(groundCorners(size / 2, x - 0.18f, y - 0.18f), 9);
        painter.shadow(frame, Color{1, 1, 1, 0.42f}, 9);
        painter.stroke(frame, Color{}, 6);
    });
}

Own<Picture> SignArt::scaffoldPlatform()
{
    return signPicture("platform", SCAFFOLD_SIZE, [](Painter& painter) {
        const auto corners = groundCorners(SCAFFOLD_MIDDLE, 1.85f, 1.85f);
        const Shape deck = groundShape(corners, 3);
        // The deck and its copy 8 lower form the platform's thickness. Their union is outlined
        // first, so no dark line runs between the upper face and the edge.
        painter.fill((deck | deck.moved({0, -8})).grown(1.7f), Color::hex(0x4a2c18));
        painter.fill(deck.moved({0, -8}), Color::hex(0x9a6436));
        painter.fill(deck, {Color::hex(0xecb872), Color::hex(0xdc9c54)});
        // Nine grooves divide the deck into ten planks. Each starts on the edge from the near to
        // the right corner and runs parallel to the edge from the near to the left one.
        for (int plank = 1; plank < 10; ++plank) {
            const Vector2 along = (corners[1] - corners[0]) * (static_cast<float>(plank) / 10);
            painter.fill(Shape::line(corners[0] + along, corners[3] + along, 1.6f), Color::hex(0x9a6436, 0.7f));
        }
    });
}

Own<Picture> SignArt::scaffoldWalls(bool front)
{
    return signPicture(front ? "front walls" : "back walls", SCAFFOLD_SIZE, [front](Painter& painter) {
        const auto corners = groundCorners(SCAFFOLD_MIDDLE, 1.7f, 1.7f);
        // The two walls of a picture meet at the near corner in front and at the far one at the
        // back; both pictures have posts at the left and right corners.
        const Vector2 up{0, STOREY_HEIGHT}, between = corners[front ? 0 : 2];
        const unsigned wood = front ? 0xdc9c54 : 0xb47a44;
        for (const Vector2 side : {corners[1], corners[3]}) {
            paintBeam(painter, side + up, between + up, 7, wood);
            paintBeam(painter, side, side + up, 9, wood);
        }
        // The shared post comes last, so it covers the ends of both rails.
        paintBeam(painter, between, between + up, 9, wood);
    });
}

// ---- Guidance -------------------------------------------------------------------------------------------------------

Own<Picture> SignArt::arrow()
{
    return signPicture("arrow", {100, 100}, [](Painter& painter) {
        const Shape arrow = Shape::polygon({{50, 13}, {83, 50}, {17, 50}}, 5) | Shape::box({33, 46, 34, 46}, 7);
        painter.shadow(arrow.grown(4), Color::hex(0x10203a, 0.4f), 4, {0, -2});
        // Each fill leaves a ring of the one before: 3 wide in the light colour, then 2.5 wide in
        // the dark one.
        painter.fill(arrow.grown(5.5f), Color::hex(0xfffaf0));
        painter.fill(arrow.grown(2.5f), Color::hex(0x8a3f08));
        painter.fill(arrow, {Color::hex(0xffe863), Color::hex(0xff9412)});
        painter.fill(arrow.grown(-3) - arrow.grown(-3).moved({4, -4}), Color{1, 1, 1, 0.65f});
    });
}

Own<Picture> SignArt::hand()
{
    return signPicture("hand", {150, 150}, [](Painter& painter) {
        const Color edge = Color::hex(Palette::night);
        const Paint cloth{Color{}, Color::hex(0xd5def2)};
        const Shape palm = Shape::disc({86, 62}, 31) | Shape::line({38, 124}, {72, 72}, 23)
            | Shape::line({42, 62}, {72, 46}, 21); // With the index finger and the thumb.
        const std::array knuckles{Shape::line({76, 98}, {88, 78}, 21), Shape::line({95, 98}, {103, 80}, 20),
            Shape::line({112, 90}, {110, 68}, 19)};
        const Shape cuff = Shape::line({84, 24}, {122, 48}, 20);
        // The glove is outlined as one union, so no edge crosses the palm where the fingers join
        // it. The short lines further down draw the gaps between the fingers instead.
        const Shape glove = palm | knuckles[0] | knuckles[1] | knuckles[2];

        painter.shadow((glove | cuff).grown(3), Color::hex(0x10203a, 0.4f), 7, {3, -5});
        painter.fill(glove.grown(3.5f), edge);
        painter.fill(glove, cloth);
        for (const Vector2 gap : {Vector2{67, 96}, Vector2{86, 100}, Vector2{104, 95}})
            painter.fill(Shape::line(gap, gap + Vector2{6, -13}, 2.6f), edge.withAlpha(0.7f));
        // The cuff is painted after the glove to cover the end of the wrist with its own outline.
        painter.fill(cuff.grown(3.5f), edge);
        painter.fill(cuff, {Color::hex(0x6cbcf8), Color::hex(0x2f86d8)});
    });
}

Own<Picture> SignArt::spotlight()
{
    const std::string key = "Sign spotlight";
    if (Art::find(key)) return Art::find(key);

    // The picture is stretched over most of the screen, so it is painted once, small, and only scaled from there.
    constexpr int side = 384;
    // The canvas is 2 units wide whatever its pixel count, so the middle is (1, 1) and the nearest
    // edges lie at a distance of 1.
    Painter painter({2, 2}, side, side);
    painter.fill(painter.box(), [](Vector2 point) {
        // Clear up to a distance of 0.5 and full from 1 on, where the clamp also holds the
        // corners. In between, the cubic starts and ends without a visible edge: 0.6 gives 0.2 and
        // an alpha of 0.104, 0.75 gives 0.5.
        const float dark = std::clamp(((point - Vector2{1, 1}).length() - 0.5f) / 0.5f, 0.0f, 1.0f);
        return Color{1, 1, 1, dark * dark * (3 - 2 * dark)};
    });
    Art::add(Picture::ready(key, painter.finish()));
    return Art::find(key);
}

}
