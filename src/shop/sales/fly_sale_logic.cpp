/*
 * Sends an offer's view flying from the middle of the screen and takes it away again.
 * onGameStart() must come first, since the context of each view is a child of the one made there.
 * Whether the offer is bought or reaches the edge, it leaves through flyRvBonusReachedMapEdge().
 */
#include "shop/sales/fly_sale_logic.h"

#include "board/game/merge_game_runner.h"
#include "features/fly_bonus/fly_bonus_renderer.h"
#include "runtime/subjects/subject_extensions.h"
#include "world/iso/merge_user_input.h"

namespace quarrytide {

void FlySaleLogic::onGameStart(Ref<MergeGameRunner> gameRunner)
{
    FlyBonusBase::onGameStart(gameRunner);
    flyBonusContext = SubjectExtensions::createChildContext(gameRunner->gameRunnerContext);
}

void FlySaleLogic::launchFlyBonus(FlySaleType type, std::function<void()> onTap)
{
    constexpr int secondsBeforeFlight = 2;
    // A refused launch returns before onClick is replaced, so an offer already in the air keeps
    // its tap action.
    if (!canLaunch() || flyingSale(type)) return;
    onClick = std::move(onTap);

    const Vector2 centre = runner->userInput->getDragCoordinatesByCamPoint({0.5f, 0.5f}).dragPoint;
    const auto renderingApi = runner->renderingApi();
    const auto view = make<FlyBonusRenderer>(renderingApi, FlyBonusType::FlySale, type, runner->currentTableId(),
        renderingApi->getPanel(ZDepth::FlyingDepth), SubjectExtensions::createChildContext(flyBonusContext));
    // The drag point is flat: its y becomes the view's z, at height 0.
    view->setPosition({centre.x, 0, centre.y});
    view->setDepth(ZDepth::FlyingDepth, centre);
    view->launchExtraObjectSpawnAnimation(0);
    view->launchFlyingAnimation(
        secondsBeforeFlight, targetPos, 1, [this](auto arrived) { flyRvBonusReachedMapEdge(arrived); });
    addRenderer(view);
}

void FlySaleLogic::clickedOnBonus(Ref<FlyBonusRenderer> saleRenderer)
{
    if (isInFlight(saleRenderer) && onClick) onClick();
}

void FlySaleLogic::saleBought(FlySaleType type)
{
    // Nothing happens if the offer has already flown off.
    if (const auto view = flyingSale(type)) flyRvBonusReachedMapEdge(view);
}

Ref<FlyBonusRenderer> FlySaleLogic::flyingSale(FlySaleType type) const
{
    for (const auto& view : activeRenderers())
        if (view->flySaleType == type) return view;
    return nullptr;
}

}
