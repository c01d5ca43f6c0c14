#pragma once

#include "engine/scene/component.h"
#include "engine/scene/template.h"
#include "runtime/app/signal.h"
#include "tutorials/spare/tutorial_config.h"

#include <array>

namespace quarrytide {

class DimMask;
class ISceneLayer;
class Panel;
class TutorialContent;
class Widget;

// The panel of the tutorials that came before TutorialBase: a hero's text, a skip button and an arrow over a dark
// overlay. The game no longer shows it.
//
//     const auto panel = Tutorial::createWithConfig(*scene, Tutorial::panelTemplate(), {.showSkip = false});
//     panel->setTutorialText(Translation::_("Skip"));
class Tutorial : public Component {
public:
    static constexpr float GirlY_Top = 322, GirlY_Center = -32, GirlY_Bottom = -200, GirlY_UpperEdge = 145;
    static constexpr std::array GirlY{GirlY_Top, GirlY_Center, GirlY_Bottom, GirlY_UpperEdge}; // By hint position.

    static Template panelTemplate();

    static Ref<Tutorial> create(
        Ref<SceneObject> parent, int parentDepth, const Template& prefab, const TutorialConfig& config);
    static Ref<Tutorial> create(const ISceneLayer& layer, const Template& prefab); // Over a scene or a pop-up.
    // Only this one heeds the config's arrow, showSkip and additionalDepth.
    static Ref<Tutorial> createWithConfig(
        const ISceneLayer& layer, const Template& prefab, const TutorialConfig& config);

    // Set by the layout.
    Ref<TutorialContent> content;
    Ref<Panel> overlay; // It may be missing.
    Ref<DimMask> dimming; // It lies on the overlay.

    SignalVoid signalSkipTutorialClick, signalContinueTutorialClick;

    void setTutorialText(const std::string& text);
    void setClipRegion(Vector2 center, Vector2 size); // The overlay leaves this oval clear.
    void hide(); // The panel destroys itself afterwards.

private:
    static void showTutorialArrowPressAndMove(const Widget& arrow, Vector2 from, Vector2 to);

    void connectButtons(const TutorialConfig& config);
    void placeGirl(const TutorialConfig& config);
    void showArrow(const TutorialArrowConfig& config);
};

}
