/*
 * Makes the draggable for a touch of the token and hands it the renderer set in made().
 */
#include "events/battle_pass/board/bp_experience_widget.h"

#include "events/battle_pass/board/bp_experience_draggable.h"
#include "events/battle_pass/board/bp_experience_renderer.h"

namespace quarrytide {

Own<IDraggableNode> BpExperienceWidget::createDraggableNode(Ref<MergeGameRunner>)
{
    return make<BpExperienceDraggable>(associatedRenderer.own());
}

}
