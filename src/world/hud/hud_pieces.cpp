/*
 * Builds the HUD's widgets from common pieces: a scaled root object, a counter's plate with icon
 * and digits, captions and buttons. addWidget() makes the root in its place, at() turns a centre
 * and a size into the area that a piece fills, and makeButton() turns a picture into something to
 * tap. A button gathers its pictures at the moment it is made, so whatever should answer to a tap
 * has to be there before.
 */
#include "world/hud/hud_pieces.h"

#include "engine/core/enum_name.h"
#include "engine/input/collider.h"
#include "engine/ui/button.h"
#include "world/art/hud/hud_art.h"

#include <algorithm>

namespace quarrytide {

namespace {
constexpr float amountBesidePlus = 11, amountWithoutPlus = 32; // The middle of a counter's digits.

// It stands on a counter's plus button, and keeps the digits in the middle of the room that the button leaves them.
class AmountCentring : public Component {
public:
    // addCounter() sets this after it has added the component, and places the digits for a visible
    // plus by itself.
    Ref<SceneObject> amount;

    void enabled() override { moveAmountTo(amountBesidePlus); }
    void disabled() override { moveAmountTo(amountWithoutPlus); }

private:
    void moveAmountTo(float x) const
    {
        if (amount) amount->move({x, amount->localPosition().y});
    }
};

class ButtonArea final : public BoxCollider {
public:
    std::vector<Ref<Sprite>> pictures;

private:
    bool coversLocal(Vector2 point) const override
    {
        // The press is taken to world space once. Each picture then takes it to its own space, so
        // pictures may differ in position and scale.
        const Vector2 worldPoint = hostOrLingering()->toWorld(point + offset);
        return std::ranges::any_of(pictures, [worldPoint](const Ref<Sprite>& picture) {
            // Hidden pictures are gathered too, so each press asks anew which of them show.
            return picture && picture->activeAndEnabled() && HudPieces::covers(*picture, worldPoint);
        });
    }
};
}

Ref<SceneObject> HudPieces::addWidget(const Ref<SceneObject>& hud, HudPlace place)
{
    const float scale = HudPlaces::scale(UiScreen::width());
    // The area is already scaled for the screen, but the pieces inside are given in unscaled
    // units, so the widget's own scale has to shrink them.
    const auto widget = Place(hud, HudPlaces::area(place, UiScreen::width())).object(enumName(place));
    widget->setLocalScale({scale, scale, 1});
    return widget;
}

Place HudPieces::at(const Ref<SceneObject>& widget, Vector2 centre, Vector2 size)
{
    // A counter's plate with centre {8, 8} and size {240, 78} gets its lower left corner at {-112,
    // -31}.
    return {widget, {centre.x - size.x / 2, centre.y - size.y / 2, size.x, size.y}};
}

HudPieces::Counter HudPieces::addCounter(const Ref<SceneObject>& widget, const Own<Picture>& icon, Tap tap)
{
    Counter counter;
    counter.plate = at(widget, {8, COUNTER_Y - 4}, {240, 78}).picture(HudArt::counter());
    counter.icon = at(widget, {-92, COUNTER_Y + 2}, {88, 88}).picture(icon);

    const bool hasPlus = tap == Tap::OnPlus;
    const float middle = hasPlus ? amountBesidePlus : amountWithoutPlus;
    counter.amount = addAmount(at(widget, {middle, COUNTER_Y + 1}, {hasPlus ? 114.0f : 150.0f, 44}));

    // Without a plus the whole widget is the button, so a tap on the icon counts as well as one on
    // the plate.
    if (!hasPlus) {
        counter.button = makeButton(counter.plate, widget);
        return counter;
    }
    const auto disc = at(widget, {101, COUNTER_Y - 2}, {68, 68}).picture(StockArt::roundButton(Palette::green));
    // The plus hangs below the disc and is added before makeButton(disc), which gathers both.
    at(disc->object(), {0, 2}, {60, 60}).picture(HudArt::plus());
    disc->object()->addComponent<AmountCentring>()->amount = counter.amount->object();
    counter.button = makeButton(disc);
    return counter;
}

Ref<CandyLabel> HudPieces::addAmount(const Place& place)
{
    const auto amount = place.label("", {.size = 31});
    amount->object()->setName("Amount");
    amount->uilabel()->style.outline = Color::hex(Palette::brown); // It makes the digits bolder.
    amount->uilabel()->style.outlineWidth = 0.8f;
    return amount;
}

Ref<GGButton> HudPieces::makeButton(const Ref<Sprite>& sprite, Ref<SceneObject> widget)
{
    sprite->object()->setName("Button");
    takePressesOnPictures(sprite, widget);
    sprite->object()->addComponent<Button>();
    const auto button = sprite->object()->addComponent<GGButton>();
    button->onClickSound = "SoundButtonClick";
    return button;
}

void HudPieces::takePressesOnPictures(const Ref<Sprite>& button, Ref<SceneObject> widget)
{
    button->sizesCollider = true;
    button->object()->addComponent<ButtonArea>()->pictures =
        (widget ? widget : button->object())->componentsInChildren<Sprite>(/* alsoInactive */ true);
}

bool HudPieces::covers(const Sprite& picture, Vector2 worldPoint)
{
    const bool isRays = picture.depth < 0; // They alone lie behind their widget.
    return picture.picture && !isRays && picture.rect().contains(picture.object()->toLocal(worldPoint));
}

Ref<CandyLabel> HudPieces::addCaption(const Place& place, const LayoutText& text)
{
    const auto plate = place.picture(StockArt::darkPlate());
    plate->object()->setName("Caption");
    // The text is 26 units narrower than the plate, which leaves 13 free at either end.
    return addEdgedText(at(plate->object(), {0, 2}, {place.area.width - 26, 32}), text, 22);
}

Ref<CandyLabel> HudPieces::addEdgedText(const Place& place, const LayoutText& text, float size)
{
    return place.label(text, {.size = size, .color = CandyLabel::LabelColor::SceneLabelColor});
}

}
