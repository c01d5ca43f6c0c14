/*
 * Keeps the idle animation, the pointer and the wait for the timer's end in step with the content
 * that a view shows. The first setup and later updates run the same three steps, so an update is
 * also the way to refresh a view. When the timer ends, the view and its content are compared
 * again, and then the feature's onTimeUp runs, which by default is one more full update.
 */
#include "features/work/work_animation_extension.h"

#include "board/game/content_of.h"
#include "board/game/i_merge_logic_extension.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/rules/merge_rules.h"
#include "engine/core/waits.h"
#include "features/work/item_timer.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/i_merge_item_renderer.h"
#include "world/pointers/timer_item_pointer.h"

namespace quarrytide {

void WorkAnimationExtension::initCell(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    // This signal redoes only the pointer. The idle state and the wait for the timer's end stay as
    // they are.
    follow(
        mergeMechanics().onPointersAllowed, *view, std::bind_front(&WorkAnimationExtension::showOrHidePointer, this));
    initOverlays(view, cell->content());
    onCellUpdated(cell, view);
}

void WorkAnimationExtension::onCellUpdated(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    updateIdleState(cell, view);
    subscribeToTimeEnd(cell, view);
    showOrHidePointer(cell, view);
}

void WorkAnimationExtension::changeItemPhase(const Own<MergeCell>& cell, ItemPhaseType)
{
    // The phase itself isn't used, as the pointer is worked out anew from the content.
    showOrHidePointer(cell, {});
}

bool WorkAnimationExtension::handles(const Own<MergeCellContent>& content) const
{
    const auto runner = gameRunner();
    // The logic extension with the same feature id decides which items belong here, so the rules
    // and the look agree on it.
    return content && runner && runner->isOpen() && runner->getLogicExtension(featureId)->isCorrectFeature(content);
}

void WorkAnimationExtension::follow(const ISubject<>& signal, CellContentRenderer& view, CellHandler handler)
{
    view.subscribeToCellEvent(view.context, signal,
        [self = Ref(this), handler = std::move(handler)](Own<MergeCell> cell, Ref<CellContentRenderer> shown) {
            // The handlers bound in initCell hold a bare this, so self has to be tested before the
            // call.
            if (self && self->handles(contentOf(cell))) handler(cell, shown);
        });
}

// ---- The end of the timer -----------------------------------------------------------------------------------------

void WorkAnimationExtension::subscribeToTimeEnd(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    const auto content = contentOf(cell);
    if (!content || !view || ItemTimer::isOver(*content)) return;
    // At its very end time a timer isn't over yet, and no later tick would come for it.
    if (!ItemTimer::runs(*content)) return forget(timeIsUpNextFrame(view));

    view->subscribeItemTimeEndEvent(
        content->lastItemRespawn, [self = Ref(this)](Own<MergeCell> cellThen, Ref<CellContentRenderer> viewThen) {
            if (self) self->timeIsUp(cellThen, viewThen);
        });
}

// With an end time of 5000 and a clock at 5000, nothing is left but the timer isn't over. A frame
// later the clock may read 5016 and it is. If the clock hasn't moved, the default onTimeUp comes
// back here through onCellUpdated and waits another frame.
Task<> WorkAnimationExtension::timeIsUpNextFrame(Ref<CellContentRenderer> view)
{
    co_await nextFrame();
    if (view && handles(view->currentContent)) timeIsUp(gameRunner()->getCell(view->currentContent), view);
}

void WorkAnimationExtension::timeIsUp(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    // By now the view may show other content than the cell holds. A late call for the old content
    // must not update it.
    if (view && contentOf(cell) == view->currentContent && handles(view->currentContent)) onTimeUp(cell, view);
}

// ---- Pointers and signs -------------------------------------------------------------------------------------------

void WorkAnimationExtension::showOrHidePointer(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    const auto content = contentOf(cell);
    if (!handles(content)) return;
    if (!view) view = gameRunner()->getCellContentRenderer(content);
    if (!view) return;

    if (isPointerAllowed(view, content))
        updatePointer(content, *view);
    else
        view->hidePointer();
}

void WorkAnimationExtension::show(CellPointerType type, CellContentRenderer& view)
{
    view.createOrGetPointer(type, true);
}

void WorkAnimationExtension::showTimer(CellContentRenderer& view, bool canSpeedUpForRv)
{
    // The end time is set before the pointer is shown, so that it doesn't come up with an old
    // countdown.
    const auto timer = view.createOrGetPointer<TimerItemPointer>(CellPointerType::Timer, false);
    timer->setEndTimeFromMergeItem(canSpeedUpForRv);
    view.showPointer(timer);
}

void WorkAnimationExtension::updateBuildingAttention(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    updateIdleState(cell, view);
    view->getOrCreateOverlay(MergeOverlayType::BuildingInfo)->playIdleAnimations();
}

}
