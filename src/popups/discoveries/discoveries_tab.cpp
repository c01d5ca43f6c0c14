/*
 * Switches a tab's attention icon; a tab without one ignores the call.
 */
#include "popups/discoveries/discoveries_tab.h"

#include "engine/scene/scene_object.h"

namespace quarrytide {

void DiscoveriesTab::setAttentionActive(bool active)
{
    if (attentionIcon) attentionIcon->setActive(active);
}

}
