/*
 * Keeps flying bonuses and bubbles out of tests by moving the next launch 100,000 hours away and
 * the count of merges far below zero.
 */
#include "kit/no_bonuses.h"

#include "board/game/i_fly_bonus_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/model/merge_table.h"
#include "data/time/time_utils.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

void NoBonuses::putOffBalloons()
{
    // The controllers belong to a world, so this waits for its scene and does the same for later
    // ones.
    GameScene::signalOnStartFullyVisible().subscribe(GlobalSubjectContext::Instance(), [](Ref<GameScene> scene) {
        const auto world = as<MergeWorldSceneBase>(scene);
        if (!world) return;
        for (const auto& controller : world->manager->worldBundle->flyBonusControllersList())
            controller->setNextLaunchTime(TimeUtilsMS::hours(100'000));
    });
}

void NoBonuses::putOffBubbles(MergeTable& table)
{
    table.mergesSinceLastBubble = -1'000'000;
}

}
