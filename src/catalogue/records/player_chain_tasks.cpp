/*
 * Keeps the player's progress in packages of chained tasks. A package is looked up in the player's
 * list by its id and a chain in the package by its number, and both can be created on demand.
 * Merging a saved copy settles the completed chains first, then the states of the chains still
 * under way.
 */
#include "catalogue/records/player_chain_tasks.h"

#include "backend/records/merge_player.h"
#include "data/records/record_lists.h"
#include "engine/core/random.h"

namespace quarrytide {

// Returns null only for an unknown chain with createNew off, which lets the merge below tell a
// missing chain from an untouched one.
Own<PlayerChainState> PlayerChainTasks::getChainState(int chainId, bool createNew)
{
    const auto known = findRecord(chainStates, &PlayerChainState::chainId, chainId);
    if (known || !createNew) return known;
    const auto state = make<PlayerChainState>();
    state->chainId = chainId;
    return chainStates.emplace_back(state);
}

void PlayerChainTasks::overrideTasks(const PlayerChainTasks& newTasks, bool overrideCompletedTasks)
{
    if (&newTasks == this) return;
    const auto isComplete = [&](int chain) {
        return std::ranges::find(completedChains, chain) != completedChains.end();
    };
    // This comes first because isComplete reads the list as it grows. If the copy has completed
    // chain 4, a plain merge then drops the local state of 4 below.
    for (const int chain : newTasks.completedChains)
        if (!isComplete(chain)) completedChains.push_back(chain);
    std::erase_if(chainStates, [&](const Own<PlayerChainState>& state) {
        return overrideCompletedTasks ? !findRecord(newTasks.chainStates, &PlayerChainState::chainId, state->chainId)
                                      : isComplete(state->chainId);
    });

    for (const Own<PlayerChainState>& saved : newTasks.chainStates) {
        // Completion wins even when the copy overrides: an open state in the copy doesn't reopen a
        // chain.
        if (isComplete(saved->chainId)) continue;
        const Own<PlayerChainState> state = getChainState(saved->chainId, false);
        if (!state) {
            chainStates.push_back(saved);
        } else if (overrideCompletedTasks) {
            state->completedTasks = saved->completedTasks;
            state->unlockedTasks = saved->unlockedTasks;
        } else {
            // Must run before the counts are raised. With 2 tasks and progress 5 here against 3
            // tasks and progress 1 in the copy, the result is 3 and 1. Raised first, the counts
            // would look equal and the old 5 would survive.
            if (saved->completedTasks > state->completedTasks)
                state->lastProgress = saved->lastProgress;
            else if (saved->completedTasks == state->completedTasks)
                state->lastProgress = std::max(state->lastProgress, saved->lastProgress);
            state->completedTasks = std::max(state->completedTasks, saved->completedTasks);
            state->unlockedTasks = std::max(state->unlockedTasks, saved->unlockedTasks);
        }
    }
}

Own<PlayerChainTasks> PlayerChainTasksExtensions::getOrCreateChainTasks(MergePlayer& player, const std::string& tasksId)
{
    if (tasksId.empty()) return {};
    if (const auto known = findRecord(player.chainTasks, &PlayerChainTasks::tasksId, tasksId)) return known;
    const auto tasks = make<PlayerChainTasks>();
    tasks->tasksId = tasksId;
    // Just a new record gets a revision here; a known one is returned as it is.
    tasks->revision = newGuid();
    return player.chainTasks.emplace_back(tasks);
}

}
