/*
 * Runs the offer of one bubble from opening the pop-up to a single BubbleAction. The price and
 * event are fixed when the route is made, the buttons are wired once the pop-up exists, and each
 * click handler waits for its payment or video before it finishes the route with success or
 * BuyOutFailed.
 */
#include "features/bubbles/pop_bubble_route.h"

#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/tables/i_merge_table_controller.h"
#include "economy/rewards/crystals_payment.h"
#include "features/bubbles/bubble_extension.h"
#include "features/work/item_timer.h"
#include "runtime/util/scope_exit.h"
#include "services/ads/rewarded_video_manager.h"
#include "shell/widgets/candy_button.h"
#include "shop/monetization/monetization_manager.h"

namespace quarrytide {

PopBubbleRoute::PopBubbleRoute(
    BubblesPopUp::Params params, Ref<MergeGameRunner> gameRunner, Own<MergeCellContent> content)
    : PopUpRoute(BubbleAction::BuyOutFailed)
    , data(std::move(params))
    , gameRunner(gameRunner)
    , content(std::move(content))
    , eventInfo(gameRunner->tableController->eventInfo())
    , price(MonetizationManager::Instance().getCrystalsPriceBubble(*data.bubbleItem))
{
}

Task<BubbleAction> PopBubbleRoute::startRoute(
    BubblesPopUp::Params params, Ref<GameScene> scene, Ref<MergeGameRunner> gameRunner, Own<MergeCellContent> content)
{
    return make<PopBubbleRoute>(params, gameRunner, std::move(content))->openPopUp(scene, params);
}

void PopBubbleRoute::initButtons()
{
    popUp->crystalsButton->setCoinsQuantity(price);
    onTap(popUp->onCrystalClick, &PopBubbleRoute::crystalsClicked);
    onTap(popUp->onAdClick, &PopBubbleRoute::adClicked);
    // A bubble without a running timer gets no countdown.
    if (ItemTimer::runs(*content)) popUp->countDownTo(content->lastItemRespawn);
}

bool PopBubbleRoute::isOffered() const
{
    // The board may have closed or the cell may hold something else by now, so the very same
    // content must still be in its cell.
    return isOpen() && gameRunner && gameRunner->isOpen() && contentOf(gameRunner->getCell(content)) == content;
}

Task<> PopBubbleRoute::crystalsClicked()
{
    const MergeItem& item = *data.bubbleItem;
    const CrystalsPayment payment{.price = price,
        .referer = {RefererCategory::Bubble, "bubble_hard_" + item.serializeId()},
        .event = make<InGameEventInfo>(),
        .prize = TransactionBenefit::mergeItemBenefit(item.groupId, item.level, 1, gameRunner->currentTableId()),
        .eventInShop = eventInfo};
    const bool isPaid = co_await CrystalsPayment::pay(payment, stillOffered());
    finish(isPaid ? BubbleAction::BuyOutFinishedCrystals : BubbleAction::BuyOutFailed);
}

Task<> PopBubbleRoute::adClicked()
{
    // The Ref is tested again in the guard, because the board can go away while the video plays.
    // The guard lifts the pause however this coroutine ends, so a failed video cannot leave the
    // bubbles paused.
    const Ref bubbles = &BubbleExtension::of(*gameRunner);
    bubbles->activatePause();
    const ScopeExit endPause([bubbles] {
        if (bubbles) bubbles->allBubblesPaused = false;
    });
    const auto referer = GameRewardedVideo::createReferer(VideoAdReferrer::BubbleRv, eventInfo);
    const bool isWatched = co_await GameRewardedVideo::Viewer().showVideoAndLoadNextRoute(referer);
    finish(isWatched ? BubbleAction::BuyOutFinishedRV : BubbleAction::BuyOutFailed);
}

}
