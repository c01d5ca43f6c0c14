/*
 * Opens the pop-up for a task and answers its find button. The route works out the chain from the
 * task's goal, waits for the pop-up, and connects the button through the callback that runs once
 * the pop-up is filled. A tap hides the pop-up and then looks for a hint item on the board. What
 * follows is a tutorial, a toast, or a camera move with a brief arrow.
 */
#include "popups/tasks/task_pop_up_route.h"

#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/model/items_list.h"
#include "board/model/merge_item.h"
#include "board/model/merge_table.h"
#include "board/tables/i_merge_table_controller.h"
#include "catalogue/tasks/create_object_task.h"
#include "catalogue/tasks/merge_move_task.h"
#include "catalogue/tasks/merge_move_task_info.h"
#include "data/translations/translation.h"
#include "popups/tasks/task_pop_up.h"
#include "tutorials/direct/tutorial_merge_task.h"
#include "world/board_view/arrow_type.h"
#include "world/board_view/brief_arrow.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/iso/isometric.h"
#include "world/iso/merge_user_input.h"

namespace quarrytide {

namespace {
// A creation task gives its item, and a merge move task its last item unless it has a note.
// Another kind of task gives an empty reference, which leads to an empty chain.
ItemRef chainGoalOf(const ITask& task)
{
    if (const auto* creation = dynamic_cast<const CreateObjectTask*>(&task)) return creation->info().mergeItems.item();
    const auto* moves = dynamic_cast<const MergeMoveTask*>(&task);
    return moves && !moves->info().taskCondition.note ? moves->info().desiredLastItem : ItemRef();
}

// The hints are tried in the task's order, and the first one present on the board wins, at the
// first of its places. Nothing comes back if none is there.
std::optional<MergePoint> findHintItem(const ITask& task, const IMergeTableController& board)
{
    for (const MergeItem* item : task.getHintItems())
        if (const auto places = board.getItemLocations(item); !places.empty()) return places.front();
    return {};
}

void showCantFoundItemToast(GameScene& scene)
{
    scene.showToast({.text = Translation::_("Continue to merge objects to complete this task"),
        .displayMode = DisplayMode::OneAtTime,
        .depth = GameScene::TopMostDepth()});
}
}

Task<> TaskPopUpRoute::startRoute(Own<ITask> task, Ref<GameScene> scene)
{
    const auto gameRunner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    if (!scene || !gameRunner) co_return;
    const auto connect = [=](Ref<TaskPopUp> popUp) {
        // The listener captures its handles by value, because it runs on a later tap, when this
        // function's locals can't be relied on.
        popUp->signalOnFindButtonClick.AddListener(popUp, [=] {
            if (popUp->hideStarted()) return; // The button still takes taps while the pop-up slides out.
            popUp->hide();
            onFindButtonClick(*task, *scene, *gameRunner);
        });
    };
    co_await TaskPopUp::createPopUp(scene, {task, getChainItems(*task)}, gameRunner->worldIconStorage, connect);
}

std::vector<const MergeItem*> TaskPopUpRoute::getChainItems(const ITask& task)
{
    std::vector<const MergeItem*> chain;
    // Levels start at 0 and include the goal's: a goal of level 3 gives four items, the number
    // from which the pop-up scrolls. A goal of level 0 gives one, which the pop-up treats as no
    // chain.
    if (const ItemRef goal = chainGoalOf(task))
        for (int level = 0; level <= goal->level; ++level)
            chain.push_back(ItemListBuilder::getItem(goal->groupId, level));
    return chain;
}

void TaskPopUpRoute::onFindButtonClick(const ITask& task, GameScene& scene, MergeGameRunner& gameRunner)
{
    const auto point = findHintItem(task, *gameRunner.tableController);
    // The tutorial is for merge move tasks with no hint item on the board. Other kinds fall
    // through to the toast.
    if (!point && task.taskInfo->analyticsType() == MergeMoveTaskInfo::TYPE_ID)
        return Tutorial_MergeTask::startTutorial();
    // The content is empty both without a point and when the cell holds nothing, so one check
    // covers the two cases.
    const auto content = point ? contentOf(gameRunner.table->getCell(*point)) : nullptr;
    if (!content) return showCantFoundItemToast(scene);
    const Vector2 place = *point;
    // The board lies flat in the isometric space, so its y becomes the third coordinate: cell (4,
    // 7) is passed as {4, 0, 7}.
    gameRunner.userInput->moveCameraToPositionWithBlock(Isometric::IsoToScreen({place.x, 0, place.y}));
    BriefArrow::pointAt(
        gameRunner.getCellContentRenderer(content), ArrowType::ItemAndNearPointer, HIDE_AFTER_USE_SECONDS);
}

}
