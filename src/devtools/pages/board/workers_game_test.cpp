/*
 * Shows the worker counts of the running table and offers two ways to get more. One hands a
 * temporary worker straight to the table's controller, and the other starts a payment. A ready
 * game may still lack a running board or a worker controller, so drawWidget looks for both and
 * draws nothing without them.
 */
#include "devtools/pages/board/workers_game_test.h"

#include "board/controllers/i_workers_controller.h"
#include "board/game/merge_game_runner.h"
#include "data/time/time_utils.h"
#include "devtools/pages/page_texts.h"
#include "engine/core/random.h"
#include "features/workers/workers_manager.h"
#include "services/analytics/in_game_event_info.h"
#include "shell/scenes/game_scene.h"
#include "shell/tools/time_format.h"
#include "shop/payments/payment_route.h"
#include "shop/payments/product_id.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
// Fifteen minutes in milliseconds, 900,000. The button's text and the worker both use it, so the
// two agree.
constexpr int64_t testWorkerDuration = TimeUtilsMS::minutes(15);

Own<TemporaryWorkerInfo> newTestWorker()
{
    const auto worker = make<TemporaryWorkerInfo>();
    worker->workerType = WorkerType::Temporary;
    // A new id for each worker, so that repeated presses do not add the same one twice.
    worker->workerId = newGuid();
    worker->workerAddedTime = BackendTime::Now();
    // The time runs from workerAddedTime, so both fields must be set before the worker is handed
    // over.
    worker->workerDuration = testWorkerDuration;
    return worker;
}

// Takes the payment route of the active scene, which must exist. The callback just logs the
// outcome, and no worker is added here on success.
void purchaseWorkerForAWeek()
{
    PaymentRoute::Params params({RefererCategory::LevelScene, ""}, make<InGameEventInfo>());
    params.product = ProductId::getInAppProduct(ProductId::InApp_PlatinumOffer);
    // Passed along with the product to tell the payment route which extra is meant.
    params.additionalInfo.extraId = "extra_worker_7";
    GameScene::activeScene()->paymentRoute().startPaymentRoute(
        params, [](bool success) { logInfo("Buy 7 days worker result :" + PageTexts::of(success)); });
}
}

void WorkersGameTest::drawWidget()
{
    const auto gameRunner = runningGame();
    if (!gameRunner) return;
    const auto workersController = WorkersManager::Instance().tryGetWorkerController(gameRunner->currentTableId());
    if (!workersController) return;

    Label(fmt::format("Permanent workers count: {}", workersController->playerWorkers()->busyWorkers.size()));
    Label(fmt::format("Temporary workers count: {}", workersController->playerWorkers()->temporaryWorkers.size()));
    Label(fmt::format("Max workers count: {}", workersController->maxWorkers().value()));
    Label(fmt::format("Occupied workers count: {}", workersController->occupiedWorkers().value()));
    if (Button("Add temporary worker(" + TimeFormatMS::millisecondsToTime(testWorkerDuration, false) + ")"))
        workersController->addEmptyWorker(newTestWorker());
    if (Button("Purchase 7 days worker")) purchaseWorkerForAWeek();
}

}
