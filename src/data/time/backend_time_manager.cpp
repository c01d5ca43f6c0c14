#include "data/time/backend_time_manager.h"

#include "data/storage/developer_switches.h"
#include "data/time/time_utils.h"
#include "engine/core/log.h"
#include "engine/scene/scene_object.h"

namespace quarrytide {

namespace {
struct PauseSubjects {
    Subject<> resume, pause;
};
PerRun<PauseSubjects> pauseSubjects;
PerRun<Own<BackendTimeManager>> manager;
PerRun<Ref<SceneObject>> timeTracker;
PerRun<int64_t> minPauseTime{TimeUtilsMS::minutes(5)};
constexpr int64_t smallLeap = TimeUtilsMS::minutes(5); // The system corrects its clock by less now and then.

// Tells the manager of pauses and frames. It outlives all scenes.
class BackendTimeTracker final : public Component {
public:
    static constexpr PauseRole pauseRole = PauseRole::TimeTracker;

    void everyFrame() override
    {
        if (*manager) (*manager)->onFrame();
    }

    void paused(bool pause) override
    {
        if (!*manager) return;
        if (pause) {
            (*manager)->onGamePaused();
            GamePauseResume::onGamePause().emit();
        } else {
            (*manager)->onGameResumed();
            GamePauseResume::onGameResume().emit();
        }
    }
};
}

Subject<>& GamePauseResume::onGameResume()
{
    return pauseSubjects->resume;
}
Subject<>& GamePauseResume::onGamePause()
{
    return pauseSubjects->pause;
}

Ref<BackendTimeManager> BackendTimeManager::Instance()
{
    return *manager;
}

void BackendTimeManager::start()
{
    *manager = make<BackendTimeManager>();
    if (*timeTracker) return;
    *timeTracker = SceneObject::create("BackendTimeTracker");
    (*timeTracker)->surviveSceneChanges();
    (*timeTracker)->addComponent<BackendTimeTracker>();
}

void BackendTimeManager::startWithoutBackend()
{
    start();
    (*manager)->alwaysValid = true;
    (*manager)->publish();
}

int64_t BackendTimeManager::minimumPauseTimeTillBackendUpdate()
{
    return *minPauseTime;
}

void BackendTimeManager::setMinimumPauseTimeTillBackendUpdate(int64_t milliseconds)
{
    const bool immediateReload = DeveloperSwitches::debugImmediateReload().value();
    *minPauseTime = immediateReload ? 0 : milliseconds;
}

void BackendTimeManager::pauseTimeChecks()
{
    if (*manager) ++(*manager)->pausedTimeChecks;
}

void BackendTimeManager::resumeTimeChecks()
{
    if (!*manager || --(*manager)->pausedTimeChecks >= 0) return;
    logException("Wrong time resume");
    (*manager)->pausedTimeChecks = 0;
}

void BackendTimeManager::doNotCheckTimeNextResume()
{
    if (*manager) (*manager)->skipTimeCheck = true;
}

void BackendTimeManager::made()
{
    // Ahead of everybody else, so that the others read times by the new state.
    backendTimeToDeviceTime.subscribe(&context, [this] { publish(); });
    isBackendTimeUpdateRequired.subscribe(&context, [this] { publish(); });
}

bool BackendTimeManager::isTimeValid() const
{
    return alwaysValid || (!isGamePaused && !isBackendTimeUpdateRequired.value() && !isTimeManuallyInvalid);
}

void BackendTimeManager::publish() const
{
    *BackendClock::current = {backendTimeToDeviceTime.value(), isTimeValid()};
}

void BackendTimeManager::setTimeValidity(bool isValid)
{
    if (isValid) isTimeManuallyInvalid = isGamePaused = false;
    isBackendTimeUpdateRequired.setValue(!isValid);
    publish();
}

void BackendTimeManager::setBackendTime(int64_t backendTime)
{
    const int64_t deviceNow = TimeUtilsMS::DeviceNow();
    setTimeValidity(true);
    backendTimeToDeviceTime.setValue(deviceNow - backendTime);
    gamePauseTime = 0;
    wasClockSet = false;
}

void BackendTimeManager::markTimeAsInvalid()
{
    isTimeManuallyInvalid = true;
    publish();
}

void BackendTimeManager::onGamePaused()
{
    if (skipTimeCheck || pausedTimeChecks > 0) {
        logWarning("[BackendTimeManager] skipping time check");
        return;
    }
    if (isGamePaused) return;
    logWarning("[BackendTimeManager] Game Pause. Time Frozen");
    isGamePaused = true;
    gamePauseTime = TimeUtilsMS::DeviceNow();
    publish();
}

void BackendTimeManager::onGameResumed()
{
    if (std::exchange(isGamePaused, false)) {
        publish();
        if (pausedTimeChecks > 0) return;
        if (!skipTimeCheck) {
            lastFrameTime = 0; // The next frame needn't judge this pause again.
            checkTime(gamePauseTime);
        }
    }
    skipTimeCheck = false;
}

void BackendTimeManager::onFrame()
{
    const int64_t now = Clock::utcMilliseconds(); // Without the developers' adjustment, which the backend doesn't see.
    const int64_t before = std::exchange(lastFrameTime, now);
    const int64_t leap = before == 0 ? 0 : now - before;
    const bool isSetAnew = leap < -smallLeap || (leap > smallLeap && isDeviceBehind());
    // Until the backend tells its time, the game's goes on from where it was. It never runs back, not even by a second:
    // what is saved then would count as older than what was saved before.
    if (isSetAnew || leap < 0) backendTimeToDeviceTime.setValue(backendTimeToDeviceTime.value() + leap);
    wasClockSet |= isSetAnew;
    if (pausedTimeChecks == 0 && std::exchange(wasClockSet, false)) setTimeValidity(false);
}

bool BackendTimeManager::isDeviceBehind() const
{
    return -backendTimeToDeviceTime.value() > smallLeap;
}

void BackendTimeManager::checkTime(int64_t savedTime)
{
    const int64_t elapsed = TimeUtilsMS::DeviceNow() - savedTime;
    const bool isOutdated = elapsed > minimumPauseTimeTillBackendUpdate() || elapsed < 0;
    if (isBackendTimeUpdateRequired.value()) {
        const std::string verdict = isOutdated ? "True" : "False";
        logWarning("[BackendTimeManager] Backend refresh in progress. UpdateNeeded: " + verdict);
    } else if (isOutdated) {
        logWarning("[BackendTimeManager] Time Outdated. Sending backend refresh.");
        // Has the clock been put right, or has time passed? The backend will tell. What is saved until then must not
        // come from a time that it doesn't know yet.
        if (isDeviceBehind() && elapsed > 0)
            backendTimeToDeviceTime.setValue(backendTimeToDeviceTime.value() + elapsed);
        setTimeValidity(false);
    } else {
        logWarning("[BackendTimeManager] Time is OK.");
        setTimeValidity(true);
    }
}

}
