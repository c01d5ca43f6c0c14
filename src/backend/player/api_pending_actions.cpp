#include "backend/player/api_pending_actions.h"

#include "backend/client/api_v2.h"
#include "backend/player/api.h"
#include "backend/player/pending_actions_player_holder.h"
#include "runtime/app/each_second.h"

#include <fmt/format.h>

#include <cmath>

namespace quarrytide {

namespace {
struct PendingActionsState {
    Own<PendingActions_PlayerHolder> holder;
    bool isRequestInProcess = false;
    bool sendIsPlanned = false;
};
PerRun<PendingActionsState> pending;

constexpr double sendAfterSeconds = 15;
}

Task<> ApiPendingActions::init()
{
    EachSecond::Instance().signalOnPause.AddListener([] { flush(); });
    EachSecond::Instance().signalOnResume.AddListener([] { flush(); });
    if (pending->holder) co_return;
    pending->holder = co_await PendingActions_PlayerHolder::getFromStorage();
    if (pending->holder) co_return;
    pending->holder = make<PendingActions_PlayerHolder>();
    pending->holder->save();
}

bool ApiPendingActions::isLoaded()
{
    return static_cast<bool>(pending->holder);
}

void ApiPendingActions::addAction(const Own<PendingAction>& action, PendingActionMode mode)
{
    action->actionTime = BackendTime::BackendNow();
    pending->holder->addAction(action, mode);
    sendToServerLater();
}

void ApiPendingActions::addActions(const std::vector<Own<PendingAction>>& actions)
{
    pending->holder->addActions(actions);
    sendToServerLater();
}

void ApiPendingActions::sendFromBuffer()
{
    pending->holder->sendFromBuffer();
    sendToServerLater();
}

void ApiPendingActions::flush()
{
    performSendToServerImmediate();
}
void ApiPendingActions::forceSaveToStorage()
{
    if (isLoaded()) pending->holder->flush();
}

// ---- Sending ------------------------------------------------------------------------------------------------------

void ApiPendingActions::sendToServerLater()
{
    if (std::exchange(pending->sendIsPlanned, true)) return;
    EachSecond::waitSeconds(sendAfterSeconds, [] { performSendToServerImmediate(); });
}

void ApiPendingActions::performSendToServerImmediate()
{
    if (!BackendTime::isTimeValid()) return;
    if (pending->isRequestInProcess) {
        logWarning("The pending actions is being delivered now");
        return;
    }
    if (!pending->holder) return;
    forget(deliverPendingActions(Api::BACKGROUND_ACTION_TIMEOUT));
    pending->sendIsPlanned = false;
}

Task<bool> ApiPendingActions::deliverPendingActions(double timeoutSeconds)
{
    if (!pending->holder->hasPendingActions()) co_return true;
    logInfo(fmt::format("[PA] sending...{}", pending->holder->getPendingCount()));
    co_return co_await ApiV2::Instance().updatePlayerFromBackend(static_cast<int>(std::lround(timeoutSeconds)));
}

Task<ParcelList> ApiPendingActions::takePendingActions()
{
    if (pending->isRequestInProcess) co_return ParcelList();
    if (!pending->holder) {
        logException("PendingAction::takePendingActions last_player is missing");
        co_return ParcelList();
    }
    const ParcelList taken = pending->holder->takePendingActions();
    if (taken.empty()) co_return taken;
    pending->isRequestInProcess = true;
    co_await pending->holder->saved();
    co_return taken;
}

void ApiPendingActions::confirmDelivery(const ParcelList& taken)
{
    if (taken.empty()) return;
    pending->holder->confirmDelivery();
    pending->isRequestInProcess = false;
}

void ApiPendingActions::returnPendingActions(const ParcelList& taken, const std::string& route)
{
    if (taken.empty()) return;
    pending->holder->returnPendingActions(taken, route);
    pending->isRequestInProcess = false;
}

void ApiPendingActions::removeAllPendingActions()
{
    pending->holder->takePendingActions();
    pending->holder->confirmDelivery();
}

ParcelList ApiPendingActions::unconfirmedActions()
{
    return pending->holder->unconfirmedActions();
}

void ApiPendingActions::applyPendingActions(Player& player)
{
    if (pending->holder) pending->holder->applyPendingActions(player);
}

}
