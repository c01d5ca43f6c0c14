#pragma once

#include "board/model/merge_item_types.h"
#include "engine/scene/component.h"

namespace quarrytide {

class GGButton;

// The button of one tab of the book.
class DiscoveriesTab : public Component {
public:
    // Set by the layout.
    DiscoveriesTabs tab = DiscoveriesTabs::None;
    Ref<GGButton> tabButton;
    Ref<SceneObject> attentionIcon; // It shows while a reward waits on the tab.

    void setAttentionActive(bool active);
};

}
