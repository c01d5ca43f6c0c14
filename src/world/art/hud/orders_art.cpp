/*
 * Paints the flat pieces of the orders pop-up with shapes and gradients, with y growing upwards.
 * Each public function passes a name, a size and a paint function to ordersPicture, which paints
 * only when that name isn't known yet. The stall, the sign and the speech measure from the
 * painter's size, because they are made to be resized; the dot and the empty slot use fixed
 * coordinates. The stall draws its sign with the same function as the separate sign.
 */
#include "world/art/hud/orders_art.h"

#include "engine/draw/art.h"
#include "engine/draw/painter.h"

namespace quarrytide {

namespace {

constexpr unsigned stallEdge = 0x7a4a22;

// The type of create is taken from Picture::painted, so Picture::resizing can be passed too as
// long as both have the same signature. A name must belong to one piece, because a second piece
// under it would get the first one's picture.
Own<Picture> ordersPicture(
    decltype(&Picture::painted) create, const std::string& name, Vector2 size, const Picture::Paint& paint)
{
    if (!Art::find(name)) Art::add(create(name, size, paint));
    return Art::find(name);
}

void paintStallView(Painter& painter, const Rect& view)
{
    const Color white{1, 1, 1, 1};
    const float horizon = view.y + view.height * 0.46f;
    painter.fill(Shape::box(view), {Color::hex(0x62bdf2), Color::hex(0xf0fbff)});

    const Vector2 sun{view.centre().x, horizon + 30};
    // The star gives the rays and the disc cuts them off at 290, where the gradient can fade them
    // out.
    const Shape rays = Shape::star(sun, 380, 60, 14) & Shape::disc(sun, 290);
    painter.fill(rays, Paint::radialFrom(white.withAlpha(0.7f), white.withAlpha(0)));
    for (const Vector2 at : {Vector2{view.x + 34, horizon + 96}, Vector2{view.x + view.width - 30, horizon + 140}})
        painter.fill(Shape::disc(at, 28) | Shape::line(at + Vector2{-38, -12}, at + Vector2{40, -12}, 34),
            {white, Color::hex(0xdcecff)});

    painter.fill(Shape::box({view.x, horizon - 70, view.width, 70}), {Color::hex(0x22a8dc), Color::hex(0x9cf0dc)});
    // The hill's top lies at horizon - 350 + 320, which is 30 below the horizon. Its sandy rim
    // adds 9, so a strip of sea 21 high stays visible at the middle and widens towards the sides.
    const Shape hill = Shape::ellipse({view.x - 150, horizon - 350, view.width + 300, 320});
    painter.fill(hill.grown(9), Color::hex(0xfbe6ac));
    painter.fill(hill, {Color::hex(0xa4e060), Color::hex(0x4c9c34)});
    // Starts 4 above SIGN_HEIGHT, so the sign doesn't cover the shadow on the grass.
    painter.shadow(Shape::ellipse({sun.x - 92, OrdersArt::SIGN_HEIGHT + 4, 200, 40}), Color::hex(0x1c5428, 0.45f), 10);
}

void paintStallAwning(Painter& painter)
{
    // An odd count, so that the awning begins and ends with a red stripe.
    constexpr int stripes = 7;
    const float width = (painter.size().x - 4) / stripes, top = painter.size().y - 2, hem = top - 42;
    const Shape outline = Shape::box({2, hem - 80, width * stripes, 122}, 22);
    const auto stripe = [&](int index) {
        const float left = 2 + width * static_cast<float>(index);
        // The stripe reaches above the outline, which cuts off its upper rounding. Only the lower
        // end stays round, as a half circle that hangs below the hem.
        return outline & Shape::box({left, hem - width / 2, width, 160}, width / 2);
    };
    // All shadows come before the first stripe; in a single loop each shadow would darken the
    // stripe to its left.
    for (int index = 0; index < stripes; ++index) painter.shadow(stripe(index), Color::hex(0x14406c, 0.3f), 6, {0, -7});
    for (int index = 0; index < stripes; ++index) {
        const bool isRed = index % 2 == 0;
        painter.fill(stripe(index), {Color::hex(isRed ? 0xff8a70 : 0xffffff), Color::hex(isRed ? 0xdc4436 : 0xf6e2c0)});
        painter.stroke(stripe(index).grown(1), Color::hex(stallEdge), 2.5f);
    }
}

void paintSign(Painter& painter, const Rect& board)
{
    const Shape sign = Shape::box(board, 20);
    painter.shadow(sign, Color::hex(0x4a2a10, 0.45f), 3, {0, -3});
    painter.fill(sign, {Color::hex(0xe8ac64), Color::hex(0xbc7a38)});
    painter.stroke(sign.grown(-3), {Color{1, 1, 1, 0.55f}, Color{1, 1, 1, 0}}, 2.5f);
    painter.stroke(sign, Color::hex(stallEdge), 3);
    for (const float x : {board.x + 19, board.x + board.width - 19})
        painter.fill(Shape::disc({x, board.centre().y}, 5), Color::hex(stallEdge));
}

void paintStall(Painter& painter)
{
    const Rect view{12, 20, painter.size().x - 24, painter.size().y - 34};
    const Shape window = Shape::box(view, 20);
    // The hill starts 150 left of the view and the clouds overlap its edges, so the scene is cut
    // to the window before the frame goes over the seam.
    painter.clip(window, [&] { paintStallView(painter, view); });
    painter.stroke(window, Color::hex(0xdc9c54), 11);
    painter.stroke(window, Color::hex(stallEdge), 3);
    paintStallAwning(painter);
    // At 70 high and 6 from the bottom, this is the board that sign() paints at its own height of
    // 80.
    paintSign(painter, {3, 6, painter.size().x - 6, OrdersArt::SIGN_HEIGHT - 10});
}

void paintSpeech(Painter& painter)
{
    constexpr float tip = OrdersArt::SPEECH_TIP;
    const float mouth = painter.size().y * 0.56f;
    // The tip reaches 14 into the sheet, so the two join without a gap, even where its corners are
    // rounded.
    const Shape sheet = Shape::box({tip, 7, painter.size().x - tip - 4, painter.size().y - 9}, 34)
        | Shape::polygon({{5, mouth}, {tip + 14, mouth - 22}, {tip + 14, mouth + 40}}, 3);
    painter.shadow(sheet, Color::hex(0x4a2a10, 0.4f), 4, {0, -3});
    painter.fill(sheet, Color::hex(0xa9743f));
    painter.fill(sheet.grown(-3), {Color::hex(0xfffef8), Color::hex(0xfff2d8)});
}

void paintDone(Painter& painter)
{
    const Color white{1, 1, 1, 1};
    const Shape dot = Shape::disc({30, 31}, 26);
    painter.shadow(dot, Color::hex(0x14300c, 0.4f), 2, {0, -2});
    painter.fill(dot, {Color::hex(0x8ce050), Color::hex(0x3f9c22)});
    painter.stroke(dot, Color::hex(0x28601a), 2.5f);
    painter.fill(Shape::line({18, 31}, {27, 22}, 7) | Shape::line({27, 22}, {43, 40}, 7), white);
}

void paintEmptySlot(Painter& painter)
{
    const Color shade = Color::hex(0x8a5a28);
    const Shape hollow = Shape::disc({64, 66}, 54);
    // What remains of the lowered disc is a thin crescent below the hollow, which reads as light
    // on its lower lip.
    painter.fill(hollow.moved({0, -3}) - hollow, Color{1, 1, 1, 0.4f});
    painter.fill(hollow, {shade.withAlpha(0.34f), shade.withAlpha(0.18f)});
    // Head and shoulders are cut to the hollow, because the shoulders reach down to 0 while the
    // hollow ends at 12.
    painter.fill((Shape::disc({64, 76}, 21) | Shape::ellipse({28, 0, 72, 52})) & hollow, shade.withAlpha(0.28f));
}

}

Own<Picture> OrdersArt::stall()
{
    return ordersPicture(&Picture::resizing, "orders/stall", {380, 540}, &paintStall);
}

Own<Picture> OrdersArt::sign()
{
    return ordersPicture(&Picture::resizing, "orders/sign", {380, SIGN_HEIGHT},
        [](Painter& painter) { paintSign(painter, {3, 6, painter.size().x - 6, painter.size().y - 10}); });
}

Own<Picture> OrdersArt::speech()
{
    return ordersPicture(&Picture::resizing, "orders/speech", {700, 540}, &paintSpeech);
}

Own<Picture> OrdersArt::done()
{
    return ordersPicture(&Picture::painted, "orders/done", {60, 60}, &paintDone);
}

Own<Picture> OrdersArt::emptySlot()
{
    return ordersPicture(&Picture::painted, "orders/empty slot", {128, 128}, &paintEmptySlot);
}

}
