#pragma once

#include "engine/scene/template.h"
#include "shell/scenes/pop_up.h"
#include "shop/piggy_bank/piggy_prize.h"

namespace quarrytide {

class BackwardTimer;
class CandyButton;
class CandyLabel;
class CurrencyPrizesViewer;
class PiggyEventBar;
class PiggyEventGoal;
class PiggyEventManager;
class PiggyEventRoute;
class PrizeInfoWidget;
class StateLayout;
struct TransactionBenefit;

enum class PiggyEventPopUpMode {
    InitialMode = 0,
    CanBuyMode = 1,
    FullMode = 2,
    LastChancePrizeOnly = 3,
    LastChance = 4
};

// The piggy bank with its goals, its small prizes and its price. After an unbought end it is the last chance: it hands
// out the prizes that are still due, and never opens again for that bank.
class PiggyEventPopUp final : public PopUp {
public:
    static constexpr auto SCENE = "PiggyEventPopUp";
    static void layOut(Ref<SceneObject> root);
    static Task<bool> createPopUp(
        Ref<GameScene> parent, Own<PiggyEventRoute> connectedRoute, Fill<PiggyEventPopUp> callback);

    // Set by the layout.
    Ref<PiggyEventBar> piggyEventBar;
    Ref<BackwardTimer> timerLabel;
    Ref<CandyLabel> coinsLabel;
    Ref<CandyLabel> payoutLabel; // The crystals that a buy-out brings now.
    Ref<CandyButton> purchaseButton, waitOkButton;
    Ref<StateLayout> stateLayout;
    std::vector<Ref<PiggyEventGoal>> prizesPositions; // The small prizes, in their order.
    Template prizeInfoWidgetPrefab;
    Ref<CurrencyPrizesViewer> prizesViewer; // The crystals of a buy-out fly from here.

    void init(Own<PiggyEventRoute> route);
    // Hands out the prizes, flies the crystals, which are credited already, and closes.
    Task<> showBuyOut(std::vector<PiggyPrize> prizes, TransactionBenefit crystals);

    void onPopUpFullyVisible() override;
    bool tryToClose() override { return canClose; }

private:
    PiggyEventManager& manager() const;
    bool isBoardOpen() const;
    PiggyEventPopUpMode getCurrentMode() const;
    void updatePiggyCoins(int coinsAmount) const;
    void updatePurchaseLabel() const;
    void setTimer() const;

    void initSmallPrizes();
    void initSmallPrize(int index);
    Task<> onSmallPrizeClickClaim(PiggyPrize prize);
    Task<> flySmallPrize(int index, TransactionBenefit prize);
    void onSmallPrizeClickInfo(const PiggyPrize& prize);
    Ref<PrizeInfoWidget> createInfoWidget(const PiggyPrize& prize) const;
    Task<> tryToGetAPrize(std::vector<PiggyPrize> prizes);
    Task<> showLastChance();

    Own<PiggyEventRoute> connectedRoute;
    Ref<PrizeInfoWidget> currentPiggyPrizeInfoWidget;
    bool canClose = true;
    bool isLastChance = false;
    bool isBought = false;
};

}
