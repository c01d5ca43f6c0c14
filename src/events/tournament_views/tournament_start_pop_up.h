#pragma once

#include "economy/records/transaction_benefit.h"
#include "engine/scene/template.h"
#include "shell/scenes/pop_up.h"

namespace quarrytide {

class BackwardTimer;
class CandyButton;
class ITournamentManager;
class PrizeInfoWidget;
class StateLayout;

// Announces the tournament, offers an extra hour at its end, or shows the prize that was won. The flow wires the
// buttons that play and buy.
class TournamentStartPopUp : public PopUp {
public:
    enum class TournamentStartPopUpState { Start = 0, AddTime = 1, RewardsClaim = 2 };

    static constexpr auto SCENE = "WeekendTournamentStartPopUp";
    static void layOut(Ref<SceneObject> root);
    static Task<bool> createPopUp(Ref<GameScene> parent, Ref<ITournamentManager> manager,
        TournamentStartPopUpState state, Fill<TournamentStartPopUp> callback, TransactionBenefit gift = {});

    // Set by the layout.
    Ref<StateLayout> layout;
    Ref<BackwardTimer> timer;
    Ref<CandyButton> playButton, buyButton, claimButton;
    Ref<PrizeInfoWidget> prizeInfoWidget;
    Template prizeInfoWidgetItem;

    void init(Ref<ITournamentManager> newManager, TournamentStartPopUpState state, const TransactionBenefit& gift);

private:
    void showPrize(const TransactionBenefit& gift);
    Task<> showFlyAnimation(TransactionBenefit gift);

    Ref<ITournamentManager> manager;
    bool isPrizeFlying = false;
};

}
