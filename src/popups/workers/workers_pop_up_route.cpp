#include "popups/workers/workers_pop_up_route.h"

#include "board/game/merge_game_runner.h"
#include "board/tables/table_ids.h"
#include "data/translations/translation.h"
#include "economy/rewards/transaction_benefit_processor.h"
#include "popups/workers/workers_pop_up.h"
#include "runtime/util/scope_exit.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/state_layout.h"
#include "shop/payments/payment_route.h"
#include "shop/payments/product_id.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/world_icon_storage.h"

namespace quarrytide {

WorkersPopUpRoute::WorkersPopUpRoute(PurchaseReferer referer, Ref<MergeGameRunner> gameRunner,
    Own<InGameEventInfo> eventInfo, CallbackSuccess onRouteEnd)
    : referer(std::move(referer))
    , gameRunner(gameRunner)
    , eventInfo(std::move(eventInfo))
    , onRouteEnd(std::move(onRouteEnd))
{
}

Own<WorkersPopUpRoute> WorkersPopUpRoute::startRoute(PurchaseReferer referer, Ref<MergeGameRunner> gameRunner,
    Own<InGameEventInfo> eventInfo, CallbackSuccess onRouteEnd)
{
    const auto route =
        make<WorkersPopUpRoute>(std::move(referer), gameRunner, std::move(eventInfo), std::move(onRouteEnd));
    forget(route->showPopUp());
    return route;
}

Task<> WorkersPopUpRoute::showPopUp()
{
    co_await WorkersPopUp::createPopUp(
        GameScene::activeScene(), [this](Ref<WorkersPopUp> opened) { initButtons(opened); });
    onInit.set();
    end(false);
}

void WorkersPopUpRoute::initButtons(Ref<WorkersPopUp> opened)
{
    popUp = opened;
    popUp->signalOnClose.AddListener(this, [this] { end(false); });

    // The tutorial's start time isn't stored, so the lower price ends with the run of the game.
    const TutorialProgress& tutorial = *TutorialManager::Instance().TutorialWorkers;
    if (tutorial.currentStatus == TutorialCurrentStatus::Running) {
        showFreeOffer();
    } else if (BackendTime::Now().timeSince(tutorial.startTime) < TIME_FOR_LOWER_OFFER) {
        popUp->infoLabel->setText(Translation::_("Hire an extra worker for 2 days"));
        showPaidOffer(limitedOffer);
    } else {
        showPaidOffer(normalOffer);
    }
    popUp->workerSprite->picture = gameRunner->worldIconStorage->getUiElementStorage(PaymentCurrency::Worker)->sprite;
    onInit.set();
}

void WorkersPopUpRoute::showFreeOffer()
{
    popUp->offerStyles->setState(WorkersPopUp::OfferStyle::Free);
    popUp->infoLabel->setText(Translation::_("Hire a free worker for 1 hour!"));
    popUp->buttonLabel->setText(Translation::_("Free"));
    popUp->buyWorkerOffer->signalOnClick.AddListener(this, [this] { forget(collectRewardAndClose()); });
}

void WorkersPopUpRoute::showPaidOffer(PaidOffer offer)
{
    popUp->offerStyles->setState(WorkersPopUp::OfferStyle::Paid);
    popUp->buttonLabel->setText(Translation::_("Hire now"));
    popUp->buyWorkerOffer->setButtonText(ProductId::priceText(offer.pricePoint));
    popUp->buyWorkerOffer->signalOnClick.AddListener(this, [this, offer] { forget(pressedBuyButton(offer)); });
}

// The backend credits the worker.
Task<> WorkersPopUpRoute::pressedBuyButton(PaidOffer offer)
{
    if (popUp->hideStarted() || std::exchange(isBuying, true)) co_return;
    const ScopeExit done([this] { isBuying = false; });
    const bool isSecondWorld = gameRunner->currentTableId() == SECOND_TABLE_ID;
    const PaymentProductId product{offer.pricePoint, isSecondWorld ? offer.secondWorldId : offer.mainWorldId};
    const PaymentRoute::Params params(product, {referer.referer, referer.refererId}, eventInfo);
    end(co_await GameScene::activeScene()->paymentRoute().buy(params));
}

Task<> WorkersPopUpRoute::collectRewardAndClose()
{
    constexpr auto productId = "free_tutorial_worker";
    popUp->buyWorkerOffer->signalOnClick.RemoveAllListeners();
    const auto worker = TransactionBenefit::workersBenefit(TimeUtilsMS::hours(1), gameRunner->currentTableId());
    TransactionBenefitProcessor::give(worker, referer.referer, eventInfo, productId);
    TransactionBenefitProcessor::Instance().logBenefitToAnalytics(
        GameEconomyAnalyticsType::Standalone, worker, referer.referer, eventInfo, productId, GameEconomyType::Earned);

    co_await popUp->workerFly(worker, *gameRunner->worldIconStorage);
    end(true);
    if (popUp) popUp->hide();
}

void WorkersPopUpRoute::end(bool success)
{
    if (const auto callback = std::exchange(onRouteEnd, nullptr)) callback(success);
}

}
