/*
 * Stretches the overlay over the screen when it is created and then keeps isShown, which decides
 * whether a tap is reported.
 */
#include "shell/widgets/back_overlay.h"

namespace quarrytide {

namespace {
constexpr float overhang = 5; // beyond each edge of the screen

void setAnchor(AnchorSide& anchor, float relative, float absolute)
{
    // A side without a target isn't anchored and stays so.
    if (anchor.target) anchor.set(anchor.target, relative, absolute);
}
}

void BackOverlay::onAwake()
{
    myRect = object()->component<UiRect>();
    if (myRect) {
        Anchors& anchors = myRect->anchors;
        anchors.fullScreen = true;
        // 0 is the left or bottom edge and 1 the right or top one: across a width of 1000 the
        // overlay reaches from -5 to 1005.
        setAnchor(anchors.left, 0, -overhang);
        setAnchor(anchors.right, 1, overhang);
        setAnchor(anchors.bottom, 0, -overhang);
        setAnchor(anchors.top, 1, overhang);
    }
    if (shownOnCreate)
        show();
    else
        object()->setActive(false);
}

void BackOverlay::show()
{
    if (additionalOverlay) additionalOverlay->show();
    isShown = true;
    object()->setActive(true);
}

// The object stays active, which leaves a derived class time to fade out. Taps in that time are
// dropped by onClick().
void BackOverlay::hide()
{
    if (additionalOverlay) additionalOverlay->hide();
    isShown = false;
}

void BackOverlay::onClick()
{
    if (isShown) signalOnClick.Invoke();
}

}
