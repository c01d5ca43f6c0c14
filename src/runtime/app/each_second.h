#pragma once

#include "engine/scene/scene_object.h"
#include "runtime/app/signal.h"
#include "runtime/subjects/subject.h"

namespace quarrytide {

// The game's one ticker, on a scene object of its own that outlives all scenes. It ticks in game time and runs in the
// routine step of a frame; its signals may be followed by anybody, at any time.
class EachSecond final : public Component {
public:
    static constexpr PauseRole pauseRole = PauseRole::Ticker;
    static EachSecond& Instance(); // The ticker is created at its first use.

    SignalVoid signalEachSecond;
    Subject<> subjectEachSecond; // Emitted right after signalEachSecond.
    SignalVoid signalEachFrame;
    SignalVoid signalOnPause;
    SignalVoid signalOnResume;

    // Runs in the frame's next routine step: still in this frame when that step is yet to come.
    static void onNextFrame(std::function<void()> callback);
    static RunningRoutine startRoutine(Routine routine);
    static void waitSeconds(double afterSeconds, std::function<void()> callback);
    // Never calls when the object is destroyed or disabled before the time has come.
    static void waitSecondsInObject(const Ref<SceneObject>& obj, double afterSeconds, std::function<void()> callback);
    // The game has no splash screen, so it calls at once.
    static void onSplashScreenGone(const std::function<void()>& callback) { callback(); }

    void start() override;
    void paused(bool pause) override { (pause ? signalOnPause : signalOnResume).Invoke(); }

private:
    Routine onEachSecond();
    Routine onEveryFrame();
    void processNextFrameTasks();

    std::vector<std::function<void()>> nextFrameTasks;
};

}
