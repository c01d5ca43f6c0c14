/*
 * Builds the scene objects behind the tutorials' arrows, hands, mask, skip button and message
 * bubbles. TutorialPrefabs::layOut() registers a layout function under a name for each widget and
 * keeps a template of that name. The widgets' layOut functions add components to the root they are
 * given and wire them together through the fields of the main component. TutorialGirl::addTo()
 * works differently: it builds its bubble at once, cuts an area into pieces for the parts, and
 * then ties each part to the sides of the bubble.
 */
#include "data/translations/translation.h"
#include "engine/input/collider.h"
#include "engine/input/pointer_listener.h"
#include "engine/ui/button.h"
#include "engine/ui/dim_mask.h"
#include "runtime/subjects/scene_context.h"
#include "shell/layouts/place.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "tutorials/widgets/illustrated_label.h"
#include "tutorials/widgets/iso_tutorial_arrow.h"
#include "tutorials/widgets/iso_tutorial_pointer_hand.h"
#include "tutorials/widgets/mask_overlay.h"
#include "tutorials/widgets/tutorial_arrow.h"
#include "tutorials/widgets/tutorial_girl.h"
#include "tutorials/widgets/tutorial_pointer_hand.h"
#include "tutorials/widgets/tutorial_prefabs.h"
#include "world/art/hud/sign_art.h"
#include "world/board_view/iso_2d_tile.h"
#include "world/iso/iso_transform.h"

