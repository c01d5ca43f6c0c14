/*
 * Blocks clicks by switching off the active colliders below an object and remembering them, so
 * that the end of the context can switch the same ones on again. Constructing a blocker already
 * blocks; ignoreLayer then reopens a part of the layer.
 */
#include "tutorials/widgets/block_gui.h"

#include "engine/input/collider.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/button.h"
#include "runtime/subjects/subject_context.h"

namespace quarrytide {

namespace {
// A button switches its own collider. It doesn't turn dark: the lesson stops it, and often hides it in the next moment.
void switchClickArea(const Ref<BoxCollider>& collider, bool on)
{
    if (!collider) return;
    const auto button = collider->object()->component<Button>();
    // Without a button, the collider is all there is to switch.
    if (!button) return collider->setEnabled(on);
    button->setEnabled(on);
    if (button->target) button->target->stateColor = {};
}
}

BlockGUI::BlockGUI(Ref<ISubjectContext> context, Ref<SceneObject> parent)
    : context(context)
{
    blockLayer(parent);
}

void BlockGUI::made()
{
    lifetime(context).registerSubscription([self = ownOf(*this)] { self->unblockGUI(); });
}

void BlockGUI::blockLayer(Ref<SceneObject> parent)
{
    for (const auto& collider : parent->componentsInChildren<BoxCollider>()) {
        if (!collider->activeAndEnabled()) continue;
        colliders.push_back(collider);
        switchClickArea(collider, false);
    }
}

// Has to come after blockLayer, which would switch the same areas off again.
void BlockGUI::ignoreLayer(Ref<SceneObject> layer)
{
    for (const auto& collider : layer->componentsInChildren<BoxCollider>()) switchClickArea(collider, true);
}

void BlockGUI::unblockGUI()
{
    // The list stays filled, so a repeated call just switches the same areas on again, and
    // switchClickArea passes over empty references.
    for (const auto& collider : colliders) switchClickArea(collider, true);
}

}
