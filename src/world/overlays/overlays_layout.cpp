/*
 * Builds the scene objects of the board overlays: badges, signs, stars, bars, the scaffold and the
 * selection frame. Each layOut puts its widget on the given root, places the sprites around the
 * root's origin and stores them in the widget's fields. The widget's other methods rely on those
 * fields, so layOut has to run before them. What starts hidden here, such as the badges and the
 * button over the stars, waits for its widget to turn it on.
 */
#include "board/view/pointer_button_click_handler.h"
#include "engine/draw/canvas.h"
#include "engine/input/collider.h"
#include "engine/ui/progress_bar.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/place.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/animation_pulse_big_small.h"
#include "shell/widgets/state_layout.h"
#include "world/art/hud/hud_art.h"
#include "world/art/hud/icons.h"
#include "world/art/hud/sign_art.h"
#include "world/overlays/bonus_worker_overlay_widget.h"
#include "world/overlays/building_info_overlay_widget.h"
#include "world/overlays/energy_overlay_widget.h"
#include "world/overlays/level_overlay_widget.h"
#include "world/overlays/phases_overlay_widget.h"
#include "world/overlays/selected_tile_widget.h"
#include "world/overlays/step_wise_overlay_widget.h"
#include "world/overlays/worker_overlay_widget.h"
#include "world/pointers/composite_progress_bar.h"
#include "world/pointers/pointer_layout.h"

