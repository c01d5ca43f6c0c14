/*
 * Paints the soft lights and drawn shapes from which effects are made, and keeps each in Art under
 * a name of kind and colour. Lights go through lightPicture, which asks a Shade for the colour of
 * each point; shapes hand their own painter to effectPicture. Both paths end there, where a name
 * that Art already holds brings back the earlier picture. So each kind must keep to one size and
 * one painting, since neither is part of the name.
 */
#include "world/art/effects/effect_art.h"

#include "engine/draw/art.h"

#include <algorithm>
#include <cmath>

namespace quarrytide {

namespace {
using Shade = Color (*)(Vector2 point, Color tint);

Own<Picture> effectPicture(const std::string& kind, unsigned rgb, Vector2 size, Picture::Paint paint)
{
    const std::string name = "Effect " + kind + ' ' + std::to_string(rgb);
    if (!Art::find(name)) Art::add(name, size, std::move(paint));
    return Art::find(name);
}

// Light has no outline, so it is painted point by point. A point runs from -1 to 1 across the picture.
Own<Picture> lightPicture(const std::string& kind, unsigned rgb, Vector2 size, Shade shade)
{
    return effectPicture(kind, rgb, size, [size, shade, tint = Color::hex(rgb)](Painter& painter) {
        painter.fill(painter.box(),
            [&](Vector2 point) { return shade({2 * point.x / size.x - 1, 2 * point.y / size.y - 1}, tint); });
    });
}

// Falls smoothly from 1 at 0 to 0 at 1.
float fallOff(float distance)
{
    // The clamp lets callers pass a distance outside 0 to 1: below 0 counts as full strength,
    // beyond 1 as none.
    const float rest = std::clamp(1 - distance, 0.0f, 1.0f);
    return rest * rest * (3 - 2 * rest);
}
}

Own<Picture> EffectArt::glow(unsigned rgb)
{
    return lightPicture("glow", rgb, {100, 100}, [](Vector2 point, Color tint) {
        const float strength = fallOff(point.length());
        return tint.mixedWith({}, strength * strength).withAlpha(strength);
    });
}

Own<Picture> EffectArt::warmth()
{
    constexpr unsigned amber = 0xffc840;
    return lightPicture("warmth", amber, {190, 200}, [](Vector2 point, Color tint) {
        constexpr float hidden = 0.6f; // The share of it that lies behind the item, and is evenly bright.
        const Vector2 place{95 * point.x, 100 * point.y}; // From the middle, in units of which a cell is 200 wide.
        const float onGround = fallOff(Vector2{place.x / 95, (place.y + 45) / 55}.length());
        const float around = fallOff((Vector2{place.x / 86, place.y / 96}.length() - hidden) / (1 - hidden));
        // The lights cover each other instead of being added, so the alpha can't pass 1: where
        // both are full it is 1 - 0.4 * 0.1 = 0.96.
        return tint.withAlpha(1 - (1 - 0.6f * onGround) * (1 - 0.9f * around));
    });
}

Own<Picture> EffectArt::halo(unsigned rgb)
{
    return lightPicture("halo", rgb, {100, 100}, [](Vector2 point, Color tint) {
        // The cosine makes ten rays. Where it is -1, fallOff gets -0.4 and the ray is full; where
        // it is 1, fallOff gets 1.4 and there is none. So the light ends at 0.78 between rays and
        // at 1 along them.
        const float ray = fallOff(0.5f + 0.9f * std::cos(10 * std::atan2(point.y, point.x)));
        const float strength = fallOff(point.length() / (0.78f + 0.22f * ray));
        return tint.mixedWith({}, strength).withAlpha(std::min(1.0f, strength * (1.3f + 1.2f * ray)));
    });
}

Own<Picture> EffectArt::groundRing(unsigned rgb)
{
    return lightPicture("ring", rgb, {173, 100}, [](Vector2 point, Color tint) {
        const float beyond = point.length() - 0.9f; // The ring is sharp outside and has a wake inside.
        // The rim fades within 0.08 on both sides, from 0.82 to 0.98, and so ends inside the
        // picture. The wake reaches inwards to 0.55.
        const float rim = fallOff(std::abs(beyond) / 0.08f), wake = beyond < 0 ? fallOff(-beyond / 0.35f) : 0;
        return tint.mixedWith({}, rim).withAlpha(std::max(rim, 0.55f * wake));
    });
}

Own<Picture> EffectArt::sparkle(unsigned rgb)
{
    return effectPicture("sparkle", rgb, {100, 100}, [tint = Color::hex(rgb)](Painter& painter) {
        constexpr Vector2 middle{50, 50};
        painter.fill(Shape::disc(middle, 36), Paint::radialFrom(tint.withAlpha(0.9f), tint.withAlpha(0)));
        painter.fill(Shape::star(middle, 47, 14, 4, 2), tint.mixedWith({}, 0.25f));
        painter.fill(Shape::star(middle, 38, 9, 4, 1), Color());
    });
}

Own<Picture> EffectArt::star(unsigned rgb)
{
    return effectPicture("star", rgb, {100, 100}, [tint = Color::hex(rgb)](Painter& painter) {
        const Shape outline = Shape::star({50, 47}, 36, 19, 5, 6);
        painter.fill(outline.grown(6), Color());
        painter.fill(outline, Paint(tint.mixedWith({}, 0.45f), tint));
    });
}

Own<Picture> EffectArt::puff()
{
    return effectPicture("puff", white, {130, 100}, [](Painter& painter) {
        const Shape cloud = Shape::disc({34, 38}, 28) | Shape::disc({64, 58}, 36) | Shape::disc({98, 40}, 27)
            | Shape::disc({66, 30}, 24);
        painter.fill(cloud, Paint(Color::hex(0xfffaf0), Color::hex(0xe6c9a0)));
        // The disc ends at 88 and its blur goes on past the cloud's end at 94, so the clip has to
        // hold it in.
        painter.clip(cloud, [&] { painter.shadow(Shape::disc({54, 68}, 20), Color().withAlpha(0.9f), 14); });
    });
}

}
