#pragma once

#include "data/json/json_support.h"

namespace quarrytide {

// A chain that was started and isn't complete.
struct PlayerChainState : JSONSupport {
    int chainId = 0;
    int completedTasks = 0; // The number of completed tasks, which is also the index of the current one.
    int unlockedTasks = 0; // not 0 once the chain is open
    int lastProgress = 0; // The progress of the current task.

    void fields(Fields& f) override
    {
        f("chainId", chainId);
        f("completedTasks", completedTasks);
        f("unlockedTasks", unlockedTasks);
        f("lastProgress", lastProgress);
    }
};

// The progress in one package of tasks.
struct PlayerChainTasks : JSONSupport {
    std::string tasksId;
    std::vector<int> completedChains;
    Guid revision; // Each save generates a new revision.
    std::vector<Own<PlayerChainState>> chainStates;

    Own<PlayerChainState> getChainState(int chainId, bool createNew); // A new one joins the list.
    // Takes over a saved copy: what is complete on either side, and of each chain the progress that went further, or
    // the copy's when it overrides. The revision stays.
    void overrideTasks(const PlayerChainTasks& newTasks, bool overrideCompletedTasks);
    void fields(Fields& f) override
    {
        f("tasksId", tasksId);
        f("completedChains", completedChains);
        f("chainStates", chainStates);
        f("revision", revision);
    }
};

struct MergePlayer;
struct PlayerChainTasksExtensions {
    // Makes an empty record for a package that the player has never touched; none without an id.
    static Own<PlayerChainTasks> getOrCreateChainTasks(MergePlayer& player, const std::string& tasksId);
};

}