namespace quarrytide {

namespace {
// T must have a TEMPLATE name and a static layOut() that takes the root. The returned template
// carries the same name under which the function was registered, so the two cannot drift apart.
template <class T>
Template tutorialTemplate()
{
    Template::add(T::TEMPLATE, &T::layOut);
    return {T::TEMPLATE};
}

Ref<Sprite> addArrowSprite(const Ref<SceneObject>& parent)
{
    const auto sprite = SceneObject::create("Arrow", parent)->addComponent<Sprite>();
    sprite->picture = SignArt::arrow();
    sprite->pivot = Pivot::Bottom;
    return sprite;
}

constexpr int HAND_DEPTH = 20000; // Above the items that a hint has lifted.

Ref<IsoTransform> addIsoTransform(const Ref<SceneObject>& root)
{
    const auto transform = root->addComponent<IsoTransform>();
    // Both callers give their widget a fixed depth, so the transform must not pick one from the
    // position on the board.
    transform->disableAutoDepth = true;
    return transform;
}

constexpr auto SKIP_BUTTON_TEMPLATE = "TutorialSkipButton";

// The button itself has no look. The tutorial stretches it over its mask, and a line tells what a tap does.
void layOutSkipButton(Ref<SceneObject> root)
{
    root->addComponent<Widget>()->depth = -1; // It lies on the mask, and below the messages and their buttons.
    root->addComponent<BoxCollider>();
    // A scale of 1 keeps the stretched area and its line at their size while a finger is down.
    root->addComponent<Button>()->pressedScale = 1;
    root->addComponent<GGButton>();
    const auto look = TextLook{.size = 40, .color = CandyLabel::LabelColor::SceneLabelColor};
    Place(root, UiScreen::safe()).bottom(100).middle(800, 60).label(_("Tap to skip"), look);
}
}

Own<TutorialPrefabs> TutorialPrefabs::layOut()
{
    Template::add(SKIP_BUTTON_TEMPLATE, &layOutSkipButton);
    const auto prefabs = make<TutorialPrefabs>(TutorialPrefabs{
        .tutorialPointerHandPrefab = tutorialTemplate<TutorialPointerHand>(),
        .isoTutorialPointerHandPrefab = tutorialTemplate<IsoTutorialPointerHand>(),
        .overlayMaskUI = tutorialTemplate<MaskOverlay>(),
        .skipButtonOverlay = Template(SKIP_BUTTON_TEMPLATE),
        .isoTutorialArrow = tutorialTemplate<IsoTutorialArrow>(),
        .uiTutorialArrow = tutorialTemplate<TutorialArrow>(),
    });
    // The braces above leave tutorialStorages out, so the map is still empty when this call
    // begins.
    prefabs->addStorages();
    return prefabs;
}

// ---- Arrows and hands -----------------------------------------------------------------------------------------------

void TutorialArrow::layOut(Ref<SceneObject> root)
{
    // The turn and the movement have a node each. The sprite hangs below the turned node, so its
    // own movement follows the direction in which the arrow points, and neither tween overwrites
    // the other.
    root->addComponent<Widget>();
    const auto turning = SceneObject::create("Rotate", root);
    turning->addComponent<Widget>()->anchors.fill(root);

    const auto arrow = root->addComponent<TutorialArrow>();
    arrow->tween = root->addComponent<UTweenManager>();
    arrow->rotate = turning->addComponent<UTweenable>();
    arrow->arrowSprite = addArrowSprite(turning);
    arrow->move = arrow->arrowSprite->object()->addComponent<UTweenable>();
}

void IsoTutorialArrow::layOut(Ref<SceneObject> object)
{
    const auto arrow = object->addComponent<IsoTutorialArrow>();
    arrow->root = object->addComponent<Widget>();
    arrow->root->depth = ARROW_DEPTH;
    arrow->isoTransform = addIsoTransform(object);
    arrow->tile = object->addComponent<Iso2dTile>();
    arrow->rootContext = object->addComponent<RootSubjectContext>();
    arrow->tween = object->addComponent<UTweenManager>();
    arrow->node = object->addComponent<UTweenable>();
    arrow->icon = addArrowSprite(object);
    arrow->icon->object()->move({0, 100});
    // The sprite has a tweenable of its own, so it can move while the root keeps its place on the
    // board.
    arrow->spriteNode = arrow->icon->object()->addComponent<UTweenable>();
}

void SlidingHand::layOutHand()
{
    root = object()->addComponent<Widget>();
    root->depth = HAND_DEPTH;
    node = object()->addComponent<UTweenable>();
    tween = object()->addComponent<UTweenManager>();
    // The picture spans -34 to 116 across and -128 to 22 upward. The object's origin therefore
    // lies in its upper left part, and that is the point which TutorialPointerHand::slide() brings
    // to the two ends of the drag.
    icon = Place(object(), {-34, -128, 150, 150}).picture(SignArt::hand());
}

void TutorialPointerHand::layOut(Ref<SceneObject> root)
{
    root->addComponent<TutorialPointerHand>()->layOutHand();
}

void IsoTutorialPointerHand::layOut(Ref<SceneObject> root)
{
    const auto hand = root->addComponent<IsoTutorialPointerHand>();
    // This fills the fields that both kinds of hand share. What follows is needed only on the
    // board.
    hand->layOutHand();
    hand->isoTransform = addIsoTransform(root);
    hand->tile = root->addComponent<Iso2dTile>();
}

// ---- The mask -------------------------------------------------------------------------------------------------------

namespace {
// Covers the mask except for its window, so that the player can still play there.
class AroundWindowCollider final : public BoxCollider {
public:
    // Null, or a size of zero on either axis, means that there is no window, and then the whole
    // area takes taps.
    Ref<BoxCollider> window;

private:
    bool coversLocal(Vector2 point) const override
    {
        const bool inside = std::abs(point.x) <= size.x / 2 && std::abs(point.y) <= size.y / 2;
        const bool hasWindow = window && window->size.x > 0 && window->size.y > 0;
        // The tests above count from the collider's middle, so the offset is added back before the
        // point goes to the world, where the window's collider can judge it.
        return inside && !(hasWindow && window->covers(object()->toWorld(point + offset)));
    }
};

// Sits on the mask's root and on the click eater alike, so a tap on either ends in the same
// onClick().
class MaskClickArea final : public Component, public PointerListener {
public:
    Ref<MaskOverlay> mask;

