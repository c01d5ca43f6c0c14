/*
 * Runs the remove tool from its unlocking to the drop. A drag creates a renderer for the flying
 * picture, each move shifts the removal mark to the cell under the finger, and a drop or a cut-off
 * ends in putAway. The renderer exists just while a drag is live, so the handlers test it to tell
 * whether there is anything to do. lastCell remembers the marked cell and decides what a drop
 * removes.
 */
#include "world/remove_tool/remove_item_button.h"

#include "board/controllers/i_experience_lock_controller.h"
#include "board/game/content_of.h"
#include "board/game/i_merge_world_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_table.h"
#include "board/view/iso_merge_cell.h"
#include "engine/input/collider.h"
#include "engine/input/pointer.h"
#include "shell/widgets/state_layout.h"
#include "tutorials/direct/removing_item_tutorial.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/composition/merge_worlds_manager.h"
#include "world/feedback/merge_vibrations.h"
#include "world/iso/merge_user_input.h"
#include "world/remove_tool/remove_item_renderer.h"

namespace quarrytide {

void RemoveItemButton::onStart()
{
    levelScene->isPopUpOpen.subscribe(context, [this](bool isOpen) {
        if (isOpen) cutOffDrag();
    });

    // The tool comes with its lesson on the main island, and then helps on both.
    lockController = MergeWorldsManager::Instance().mainWorld->getController<IExperienceLockController>();
    // With no lock controller or an open zone, the button keeps the state and the enabled collider
    // that it already has, and nothing needs to be watched.
    if (!lockController || !lockController->isLocked(targetZone)) return;

    layout->setState(RemoveItemButtonState::Hide);
    buttonCollider->setEnabled(false);
    lockController->onCloudUnlocked().subscribe(context, [this] { onCloudUpdated(); });
}

void RemoveItemButton::onCloudUpdated()
{
    // The disabled collider doubles as the sign that the tool is still locked, so further cloud
    // updates after the unlocking do nothing.
    if (!buttonCollider->isEnabled() && !lockController->isLocked(targetZone)) unlockFeature();
}

void RemoveItemButton::unlockFeature()
{
    buttonCollider->setEnabled(true);
    layout->setState(RemoveItemButtonState::Normal);
}

bool RemoveItemButton::isBoardOpen() const
{
    return levelScene && levelScene->manager && levelScene->manager->isOpen();
}

MergeMechanics& RemoveItemButton::mergeMechanics() const
{
    return *levelScene->manager->mergeMechanics;
}

void RemoveItemButton::onItemClick()
{
    if (isBoardOpen()) RemovingItemTutorial::startTutorial();
}

// ---- The drag ----

void RemoveItemButton::onDragStart()
{
    DragItem::onDragStart();
    // When the board is closed no renderer is made, which turns the later moves and the drop of
    // this drag into no-ops.
    if (!isBoardOpen()) return;

    layout->setState(RemoveItemButtonState::InMove);
    mergeMechanics().highlightItemsForRemoving(true);
    const auto api = levelScene->manager->renderingApi();
    removeItemRenderer = make<RemoveItemRenderer>(api, api->getPanel(ZDepth::DraggingDepth));
}

void RemoveItemButton::onDragMove(Vector2)
{
    if (!removeItemRenderer || !isBoardOpen()) return;
    removeItemRenderer->setPosition(
        levelScene->userInput->getCalculatedWorldPosition(Pointer::position()).nonroundedIso);

    const auto cell = cellUnderFinger();
    // Contents are compared, not cells, so the old mark stays when the finger moves between two
    // cells that give the same content.
    if (lastCell && contentOf(lastCell) != contentOf(cell)) mergeMechanics().hideRemoving(lastCell->coordinates);
    if (cell) mergeMechanics().showRemoving(cell->coordinates);
    lastCell = cell;
}

Own<MergeCell> RemoveItemButton::cellUnderFinger() const
{
    const auto tile = levelScene->userInput->getCellUnderPointer();
    return tile ? levelScene->manager->table->getCell(tile->mergeTableCoordinates()) : nullptr;
}

void RemoveItemButton::onDrop(Ref<SceneObject> surface)
{
    DragItem::onDrop(surface);
    // The cell is taken out before putAway can return early, so that the next drag doesn't start
    // with a cell from this one.
    const auto target = std::exchange(lastCell, nullptr);
    if (!putAway()) return;

    // The vibration also plays for a drop outside the cells, where there is no target and nothing
    // is removed.
    MergeVibrations::playVibration(MergeVibrationType::RemoveItem);
    if (target) removeItemAt(target->coordinates);
    if (!RemovingItemTutorial::tutorialId()->isFinished()) RemovingItemTutorial::startTutorial();
}

void RemoveItemButton::onDragCutOff()
{
    DragItem::onDragCutOff();
    const auto target = std::exchange(lastCell, nullptr);
    if (putAway() && target) mergeMechanics().hideRemoving(target->coordinates);
}

bool RemoveItemButton::putAway()
{
    // Emptying the member first makes a second call return false. The picture and the button are
    // restored even if the board has closed meanwhile, but mergeMechanics goes through the scene's
    // manager, so the highlight is touched only after the check.
    const auto picture = std::exchange(removeItemRenderer, nullptr);
    if (!picture) return false;
    picture->destroy();
    layout->setState(RemoveItemButtonState::Normal);
    if (!isBoardOpen()) return false;

    mergeMechanics().highlightItemsForRemoving(false);
    return true;
}

void RemoveItemButton::removeItemAt(MergePoint point) const
{
    // A refused removal leaves the item in place, so the mark from the last move has to be taken
    // off here.
    if (!mergeMechanics().tryToRemoveItem(point)) return mergeMechanics().hideRemoving(point);

    TutorialProgress& tutorial = *TutorialManager::Instance().TutorialRemovingItem;
    if (!tutorial.isFinished()) tutorial.markAsFinished(); // The player has found out how it works.
}

}
