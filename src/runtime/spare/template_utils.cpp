/*
 * Fits copies of templates into a parent widget and destroys listed objects when their component
 * is created.
 */
#include "runtime/spare/template_utils.h"

namespace quarrytide {

Ref<SceneObject> TemplateUtils::place(const Ref<UiRect>& parent, const Template& original)
{
    const auto object = original.instantiate(parent->object());
    // A copy without a UiRect is still returned, only not placed.
    if (const auto area = object ? object->component<UiRect>() : nullptr) {
        area->anchors.fill(parent->object());
        area->anchors.update = defaultAnchor;
        area->updateAnchors();
    }
    return object;
}

void DestroyOnCreate::created()
{
    for (const auto& object : objectToDestroy)
        if (object) object->destroy();
}

}
