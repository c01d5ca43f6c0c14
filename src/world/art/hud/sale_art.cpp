/*
 * Makes the art of the sales: painted stages and stickers in any colours, and model heaps of goods
 * with a sitting dog. The painted pieces are kept under a name that contains their colours, so
 * each combination is painted once. The heaps go through ModelPictures at one shared size, and
 * most goods in them are placed by onStage, which takes positions as the player sees them. Stages
 * measure themselves from the painter's size, while the sticker has fixed coordinates.
 */
#include "world/art/hud/sale_art.h"

#include "engine/draw/art.h"
#include "engine/draw/model.h"
#include "engine/draw/painter.h"
#include "world/art/families/families.h"
#include "world/art/items/model_pictures.h"
#include "world/art/kit/body_parts.h"
#include "world/art/kit/props.h"

#include <fmt/format.h>

#include <algorithm>

namespace quarrytide {

namespace {

// ---- The stage ----------------------------------------------------------------------------------------------------

void paintPennants(Painter& painter, const Color& accent)
{
    constexpr int count = 8;
    const float width = painter.size().x / count;
    const auto onString = [&](int index) {
        const float fromMiddle = static_cast<float>(index) * 2 / count - 1;
        // The string is a parabola. At both ends fromMiddle is -1 or 1 and the string hangs 16
        // below the top; at index 4 it is 0 and the string hangs 52 below.
        return Vector2{width * static_cast<float>(index), painter.size().y - 52 + 36 * fromMiddle * fromMiddle};
    };
    // Eight pennants need nine points on the string, so onString is also asked for index 8, the
    // right edge.
    for (int i = 0; i < count; ++i) {
        const Vector2 left = onString(i), right = onString(i + 1), tip = (left + right) * 0.5f - Vector2{0, 54};
        const Color cloth = i % 2 == 0 ? accent : Color::hex(0xfff8e8);
        painter.fill(Shape::polygon({left, right, tip}), {cloth, cloth.mixedWith(Color::hex(0x804020), 0.16f)});
        painter.fill(Shape::line(left, right, 4), Color::hex(0xfff8e8));
    }
}

void paintSaleStage(Painter& painter, const Color& wall, const Color& floor)
{
    const Color white{1, 1, 1, 1}, dark = wall.mixedWith(Color::hex(0x20102c), 0.5f);
    const Vector2 size = painter.size(), light{size.x / 2, size.y * 0.46f};
    const Shape body = Shape::box(painter.box(), 34);
    painter.fill(body, {wall.mixedWith(dark, 0.25f), wall.mixedWith(white, 0.2f)});
    // The rays, the ground and the pennants all run past the rounded body, so they are painted
    // inside a clip.
    painter.clip(body, [&] {
        painter.fill(Shape::star(light, size.y * 0.9f, size.y * 0.12f, 16) & Shape::disc(light, size.y * 0.66f),
            Paint::radialFrom(white.withAlpha(0.6f), white.withAlpha(0)));
        painter.fill(Shape::disc(light, size.x * 0.5f), Paint::radialFrom(white.withAlpha(0.7f), white.withAlpha(0)));

        // The ground's top is at -0.3 + 0.66 = 0.36 of the height, about 230 on a stage 640 high.
        // Being a fraction, it moves along when the stage is resized.
        const Shape ground = Shape::ellipse({-size.x * 0.3f, -size.y * 0.3f, size.x * 1.6f, size.y * 0.66f});
        painter.fill(ground, {floor.mixedWith(white, 0.4f), floor.mixedWith(dark, 0.3f)});
        painter.stroke(ground, white.withAlpha(0.55f), 5);
        for (const Vector2 at : {Vector2{0.1f, 0.62f}, {0.9f, 0.76f}, {0.34f, 0.78f}, {0.92f, 0.2f}, {0.07f, 0.42f}})
            painter.fill(Shape::star({at.x * size.x, at.y * size.y}, 19, 5, 4), white.withAlpha(0.9f));
        // Comes last within the clip, so the pennants hang in front of the light and the sparkles.
        // They take the floor's colour as their accent.
        paintPennants(painter, floor);
    });
    // Outside the clip, which would cut off the outer part of the line, and after it, so nothing
    // covers the edge.
    painter.stroke(body, dark, 5);
}

void paintPlainStage(Painter& painter, const Color& wall, const Color& floor)
{
    const Color white{1, 1, 1, 1}, shade = Color::hex(0x20102c);
    const Vector2 size = painter.size(), light{size.x / 2, size.y * 0.5f};
    // Taken from the longer side, so that the light fills wide stages as well as tall ones. At 420
    // x 560 it is about 370.
    const float reach = std::max(size.x, size.y) * 0.66f;
    const Shape body = Shape::box(painter.box(), 30);
    painter.fill(body, {wall, wall.mixedWith(white, 0.62f)});
    painter.clip(body, [&] {
        painter.fill(Shape::star(light, reach * 1.4f, reach * 0.18f, 16) & Shape::disc(light, reach),
            Paint::radialFrom(white.withAlpha(0.6f), white.withAlpha(0)));
        const Shape ground = Shape::ellipse({-size.x * 0.3f, -size.y * 0.3f, size.x * 1.6f, size.y * 0.58f});
        painter.fill(ground, {floor.mixedWith(white, 0.3f), floor.mixedWith(shade, 0.2f)});
        painter.stroke(ground, white.withAlpha(0.55f), 4);
    });
    painter.stroke(body, wall.mixedWith(shade, 0.4f), 4);
}

void paintSaleSticker(Painter& painter, const Color& color)
{
    const Color white{1, 1, 1, 1};
    // The points reach up to 190 and down to 14 in a picture 200 high, which leaves more room
    // below for the lowered shadow.
    const Shape body = Shape::star({100, 102}, 88, 74, 14, 3);
    painter.shadow(body, Color::hex(0x30100c, 0.45f), 5, {0, -4});
    painter.fill(body, {color.mixedWith(white, 0.25f), color});
    painter.stroke(body, color.mixedWith(Color::hex(0x30100c), 0.5f), 3.5f);
    // A radius of 68 keeps the ring inside the notches of the star, which lie at 74.
    painter.fill(Shape::ring({100, 102}, 68, 2.5f), white.withAlpha(0.5f));
}

// ---- The goods ----------------------------------------------------------------------------------------------------

constexpr int saleHeapPixels = 512;

// Puts something on the stage as the player sees it: so far to the right, to the front and up.
void onStage(Model& m, Vector3 rightUpFront, float scale, const Model::Build& build)
{
    // The height is the middle number, so {48, 0, 18} means 48 to the right, on the ground and 18
    // to the front.
    const auto [right, up, front] = rightUpFront;
    // Turns the place by 45 degrees into model axes: right 48 and front 18 give x = 66 * 0.7 =
    // 46.2 and z = -30 * 0.7 = -21.
    m.placed({(front + right) * 0.7f, up, (front - right) * 0.7f}, scale, 0, build);
}

void giftBox(Model& m, unsigned paper, unsigned ribbon)
{
    m.box({}, {60, 46, 60}, toy::lacquer(paper));
    // The lid starts at 42 while the box is 46 high, so it overlaps the box by 4 and no gap shows
    // between them.
    m.box({0, 42, 0}, {68, 15, 68}, toy::lacquer(paper));
    // One band runs along each axis; the second pass is the first turned by 90 degrees.
    for (const float turn : {0.0f, 90.0f})
        m.placed({}, 1, turn, [&] {
            // The bands are 1.5 longer than the paper they wrap, so they stand out by 0.75 at each
            // end. At equal lengths the two surfaces would coincide and neither would be clearly
            // in front.
            m.box({}, {13, 46, 61.5f}, toy::lacquer(ribbon));
            m.box({0, 41.5f, 0}, {13, 16.5f, 69.5f}, toy::lacquer(ribbon));
        });
    // The lid's ribbon ends at 41.5 + 16.5 = 58, which is where the bow sits.
    toy::facingPlayer(m, {2, 58, 2}, 1, [&] { toy::bow(m, {0, 10, 0}, 54, ribbon); });
}

void starterPackHeap(Model& m)
{
    // The gift stands at the back and is the largest; what stands before it is scaled to about
    // 0.6, so that it stays visible.
    onStage(m, {0, 0, -22}, 1.05f, [&] { giftBox(m, toy::Tint::red, toy::Tint::yellow); });
    onStage(m, {-46, 0, 20}, 0.66f, [&] { toy::crystals(m, 2); });
    onStage(m, {48, 0, 18}, 0.66f, [&] { toy::energy(m, 1); });
    onStage(m, {4, 0, 50}, 0.6f, [&] { toy::banknotes(m, 4); });
}

void superStarterPackHeap(Model& m)
{
    onStage(m, {-44, 0, -40}, 0.9f, [&] { toy::crystals(m, 4); });
    // The chest is the centrepiece. The goods in front of it are at most 0.66 in scale, and the
    // foremost is the smallest.
    onStage(m, {4, 0, 0}, 1.15f, [&] { toy::chest(m, toy::Chest::Special, 2); });
    onStage(m, {-46, 0, 56}, 0.66f, [&] { toy::banknotes(m, 6); });
    onStage(m, {54, 0, 48}, 0.66f, [&] { toy::energy(m, 2); });
    onStage(m, {4, 0, 78}, 0.5f, [&] { toy::banknotes(m, 4); });
}

void ultimateValueDealHeap(Model& m)
{
    onStage(m, {-8, 0, -26}, 1.15f, [&] { toy::banknotes(m, 7); });
    onStage(m, {-48, 0, 36}, 0.64f, [&] { toy::crystals(m, 3); });
    onStage(m, {56, 0, 22}, 0.66f, [&] { toy::energy(m, 1); });
    onStage(m, {12, 0, 58}, 0.66f, [&] { toy::chest(m, toy::Chest::Special, 2); });
}

void vipHeap(Model& m)
{
    m.lathe({}, {{58, 0}, {58, 7}, {50, 10}, {50, 16}}, toy::gold);
    // The base is 16 high, so the cushion sinks 2 into it. The tassels are inside this block to
    // turn with the cushion, and sit just within its corners at 38.
    m.placed({0, 14, 0}, 1, 20, [&] {
        m.softBox({}, {76, 20, 76}, 10, Stuff{0xd83050});
        for (const float x : {-37.0f, 37.0f})
            for (const float z : {-37.0f, 37.0f}) m.ball({x, 9, z}, 6, toy::gold);
    });
    // The cushion's top is at 14 + 20 = 34, so the crown sinks 2 into it.
    onStage(m, {0, 32, 0}, 1.15f, [&] { toy::crown(m, 2); });
    onStage(m, {-54, 0, 44}, 0.62f, [&] { toy::energy(m, 1); });
    // This place is in model axes and not in onStage's. It lies about 53 to the right and 50 to
    // the front.
    toy::facingPlayer(m, {72, 0, -2}, 1, [&] { toy::star(m, {0, 19, 0}, 22); });
}

// Modelled around its own middle with the muzzle towards positive z, so that puppy can place and
// tilt it as one piece.
void puppyHead(Model& m, const Stuff& fur, const Stuff& bib)
{
    m.egg({}, {27, 24, 23}, fur);
    toy::paintEyes(m, {11, 5}, 5.2f, 0x5a3418);
    m.egg({0, -9, 18}, {13, 9.5f, 11}, bib);
    m.egg({0, -4, 28}, {5, 3.8f, 3.6f}, toy::lacquer(toy::Tint::ink));
    m.egg({0, -18, 22}, {4.5f, 6, 3}, Stuff{toy::Tint::pink});
    // One ear is described here, and mirroring adds the other.
    m.mirrored([&] { m.limb({20, 16, 0}, {31, -8, 3}, 7, 10, Stuff{0x8a4e26}); });
}

void puppy(Model& m)
{
    const Stuff fur{0xe8a858}, bib{toy::Tint::cream};
    // The dog is modelled looking along positive z, and this one turn sets all of it at an angle.
    m.placed({}, 1, 32, [&] {
        m.egg({0, 26, -4}, {21, 27, 20}, fur);
        m.egg({0, 30, 8}, {12, 16, 10}, bib);
        m.mirrored([&] {
            m.limb({11, 32, 10}, {11, 6, 15}, 6.5f, fur);
            m.egg({11, 4, 19}, {7.5f, 5, 9}, bib);
            m.egg({19, 11, -2}, {10, 12, 15}, fur);
        });
        // There is only one tail, so it stays outside the mirrored block. It starts behind the
        // body and curls up at one side, getting thinner.
        m.curve({12, 10, -18}, {38, 12, -20}, {38, 40, -16}, 5.5f, 3.5f, fur);
        // The body ends at 53 and the untilted head begins at 46, so the collar at 47 hides where
        // they meet.
        m.ring({0, 47, 1}, {0, 1, 0.2f}, 15, 3.5f, toy::lacquer(toy::Tint::red));
        m.tilted({0, 70, 2}, {1, 0, 0}, -20, [&] { puppyHead(m, fur, bib); });
    });
}

}

Own<Picture> SaleArt::stage(unsigned wallRgb, unsigned floorRgb)
{
    // Both colours belong in the name, because a stage is looked up by it alone: without them, the
    // next pair of colours would get the first stage. Padding to six digits keeps the names
    // uniform, so 0xff becomes 0000ff.
    const std::string name = fmt::format("sale stage {:06x} {:06x}", wallRgb, floorRgb);
    if (!Art::find(name))
        Art::addResizing(name, {560, 640},
            [=](Painter& painter) { paintSaleStage(painter, Color::hex(wallRgb), Color::hex(floorRgb)); });
    return Art::find(name);
}

Own<Picture> SaleArt::plainStage(unsigned wallRgb, unsigned floorRgb)
{
    // The different first word keeps this apart from a sale stage in the same colours.
    const std::string name = fmt::format("plain stage {:06x} {:06x}", wallRgb, floorRgb);
    if (!Art::find(name))
        Art::addResizing(name, {420, 560},
            [=](Painter& painter) { paintPlainStage(painter, Color::hex(wallRgb), Color::hex(floorRgb)); });
    return Art::find(name);
}

Own<Picture> SaleArt::sticker(unsigned rgb)
{
    const std::string name = fmt::format("sale sticker {:06x}", rgb);
    // Added at a fixed size and not as resizing, because the sticker's centre and radii are plain
    // numbers for 200 x 200.
    if (!Art::find(name))
        Art::add(name, {200, 200}, [rgb](Painter& painter) { paintSaleSticker(painter, Color::hex(rgb)); });
    return Art::find(name);
}

Own<Picture> SaleArt::dog()
{
    return ModelPictures::icon("sale dog", &puppy, saleHeapPixels);
}

Own<Picture> SaleArt::starterPack()
{
    return ModelPictures::icon("sale starter pack", &starterPackHeap, saleHeapPixels);
}

Own<Picture> SaleArt::superStarterPack()
{
    return ModelPictures::icon("sale super starter pack", &superStarterPackHeap, saleHeapPixels);
}

Own<Picture> SaleArt::ultimateValueDeal()
{
    return ModelPictures::icon("sale ultimate value deal", &ultimateValueDealHeap, saleHeapPixels);
}

Own<Picture> SaleArt::vip()
{
    return ModelPictures::icon("sale vip", &vipHeap, saleHeapPixels);
}

}
