/*
 * Carries requests between players in both directions. An outgoing one must pass the stored
 * history, is noted there and then goes to ApiFriends, at once or by way of its buffer. Incoming
 * ones are loaded, sorted out and published to pendingRequests and unreadRequests; accepting
 * performs the action of each, closes those that succeeded and reloads the friends. Closing ends
 * in a new refresh, and a refresh closes requests of unknown types, so the two call each other
 * until no new unknown id turns up.
 */
#include "social/friends/requests_manager.h"

#include "data/storage/secured_key_value.h"
#include "runtime/util/scope_exit.h"
#include "services/analytics/analytics_manager.h"
#include "shell/scenes/game_scene.h"
#include "social/friends/api_friends.h"
#include "social/friends/friends_manager.h"

namespace quarrytide {

// ---- Outgoing -----------------------------------------------------------------------------------------------------

void RequestsManager::made()
{
    // With nothing stored, the history stays as it was constructed.
    if (const auto stored = SecuredKeyValue::read<RequestsHistory>(STORAGE_HISTORY_KEY)) history = *stored;
}

Task<> RequestsManager::sendRequest(Own<IFriendInfo> recipient, RequestData request, bool sendImmediately)
{
    if (!canSendRequest(request)) co_return;
    // The history comes before the wait, so that neither a second tap nor a new log-in sends a second request.
    history.onRequestSent(request);
    // Saved before the first co_await too, since the coroutine may be left waiting there while the
    // instance is replaced.
    saveHistory();
    // With sendImmediately false the request waits in a buffer until sendRequestsFromBuffer is
    // called, as acceptRequests does.
    co_await ApiFriends::Instance().sendRequest(request, sendImmediately);
    AnalyticsManager::Instance().logFriendRequestSend(
        FriendsManager::Instance().detailsOf(*recipient), request.requestType);
}

void RequestsManager::clearHistory()
{
    history.lastRequests.clear();
    saveHistory();
}

void RequestsManager::saveHistory() const
{
    SecuredKeyValue::writeAsyncLater(STORAGE_HISTORY_KEY, history);
}

// ---- Incoming -----------------------------------------------------------------------------------------------------

bool RequestsManager::isRequestValid(const RequestInfo& request)
{
    constexpr std::string_view supportedRequests[] = {
        RequestType::FRIEND_REQUEST, RequestType::ASK_ENERGY, RequestType::SEND_ENERGY};
    return std::ranges::count(supportedRequests, request.requestType) > 0;
}

Task<> RequestsManager::refreshPendingRequests()
{
    // The flag covers loading only and is down again before cancelRequests runs. That matters
    // because cancelRequests calls back into this method: with the flag still up, the inner call
    // would wait for itself forever.
    if (!refreshRequestsInProgress)
        co_await cancelRequests(co_await loadAndPublish());
    else
        while (refreshRequestsInProgress) co_await nextFrame();
}

Task<RequestsManager::Requests> RequestsManager::loadAndPublish()
{
    refreshRequestsInProgress = true;
    // Lowers the flag on every way out, a failed load or an exception included; otherwise later
    // callers would wait without end.
    const ScopeExit done([this] { refreshRequestsInProgress = false; });
    const auto loaded = co_await ApiFriends::Instance().getPendingRequests();
    if (!loaded) {
        logWarning("Request refresh failed");
        // The lists published earlier stay as they are, and the empty answer gives the caller
        // nothing to close.
        co_return {};
    }
    Requests valid, unknown;
    for (const RequestInfo& request : *loaded) {
        // insert().second is true only for an id not met before. If unknown "x" is loaded twice,
        // the first load returns it for closing and the second skips it, which ends the loop of
        // closing and refreshing.
        if (isRequestValid(request))
            valid.push_back(request);
        else if (closedUnknownIds.insert(request.requestId).second)
            unknown.push_back(request);
    }
    // Stable, so requests with equal dates keep the order in which they were loaded.
    std::ranges::stable_sort(valid, {}, &RequestInfo::requestDate);
    pendingRequests.setValue(valid);
    unreadRequests.setValue(static_cast<int>(valid.size()));
    co_return unknown;
}

Task<bool> RequestsManager::cancelRequests(Requests requests)
{
    // Nothing to close counts as success, and this is also where the chain of refreshes stops.
    if (requests.empty()) co_return true;
    std::vector<std::string> ids;
    for (const RequestInfo& request : requests) ids.push_back(request.requestId);
    if (!co_await ApiFriends::Instance().confirmRequests(ids)) co_return false;
    co_await refreshPendingRequests();
    co_return true;
}

Task<RequestsManager::Requests> RequestsManager::acceptRequests(Requests requests)
{
    if (requests.empty()) co_return {};
    Requests accepted;
    // One after another, each awaited. A request whose action fails isn't added, so it isn't
    // closed below and stays pending.
    for (const RequestInfo& request : requests)
        if (co_await performRequestAction(request, GameScene::TopMostDepth())) accepted.push_back(request);
    co_await ApiFriends::Instance().sendRequestsFromBuffer(); // The gifts go out together.
    // Closing comes after the actions, so a request isn't gone before it was carried out. If
    // closing fails the answer is empty, although the actions have already run.
    if (!co_await cancelRequests(accepted)) co_return {};
    co_await FriendsManager::Instance().reloadFriends();
    co_return accepted;
}

Task<bool> RequestsManager::acceptRequest(RequestInfo request)
{
    co_return !(co_await acceptRequests({request})).empty();
}

Task<RequestsManager::Requests> RequestsManager::acceptAllRequests()
{
    Requests requests = getIncomingRequests();
    // Works on a copy, so the published list is untouched. Of a friend request, an ask for energy
    // and a gift of energy, the last two remain; friend requests are left for acceptRequest.
    std::erase_if(requests, std::not_fn(&canAcceptWithAll));
    return acceptRequests(std::move(requests));
}

Task<bool> RequestsManager::performRequestAction(RequestInfo request, int depth)
{
    if (request.requestType == RequestType::FRIEND_REQUEST)
        co_return co_await FriendsManager::Instance().confirmFriendRequest(request, depth);
    // Answers an ask with a gift to its sender, buffered so that several leave in one go. The
    // result is true even when the history refuses the gift, so the ask is closed either way.
    if (request.requestType == RequestType::ASK_ENERGY)
        co_await sendRequest(make<RequestInfo>(request), {request.fromId, RequestType::SEND_ENERGY}, false);
    co_return true;
}

}
