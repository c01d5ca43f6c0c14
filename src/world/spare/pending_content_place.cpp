/*
 * Switches the button and its collider together, so neither stays active without the other, and
 * hands out the button's own click signal.
 */
#include "world/spare/pending_content_place.h"

#include "engine/input/collider.h"
#include "shell/widgets/gg_button.h"

namespace quarrytide {

void PendingContentPlace::updatePendingPlace(bool containsPendingContent)
{
    pendingContentButton->setEnabled(containsPendingContent);
    contentCollider->setEnabled(containsPendingContent);
}

SignalVoid PendingContentPlace::onClick() const
{
    return pendingContentButton->signalOnClick;
}

}
