#pragma once

#include "runtime/app/manager.h"
#include "social/friends/friends_list.h"
#include "social/records/request_data.h"
#include "social/records/request_info.h"

namespace quarrytide {

enum class AddFriendStatus { Failed = 0, Success = 1, TooManyFriends = 2 };

// The backend's routes for friends and requests. A failure comes back as none, false or Failed.
class ApiFriends : public Singleton<ApiFriends> {
public:
    Task<std::optional<FriendsList>> getFriends(std::vector<FriendSocialId> socialFriends);
    Task<bool> deleteFriend(std::string friendId);
    Task<AddFriendStatus> confirmFriendRequest(std::string requestId);

    Task<std::optional<std::vector<RequestInfo>>> getPendingRequests();
    Task<bool> confirmRequests(std::vector<std::string> requestIds); // Closes them.

    // Requests wait in memory, also over a new log-in, until a flush sends them all. A failed flush keeps them.
    Task<bool> sendRequest(RequestData data, bool flush);
    Task<bool> sendRequestsFromBuffer();

private:
    std::vector<RequestData> requestsBuffer;
};

}
