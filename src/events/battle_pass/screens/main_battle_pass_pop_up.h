#pragma once

#include "events/battle_pass/battle_pass_rewards_info.h"
#include "events/battle_pass/battle_pass_types.h"
#include "shell/scenes/pop_up.h"

#include <functional>
#include <vector>

namespace quarrytide {

class BackwardTimer;
class BattlePassManager;
class CandyButton;
class CandyLabel;
class CurrencyPrizesViewer;
class GGButton;
class IBattlePassEvent;
class MergeGameRunner;
class Panel;
class ScrollView;
class SingularBPStage;
class StateLayout;
class Table;
class UTweenable;
class UTweenManager;

// The two tracks of the running battle pass, stage by stage. Once the pass is over, the pop-up takes charge: it makes
// a last offer, collects all rewards that are ready, and closes itself.
class MainBattlePassPopUp : public PopUp {
public:
    struct Params {
        Ref<MergeGameRunner> gameRunner;
        MergeBattlePassRoutePlacement placement = MergeBattlePassRoutePlacement::OnSceneOpen;
        Own<IBattlePassEvent> bpEvent;
        std::vector<BattlePassRewardsInfo> prizesList;
    };

    static constexpr auto SCENE = "MainBattlePassPopUp";
    static void layOut(Ref<SceneObject> root);

    static Task<bool> createPopUp(Ref<GameScene> parent, Params params, Fill<MainBattlePassPopUp> callback);

    // Set by the layout.
    Ref<Panel> popUpPanel, stagesPanel, overlayPanel;
    Ref<Table> stagesTable;
    Ref<ScrollView> stagesScroll;
    Ref<RootSubjectContext> context;
    Ref<BackwardTimer> bpTimer;
    Ref<CandyLabel> popUpTitle, toNextReward;
    Ref<CurrencyPrizesViewer> prizesViewer; // It stays hidden; rewards fly from it.
    Ref<GGButton> infoButton, tutorialButton; // They explain the golden ticket and the pass.
    Ref<CandyButton> buyRoyalButton;
    Ref<StateLayout> battlePassType, placementStyle, battlePassStyle;
    Ref<UTweenable> scrollNode;
    Ref<UTweenManager> tween;

    std::function<Task<>()> onBuyRoyal; // Set by the route. The task ends when the purchase has succeeded or failed.

    Params currentParams;
    Ref<BattlePassManager> manager;
    std::vector<Ref<SingularBPStage>> instantiatedStages;
    bool inAnimation = false; // A reward is flying.

    void init(Params params);
    void refreshInstantiated();
    void enableNextArrow();
    Task<> rewardFly(TransactionBenefit benefit, Ref<SceneObject> fromPosition);

    // Both end when the player has declined, or when the purchase has answered.
    Task<> openAboutTicket();
    Task<> buyoutNextStage();
    void openAboutBpEvent();

    bool tryToClose() override { return canBeClosed; }
    void onPopUpFullyVisible() override;

private:
    void initPrizes();
    float assignProgress(SingularBPStage& stage, float delay, bool setInitial); // Answers the seconds of its fill.
    void assignAllProgress(bool setInitial);
    void setProgress();
    Task<> scrollTo(Ref<SingularBPStage> stage, float seconds);
    Task<> buyRoyal();

    bool isTimeUp() const { return currentParams.placement == MergeBattlePassRoutePlacement::OnTimeUp; }
    void showAsEnded();
    void onEventEnded();
    Task<> showEndAnimation();
    Task<> makeLastOffer();
    Task<> giveAdditionalRewards();

    float initialScrollX = 0;
    bool canBeClosed = true;
    bool hasMovedIn = false;
    Task<> ticketOffer = finishedTask(); // The golden ticket that the player has opened last.
    Task<> royalPurchase = finishedTask(); // The purchase that was begun last.
};

}
