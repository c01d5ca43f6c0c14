#pragma once

#include "engine/core/task.h"

#include <vector>

namespace quarrytide {

class GameScene;
class ITask;
class MergeGameRunner;
struct MergeItem;

// Shows the pop-up of a task. Its find button closes it and points at something on the board that helps with the task.
class TaskPopUpRoute {
public:
    static constexpr int HIDE_AFTER_USE_SECONDS = 3;

    // Ends when the pop-up has gone. Outside a world scene it shows nothing.
    static Task<> startRoute(Own<ITask> task, Ref<GameScene> scene);
    // The items of the goal's group up to the goal. A task that has no goal, or a note instead, has none.
    static std::vector<const MergeItem*> getChainItems(const ITask& task);

private:
    static void onFindButtonClick(const ITask& task, GameScene& scene, MergeGameRunner& gameRunner);
};

}
