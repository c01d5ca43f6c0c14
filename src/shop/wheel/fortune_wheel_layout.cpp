/*
 * Builds the pop-up of the wheel and its button on the HUD, and fills the fields that their
 * classes work with. In the pop-up, the wheel and the won prize share the stage on the left, while
 * the spin buttons and the claim button share a place on the right. Two state layouts choose among
 * them: the outer one switches between wheel and prize, the inner one picks the spin buttons on
 * offer. All of it must be in place before the pop-up is updated or its buttons get listeners.
 */
#include "economy/rewards/currency_prizes_viewer.h"
#include "engine/input/collider.h"
#include "runtime/subjects/scene_context.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/layouts/showcase.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/state_layout.h"
#include "shop/wheel/daily_wheel_auto_update.h"
#include "shop/wheel/fortune_wheel_category.h"
#include "shop/wheel/fortune_wheel_pop_up.h"
#include "shop/wheel/wheel.h"
#include "tutorials/widgets/lockable_button.h"
#include "world/art/hud/hud_art.h"
#include "world/art/hud/icons.h"
#include "world/art/hud/wheel_art.h"
#include "world/board_view/merge_item_sprite_viewer.h"
#include "world/feedback/animated_icon.h"
#include "world/hud/hud_pieces.h"

#include <cmath>
#include <numbers>

