#pragma once

#include "engine/ui/sprite.h"
#include "world/board_view/sprites_parameters.h"

namespace quarrytide {

// Shows an item's picture inside a square widget.
class MergeItemSpriteViewer : public Component {
public:
    Ref<Widget> viewerWidget; // Unless a layout names one, it is the widget on the viewer's own object.
    Ref<Sprite> sprite;

    void setupSpriteWithParameters(const SpritesParameters* parameters); // None leaves the picture as it is.
    void setDepth(int depth);
};

// A viewer for one picture that its layout chooses. It keeps no other children.
class MergeItemSpriteViewerManual : public Component {
public:
    Ref<Widget> viewerWidget;
    Ref<Sprite> sprite;
    SpritesParameters parameters;

    void setupSpriteWithParameters(const SpritesParameters& shown);
    void refresh() { setupSpriteWithParameters(parameters); }
    void setDepth(int depth);
};

}
