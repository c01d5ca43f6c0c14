/*
 * Runs a local server whose requests all pass through hear(), which records each one and then
 * either hands over a queued answer or returns nothing. The test's calls and the server's threads
 * share the queues and the records, which are touched only under the lock.
 */
#include "kit/test_backend.h"

#include "app/store_reports.h"
#include "backend/client/api_user_id.h"

namespace quarrytide {

TestBackend::TestBackend()
{
    start(0);
}

void TestBackend::start(int port)
{
    standIn.emplace(
        StandIn::Options{.dataFolder = folder.path, .port = port, .script = std::bind_front(&TestBackend::hear, this)});
}

void TestBackend::restart(const std::function<void(const std::string& players)>& meanwhile)
{
    // The port must be read before the reset destroys the server that knows it.
    const int port = standIn->port();
    standIn.reset();
    meanwhile(folder.path + "/players.db");
    start(port);
    // The new server has a new backend, so the store reports must be pointed at that one.
    StoreReports::sendTo(local());
}

JSONObject TestBackend::player()
{
    return local().player(ApiUserId::getUserDeviceId());
}

void TestBackend::changePlayer(const PlayerDescription& description)
{
    const std::string device = ApiUserId::getUserDeviceId();
    // The player is added first, so that there is a record for the description to change.
    local().addPlayer(device);
    local().setPlayer(device, description.appliedTo(player()));
}

void TestBackend::fail(const std::string& route, FaultKind kind, int count)
{
    fail({.route = route, .kind = kind, .count = count});
}

void TestBackend::answerNext(const std::string& route, const std::string& data)
{
    const std::string checked = JSONType::parse(data).toObject().ToString();
    const std::lock_guard guard(lock);
    answers[route].push_back(checked);
}

std::vector<JSONObject> TestBackend::requests(const std::string& route)
{
    const std::lock_guard guard(lock);
    std::vector<JSONObject> all;
    // A route that was never heard gets an empty list here, and so an empty result.
    for (const std::string& request : heard[route]) all.push_back(JSONObject(request).getObject("data"));
    return all;
}

void TestBackend::forgetRequests()
{
    const std::lock_guard guard(lock);
    heard.clear();
}

std::optional<std::string> TestBackend::hear(const std::string& route, const std::string& request)
{
    const std::lock_guard guard(lock);
    heard[route].push_back(request);
    auto& waiting = answers[route];
    if (waiting.empty()) return std::nullopt;
    std::string answer = std::move(waiting.front());
    waiting.pop_front();
    return answer;
}

}
