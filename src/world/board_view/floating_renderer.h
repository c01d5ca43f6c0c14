#pragma once

#include "world/board_view/floating_node.h"
#include "world/board_view/sprite_based_item_renderer.h"

namespace quarrytide {

// Base of the views that float above the board. T is the component of the template, which gives the view its name.
template <class T>
class FloatingRenderer : public SpriteBasedItemRenderer<T>, public FloatingNode {
public:
    // Nobody renders the view into an item's: its widget is there from the start.
    void renderSelf(Ref<CellContentRenderer>, Ref<Widget>, RenderSelfMode) final { }

protected:
    FloatingRenderer(Ref<IRenderingApi> api, Ref<SceneObject> parent, const Template& widget)
        : SpriteBasedItemRenderer<T>(MergeOverlayType::None)
        , FloatingNode(*api, parent, std::string(T::TEMPLATE) + "IsoNode")
    {
        this->renderingApi = api;
        this->itemWidget = api->placePrefab<T>(contentObject(), widget);
    }

private:
    Template prefab() const final { return {}; }
};

}
