#pragma once

#include "engine/scene/component.h"
#include "engine/scene/template.h"
#include "tutorials/spare/tutorial_config.h"

#include <array>

namespace quarrytide {

class CandyButton;
class Panel;
class TutorialGirl;
class UTweenManager;
class Widget;

// What a Tutorial panel shows above its dark overlay. The text block and the skip button are made at their first use.
class TutorialContent : public Component {
public:
    // Set by the layout.
    Ref<Panel> anchor;
    Template skipButtonTemplate;
    Ref<Widget> skipPlaceLeft, skipPlaceRight;
    Ref<SceneObject> girlPlace;
    std::array<Template, 4> girlTemplates; // One for each design. The first stands in for those that are empty.
    Ref<Widget> tutorialArrow;
    Ref<UTweenManager> tween; // Without it the text block shrinks by itself when the content hides.

    // Set these before the first use of the text block and the skip button.
    TutorialTextBlockDesign textBlockDesign = TutorialTextBlockDesign::WithContinueButton;
    SkipButtonPosition skipButtonPosition = SkipButtonPosition::Right;

    Ref<TutorialGirl> girl();
    Ref<CandyButton> skipButton(); // It pops in when it is made.
    void showTutorialArrow(bool show);
    void hide();

private:
    Ref<TutorialGirl> _girl;
    Ref<CandyButton> _skipButton;
};

}
