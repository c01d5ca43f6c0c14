#pragma once

#include "engine/scene/template.h"
#include "popups/contents/drop_chances.h"

namespace quarrytide {

class CandyLabel;
class Grid;
class Widget;

// One set in the list of drop chances: its title over a grid of its items.
class GroupTab : public Component {
public:
    static constexpr auto TEMPLATE = "GroupTab";
    static constexpr int LABEL_OFFSET = 56; // The room for the title.
    static constexpr int EXTRA_SPACING = 12; // The gap between two lines of items.
    static void layOut(Ref<SceneObject> root);

    // Set by the layout.
    Ref<Widget> anchorWidget; // The frame of the block.
    Ref<CandyLabel> groupNameLabel;
    Ref<Grid> groupGrid;

    void init(const DropChances::Group& group, const Template& itemTabPrefab, int width);
    void addChild(const Template& itemTabPrefab, const DropChances::ItemProbabilityInfo& info);
    static int blockHeight(int entries, int maxPerLine, int cellHeight);
};

}
