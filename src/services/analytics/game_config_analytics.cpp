/*
 * Builds the settings that the analytics providers start with, from the game's settings and the
 * kind of build. Account values come from the "analytics" section through account(), and Adjust's
 * event tokens from a section of their own.
 */
#include "services/analytics/game_config_analytics.h"

#include "data/json/game_settings.h"
#include "runtime/util/u_build.h"

namespace quarrytide {

namespace {
std::string account(const char* key)
{
    return GameSettings::text("analytics", key);
}
}

Statistics2_DevToDev::Config GameConfigAnalytics::devToDev()
{
    return {.appId = account("devToDevAppId"), .appSecret = account("devToDevAppSecret")};
}

Statistics2_Adjust::Config GameConfigAnalytics::adjustConfig()
{
    Statistics2_Adjust::Config config{
        .isDebug = UBuild::isDebugBuild(), .appToken = account("adjustAppToken"), .automaticDelivery = false};
    // The event name is also the key of its token, so a name added here needs an entry with the
    // same spelling under "adjustEventTokens".
    for (const char* event : {"d3_retained", "d7_retained", "watch_rewarded_5", "watch_rewarded_10",
             "watch_rewarded_15", "purchase_failed", "adjust:real_payment"})
        config.events.push_back({event, GameSettings::text("adjustEventTokens", event)});
    return config;
}

Statistics2_ByteBrew::Config GameConfigAnalytics::byteBrewConfig()
{
    return {
        .isDebug = UBuild::isDebugBuild(), .gameID = account("byteBrewGameId"), .SDKKey = account("byteBrewSdkKey")};
}

}
