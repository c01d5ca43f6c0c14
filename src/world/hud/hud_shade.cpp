/*
 * Lays soft shades behind the HUD's top row and side columns, only where something stands. addTo()
 * computes the rooms of the three lines once, for the screen's width at that time. layOut()
 * follows the HUD's alpha, has lookWhatStands() mark the needed shades now and then, and fades
 * each one towards its mark. Shades are kept once made, so a room that fills again needs no new
 * picture.
 */
#include "world/hud/hud_shade.h"

#include "engine/draw/hurry.h"
#include "engine/ui/sprite.h"
#include "shell/layouts/place.h"
#include "world/hud/hud_contents.h"
#include "world/hud/hud_places.h"

#include <algorithm>

namespace quarrytide {

namespace {
// How far the soft edge reaches to either side of a room's border.
float softness()
{
    return 25 * HudPlaces::scale(UiScreen::width());
}

// The size includes the soft edge that shadeIn() adds around a room: at full scale, a room of 115
// x 128 gets a picture of 165 x 178.
Own<Picture> softShade(Vector2 size)
{
    return Picture::painted("HUD shade", size, [soft = softness()](Painter& painter) {
        const Rect all = painter.box();
        if (all.width > 1000) Hurry::refuseSlowWork(); // The top row's shade takes several milliseconds.
        const Rect room{soft, soft, all.width - 2 * soft, all.height - 2 * soft};
        painter.shadow(Shape::box(room, 1.4f * soft), Color::hex(0x122350, 0.38f), soft);
    });
}

Rect around(const Rect& a, const Rect& b)
{
    const float left = std::min(a.x, b.x), low = std::min(a.y, b.y);
    return {left, low, std::max(a.x + a.width, b.x + b.width) - left, std::max(a.y + a.height, b.y + b.height) - low};
}

bool wouldShadesOverlap(const Rect& a, const Rect& b)
{
    const Rect both = around(a, b);
    // The gap is negative along an axis on which the two overlap, so the larger value counts.
    // Energy and Coins at full scale give 556 - 272 - 272 = 12 across and -90 upright. 12 is less
    // than 50, so they share a shade.
    const float gap = std::max(both.width - a.width - b.width, both.height - a.height - b.height);
    return gap < 2 * softness();
}
}

void HudShade::addTo(const Ref<SceneObject>& root, const Ref<Widget>& hud)
{
    const auto shade = Place(root, UiScreen::whole()).widget<HudShade>("HudShade");
    shade->hud = hud;
    shade->lines = {topRow(), column(false), column(true)};
}

HudShade::Line HudShade::topRow()
{
    using enum HudPlace;
    const float scale = HudPlaces::scale(UiScreen::width());
    const float foot = UiScreen::height / 2 - 95 * scale, height = 90 * scale; // Captions hang below.
    Line rooms;
    for (const HudPlace place : {Experience, Energy, Coins, Crystals, Workers, Population, Settings}) {
        const Rect area = HudPlaces::area(place, UiScreen::width());
        rooms.push_back({area.x, foot, area.width, height});
    }
    return rooms;
}

HudShade::Line HudShade::column(bool isOnTheRight)
{
    const float scale = HudPlaces::scale(UiScreen::width());
    const float side = UiScreen::width() / 2 - 16 * scale, width = 115 * scale; // All medallions stand in line there.
    Line rooms = HudPlaces::columns(UiScreen::width());
    // No room crosses the middle of the screen, so the sign of its left edge tells its side.
    std::erase_if(rooms, [=](const Rect& room) { return (room.x > 0) != isOnTheRight; });
    // Only the height is kept from the place. BattlePass is 280 wide, but its shade covers just
    // the strip of 115 units, from 829 to 944 at full scale.
    for (Rect& room : rooms) room = {isOnTheRight ? side - width : -side, room.y, width, room.height};
    return rooms;
}

void HudShade::layOut()
{
    constexpr int framesBetweenLooks = 15;
    constexpr float step = 0.1f; // Shades come and go softly.
    alpha = hud ? hud->alpha : 0;
    // While the HUD is invisible, neither the looks nor the fading go on.
    if (alpha <= 0) return;
    // The counter starts at 0, so the first visible frame looks at once.
    if (frame++ % framesBetweenLooks == 0) lookWhatStands();
    // The clamp lets a shade end exactly on 0 or 1, ten steps apart.
    for (const Shade& shade : shades)
        shade.sprite->alpha += std::clamp((shade.isNeeded ? 1 : 0) - shade.sprite->alpha, -step, step);
}

// Neighbours share one shade, which is even and has no seams.
void HudShade::lookWhatStands()
{
    for (Shade& shade : shades) shade.isNeeded = false;
    for (const Line& line : lines) {
        Line taken;
        for (const Rect& room : line) {
            if (!HudContents::standsIn(room)) continue;
            // Comparing with the last one is enough because a line lists its rooms in order. If
            // the middle one of three task rooms is empty, the gap of 128 units keeps two separate
            // shades.
            if (!taken.empty() && wouldShadesOverlap(taken.back(), room))
                taken.back() = around(taken.back(), room);
            else
                taken.push_back(room);
        }
        for (const Rect& room : taken) shadeIn(room).isNeeded = true;
    }
}

HudShade::Shade& HudShade::shadeIn(const Rect& room)
{
    if (const auto known = std::ranges::find(shades, room, &Shade::room); known != shades.end()) return *known;
    const Place place = Place(object(), room).inset(-softness());
    const auto sprite = place.widget<Sprite>("Shade");
    sprite->picture = softShade({place.area.width, place.area.height});
    sprite->depth = -1;
    sprite->alpha = 0;
    // The reference holds only until the next shade is added, so callers must use it at once.
    return shades.emplace_back(room, sprite);
}

}
