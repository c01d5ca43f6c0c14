#include "popups/levels/level_up_pop_up_now_route.h"

#include "backend/player/merge_api.h"
#include "board/game/merge_game_runner.h"
#include "runtime/app/each_second.h"
#include "runtime/subjects/subject_extensions.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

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
    const auto rescue = [self] { self->handOutReward(); };
    scene->context->registerSubscription(rescue);
    MergeApi::ManagersContext().registerSubscription(rescue);
    EachSecond::Instance().signalOnPause.AddListener(this, &LevelUpPopUpNowRoute::handOutReward);
    scene->lockerRoutes->addPlanActionFirstAsync(
        "LevelUpPopUpNowRoute_openPopUp", [self] { return self->openPopUp(); },
        SubjectExtensions::getCancellationToken(scene->context));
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
