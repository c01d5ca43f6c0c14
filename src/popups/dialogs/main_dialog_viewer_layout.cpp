/*
 * Creates the scene of the story dialog and hands its parts to the viewer. addTo makes a hidden
 * root with a panel, the viewer and a tween manager, then a StageBuilder hangs the widgets under
 * that root and stores them in the viewer's public fields. The steps of build depend on one
 * another: the name plates are children of the text box and the skip button is a child of the
 * upper bar, so these parents have to exist first. Positions on the root are counted from the
 * middle of the screen.
 */
#include "popups/dialogs/dialog_phrase_typer.h"
#include "popups/dialogs/main_dialog_viewer.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/place.h"
#include "shell/tween/tweenable.h"
#include "world/art/story/dialog_art.h"
#include "world/hud/hud_pieces.h"

namespace quarrytide {

namespace {
// Builds the stage from the back to the front.
class StageBuilder : HudPieces {
public:
    explicit StageBuilder(MainDialogViewer& viewer)
        : viewer(viewer)
        , root(viewer.object())
    {
    }

    void build()
    {
        viewer.clickEater = Place(root, UiScreen::whole()).widget<Widget>("ClickEater");
        viewer.buttonClickEater = makeTappable(viewer.clickEater);
        addShade();
        addBackgrounds();
        addPortrait(viewer.leftHero, -1);
        addPortrait(viewer.rightHero, 1);
        addBars();
        addTextBox();
        addSkipButton();
    }

private:
    // The box is centred on BOX_Y, so it spans from -507 to -237. The portraits' feet stand at
    // BOX_Y + 40, which is -332, and the box covers the lowest 95 units of them.
    static constexpr float BAR_HEIGHT = 58, BOX_HEIGHT = 270, BOX_Y = -372, PORTRAIT_SIDE = 660, SET_SIDE = 900;

    // Such a button neither gives way nor makes a sound: the player is only turning the page.
    static Ref<GGButton> makeTappable(const Ref<Widget>& widget)
    {
        const auto button = widget->object()->addComponent<Button>();
        button->pressedScale = 1;
        button->looks = {};
        return widget->object()->addComponent<GGButton>();
    }

    // The node sits right on the screen's edge and has no size. The beam hangs on it with an
    // offset of half its height, so moving the node carries the bar away without touching that
    // offset.
    Ref<UTweenable> addEdge(const std::string& name, float y) const
    {
        return at(root, {0, y}, {}).object(name)->addComponent<UTweenable>();
    }

    // The shade calms the island behind the heroes.
    void addShade()
    {
        const auto shade = at(root, {}, {screenWidth, UiScreen::height}).picture(DialogArt::shade());
        shade->object()->setName("Shade");
        viewer.shade = shade->object()->addComponent<UTweenable>();
    }

    void addBackgrounds()
    {
        viewer.heroBackgroundHolderFullScreen = Place(root, UiScreen::whole()).widget<Widget>("FullScreenBackground");
        viewer.heroBackgroundSpriteFullScreen =
            Place::within(viewer.heroBackgroundHolderFullScreen).widget<Sprite>("Picture");
        viewer.heroBackgroundNodeFullScreen =
            viewer.heroBackgroundSpriteFullScreen->object()->addComponent<UTweenable>();

        // The set stands a little nearer to the middle than its hero, who would hide it otherwise.
        const float width = 2 * (screenWidth / 2 - heroX + 300);
        // On a screen of 1920, heroX is 540 and the width 1440, so the holder reaches from -480 to
        // the right edge at 960. Its middle lies at 240, which is heroX - 300 whatever the
        // screen's width.
        const auto holder =
            at(root, {screenWidth / 2 - width, 0}, {width, UiScreen::height}).widget<Widget>("Background");
        holder->pivot = Pivot::Left;
        holder->anchors.fill(root);
        holder->anchors.left.offset = screenWidth - width;
        viewer.heroBackgroundHolder = holder;
        viewer.heroBackgroundSpite = at(holder->object(), {0, 60}, {SET_SIDE, SET_SIDE}).widget<Sprite>("Picture");
        viewer.heroBackgroundSpite->pivot = Pivot::Left;
        viewer.heroBackgroundNode = viewer.heroBackgroundSpite->object()->addComponent<UTweenable>();
    }

    // The heroes stand behind the text box and grow from their feet.
    void addPortrait(MainDialogViewer::Hero& hero, float side) const
    {
        hero.sprite = at(root, {side * heroX, BOX_Y + 40}, {PORTRAIT_SIDE, PORTRAIT_SIDE})
                          .widget<Sprite>(side < 0 ? "LeftHero" : "RightHero");
        hero.sprite->pivot = Pivot::Bottom;
        hero.spriteNode = hero.sprite->object()->addComponent<UTweenable>();
    }

