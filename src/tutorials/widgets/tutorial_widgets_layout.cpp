#include "data/translations/translation.h"
#include "engine/input/collider.h"
#include "engine/input/pointer_listener.h"
#include "engine/ui/dim_mask.h"
#include "runtime/subjects/scene_context.h"
#include "shell/layouts/place.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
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
    transform->disableAutoDepth = true;
    return transform;
}
}

Own<TutorialPrefabs> TutorialPrefabs::layOut()
{
    return make<TutorialPrefabs>(TutorialPrefabs{
        .tutorialPointerHandPrefab = tutorialTemplate<TutorialPointerHand>(),
        .isoTutorialPointerHandPrefab = tutorialTemplate<IsoTutorialPointerHand>(),
        .overlayMaskUI = tutorialTemplate<MaskOverlay>(),
        .isoTutorialArrow = tutorialTemplate<IsoTutorialArrow>(),
        .uiTutorialArrow = tutorialTemplate<TutorialArrow>(),
    });
}

// ---- Arrows and hands -----------------------------------------------------------------------------------------------

void TutorialArrow::layOut(Ref<SceneObject> root)
{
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
    arrow->spriteNode = arrow->icon->object()->addComponent<UTweenable>();
}

void SlidingHand::layOutHand()
{
    root = object()->addComponent<Widget>();
    root->depth = HAND_DEPTH;
    node = object()->addComponent<UTweenable>();
    tween = object()->addComponent<UTweenManager>();
    icon = Place(object(), {-34, -128, 150, 150}).picture(SignArt::hand());
}

void TutorialPointerHand::layOut(Ref<SceneObject> root)
{
    root->addComponent<TutorialPointerHand>()->layOutHand();
}

void IsoTutorialPointerHand::layOut(Ref<SceneObject> root)
{
    const auto hand = root->addComponent<IsoTutorialPointerHand>();
    hand->layOutHand();
    hand->isoTransform = addIsoTransform(root);
    hand->tile = root->addComponent<Iso2dTile>();
}

// ---- The mask -------------------------------------------------------------------------------------------------------

namespace {
// Covers the mask except for its window, so that the player can still play there.
class AroundWindowCollider final : public BoxCollider {
public:
    Ref<BoxCollider> window;

private:
    bool coversLocal(Vector2 point) const override
    {
        const bool inside = std::abs(point.x) <= size.x / 2 && std::abs(point.y) <= size.y / 2;
        const bool hasWindow = window && window->size.x > 0 && window->size.y > 0;
        return inside && !(hasWindow && window->covers(object()->toWorld(point + offset)));
    }
};

class MaskClickArea final : public Component, public PointerListener {
public:
    Ref<MaskOverlay> mask;

    void clicked() override { mask->onClick(); }
};
}

void MaskOverlay::layOut(Ref<SceneObject> root)
{
    constexpr Vector2 size{4000, 2000};
    const auto mask = root->addComponent<MaskOverlay>();
    mask->maskRenderer = root->addComponent<DimMask>();
    mask->maskRenderer->setSize(static_cast<int>(size.x), static_cast<int>(size.y));
    mask->maskRenderer->color = Color::hex(0x0b1630);
    mask->maskRenderer->alpha = 0.55f;
    mask->maskTexture = SignArt::spotlight();
    mask->tween = root->addComponent<UTweenManager>();
    mask->node = root->addComponent<UTweenable>();

    mask->maskWidget = Place(root, {}).widget<Widget>("Window");
    mask->maskWidgetCollider = mask->maskWidget->object()->addComponent<BoxCollider>();
    mask->maskWidgetCollider->size = {};

    const auto around = root->addComponent<AroundWindowCollider>();
    around->size = size;
    around->window = mask->maskWidgetCollider;
    root->addComponent<MaskClickArea>()->mask = mask;

    mask->clickEater = SceneObject::create("ClickEater", root);
    mask->clickEater->addComponent<BoxCollider>()->size = size;
    mask->clickEater->addComponent<MaskClickArea>()->mask = mask;
    mask->clickEater->setActive(false);
}

// ---- Messages -------------------------------------------------------------------------------------------------------

Ref<TutorialGirl> TutorialGirl::addTo(
    Ref<SceneObject> parent, const LayoutText& text, const Own<Picture>& hero, Controls controls)
{
    const auto bubble = Place(parent, UiScreen::safe()).bottom(290).middle(1040, 230).widget<Widget>("Message");
    const auto girl = bubble->object()->addComponent<TutorialGirl>();

    Place card = Place::within(bubble);
    const Place portrait = card.left(150).middle(290, 290);
    Place inside = Place::within(card.picture(StockArt::frame())).inset(44, 40);
    girl->heroSprite = portrait.picture(hero);
    if (controls == Controls::ContinueButton)
        girl->continueButton = inside.right(210, 16).middle(210, 96).button(_("Continue"), {.size = 36});
    girl->label = inside.label(text, {.size = 40})->uilabel();
    return girl;
}

}
