#pragma once

#include "services/analytics/statistics2.h"

#include <functional>

namespace quarrytide {

// The analytics services that the game knows. The start-up adds them to Statistics2, in this order. None of them ever
// throws.

// Writes every event to the game's log, in debug builds.
struct Statistics2_Log {
    static Own<IStatisticsProvider> create();
};

// The social network. Events are lost until its own start has ended.
struct Statistics2_Facebook {
    static Own<IStatisticsProvider> create();
    static void onSdkReady();
};

// Follows a share of the players; who belongs to it is drawn once a device.
struct Statistics2_DevToDev {
    static constexpr auto JAVA_CLASS_NAME = "com/pemberlo/analytics/devtodev/UDevToDev";
    struct Config {
        std::string appId;
        std::string appSecret;
        float sampling = 1; // the share
    };
    using PushTokenCallback = std::function<void(bool success, const std::string& token)>;

    static Own<IStatisticsProvider> create(const Config& config);
    // The service also knows the device's push token. Answers in a later frame; empty without success.
    static void setPushTokenCallback(bool useNoDevToDevMode, PushTokenCallback callback);
};

// Finds out which advertisement brought a player. It hears only of events that have a token.
struct Statistics2_Adjust {
    struct EventConfig {
        std::string eventName;
        std::string token;
        bool sendParameters = false;
    };
    struct Config {
        bool isDebug = false;
        std::string appToken;
        std::vector<EventConfig> events;
        bool automaticDelivery = true; // of events that go to all services
    };

    static Own<IStatisticsProvider> create(const Config& config);
    static void logDirectEvent(const std::string& name, const StatisticsParameters& parameters);
};

struct Statistics2_ByteBrew {
    struct Config {
        bool isDebug = false;
        std::string gameID;
        std::string SDKKey;
    };
    static Own<IStatisticsProvider> create(const Config& config);
};

// The engine's own analytics.
struct Statistics2_EngineAnalytics {
    static Own<IStatisticsProvider> create();
};

struct Statistics2_Firebase {
    static constexpr auto JAVA_CLASS_NAME = "com/pemberlo/analytics/firebase/UFirebaseAnalytics";
    static Own<IStatisticsProvider> create();
};

// The two below are ready for builds that have an account with them.

// Each purchase is reported once a device.
struct Statistics2_AppMetrica {
    static constexpr auto JAVA_CLASS_NAME = "com/pemberlo/analytics/appmetrica/UAppMetrica";
    using ExtraDataWriter = std::function<void(StatisticsParameters&)>;
    struct Config {
        std::string apiKey;
        bool isDebug = false;
        ExtraDataWriter extraDataWriter; // may add to each event
    };
    static Own<IStatisticsProvider> create(const Config& config);
    static void logDirectEvent(const std::string& eventId, StatisticsParameters parameters);
};

// It hears only of events that its account knows, and of the provider's own.
struct Statistics2_Kochava {
    static constexpr auto JAVA_CLASS_NAME = "com/pemberlo/analytics/kochava/UKochava";
    struct Config {
        bool isDebug = false;
        std::string appToken;
        std::vector<std::string> events;
    };
    static Own<IStatisticsProvider> create(const Config& config);
};

}
