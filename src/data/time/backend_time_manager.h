#pragma once

#include "data/time/backend_time.h"
#include "engine/scene/component.h"
#include "runtime/subjects/behavior_subject.h"
#include "runtime/subjects/subject.h"
#include "runtime/subjects/subject_context.h"

namespace quarrytide {

// The program's pauses for everybody who has no scene object of his own. The time manager has judged them already.
struct GamePauseResume {
    static Subject<>& onGameResume();
    static Subject<>& onGamePause();
};

// Knows how the device's clock and the backend's stand to each other, and whether that may still be trusted: not before
// the backend's first answer, not during a pause, and not after one that was too long or set the clock back. Then the
// game asks the backend for its time again.
class BackendTimeManager : public Object {
public:
    static Ref<BackendTimeManager> Instance(); // none before start()
    static void start();
    static void startWithoutBackend(); // Starts with a time that is always valid.

    static int64_t minimumPauseTimeTillBackendUpdate(); // the longest pause, in ms, after which time is still trusted
    static void setMinimumPauseTimeTillBackendUpdate(int64_t milliseconds);

    // Around something of the game's own that pauses it, such as a video: its pause doesn't count. Calls nest.
    static void pauseTimeChecks();
    static void resumeTimeChecks();
    static void doNotCheckTimeNextResume();

    // Both deliver changes only.
    BehaviorSubject<int64_t> backendTimeToDeviceTime{0}; // milliseconds by which the device's clock is ahead
    BehaviorSubject<bool> isBackendTimeUpdateRequired{true};

    bool isTimeValid() const;
    void setBackendTime(int64_t backendTime);
    void markTimeAsInvalid(); // The time stays invalid until the backend sends its own again.
    void onGamePaused();
    void onGameResumed();
    // Notices when the device's clock is set while the game is open, or during a pause that isn't checked: back, or
    // forward after it had been behind. Any other leap forward counts as time that has passed.
    void onFrame();
    void made() override;

private:
    bool isDeviceBehind() const; // Its clock had been set back when the backend last told its time.
    void checkTime(int64_t savedTime);
    void setTimeValidity(bool isValid);
    void publish() const; // Copies the offset and its validity to BackendClock.

    ManualSubjectContext context;
    bool skipTimeCheck = false;
    int pausedTimeChecks = 0;
    bool isTimeManuallyInvalid = false;
    bool isGamePaused = false;
    int64_t gamePauseTime = 0;
    int64_t lastFrameTime = 0; // 0 before the first frame since the start or a checked pause
    bool wasClockSet = false; // and the backend wasn't asked since, because of a film or the store
    bool alwaysValid = false;
};

}
