/*
 * Keeps one player's counters in memory, loaded from a key that ends in the player's id, and has
 * the whole store written again after each change.
 */
#include "backend/config/trellis_analytics.h"

#include "data/storage/secured_key_value.h"

namespace quarrytide {

Task<> TrellisAnalytics::init(Own<ITrellisGameApi> gameApi)
{
    fullKey = std::string(KEY) + "." + gameApi->playerId();
    const auto stored = co_await SecuredKeyValue::readAsync<AnalyticsStore>(fullKey);
    // A player without a stored copy starts with an empty store, where every counter reads 0.
    store = stored ? stored : make<AnalyticsStore>();
}

void TrellisAnalytics::setDataKey(const std::string& key, int value)
{
    store->setDataKey(key, value);
    SecuredKeyValue::writeAsyncLater(fullKey, *store);
}

}
