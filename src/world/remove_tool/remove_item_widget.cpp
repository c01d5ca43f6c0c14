/*
 * Answers touches on the flying picture with a draggable node that keeps a drag state and refuses
 * to be moved by the drag. Drops and clicks on it do nothing, while a position given to it is
 * passed on to the renderer, which moves the picture.
 */
#include "world/remove_tool/remove_item_widget.h"

#include "world/remove_tool/remove_item_renderer.h"

namespace quarrytide {

namespace {

// A touch of the tool's picture. It can't carry the picture, so a drag that starts there moves the camera.
class RemoveItemDraggableNode final : public IDraggableNode {
public:
    explicit RemoveItemDraggableNode(Ref<RemoveItemRenderer> renderer)
        : connectedRenderer(renderer)
    {
    }

    DragState currentState() const override { return state; }
    bool isFlyingNode() const override { return false; }
    bool canMove() const override { return false; }

    void setDragState(DragState dragState) override { state = dragState; }
    void setNewDragPosition(const DragCoordinates& isoPosition) override
    {
        // The reference comes from the widget's associatedRenderer, which is empty until the
        // renderer's made() has set it.
        if (connectedRenderer) connectedRenderer->setPosition(isoPosition.nonroundedIso);
    }
    void triggerDragDrop(Vector2) override { }
    void triggerClick(DragState) override { }
    void triggerDropAndMoveBack() override { }

private:
    const Ref<RemoveItemRenderer> connectedRenderer;
    DragState state = DragState::None;
};

}

Own<IDraggableNode> RemoveItemWidget::createDraggableNode(Ref<MergeGameRunner>)
{
    return make<RemoveItemDraggableNode>(associatedRenderer);
}

}
