/*
 * Puts a widget over a bubbled item under the Bubble overlay type; rendering refreshes its sprite
 * and sway and then activates it, while changeState touches nothing but its visibility.
 */
#pragma once

#include "features/bubbles/bubble_widget.h"
#include "world/board_view/sprite_based_item_renderer.h"

namespace quarrytide {

// The overlay that shows an item inside its bubble.
class BubbleRenderer final : public SpriteBasedItemRenderer<BubbleWidget> {
public:
    BubbleRenderer()
        : SpriteBasedItemRenderer(MergeOverlayType::Bubble)
    {
    }

    void renderSelf(Ref<CellContentRenderer> owner, Ref<Widget> parent, RenderSelfMode mode) override;
    void updateWidget(const MergeCellContent& content);
    void changeState(bool active);

private:
    Template prefab() const override;
};

}
