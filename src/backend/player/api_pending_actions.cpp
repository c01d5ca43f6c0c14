/*
 * Passes player actions to the queue in PendingActions_PlayerHolder and decides when a request
 * carries them to the backend. A change plans a delivery, which ends in ApiV2;
 * takePendingActions() numbers the request and fills it, and confirmDelivery() or
 * returnPendingActions() closes it. The numbers decide whose record counts: only the answer to the
 * latest request may replace the game's record. All of this state lasts for one run, and init()
 * has to load the queue before actions are added.
 */
#include "backend/player/api_pending_actions.h"

#include "backend/client/api_v2.h"
#include "backend/player/api.h"
#include "backend/player/gathered_actions.h"
#include "backend/player/pending_actions_player_holder.h"
#include "data/loading/loading_task_v2.h"
#include "engine/core/waits.h"
#include "runtime/app/each_second.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <map>

namespace quarrytide {

namespace {
struct PendingActionsState {
    Own<PendingActions_PlayerHolder> last_player;
    bool send_is_planned = false;

    // The requests for the player record.
    std::map<int, bool> hanging; // Those under way, by number: has it been under way for too long?
    int lastRequest = 0;
    int newestRecord = 0; // The number of the request whose answer brought the game's record.

    // Also true with an empty queue, after a failed request or a dropped record. With newestRecord
    // 2 and lastRequest 3, the next delivery goes out just to fetch the record.
    bool isRecordMissing() const { return newestRecord < lastRequest; }
};
PerRun<PendingActionsState> pending;

constexpr double sendAfterSeconds = 15;
constexpr double patienceSeconds = 30; // A request that takes longer probably never ends, and another one goes out.
}

Task<> ApiPendingActions::init()
{
    // The listeners stand before the queue is loaded. A flush() in between finds no last_player
    // and delivers nothing.
    EachSecond::Instance().signalOnPause.AddListener([] { flush(); });
    EachSecond::Instance().signalOnResume.AddListener([] { flush(); });
    co_await loadPlayerHolder();
}

Task<> ApiPendingActions::loadPlayerHolder()
{
    // A second call keeps the queue of this run; reading it again would lose what has changed
    // since the last save.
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
    // While actions are gathered, the caller's mode gives way to the postponed one.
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
    // Only the first call starts the timer. Actions added after 0, 5 and 14 seconds go out
    // together after 15.
    if (std::exchange(pending->send_is_planned, true)) return;
    EachSecond::waitSeconds(sendAfterSeconds, [] {
        // Cleared before sending, because the send may have to plan another try, and that would
        // return at once with the flag still set.
        pending->send_is_planned = false;
        performSendToServerImmediate();
    });
}

// What can't be sent now is sent later.
void ApiPendingActions::performSendToServerImmediate()
{
    if (!BackendTime::isTimeValid() || !ApiV2::Instance().canDeliver()) return sendToServerLater();
    // Requests already marked as hanging don't count here, so a stuck one can't block the queue.
    if (isRequestInProcess()) {
        logWarning("The pending actions is being delivered now");
        return sendToServerLater();
    }
    if (pending->last_player) forget(deliverPendingActions(Api::BACKGROUND_ACTION_TIMEOUT));
}

Task<bool> ApiPendingActions::deliverPendingActions(double timeoutSeconds)
{
    // No actions alone isn't enough to skip the request: the record may still be due.
    if (!pending->last_player->hasPendingActions() && !pending->isRecordMissing()) co_return true;
    logInfo(fmt::format("[PA] sending...{}", pending->last_player->getPendingCount()));
    // The client takes whole seconds, so 7.6 becomes 8.
    co_return co_await ApiV2::Instance().updatePlayerFromBackend(static_cast<int>(std::lround(timeoutSeconds)));
}

bool ApiPendingActions::isRequestInProcess()
{
    return std::ranges::any_of(pending->hanging, [](const auto& request) { return !request.second; });
}

Task<ApiPendingActions::Delivery> ApiPendingActions::takePendingActions()
{
    // The first request gets number 1, so that newestRecord 0 means that no answer has brought a
    // record yet.
    Delivery delivery{++pending->lastRequest, {}, {}};
    pending->hanging[delivery.number] = false;
    EachSecond::waitSeconds(patienceSeconds, [number = delivery.number] { sendAgainWhenItHangs(number); });
    if (!pending->last_player) {
        // The request still goes on with its number and can fetch the record; it only carries no
        // actions.
        logException("PendingAction::takePendingActions last_player is missing");
        co_return delivery;
    }
    // The contents are fixed before the wait below. An action added during that wait belongs to
    // the next request.
    delivery.parcels = pending->last_player->takePendingActions();
    delivery.givenUpProgress = pending->last_player->givenUpProgress();
    if (!delivery.parcels.empty()) co_await pending->last_player->saved();
    co_return delivery;
}

void ApiPendingActions::sendAgainWhenItHangs(int number)
{
    const auto request = pending->hanging.find(number);
    // It has been answered or has failed in the meantime. Numbers aren't used twice, so no other
    // request can be found here.
    if (request == pending->hanging.end()) return;
    request->second = true;
    performSendToServerImmediate();
}

bool ApiPendingActions::confirmDelivery(const Delivery& delivery)
{
    pending->hanging.erase(delivery.number);
    // The actions count as delivered even when the record that came along is out of date.
    if (pending->last_player) pending->last_player->confirmDelivery(delivery.parcels);
    if (!delivery.givenUpProgress.empty()) giveProgressUp({}); // It has ended.
    // With requests 4 and 5 under way, the answer to 4 stops here, whenever it arrives. The answer
    // to 5 goes on and sets newestRecord to 5.
    if (delivery.number != pending->lastRequest) return false;
    pending->newestRecord = delivery.number;
    return true;
}

void ApiPendingActions::returnPendingActions(const Delivery& delivery, const std::string& route)
{
    pending->hanging.erase(delivery.number);
    // This requeues all unconfirmed actions, also those that another request still carries.
    // Sending them twice does no harm, as the backend applies each once.
    if (pending->last_player) pending->last_player->returnPendingActions(route);
    sendToServerLater();
}

// The delivery is taken by value, because a reference could dangle while the coroutine waits.
Task<bool> ApiPendingActions::newerRecord(Delivery delivery)
{
    // Hanging requests count as well, since they stay in the map until they are answered or fail.
    // For delivery 4 the wait ends with true once 5 has brought its record, and with false when 5
    // fails and no later one is left.
    const auto isOneUnderWay = [](int number) {
        return pending->hanging.upper_bound(number) != pending->hanging.end();
    };
    while (pending->newestRecord < delivery.number && isOneUnderWay(delivery.number)) co_await nextFrame();
    co_return pending->newestRecord > delivery.number;
}

void ApiPendingActions::dropRecordsUnderWay()
{
    // Uses up a number without a request. If 4 was the latest, its answer now meets 5 and is
    // refused, and isRecordMissing() makes the next delivery ask for a new record.
    ++pending->lastRequest;
}

void ApiPendingActions::removeAllPendingActions()
{
    pending->last_player->removeAllPendingActions();
    // An answer under way could still bring back what the removed actions did.
    dropRecordsUnderWay();
}

void ApiPendingActions::giveProgressUp(const std::string& progress)
{
    pending->last_player->giveProgressUp(progress);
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
