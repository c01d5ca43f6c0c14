/*
 * Builds the shared pieces of the pointers' cards: the framed bubble, the tappable buttons with
 * their captions and prices, and the complete card of an obstacle. The functions create objects
 * under the pointer or in a given place, and store in the pointer the references it needs later.
 * obstacleCard() builds on the others: bubble() yields the inner room, and priceButton() goes
 * through mainButton() and button() to makeTappable(). frameAround() is the one source of the
 * frame's size, both when it is built and when a state resizes it.
 */
#include "world/pointers/pointer_layout.h"

#include "board/view/pointer_button_click_handler.h"
#include "engine/input/collider.h"
#include "shell/tween/tween_manager.h"
#include "shell/widgets/state_layout.h"
#include "world/art/hud/hud_art.h"
#include "world/art/hud/icons.h"
#include "world/pointers/centered_timer.h"
#include "world/pointers/composite_progress_bar.h"
#include "world/pointers/item_pointer.h"
#include "world/pointers/obstacle_item_base.h"
#include "world/pointers/popping.h"

#include <algorithm>

namespace quarrytide {

namespace {
// The measures of the bubble's picture.
constexpr float BUBBLE_SIDE = 22, BUBBLE_TOP = 18, BUBBLE_BOTTOM = 46;
constexpr int BUBBLE_SHADOW = 14; // The room below the tip.

constexpr float BUTTON_FOOT = 14;
constexpr float ARROW_GAP = 50; // A tutorial's arrow ends this far to the left of the button's cap.

// Makes a card solid without its tip, so that no press reaches what hangs behind it. Some cards change their size.
class CardFace final : public Collider {
public:
    Vector2 middle() const override { return face().centre(); }

private:
    bool coversLocal(Vector2 point) const override { return exists() && face().contains(point); }
    Rect face() const
    {
        // The lowest 46 - 18 = 28 units of the frame belong to the tip. The rect is read anew at
        // each call, so the face follows a frame that a state has resized.
        constexpr float tip = BUBBLE_BOTTOM - BUBBLE_TOP;
        const Rect frame = object()->component<Sprite>()->rect();
        return {frame.x, frame.y + tip, frame.width, frame.height - tip};
    }
};
}

std::array<int, 2> PointerLayout::frameAround(float width, float height)
{
    // A room of 236 by 158 gets a frame of 280 by 222.
    return {static_cast<int>(width + 2 * BUBBLE_SIDE), static_cast<int>(height + BUBBLE_TOP + BUBBLE_BOTTOM)};
}

Place PointerLayout::bubble(ItemPointer& pointer, float width, float height)
{
    const auto [frameWidth, frameHeight] = frameAround(width, height);
    // The frame starts half its height below the pointer's origin, which centres the bubble on it.
    // A height of 222 gives -111, and the room above the tip then starts at -111 + 46 = -65.
    const float bottom = static_cast<float>(frameHeight) / -2;
    const auto frame =
        SceneObject::create("Frame", pointer.object()); // It keeps the background out of the inner layer.
    frame->move({0, bottom});

    pointer.background = SceneObject::create("Background", frame)->addComponent<Sprite>();
    pointer.background->picture = HudArt::bubble();
    pointer.background->pivot = Pivot::Bottom;
    pointer.background->setSize(frameWidth, frameHeight);
    pointer.background->object()->addComponent<CardFace>();
    pointer.extraYOffset = -BUBBLE_SHADOW;
    pointer.object()->addComponent<Popping>();
    return {pointer.object(), {-width / 2, bottom + BUBBLE_BOTTOM, width, height}};
}

Ref<PointerButtonClickHandler> PointerLayout::makeTappable(const Ref<Widget>& widget)
{
    const auto handler = widget->object()->addComponent<PointerButtonClickHandler>();
    widget->ensureCollider(); // A card has its face already.
    // Fetched after ensureCollider(), so that there is a collider to find.
    handler->buttonCollider = widget->object()->component<Collider>();
    return handler;
}

Ref<CandyButton> PointerLayout::button(const Place& place, const LayoutText& caption, unsigned color)
{
    const auto body = place.picture(StockArt::button(color));
    body->object()->setName("Button");
    // mainButton() later looks up the handler on this object, so it has to be added here.
    makeTappable(body);

    Place face = Place::within(body).inset(16, 2);
    face.bottom(BUTTON_FOOT);
    const auto button = body->object()->addComponent<CandyButton>();
    button->background = body;
    button->label = face.widget<Label>("Caption");
    // A place 76 high would give 34.2 and is capped at 32, while one 60 high gives 27.
    button->label->style = {
        .size = std::min(32.0f, place.area.height * 0.45f), .outline = Color::hex(Palette::night), .outlineWidth = 3};
    button->labelText = caption.text;
    button->translateLabel = caption.isKey;
    return button;
}

Ref<CandyButton> PointerLayout::mainButton(
    ItemPointer& pointer, const Place& place, const LayoutText& caption, unsigned color)
{
    const auto main = button(place, caption, color);
    pointer.buttonClickHandler = main->object()->component<PointerButtonClickHandler>();
    pointer.buttonCap = SceneObject::create("Cap", main->object());
    // Positions count from the button's middle. In a place 236 wide the cap sits at 50 - 118 =
    // -68, and half the foot lifts it to the middle of the face.
    pointer.buttonCap->move({ARROW_GAP - place.area.width / 2, BUTTON_FOOT / 2});
    return main;
}

PointerLayout::PriceButton PointerLayout::priceButton(
    ItemPointer& pointer, const Place& place, const LayoutText& caption)
{
    const auto main = mainButton(pointer, place, caption);
    // The same face as in button(), but in the coordinates of the place, because the price and the
    // icon are cut from the place. The order of the cuts matters: the price takes the right end,
    // the icon the strip beside it, and the caption gets what is left.
    Place face = place.inset(16, 2);
    face.bottom(BUTTON_FOOT);
    const auto price = face.right(52, 4).label("0", {32, CandyLabel::LabelColor::SceneLabelColor, TextAlign::Left});
    const auto energyIcon = face.right(36, 7).middle(50, 50).picture(Icons::of(Icon::Energy));
    face.area.x -= place.area.centre().x; // The caption counts from the middle of the button.
    face.area.y -= place.area.centre().y;
    main->label->fit(face.area);
    return {main, energyIcon, price};
}

PointerLayout::ObstacleCard PointerLayout::obstacleCard(ItemPointer& pointer, const LayoutText& caption)
{
    constexpr float width = 236, height = 158, timerRow = 52;
    Place inside = bubble(pointer, width, height);
    const auto base = pointer.object()->addComponent<ObstacleItemBase>();
    const PriceButton button = priceButton(pointer, inside.bottom(76, 2), caption);
    base->priceLabel = button.price;
    base->compositeProgressBar = CompositeProgressBar::addTo(inside.top(26).inset(6, 0));
    base->centeredTimer = CenteredTimer::addTo(inside.middle(176, 42));
    base->tween = pointer.object()->addComponent<UTweenManager>();

    const StateLayoutNode frame = pointer.background, bar = base->compositeProgressBar;
    // Read before a state is applied, because both states below are described from this position.
    const Vector2 barPlace = bar.transform->localPosition();
    const auto [frameWidth, tall] = frameAround(width, height);
    // Without the timer's row the frame is 222 - 52 = 170 high.
    const int low = tall - static_cast<int>(timerRow);
    base->popUpLayout = pointer.object()->addComponent<StateLayout>();
    base->popUpLayout->add(
        ObstaclePopUpStyles::WithTimer, {frame.sized(frameWidth, tall), bar.at(barPlace), base->centeredTimer});
    // The frame's tip stays in place and its top comes down by the timer's row, so the bar has to
    // come down by the same 52.
    base->popUpLayout->add(
        ObstaclePopUpStyles::WithoutTimer, {frame.sized(frameWidth, low), bar.at(barPlace - Vector2{0, timerRow})});
    base->popUpLayout->setState(ObstaclePopUpStyles::WithoutTimer);
    return {base, button};
}

}
