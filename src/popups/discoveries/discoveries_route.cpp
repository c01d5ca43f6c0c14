/*
 * Runs one visit to the book: it opens the pop-up, sets it up, pays out rewards while it is open
 * and reports at the end whether there were any. Both start functions build the same route and
 * differ in whether the caller gets the route or a task to wait for.
 */
#include "popups/discoveries/discoveries_route.h"

#include "board/game/merge_game_runner.h"
#include "board/model/merge_item.h"
#include "board/rules/merge_move_result.h"
#include "economy/rewards/transaction_benefit_processor.h"
#include "popups/discoveries/discoveries_manager.h"
#include "popups/discoveries/discoveries_piece_params.h"
#include "popups/discoveries/discoveries_pop_up.h"
#include "runtime/routes/call_after.h"

namespace quarrytide {

Own<DiscoveriesRoute> DiscoveriesRoute::startRoute(PurchaseReferer referer, DiscoveriesTabs tab,
    Ref<MergeGameRunner> gameRunner, Own<InGameEventInfo> eventInfo, EndCallback onRouteEnd)
{
    const auto route = make<DiscoveriesRoute>(std::move(referer), gameRunner, eventInfo);
    forget(callAfter(route->showDiscoveriesPopUp(tab), std::move(onRouteEnd)));
    return route;
}

Task<> DiscoveriesRoute::startRouteAsync(PurchaseReferer referer, DiscoveriesTabs tab, Ref<MergeGameRunner> gameRunner,
    Own<InGameEventInfo> eventInfo, EndCallback onRouteEnd)
{
    const auto route = make<DiscoveriesRoute>(std::move(referer), gameRunner, eventInfo);
    return callAfter(route->showDiscoveriesPopUp(tab), std::move(onRouteEnd));
}

// An empty event is replaced here, so startNativeRoute() can pass it on without a check.
DiscoveriesRoute::DiscoveriesRoute(
    PurchaseReferer referer, Ref<MergeGameRunner> gameRunner, Own<InGameEventInfo> eventInfo)
    : referer(std::move(referer))
    , runner(gameRunner)
    , eventInfo(eventInfo ? eventInfo : make<InGameEventInfo>())
{
}

Task<bool> DiscoveriesRoute::showDiscoveriesPopUp(DiscoveriesTabs tab)
{
    co_await DiscoveriesPopUp::createPopUp(
        this, GameScene::activeScene(), [this](Ref<DiscoveriesPopUp> opened) { initButtons(opened); }, tab);
    // This is read after the book has closed, so it covers rewards collected during the whole
    // visit.
    co_return anyRewardCollected;
}

// The pop-up is stored before loaded() builds the first tab, so discoveriesPopUp() answers by
// then. onPopUpOpened comes last, when the tab buttons work too.
void DiscoveriesRoute::initButtons(Ref<DiscoveriesPopUp> opened)
{
    popUp = opened;
    popUp->loaded();
    popUp->initTabButtons();
    onPopUpOpened.set();
}

// The reward grows with the level: at a prize of 5 coins, level 3 gives 3 * 5 = 15.
TransactionBenefit DiscoveriesRoute::getNewBenefit(int itemLevel) const
{
    return TransactionBenefit::coinsBenefit(itemLevel * DiscoveriesManager::prize()->consumableAmount);
}

void DiscoveriesRoute::startNativeRoute(const TransactionBenefit& benefit, const DiscoveriesPieceParams& itemParam)
{
    TransactionBenefitProcessor::give(benefit, referer.referer, eventInfo, itemParam.itemID);
    if (runner) runner->refreshTutorials(MergeMoveResult(MoveType::DiscoveriesRewardCollected));
    anyRewardCollected = true;
}

}
