/*
 * Links the moves and purchases of the running game to the progress of the daily tasks. Each
 * change of the active task ids drops the old handlers and subscribes new ones for the tasks that
 * are still open. Separately, the game asks at certain moments whether a route is due, and the
 * extension then plans the daily objectives pop-up.
 */
#include "shop/daily_objectives/daily_objectives_extension.h"

#include "board/controllers/i_energy_controller.h"
#include "board/controllers/i_experience_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "economy/rewards/currency_controller.h"
#include "engine/core/enum_name.h"
#include "engine/core/log.h"
#include "runtime/subjects/subject_extensions.h"
#include "shell/scenes/game_scene.h"
#include "shop/daily_objectives/daily_objectives_manager.h"
#include "shop/daily_objectives/daily_objectives_route.h"
#include "shop/daily_objectives/progress_handlers.h"

#include <fmt/format.h>

namespace quarrytide {

void DailyObjectivesExtension::initExtension(Ref<MergeGameRunner> newGameRunner)
{
    BaseLogicExtension::initExtension(newGameRunner);
    // The child context lets the handlers be dropped on their own, while the subscription to the
    // task ids lives on in the parent. It has to exist before that subscription, since
    // refreshManager uses it.
    activeTaskContext = SubjectExtensions::createChildContext(gameRunner->gameRunnerContext);
    manager->activeTasksIds.subscribe(gameRunner->gameRunnerContext, [this] { refreshManager(); });
}

void DailyObjectivesExtension::refreshManager()
{
    // Without this the handlers from the last refresh would go on listening, and a single action
    // would count twice.
    activeTaskContext->unsubscribeAll();
    for (const auto& taskInfo : manager->dailyObjectivesTasksInfo()) {
        // Null means that there is nothing to listen to: the task is completed, or subscribeTask
        // has no handler for its type.
        const auto handler = taskInfo->isTaskCompleted ? nullptr : subscribeTask(*taskInfo);
        if (!handler) continue;
        // The handler gets its manager before it registers, so that it's ready when the first
        // event arrives.
        handler->manager = manager;
        handler->onRegister(activeTaskContext);
    }
}

Own<DailyObjectivesProgressHandler> DailyObjectivesExtension::subscribeTask(
    const DailyObjectivesTaskInfo& taskInfo) const
{
    using enum TaskSpecialization;
    // Both spending tasks differ just in the currency whose manager they watch.
    const auto spending = [&](PaymentCurrency currency) {
        return make<CurrencyProgressHandler>(
            CurrencyTask{taskInfo, *CurrencyController::getPaymentCurrencyManager(currency)},
            &CurrencyProgressHandler::handleSpend);
    };

    switch (taskInfo.actionType) {
    // This task follows from the others, so no event of the game is watched for it.
    case CompleteAllTask:
        return nullptr;
    case UseCrystal:
        return spending(PaymentCurrency::Crystals);
    case UseBanknotes:
        return spending(PaymentCurrency::Coins);
    case UseEnergy:
        return make<EnergyProgressHandler>(EnergyTask{
            taskInfo, CurrencyController::getEnergyUseSubject(*gameRunner->getController<IEnergyController>())});
    case PurchaseInMarket:
        // A purchase in the market can be paid in either currency, so the handler receives both
        // subjects.
        return make<MarketProgressHandler>(
            MarketTask{taskInfo, *CurrencyController::getPurchaseFromMarket(PaymentCurrency::Crystals),
                *CurrencyController::getPurchaseFromMarket(PaymentCurrency::Coins)});
    case GetExperience:
        return make<CurrencyProgressHandler>(
            CurrencyTask{taskInfo, gameRunner->getController<IExperienceController>()->experience()},
            &CurrencyProgressHandler::handleReceiveExperience);
    // All of these are results of a move on the board, so they share one handler type that watches
    // the last move.
    case OpenAnyChest:
    case CollectIngredients:
    case CompleteOrders:
    case CollectFlyBonus:
    case ChopObstacle:
    case StartBuilding:
    case Merge:
    case ExtraMerge:
        return make<MergeMechanicsProgressHandler>(MergeMechanicsTask{taskInfo, mergeMechanics().lastMove});
    // An unknown type is logged and left without a handler, and the other tasks still get theirs.
    default:
        logException(fmt::format("Progress handler not supported for {0}", enumName(taskInfo.actionType)));
        return nullptr;
    }
}

// The result tells whether a pop-up was due. It's true even if the route had been scheduled before
// and wasn't planned again.
bool DailyObjectivesExtension::triggerInGameRoutes(InGameRoutesMoveType moveType, Ref<ISubjectContext> context)
{
    if (!isPopUpDue(moveType)) return false;
    GameScene::activeScene()->planRouteIfNotScheduled("triggerInGameRoutes_DailyObjectivesRoute", context,
        [manager = manager] { return DailyObjectivesRoute::startRoute(manager); });
    return true;
}

// A settlement is left at a launch when the game has ended before the pop-up could pay it.
bool DailyObjectivesExtension::isPopUpDue(InGameRoutesMoveType moveType) const
{
    if (moveType == InGameRoutesMoveType::OnWorldLaunch)
        return manager->isDailyObjectivesActive() && manager->hasSavedReward();
    // The order of the operands matters: tryReInitTaskWithSave can change the tasks, so it must
    // not run for other kinds of move.
    return moveType == InGameRoutesMoveType::AnyMoveResult && manager->tryReInitTaskWithSave();
}

}
