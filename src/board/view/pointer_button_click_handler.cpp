/*
 * Finds the button that a touch means among the hits of a ray, by comparing the depths of their
 * widgets.
 */
#include "board/view/pointer_button_click_handler.h"

#include "engine/input/collider.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/widget.h"

namespace quarrytide {

namespace {
int drawingDepthOf(const PointerButtonClickHandler& button)
{
    const auto widget = button.object()->component<Widget>();
    // A button without a widget counts as depth 0.
    return widget ? widget->depth : 0;
}
}

Ref<PointerButtonClickHandler> PointerButtonClickHandler::topmostOf(const std::vector<RayHit>& hits)
{
    Ref<PointerButtonClickHandler> topmost;
    for (const RayHit& hit : hits) {
        const auto button = hit.object ? hit.object->component<PointerButtonClickHandler>() : nullptr;
        // The comparison is strict, so at equal depth the earlier hit stays: of depths 5, 9 and 9
        // the second wins.
        if (button && (!topmost || drawingDepthOf(*button) > drawingDepthOf(*topmost))) topmost = button;
    }
    return topmost;
}

}
