/*
 * Shows the population of the running game on a HUD button and opens its tutorial on a tap.
 * onGameStart connects the button to the controller's observable count, and later changes arrive
 * through that subscription.
 */
#include "features/population/population_auto_update.h"

#include "board/controllers/i_population_controller.h"
#include "board/game/merge_game_runner.h"
#include "shell/widgets/candy_label.h"
#include "tutorials/board/merge_tutorials_logic.h"

namespace quarrytide {

void PopulationAutoUpdate::onGameStart(Ref<MergeGameRunner> runner)
{
    UIButtonAutoUpdate::onGameStart(runner);
    populationController = runner->getController<IPopulationController>();
    populationController->currentPopulation().subscribe(context, [this](int count) { updateCount(count); });
    takeWorldLook(PaymentCurrency::Population, populationIcon);
    refresh();
}

void PopulationAutoUpdate::onClick(Ref<MergeGameRunner> runner, Ref<GameScene>)
{
    if (runner && runner->isOpen()) runner->tutorialsLogic->showPopulationTutorial();
}

int PopulationAutoUpdate::getCurrentCount()
{
    // Zero stands in until onGameStart has set the controller.
    return populationController ? populationController->currentPopulation().value() : 0;
}

void PopulationAutoUpdate::updateDisplay(int newCount)
{
    // The count is widened to 64 bits before the multiplication, so a large population can't
    // overflow an int.
    populationQuantityLabel->setText(std::to_string(int64_t{newCount} * IPopulationController::PopulationMultiplier));
}

}
