/*
 * Builds the story pop-up and the template of its skip button. layOut() creates the holder, a tap
 * area, a row of story cards and the place for the skip button, and stores them in the fields that
 * init() works with later. The button itself isn't made here, only described by
 * layOutSkipButton().
 */
#include "shell/layouts/pop_up_frame.h"
#include "shell/layouts/showcase.h"
#include "shell/spare/game_story_pop_up.h"
#include "shell/tween/tweenable.h"
#include "world/art/heroes/hero_portraits.h"

#include <algorithm>

namespace quarrytide {

namespace {
struct StoryPanel {
    HeroType hero;
    Mood mood;
    Showcase ground;
    TranslationKey text;
};

// Builds one card and returns its tween node, through which the pop-up hides the card at first and
// fades it in later.
Ref<UTweenable> layOutStoryPanel(const Place& place, const StoryPanel& panel)
{
    const auto card = place.picture(StockArt::frame());
    card->object()->setName("Part");
    Place inside = Place::within(card).inset(38, 42);
    inside.bottom(180, 4).inset(14, 12).label(panel.text, {.size = 36});
    panel.ground.addTo(inside).inset(-18).picture(HeroPortraits::figure(panel.hero, panel.mood));
    return card->object()->addComponent<UTweenable>();
}
}

void GameStoryPopUp::layOut(Ref<SceneObject> root)
{
    const StoryPanel panels[] = {
        {HeroType::Mayor, Mood::Happy, Showcase::meadow, _("Deverarur was a happy little town by the sea.")},
        {HeroType::Farmer, Mood::Worried, Showcase::violet, _("Then the earth shook, and fog covered the ruins.")},
        {HeroType::Builder, Mood::Happy, Showcase::evening, _("Will you help us to build it anew?")},
    };
    const Rect screen = UiScreen::whole();
    const auto holder = PopUpFrame::addHolder(root, {screen.width, screen.height});
    holder->popUpSize = PopUpHolder::Size::BlackPopUp;
    const auto popUp = root->addComponent<GameStoryPopUp>();
    popUp->tween = root->getOrAddComponent<UTweenManager>();

    Place whole = Place::within(holder->widget);
    const auto tapArea = whole.widget<Widget>("TapArea")->object();
    tapArea->addComponent<Button>();
    popUp->introButton = tapArea->addComponent<GGButton>();

    const int count = static_cast<int>(std::size(panels));
    // The row leaves 80 units of the screen's width free and stops growing at 1600: a width of
    // 1200 gives 1120, and from 1680 on it stays at 1600.
    const Place row = whole.middle(std::min(screen.width - 80, 1600.0f), 700);
    // The cards are shown in this order, since getIndex() takes the first filled entry.
    for (int i = 0; i < count; ++i) popUp->introParts.push_back(layOutStoryPanel(row.column(i, count), panels[i]));

    // The place is as large as the button that layOutSkipButton() builds, 260 x 104, so the two
    // sizes should change together.
    popUp->skipPrefab = {whole.inset(48).bottom(104).right(260).widget<Widget>("SkipPlace"), Template(SKIP_TEMPLATE)};
}

void GameStoryPopUp::layOutSkipButton(Ref<SceneObject> root)
{
    const auto body = root->addComponent<Sprite>();
    body->setSize(260, 104);
    body->picture = StockArt::button(Palette::blue);

    Place face = Place::within(body).inset(24, 3);
    // The result isn't used. The call counts for what it does to the face, in which the label is
    // placed next.
    face.bottom(14);
    face.label(_("Skip"), {.size = 42, .color = CandyLabel::LabelColor::Dialog_Skip});

    root->addComponent<Button>();
    root->addComponent<CandyButton>()->onClickSound = "SoundButtonClick";
}

}
