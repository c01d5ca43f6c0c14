#pragma once

#include "events/battle_pass/stage_additional_prize_params.h"
#include "shell/scenes/pop_up.h"

namespace quarrytide {

class CandyLabel;
class CurrencyPrizesViewer;
class UTweenable;
class UTweenManager;

// Celebrates a stage of the battle pass. A tap anywhere sends its reward flying to the counters, and then it closes.
class StageAdditionalPrizePopUp : public PopUp {
public:
    using Params = StageAdditionalPrizeParams;

    static constexpr auto SCENE = "StageAdditionalPrizePopUp";
    static void layOut(Ref<SceneObject> root);

    static Task<bool> createPopUp(Ref<GameScene> parent, Params input);

    // Set by the layout.
    Ref<CandyLabel> stageLabel, progress;
    Ref<CurrencyPrizesViewer> prizesViewer;
    Ref<UTweenable> backgroundNode, rotateNode; // The glow and the rays behind the reward.
    Ref<UTweenManager> manager;

    Task<> showFlyAnimation();

private:
    void init(const Params& params);
};

}
