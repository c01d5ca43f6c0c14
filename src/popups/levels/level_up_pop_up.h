#pragma once

#include "economy/records/transaction_benefit.h"
#include "shell/scenes/pop_up.h"

namespace quarrytide {

class CandyLabel;
class CurrencyPrizesViewer;
class UTweenable;
class UTweenManager;
class WorldIconStorage;

// Celebrates a new level. A tap anywhere sends its rewards flying to their counters, and then it closes. The player has
// them already.
class LevelUpPopUp : public PopUp {
public:
    struct Params {
        int level = 0;
        TransactionBenefit prizes;
        Own<WorldIconStorage> worldIconStorage; // None outside a world scene.
    };

    static constexpr auto SCENE = "LevelUpPopUp";
    static void layOut(Ref<SceneObject> root);

    static Task<bool> createPopUp(Params args, Fill<LevelUpPopUp> callback = {});

    // Set by the layout.
    Ref<UTweenManager> tween;
    Ref<Panel> animationZone; // The panel of the rewards.
    Ref<CandyLabel> level;
    Ref<UTweenable> tapToContinue;
    Ref<CurrencyPrizesViewer> prizesViewer;

    Params args;

    void init();
    void closeWithAnimation(); // Only the first call counts.

private:
    void initTapToContinue();
    Task<> showAnimation();

    bool isAnimationStarted = false;
};

}
