#include "world/iso/iso_merge_user_input.h"

#include "engine/input/collider.h"
#include "engine/ui/panel.h"
#include "world/iso/board_camera.h"

namespace quarrytide {

Ref<IsoMergeUserInput> IsoMergeUserInput::add(const Ref<SceneObject>& parent, Ref<IsoInput> isoInput)
{
    const auto object = SceneObject::create("BoardInput", parent);
    object->setLayer(BoardCamera::boardLayer());
    // Its panel lies below all others, so the board gets only the presses that nobody else takes.
    object->addComponent<Panel>()->depth = -1;

    const auto input = object->addComponent<IsoMergeUserInput>();
    input->isoInput = isoInput;
    input->boxCollider = object->addComponent<BoxCollider>();
    input->boxCollider->size = {1000, 1000};
    return input;
}

}
