#include "backend/player/api_pending_actions.h"

#include "backend/client/api_v2.h"
#include "backend/player/api.h"
#include "backend/player/gathered_actions.h"
#include "backend/player/pending_actions_player_holder.h"
#include "data/loading/loading_task_v2.h"
#include "runtime/app/each_second.h"

#include <fmt/format.h>

#include <cmath>

namespace quarrytide {

namespace {
struct PendingActionsState {
    Own<PendingActions_PlayerHolder> last_player;
    bool isRequestInProcess = false;
    bool send_is_planned = false;
};
PerRun<PendingActionsState> pending;

constexpr double sendAfterSeconds = 15;
}

Task<> ApiPendingActions::init()
{
    EachSecond::Instance().signalOnPause.AddListener([] { flush(); });
    EachSecond::Instance().signalOnResume.AddListener([] { flush(); });
    co_await loadPlayerHolder();
}

Task<> ApiPendingActions::loadPlayerHolder()
{
    if (pending->last_player) co_return;
    pending->last_player = co_await PendingActions_PlayerHolder::getFromStorage();
    if (pending->last_player) co_return;
    pending->last_player = make<PendingActions_PlayerHolder>();
    pending->last_player->save();
}

bool ApiPendingActions::isLoaded()
{
    return static_cast<bool>(pending->last_player);
}

void ApiPendingActions::addAction(const Own<PendingAction>& action, PendingActionMode mode)
{
    action->actionTime = BackendTime::BackendNow();
    pending->last_player->addAction(
        action, GatheredActions::areGathered() ? PendingActionMode::SaveAndNotifyLater : mode);
    sendToServerLater();
}

void ApiPendingActions::addActions(const std::vector<Own<PendingAction>>& actions)
{
    pending->last_player->addActions(actions);
    sendToServerLater();
}

void ApiPendingActions::sendFromBuffer()
{
    if (!GatheredActions::areGathered()) pending->last_player->sendFromBuffer();
    sendToServerLater();
}

void ApiPendingActions::flush()
{
    performSendToServerImmediate();
}
void ApiPendingActions::forceSaveToStorage()
{
    if (isLoaded()) pending->last_player->flush();
}

Own<ILoadingTaskV2> ApiPendingActions::createForceSaveLoadingTask()
{
    return LoadingTaskV2::create("ApiPendingAction.forceSaveToStorage", &forceSaveToStorage);
}

// ---- Sending ------------------------------------------------------------------------------------------------------

void ApiPendingActions::sendToServerLater()
{
    if (std::exchange(pending->send_is_planned, true)) return;
    EachSecond::waitSeconds(sendAfterSeconds, [] { performSendToServerImmediate(); });
}

void ApiPendingActions::performSendToServerImmediate()
{
    if (!BackendTime::isTimeValid()) return;
    if (pending->isRequestInProcess) {
        logWarning("The pending actions is being delivered now");
        return;
    }
    if (!pending->last_player) return;
    forget(deliverPendingActions(Api::BACKGROUND_ACTION_TIMEOUT));
    pending->send_is_planned = false;
}

Task<bool> ApiPendingActions::deliverPendingActions(double timeoutSeconds)
{
    if (!pending->last_player->hasPendingActions()) co_return true;
    logInfo(fmt::format("[PA] sending...{}", pending->last_player->getPendingCount()));
    co_return co_await ApiV2::Instance().updatePlayerFromBackend(static_cast<int>(std::lround(timeoutSeconds)));
}

Task<ParcelList> ApiPendingActions::takePendingActions()
{
    if (pending->isRequestInProcess) co_return ParcelList();
    if (!pending->last_player) {
        logException("PendingAction::takePendingActions last_player is missing");
        co_return ParcelList();
    }
    const ParcelList taken = pending->last_player->takePendingActions();
    if (taken.empty()) co_return taken;
    pending->isRequestInProcess = true;
    co_await pending->last_player->saved();
    co_return taken;
}

void ApiPendingActions::confirmDelivery(const ParcelList& taken)
{
    if (taken.empty()) return;
    pending->last_player->confirmDelivery();
    pending->isRequestInProcess = false;
}

void ApiPendingActions::returnPendingActions(const ParcelList& taken, const std::string& route)
{
    if (taken.empty()) return;
    pending->last_player->returnPendingActions(taken, route);
    pending->isRequestInProcess = false;
}

void ApiPendingActions::removeAllPendingActions()
{
    pending->last_player->takePendingActions();
    pending->last_player->confirmDelivery();
}

ParcelList ApiPendingActions::unconfirmedActions()
{
    return pending->last_player->unconfirmedActions();
}

void ApiPendingActions::applyPendingActions(Player& player)
{
    if (pending->last_player) pending->last_player->applyPendingActions(player);
}

}
