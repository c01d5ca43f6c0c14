#include "popups/levels/level_up_pop_up_now_route.h"

#include "board/game/merge_game_runner.h"
#include "runtime/subjects/subject_extensions.h"
#include "world/composition/merge_world_scene_base.h"

#include <deque>

namespace quarrytide {

namespace {
PerRun<std::deque<Own<LevelUpPopUp::Params>>> waitingLevelUps;

// Each level-up is planned before all that waits, earlier level-ups included. The player still sees them in order.
Task<> openOldestPopUp()
{
    const auto args = waitingLevelUps->front();
    waitingLevelUps->pop_front();
    co_await LevelUpPopUp::createPopUp(*args);
}
}

void LevelUpPopUpNowRoute::startRoute(LevelUpPopUp::Params args)
{
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    args.worldIconStorage = runner ? runner->worldIconStorage : nullptr;
    const auto waiting = make<LevelUpPopUp::Params>(std::move(args));
    waitingLevelUps->push_back(waiting);

    const Ref<GameScene> scene = GameScene::activeScene();
    scene->context->registerSubscription([waiting] { std::erase(*waitingLevelUps, waiting); });
    scene->lockerRoutes->addPlanActionFirstAsync(
        "LevelUpPopUpNowRoute_openPopUp", &openOldestPopUp, SubjectExtensions::getCancellationToken(scene->context));
}

}
