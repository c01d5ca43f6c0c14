/*
 * Waits for a fly bonus to be used and has a hint arrow created whenever one is launched. The
 * static watch and checkConditions work without an instance: the first reports table moves, the
 * second tells whether a bonus is available. The single step then ends with a FlyBonusProduceItems
 * move.
 */
#include "tutorials/features/tutorial_arrow_hint.h"

#include "board/game/i_fly_bonus_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/tables/i_merge_table_controller.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

Own<TutorialProgress> Tutorial_ArrowHint::tutorialId()
{
    return TutorialManager::Instance().TutorialArrowHint;
}

bool Tutorial_ArrowHint::watch(Ref<ISubjectContext> context, std::function<void()> onChange)
{
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    // False tells the caller that nothing was subscribed.
    if (!runner) return false;
    runner->tableController->moveOnTable().subscribe(context, std::move(onChange));
    return true;
}

bool Tutorial_ArrowHint::checkConditions()
{
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    // Without a runner the controller is null as well, so one test below covers both cases.
    const auto bonuses = runner ? runner->getFlyBonusController(FlyBonusType::FlyBonus) : nullptr;
    return bonuses && bonuses->hasAvailableBonuses();
}

Task<> Tutorial_ArrowHint::performStepAction(int)
{
    const Ref<IFlyBonusController> bonuses = gameRunner().getFlyBonusController(FlyBonusType::FlyBonus);
    bonuses->isFlyBonusLaunched().subscribe(context(), [bonuses](bool isLaunched) {
        // The signal carries false too; an arrow is created for true values alone.
        if (isLaunched) bonuses->createHintArrow();
    });
    return waitForMoveAndMoveToNext(MoveType::FlyBonusProduceItems);
}

Task<> Tutorial_ArrowHint::waitForMoveAndMoveToNext(MoveType awaitForMove)
{
    co_await inStep(mergeMap().waitForMoveEnd(context(), awaitForMove));
    moveToNextStep();
}

}
