#pragma once

#include "engine/scene/component.h"
#include "popups/contents/drop_chances.h"

namespace quarrytide {

class CandyLabel;
class MergeItemSpriteViewer;
class Widget;

// One item in the list of drop chances.
class ItemTab : public Component {
public:
    static constexpr auto TEMPLATE = "ItemTab";
    static void layOut(Ref<SceneObject> root);

    // Set by the layout.
    Ref<Widget> background;
    Ref<MergeItemSpriteViewer> itemIcon;
    Ref<CandyLabel> probabilityLabel;

    void init(const DropChances::ItemProbabilityInfo& info);
};

}
