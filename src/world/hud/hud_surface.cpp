/*
 * Decides whether a press lands on a visible picture of the HUD. The test of the places comes
 * first and spares most of the screen the search through all sprites.
 */
#include "world/hud/hud_surface.h"

#include "engine/core/enum_name.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "world/hud/hud_pieces.h"

#include <algorithm>

namespace quarrytide {

namespace {
bool isInAPlace(Vector2 point)
{
    return std::ranges::any_of(enumValues<HudPlace>(),
        [point](HudPlace place) { return HudPlaces::area(place, UiScreen::width()).contains(point); });
}
}

bool HudSurface::coversLocal(Vector2 point) const
{
    // The places count from the screen's centre, so the HUD's object must have its origin there.
    if (!exists() || !isInAPlace(point)) return false;
    const auto hud = object();
    const Vector2 worldPoint = hud->toWorld(point);
    return std::ranges::any_of(hud->componentsInChildren<Sprite>(), [worldPoint](const Ref<Sprite>& sprite) {
        return HudPieces::covers(*sprite, worldPoint) && sprite->finalAlpha() > 0 && sprite->panel()->shows(worldPoint);
    });
}

}
