/*
 * Reacts to moves on the board. After a merge it asks the manager how many crystals that brings
 * and lets them fly from the first new item. The route check is separate: it finishes a paid
 * event, tries to start a new one, and plans the pop-up if that worked or the kind of move makes
 * it due.
 */
#include "shop/piggy_bank/piggy_event_extension.h"

#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/rules/merge_move_result.h"
#include "shell/scenes/game_scene.h"
#include "shop/piggy_bank/piggy_event_manager.h"
#include "shop/piggy_bank/piggy_event_route.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/feedback/merge_animations_logic.h"

namespace quarrytide {

bool PiggyEventExtension::onMoveEnd(const MergeMoveResult& moveResult)
{
    if (moveResult.moveType != MoveType::CellMerge || !manager->isPiggyEventActive() || manager->hasMaximumPiggyCoins())
        return false;
    const int amount = manager->piggyMergeLogic(moveResult.mergeCount, moveResult.extraMergeCount);
    // The merge logic has run by now, so false from here on means only that nothing flies.
    if (amount < 1 || moveResult.newItemsProduced.empty()) return false;

    const auto content = contentOf(moveResult.newItemsProduced.front());
    const auto renderer = content ? gameRunner->getCellContentRenderer(content) : nullptr;
    if (!renderer) return false;
    gameRunner->animationsLogic->showOtherFlyDestination(
        renderer->transform(), FlyDestinationsType::PiggyEvent, amount, DestinationPositions::Default);
    return true;
}

bool PiggyEventExtension::triggerInGameRoutes(InGameRoutesMoveType moveType, Ref<ISubjectContext> context)
{
    // Comes first, so that a paid event is dealt with before a new one is tried.
    manager->finishIfPaid();
    // After a fresh start isPopUpDue isn't asked, so the manager doesn't note down an answer that
    // nobody needed.
    if (!manager->tryStartPiggyIfCan() && !isPopUpDue(moveType)) return false;
    if (BackendTime::isTimeValid())
        GameScene::activeScene()->planRouteIfNotScheduled("triggerInGameRoutes_PiggyEventRoute", context,
            [manager = manager] { return PiggyEventRoute::startRoute(manager); });
    return true;
}

bool PiggyEventExtension::isPopUpDue(InGameRoutesMoveType moveType) const
{
    switch (moveType) {
    case InGameRoutesMoveType::OnWorldLaunch:
        return manager->tryShowOnLaunch();
    case InGameRoutesMoveType::Merge:
        return manager->isTimeToShowPopUp();
    case InGameRoutesMoveType::AnyMoveResult:
        return manager->canShowLastChance();
    }
    return false;
}

}
