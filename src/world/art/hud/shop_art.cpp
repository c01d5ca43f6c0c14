/*
 * Makes the shop's pictures in two ways. Cards, tabs and the shelf are painted flat and resizable,
 * and shopFitting() keeps them in Art by name. The goods are small 3D scenes, composed by the heap
 * functions from toy models and handed to ModelPictures::icon() with a name from heapName(). In
 * both ways the name stands for the content, so each parameter that changes a picture must be part
 * of its name.
 */
#include "world/art/hud/shop_art.h"
#include "world/art/hud/icon_models.h"

#include "engine/draw/art.h"
#include "engine/draw/model.h"
#include "engine/draw/painter.h"
#include "world/art/families/families.h"
#include "world/art/items/model_pictures.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

namespace quarrytide {

namespace {
// ---- Cards, tabs and the shelf ------------------------------------------------------------------------------------

constexpr unsigned shelfWood = 0xe2c08c, shelfEdge = 0xa9743f;

Own<Picture> shopFitting(const std::string& name, Vector2 size, const Picture::Paint& paint)
{
    // The size and paint count just for the first call with a name; later calls get the picture
    // that is already registered.
    if (!Art::find(name)) Art::add(Picture::resizing(name, size, paint));
    return Art::find(name);
}

void paintShopCard(Painter& painter, const Color& color)
{
    const Color white{1, 1, 1, 1}, dark = color.mixedWith(Color::hex(0x20102c), 0.45f);
    const Rect box{5, 9, painter.size().x - 10, painter.size().y - 12};
    // The head keeps its height of 88 when the card is resized: on a card 480 high it begins at
    // 392, and the light below it moves along.
    const float headFoot = painter.size().y - ShopArt::CARD_HEAD;
    const Shape body = Shape::box(box, 30);
    painter.shadow(body, Color::hex(0x4a2a10, 0.45f), 5, {0, -4});
    painter.fill(body, {color.mixedWith(white, 0.62f), Color::hex(0xfff8e8)});
    // The rays, the light and the head reach beyond the card's rounded outline, so they are
    // clipped to it. Both strokes come afterwards, as the clip would cut off the outer half of the
    // border.
    painter.clip(body, [&] {
        const Vector2 light{box.centre().x, headFoot - 120};
        const Shape rays = Shape::star(light, 230, 46, 12) & Shape::disc(light, 200);
        painter.fill(rays, Paint::radialFrom(white.withAlpha(0.6f), white.withAlpha(0)));
        painter.fill(Shape::disc(light, 130), Paint::radialFrom(white.withAlpha(0.95f), white.withAlpha(0)));
        painter.fill(Shape::box({0, headFoot - 4, painter.size().x, 8}), dark);
        painter.fill(
            Shape::box({0, headFoot, painter.size().x, ShopArt::CARD_HEAD}), {color.mixedWith(white, 0.25f), color});
    });
    painter.stroke(body.grown(-3), {white.withAlpha(0.6f), white.withAlpha(0.2f)}, 2.5f);
    painter.stroke(body, dark, 3.5f);
}

// The tab's foot lies below the picture, so that a selected one flows into the shelf.
void paintShopTab(Painter& painter, bool selected)
{
    // At a height of 88, the top of a selected tab lies at 87 and that of another at 79. The body
    // starts at -40 in both cases, so its lower rounded corners never show; the clip cuts an
    // unselected tab off straight at 4.
    const float foot = selected ? -40 : 4, top = painter.size().y - (selected ? 1 : 9);
    const Shape body = Shape::box({2, -40, painter.size().x - 4, top + 40}, 26);
    painter.clip(Shape::box({0, foot, painter.size().x, top - foot}), [&] {
        if (selected)
            painter.fill(body, {Color::hex(0xffeb96), Color::hex(0xf2b93c)});
        else
            painter.fill(body, {Color::hex(0xf8e6c4), Color::hex(0xdcbc88)});
        painter.stroke(body.grown(-3), {Color{1, 1, 1, 0.8f}, Color{1, 1, 1, 0}}, 2.5f);
        painter.stroke(body, Color::hex(shelfEdge), 3);
    });
}

// Upright boards, alternately lighter, with a groove between them.
void paintBoards(Painter& painter)
{
    constexpr float boardWidth = 150;
    const Vector2 size = painter.size();
    // Rounds to whole boards and stretches them to fit: a width of 800 gives 5 boards of 160. The
    // minimum of 1 avoids a division by zero on a narrow picture.
    const float width = size.x / std::max(1.0f, std::round(size.x / boardWidth));
    bool isLight = false;
    // The margin of 1 keeps rounding errors in the summed x from starting one more board at the
    // right edge.
    for (float x = 0; x < size.x - 1; x += width, isLight = !isLight) {
        if (isLight) painter.fill(Shape::box({x, 0, width, size.y}), Color::hex(0xfff0c8, 0.13f));
        painter.fill(Shape::box({x - 1.5f, 0, 3, size.y}), Color::hex(shelfEdge, 0.35f));
        painter.fill(Shape::box({x + 1.5f, 0, 2, size.y}), Color::hex(0xfff0c8, 0.35f));
    }
}

// ---- Heaps of goods -----------------------------------------------------------------------------------------------

// A spot of the ground as the player sees it: so far to the right, and so far to the front.
Vector3 onCounter(float right, float front)
{
    // Turns the two directions by 45 degrees in the ground plane; 0.7 is about the cosine, so
    // lengths stay nearly the same. 10 to the right becomes (7, 0, -7), and 10 to the front (7, 0,
    // 7).
    return {(front + right) * 0.7f, 0, (front - right) * 0.7f};
}

void putGood(Model& m, Vector3 at, float scale, void (*good)(Model&, int), int level)
{
    m.placed(at, scale, 0, [&] { good(m, level); });
}

void putChest(Model& m, Vector3 at, float scale, toy::Chest kind, int level)
{
    m.placed(at, scale, 0, [&] { toy::chest(m, kind, level); });
}

auto energyOfWorld(bool secondWorld)
{
    // Both functions need the same signature, since the result is one plain function pointer,
    // which putGood() takes as well.
    return secondWorld ? &toy::tropicalEnergy : &toy::energy;
}

void crystalsPack(Model& m, int offer)
{
    // Offers 0 to 3 are a single heap of level 1 to 4. Offer 4 is a level 4 with two of level 2
    // before it; offer 5 is a level 5 with two of level 3 and one of level 2.
    if (offer < 4) return toy::crystals(m, offer + 1);
    putGood(m, onCounter(0, -20), 1, &toy::crystals, offer);
    putGood(m, onCounter(-42, 34), 0.62f, &toy::crystals, offer - 2);
    putGood(m, onCounter(44, 30), 0.66f, &toy::crystals, offer - 2);
    if (offer == 5) putGood(m, onCounter(2, 62), 0.6f, &toy::crystals, 2);
}

void bundleHeap(Model& m, int offer, bool secondWorld)
{
    // The chest grows with the offer, from a scale of 0.8 for offer 0 to 1.1 for offer 3. The
    // crystals' level rises along with it, while the energy's stops at 3.
    putChest(m, onCounter(0, -24), 0.8f + 0.1f * static_cast<float>(offer), toy::Chest::Special, 1);
    putGood(m, onCounter(-32, 40), 0.7f, &toy::crystals, offer + 1);
    putGood(m, onCounter(34, 40), 0.74f, energyOfWorld(secondWorld), std::min(offer, 3));
}

void videoPrizeHeap(Model& m, int video, bool secondWorld)
{
    // Videos 0 to 3 show energy of that level, video 4 a chest. Banknotes lie beside the first
    // three, crystals from video 2 on, and a crown from video 3 on. Video 2, for example, shows
    // energy 2, banknotes 2 and crystals 1.
    if (video < 4)
        putGood(m, onCounter(-8, -16), 1, energyOfWorld(secondWorld), video);
    else
        putChest(m, onCounter(-4, -20), 1.1f, toy::Chest::Ingredient, 0);
    if (video < 3) putGood(m, onCounter(22, 36), 0.7f, &toy::banknotes, video == 0 ? 1 : 2);
    if (video >= 2) putGood(m, onCounter(-32, 46), 0.66f, &toy::crystals, video == 4 ? 2 : 1);
    if (video >= 3) putGood(m, onCounter(28, 44), 0.7f, &toy::crown, 0);
}

void piggyHeap(Model& m, int fill)
{
    m.placed(onCounter(0, -10), 1.3f, 52, [&] { toy::iconModel(m, Icon::PiggyBank); });
    // A fill of 0 gives one heap of level 1, a fill of 1 two heaps of level 2, and a fill of 2 two
    // heaps of level 3 and a third of level 2.
    putGood(m, onCounter(46, 46), 0.56f, &toy::crystals, fill + 1);
    if (fill >= 1) putGood(m, onCounter(-52, 50), 0.46f, &toy::crystals, fill + 1);
    if (fill >= 2) putGood(m, onCounter(2, 76), 0.46f, &toy::crystals, 2);
}

std::string heapName(const char* kind, int offer, bool secondWorld = false)
{
    // The suffix keeps the two worlds' pictures apart: "shop energy 1" and "shop energy 1 second".
    return fmt::format("shop {} {}{}", kind, offer, secondWorld ? " second" : "");
}
}

Own<Picture> ShopArt::card(unsigned rgb)
{
    return shopFitting(fmt::format("shop card {:06x}", rgb), {272, 480},
        [rgb](Painter& painter) { paintShopCard(painter, Color::hex(rgb)); });
}

Own<Picture> ShopArt::tab(bool selected)
{
    return shopFitting(selected ? "shop tab selected" : "shop tab", {300, 88},
        [selected](Painter& painter) { paintShopTab(painter, selected); });
}

Own<Picture> ShopArt::shelf()
{
    return shopFitting("shop shelf", {800, 500}, [](Painter& painter) {
        const Shape body = Shape::box(painter.box(), 28);
        painter.fill(body, {Color::hex(0xd2a468), Color::hex(shelfWood)});
        painter.clip(body, [&] { paintBoards(painter); });
        painter.stroke(body, Color::hex(shelfEdge), 4);
    });
}

Own<Picture> ShopArt::lockedGoods()
{
    return ModelPictures::icon("shop locked goods", &toy::lockedParcel);
}

Own<Picture> ShopArt::piggyBank(int fill)
{
    return ModelPictures::icon(heapName("piggy bank", fill), [fill](Model& m) { piggyHeap(m, fill); }, 512);
}

Own<Picture> ShopArt::banknotes(int offer)
{
    // The offer is the index into this table, so it has to lie between 0 and BANKNOTES_OFFERS - 1.
    constexpr int levels[BANKNOTES_OFFERS] = {4, 6, 7};
    return ModelPictures::icon(
        heapName("banknotes", offer), [level = levels[offer]](Model& m) { toy::banknotes(m, level); });
}

Own<Picture> ShopArt::crystals(int offer)
{
    return ModelPictures::icon(heapName("crystals", offer), [offer](Model& m) { crystalsPack(m, offer); });
}

Own<Picture> ShopArt::energy(int offer, bool secondWorld)
{
    constexpr int levels[ENERGY_OFFERS] = {1, 2, 0}; // The last offer, the video's, is the smallest.
    // The level is looked up here and captured by value, so the lambda needs neither the local
    // table nor the offer later on.
    return ModelPictures::icon(heapName("energy", offer, secondWorld),
        [secondWorld, level = levels[offer]](Model& m) { energyOfWorld(secondWorld)(m, level); });
}

Own<Picture> ShopArt::bundle(int offer, bool secondWorld)
{
    return ModelPictures::icon(
        heapName("bundle", offer, secondWorld), [=](Model& m) { bundleHeap(m, offer, secondWorld); });
}

Own<Picture> ShopArt::videoPrize(int video, bool secondWorld)
{
    return ModelPictures::icon(
        heapName("video prize", video, secondWorld), [=](Model& m) { videoPrizeHeap(m, video, secondWorld); });
}

}
