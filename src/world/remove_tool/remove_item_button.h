#pragma once

#include "board/game/board_fwd.h"
#include "board/model/merge_point.h"
#include "engine/ui/drag_item.h"

namespace quarrytide {

class Collider;
class IExperienceLockController;
class MergeWorldSceneBase;
class RemoveItemRenderer;
class RootSubjectContext;
class StateLayout;

enum class RemoveItemButtonState { Normal = 0, InMove = 1, Hide = 2 };

// The remove tool on the HUD. The player drags it onto an item to throw that item away. The button itself stays where
// it is, while a picture of the tool follows the finger over the board.
class RemoveItemButton : public DragItem {
public:
    static constexpr auto targetZone = "Fog-Zone-7"; // The tool is hidden until this zone is open.

    static Ref<RemoveItemButton> addTo(const Ref<SceneObject>& hud, Ref<MergeWorldSceneBase> scene);

    // Set by the layout.
    Ref<StateLayout> layout;
    Ref<MergeWorldSceneBase> levelScene;
    Ref<RootSubjectContext> context;
    Ref<Collider> buttonCollider;

    void onStart();

protected:
    void onDragStart() override;
    void onDragMove(Vector2 delta) override;
    void onDrop(Ref<SceneObject> surface) override;
    void onDragCutOff() override;
    void onItemClick() override;

private:
    void onCloudUpdated();
    void unlockFeature();
    bool isBoardOpen() const;
    bool putAway(); // after a drag; tells whether the tool was over a board that is still open
    MergeMechanics& mergeMechanics() const;
    Own<MergeCell> cellUnderFinger() const;
    void removeItemAt(MergePoint point) const;

    Own<IExperienceLockController> lockController;
    Own<RemoveItemRenderer> removeItemRenderer; // None unless the tool is dragged.
    Own<MergeCell> lastCell; // It lay under the finger at the last move, and may be none.
};

}
