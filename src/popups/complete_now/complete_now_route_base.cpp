/*
 * Connects the pop-up's four signals to the handlers that the two flows override, and finds the
 * item's cell for them. The free finish and the confirmed stop are ended here, while speedUp() and
 * adSpeedUp() must call finish() themselves, since they can fail.
 */
#include "popups/complete_now/complete_now_route_base.h"

#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "popups/complete_now/stop_pop_up_route.h"
#include "world/board_view/cell_content_renderer.h"

namespace quarrytide {

CompleteNowRouteBase::CompleteNowRouteBase(
    CompleteNowParams data, Ref<MergeGameRunner> gameRunner, Ref<GameScene> scene)
    : data(std::move(data))
    , gameRunner(gameRunner)
    , scene(scene)
{
}

void CompleteNowRouteBase::initButtons()
{
    onTap(popUp->onCrystalSpeedUp, &CompleteNowRouteBase::speedUp);
    onTap(popUp->onFreeSpeedUp, &CompleteNowRouteBase::onFreeClick);
    onTap(popUp->onAdSpeedUp, &CompleteNowRouteBase::adSpeedUp);
    onTap(popUp->onCancellation, &CompleteNowRouteBase::onCancellationClick);
}

Task<> CompleteNowRouteBase::onFreeClick()
{
    freeSpeedUp();
    finish();
    co_return;
}

Task<> CompleteNowRouteBase::onCancellationClick()
{
    // The item may go while the question is open, so a yes alone isn't enough.
    if (!co_await StopPopUpRoute::confirm(scene) || !isOffered()) co_return;
    cancellation();
    finish();
}

bool CompleteNowRouteBase::isOffered() const
{
    return isOpen() && contentOf(currentItemCell());
}

Own<MergeCell> CompleteNowRouteBase::currentItemCell() const
{
    // The cell is looked up at each call rather than kept. It is null once the board has closed or
    // the view has gone, so callers check isOffered() after a wait.
    if (!gameRunner || !gameRunner->isOpen() || !data.currentRenderer) return nullptr;
    return gameRunner->getCell(data.currentRenderer->currentContent);
}

}
