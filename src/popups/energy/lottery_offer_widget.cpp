/*
 * Keeps the lottery's ticket in step with the lottery while the market is open. init() subscribes
 * to status changes and draws the ticket for the first time. refreshWidget() then picks a layout,
 * and the countdown it starts calls refreshWidget() again when the time is up. A tap on the button
 * hides the shop and hands the stored callback to the lottery's route.
 */
#include "popups/energy/lottery_offer_widget.h"

#include "board/game/merge_game_runner.h"
#include "data/translations/translation.h"
#include "economy/lottery/energy_lottery_manager.h"
#include "economy/lottery/energy_lottery_pop_up_route.h"
#include "popups/energy/offer_countdown.h"
#include "shell/scenes/pop_up.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/state_layout.h"
#include "tutorials/framework/tutorial_manager.h"

#include <fmt/format.h>

namespace quarrytide {

void LotteryOfferWidget::init(Ref<PopUp> popUp, Ref<MergeGameRunner> curGameRunner, CallbackSuccess callback)
{
    currentPopUp = popUp;
    gameRunner = curGameRunner;
    result = std::move(callback);
    itemID = ITEM_ID;
    widgetNameLabel->setText(Translation::_("Lottery ticket"));
    currentButton = claimButton;
    claimButton->signalOnClick.AddListener(this, &LotteryOfferWidget::openLotteryPopUp);
    // This subscription has to survive the refreshes, so it uses the widget's own context and not
    // lotteryContext, which each refresh ends.
    EnergyLotteryManager::Instance().onLotteryStatusChanged.subscribe(context, [this] { refreshWidget(); });
    refreshWidget();
}

Ref<SceneObject> LotteryOfferWidget::iconTransform() const
{
    return sprite->object();
}

void LotteryOfferWidget::refreshWidget()
{
    if (!object()) return;
    using enum LotteryWidgetLayout;
    auto& lottery = EnergyLotteryManager::Instance();
    const std::string table = gameRunner->currentTableId();
    lottery.refreshEventStatus(table, true); // A new day refreshes the ticket inside this call.

    // This follows the status call on purpose of order: if that call signals a change and the
    // ticket refreshes from within, the countdown begun there ends here and only one remains.
    lotteryContext->unsubscribeAll();
    rewardsAmountLabel->setText(fmt::format("{}/{}", lottery.getClaimedAmount(table), lottery.REWARDS_AMOUNT));
    const BackendTime midnight = BackendTime::deviceNextDayTime(), window = lottery.timeToNextReclaim(table);
    // The order of the cases matters. With all prizes collected nothing more comes before
    // midnight, whatever the window says, and a running tutorial shows the ticket as ready without
    // a deadline.
    if (lottery.isAllRewardsCollected(table))
        showCountdown(Reloading, *centeredTimer, midnight);
    else if (TutorialManager::Instance().TutorialFreeEnergy->currentStatus == TutorialCurrentStatus::Running)
        widgetLayout->setState(ReadyNoTimer);
    else if (lottery.isRewardActive(table))
        showCountdown(Ready, *timeLeftForCollection, window + lottery.AVAILABLE_FOR_HOURS);
    else
        showCountdown(Reloading, *centeredTimer, std::min(window, midnight));
}

void LotteryOfferWidget::showCountdown(LotteryWidgetLayout layout, CenteredTimer& timer, BackendTime end)
{
    widgetLayout->setState(layout);
    startOfferCountdown(timer, end, lotteryContext, [this] { refreshWidget(); });
}

// The shop's flow goes on in the lottery, so nobody may take the hiding of its pop-up for its end.
void LotteryOfferWidget::openLotteryPopUp()
{
    if (currentPopUp->hideStarted()) return;
    // The listeners must go before hide(). The route's own one would report the market as closed,
    // and the caller would have its answer before the lottery was played.
    currentPopUp->signalOnHide.RemoveAllListeners();
    currentPopUp->hide();
    EnergyLotteryPopUpRoute::startRoute(gameRunner, GameScene::activeScene(), result);
}

}
