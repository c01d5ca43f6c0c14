#pragma once

#include "world/board_view/simple_item_widget.h"
#include "world/board_view/sprite_based_item_renderer.h"

namespace quarrytide {

// The overlay that shows the item's picture. It turns the board's animation types into its widget's pulses and effects.
class SimpleItemsRenderer : public SpriteBasedItemRenderer<SimpleItemWidget> {
public:
    static constexpr Color ITEM_DROP_RESTRICTED{1, 127 / 255.0f, 127 / 255.0f};

    SimpleItemsRenderer()
        : SpriteBasedItemRenderer(MergeOverlayType::CellItem)
    {
    }

    Own<Picture> overrideSprite; // When set before the rendering, it stands in for the item's picture, untinted.

    Own<Picture> getSpriteForItem(const MergeItem& item) const;
    bool changeSprite(const Own<Picture>& picture); // True when the picture has changed.
    bool isShown() const;

    void renderSelf(Ref<CellContentRenderer> owner, Ref<Widget> parent, RenderSelfMode mode) override;
    void setTint(MergeItemTint tint) override;
    void setShader(EffectType effect) override;
    void appendFullSizeCollider(const std::vector<Vector2>& path) override;
    void updateColliderSorting(int sortingOrder) override;
    void activateItemTrail(float duration) override;

    // Only the three production animations are waited for.
    Task<> playAnimationAsync(float delay, MergeItemAnimationType type) override;
    void playIdleAnimations() override;

private:
    Template prefab() const override;
    Own<Picture> sprite() const override;

    void playAnimation(float delay, MergeItemAnimationType type);
    void showSite();
    void showNearbyShine(float delay);
    void setShown(bool shown);

    Ref<CellContentRenderer> view;
};

}
