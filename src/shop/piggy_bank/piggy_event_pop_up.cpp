/*
 * Shows a piggy bank with its progress, small prizes and price, and plays the handing out of
 * prizes. The rules and the state stay with PiggyEventManager, which the pop-up reaches through
 * its route. init() decides once whether this is a last chance, and that choice sets the layout,
 * the timer and whether the pop-up can be closed. In a running bank a click flies a prize and then
 * credits it, while at a last chance or a buy-out the prizes are credited first and flown
 * afterwards. Flights may outlast the pop-up or the board, hence the checks around the waits.
 */
#include "shop/piggy_bank/piggy_event_pop_up.h"

#include "board/electors/i_electors_controller.h"
#include "board/game/merge_game_runner.h"
#include "economy/records/transaction_benefit.h"
#include "economy/rewards/currency_prizes_viewer.h"
#include "runtime/util/numbers_format.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/state_layout.h"
#include "shop/payments/product_id.h"
#include "shop/piggy_bank/piggy_event_bar.h"
#include "shop/piggy_bank/piggy_event_goal.h"
#include "shop/piggy_bank/piggy_event_manager.h"
#include "shop/piggy_bank/piggy_event_route.h"
#include "shop/prize_info/prize_info_widget.h"
#include "world/composition/world_icon_storage.h"

