#pragma once

#include "world/board_view/sprite_based_item_renderer.h"
#include "world/remove_tool/remove_item_widget.h"

namespace quarrytide {

// Carries the picture of the remove tool over the board, for one drag.
class RemoveItemRenderer final : public SpriteBasedItemRenderer<RemoveItemWidget> {
public:
    static constexpr float DESTROY_DURATION = 0.2f; // In seconds.

    RemoveItemRenderer(Ref<IRenderingApi> newApi, Ref<SceneObject> parent);
    void made() override { itemWidget->associatedRenderer = this; }

    void setPosition(Vector3 isoPosition);
    void destroy() override; // The picture shrinks away, also when the renderer is let go meanwhile.

private:
    Template prefab() const override;
    Ref<CellContentWidget> attachIsoWidget(Ref<SceneObject> parent) const;
    Ref<RemoveItemWidget> attachFlyWidgetToIso(Ref<SceneObject> parent) const;

    Ref<CellContentWidget> isoTransformWidget;
    const Ref<UTweenManager> tween;
};

}
