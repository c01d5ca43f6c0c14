#pragma once

#include "data/translations/translation.h"
#include "engine/core/vector.h"

#include <optional>

namespace quarrytide {

enum class TutorialHintPosition { Top = 0, Center = 1, Bottom = 2, UpperEdge = 3, Default = 1000 };
enum class TutorialTextBlockDesign {
    WithContinueButton = 0,
    NoContinueButton = 1,
    WithContinueButtonRight = 2,
    NoContinueButtonRight = 3
};
enum class SkipButtonPosition { Left = 0, Right = 1 };

struct TutorialArrowConfig {
    float arrowAngle = 0;
    float arrowSize = 50;
    Vector2 arrowPosition;
    bool moveArrow = false; // The arrow slides to moveToPosition again and again.
    Vector2 moveToPosition;
};

// How one Tutorial panel looks and behaves.
struct TutorialConfig {
    bool animateContinueButton = false;
    bool flipTutorialImage = false;
    TutorialHintPosition hintPosition = TutorialHintPosition::Default;
    std::optional<float> customGirlY; // The text block's height in the world. It holds over hintPosition.
    bool skipOnBlackOverlayClick = false; // A tap on the dark area continues.
    TutorialTextBlockDesign textBlockDesign = TutorialTextBlockDesign::WithContinueButton;
    std::optional<TutorialArrowConfig> tutorialArrow;
    bool showSkip = true;
    SkipButtonPosition skipButtonPosition = SkipButtonPosition::Right;
    std::string skipButtonText = Translation::_("Skip");
    int additionalDepth = 0;
};

}
