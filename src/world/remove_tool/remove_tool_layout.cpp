/*
 * Puts together the tool's button on the HUD and the picture that flies over the board. addTo
 * makes one area that carries the button, its subject context, its collider and its state layout,
 * and hands these to the button, whose onStart relies on them.
 */
#include "engine/input/collider.h"
#include "runtime/subjects/scene_context.h"
#include "shell/widgets/state_layout.h"
#include "world/art/hud/hud_art.h"
#include "world/art/hud/icons.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/hud/hud_pieces.h"
#include "world/remove_tool/remove_item_button.h"
#include "world/remove_tool/remove_item_widget.h"

namespace quarrytide {

Ref<RemoveItemButton> RemoveItemButton::addTo(const Ref<SceneObject>& hud, Ref<MergeWorldSceneBase> scene)
{
    constexpr float side = 112;
    constexpr unsigned slate = 0x8296b4;
    const auto area =
        HudPieces::at(HudPieces::addWidget(hud, HudPlace::RemoveItem), {}, {side, side}).widget<Widget>("Tool");
    const auto button = area->object()->addComponent<RemoveItemButton>();
    button->levelScene = scene;
    button->context = area->object()->addComponent<RootSubjectContext>();

    // The collider has the same side as the area, so the touch zone matches the medallion's place.
    const auto collider = area->object()->addComponent<BoxCollider>();
    collider->size = {side, side};
    button->buttonCollider = collider;

    button->layout = area->object()->addComponent<StateLayout>();
    button->layout->add(RemoveItemButtonState::Normal,
        {Place::within(area).picture(HudArt::medallion(slate, Icons::of(Icon::RemoveTool)))});
    // The medallion stays without its icon during a drag, as the tool itself is then over the
    // board.
    button->layout->add(RemoveItemButtonState::InMove, {Place::within(area).picture(HudArt::medallion(slate))});
    // This state draws nothing but doesn't stop touches, which is why onStart also disables the
    // collider.
    button->layout->add(RemoveItemButtonState::Hide, {});
    button->layout->setState(RemoveItemButtonState::Normal);
    return button;
}

// The tool hangs up and to the right of the finger, so that the item which it would take stays in sight.
void RemoveItemWidget::layOut(Ref<SceneObject> root)
{
    // The depth is fixed here because the widget's setDepth ignores what it is given.
    root->addComponent<RemoveItemWidget>();
    Place(root, {-5, -10, 130, 130}).picture(Icons::of(Icon::RemoveTool))->depth = DEPTH;
}

}
