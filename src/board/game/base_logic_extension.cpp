/*
 * Pays rewards for what happens to a content, and reaches the runner's parts for the features'
 * rules. Creation goes through payCreationRewards(), collecting and removing through
 * onMergeItemStatusChange(). Both end in methods that credit the amount first and then animate it
 * if there is a renderer. All of this uses gameRunner, so initExtension() has to run before
 * anything else, initFeatureConnections() included.
 */
#include "board/game/base_logic_extension.h"

#include "backend/records/pending_action_mode.h"
#include "board/controllers/i_experience_controller.h"
#include "board/controllers/i_population_controller.h"
#include "board/controllers/i_workers_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_table.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "economy/rewards/coins_manager.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/feedback/merge_animations_logic.h"

namespace quarrytide {

namespace {

void flyToCounter(
    const MergeGameRunner& runner, const CellContentRenderer& from, FlyDestinationsType counter, int amount)
{
    runner.animationsLogic->showOtherFlyDestination(from.transform(), counter, amount, DestinationPositions::Default);
}

}

void BaseLogicExtension::initFeatureConnections()
{
    stepWiseBuildingExtension = gameRunner->getLogicExtension(FeatureId::StepWiseBuilding);
}

MergeRules& BaseLogicExtension::mergeRules() const
{
    return gameRunner->mergeRules();
}

MergeMechanics& BaseLogicExtension::mergeMechanics() const
{
    return *gameRunner->mergeMechanics;
}

IWorkersController& BaseLogicExtension::workersController() const
{
    return *gameRunner->getController<IWorkersController>();
}

std::vector<Own<MergeCellContent>> BaseLogicExtension::getAllCorrectContent() const
{
    std::vector<Own<MergeCellContent>> contents;
    // The result is a separate list, so a caller can change cells while going through it.
    for (const auto& [point, cell] : gameRunner->table->cells)
        if (cell->content() && isCorrectFeature(cell->content())) contents.push_back(cell->content());
    return contents;
}

void BaseLogicExtension::onNewContentCreated(const Own<MergeCellContent>& contentA,
    const Own<MergeCellContent>& newContent, RefererCategory refererCategory, Ref<CellContentRenderer> contentRenderer)
{
    // Any difference pays, downward too: from level 3 to 4 or to 2 it does, from 3 to 3 it
    // doesn't.
    if (contentA->item->level != newContent->item->level)
        payCreationRewards(newContent, refererCategory, contentRenderer);
}

void BaseLogicExtension::onNewContentCreated(
    const Own<MergeCellContent>& newContent, RefererCategory refererCategory, Ref<CellContentRenderer> contentRenderer)
{
    payCreationRewards(newContent, refererCategory, contentRenderer);
}

void BaseLogicExtension::payCreationRewards(
    const Own<MergeCellContent>& content, RefererCategory refererCategory, Ref<CellContentRenderer> renderer)
{
    const MergeItem& item = *content->item;
    // The two rewards are independent: an item with both pays both, and an amount of zero or less
    // is skipped without a call.
    if (item.creationBanknotes > 0) addCoins(item.creationBanknotes, renderer, refererCategory);
    if (item.creationExperience > 0) addExperience(content, item.creationExperience, renderer, refererCategory);
}

bool BaseLogicExtension::onMergeItemStatusChange(
    const Own<MergeCellContent>& content, RefererCategory refererCategory, Ref<CellContentRenderer> contentRenderer)
{
    const bool isCollected = refererCategory == RefererCategory::CollectConsumables;
    // A collected population item is settled here alone. Its collectionExperience is not paid,
    // even when its amount is below 1 and the answer is false. Removing such an item takes the
    // experience path below.
    if (isCollected && content->item->mergeConsumableType == MergeConsumableType::Population)
        return tryShowFlyPopulation(content, contentRenderer);

    const int amount = experienceFor(content, refererCategory);
    if (amount < 1) return false;
    addExperience(content, amount, contentRenderer, refererCategory);
    return true;
}

int BaseLogicExtension::experienceFor(const Own<MergeCellContent>& content, RefererCategory refererCategory) const
{
    switch (refererCategory) {
    case RefererCategory::CollectConsumables:
        return content->item->collectionExperience;
    case RefererCategory::RemoveItemOnBoard:
        return content->item->removingExperience;
    case RefererCategory::RemovePhase: {
        // Content without matching phase data counts as worth 0, which onMergeItemStatusChange()
        // reports as nothing paid.
        const PhaseData* phase = MergeRules::getCorrectPhaseData(content);
        return phase ? phase->removingExperience : 0;
    }
    // Other categories pay nothing through this path, and the status change answers false.
    default:
        return 0;
    }
}

void BaseLogicExtension::addExperience(const Own<MergeCellContent>& content, int amount,
    Ref<CellContentRenderer> renderer, RefererCategory refererCategory)
{
    gameRunner->getController<IExperienceController>()->addExperience(
        amount, refererCategory, GameEconomyAnalyticsType::Standalone, gameRunner->tableController->eventInfo());
    // The experience is credited by now, so a missing renderer costs only the flight and the
    // toast.
    if (!renderer) return;
    flyToCounter(*gameRunner, *renderer, FlyDestinationsType::Experience, amount);
    gameRunner->animationsLogic->showLocalToast(
        content, std::to_string(amount), PaymentCurrency::Experience, 0, renderer);
}

void BaseLogicExtension::addCoins(int amount, Ref<CellContentRenderer> renderer, RefererCategory refererCategory)
{
    CoinsManager::Instance().addCoins(amount, refererCategory, GameEconomyAnalyticsType::Standalone,
        gameRunner->tableController->eventInfo(), "", PendingActionMode::SaveAndNotifyImmediately);
    // Coins fly without a toast, unlike experience and population.
    if (renderer) flyToCounter(*gameRunner, *renderer, FlyDestinationsType::Coins, amount);
}

bool BaseLogicExtension::tryShowFlyPopulation(const Own<MergeCellContent>& content, Ref<CellContentRenderer> renderer)
{
    const int amount = content->item->consumableAmount;
    if (amount < 1) return false;
    gameRunner->getController<IPopulationController>()->increasePopulation(amount);
    if (renderer) {
        flyToCounter(*gameRunner, *renderer, FlyDestinationsType::Population, amount);
        // With a consumableAmount of 3 the controller and the flight to the counter get 3, while
        // the toast shows 3 times PopulationMultiplier.
        const std::string shown = std::to_string(amount * IPopulationController::PopulationMultiplier);
        gameRunner->animationsLogic->showLocalToast(content, shown, PaymentCurrency::Population, 0, renderer);
    }
    return true;
}

}
