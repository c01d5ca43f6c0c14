/*
 * Paints an open box as two layers of equal size, the back and the front. Both are built from the
 * same four rim corners and the same way down to the floor, so their edges meet when one is laid
 * exactly over the other. Moving a corner changes both layers together.
 */
#include "world/art/hud/parcel_art.h"

#include "engine/ui/stock_art.h"
#include "world/art/items/model_pictures.h"

namespace quarrytide {

namespace {

// The corners of the box's opening, and the way from there down to its floor.
constexpr Vector2 rimLeft{56, 152}, rimFar{140, 196}, rimRight{224, 152}, rimNear{140, 108};
constexpr Vector2 toFloor{0, -68};

// Paints a layer the first time its name is asked for and afterwards finds it again by that name.
Own<Picture> parcelPicture(const std::string& name, const Picture::Paint& paint)
{
    if (!Art::find(name)) Art::add(name, ParcelArt::SIZE, paint);
    return Art::find(name);
}

// A wall or a flap: an edge of the opening, swept along a way.
Shape cardboard(Vector2 from, Vector2 to, Vector2 way)
{
    return Shape::polygon({from, to, to + way, from + way});
}

void paintCardboard(Painter& painter, const Shape& piece, unsigned upper, unsigned lower)
{
    // The dark shape is 2.5 larger and the coloured one 0.5 smaller, which leaves an outline 3
    // wide.
    painter.fill(piece.grown(2.5f), ModelPictures::contour());
    painter.fill(piece.grown(-0.5f), {Color::hex(upper), Color::hex(lower)});
}

// A red ribbon runs down the middle of a near piece.
void paintRibbon(Painter& painter, Vector2 from, Vector2 to, Vector2 way, unsigned rgb)
{
    const Vector2 edge = to - from;
    // The band spans 38% to 62% of the edge, so it is centred. On the left edge it runs from about
    // (88, 135) to (108, 125). Wall and flap use the same edge, so their ribbons meet at the rim.
    painter.fill(cardboard(from + edge * 0.38f, from + edge * 0.62f, way).grown(-0.5f), Color::hex(rgb));
}

}

Own<Picture> ParcelArt::back()
{
    return parcelPicture("Parcel back", [](Painter& painter) {
        const Shape floor = Shape::polygon({rimLeft, rimFar, rimRight, rimNear}).moved(toFloor);
        painter.shadow(floor.grown(-6), Color::hex(0x10203a, 0.4f), 10, {0, -22});
        painter.shadow(Shape::disc({140, 150}, 82), Color::hex(0xfff6c0, 0.75f), 20);
        paintCardboard(painter, cardboard(rimLeft, rimFar, {-24, 34}), 0xfbd79a, 0xe9b56e);
        paintCardboard(painter, cardboard(rimFar, rimRight, {24, 34}), 0xf2c582, 0xdba25a);
        // Painted after the far flaps, so that the inside covers their outlines where they cross
        // the rim.
        paintCardboard(painter, Shape::polygon({rimLeft, rimFar, rimRight, rimNear}), 0xa86c34, 0x5c3519);
    });
}

Own<Picture> ParcelArt::front()
{
    return parcelPicture("Parcel front", [](Painter& painter) {
        // The near flaps fold outwards and down across the walls, so they are painted after them,
        // and each ribbon follows its own piece.
        constexpr Vector2 leftFlap{-24, -24}, rightFlap{24, -24};
        paintCardboard(painter, cardboard(rimLeft, rimNear, toFloor), 0xd9a05a, 0xe8b470);
        paintRibbon(painter, rimLeft, rimNear, toFloor, 0xe0483c);
        paintCardboard(painter, cardboard(rimNear, rimRight, toFloor), 0xb47a3c, 0xc68c48);
        paintRibbon(painter, rimNear, rimRight, toFloor, 0xbc342e);
        paintCardboard(painter, cardboard(rimLeft, rimNear, leftFlap), 0xffe2ac, 0xf6cb88);
        paintRibbon(painter, rimLeft, rimNear, leftFlap, 0xf85c4c);
        paintCardboard(painter, cardboard(rimNear, rimRight, rightFlap), 0xf6cb88, 0xe6b26a);
        paintRibbon(painter, rimNear, rimRight, rightFlap, 0xe84c40);
    });
}

}
