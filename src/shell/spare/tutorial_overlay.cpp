/*
 * Fades a dimming widget in at the start and out on hide(), with the same duration.
 */
#include "shell/spare/tutorial_overlay.h"

namespace quarrytide {

namespace {
constexpr float tutorialFadeSeconds = 0.15f;
}

void TutorialOverlay::start()
{
    if (!node) return;
    // The alpha has to be read before it is set to zero, or the fade would have nothing to reach.
    targetAlpha = node->getAlphaWidget();
    node->setAlphaWidget(0);
    node->uirect()->anchors.fullScreen = true;
    tween()->runAction(node, UTweenAction::FadeToWidget(tutorialFadeSeconds, targetAlpha));
}

void TutorialOverlay::hide()
{
    tween()->runAction(node, UTweenAction::FadeToWidget(tutorialFadeSeconds, 0));
}

void TutorialOverlay::setDepth(int depth)
{
    uipanel()->depth = depth;
}

}
