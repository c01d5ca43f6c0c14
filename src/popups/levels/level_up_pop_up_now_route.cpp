#include "popups/levels/level_up_pop_up_now_route.h"

#include "backend/player/merge_api.h"
#include "board/game/merge_game_runner.h"
#include "runtime/app/each_second.h"
#include "runtime/subjects/subject_extensions.h"
#include "world/composition/merge_world_scene_base.h"

#include <deque>

namespace quarrytide {

namespace {
PerRun<std::deque<Own<LevelUpPopUpNowRoute>>> waitingLevelUps;
}

LevelUpPopUpNowRoute::LevelUpPopUpNowRoute(LevelUpPopUp::Params args)
    : args(std::move(args))
{
}

void LevelUpPopUpNowRoute::startRoute(LevelUpPopUp::Params args)
{
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    args.worldIconStorage = runner ? runner->worldIconStorage : nullptr;
    make<LevelUpPopUpNowRoute>(std::move(args))->plan(GameScene::activeScene());
}

void LevelUpPopUpNowRoute::plan(Ref<GameScene> scene)
{
    const auto self = ownOf(*this);
    waitingLevelUps->push_back(self);
    scene->context->registerSubscription([self] {
        std::erase(*waitingLevelUps, self);
        self->handOutReward();
    });
    MergeApi::ManagersContext().registerSubscription([self] { self->handOutReward(); });
    EachSecond::Instance().signalOnPause.AddListener(this, &LevelUpPopUpNowRoute::handOutReward);
    scene->lockerRoutes->addPlanActionFirstAsync(
        "LevelUpPopUpNowRoute_openPopUp", &openOldestPopUp, SubjectExtensions::getCancellationToken(scene->context));
}

// Each level-up is planned before all that waits, earlier level-ups included. The player still sees them in order.
Task<> LevelUpPopUpNowRoute::openOldestPopUp()
{
    const auto route = waitingLevelUps->front();
    waitingLevelUps->pop_front();
    return route->openPopUp();
}

Task<> LevelUpPopUpNowRoute::openPopUp()
{
    LevelUpPopUp::Params shown = args;
    shown.completeAction = [self = ownOf(*this)] { self->handOutReward(); };
    co_await LevelUpPopUp::createPopUp(shown, [this](Ref<LevelUpPopUp> opened) {
        popUp = opened;
        popUp->arePrizesCredited = !args.completeAction;
    });
    handOutReward();
}

void LevelUpPopUpNowRoute::handOutReward()
{
    if (popUp) popUp->arePrizesCredited = true;
    if (const auto action = std::exchange(args.completeAction, nullptr)) action();
}

}
