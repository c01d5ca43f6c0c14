/*
 * Binds a bubble to the view of one item, puts it above that view, and passes taps on as cell
 * coordinates. init takes the runner and the content from the view before anything reads them,
 * then places the bubble, lets subclasses fill it, and sets the depths. Depth follows the cell:
 * updateCoordinates stores a new point and goes through updateDepth to the virtual setDepth, where
 * subclasses can raise their own parts.
 */
#include "world/pointers/item_pointer.h"

#include "board/game/merge_game_runner.h"
#include "board/model/merge_cell_content.h"
#include "board/model/merge_item.h"
#include "board/view/i_rendering_api.h"
#include "board/view/pointer_button_click_handler.h"
#include "engine/ui/sprite.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/composition/world_icon_storage.h"
#include "world/iso/z_depth.h"
#include "world/pointers/part_depth.h"

namespace quarrytide {

const MergeItem& ItemPointer::currentItem() const
{
    return *currentContent->item;
}

void ItemPointer::init(Ref<ISubjectContext> context, Ref<CellContentRenderer> parent, const ItemPointerInfo& info)
{
    _parent = parent;
    _gameRunner = parent->gameRunner;
    _context = context.own();
    currentContent = parent->currentContent;

    // The content must be bound by now, because currentItem dereferences it. This call also
    // gathers the widgets that updateDepth needs below.
    updatePosition(info.parentHeight, currentItem().itemCenterPoint, currentItem().itemPointerYOffset);
    _initialPos = object()->localPosition();
    initContent(currentContent);
    updateDepth();
    if (buttonClickHandler) buttonClickHandler->onClick.AddListener(this, &ItemPointer::triggerClick);
    showWorldEnergy(energyIcon);
}

void ItemPointer::initContent(const Own<MergeCellContent>& content)
{
    // A content with the same id doesn't replace the bound one, even if it is another object.
    if (!currentContent || (content && content->id != currentContent->id)) currentContent = content;
}

void ItemPointer::triggerClick()
{
    _onPointerClick.emit(_cellCoordinates);
}

Task<> ItemPointer::playAnimationAsync(MergeItemAnimationType, float, BackendTime)
{
    co_return;
}

void ItemPointer::showWorldEnergy(const Ref<Sprite>& icon) const
{
    if (!icon) return;
    // Without an entry for energy the icon keeps the picture it has.
    const WorldUiElementStorage* energy = _gameRunner->worldIconStorage->getUiElementStorage(PaymentCurrency::Energy);
    if (energy) icon->picture = energy->sprite;
}

// ---- Life -----------------------------------------------------------------------------------------------------------

void ItemPointer::hide()
{
    if (object()) object()->setActive(false);
}

void ItemPointer::show()
{
    object()->setActive(true);
}

void ItemPointer::destroy()
{
    if (object()) object()->destroy();
}

// The context is used again after each time the pointer was hidden, so the view's end alone would not release it.
void ItemPointer::destroyed()
{
    if (_context) _context->unsubscribeAll();
}

// ---- Place and depth ------------------------------------------------------------------------------------------------

void ItemPointer::updatePosition(float parentHeight, Vector3 popUpOffsets, float pointerOffset)
{
    object()->setLocalPosition(popUpOffsets + Vector3(0, getCorrectPopUpHeight(parentHeight, pointerOffset)));
    initWidgets();
}

float ItemPointer::getCorrectPopUpHeight(float parentHeight, float yOffsetFromSize) const
{
    // Half the frame's height lifts its lower edge onto the view. A frame 100 high over a view of
    // 80, with extraYOffset -4 and no other offset, gets 50 + 80 - 4 = 126.
    return static_cast<float>(background->height) / 2 + parentHeight + static_cast<float>(extraYOffset)
        + yOffsetFromSize;
}

void ItemPointer::initWidgets()
{
    // Starts afresh, so that a repeated call doesn't list a widget twice or keep one that is no
    // longer a child.
    allWidgets.clear();
    for (const auto& child : object()->children())
        if (const auto widget = child->component<Widget>()) allWidgets.push_back(widget);
}

void ItemPointer::updateCoordinates(MergePoint point)
{
    _cellCoordinates = point;
    updateDepth();
}

void ItemPointer::updateDepth()
{
    // setCellCoordinates alone doesn't come here, so it leaves the depth as it was.
    setDepth(_parent->renderingApi()->getBaseDepth(ZDepth::UIDepthPointers, _cellCoordinates));
}

void ItemPointer::setDepth(int basicDepth)
{
    savedDepth = basicDepth;
    setPartDepth(backgroundTail, basicDepth + 1);
    setPartDepth(background, basicDepth + 1);
    for (const auto& widget : allWidgets) setPartDepth(widget, basicDepth + 2);
    // Comes after the loop, which would otherwise bring the icon back to + 2 if it is a direct
    // child.
    setPartDepth(energyIcon, basicDepth + 3);
}

}
