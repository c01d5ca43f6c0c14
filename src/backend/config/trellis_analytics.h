#pragma once

#include "backend/config/i_game_scene.h"
#include "data/json/json_support.h"
#include "runtime/app/manager.h"
#include "runtime/subjects/subject_context.h"

namespace quarrytide {

// The game as its advertisement and counting services see it.
class ITrellisGameApi : public virtual Object {
public:
    virtual Ref<IGameScene> activeScene() const = 0;
    virtual Ref<ISubjectContext> context() const = 0; // ends with the player's log-in
    virtual std::string playerId() const = 0;
};

// Where the player was asked to watch a video.
struct TrellisAnalyticsReferrer {
    std::string referrer; // the placement's name
    std::string extraId;
};

// Counters by name. They are no shared JSON object, because a worker writes them while the game goes on counting.
struct AnalyticsStore : JSONSupport {
    OrderedMap<std::string, int32_t> data;

    int getIntDataKey(const std::string& key) const { return data.contains(key) ? data.at(key) : 0; }
    void setDataKey(const std::string& key, int value) { data.set(key, value); }
    void fields(Fields& f) override { f("data", data); }
};

// Counts for each player what this device has seen: watched videos, days since the first one. Ready after init().
class TrellisAnalytics : public Manager<TrellisAnalytics> {
public:
    static constexpr auto KEY = "trellis.analytics.store";

    void init() override { }
    Task<> init(Own<ITrellisGameApi> gameApi);
    int getIntDataKey(const std::string& key) const { return store->getIntDataKey(key); }
    void setDataKey(const std::string& key, int value);

private:
    Own<AnalyticsStore> store = make<AnalyticsStore>();
    std::string fullKey;
};

}
