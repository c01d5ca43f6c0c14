/*
 * Shows the free and the total workers on a HUD button, such as "1/3", and opens the workers
 * pop-up on a tap. The game start fetches the controller and subscribes to both of its counts, so
 * a change of either one asks for a refresh.
 */
#include "features/workers/worker_quantity_auto_update.h"

#include "board/controllers/i_workers_controller.h"
#include "board/game/merge_game_runner.h"
#include "popups/workers/workers_pop_up_route.h"
#include "shell/scenes/game_scene.h"
#include "shell/widgets/candy_label.h"
#include "tutorials/framework/tutorial_manager.h"

#include <algorithm>
#include <fmt/format.h>

namespace quarrytide {

void WorkerQuantityAutoUpdate::onGameStart(Ref<MergeGameRunner> runner)
{
    UIButtonAutoUpdate::onGameStart(runner);
    controller = runner->getController<IWorkersController>();
    // The argument is ignored, as the text is built from the controller, which has to be set
    // before this call.
    updateDisplay(0);
    takeWorldLook(PaymentCurrency::Worker, workerIcon);
    controller->maxWorkers().subscribe(context, [this] { refresh(); });
    controller->occupiedWorkers().subscribe(context, [this] { refresh(); });
    hideButtonUntilFinished(*TutorialManager::Instance().TutorialWorkers);
}

void WorkerQuantityAutoUpdate::onClick(Ref<MergeGameRunner> runner, Ref<GameScene> scene)
{
    WorkersPopUpRoute::startRoute(scene->referer(), runner, scene->inGameEventInfo(), {});
}

int WorkerQuantityAutoUpdate::getCurrentCount()
{
    // This can fall below zero: with 2 workers in all and 3 occupied it gives -1, which
    // updateDisplay shows as 0.
    return controller ? controller->maxWorkers().value() - controller->occupiedWorkers().value() : 0;
}

void WorkerQuantityAutoUpdate::updateDisplay(int)
{
    if (!controller) return;
    const int free = std::max(0, getCurrentCount()); // A worker whose grant has ended still finishes the job.
    workersQuantityLabel->setText(fmt::format("{}/{}", free, controller->maxWorkers().value()));
}

}
