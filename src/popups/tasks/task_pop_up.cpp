/*
 * Fills the task pop-up with the task's icon, description and prizes, and with either a chain of
 * merges or a note. The creator stores the arguments, runs init and then the caller's callback,
 * while start does the placing that needs measured texts and blocks. The number of chain items
 * decides the page in both init and start, so the two tests must agree. A subscription to the
 * task's progress closes the pop-up at the maximum.
 */
#include "popups/tasks/task_pop_up.h"

#include "catalogue/tasks/i_task.h"
#include "data/translations/translation.h"
#include "economy/rewards/currency_prize_logic.h"
#include "engine/ui/grid.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/table.h"
#include "popups/discoveries/one_source_block.h"
#include "popups/pieces/reward_item.h"
#include "shell/text/ui_rich_label.h"
#include "shell/widgets/gg_button.h"
#include "shell/widgets/state_layout.h"
#include "world/composition/world_icon_storage.h"
#include "world/task_icons/task_icon.h"

namespace quarrytide {

Task<bool> TaskPopUp::createPopUp(
    Ref<GameScene> parent, Params args, Own<WorldIconStorage> worldIconStorage, Fill<TaskPopUp> callback)
{
    return show<TaskPopUp>(parent, [=](Ref<TaskPopUp> popUp) {
        // The arguments must be in place before init, which reads the task from them. The caller's
        // callback comes last and finds the widgets filled.
        popUp->args = args;
        popUp->init(*worldIconStorage);
        if (callback) callback(popUp);
    });
}

void TaskPopUp::init(const WorldIconStorage& worldIconStorage)
{
    const TaskCondition& condition = args.task->taskInfo->taskCondition;
    taskIcon->init(args.task, worldIconStorage);
    description->text = Translation::_(condition.description);
    initRewards(worldIconStorage);
    // A chain of a single item has no merge to show, so it counts as no chain and the note's page
    // is used.
    if (args.chainItems.size() > 1) {
        layout->setState(Mode::WithChains);
        initChain();
    } else {
        taskNote->text = condition.note ? Translation::_(*condition.note) : "";
        layout->setState(Mode::None);
    }
    args.task->progress.subscribe(context, [this](int progress) { checkTaskProgress(progress); });
    // The click is passed on to the pop-up's own signal, so the caller decides what finding means.
    findButton->signalOnClick.AddListener(signalOnFindButtonClick);
    // Both inner panels go one step above the pop-up's own depth.
    scrollPanel->depth = rewardPanel->depth = myDepth + 1;
}

void TaskPopUp::initRewards(const WorldIconStorage& worldIconStorage)
{
    // What the grid already holds is cleared first, so filling it again does not double the
    // prizes.
    rewards->object()->destroyChildren();
    for (const CurrencyPrizeInfo& prize : CurrencyPrizeLogic::getCurrencyPrizes(args.task->taskInfo->prizes)) {
        const auto item = rewardItem.instantiate<RewardItem>(rewards->object());
        item->object()->setName(enumName(prize.currency));
        item->init(worldIconStorage.getUiElementStorage(prize.currency)->currencyTexture.largeIcon());
        item->setQuantity(prize.amount);
    }
    rewards->reposition();
}

void TaskPopUp::initChain()
{
    chainGrid->object()->destroyChildren();
    // The goal is recognised by its pointer, which must therefore stand once in the chain, at the
    // end.
    for (const MergeItem* item : args.chainItems)
        oneSourceBlock.instantiate<OneSourceBlock>(chainGrid->object())
            ->init(*item, item == args.chainItems.back() ? OneSourceBlock::Mode::LastItem : OneSourceBlock::Mode::None);
}

// The description and its note stand together in the middle of their page, however long they are.
void TaskPopUp::centreTexts() const
{
    // With a description 100 high and a note 40 high, the description moves up by (60 + 40) / 2 =
    // 50 and the note down by (60 + 100) / 2 = 80. Together they span from 100 above the middle to
    // 100 below it, with 60 between them.
    const float gap = taskNote->text.empty() ? 0 : 60;
    const Vector2 middle = notePage->localPosition();
    description->object()->move(middle + Vector2{0, (gap + taskNote->printedSize().y) / 2});
    taskNote->object()->move(middle - Vector2{0, (gap + description->printedSize().y) / 2});
}

// Texts and chains can be measured only now that they are alive. A long chain shows its end, where the goal stands.
void TaskPopUp::start()
{
    if (args.chainItems.size() <= 1) return centreTexts();
    chainGrid->reposition();
    scrollView->reset();
    // Three items stay where the reset put them, and from four on the view moves almost to its
    // end.
    if (args.chainItems.size() >= MIN_SCROLL_QUANTITY) scrollView->setDragAmount({0.95f, 0});
}

void TaskPopUp::checkTaskProgress(int progress)
{
    // Progress can still be reported once the pop-up is gone, so its existence is checked before
    // it is hidden.
    if (exists() && progress >= args.task->maxProgress()) hide();
}

}
