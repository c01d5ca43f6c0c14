/*
 * Turns presses and pointer moves into a drag that ends in either a drop or a cut-off. The first
 * move after a press starts it, so a press without a move never reaches onDrop().
 */
#include "engine/ui/drag_item.h"

#include "engine/input/collider.h"
#include "engine/input/pointer.h"
#include "engine/ui/ui_rect.h"

namespace quarrytide {

void DragItem::pressed(bool down)
{
    held = down;
    // `dragging` is cleared before onDrop() runs, so a cut-off caused by the drop doesn't report a
    // second end.
    if (down || !std::exchange(dragging, false)) return;
    const auto collider = object()->component<Collider>();
    if (collider) collider->setEnabled(false); // to see what lies below
    const auto surface = Pointer::under(Pointer::position());
    if (collider) collider->setEnabled(true);
    onDrop(surface);
}

void DragItem::dragged(Vector2 delta)
{
    if (!held) return;
    // The start comes before the first move, so that `restingPlace` is still the untouched
    // position.
    if (!std::exchange(dragging, true)) onDragStart();
    onDragMove(delta * UiScreen::unitsPerPixel());
}

void DragItem::cutOffDrag()
{
    held = false;
    if (std::exchange(dragging, false) && object()) onDragCutOff();
}

void DragItem::onDragStart()
{
    restingPlace = object()->localPosition();
}
void DragItem::onDragMove(Vector2 delta)
{
    object()->setWorldPosition(object()->worldPosition() + Vector3(delta));
}
void DragItem::onDrop(Ref<SceneObject>)
{
    object()->setLocalPosition(restingPlace);
}
void DragItem::onDragCutOff()
{
    object()->setLocalPosition(restingPlace);
}

}
