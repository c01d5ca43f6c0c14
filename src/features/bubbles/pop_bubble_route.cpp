#include "features/bubbles/pop_bubble_route.h"

#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/tables/i_merge_table_controller.h"
#include "economy/rewards/crystals_manager.h"
#include "economy/rewards/ensure_enough_crystals_route.h"
#include "features/bubbles/bubble_extension.h"
#include "features/work/item_timer.h"
#include "runtime/util/scope_exit.h"
#include "services/ads/rewarded_video_manager.h"
#include "shell/widgets/candy_button.h"
#include "shop/monetization/monetization_manager.h"

namespace quarrytide {

PopBubbleRoute::PopBubbleRoute(
    BubblesPopUp::Params params, Ref<MergeGameRunner> gameRunner, Own<MergeCellContent> content)
    : data(std::move(params))
    , gameRunner(gameRunner)
    , content(std::move(content))
    , eventInfo(gameRunner->tableController->eventInfo())
    , price(MonetizationManager::Instance().getCrystalsPriceBubble(*data.bubbleItem))
{
}

Task<BubbleAction> PopBubbleRoute::startRoute(
    BubblesPopUp::Params params, Ref<GameScene> scene, Ref<MergeGameRunner> gameRunner, Own<MergeCellContent> content)
{
    const auto route = make<PopBubbleRoute>(std::move(params), gameRunner, std::move(content));
    return route->openPopUp(scene, BubbleAction::BuyOutFailed, [route] { route->fillPopUp(); });
}

void PopBubbleRoute::fillPopUp()
{
    popUp->init(data);
    popUp->crystalsButton->setCoinsQuantity(price);
    popUp->onCrystalClick.AddListener(this, [this] { forget(crystalsClicked()); });
    popUp->onAdClick.AddListener(this, [this] { forget(adClicked()); });
    if (ItemTimer::runs(*content)) popUp->countDownTo(content->lastItemRespawn);
}

bool PopBubbleRoute::isStillForSale() const
{
    return isOpen() && gameRunner && gameRunner->isOpen() && contentOf(gameRunner->getCell(content)) == content;
}

Task<> PopBubbleRoute::crystalsClicked()
{
    if (!choose()) co_return;
    const MergeItem& item = *data.bubbleItem;
    const PurchaseReferer referer{RefererCategory::Bubble, "bubble_hard_" + item.serializeId()};
    const bool canPay = co_await EnsureEnoughCrystalsRoute::ensureEnoughInStore(price, referer, eventInfo);
    const bool isBought = canPay && isStillForSale();
    if (isBought) {
        const auto benefit =
            TransactionBenefit::mergeItemBenefit(item.groupId, item.level, 1, gameRunner->currentTableId());
        CrystalsManager::Instance().subtractCrystals(
            referer.refererId, price, referer.referer, &benefit, make<InGameEventInfo>());
    }
    report(isBought ? BubbleAction::BuyOutFinishedCrystals : BubbleAction::BuyOutFailed);
    hidePopUp();
}

Task<> PopBubbleRoute::adClicked()
{
    if (!isStillForSale() || !choose()) co_return;
    const Ref bubbles = &BubbleExtension::of(*gameRunner);
    bubbles->activatePause();
    const ScopeExit endPause([bubbles] {
        if (bubbles) bubbles->allBubblesPaused = false;
    });
    const auto referer = GameRewardedVideo::createReferer(VideoAdReferrer::BubbleRv, eventInfo);
    const bool isWatched = co_await GameRewardedVideo::Viewer().showVideoAndLoadNextRoute(referer);
    report(isWatched ? BubbleAction::BuyOutFinishedRV : BubbleAction::BuyOutFailed);
    hidePopUp();
}

}
