/*
 * Remembers when each kind of request last went to each recipient, and answers from that whether
 * it may go again. onRequestSent writes the current time under the token of kind and recipient,
 * and canSendRequest looks up the same token. The times are saved as pairs of token and time, and
 * loading reads them back.
 */
#include "social/records/requests_history.h"

namespace quarrytide {

namespace {
// A time in the future comes from a wrong clock and holds nothing back.
bool isRecent(BackendTime sent)
{
    const int64_t age = BackendTime::Now().timeSince(sent);
    // A request sent exactly 43,200,000 ms ago no longer counts as recent and may go again.
    return age >= 0 && age < RequestsHistory::REQUESTS_INTREVAL;
}
}

bool RequestsHistory::canSendRequest(const RequestData& request) const
{
    const BackendTime* sent = lastRequests.get(getToken(request));
    return !sent || !isRecent(*sent);
}

void RequestsHistory::onRequestSent(const RequestData& request)
{
    lastRequests.set(getToken(request), BackendTime::Now());
}

JSONObject RequestsHistory::toJSON() const
{
    OrderedMap<std::string, BackendTime> recent;
    for (const auto& [token, sent] : lastRequests)
        if (isRecent(sent)) recent.set(token, sent);
    JSONObject json;
    Fields::writing(json).write("pairs", asPairs(recent));
    return json;
}

void RequestsHistory::fromJSON(const JSONObject& json)
{
    lastRequests.clear();
    const JSONArray pairs = json.getArray("pairs");
    for (int i = 0; pairs && i < pairs.Count(); ++i) {
        const JSONArray pair = pairs.getArray(i);
        if (!pair || pair.Count() < 2) continue;
        if (const auto token = pair.getString(0))
            lastRequests.set(*token, BackendTime::createFromBackendTime(pair.getLong(1)));
    }
}

}
