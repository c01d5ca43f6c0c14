/*
 * Builds the experience pop-up: a strip with a star at either end and the bar between them, and a
 * line of text below. The two texts share one place, and a state layout picks the one that fits,
 * so a new widget that depends on the highest level has to be added to a state here.
 */
#include "popups/spare/experience_pop_up.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/widgets/state_layout.h"
#include "world/art/hud/hud_art.h"

namespace quarrytide {

namespace {
constexpr auto edgedWhite = CandyLabel::LabelColor::SceneLabelColor;

// The number is made within the star, so the star is the parent of the returned label's object.
// The layout below relies on that.
Ref<CandyLabel> addNumberedStar(const Place& place)
{
    const auto star = place.picture(HudArt::levelStar());
    const auto number = Place::within(star).middle(96, 80).label("", {.size = 62, .color = edgedWhite});
    number->object()->move({0, -3});
    return number;
}
}

void ExperiencePopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {900, 520}, _("Experience"));
    const auto popUp = root->addComponent<ExperiencePopUp>();
    Place inside = frame.inside;

    Place way = inside.top(190, 12);
    const Place bar = way.middle(520, 64);
    popUp->progressBar = bar.bar(Palette::blue);
    popUp->levelExperience = bar.inset(60, 6).label("", {.size = 36, .color = edgedWhite});
    popUp->currentLevel = addNumberedStar(way.left(170));
    popUp->nextLevel = addNumberedStar(way.right(170));

    const auto advice = inside.label(_("Merge items and clear the fog to reach the next level."));
    const auto praise = inside.label(_("You have reached the highest level!"));
    popUp->experienceLevel = root->addComponent<StateLayout>();
    // The parent is the star itself, so the picture and its number come and go together.
    popUp->experienceLevel->add(ExperienceLevel::HasNextLevel, {popUp->nextLevel->object()->parent(), advice});
    popUp->experienceLevel->add(ExperienceLevel::MaxLevel, {praise});
}

}
