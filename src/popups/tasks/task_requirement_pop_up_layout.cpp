/*
 * Builds the card's scene once, with the parts of both modes side by side, and leaves references
 * in TaskRequirementPopUp for the code that runs it. The helpers each take a place and return the
 * part they made. The StateLayout then holds one list of parts for each Mode, so a single setState
 * turns the card into a new task or a finished one. The reward tray and the hint are in neither
 * list, as both modes use them.
 */
#include "economy/rewards/currency_prizes_viewer.h"
#include "engine/ui/particles.h"
#include "popups/tasks/task_requirement_pop_up.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/text/ui_rich_label.h"
#include "shell/widgets/state_layout.h"
#include "world/art/hud/hud_art.h"
#include "world/task_icons/task_icon.h"

namespace quarrytide {

namespace {
constexpr TextLook cardTitleLook{.size = 60, .color = CandyLabel::LabelColor::SceneLabelColor};

Ref<SceneObject> addCardRibbon(const Place& place, TranslationKey title, unsigned color)
{
    const auto ribbon = place.middle(720, 124).picture(StockArt::titleBar(color));
    Place::within(ribbon).inset(88, 16).label(title, cardTitleLook)->object()->move({0, 11});
    return ribbon->object();
}

Ref<SceneObject> addCardLight(const Place& place, unsigned color)
{
    const auto light = place.middle(800, 800).widget<Widget>("Light");
    Place::within(light).shine(color);
    return light->object();
}

Ref<Particles> addCardSparkles(const Place& place)
{
    const auto sparkles = place.middle(160, 160).widget<Particles>("Sparkles");
    sparkles->picture = HudArt::sparkle();
    // A burst of 24, then 6 a second that live 1.4 seconds each: once the burst has faded, about 8
    // are alive at a time (6 x 1.4 = 8.4).
    sparkles->burst = 24;
    sparkles->perSecond = 6;
    sparkles->lifetime = 1.4f;
    sparkles->size = 56;
    sparkles->speed = 360;
    sparkles->gravity = 200;
    return sparkles;
}

Ref<TaskIcon> addCardIcon(const Place& place)
{
    const auto icon = TaskIcon::addTo(place.middle(320, 320));
    icon->background->object()->addComponent<Floating>()->height = 5;
    return icon;
}
}

// Nothing here takes a tap, so every tap reaches the dimming behind it.
void TaskRequirementPopUp::layOut(Ref<SceneObject> root)
{
    const auto holder = PopUpFrame::addHolder(root, {900, 990});
    holder->forceFadeIn = true;
    holder->popUpSize = PopUpHolder::Size::BlackPopUp;
    const auto card = root->addComponent<TaskRequirementPopUp>();
    card->tween = root->component<UTweenManager>();
    card->popUpBackground = holder->object()->addComponent<PopUpBackground>();
    card->soundCompleteTask = "SoundTaskComplete";
    card->soundEmergenceNewTask = "SoundNewTaskCard";

    // Each top or bottom call cuts its strip off this place, so the order of the calls is the
    // order of stacking: the hint takes the lowest 60, and the rewards the 480 above it. What is
    // left goes to the light, the sparkles and the icon.
    Place inside = Place::within(holder->widget);
    inside.area.y -= 42; // Rewards fly to the counters, which must not cover the title.
    const Place title = inside.top(124);
    const Place hint = inside.bottom(60);
    const Place rewards = inside.bottom(480);
    const auto coolLight = addCardLight(inside, 0xbfeaff), warmLight = addCardLight(inside, 0xfff0a0);
    const auto sparkles = addCardSparkles(inside);
    // Both icons stand in the same spot. That works only because the two modes never show
    // together.
    card->requirementTaskIcon = addCardIcon(inside);
    card->completeTaskIcon = addCardIcon(inside);
    // The badge takes the upper right corner, 104 by 104. It is placed within the background, the
    // part that floats, so it moves along with the icon.
    const auto done = Place::within(card->completeTaskIcon->background)
                          .top(104)
                          .right(104)
                          .picture(StockArt::roundButton(Palette::green));
    Place::within(done).inset(20).picture(StockArt::check());

    card->layout = holder->object()->addComponent<StateLayout>();
    card->layout->add(
        Mode::Requirement, {coolLight, card->requirementTaskIcon, addCardRibbon(title, _("New task!"), Palette::blue)});
    card->layout->add(Mode::GivePrize,
        {warmLight, sparkles, card->completeTaskIcon, addCardRibbon(title, _("Task completed!"), Palette::green)});

    const auto tray = rewards.middle(900, 480).picture(StockArt::frame());
    // The first two cuts drop their result and serve only as margins.
    Place onTray = Place::within(tray).inset(48, 40);
    onTray.bottom(14);
    onTray.top(8);
    card->description = onTray.top(108, 4).inset(16, 0).widget<UIRichLabel>("Description");
    card->description->style.size = 40;
    card->description->color = Color::hex(Palette::brown);
    onTray.top(48).label(_("Reward"), {.color = CandyLabel::LabelColor::PopUpHighlightColor});
    // The zone takes the area that remains under the "Reward" heading, so it has to be made after
    // the strips above it are cut.
    const auto zone = SceneObject::create("Rewards", tray->object());
    card->animationZone = zone->addComponent<Panel>();
    card->prizesViewer = CurrencyPrizesViewer::addTo(Place(zone, onTray.area));

    const auto tapToContinue = hint.label(_("Tap to continue"), {.size = 42, .color = cardTitleLook.color});
    card->tapToContinue = tapToContinue->object()->addComponent<UTweenable>();
}

}
