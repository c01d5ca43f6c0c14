/*
 * Shows as much of the scaffold as the current requirement leaves standing. updateContent counts
 * the delivered items against the floors. A floor passes visibility and shader on to both its
 * walls, while the platform is handled separately.
 */
#include "world/overlays/step_wise_overlay_widget.h"

#include "board/model/merge_cell_content.h"
#include "board/model/merge_item.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/sprite.h"
#include "world/board_view/basic_animation_assets.h"
#include "world/pointers/factory_pointer.h"
#include "world/pointers/footprint_offset.h"

namespace quarrytide {

void StepWiseFloor::setActive(bool active) const
{
    frontWall->object()->setActive(active);
    backtWall->object()->setActive(active);
}

void StepWiseFloor::setShader(const SpriteShader& shader) const
{
    // Only the grey flag of the shader is used.
    frontWall->grey = backtWall->grey = shader.grey;
}

void StepWiseOverlayWidget::updatePosition(const MergeItem& item)
{
    object()->setLocalPosition(
        object()->localPosition() + footprintOffset(item.size, static_cast<float>(extraYOffset)));
}

const MergeItemRequirement* StepWiseOverlayWidget::getCurrentItem(const MergeCellContent& content)
{
    return FactoryPointer::getCurrentItem(content);
}

void StepWiseOverlayWidget::updateContent(const MergeCellContent& content)
{
    const MergeItemRequirement* requirement = getCurrentItem(content);
    // With no requirement left the whole scaffold goes, platform included.
    if (!requirement) return setActive(false);
    // A currentAmount of 1 hides floors[0], the top one, and keeps the other three. From 4 on only
    // the platform stays.
    for (int i = 0; const StepWiseFloor& floor : floors) floor.setActive(i++ >= requirement->currentAmount);
    // An earlier call without a requirement may have hidden it.
    platform->object()->setActive(true);
}

void StepWiseOverlayWidget::setActive(bool active)
{
    for (const StepWiseFloor& floor : floors) floor.setActive(active);
    platform->object()->setActive(active);
}

void StepWiseOverlayWidget::setShader(const SpriteShader& shader)
{
    for (const StepWiseFloor& floor : floors) floor.setShader(shader);
    platform->grey = shader.grey;
}

void StepWiseOverlayWidget::setDepth(int depth)
{
    for (const StepWiseFloor& floor : floors) {
        // For a depth of 100 the front walls get 110, the back walls 95 and the platform 90, which
        // leaves room for the building between the walls.
        floor.frontWall->depth = depth + 10;
        floor.backtWall->depth = depth - 5;
    }
    platform->depth = depth - 10;
}

}
