/*
 * Drives the bubble that shows what a producer gives next and warns when the board is too full for
 * it. The icon comes from the production logic, and the state from comparing the free cells with
 * the items that remain. Both are refreshed as the pointer is set up, shown or given content, and
 * after show() a change in the number of free cells calls setState() as well.
 */
#include "world/pointers/produced_item_pointer.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_production_logic.h"
#include "board/model/merge_cell_content.h"
#include "board/model/merge_item.h"
#include "board/tables/merge_tables_manager.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/state_layout.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/merge_item_sprite_viewer.h"
#include "world/pointers/part_depth.h"

namespace quarrytide {

void ProducedItemPointer::init(
    Ref<ISubjectContext> context, Ref<CellContentRenderer> parent, const ItemPointerInfo& info)
{
    ItemPointer::init(context, parent, info);
    setProducedIcon();
    setPointerSize(CellPointerSize::Small);
    showWorldEnergy(energyRequired);
}

void ProducedItemPointer::show()
{
    ItemPointer::show();
    gameRunner()->mergeMechanics->onFreeCellsChange.subscribe(context(), [this] { setState(); });
    setProducedIcon();
}

void ProducedItemPointer::initContent(const Own<MergeCellContent>& content)
{
    ItemPointer::initContent(content);
    // The mark appears once the current batch is used up, as the next one is what costs energy.
    if (energyRequired) energyRequired->object()->setActive(currentContent->remainingItems == 0);
    setState();
    // Without this stop a second endless swing would run beside the first one.
    manager->stopAllActions(node);
    moveUpAndDown();
}

void ProducedItemPointer::setDepth(int basicDepth)
{
    ItemPointer::setDepth(basicDepth);
    // The item lies above the red bubble, and the energy mark above both: a basic depth of 10
    // gives 13, 14 and 15.
    setPartDepth(redPointer, basicDepth + 3);
    setPartDepth(spriteViewer, basicDepth + 4);
    setPartDepth(energyRequired, basicDepth + 5);
}

void ProducedItemPointer::setProducedIcon()
{
    if (!currentContent) return parent()->hidePointer();
    // When the logic names no item, the previous icon stays.
    if (const MergeItem* next = gameRunner()->mergeProductionLogic->getProductionItem(currentContent, &currentItem()))
        showItem(*next);
}

void ProducedItemPointer::showItem(const MergeItem& item)
{
    const auto group = MergeTablesManager::Instance().mergeItemsRendering()->getGroupConfig(item.groupId);
    if (group && spriteViewer) spriteViewer->setupSpriteWithParameters(group->getSpriteParamsForLevel(item.level));
}

void ProducedItemPointer::setState()
{
    // The parent is tested first because lacksRoom() reads the content through it.
    if (pointerState && parent())
        pointerState->setState(lacksRoom() ? ProducedItemPointerState::Red : ProducedItemPointerState::Default);
}

bool ProducedItemPointer::lacksRoom() const
{
    const MergeCellContent& content = *parent()->currentContent;
    const SpecialItemType type = content.item->specialItemType;
    // The last item of a spent field or source takes the cell that its producer leaves.
    const bool leavesItsCell = content.remainingItems == 1 && content.remainingProductionLimit == 1
        && (type == SpecialItemType::CropsRemoving || type == SpecialItemType::Source);
    // Three remaining items lack room with 2 free cells, while 3 free cells are just enough.
    return !leavesItsCell && gameRunner()->mergeMechanics->onFreeCellsChange.value() < content.remainingItems;
}

void ProducedItemPointer::moveUpAndDown()
{
    const auto swingTo = [this](float height) {
        // Both ends count from the initial position and not from the current one, so the bubble
        // can't drift. It swings between 5 above and 5 below, and a full cycle takes 2 seconds.
        const Vector2 target = Vector2(initialPos()) + Vector2{0, height};
        return UTweenAction::Ease(Easing::EaseOut(), UTweenAction::MoveTo(DURATION, target));
    };
    manager->runAction(node, UTweenAction::RepeatForever(swingTo(OFFSET)->then(swingTo(-OFFSET))));
}

}
