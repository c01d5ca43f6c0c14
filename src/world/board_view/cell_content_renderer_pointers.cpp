/*
 * Creates, shows and hides the pointers of a cell's view. They are made once per type, kept in
 * existingPointers and reused, while _activePointer and _activePointerType name the one in use and
 * change together. Showing or hiding one signals onActivePointerChange and then refreshes the
 * overlays. Clicks go to the game's input handler with the view's cell.
 */
#include "world/board_view/cell_content_renderer.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics_input_handler.h"
#include "board/view/i_cell_pointer.h"
#include "engine/core/enum_name.h"
#include "engine/core/log.h"
#include "engine/ui/widget.h"
#include "runtime/subjects/subject_extensions.h"
#include "world/board_view/cell_content_widget.h"
#include "world/board_view/table_content_renderer.h"
#include "world/pointers/card_slide.h"
#include "world/pointers/item_pointer_info.h"

namespace quarrytide {

Ref<ICellPointer> CellContentRenderer::getPointer(CellPointerType type) const
{
    const auto* pointer = existingPointers.get(type);
    return pointer ? *pointer : nullptr;
}

Ref<ICellPointer> CellContentRenderer::createOrGetPointer(CellPointerType type, bool isShowPointer)
{
    auto pointer = getPointer(type);
    if (!pointer) pointer = createPointer(type);
    if (pointer && isShowPointer) showPointer(pointer);
    return pointer;
}

Ref<ICellPointer> CellContentRenderer::createPointer(CellPointerType type)
{
    const auto place = CardSlide::below(widget->contentNode->object(), this);
    const auto host = tableContentRenderer->getPointerPrefab(type).instantiate(place);
    const auto pointer = host->component<ICellPointer>();
    // A prefab without the component leaves nothing in the scene, as its new object is destroyed,
    // and the caller gets null.
    if (!pointer) {
        logException("Pointer type not ICellPointer");
        host->destroy();
        return {};
    }
    existingPointers.set(type, pointer);
    pointer->setPointerType(type);
    pointer->setCellCoordinates(cellCoordinates);
    pointer->init(SubjectExtensions::createChildContext(context), this,
        {.parentHeight = static_cast<float>(widget->contentNode->height)});
    // The subscription hangs on the view's context, so destroyAnimated ends it when the view
    // starts to leave.
    pointer->onPointerClick().subscribe(context, [view = Ref(this)] {
        if (view) view->onPointerClick();
    });
    return pointer;
}

bool CellContentRenderer::isActivePointer(Ref<ICellPointer> pointer) const
{
    return pointer && pointer->pointerType() == _activePointerType;
}

void CellContentRenderer::showPointer(Ref<ICellPointer> pointer)
{
    const CellPointerType type = pointer->pointerType();
    if (type == CellPointerType::None) return;
    // Showing the active type again just renews its cell and content, without a hide, a signal or
    // a refresh of the overlays.
    if (type == _activePointerType) return updateCurrentPointer();

    hidePointer();
    // The pointer must be in existingPointers, where createPointer puts it. The stored one of that
    // type is shown, whichever object was passed in.
    const auto stored = getPointer(type);
    if (!stored) return logException("Pointer not registered " + enumName(type));
    // Both fields are set before the signal, so listeners already see the new pointer.
    _activePointer = stored;
    _activePointerType = type;
    stored->show();
    onActivePointerChange.emit();
    updateCurrentPointer();
    refreshOverlays();
}

void CellContentRenderer::hidePointer()
{
    const auto pointer = _activePointer;
    if (!pointer || !canHidePointer) return;
    pointer->hide();
    pointer->context()->unsubscribeAll();
    // The pointer stays in existingPointers for its next use. The fields are cleared before the
    // signal, so listeners find none active.
    _activePointer = nullptr;
    _activePointerType = CellPointerType::None;
    onActivePointerChange.emit();
    refreshOverlays();
}

void CellContentRenderer::updateCurrentPointer()
{
    updateItemPointerCoordinates();
    if (_activePointer) _activePointer->initContent(currentContent);
}

void CellContentRenderer::updateItemPointerCoordinates()
{
    if (_activePointer) _activePointer->updateCoordinates(cellCoordinates);
}

void CellContentRenderer::onPointerClick()
{
    gameRunner->mechanicsInputHandler->triggerPointerClick(cellCoordinates, this);
}

Task<> CellContentRenderer::showItemPopUpTimerDecreasing(BackendTime endTime)
{
    // Without an active pointer the task ends at once.
    if (_activePointer)
        co_await _activePointer->playAnimationAsync(MergeItemAnimationType::itemPopUpTimerDecreasing, 0, endTime);
}

}
