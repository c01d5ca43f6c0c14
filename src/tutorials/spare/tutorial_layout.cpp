/*
 * Assembles the Tutorial panel in code and registers the templates it draws on. The panel template
 * adds the overlay first and the content after it. The content receives templates, not finished
 * objects, for its skip button and text blocks, and TutorialContent makes those from them on
 * demand.
 */
#include "tutorials/spare/tutorial.h"

#include "engine/ui/dim_mask.h"
#include "shell/layouts/place.h"
#include "shell/tween/tweenable.h"
#include "tutorials/spare/tutorial_content.h"
#include "tutorials/widgets/illustrated_label.h"
#include "tutorials/widgets/tutorial_girl.h"
#include "world/art/heroes/hero_portraits.h"
#include "world/art/hud/sign_art.h"

namespace quarrytide {

namespace {
// Shared by the button and its two places, so that the button fills whichever place it is put in.
constexpr Vector2 SKIP_SIZE{220, 90};

Template addTemplate(const std::string& name, Layout layout)
{
    // The layout is stored under its name, and the returned Template refers to it by that name
    // alone. Names must therefore differ.
    Template::add(name, std::move(layout));
    return {name};
}

void layOutSkip(Ref<SceneObject> root)
{
    Place(root, {}).middle(SKIP_SIZE.x, SKIP_SIZE.y).button(_("Skip"), {.color = Palette::blue, .size = 36});
}

Template textBlock(const std::string& name, bool hasButton, bool isHeroRight)
{
    // Captures by value, because the layout runs after textBlock has returned.
    return addTemplate(name, [=](Ref<SceneObject> root) {
        const auto girl = root->addComponent<TutorialGirl>();
        Place block = Place(root, {}).middle(1200, 240);
        girl->heroSprite =
            (isHeroRight ? block.right(240) : block.left(240)).picture(HeroPortraits::face(HeroType::Mayor));
        block.picture(StockArt::frame(0x33336e));

        Place inside = block.inset(52, 36);
        // In designs without a button, continueButton is left unset.
        if (hasButton)
            girl->continueButton = inside.right(230, 16).middle(230, 100).button(_("Continue"), {.size = 38});
        girl->label = inside.widget<IllustratedLabel>("Label");
        girl->label->setFontSize(42);
    });
}

Ref<Panel> addFullScreenPanel(const std::string& name, const Ref<SceneObject>& parent)
{
    const auto panel = SceneObject::create(name, parent)->addComponent<Panel>();
    panel->anchors.fullScreen = true;
    return panel;
}

void addOverlay(Tutorial& tutorial)
{
    tutorial.overlay = addFullScreenPanel("Overlay", tutorial.object());
    const auto dimming = tutorial.dimming =
        Place(tutorial.overlay->object(), {}).middle(4000, 2000).widget<DimMask>("Dimming");
    // The dimming starts out solid, with the spotlight shape and the window already prepared for
    // other modes.
    dimming->mode = DimMask::Mode::Solid;
    dimming->shape = SignArt::spotlight();
    dimming->window = Place(dimming->object(), {}).widget<Widget>("Window");
}

void addContent(Tutorial& tutorial)
{
    const auto panel = addFullScreenPanel("Content", tutorial.object());
    const auto content = tutorial.content = panel->object()->addComponent<TutorialContent>();
    content->anchor = panel;
    content->skipButtonTemplate = addTemplate("TutorialPanelSkip", &layOutSkip);
    // The order must follow TutorialTextBlockDesign, whose value is the index:
    // NoContinueButtonRight is 3 and so takes the last entry, without a button and with the hero
    // on the right.
    content->girlTemplates = {textBlock("TutorialText", true, false), textBlock("TutorialTextAlone", false, false),
        textBlock("TutorialTextRight", true, true), textBlock("TutorialTextAloneRight", false, true)};

    // Buttons and text keep inside the screen's safe area, 30 units from its edge.
    Place screen = Place(panel->object(), UiScreen::safe()).inset(30);
    Place corners = screen.bottom(SKIP_SIZE.y);
    content->skipPlaceLeft = corners.left(SKIP_SIZE.x).widget<Widget>("SkipPlaceLeft");
    content->skipPlaceRight = corners.right(SKIP_SIZE.x).widget<Widget>("SkipPlaceRight");
    content->girlPlace = screen.bottom(300).object("GirlPlace");

    const auto arrow = Place(panel->object(), {}).middle(50, 50).picture(SignArt::arrow());
    arrow->depth = 10;
    arrow->object()->addComponent<UTweenable>();
    // Hidden until showTutorialArrow(true) is called.
    arrow->object()->setActive(false);
    content->tutorialArrow = arrow;
}
}

Template Tutorial::panelTemplate()
{
    return addTemplate("TutorialPanel", [](Ref<SceneObject> root) {
        const auto tutorial = root->addComponent<Tutorial>();
        addOverlay(*tutorial);
        addContent(*tutorial);
    });
}

}
