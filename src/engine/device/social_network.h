#pragma once

#include "engine/device/analytics.h"

#include <optional>

namespace quarrytide {

// The social network's log-in, friends, requests and events. The stand-in knows nobody.
class SocialNetwork : public DeviceService<SocialNetwork> {
public:
    struct Account {
        std::string userId, token;
    };
    struct GraphAnswer {
        std::string error; // empty when all went well
        std::string result; // JSON
    };
    struct Request {
        std::string message, title, data;
        std::vector<std::string> recipients;
        int mostRecipients = 0; // 0: no limit
        bool isTurn = false;
    };

    virtual Task<> initialize();
    virtual bool isInitialized() const { return initialized; }
    virtual std::string applicationId() const { return "quarrytide"; }

    virtual std::optional<Account> account() const { return loggedIn; }
    virtual Task<> logIn(std::vector<std::string> permissions); // account() tells how it went
    virtual void logOut();

    virtual Task<GraphAnswer> graph(std::string method, std::string path, std::map<std::string, std::string> fields);
    virtual Task<bool> sendRequest(Request request); // false when the player thought better of it

    virtual void activateApplication();
    virtual void setAutomaticEvents(bool on);
    virtual void setAdvertiserIdCollection(bool on);
    virtual void logEvent(const std::string& name, std::optional<float> valueToSum, const AnalyticsValues& values);
    virtual void logPurchase(float amount, const std::string& currency, const AnalyticsValues& values);

    std::optional<Account> logsIn; // who will have logged in after logIn()
    GraphAnswer answer{"Nobody is logged in", ""};
    bool sendsRequests = false;

private:
    bool initialized = false;
    std::optional<Account> loggedIn;
};

}
