#pragma once

#include "events/battle_pass/screens/stage_additional_prize_pop_up.h"

#include <utility>

namespace quarrytide {

// Announces the additional reward of one stage over the active scene. It credits nothing.
struct StageAdditionalRewardRoute {
    // The result is true once the pop-up has closed, and false when it went down with its scene.
    static Task<bool> startRoute(StageAdditionalPrizePopUp::Params input)
    {
        return StageAdditionalPrizePopUp::createPopUp(GameScene::activeScene(), std::move(input));
    }
};

}
