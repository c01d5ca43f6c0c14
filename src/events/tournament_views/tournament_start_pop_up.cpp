/*
 * Shows a pop-up in one of three states and fills it from the tournament manager. createPopUp
 * passes the manager, the state and the prize on to init, which sets the layout and then fills the
 * widgets of that state. In the claim state a click on the claim button sends the prize flying,
 * and the pop-up starts to hide when the flight has ended.
 */
#include "events/tournament_views/tournament_start_pop_up.h"

#include "board/game/merge_game_runner.h"
#include "data/translations/translation.h"
#include "events/tournament/i_tournament_manager.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/state_layout.h"
#include "shop/prize_info/prize_info_widget.h"
#include "world/composition/world_icon_storage.h"

#include <utility>

namespace quarrytide {

Task<bool> TournamentStartPopUp::createPopUp(Ref<GameScene> parent, Ref<ITournamentManager> manager,
    TournamentStartPopUpState state, Fill<TournamentStartPopUp> callback, TransactionBenefit gift)
{
    return show<TournamentStartPopUp>(parent, initThen(callback, manager, state, gift));
}

void TournamentStartPopUp::init(
    Ref<ITournamentManager> newManager, TournamentStartPopUpState state, const TransactionBenefit& gift)
{
    manager = newManager;
    layout->setState(state);
    switch (state) {
    case TournamentStartPopUpState::Start:
        return timer->startTimer(manager->tournamentEndTime());
    case TournamentStartPopUpState::AddTime:
        timer->timerLabel->setText(Translation::_("Finished"));
        return buyButton->setCoinsQuantity(manager->tournamentAddTimePrice());
    case TournamentStartPopUpState::RewardsClaim:
        return showPrize(gift);
    }
}

void TournamentStartPopUp::showPrize(const TransactionBenefit& gift)
{
    prizeInfoWidget->setItemPrefab(prizeInfoWidgetItem);
    prizeInfoWidget->setDepth(myDepth);
    prizeInfoWidget->setItemSize(300);
    prizeInfoWidget->setShowShine(true);
    prizeInfoWidget->initPrizeInfoWidget(manager->gameRunner(), gift);
    // The lambda keeps its own copy of the gift, because the reference may no longer be valid when
    // the click comes.
    claimButton->signalOnClick.AddListener(this, [this, gift] { forget(showFlyAnimation(gift)); });
}

Task<> TournamentStartPopUp::showFlyAnimation(TransactionBenefit gift)
{
    // The exchange lets the first click through and stops later ones, so the prize flies once.
    if (hideStarted() || std::exchange(isPrizeFlying, true)) co_return;
    claimButton->setEnabled(false);
    co_await prizeInfoWidget->showFlyAnimation(gift, *manager->gameRunner()->worldIconStorage);
    // The pop-up may have gone during the wait, so no member is touched before this check.
    if (exists()) hideInitiated();
}

}
