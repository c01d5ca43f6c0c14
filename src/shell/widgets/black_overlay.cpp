/*
 * Adds a fade of the widget's alpha to showing and hiding.
 */
#include "shell/widgets/black_overlay.h"

namespace quarrytide {

namespace {
constexpr float fadeSeconds = 0.2f;
}

void BlackOverlay::show()
{
    BackOverlay::show();
    fadeTo(targetAlpha);
}

void BlackOverlay::hide()
{
    BackOverlay::hide();
    fadeTo(0);
}

void BlackOverlay::fadeTo(float alpha)
{
    // An unfinished fade has to go first, or both would write the same alpha.
    tween->stopAllActions(node);
    tween->runAction(node, UTweenAction::FadeToWidget(fadeSeconds, alpha));
}

}
