/*
 * Wraps each backend route in a call that fills a request record, awaits the reply and reduces it
 * to a simple result. Where a reply should carry data, success without data counts as a failure
 * too. Outgoing friend requests take a detour through requestsBuffer, which sendRequest fills and
 * sendRequestsFromBuffer empties in one batch.
 */
#include "social/friends/api_friends.h"

#include "backend/client/api_v2.h"
#include "backend/player/api.h"
#include "social/friends/friends_messages.h"

namespace quarrytide {

Task<std::optional<FriendsList>> ApiFriends::getFriends(std::vector<FriendSocialId> socialFriends)
{
    ApiGetFriendsRequest request;
    request.socialFriends = std::move(socialFriends);
    const auto response =
        co_await ApiV2::Instance().makeRequest<ApiGetFriendsResponse>("/api/friends/get-friends/", request);
    // Read after the wait, since the log-in may have changed meanwhile. FriendsList needs the id
    // to leave the player out.
    const Own<Player> me = Api::Instance().currentPlayer(); // None while a new log-in is under way.
    if (!response->success || !response->data || !me) co_return std::nullopt;
    co_return FriendsList(response->data->friendsList, me->fullId);
}

Task<bool> ApiFriends::deleteFriend(std::string friendId)
{
    ApiDeleteFriend request;
    request.friendId = std::move(friendId);
    co_return (co_await ApiV2::Instance().makeRequest<EmptyData>("/api/friends/delete-friend/", request))->success;
}

Task<AddFriendStatus> ApiFriends::confirmFriendRequest(std::string requestId)
{
    ApiConfirmRequest request;
    request.requestId = std::move(requestId);
    const auto response = co_await ApiV2::Instance().makeRequest<ApiConfirmFriendResponse>(
        "/api/friends/confirm-friend-request/", request);
    if (!response->success || !response->data) co_return AddFriendStatus::Failed;
    if (response->data->friendAdded) co_return AddFriendStatus::Success;
    // A reply that gives neither outcome counts as Failed.
    co_return response->data->tooManyFriends ? AddFriendStatus::TooManyFriends : AddFriendStatus::Failed;
}

Task<std::optional<std::vector<RequestInfo>>> ApiFriends::getPendingRequests()
{
    const auto response = co_await ApiV2::Instance().makeRequest<ApiGetPendingRequestsResponse>(
        "/api/friends/get-requests/", EmptyData());
    if (!response->success || !response->data) co_return std::nullopt;
    co_return response->data->requests;
}

Task<bool> ApiFriends::confirmRequests(std::vector<std::string> requestIds)
{
    ApiConfirmRequests request;
    request.requestIds = std::move(requestIds);
    co_return (co_await ApiV2::Instance().makeRequest<EmptyData>("/api/friends/confirm-requests/", request))->success;
}

Task<bool> ApiFriends::sendRequest(RequestData data, bool flush)
{
    requestsBuffer.push_back(std::move(data));
    // Without a flush, true means that the request is waiting, not that it was sent.
    return flush ? sendRequestsFromBuffer() : finishedTask(true);
}

Task<bool> ApiFriends::sendRequestsFromBuffer()
{
    if (requestsBuffer.empty()) co_return true;
    ApiSendRequests batch;
    // The buffer is emptied before the wait, so a second flush can't send the same batch, and
    // requests that arrive meanwhile collect for the next one.
    batch.requests = std::exchange(requestsBuffer, {});
    if ((co_await ApiV2::Instance().makeRequest<EmptyData>("/api/friends/send-request/", batch))->success)
        co_return true;
    // The batch goes behind newer requests: if A and B fail while C arrives, the buffer holds C,
    // A, B.
    requestsBuffer.insert(requestsBuffer.end(), batch.requests.begin(), batch.requests.end());
    co_return false;
}

}
