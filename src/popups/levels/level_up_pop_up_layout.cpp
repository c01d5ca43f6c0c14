/*
 * Lays out the level-up window: a ribbon at the top, the star with the new level in the middle, a
 * tray of rewards and the hint to tap below it. The strips are cut from the holder's area first
 * and the star gets what is left. The fields set here are the ones that init() and the closing
 * animation work with, so each of them has to be filled.
 */
#include "economy/rewards/currency_prizes_viewer.h"
#include "engine/ui/panel.h"
#include "engine/ui/particles.h"
#include "popups/levels/level_up_pop_up.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/scenes/pop_up_holder.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "world/art/hud/hud_art.h"

namespace quarrytide {

namespace {
constexpr auto onDimmedScene = CandyLabel::LabelColor::SceneLabelColor;

void addSparkles(const Place& place)
{
    const auto sparkles = place.widget<Particles>("Sparkles");
    sparkles->picture = HudArt::sparkle();
    // After the burst of 36 has faded, 9 a second living 1.6 seconds each keep about 14 in sight.
    sparkles->burst = 36;
    sparkles->perSecond = 9;
    sparkles->lifetime = 1.6f;
    sparkles->size = 64;
    sparkles->speed = 380;
    sparkles->gravity = 220;
}

Ref<CandyLabel> addLevelStar(const Place& place)
{
    place.middle(860, 860).shine();
    addSparkles(place.middle(120, 120));
    const auto star = place.middle(330, 330).picture(HudArt::levelStar());
    star->object()->addComponent<Floating>();
    // The number is laid within the star's picture, so that it floats along with it.
    const auto number = Place::within(star).middle(190, 170).label("", {.size = 130, .color = onDimmedScene});
    number->object()->setName("NewLevel");
    number->object()->move({0, -6});
    return number;
}
}

// Nothing here takes a tap, so every tap reaches the dimming behind it.
void LevelUpPopUp::layOut(Ref<SceneObject> root)
{
    const auto holder = PopUpFrame::addHolder(root, {900, 850});
    holder->forceFadeIn = true;
    const auto popUp = root->addComponent<LevelUpPopUp>();
    // Looked up and not added, so the root must carry a tween manager by now.
    popUp->tween = root->component<UTweenManager>();

    Place inside = Place::within(holder->widget);
    const Place title = inside.top(124);
    const Place hint = inside.bottom(64, 12);
    const Place rewards = inside.bottom(320);
    // Of the height of 850, the cuts of 124, 64 + 12 and 320 leave 330, just the size of the star.
    // Making a strip taller makes the star overlap it.
    popUp->level = addLevelStar(inside);

    const auto ribbon = title.middle(680, 124).picture(StockArt::titleBar(Palette::orange));
    const Place caption = Place::within(ribbon).inset(88, 16);
    caption.label(_("New level!"), {.size = 64, .color = onDimmedScene})->object()->move({0, 11});

    const auto tray = rewards.middle(760, 320).picture(StockArt::frame());
    // The rewards get a panel of their own inside the tray, because init() sets its depth to one
    // above the window's.
    const auto zone = SceneObject::create("Rewards", tray->object());
    popUp->animationZone = zone->addComponent<Panel>();
    popUp->prizesViewer = CurrencyPrizesViewer::addTo(Place(zone, tray->rect()).inset(48, 40));

    const auto tapToContinue = hint.label(_("Tap to continue"), {.size = 42, .color = onDimmedScene});
    popUp->tapToContinue = tapToContinue->object()->addComponent<UTweenable>();
}

}
