/*
 * Lists the task chains of the main world and changes the player's progress in them. Each draw
 * collects the chain providers anew, lets the tester pick one, builds its rows from the catalogue
 * and the player's progress, and offers commands for the picked row. Unlocking works by marking
 * the required chains as completed, and completing a task does the same first. Changes to the
 * progress records are passed on for saving through pending actions or saveOnBackend.
 */
#include "devtools/pages/board/chain_tasks_game_test.h"

#include "backend/player/api_pending_actions.h"
#include "board/game/i_merge_world_controller.h"
#include "catalogue/records/chain_tasks_actions.h"
#include "catalogue/records/player_chain_tasks.h"
#include "catalogue/tasks/chain_tasks_utilities.h"
#include "catalogue/tasks/i_chain_tasks_provider.h"
#include "catalogue/tasks/i_task_controller.h"
#include "catalogue/tasks/i_task_package.h"
#include "devtools/pages/page_texts.h"
#include "world/composition/merge_worlds_manager.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>

namespace quarrytide {

namespace {
// One row of the list of chains.
struct ChainState {
    Own<ITaskChain> chain;
    bool completed = false;
    int completedTasks = 0;

    std::string name() const { return fmt::format("{}<{}>", chain->internalName, chain->chainId); }
    std::string text() const
    {
        const int all = chain->tasksCount();
        // A completed chain shows its full count whatever the counter says: with 5 tasks and a
        // counter of 2 it reads "[5 of 5][Done]" in place of "[2 of 5]".
        return fmt::format("{}[{} of {}]{}", name(), completed ? all : completedTasks, all, completed ? "[Done]" : "");
    }
};

std::map<std::string, Own<IChainTasksProvider>> tasksControllers()
{
    std::map<std::string, Own<IChainTasksProvider>> providers;
    const auto tasks = MergeWorldsManager::Instance().mainWorld->tasksController();
    // Providers of other kinds of tasks are skipped. The key joins both ids with a dot, and
    // emplace keeps the first provider if a key comes twice.
    for (const auto& provider : tasks->tasksProviders())
        if (const auto chains = as<IChainTasksProvider>(provider))
            providers.emplace(tasks->controllerId() + "." + chains->tasksPackage().tasksId, chains);
    return providers;
}

std::vector<ChainState> chainStatesOf(const IChainTasksProvider& provider)
{
    PlayerChainTasks& progress = *provider.playerChainTasks();
    std::vector<ChainState> rows;
    for (const auto& chain : provider.tasksPackage().chainsList) {
        // A chain may have no state yet, and then counts as 0 tasks done.
        const auto state = progress.getChainState(chain->chainId, false);
        const bool completed = std::ranges::count(progress.completedChains, chain->chainId) > 0;
        rows.push_back({chain, completed, state ? state->completedTasks : 0});
    }
    // Sorted by name and not by the shown text, so a row keeps its place as its progress changes
    // and a selected index still means the same chain.
    std::ranges::sort(rows, {}, &ChainState::name);
    return rows;
}

// Walks the requirements depth first. If chain 3 requires 2 and 1, and 2 requires 1, the result is
// 2, 1. The starting chain is not added unless its requirements lead back to it.
void collectRequiredChains(const ITaskPackage& package, const ITaskChain& chain, std::vector<int>& required)
{
    for (const int id : chain.requiresChains) {
        if (std::ranges::count(required, id) > 0) continue;
        // Listed before the descent, so that chains which require each other end the recursion at
        // the check above.
        required.push_back(id);
        if (const auto next = package.getChainById(id)) collectRequiredChains(package, *next, required);
    }
}

// Completes what the chain waits for, at every depth, and leaves the chain itself as it is. Ids
// already completed are not added again, but the progress is saved even if nothing was added.
void completeRequiredChains(const IChainTasksProvider& provider, const ITaskChain& chain)
{
    std::vector<int> required;
    collectRequiredChains(provider.tasksPackage(), chain, required);
    const auto progress = provider.playerChainTasks();
    for (const int id : required)
        if (std::ranges::count(progress->completedChains, id) == 0) progress->completedChains.push_back(id);
    ChainTasksUtilities::saveOnBackend(progress, false, PendingActionMode::SaveAndNotifyImmediately);
}

void resetChain(const Own<PlayerChainTasks>& progress, int chainId)
{
    // Both records must go: the completed mark would otherwise outlive the counters and the row
    // would still read as done.
    std::erase(progress->completedChains, chainId);
    const auto state = progress->getChainState(chainId, true);
    state->completedTasks = state->unlockedTasks = 0;
    ApiPendingActions::addAction(make<ChainTasksSavePendingAction>(progress, true));
}
}

void ChainTasksGameTest::drawWidget()
{
    const auto providers = tasksControllers();
    DropdownFormatted("Tasks", controllerId, PageTexts::keysOf(providers));
    if (controllerId) drawChains(*providers.at(*controllerId));
}

void ChainTasksGameTest::drawChains(IChainTasksProvider& controller)
{
    const auto rows = chainStatesOf(controller);
    if (Button("Reset all tasks"))
        ApiPendingActions::addAction(make<ChainTasksResetPendingAction>(controller.playerChainTasks()->tasksId));

    Texts texts;
    for (const ChainState& row : rows) texts.push_back(row.text());
    Dropdown("Chain", selectedChain, texts, [this](int index) { selectedChain = index; });
    // The index starts at -1 and outlives a change of provider. An index of 7 kept from a longer
    // list draws no commands for a list of 5.
    if (selectedChain >= 0 && selectedChain < std::ssize(rows))
        drawChainCommands(controller, *rows[static_cast<size_t>(selectedChain)].chain);
}

void ChainTasksGameTest::drawChainCommands(IChainTasksProvider& controller, const ITaskChain& chain) const
{
    if (Button("Reset chain")) resetChain(controller.playerChainTasks(), chain.chainId);
    if (Button("Complete next task")) {
        // The requirements come first, so the chain is no longer waiting for others when its task
        // is completed.
        completeRequiredChains(controller, chain);
        controller.completeTaskInChain(chain.chainId);
    }
    if (Button("Unlock chain")) completeRequiredChains(controller, chain);
}

}
