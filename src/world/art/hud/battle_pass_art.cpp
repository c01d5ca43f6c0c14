/*
 * Composes the pictures of the battle pass: emblems, posters, rewards and the pieces of a bar. The
 * scenes place ready models through stand and hover, while passEmblem and passPoster add what
 * their kind has in common, a badge in front or the ground below. The bar's pieces are painted
 * flat instead and registered by name on first use. Track and fill share one outline, so that they
 * line up.
 */
#include "world/art/hud/battle_pass_art.h"

#include "engine/draw/art.h"
#include "world/art/families/families.h"
#include "world/art/heroes/heroes.h"
#include "world/art/hud/icon_models.h"
#include "world/art/items/model_pictures.h"
#include "world/art/kit/nature.h"
#include "world/art/kit/props.h"
#include "world/art/resources/resources.h"

namespace quarrytide {

namespace {
using namespace toy;

// Places count across the picture and towards the player, so that a scene can be read from its numbers.
void stand(Model& m, Vector2 acrossAndForward, float scale, const Model::Build& build, float height = 0)
{
    // This turns the picture's axes by 45 degrees into the model's, and 0.707 keeps the distances.
    // Across 32 and forward -28 become x = 2.8 and z = -42.4.
    const auto [across, forward] = acrossAndForward;
    m.placed({(forward + across) * 0.707f, height, (forward - across) * 0.707f}, scale, 0, build);
}

// Icons of flat things float at a height of 80. This one has its middle at the given height.
void hover(Model& m, Icon icon, Vector2 acrossAndForward, float scale, float height)
{
    // The scale also shrinks the height at which the icon floats, so 80 * scale is taken off. For
    // 0.5 and a middle at 34 that gives -6, and -6 + 40 is 34 again.
    stand(m, acrossAndForward, scale, [&] { iconModel(m, icon); }, height - 80 * scale);
}

// Build is a plain function pointer and is copied into the scene, so a lambda passed here can't
// capture anything.
Own<Picture> passEmblem(const std::string& name, void (*build)(Model&))
{
    return ModelPictures::icon("pass emblem " + name, [build](Model& m) {
        build(m);
        hover(m, Icon::BattlePassPoint, {34, 46}, 0.5f, 34);
    });
}

// The scene stands on a round piece of island.
Own<Picture> passPoster(const std::string& name, unsigned groundRgb, void (*build)(Model&))
{
    const auto scene = [groundRgb, build](Model& m) {
        // The rock spans -22 to -6 and the ground -9 to 0, so they overlap and the models stand on
        // y = 0.
        m.drum({0, -22, 0}, 96, 16, {0xc8905c, Grain::Rock});
        m.drum({0, -9, 0}, 100, 9, {groundRgb, Grain::Plain, 0, 4});
        build(m);
    };
    return ModelPictures::icon("pass poster " + name, scene, 384);
}

constexpr unsigned posterGrass = 0x8ccf4c, posterSand = 0xfbe6ac;
}

// ---- The four kinds -----------------------------------------------------------------------------------------------

Own<Picture> BattlePassArt::workersEmblem()
{
    return passEmblem("workers", [](Model& m) { stand(m, {}, 1.15f, [&] { iconModel(m, Icon::Worker); }, -28); });
}

Own<Picture> BattlePassArt::workersPoster()
{
    return passPoster("workers", posterGrass, [](Model& m) {
        stand(m, {32, -28}, 1.15f, [&] { bakeryChain(m, 4); });
        stand(m, {-42, 26}, 1.1f, [&] { hero(m, HeroType::Builder); });
        stand(m, {42, 54}, 0.66f, [&] { furnitureChain(m, 1); });
    });
}

Own<Picture> BattlePassArt::ordersEmblem()
{
    return passEmblem("orders", [](Model& m) { hover(m, Icon::Orders, {-4, 0}, 1, 42); });
}

Own<Picture> BattlePassArt::ordersPoster()
{
    return passPoster("orders", posterGrass, [](Model& m) {
        stand(m, {32, -30}, 1.35f, [&] { iconModel(m, Icon::Market); });
        stand(m, {-44, 24}, 1.1f, [&] { hero(m, HeroType::Farmer); });
        stand(m, {40, 54}, 0.78f, [&] { iconModel(m, Icon::Ingredients); });
    });
}

Own<Picture> BattlePassArt::chestEmblem()
{
    return passEmblem("chest", [](Model& m) { chest(m, Chest::Currency, 1); });
}

Own<Picture> BattlePassArt::chestPoster()
{
    return passPoster("chest", posterSand, [](Model& m) {
        stand(m, {-50, -38}, 1.55f, [&] { palm(m, 3); });
        stand(m, {18, -4}, 1.2f, [&] { chest(m, Chest::Special, 2); });
        stand(m, {-52, 46}, 0.72f, [&] { chest(m, Chest::Wood, 0); });
        stand(m, {44, 62}, 0.6f, [&] { crystals(m, 2); });
        for (const Vector2 spot : {Vector2{-12, 76}, {8, 84}})
            stand(m, spot, 1, [&] { facingPlayer(m, {0, 9, 0}, 1, [&] { coin(m, {}, 10); }); });
    });
}

Own<Picture> BattlePassArt::mergeEmblem()
{
    return passEmblem("merge", [](Model& m) { hover(m, Icon::Merge, {-4, 0}, 1.1f, 42); });
}

// Three small things in front, and what they become behind them.
Own<Picture> BattlePassArt::mergePoster()
{
    return passPoster("merge", posterGrass, [](Model& m) {
        stand(m, {0, -28}, 1.25f, [&] { crystals(m, 4); });
        for (const Vector2 spot : {Vector2{-60, 42}, {0, 68}, {60, 42}}) stand(m, spot, 0.62f, [&] { crystals(m, 2); });
        hover(m, Icon::Experience, {-78, -10}, 0.42f, 104);
        hover(m, Icon::Experience, {80, -10}, 0.32f, 120);
    });
}

// ---- Rewards ------------------------------------------------------------------------------------------------------

Own<Picture> BattlePassArt::prizes()
{
    return ModelPictures::icon("pass prizes", [](Model& m) {
        // At a scale of 0.85 the icon floats at 68 by itself, so a middle at 108 lifts it by
        // another 40, over the things in front.
        hover(m, Icon::BattlePassPoint, {0, -30}, 0.85f, 108);
        stand(m, {34, 0}, 0.9f, [&] { chest(m, Chest::Currency, 1); });
        stand(m, {-48, 6}, 0.9f, [&] { iconModel(m, Icon::Gift); });
        stand(m, {-6, 58}, 0.75f, [&] { energy(m, 2); });
    });
}

Own<Picture> BattlePassArt::goldenTicket()
{
    const auto scene = [](Model& m) {
        hover(m, Icon::BattlePass, {0, -20}, 1.7f, 88);
        stand(m, {-50, 44}, 0.8f, [&] { crown(m, 3); });
        stand(m, {48, 44}, 0.74f, [&] { chest(m, Chest::Currency, 2); });
    };
    return ModelPictures::icon("golden ticket", scene, 384);
}

// ---- The bar ------------------------------------------------------------------------------------------------------

namespace {
Own<Picture> passBarPiece(const std::string& name, const Picture::Paint& paint)
{
    // The name is the key: paint is registered on first use, and later calls return what is
    // stored. A piece with another look therefore needs another name, as the end pieces have.
    if (!Art::find(name)) Art::addResizing(name, {200, BattlePassArt::BAR_HEIGHT}, paint);
    return Art::find(name);
}

// The outline runs on beyond the picture wherever another segment follows.
Shape segmentOutline(Vector2 size, bool isEnd)
{
    // With a size of 200 by 40, a middle piece runs from -40 to 240, so its round ends fall
    // outside the picture and the edges stay straight. An end piece starts at 2, which shows the
    // round left end and leaves room for its stroke.
    const float left = isEnd ? 2 : -size.y;
    return Shape::box({left, 0, size.x + size.y - left, size.y}, size.y / 2);
}
}

Own<Picture> BattlePassArt::barTrack(bool isEnd)
{
    return passBarPiece(isEnd ? "pass track end" : "pass track", [isEnd](Painter& painter) {
        // The size is read while painting, since the piece can be resized.
        const Shape outline = segmentOutline(painter.size(), isEnd);
        painter.fill(outline, {Color::hex(0xa8845c), Color::hex(0xd0b084)});
        painter.stroke(outline, Color::hex(0x7a4e28), 3);
    });
}

Own<Picture> BattlePassArt::barFill(bool isEnd)
{
    return passBarPiece(isEnd ? "pass fill end" : "pass fill", [isEnd](Painter& painter) {
        // Being 3 smaller than the track's outline, the fill leaves the track's border visible.
        const Shape outline = segmentOutline(painter.size(), isEnd).grown(-3);
        painter.fill(outline, {Color::hex(0x98dc58), Color::hex(0x4ca82c)});
        // Taking away the outline moved down by 12 leaves a strip of light near the top, from 15
        // to 8 below the picture's upper edge.
        painter.fill(outline.grown(-5) - outline.moved({0, -12}), Color{1, 1, 1, 0.4f});
    });
}

Own<Picture> BattlePassArt::divider()
{
    return passBarPiece(
        "pass divider", [](Painter& painter) { painter.fill(Shape::box(painter.box()), Color::hex(0x7a4e28)); });
}

}
