#include "world/hud/hud_shade.h"

#include "engine/core/enum_name.h"
#include "engine/ui/sprite.h"
#include "shell/layouts/place.h"
#include "world/hud/hud_places.h"

#include <algorithm>

namespace quarrytide {

namespace {
const Color shadeColor = Color::hex(0x10203a, 0.34f);

// It fades out towards its foot. Rows of one colour cost half as much to draw as a picture of this size.
class TopRowShade : public Widget {
public:
    void draw(Canvas& canvas, const Transform2& toPixels, const Color& finalColor) override
    {
        constexpr float softPart = 0.55f;
        const Rect all = rect();
        const Vector2 low = toPixels.apply({all.x, all.y});
        const Vector2 size = toPixels.apply({all.x + all.width, all.y + all.height}) - low;
        for (float y = 0; y < size.y; ++y) {
            const float share = std::min((y + 0.5f) / size.y / softPart, 1.0f);
            const float strength = share * share * (3 - 2 * share) * finalColor.a;
            canvas.fill({low.x, low.y + y, size.x, 1}, shadeColor.withAlpha(shadeColor.a * strength));
        }
    }
};

// The shade of one button in a column. Half of its soft edge lies within the button's room, so that the edges of
// neighbours add up to an even shade.
constexpr float softness = 40;
constexpr Vector2 buttonRoom{116, 128}, buttonShade{buttonRoom.x + softness, buttonRoom.y + 2 * softness};

Own<Picture> pictureOfButtonShade()
{
    return Picture::painted("HUD shade", buttonShade, [](Painter& painter) {
        constexpr float beyondTheScreen = 100;
        const Shape room = Shape::box({-beyondTheScreen, softness, beyondTheScreen + buttonRoom.x, buttonRoom.y});
        painter.shadow(room, shadeColor, softness);
    });
}

// It reaches to the side of the screen.
Ref<Sprite> addButtonShade(const Place& button, const std::string& name, const Own<Picture>& picture)
{
    const Vector2 size = buttonShade * HudPlaces::scale(UiScreen::width());
    const Rect screen = UiScreen::whole();
    const bool isOnTheRight = button.area.x > 0;
    const float x = isOnTheRight ? screen.x + screen.width - size.x : screen.x;
    const Place place(button.parent, {x, button.area.centre().y - size.y / 2, size.x, size.y});
    const auto shade = place.widget<Sprite>(name);
    shade->picture = picture;
    shade->mirroredX = isOnTheRight;
    return shade;
}
}

void HudShade::addTo(const Ref<SceneObject>& root, const Ref<Widget>& hud)
{
    using enum HudPlace;
    const auto shade = Place(root, UiScreen::whole()).widget<HudShade>("HudShade");
    shade->hud = hud;
    shade->addTopRow();
    shade->addColumn({Tasks, PiggyEvent, DailyObjectives});
    shade->addColumn({Sales, BattlePass, Tournament});
    for (const Piece& piece : shade->pieces) {
        piece.shade->depth = -1;
        piece.shade->alpha = 0;
    }
}

void HudShade::addTopRow()
{
    const Place row = Place(object(), UiScreen::whole()).top(126 * HudPlaces::scale(UiScreen::width()));
    pieces.push_back({row.area, row.widget<TopRowShade>("TopRowShade")});
}

void HudShade::addColumn(std::initializer_list<HudPlace> places)
{
    const auto picture = pictureOfButtonShade();
    for (const HudPlace place : places) {
        const Place whole(object(), HudPlaces::area(place, UiScreen::width()));
        const int buttons = std::max(1, static_cast<int>(whole.area.height / whole.area.width)); // Lists show several.
        for (int index = 0; index < buttons; ++index) {
            const Place button = whole.row(index, buttons, 0);
            pieces.push_back({button.area, addButtonShade(button, enumName(place) + "Shade", picture)});
        }
    }
}

void HudShade::layOut()
{
    constexpr int framesBetweenLooks = 15;
    constexpr float step = 0.1f; // Pieces come and go softly.
    alpha = hud ? hud->alpha : 0;
    if (alpha <= 0) return;
    if (frame++ % framesBetweenLooks == 0) lookWhatStands();
    for (const Piece& piece : pieces)
        piece.shade->alpha += std::clamp((piece.isNeeded ? 1 : 0) - piece.shade->alpha, -step, step);
}

void HudShade::lookWhatStands()
{
    std::vector<Vector2> shown;
    for (const auto& sprite : hud->object()->componentsInChildren<Sprite>()) {
        const Vector2 place = sprite->object()->worldPosition();
        if (sprite->picture && sprite->panel()->shows(place)) shown.push_back(place);
    }
    for (Piece& piece : pieces)
        piece.isNeeded = std::ranges::any_of(shown, [&](Vector2 point) { return piece.area.contains(point); });
}

}
