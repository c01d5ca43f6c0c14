/*
 * Builds the object trees of an item's view. A cell's root gets the widget, a tween node, a
 * subject context and the iso parts; its "Content" child has a frame and a tween node of its own,
 * so the two can be animated apart. CellContentRootWidget is laid out separately and later
 * attached inside that child.
 */
#include "engine/ui/widget.h"
#include "runtime/subjects/scene_context.h"
#include "shell/layouts/place.h"
#include "shell/widgets/backward_timer.h"
#include "world/board_view/cell_content_root_widget.h"
#include "world/board_view/cell_content_widget.h"
#include "world/board_view/iso_2d_tile.h"
#include "world/iso/iso_transform.h"

namespace quarrytide {

namespace {
constexpr int contentWidth = 200;
constexpr int contentHeight = 100; // A small item reaches about this far above the middle of its cell.

Ref<Widget> addContentFrame(const Ref<SceneObject>& object)
{
    const auto frame = object->addComponent<Widget>();
    // The pivot lies at the bottom, so the frame reaches its 100 units upwards from where the item
    // stands.
    frame->pivot = Pivot::Bottom;
    frame->setSize(contentWidth, contentHeight);
    return frame;
}
}

void CellContentWidget::layOut(Ref<SceneObject> root)
{
    const auto widget = root->addComponent<CellContentWidget>();
    widget->rootNode = addContentFrame(root);
    widget->tweenNode = root->addComponent<UTweenable>();
    widget->context = root->addComponent<RootSubjectContext>();
    widget->isoTransform = root->addComponent<IsoTransform>();
    // Depth is handed out by CellContentRenderer::setDepth, so the transform must not set one of
    // its own.
    widget->isoTransform->disableAutoDepth = true;
    widget->iso2dTile = root->addComponent<Iso2dTile>();

    const auto content = SceneObject::create("Content", root);
    widget->contentNode = addContentFrame(content);
    widget->contentTweenNode = content->addComponent<UTweenable>();
}

// A timer only runs when it has a label to write to. Nobody sees this one: pointers show the time.
Ref<BackwardTimer> CellContentWidget::contentTimer()
{
    // A view has one timer at most. Later callers share it and whatever end time it was last
    // given.
    if (const auto timer = object()->component<BackwardTimer>()) return timer;
    const auto hidden = SceneObject::create("Timer", object());
    // Only the label's object is inactive. The timer sits on the view's own object, which stays
    // active.
    hidden->setActive(false);
    const auto timer = object()->addComponent<BackwardTimer>();
    timer->timerLabel = Place(hidden, rootNode->rect()).label(std::string());
    return timer;
}

void CellContentRootWidget::layOut(Ref<SceneObject> root)
{
    const auto widget = root->addComponent<CellContentRootWidget>();
    widget->contentNode = addContentFrame(root);
    widget->tweenNode = root->addComponent<UTweenable>();
    widget->tween = root->addComponent<UTweenManager>();
}

}