    void addBars()
    {
        viewer.topBorder = addEdge("TopBorder", UiScreen::height / 2);
        viewer.bottomBorder = addEdge("BottomBorder", -UiScreen::height / 2);
        addBeam(viewer.topBorder, -BAR_HEIGHT / 2, DialogArt::upperBar());
        addBeam(viewer.bottomBorder, BAR_HEIGHT / 2, DialogArt::lowerBar());
    }

    // It is longer than any screen is wide, so that its ends never show.
    static void addBeam(const Ref<UTweenable>& edge, float y, const Own<Picture>& picture)
    {
        constexpr float length = 4000;
        at(edge->object(), {0, y}, {length, BAR_HEIGHT}).picture(picture)->object()->setName("Beam");
    }

    void addTextBox()
    {
        const auto box = at(root, {0, BOX_Y}, {boxWidth, BOX_HEIGHT}).picture(StockArt::frame());
        box->object()->setName("TextBox");
        viewer.dialogBackground = box;
        viewer.dialogBackgroundNode = box->object()->addComponent<UTweenable>();
        viewer.buttonDialogBackground = makeTappable(box);

        const auto text =
            at(box->object(), {-10, 70}, {boxWidth - 200, 150}).label("", {.size = 44, .align = TextAlign::Left});
        text->object()->setName("Phrase");
        // With this pivot the text hangs down from y 70, so its first line stays put however many
        // lines follow.
        text->uilabel()->pivot = Pivot::Top;
        text->setColor({}); // The phrase brings its own colours.
        viewer.textViewer = text->object()->addComponent<DialogPhraseTyper>();
        // This hands over the tween manager as it is now, so addTo has to set viewer.tween before
        // it calls build.
        viewer.textViewer->tween = viewer.tween;
        viewer.textViewer->typeTo = text;

        const auto onwards = at(box->object(), {boxWidth / 2 - 76, -66}, {44, 44}).picture(DialogArt::onwards());
        onwards->object()->addComponent<Floating>()->height = 4;
        addNamePlate(viewer.leftHero, -1);
        addNamePlate(viewer.rightHero, 1);
    }

    void addNamePlate(MainDialogViewer::Hero& hero, float side) const
    {
        const auto box = viewer.dialogBackground->object();
        // The plate ends 40 units inside the box, because heroX + 200 is boxWidth / 2 - 40. The
        // tip stands 290 nearer to the middle than the plate, and it is mirrored on the right, so
        // one picture serves both sides.
        hero.bubble = at(box, {side * (heroX - 290), BOX_HEIGHT / 2 + 4}, {110, 80}).picture(DialogArt::tip());
        hero.bubble->mirroredX = side > 0;
        const auto plate = at(box, {side * heroX, BOX_HEIGHT / 2 - 6}, {400, 88})
                               .picture(StockArt::titleBar(side < 0 ? Palette::blue : Palette::orange));
        plate->object()->setName(side < 0 ? "LeftName" : "RightName");
        hero.nameNode = plate->object()->addComponent<UTweenable>();
        hero.nameLabel = addEdgedText(at(plate->object(), {0, 10}, {270, 52}), "", 38);
    }

    // It hangs on the upper bar, and comes and goes with it.
    void addSkipButton()
    {
        // The button's right edge stays 24 units from the screen's, which is 159 less half of its
        // width of 270.
        const Place corner = at(viewer.topBorder->object(), {screenWidth / 2 - 159, -50}, {270, 80});
        viewer.buttonSkip = corner.button(_("Skip"), {.color = Palette::blue, .size = 34});
    }

    MainDialogViewer& viewer;
    const Ref<SceneObject> root;
    // Members are initialized in the order of their declaration, so screenWidth has to stay before
    // boxWidth and boxWidth before heroX. A screen of 1280 gives a box of 1220 and a heroX of 370.
    // From 1620 on, the box keeps its 1560 and heroX is 540.
    const float screenWidth = UiScreen::width();
    const float boxWidth = std::min(1560.0f, screenWidth - 60);
    const float heroX = boxWidth / 2 - 240;
};
}

Ref<MainDialogViewer> MainDialogViewer::addTo(const Ref<SceneObject>& sceneRoot)
{
    const auto root = SceneObject::create("DialogViewer", sceneRoot);
    root->setActive(false); // Until the first dialog.
    root->addComponent<Panel>();
    const auto viewer = root->addComponent<MainDialogViewer>();
    viewer->tween = root->addComponent<UTweenManager>();
    viewer->soundPhraseChange = "SoundPhraseChange";
    viewer->soundNewTask = "SoundNewTask";
    StageBuilder(*viewer).build();
    return viewer;
}

}