namespace quarrytide {

Task<bool> PiggyEventPopUp::createPopUp(
    Ref<GameScene> parent, Own<PiggyEventRoute> connectedRoute, Fill<PiggyEventPopUp> callback)
{
    return show<PiggyEventPopUp>(parent, initThen(callback, connectedRoute));
}

void PiggyEventPopUp::init(Own<PiggyEventRoute> route)
{
    // The route comes first, as manager() reads it. The prize lists must then be there before the
    // goals ask for their items.
    connectedRoute = std::move(route);
    manager().initPrizes(*connectedRoute->gameRunner->getController<IElectorsController>());

    isLastChance = !manager().isPiggyEventActive();
    canClose = !isLastChance; // The prizes are handed out first.
    // The mode depends on isLastChance, so that has to be set by now.
    stateLayout->setState(getCurrentMode());

    piggyEventBar->init(manager());
    initSmallPrizes();
    updatePiggyCoins(manager().getCurCrystalsAmount());
    setTimer();
    updatePurchaseLabel();
    waitOkButton->signalOnClick.AddListener(this, &PopUp::hideInitiated);
}

PiggyEventManager& PiggyEventPopUp::manager() const
{
    return *connectedRoute->manager;
}

bool PiggyEventPopUp::isBoardOpen() const
{
    return connectedRoute->gameRunner && connectedRoute->gameRunner->isOpen();
}

PiggyEventPopUpMode PiggyEventPopUp::getCurrentMode() const
{
    using enum PiggyEventPopUpMode;
    // The full bank is tested before the minimum goal, because it meets both. A basic bank shows
    // InitialMode at 90 crystals, CanBuyMode at 120 and FullMode at 200. Once it has ended, 90
    // crystals give LastChancePrizeOnly.
    if (isLastChance) return manager().hasEnoughPiggyCoins() ? LastChance : LastChancePrizeOnly;
    if (manager().hasMaximumPiggyCoins()) return FullMode;
    return manager().hasEnoughPiggyCoins() ? CanBuyMode : InitialMode;
}

void PiggyEventPopUp::updatePiggyCoins(int coinsAmount) const
{
    coinsLabel->setText(NumbersFormat::formatLongNumber(coinsAmount));
}

void PiggyEventPopUp::updatePurchaseLabel() const
{
    // This is the goal that would be paid out, not the count in the bank: 150 crystals in a basic
    // bank show 120.
    payoutLabel->setText(NumbersFormat::formatLongNumber(manager().getPaymentCrystalCount()));
    const std::string& productId = manager().getPaymentProductId().productId;
    // Without a known price the button keeps the text it has.
    if (ProductId::priceById(productId)) purchaseButton->setButtonText(ProductId::priceText(productId));
}

void PiggyEventPopUp::setTimer() const
{
    // A last chance comes after the end, so there is nothing left to count down.
    if (!isLastChance) timerLabel->startTimer(manager().piggyEventEnd());
}

// ---- Small prizes -------------------------------------------------------------------------------------------------

void PiggyEventPopUp::initSmallPrizes()
{
    // One index stands for the place, the threshold and the prize alike, so the places must not
    // outnumber the prizes.
    for (int index = 0; index < std::ssize(prizesPositions); ++index) initSmallPrize(index);
}

void PiggyEventPopUp::initSmallPrize(int index)
{
    PiggyEventGoal& goal = *prizesPositions[index];
    goal.setAmount(manager().getCrystalsForPrize(index));

    // The amount is already set, so a claimed goal shows it too, but it gets no click listener.
    if (manager().isRewardClaimed(index)) return goal.changeGoalState(EventGoalState::Claimed);
    const bool canClaim = manager().canClaimPrize(index);
    const PiggyPrize prize{index, *manager().getPrizeForCrystalsByIndex(index)};
    goal.changeGoalState(canClaim ? EventGoalState::ToClaim : EventGoalState::NotClaimed);
    // Both listeners keep their own copy of the prize, since the local one is gone when the click
    // comes.
    if (canClaim)
        goal.button->signalOnClick.AddListener(this, [this, prize] { forget(onSmallPrizeClickClaim(prize)); });
    else
        goal.button->signalOnClick.AddListener(this, [this, prize] { onSmallPrizeClickInfo(prize); });
}

// The prize is credited when it has landed, even if the pop-up has closed by then. It stays due if the board has
// closed.
Task<> PiggyEventPopUp::onSmallPrizeClickClaim(PiggyPrize prize)
{
    // The benefit is worked out before the prize is given, as getPrizes() answers an empty one
    // afterwards.
    co_await flySmallPrize(prize.index, manager().getPrizes(prize));
    if (!isBoardOpen()) co_return;
    manager().giveReward(prize);
    // giveReward() doesn't raise this signal itself, so whoever calls it from here has to.
    manager().signalOnPiggyEventChanged.Invoke();
}

Task<> PiggyEventPopUp::flySmallPrize(int index, TransactionBenefit prize)
{
    const Ref<PiggyEventGoal> goal = prizesPositions[index];
    // The goal's own state is tested, not the manager's claim, because tryToGetAPrize() has
    // credited the prize by now. Returning early only skips the show.
    if (!goal || goal->state() != EventGoalState::ToClaim || !isBoardOpen()) co_return;
    // The listeners go before the wait, so a second click can't start another flight.
    goal->button->signalOnClick.RemoveAllListeners();
    goal->changeGoalState(EventGoalState::Claimed);
    goal->disableJumpAnimation();
    co_await goal->showFlyAnimation(prize, *connectedRoute->gameRunner->worldIconStorage);
}

void PiggyEventPopUp::onSmallPrizeClickInfo(const PiggyPrize& prize)
{
    // The member is emptied first. A click on the prize whose widget is open just closes it, and a
    // click on another prize closes the old widget and opens a new one.
    if (const auto open = std::exchange(currentPiggyPrizeInfoWidget, {})) {
        const bool showedThisPrize = open->getPrizeIndex() == prize.index;
        open->hide();
        if (showedThisPrize) return;
    }
    currentPiggyPrizeInfoWidget = createInfoWidget(prize);
}

Ref<PrizeInfoWidget> PiggyEventPopUp::createInfoWidget(const PiggyPrize& prize) const
{
    const auto widget =
        prizeInfoWidgetPrefab.instantiate<PrizeInfoWidget>(prizesPositions[prize.index]->infoWidgetPlace);
    widget->setIndex(prize.index);
    widget->setDepth(myDepth);
    widget->initPrizeInfoWidget(connectedRoute->gameRunner, prize.items);
    widget->pointAt(*prizesPositions[prize.index]->object());
    return widget;
}

// The bank is over, and nobody asks for its prizes again. So all are credited before the first one flies, which a quit
// may cut short.
Task<> PiggyEventPopUp::tryToGetAPrize(std::vector<PiggyPrize> prizes)
{
    std::vector<TransactionBenefit> flights;
    for (const PiggyPrize& prize : prizes) {
        // Each benefit is kept before its prize is claimed, at the same place as the prize, for
        // the flights below.
        flights.push_back(manager().getPrizes(prize));
        manager().giveReward(prize);
    }
    manager().signalOnPiggyEventChanged.Invoke();
    // The prizes fly one after the other. If the goals or the board are gone, each call returns at
    // once and the loop runs out.
    for (size_t i = 0; i < prizes.size(); ++i) co_await flySmallPrize(prizes[i].index, flights[i]);
}

// ---- The two ends of a bank ---------------------------------------------------------------------------------------

void PiggyEventPopUp::onPopUpFullyVisible()
{
    // init() has locked a last chance against closing, and the run started here unlocks it again.
    if (isLastChance) forget(showLastChance());
}

Task<> PiggyEventPopUp::showLastChance()
{
    // The mark is saved before the first wait, so quitting during the flights doesn't bring the
    // last chance back.
    manager().setLastChanceShowed();
    co_await tryToGetAPrize(manager().getDuePrizes());
    canClose = !isBought; // A buy-out closes the pop-up by itself.
}

Task<> PiggyEventPopUp::showBuyOut(std::vector<PiggyPrize> prizes, TransactionBenefit crystals)
{
    // This is set before any wait, because showLastChance() may still be flying prizes and reads
    // it at its end.
    isBought = true;
    canClose = false;
    purchaseButton->setEnabled(false);
    co_await tryToGetAPrize(std::move(prizes));
    // The small prizes are credited by now, so stopping here only cuts the show short.
    if (!exists() || !isBoardOpen()) co_return;

    // Only the label goes to zero. The manager's count isn't touched.
    updatePiggyCoins(0);
    co_await prizesViewer->showFlyAnimationAndHide(
        crystals, *connectedRoute->gameRunner->worldIconStorage, DestinationPositions::Default);
    canClose = true;
    if (exists()) hideInitiated();
}

}
