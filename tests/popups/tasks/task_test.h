/*
 * Gives the task tests a board with chosen chains of tasks and the means to walk through what they
 * present. playWith writes the chains into the player's record, makeAMove triggers the flows, and
 * seeAll works through dialogs and cards and returns a short text to compare. icons() tells the
 * state of the strip in a similar short form. playWith has to come first, since the other helpers
 * look at the running scene.
 */
#pragma once

#include "catalogue/tasks/i_task.h"
#include "engine/core/text.h"
#include "kit/board_test.h"

#include "catalogue/records/player_chain_tasks.h"
#include "kit/finished_tasks.h"
#include "popups/dialogs/main_dialog_viewer.h"
#include "popups/tasks/task_requirement_pop_up.h"
#include "shell/widgets/candy_label.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/task_icons/task_icon.h"
#include "world/task_icons/task_icons_list_view.h"

namespace quarrytide {

// Plays on the board with a few chosen chains of tasks. All other chains are completed, and no prize brings a new
// level.
class TaskTest : public BoardTest {
public:
    static constexpr auto ITEMS = "main-create-object", MOVES = "main-merge-move";

    // Where the player stands in one chain. completedTasks is also the index of the task now
    // shown: {ITEMS, 101, 1, 1} is 101.1. The defaults give an open first task, and unlockedTasks
    // 0 a chain not yet presented.
    struct Chain {
        const char* tasksId;
        int chainId;
        int unlockedTasks = 1, completedTasks = 0, lastProgress = 0;
    };

    TaskTest()
    {
        withTasks = true;
        level = 20;
        legend['p'] = {"doctor-hero:1"};
        legend['q'] = {"doctor-hero:2"};
        legend['D'] = {"doctor-hero:3"};
    }

    // A piece in the fifth row, below the grid, serves for moves that mean nothing.
    void playWith(Grid grid, const std::vector<Chain>& chains)
    {
        // Fills the grid up to four rows, so that the extra piece lands in row 4. Rows beyond the
        // fourth would be cut off.
        grid.resize(4, ".....");
        grid.push_back("x....");
        play(grid, [&chains](ApiPlayer& player) {
            // All chains are completed first and the chosen ones opened again after it; the other
            // way round they would be closed once more. The id must leave completedChains as well,
            // since the state is kept beside that list.
            FinishedTasks::completeAll(player);
            player.coreData->coins = player.coreData->crystals = 100;
            for (const Chain& chain : chains) {
                const auto record = PlayerChainTasksExtensions::getOrCreateChainTasks(*player.mergeData, chain.tasksId);
                std::erase(record->completedChains, chain.chainId);
                const auto state = record->getChainState(chain.chainId, true);
                state->unlockedTasks = chain.unlockedTasks;
                state->completedTasks = chain.completedTasks;
                state->lastProgress = chain.lastProgress;
            }
        });
        wait(1);
    }

    void makeAMove()
    {
        // The piece goes back and forth between columns 0 and 1, so moves can be repeated as long
        // as nothing else shifts it.
        const int from = contentAt({0, 4}) ? 0 : 1;
        dragCell({from, 4}, {1 - from, 4});
    }

    static Ref<MergeWorldSceneBase> world() { return as<MergeWorldSceneBase>(scene()); }
    static bool isDialogRunning() { return world()->dialogViewer()->isRunning(); }
    static Ref<TaskRequirementPopUp> card()
    {
        // A card that is already closing is passed over, so a caller doesn't meet the one it has
        // just tapped.
        for (const auto& card : SceneTree::componentsInScenes<TaskRequirementPopUp>())
            if (!card->hideStarted()) return card;
        return {};
    }

    void tapCard()
    {
        tap(Vector2{static_cast<float>(Screen::width()) / 2, static_cast<float>(Screen::height()) * 0.6f});
    }

    // Skips every dialog and taps every card until nothing more comes. Tells what came, as in "dialog, prize 101.0".
    std::string seeAll()
    {
        std::string seen;
        // The loop ends when neither a card nor a dialog has come within the limit of 2. When both
        // are there, the dialog is skipped first.
        while (waitUntil([] { return card() || isDialogRunning(); }, 2)) {
            wait(0.6);
            seen += seen.empty() ? "" : ", ";
            seen += isDialogRunning() ? skipDialog() : closeCard();
        }
        return seen;
    }

    std::string skipDialog()
    {
        tap("Skip");
        wait(0.7);
        return "dialog";
    }

    std::string closeCard()
    {
        const auto shown = card();
        const IChainTaskInfo& task = *shown->args.task->taskInfo;
        const bool isPrize = shown->args.mode == TaskRequirementPopUp::Mode::GivePrize;
        tapCard();
        if (!waitUntil([&shown] { return !shown; })) throw std::runtime_error("The card stays");
        return (isPrize ? "prize " : "new ") + std::to_string(task.chainId) + '.'
            + std::to_string(task.chainSequenceId);
    }

    // What each icon of the strip counts, as in "101.0 0/1".
    static std::vector<std::string> icons()
    {
        std::vector<std::string> shown;
        for (const auto& icon : world()->tasksList->object()->componentsInChildren<TaskIcon>()) {
            const std::string& id = icon->object()->name();
            std::string count = icon->progressLabel->text();
            replaceAll(count, "[c][FC5E2D]", "");
            replaceAll(count, "[-][/c]", "");
            // The search from 5 skips the dot after "task", so task.main-create-object.101.0 is
            // cut behind its second dot and leaves 101.0.
            shown.push_back(id.substr(id.find('.', 5) + 1) + ' ' + count);
        }
        return shown;
    }
};

}
