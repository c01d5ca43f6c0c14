/*
 * Decides which worker offer the player sees and carries it out. startRoute opens the pop-up, and
 * initButtons fills it according to the state of the workers' tutorial and ties the button to one
 * of two actions. A paid offer goes through the payment route, and its result becomes the answer.
 * The free one is given here, flown to its counter and then ends the route.
 */
#include "popups/workers/workers_pop_up_route.h"

#include "board/game/merge_game_runner.h"
#include "board/tables/table_ids.h"
#include "data/translations/translation.h"
#include "economy/rewards/transaction_benefit_processor.h"
#include "runtime/routes/call_after.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/state_layout.h"
#include "shop/payments/payment_route.h"
#include "shop/payments/product_id.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/world_icon_storage.h"

namespace quarrytide {

WorkersPopUpRoute::WorkersPopUpRoute(
    PurchaseReferer referer, Ref<MergeGameRunner> gameRunner, Own<InGameEventInfo> eventInfo)
    : referer(std::move(referer))
    , gameRunner(gameRunner)
    , eventInfo(std::move(eventInfo))
{
}

Own<WorkersPopUpRoute> WorkersPopUpRoute::startRoute(PurchaseReferer referer, Ref<MergeGameRunner> gameRunner,
    Own<InGameEventInfo> eventInfo, CallbackSuccess onRouteEnd)
{
    const auto route = make<WorkersPopUpRoute>(std::move(referer), gameRunner, std::move(eventInfo));
    // Setting onInit here releases those who wait for it even when the pop-up never came as far as
    // initButtons. The lambda holds a copy of the completion and not the route.
    const CallbackSuccess report = [onInit = route->onInit, onRouteEnd](bool success) {
        onInit.set();
        if (onRouteEnd) onRouteEnd(success);
    };
    forget(callAfter(route->openPopUp(GameScene::activeScene()), report));
    return route;
}

void WorkersPopUpRoute::initButtons()
{
    // The tutorial's start time isn't stored, so the lower price ends with the run of the game.
    const TutorialProgress& tutorial = *TutorialManager::Instance().TutorialWorkers;
    // The running tutorial goes first, since its start also lies within the time of the lower
    // price. After it the hours count from its start and not its end: at 23 hours the lower price
    // holds, at exactly 24 the full one.
    if (tutorial.currentStatus == TutorialCurrentStatus::Running) {
        showFreeOffer();
    } else if (BackendTime::Now().timeSince(tutorial.startTime) < TIME_FOR_LOWER_OFFER) {
        popUp->infoLabel->setText(Translation::_("Hire an extra worker for 2 days"));
        showPaidOffer(limitedOffer);
    } else {
        showPaidOffer(normalOffer);
    }
    popUp->workerSprite->picture = gameRunner->worldIconStorage->getUiElementStorage(PaymentCurrency::Worker)->sprite;
    // Comes last, so whoever waits for it finds the texts, the picture and the button ready.
    onInit.set();
}

void WorkersPopUpRoute::showFreeOffer()
{
    popUp->offerStyles->setState(WorkersPopUp::OfferStyle::Free);
    popUp->infoLabel->setText(Translation::_("Hire a free worker for 1 hour!"));
    popUp->buttonLabel->setText(Translation::_("Free"));
    // The paid offer uses the same button. Just one of the two show methods runs for a pop-up, so
    // a tap has a single meaning.
    onTap(popUp->buyWorkerOffer->signalOnClick, &WorkersPopUpRoute::collectRewardAndClose);
}

void WorkersPopUpRoute::showPaidOffer(const PaidOffer& shown)
{
    // The tap comes later and reads this copy, so the product bought is the one whose price was
    // shown.
    offer = shown;
    popUp->offerStyles->setState(WorkersPopUp::OfferStyle::Paid);
    popUp->buttonLabel->setText(Translation::_("Hire now"));
    popUp->buyWorkerOffer->setButtonText(ProductId::priceText(offer.pricePoint));
    onTap(popUp->buyWorkerOffer->signalOnClick, &WorkersPopUpRoute::pressedBuyButton);
}

// The backend credits the worker.
Task<> WorkersPopUpRoute::pressedBuyButton()
{
    const bool isSecondWorld = gameRunner->currentTableId() == SECOND_TABLE_ID;
    // Each world has its own product at the same price point. The limited offer, for example, is
    // "p2" in both, with "extra_worker_7p2" in the main world and "extra_worker_second_7p2" in the
    // second.
    const PaymentProductId product{offer.pricePoint, isSecondWorld ? offer.secondWorldId : offer.mainWorldId};
    const PaymentRoute::Params params(product, {referer.referer, referer.refererId}, eventInfo);
    // A purchase only answers, while the free worker calls finish, after which there is nothing
    // more to offer.
    answer(co_await GameScene::activeScene()->paymentRoute().buy(params));
}

Task<> WorkersPopUpRoute::collectRewardAndClose()
{
    constexpr auto productId = "free_tutorial_worker";
    const auto worker = TransactionBenefit::workersBenefit(TimeUtilsMS::hours(1), gameRunner->currentTableId());
    // The worker is given before the flight, so the player keeps it even if the pop-up is lost on
    // the way. The analytics entry is a separate call with the same arguments, and the two should
    // be changed together.
    TransactionBenefitProcessor::give(worker, referer.referer, eventInfo, productId);
    TransactionBenefitProcessor::Instance().logBenefitToAnalytics(
        GameEconomyAnalyticsType::Standalone, worker, referer.referer, eventInfo, productId, GameEconomyType::Earned);

    // The route must not finish until the flight is over, because the flight takes place in this
    // pop-up.
    co_await popUp->workerFly(worker, *gameRunner->worldIconStorage);
    finish(true);
}

}
