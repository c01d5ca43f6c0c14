#include "popups/complete_now/complete_now_route_base.h"

#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "popups/complete_now/complete_now_pop_up.h"
#include "popups/complete_now/stop_pop_up_route.h"
#include "runtime/util/scope_exit.h"
#include "world/board_view/cell_content_renderer.h"

namespace quarrytide {

CompleteNowRouteBase::CompleteNowRouteBase(
    CompleteNowParams data, Ref<MergeGameRunner> gameRunner, Ref<GameScene> scene)
    : data(std::move(data))
    , gameRunner(gameRunner)
    , scene(scene)
{
}

Task<> CompleteNowRouteBase::showPopUp()
{
    forget(endAfter(
        PopUp::show<CompleteNowPopUp>(scene, [this](Ref<CompleteNowPopUp> opened) { onPopUpOpened(opened); })));
    return ended.task();
}

// This coroutine keeps the route alive for as long as the pop-up may call it.
Task<> CompleteNowRouteBase::endAfter(Task<bool> shown)
{
    co_await shown;
    ended.set();
}

void CompleteNowRouteBase::onPopUpOpened(Ref<CompleteNowPopUp> opened)
{
    using Self = CompleteNowRouteBase;
    popUp = opened;
    popUp->init(data);
    popUp->signalOnClose.AddListener(this, [this] { ended.set(); });
    popUp->onCrystalSpeedUp.AddListener(this, [this] { forget(runAlone(&Self::speedUp)); });
    popUp->onFreeSpeedUp.AddListener(this, [this] { forget(runAlone(&Self::onFreeClick)); });
    popUp->onAdSpeedUp.AddListener(this, [this] { forget(runAlone(&Self::adSpeedUp)); });
    popUp->onCancellation.AddListener(this, [this] { forget(runAlone(&Self::onCancellationClick)); });
}

Task<> CompleteNowRouteBase::runAlone(Task<> (CompleteNowRouteBase::*step)())
{
    if (!canAct() || std::exchange(isBusy, true)) co_return;
    const ScopeExit done([this] { isBusy = false; });
    co_await (this->*step)();
}

Task<> CompleteNowRouteBase::onFreeClick()
{
    freeSpeedUp();
    close();
    co_return;
}

Task<> CompleteNowRouteBase::onCancellationClick()
{
    if (!co_await StopPopUpRoute::confirm(scene) || !canAct()) co_return;
    cancellation();
    close();
}

bool CompleteNowRouteBase::canAct() const
{
    return popUp && !popUp->hideStarted() && contentOf(currentItemCell());
}

Own<MergeCell> CompleteNowRouteBase::currentItemCell() const
{
    if (!gameRunner || !gameRunner->isOpen() || !data.currentRenderer) return nullptr;
    return gameRunner->getCell(data.currentRenderer->currentContent);
}

void CompleteNowRouteBase::close()
{
    if (popUp) popUp->hideInitiated();
}

}
