#pragma once

#include "backend/config/trellis_analytics.h"
#include "data/time/backend_time.h"
#include "engine/core/waits.h"
#include "runtime/subjects/behavior_subject.h"

namespace quarrytide {

enum class VideoAdPreloadPolicy { AlwaysPreloadAsync = 0, OnlyPreloadIfCanShow = 1, WaitUntilPreloaded = 2 }; // flags

inline bool hasFlag(VideoAdPreloadPolicy policy, VideoAdPreloadPolicy flag)
{
    return (static_cast<int>(policy) & static_cast<int>(flag)) != 0;
}

// Knows whether an advertisement of one kind can be offered, and looks again all the time: each second while there is
// none, each ten seconds while there is one. Counts what the player has watched.
class VideoAdManager : public virtual Object {
public:
    BehaviorSubject<bool> videoAvailability{false}; // what buttons show

    virtual bool isReadyToShow() = 0; // asks again at this moment
    int getWatchedVideosQuantity() const;
    void saveImpression();
    std::function<void()> impressionCounter(); // for one video: counts it at the first call
    void checkVideoAvailability() { setFillRate(canShow()); }

protected:
    explicit VideoAdManager(const char* keyWatched)
        : keyWatched(keyWatched)
    {
    }
    void start(const Own<ITrellisGameApi>& gameApi); // until the log-in ends
    bool isAllowed(); // whether the player may see them; once they may, they always may

    virtual bool canShow() const = 0;
    virtual bool canShowVideoForPlayer() const = 0;
    virtual void refreshAvailability() = 0; // tells the facade which advertisements are wanted
    virtual Task<> betweenLooks(CancellationToken token) { return finishedTask(); }

private:
    void setFillRate(bool fillRate);
    Task<> refreshButton(CancellationToken token);

    const char* const keyWatched; // of the counter
    bool isVideoEnabled = false;
};

// Shows the busy sign of the scene that is on the screen, until end(). The scene may go first.
class SceneIsBusy {
public:
    explicit SceneIsBusy(const Own<ITrellisGameApi>& api);
    void end();

private:
    Ref<ISceneLoadingWidget> indicator;
};

}