    void clicked() override { mask->onClick(); }
};
}

void MaskOverlay::layOut(Ref<SceneObject> root)
{
    // The dimmed picture and both colliders share this size, so that taps are caught wherever the
    // screen is dark.
    constexpr Vector2 size{4000, 2000};
    const auto mask = root->addComponent<MaskOverlay>();
    mask->maskRenderer = root->addComponent<DimMask>();
    mask->maskRenderer->setSize(static_cast<int>(size.x), static_cast<int>(size.y));
    mask->maskRenderer->color = Color::hex(0x0b1630);
    mask->maskRenderer->alpha = 0.42f;
    mask->maskTexture = SignArt::spotlight();
    mask->tween = root->addComponent<UTweenManager>();
    mask->node = root->addComponent<UTweenable>();

    mask->maskWidget = Place(root, {}).widget<Widget>("Window");
    mask->maskWidgetCollider = mask->maskWidget->object()->addComponent<BoxCollider>();
    // With an empty size the window does not count yet, and the mask has no hole for taps until
    // the collider gets a size.
    mask->maskWidgetCollider->size = {};

    const auto around = root->addComponent<AroundWindowCollider>();
    around->size = size;
    around->window = mask->maskWidgetCollider;
    root->addComponent<MaskClickArea>()->mask = mask;

    // Unlike the root's collider, this one has no hole. While it is active it takes taps inside
    // the window too, and it starts switched off.
    mask->clickEater = SceneObject::create("ClickEater", root);
    mask->clickEater->addComponent<BoxCollider>()->size = size;
    mask->clickEater->addComponent<MaskClickArea>()->mask = mask;
    mask->clickEater->setActive(false);
}

// ---- Messages -------------------------------------------------------------------------------------------------------

namespace {
constexpr unsigned BUBBLE_COLOR = 0x33336e; // Dark, for white words with pink highlights.

struct BubbleForm {
    Vector2 size;
    float speaker, words; // The side of the speaker's picture, and the font size.
    float below, above; // From the frame's edges to the words.
    Vector2 button;
};
// The words get a height of 250 - 42 - 32 = 176 here, and 152 - 42 - 32 = 78 in the strip.
constexpr BubbleForm BUBBLE{{1310, 250}, 250, 42, 42, 32, {280, 100}};
constexpr BubbleForm STRIP{{1400, 152}, 122, 38, 42, 32, {280, 84}};
constexpr int FROM_WORDS_TO_RIM = 32; // Above and below together, in a bubble that has grown.

Rect areaOfBubble(TutorialGirl::Position position, Vector2 size)
{
    constexpr float edgeRoom = 290, stripsUpperRim = 28; // The strip hangs from the top, and shows no rim there.
    Place screen({}, UiScreen::safe());
    if (position == TutorialGirl::Position::Strip) {
        screen.area = UiScreen::whole();
        // The area now ends 28 above the screen, so 124 of the strip's 152 units can be seen.
        screen.area.height += stripsUpperRim;
        screen = screen.top(size.y);
    }
    // A bubble 250 high sits in the middle of a band of 310, which leaves 30 free above it. At the
    // bottom the band is 290 and leaves 20. Position::Middle passes both lines and uses the whole
    // safe area.
    if (position == TutorialGirl::Position::Top) screen = screen.top(edgeRoom + 20);
    if (position == TutorialGirl::Position::Bottom) screen = screen.bottom(edgeRoom);
    return screen.middle(size.x, size.y).area;
}

// The side that stays where it is when a bubble grows with its words.
Pivot pivotOfBubble(TutorialGirl::Position position)
{
    using enum TutorialGirl::Position;
    return position == Bottom ? Pivot::Bottom : position == Middle ? Pivot::Center : Pivot::Top;
}

// Each number is a share of the bubble's width or height, from 0 at the left or bottom to 1 at the
// right or top. {0, 1} stretches a part with the bubble, while equal numbers for two opposite
// sides keep its size.
struct Followed {
    float left, right, bottom = 0, top = 1;
};

// A bubble grows with its words, and a tutorial may fit it beside a button. Each side of a part keeps its distance to
// one side of the bubble, or to its middle.
void followBubble(Widget& part, const Widget& bubble, const Followed& side)
{
    const Rect whole = bubble.rect(), own = part.rect();
    // The part's lower left corner, counted from the bubble's. The part's local position must be
    // in the bubble's own space for this to hold.
    const Vector2 corner = Vector2(part.object()->localPosition()) + Vector2{own.x - whole.x, own.y - whole.y};
    // The card of a large bubble starts at 137.5 and is 1172.5 wide. With sides {0, 1} its left
    // offset is 137.5, and its right one is 137.5 + 1172.5 - 1310 = 0.
    part.anchors.left.set(bubble.object(), side.left, corner.x - side.left * whole.width);
    part.anchors.right.set(bubble.object(), side.right, corner.x + own.width - side.right * whole.width);
    part.anchors.bottom.set(bubble.object(), side.bottom, corner.y - side.bottom * whole.height);
    part.anchors.top.set(bubble.object(), side.top, corner.y + own.height - side.top * whole.height);
    // The bubble changes its height later, so a single update now would leave the parts behind.
    part.anchors.update = Anchors::Update::EveryFrame;
}
}

Ref<TutorialGirl> TutorialGirl::addTo(
    Ref<SceneObject> parent, const Own<Picture>& hero, Controls controls, Position position)
{
    const BubbleForm& form = position == Position::Strip ? STRIP : BUBBLE;
    const auto bubble = SceneObject::create("Message", parent)->addComponent<Widget>();
    bubble->pivot = pivotOfBubble(position);
    bubble->fit(areaOfBubble(position, form.size));
    const auto girl = bubble->object()->addComponent<TutorialGirl>();

    Place card = Place::within(bubble);
    // The speaker is cut from a copy, so the card keeps its full width until the next line takes
    // 137.5 off it. The picture is 250 wide and thus overlaps the frame by 112.5.
    const Place speaker = Place(card).left(form.speaker).bottom(form.speaker);
    card.left(form.speaker * 0.55f);
    followBubble(*card.picture(StockArt::frame(BUBBLE_COLOR)), *bubble, {0, 1});
    girl->heroSprite = speaker.picture(hero);
    followBubble(*girl->heroSprite, *bubble, {0, 0});

    Place inside = card.inset(52, 0); // No more, since a bubble beside a button may be half as high.
    inside.bottom(form.below);
    inside.top(form.above);
    // The words start at 137.5 + 52 + 62.5 = 252, just clear of the speaker's 250.
    inside.left(form.speaker * 0.25f);
    if (controls == Controls::ContinueButton) {
        // The button takes its piece before the label is made, since the label fills whatever is
        // left.
        const Place place = inside.right(form.button.x, 16).middle(form.button.x, form.button.y);
        girl->continueButton = place.button(_("Continue"), {.size = 38});
        followBubble(*girl->continueButton->background, *bubble, {1, 1, 0.5f, 0.5f});
    }
    girl->label = inside.widget<IllustratedLabel>("Label");
    girl->label->setFontSize(static_cast<int>(form.words));
    followBubble(*girl->label, *bubble, {0, 1});

    girl->canGrow = position != Position::Strip;
    girl->leastHeight = bubble->height;
    // What a bubble needs besides its words: 250 - 176 + 32 = 106 in the large form. It must be
    // measured here, while bubble and label still have the heights of the form.
    girl->heightAroundWords = bubble->height - girl->label->height + FROM_WORDS_TO_RIM;
    return girl;
}

}
