/*
 * Answers the game's calls from values set beforehand: logIn() takes over logsIn as the account,
 * graph() hands out answer and sendRequest() hands out sendsRequests. The calls that return a task
 * wait for a frame first, so a caller sees the outcome only after awaiting them. Events and
 * purchases go on to Analytics.
 */
#include "engine/device/social_network.h"

#include <fmt/format.h>

namespace quarrytide {

Task<> SocialNetwork::initialize()
{
    note("initialize");
    co_await nextFrame();
    initialized = true;
}

Task<> SocialNetwork::logIn(std::vector<std::string>)
{
    note("log in");
    co_await nextFrame();
    // An empty logsIn leaves nobody logged in, and also ends an earlier log-in.
    loggedIn = logsIn;
}

void SocialNetwork::logOut()
{
    note("log out");
    loggedIn.reset();
}

Task<SocialNetwork::GraphAnswer> SocialNetwork::graph(
    std::string method, std::string path, std::map<std::string, std::string>)
{
    note(method + ' ' + path);
    co_await nextFrame();
    co_return answer;
}

Task<bool> SocialNetwork::sendRequest(Request request)
{
    note(fmt::format("request to {}: {}", request.recipients.size(), request.message));
    co_await nextFrame();
    co_return sendsRequests;
}

void SocialNetwork::activateApplication()
{
    note("activate application");
}
void SocialNetwork::setAutomaticEvents(bool on)
{
    note(fmt::format("automatic events {}", on));
}
void SocialNetwork::setAdvertiserIdCollection(bool on)
{
    note(fmt::format("advertiser id {}", on));
}

void SocialNetwork::logEvent(const std::string& name, std::optional<float> valueToSum, const AnalyticsValues& values)
{
    AnalyticsValues all = values;
    // Without a value the key is left out rather than sent as 0.
    if (valueToSum) all["valueToSum"] = *valueToSum;
    Analytics::current().send("SocialNetwork", name, std::move(all));
}

void SocialNetwork::logPurchase(float amount, const std::string& currency, const AnalyticsValues& values)
{
    AnalyticsValues all = values;
    // These two replace whatever the caller has given under the same keys.
    all["amount"] = amount;
    all["currency"] = currency;
    Analytics::current().send("SocialNetwork", "Purchase", std::move(all));
}

}
