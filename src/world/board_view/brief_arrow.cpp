#include "world/board_view/brief_arrow.h"

#include "engine/core/waits.h"
#include "tutorials/widgets/tutorial_arrow.h"
#include "world/board_view/cell_content_renderer.h"

namespace quarrytide {

namespace {
Task<> removeLater(Ref<TutorialArrow> arrow, double seconds)
{
    co_await delay(seconds * 1000);
    // When this arrow has gone meanwhile, the one that the view shows now is somebody else's.
    if (arrow && arrow->lastContentRenderer) arrow->lastContentRenderer->destroyHintArrow();
}
}

void BriefArrow::pointAt(const Ref<CellContentRenderer>& view, ArrowType type, double seconds)
{
    if (view && view->canShowAutoHintArrow()) forget(removeLater(view->createHintArrow(type), seconds));
}

}
