/*
 * Builds the contents of several bubbles by dividing a room into strips and putting widgets in
 * them. Each layOut adds its component to the root, and the parts that are made go into the
 * component's fields, where later code finds them. The order of the strips matters, since a widget
 * gets the room that the earlier ones left. The timer's bubble and the produced item's bubble also
 * register their looks as states of a StateLayout.
 */
#include "board/view/pointer_button_click_handler.h"
#include "data/translations/translation.h"
#include "engine/ui/progress_bar.h"
#include "runtime/subjects/scene_context.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/state_layout.h"
#include "world/art/hud/hud_art.h"
#include "world/art/hud/icons.h"
#include "world/art/hud/sign_art.h"
#include "world/board_view/merge_item_sprite_viewer.h"
#include "world/pointers/animated_timer_icon.h"
#include "world/pointers/centered_timer.h"
#include "world/pointers/factory_pointer.h"
#include "world/pointers/feature_locked_pointer.h"
#include "world/pointers/obstacle_item_pointer.h"
#include "world/pointers/pointer_layout.h"
#include "world/pointers/produced_item_pointer.h"
#include "world/pointers/timer_item_pointer.h"
#include "world/pointers/to_remove_item_pointer.h"

namespace quarrytide {

// ---- The timer ------------------------------------------------------------------------------------------------------

namespace {
constexpr float CLOCK_WIDTH = 152, SPEED_UP_WIDTH = 100, TIMER_HEIGHT = 42;
constexpr float ARROW_ROOM = 84; // The offer of crystals rises above the arrow that points at the building.

Ref<AnimatedTimerIcon> animateHourglass(const Ref<Sprite>& hourglass, const Ref<SceneObject>& root)
{
    // The tween node goes on the hourglass itself, while the manager and the subject context go on
    // the root.
    const auto icon = hourglass->object()->addComponent<AnimatedTimerIcon>();
    icon->node = hourglass->object()->addComponent<UTweenable>();
    icon->manager = root->addComponent<UTweenManager>();
    icon->context = root->addComponent<RootSubjectContext>();
    return icon;
}

void addCrystalButton(TimerItemPointer& pointer, const Place& place)
{
    const auto button = PointerLayout::button(place, "", Palette::blue);
    // The face is given in the button's own coordinates. The label is fitted to what the icon's
    // strip of 32 leaves; the icon, 38 wide, stands out of that strip by 3 on either side.
    Place face(button->object(), {-40, -15, 82, 42});
    button->rightIconPlace = face.right(32).middle(38, 38).picture(Icons::of(Icon::Crystals));
    button->label->fit(face.area);
    pointer.crystalButton = button;
    // ItemPointer::init listens only to buttonClickHandler, so the base class doesn't report a tap
    // on this button.
    pointer.crystalButtonClickHandler = button->object()->component<PointerButtonClickHandler>();
}

// The three speed-ups share one place on the right. The clock moves to the middle when there is none.
void addTimerStates(TimerItemPointer& pointer, const Ref<SceneObject>& videoButton, const Ref<SceneObject>& videoSymbol)
{
    using enum TimerPointerLayout;
    // The timer's parent is the Clock object, which also holds the hourglass, so both move as one.
    // This needs the timer's object to stay directly below it.
    const StateLayoutNode frame = pointer.background, clock = pointer.centeredTimer->object()->parent();
    const auto [narrow, height] = PointerLayout::frameAround(CLOCK_WIDTH, TIMER_HEIGHT);
    // The full width is read from the frame as it was built, so this has to come before a state
    // narrows it.
    const StateLayoutNode wide = frame.sized(pointer.background->width, height).at({}), aside = clock.at({});
    const Vector2 up{0, ARROW_ROOM};
    const StateLayoutNode crystals = pointer.crystalButton;

    pointer.layout = pointer.object()->addComponent<StateLayout>();
    pointer.layout->add(Clear, {});
    // The room is 252 wide and the clock has the left 152 of it, so the clock's middle lies 50 to
    // the left of the room's. Moving it by half of SPEED_UP_WIDTH, 50, brings it to the middle of
    // the narrow frame.
    pointer.layout->add(OnlyTimer, {frame.sized(narrow, height).at({}), clock.at({SPEED_UP_WIDTH / 2, 0})});
    pointer.layout->add(WithButton, {wide, aside, pointer.button});
    pointer.layout->add(WithAdIcon, {wide, aside, videoButton, videoSymbol});
    // The frame and the clock rest at zero, but the button has a place of its own on the right. So
    // the 84 units are added to that place; up alone would pull the button to the middle.
    pointer.layout->add(WithCrystalsButton,
        {wide.at(up), aside.at(up), crystals.at(crystals.transform->localPosition() + Vector3(up))});
    pointer.layout->setState(OnlyTimer);
}
}

void TimerItemPointer::layOut(Ref<SceneObject> root)
{
    const auto pointer = root->addComponent<TimerItemPointer>();
    Place inside = PointerLayout::bubble(*pointer, CLOCK_WIDTH + SPEED_UP_WIDTH, TIMER_HEIGHT);
    // getCorrectPopUpHeight adds this, so the bubble stands 4 units lower over its item.
    pointer->extraYOffset = -4;

    Place speedUp = inside.right(SPEED_UP_WIDTH).middle(SPEED_UP_WIDTH, TIMER_HEIGHT + 20);
    // The shift comes before the three buttons are made, so that they all get the same place.
    speedUp.area.x += 8;
    speedUp.area.y -= 2;
    pointer->button = PointerLayout::mainButton(*pointer, speedUp, _("Free"));
    addCrystalButton(*pointer, speedUp);

    // The symbol is a child of the pointer, so that it lies in the inner layer, above the button that was made first.
    const auto videoButton = PointerLayout::button(speedUp, "", Palette::violet)->object();
    // Taps on the video button are passed to the main signal, so ItemPointer reports both alike.
    // buttonClickHandler has to be set by now.
    videoButton->component<PointerButtonClickHandler>()->onClick.AddListener(pointer->buttonClickHandler->onClick);
    const auto videoSymbol = speedUp.middle(42, 42).picture(Icons::of(Icon::Video))->object();
    videoSymbol->move(speedUp.area.centre() + Vector2{0, 5});

    Place clock(SceneObject::create("Clock", root), inside.area);
    pointer->timerSprite = clock.left(4, 14).middle(62, 62).picture(Icons::of(Icon::Timer));
    pointer->animatedTimerIcon = animateHourglass(pointer->timerSprite, root);
    // The timer gets no icon of its own, because the hourglass was made above as a separate sprite
    // that can be animated.
    pointer->centeredTimer = CenteredTimer::addTo(clock.inset(0, 2), CenteredTimer::Icon::None);
    // Comes last, because it reads the frame, the timer and the buttons made above.
    addTimerStates(*pointer, videoButton, videoSymbol);
}

// ---- The next item --------------------------------------------------------------------------------------------------

void ProducedItemPointer::layOut(Ref<SceneObject> root)
{
    root->addComponent<ProducedItemPointer>()->layOutBubble();
}

void ProducedItemPointer::layOutBubble()
{
    Place inside = PointerLayout::bubble(*this, 76, 72);
    // The whole frame takes the tap here, in place of a button. ItemPointer::init finds the
    // handler in this field.
    buttonClickHandler = PointerLayout::makeTappable(background);
    manager = object()->addComponent<UTweenManager>();
    node = object()->addComponent<UTweenable>();

    redPointer = Place::within(background).picture(SignArt::redBubble());
    // The picture is larger than its room of 76 x 72: at 88 x 88 it stands out by 6 at the sides
    // and by 8 above and below.
    spriteViewer = inside.middle(88, 88).widget<Widget>("Item")->object()->addComponent<MergeItemSpriteViewer>();
    // A strip of no width lies on the right edge, so the icon is centred on that edge and half of
    // its 54 units hang outside.
    energyRequired = inside.right(0).bottom(16).middle(54, 54).picture(Icons::of(Icon::Energy));

    pointerState = object()->addComponent<StateLayout>();
    pointerState->add(ProducedItemPointerState::Default, {});
    pointerState->add(ProducedItemPointerState::Red, {redPointer});
}

// ---- Cards ----------------------------------------------------------------------------------------------------------

void ObstacleItemPointer::layOut(Ref<SceneObject> root)
{
    const auto pointer = root->addComponent<ObstacleItemPointer>();
    const auto card = PointerLayout::obstacleCard(*pointer, _("Clear"));
    pointer->obstacleItemBase = card.base;
    pointer->buttonTextSource = card.button.button->label;
    // ItemPointer::init gives the sprite in this field this world's picture of energy.
    pointer->energyIcon = card.button.energyIcon;
}

void ToRemoveItemPointer::layOut(Ref<SceneObject> root)
{
    const auto pointer = root->addComponent<ToRemoveItemPointer>();
    Place inside = PointerLayout::bubble(*pointer, 250, 204);
    // The button takes its strip at the bottom first, then the heading and the bar take theirs at
    // the top. Of 204 units these use 76 + 44 + 26 = 146, so at most 58 are left for the timer's
    // 42.
    const auto clear = PointerLayout::priceButton(*pointer, inside.bottom(76, 2), _("Clear"));
    pointer->buttonText = clear.button->label;
    pointer->energyIcon = clear.energyIcon;
    pointer->priceLabel = clear.price;

    Place heading = inside.top(44, 4);
    pointer->iconSprite = heading.left(24, 16).middle(72, 72).picture(Icons::of(Icon::Pickaxe));
    pointer->popUpTitle = heading.label("", {.size = 28});
    pointer->progressBar = inside.top(26).inset(6, 0).bar(Palette::orange);
    pointer->centeredTimer = CenteredTimer::addTo(inside.middle(176, 42));
}

void FeatureLockedPointer::layOut(Ref<SceneObject> root)
{
    const auto pointer = root->addComponent<FeatureLockedPointer>();
    Place inside = PointerLayout::bubble(*pointer, 250, 96);
    pointer->buttonClickHandler = PointerLayout::makeTappable(pointer->background); // A tap puts it away.
    // The lock takes its strip on the left first, so both texts lie beside it. The title then
    // takes the top 38, and the message gets the rest.
    inside.left(70, 6).picture(HudArt::lock(false));
    pointer->buttonLabel =
        inside.top(38).label(_("Locked"), {32, CandyLabel::LabelColor::PopUpHighlightColor})->uilabel();
    pointer->pointerLabel = inside.label(_("Keep playing to unlock!"), {.size = 24})->uilabel();
}

void FactoryPointer::layOut(Ref<SceneObject> root)
{
    const auto pointer = root->addComponent<FactoryPointer>();
    Place inside = PointerLayout::bubble(*pointer, 260, 126);
    // The title and the count start empty, since FactoryPointer::initContent fills them in.
    pointer->popUpTitle = inside.top(40).label("", {.size = 28});
    // Half of the 260 goes to the picture, and the count, aligned left, begins right beside it in
    // the other half.
    const auto picture = inside.left(130).middle(86, 86).widget<Widget>("Item");
    pointer->productIcon = picture->object()->addComponent<MergeItemSpriteViewerManual>();
    pointer->quantity = inside.label("", {44, CandyLabel::LabelColor::PopUpLabelColor, TextAlign::Left});
}

}