namespace quarrytide {

namespace {
constexpr auto whiteWithEdge = CandyLabel::LabelColor::SceneLabelColor;

// Serves the small prizes on the disc as well as the large one that was won; amountHeight scales
// the number with them. The three pictures lie on top of each other, and FortuneWheelCategory
// decides which is seen.
Ref<FortuneWheelCategory> addWheelPrize(const Place& place, const std::string& name, float amountHeight)
{
    const auto root = place.widget<Widget>(name);
    const auto prize = root->object()->addComponent<FortuneWheelCategory>();
    prize->tweenable = root->object()->addComponent<UTweenable>();

    Place inside = Place::within(root);
    // The strip for the amount is taken first, because the square below gets its side from the
    // height of the area that is left.
    const Place amount = inside.bottom(amountHeight, -0.2f * amountHeight);
    const Place square = inside.middle(inside.area.height, inside.area.height);
    const auto viewer = square.widget<Widget>("Item");
    prize->itemSprite = viewer->object()->addComponent<MergeItemSpriteViewer>();
    prize->itemSprite->sprite = Place::within(viewer).widget<Sprite>("Picture");
    prize->crystalSprite = square.picture(Icons::of(Icon::Crystals))->object();
    prize->coinsSprite = square.picture(Icons::of(Icon::Banknotes))->object();
    prize->amountLabel = amount.label("", {.size = 0.85f * amountHeight, .color = whiteWithEdge});
    return prize;
}

// Each prize stands upright when its sector is under the pointer, at the top.
void addWheelSectors(Wheel& wheel, const Ref<SceneObject>& disc)
{
    constexpr float fromCentre = 222;
    for (int sector = 0; sector < Wheel::SECTORS; ++sector) {
        // The angle is negated, and the same value places and turns the prize, so its top points
        // away from the centre. For a sector centre of 90, degrees is -90, the sine is -1 and the
        // cosine 0, which puts the prize at {222, 0}, to the right, turned by -90. A centre of 0
        // gives {0, 222}, straight up and unturned.
        const float degrees = -Wheel::getSectorCenter(sector), radians = degrees * std::numbers::pi_v<float> / 180;
        const Vector2 centre{-fromCentre * std::sin(radians), fromCentre * std::cos(radians)};
        const auto prize =
            addWheelPrize(HudPieces::at(disc, centre, {130, 160}), "Sector" + std::to_string(sector), 50);
        prize->tweenable->setRotation(degrees);
        // The position in this list is the sector's number. The pop-up counts along it to find
        // each reward, so the order must stay that of the loop.
        wheel.fortuneWheelCategories.push_back(prize);
    }
}

Ref<Wheel> addWheel(const Place& place, const Ref<UTweenManager>& tween)
{
    const auto root = place.widget<Widget>("Wheel");
    // The wheel itself can be clicked too, and the route takes that as a wish for the free spin.
    root->object()->addComponent<BoxCollider>();
    root->sizesCollider = true;
    const auto wheel = root->object()->addComponent<Wheel>();
    wheel->tween = tween;
    wheel->spinnerSound = "SoundWheelTick";
    wheel->categorySelectSound = "SoundWheelWin";

    const Place inside = Place::within(root);
    const auto disc = inside.middle(WheelArt::DISC, WheelArt::DISC).picture(WheelArt::disc());
    disc->object()->setName("Disc");
    // The tweenable sits on the disc, and the prizes are added as the disc's children, so they
    // turn along with it. Rim, hub and pointer hang on the root and stay still.
    wheel->wheelBackground = disc->object()->addComponent<UTweenable>();
    addWheelSectors(*wheel, disc->object());
    inside.middle(WheelArt::RIM, WheelArt::RIM).picture(WheelArt::rim());

    const auto hub = inside.middle(170, 170).picture(HudArt::medallion(Palette::red, Icons::of(Icon::Experience)));
    wheel->spinnerButton = HudPieces::makeButton(hub);

    // The pointer hangs from its pivot, so that a peg which passes to the left turns it the other way round.
    const auto pivot = HudPieces::at(root->object(), {0, WheelArt::RIM / 2 - 16}, {90, 200}).widget<Widget>("Pointer");
    const auto mirror = SceneObject::create("Mirror", root->object());
    // Under a negative x scale, a turn of 20 degrees is seen as one of -20. The pivot lies at x =
    // 0, so the mirror leaves its place unchanged.
    mirror->setLocalScale({-1, 1, 1});
    pivot->object()->setParent(mirror);
    Place::within(pivot).picture(WheelArt::pointer());
    wheel->spinner = pivot->object()->addComponent<UTweenable>();
    return wheel;
}

// All three buttons are made in the same place. The state layout then decides which are visible
// and moves them apart where two are offered.
void addSpinButtons(FortuneWheelPopUp& popUp, const Place& place)
{
    using enum FortuneWheelButtonsLayout;
    const auto root = place.widget<Widget>("Buttons");
    const Place single = Place::within(root).middle(place.area.width, 124);
    popUp.freeSpin = single.button(_("Spin"), {.size = 56});
    popUp.freeSpin->object()->addComponent<Beckoning>();
    popUp.videoSpin = single.videoButton(_("Spin"));
    popUp.videoSpin->object()->setName("VideoSpin");
    popUp.crystalsSpin = single.crystalsButton();
    // The star is a child of the crystals button, so it moves and hides with it. Its "x2" has to
    // agree with getX2Reward.
    const auto twice = HudPieces::at(popUp.crystalsSpin->object(), {place.area.width / 2 - 26, 44}, {96, 96});
    Place::within(twice.picture(HudArt::levelStar())).inset(22).label("x2", {.size = 40, .color = whiteWithEdge});

    // The buttons are 124 high and their centres end up 148 apart, which leaves a gap of 24.
    const auto upper = [](const auto& button) { return StateLayoutNode(button).at({0, 74}); };
    const auto lower = [](const auto& button) { return StateLayoutNode(button).at({0, -74}); };
    const auto alone = [](const auto& button) { return StateLayoutNode(button).at({0, 0}); };
    popUp.buttonsLayout = root->object()->addComponent<StateLayout>();
    popUp.buttonsLayout->add(FreeSpin, {popUp.freeSpin});
    popUp.buttonsLayout->add(VideoAndCrystals, {upper(popUp.crystalsSpin), lower(popUp.videoSpin)});
    // The crystals button stands at 74 in the pair and at 0 here. Each state names the position
    // again, since otherwise the button would keep the one from the state before. The free button
    // has one state and needs none.
    popUp.buttonsLayout->add(Crystals, {alone(popUp.crystalsSpin)});
    popUp.buttonsLayout->add(Video, {alone(popUp.videoSpin)});
    popUp.buttonsLayout->add(NoSpins, {});
}

// Answers the root of the prize's showcase, so that the outer layout can switch background, shine
// and prize as one.
Ref<SceneObject> addWonPrize(FortuneWheelPopUp& popUp, const Place& place)
{
    const auto root = place.widget<Widget>("Won");
    const Place inside = Showcase::violet.addTo(Place::within(root));
    inside.middle(680, 680).shine();
    popUp.rewardItem = addWheelPrize(inside.middle(380, 420), "Prize", 120);
    return root->object();
}
}

void FortuneWheelPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1340, 940}, _("Wheel of Fortune"), Palette::violet);
    const auto popUp = root->addComponent<FortuneWheelPopUp>();
    Place side = frame.inside;
    // The stage is cut from the left first; what remains of side becomes the plate. From that
    // plate the gift and the title are cut off the top in turn, and the buttons get the rest.
    const Place stage = side.left(WheelArt::RIM + 20, 30);
    popUp->fortuneWheel =
        addWheel(stage.middle(WheelArt::RIM, WheelArt::RIM), root->getOrAddComponent<UTweenManager>());
    const auto won = addWonPrize(*popUp, stage);

    side = side.plate();
    side.top(190).middle(170, 170).picture(Icons::of(Icon::Gift))->object()->addComponent<Floating>();
    popUp->popupTitle =
        side.top(220, 30).inset(12, 4).label("", {.size = 44, .color = CandyLabel::LabelColor::PopUpHighlightColor});
    addSpinButtons(*popUp, side.inset(24, 0));
    // It takes the same area as the spin buttons, which is fine because no state of the outer
    // layout shows both.
    popUp->getReward = side.inset(24, 0).middle(side.area.width - 48, 124).button(_("Claim"), {.size = 56});
    // The viewer belongs to neither state, so a switch between wheel and prize doesn't touch it.
    popUp->prizesViewer = CurrencyPrizesViewer::addTo(stage.middle(300, 220));

    popUp->fortuneWheelPopUpStyle = root->addComponent<StateLayout>();
    // The inner layout is listed as one element. Hiding it hides whatever spin button is chosen,
    // and that choice is made separately through setState.
    popUp->fortuneWheelPopUpStyle->add(FortuneWheelStyles::WheelLayout, {popUp->fortuneWheel, popUp->buttonsLayout});
    popUp->fortuneWheelPopUpStyle->add(FortuneWheelStyles::ClaimReward, {won, popUp->getReward});
}

Ref<DailyWheelAutoUpdate> DailyWheelAutoUpdate::addTo(const Ref<SceneObject>& hud)
{
    const auto widget = HudPieces::addWidget(hud, HudPlace::DailyWheel);
    const auto counter = widget->addComponent<DailyWheelAutoUpdate>();
    const auto face =
        HudPieces::at(widget, {}, {124, 124}).picture(HudArt::medallion(Palette::violet, Icons::of(Icon::Wheel)));
    counter->animatedIcon = AnimatedIcon::addTo(widget, 42, 42);
    counter->button = HudPieces::makeButton(face, widget);
    // Both the wait for the player's level and the route planned by a click are tied to this
    // context, so it must be set before onGameStart runs.
    counter->context = widget->addComponent<RootSubjectContext>();

    // The lock is kept as the LockableContent that the button asks. It is given the face to paint
    // and the padlock to show while locked.
    const auto lock = widget->addComponent<LockableButton>();
    lock->paintableSprites = {face};
    lock->activeInLockedState = {
        HudPieces::at(face->object(), {38, 36}, {54, 54}).picture(Icons::of(Icon::Locked))->object()};
    counter->lockableFortuneWheel = lock;
    return counter;
}

}
