#pragma once

#include "catalogue/tasks/i_chain_task_info.h"

namespace quarrytide {

// The tables whose controllers receive the energy and the experience of a prize.
struct IPrizesControllerMapping {
    std::string energyControllerId;
    std::string experienceControllerId;
};

// Fills in one task. An unknown dialog throws.
class SingleTaskBuilder {
public:
    using Items = std::vector<const MergeItem*>;

    SingleTaskBuilder(Own<IChainTaskInfo> taskInfo, IPrizesControllerMapping parent)
        : taskInfo(std::move(taskInfo))
        , parent(std::move(parent))
    {
    }

    SingleTaskBuilder& setRequiredLevel(int requireLevel);
    SingleTaskBuilder& setRequiredPopulation(int requirePopulation);
    SingleTaskBuilder& setRequiredTutorial(std::string tutorialId);
    SingleTaskBuilder& setRequiredMergeCount(int count); // Only for tasks that ask for moves.
    SingleTaskBuilder& setBackgroundIcon(TaskSpecialization taskSpecialization);
    SingleTaskBuilder& description(
        TranslationKey text, Items parentItems = {}, std::optional<TranslationKey> note = {});
    SingleTaskBuilder& dialog(TaskDialogPlacement placement, const std::string& dialogId);

    // Coins and crystals add up. Each amount of experience or energy is an entry of its own.
    SingleTaskBuilder& prizeCoins(int quantity);
    SingleTaskBuilder& prizeCrystals(int quantity);
    SingleTaskBuilder& prizeExperience(int quantity);
    SingleTaskBuilder& prizeEnergy(int quantity);

    Own<IChainTaskInfo> taskInfo;

private:
    SingleTaskBuilder& prize(EntityType type, int quantity, const std::string& tableId);

    IPrizesControllerMapping parent;
};

}