namespace quarrytide {

namespace {
// Turns a centre into the corner that Place takes: the centre {0, 150} with sides of 84 gives
// {-42, 108, 84, 84}.
Place overlayPlace(const Ref<SceneObject>& root, Vector2 centre, float width, float height)
{
    return {root, {centre.x - width / 2, centre.y - height / 2, width, height}};
}
}

// ---- Badges ---------------------------------------------------------------------------------------------------------

namespace {
constexpr Vector2 BADGE_PLACE{-56, 14}; // Across from the level badge.

Ref<Sprite> addHiddenBadge(const Ref<SceneObject>& root, unsigned color, Icon symbol)
{
    const auto badge = overlayPlace(root, BADGE_PLACE, 68, 68).picture(HudArt::medallion(color, Icons::of(symbol)));
    // Nothing shows until the widget knows the state of its item and turns the badge on.
    badge->object()->setActive(false);
    return badge;
}

Ref<Sprite> addPulsingGlow(const Ref<Sprite>& badge)
{
    // Laid within the badge, the glow goes on and off with it. At 104 against 68 it sticks out by
    // 18 on each side.
    const auto glow = Place::within(badge).middle(104, 104).picture(StockArt::glow(0xfff0a0));
    glow->object()->addComponent<AnimationPulseBigSmall>()->maxScale = 1.25f;
    return glow;
}

Ref<Sprite> addFloatingSign(const Ref<SceneObject>& root, const Own<Picture>& picture)
{
    constexpr float side = 84;
    const auto sign = overlayPlace(root, {0, 150}, side, side).picture(picture);
    // The touch area is a disc of radius 42, so the corners of the square picture don't take taps.
    sign->object()->addComponent<ShapeCollider>()->shape = Shape::disc({}, side / 2);
    sign->object()->addComponent<Floating>()->height = 6;
    return sign;
}
}

void EnergyOverlayWidget::layOut(Ref<SceneObject> root)
{
    const auto widget = root->addComponent<EnergyOverlayWidget>();
    widget->sprite = addHiddenBadge(root, Palette::blue, Icon::Energy);
    widget->energyAnimation = addPulsingGlow(widget->sprite);
}

void WorkerOverlayWidget::layOut(Ref<SceneObject> root)
{
    const auto widget = root->addComponent<WorkerOverlayWidget>();
    widget->needWorkerItem = addHiddenBadge(root, Palette::blue, Icon::Worker);
    widget->workerItem = addHiddenBadge(root, Palette::green, Icon::Hammer);
    widget->energyAnimation = addPulsingGlow(widget->workerItem);
}

void BuildingInfoOverlayWidget::layOut(Ref<SceneObject> root)
{
    const auto widget = root->addComponent<BuildingInfoOverlayWidget>();
    widget->buildingInfo = addFloatingSign(root, HudArt::attention());
    widget->BonusWorkerInfo =
        addFloatingSign(root, HudArt::medallion(Palette::orange, Icons::of(Icon::TemporaryWorker)));

    // Each state lists the signs that it shows. None lists nothing, so ending on it keeps both
    // signs hidden until another state is set.
    const auto states = widget->cellContentIconState = root->addComponent<StateLayout>();
    states->add(BuildingWidgetIconType::None, {});
    states->add(BuildingWidgetIconType::Attention, {widget->buildingInfo});
    states->add(BuildingWidgetIconType::BonusWorker, {widget->BonusWorkerInfo});
    states->setState(BuildingWidgetIconType::None);
}

void LevelOverlayWidget::layOut(Ref<SceneObject> root)
{
    constexpr int count = 4;
    const auto widget = root->addComponent<LevelOverlayWidget>();
    // Four columns of 50 make a row 200 wide, from -100 to 100. Each star is 56 wide, so
    // neighbours overlap by 6.
    const Place row = overlayPlace(root, {0, -34}, 50 * count, 56);
    for (int i = 0; i < count; ++i) {
        const auto front = row.column(i, count, 0).middle(56, 56).picture(HudArt::star(true));
        // A partly reached level needs this type: updateLevel shows it by setting fillAmount
        // between 0 and 1.
        front->type = Sprite::Type::Filled;
        front->fillAmount = 0;
        // The empty star is laid within the filled one, so it is setDepth that puts it behind.
        widget->stars.push_back({front, Place::within(front).picture(HudArt::star(false))});
    }
    // The button spans the whole row, so a tap on any star reaches the same listener.
    widget->button = PointerLayout::makeTappable(row.widget<Widget>("Button"));
    widget->button->object()->setActive(false);
}

// ---- Bars -----------------------------------------------------------------------------------------------------------

void BonusWorkerOverlayWidget::layOut(Ref<SceneObject> root)
{
    const auto widget = root->addComponent<BonusWorkerOverlayWidget>();
    widget->offsetY = 160;
    const Place bar = overlayPlace(root, {}, 110, 22);
    widget->onePhaseBackGround = bar.picture(SignArt::barTrack(SignArt::Segment::Whole));
    widget->onePhaseMain = bar.picture(SignArt::barFill(SignArt::Segment::Whole, 0x3cc4f0));
    // The progress bar below sits on the very sprite that it fills, and a partial share shows only
    // on a Filled one.
    widget->onePhaseMain->type = Sprite::Type::Filled;
    widget->progressBar = widget->onePhaseMain->object()->addComponent<ProgressBar>();
    widget->progressBar->foreground = widget->onePhaseMain;
    widget->tween = root->addComponent<UTweenManager>();
}

void PhasesOverlayWidget::layOut(Ref<SceneObject> root)
{
    const auto widget = root->addComponent<PhasesOverlayWidget>();
    const Place bar = overlayPlace(root, {-12, -26}, 108, 22);
    widget->onePhaseBackGround = bar.picture(SignArt::barTrack(SignArt::Segment::Whole));
    widget->onePhaseMain = bar.picture(SignArt::barFill(SignArt::Segment::Whole));
    // Both kinds of bar share this place. With more than one phase, updateContent turns the single
    // bar off and leaves this one.
    widget->compositeProgressBar = CompositeProgressBar::addTo(bar);
    widget->tween = root->addComponent<UTweenManager>();
}

// ---- On the ground --------------------------------------------------------------------------------------------------

void StepWiseOverlayWidget::layOut(Ref<SceneObject> root)
{
    const auto widget = root->addComponent<StepWiseOverlayWidget>();
    // A box 420 wide, centred on the root and reaching from height - 120 to height + 180. The
    // platform and all storeys use the same box, so their pictures line up when moved by
    // STOREY_HEIGHT.
    const auto atHeight = [root](float height) { return Place(root, {-210, height - 120, 420, 300}); };
    widget->extraYOffset = 8;
    widget->platform = atHeight(0).picture(SignArt::scaffoldPlatform());
    for (int storey = 0; storey < 4; ++storey) {
        const Place place = atHeight(static_cast<float>(storey) * SignArt::STOREY_HEIGHT);
        // The list begins at the top, since the scaffold comes down from there.
        widget->floors.insert(widget->floors.begin(),
            {place.picture(SignArt::scaffoldWalls(true)), place.picture(SignArt::scaffoldWalls(false))});
    }
}

namespace {
// Its size is that of a footprint seen from above. It draws that footprint on the ground, from the base cell on, with
// an upright picture: a slanted one would have to be painted anew for each colour of the pulse.
class FootprintSprite final : public Sprite {
    void draw(Canvas& canvas, const Transform2& toPixels, const Color& finalColor) override
    {
        // SelectedTileWidget sets both sides to whole multiples of the cell side, so 286 by 143
        // gives x = 2 and y = 1.
        const int x = width / SelectedTileWidget::SELECTED_TILE_SIZE,
                  y = height / SelectedTileWidget::SELECTED_TILE_SIZE;
        const Own<Picture> frame = SignArt::footprintFrame(x, y);
        // The middle of the footprint, counted from that of the base cell: 1 by 1 gives {0, 0}, 2
        // by 1 gives {50, 28.85} and 2 by 2 gives {0, 57.7}.
        const Vector2 middle{static_cast<float>(x - y) * 50, static_cast<float>(x + y - 2) * 28.85f};
        const Vector2 corner = middle - frame->size() / 2;
        // The rectangle takes the picture's own size. The sprite's width and height only choose
        // the footprint.
        canvas.draw(*frame, {corner.x, corner.y, frame->size().x, frame->size().y}, toPixels, {.color = finalColor});
    }
};
}

void SelectedTileWidget::layOut(Ref<SceneObject> root)
{
    const auto widget = root->addComponent<SelectedTileWidget>();
    widget->sprite = overlayPlace(root, {}, SELECTED_TILE_SIZE, SELECTED_TILE_SIZE).widget<FootprintSprite>("Frame");
    // The pulse changes the colour through this node, so it sits on the frame's object and not on
    // the root.
    widget->node = widget->sprite->object()->addComponent<UTweenable>();
    widget->tween = widget->sprite->object()->addComponent<UTweenManager>();
}

}
