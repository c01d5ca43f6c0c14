#pragma once

#include "runtime/app/manager.h"
#include "runtime/subjects/behavior_subject.h"
#include "social/records/request_info.h"
#include "social/records/requests_history.h"

#include <set>

namespace quarrytide {

struct MergeItem;

// Requests between players: to become friends, to ask for energy, to give it.
class RequestsManager : public Singleton<RequestsManager> {
public:
    static constexpr auto STORAGE_HISTORY_KEY = "requests.history";
    using Requests = std::vector<RequestInfo>;

    static void relogin() { removeInstance(); }
    void made() override; // Reads the stored history.

    // Outgoing requests. One that the history refuses is dropped without a word.
    bool canSendRequest(const RequestData& request) const { return history.canSendRequest(request); }
    Task<> sendRequest(Own<IFriendInfo> recipient, RequestData request, bool sendImmediately);
    void clearHistory();

    // Incoming requests, the oldest first.
    BehaviorSubjectRepeat<Requests> pendingRequests;
    BehaviorSubject<int> unreadRequests{0};
    const Requests& getIncomingRequests() const { return pendingRequests.value(); }
    static bool isRequestValid(const RequestInfo& request);
    Task<> refreshPendingRequests(); // Whoever asks during a refresh waits for it and gets no second one.

    // Accepting carries a request out and closes it. The answer tells which ones went through.
    Task<bool> acceptRequest(RequestInfo request);
    Task<Requests> acceptRequests(Requests requests);
    Task<Requests> acceptAllRequests();
    static bool canAcceptWithAll(const RequestInfo& request)
    {
        return request.requestType != RequestType::FRIEND_REQUEST;
    }

    static const MergeItem* getRequestPrize(const RequestInfo& request) { return nullptr; } // None pays an item.

    // Cancelling only closes it.
    Task<bool> cancelRequest(RequestInfo request) { return cancelRequests({std::move(request)}); }
    Task<bool> cancelRequests(Requests requests);

private:
    Task<Requests> loadAndPublish(); // Answers the requests of unknown types that are still to be closed.
    Task<bool> performRequestAction(RequestInfo request, int depth);
    void saveHistory() const;

    RequestsHistory history;
    std::set<std::string> closedUnknownIds; // A backend that keeps such a request isn't asked to close it again.
    bool refreshRequestsInProgress = false;
};

}
