/*
 * Anchors the widget to a target object and applies the anchors at once instead of waiting for the
 * start.
 */
#include "shell/spare/anchor_full_screen.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/ui_rect.h"

namespace quarrytide {

void AnchorFullScreen::AttachTo(Ref<SceneObject> target)
{
    const auto widget = object()->component<UiRect>();
    widget->anchors.update = Anchors::Update::OnStart;
    // The padding is negated so that it points outwards: 5 becomes -5.
    widget->anchors.fill(target, usePadding ? -PADDING : 0);
    widget->updateAnchors();
}

void AnchorFullScreen::AttachToRoot()
{
    AttachTo(object()->componentInParents<UiRoot>()->object());
}

}
