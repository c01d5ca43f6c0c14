#pragma once

#include "data/time/backend_time.h"
#include "runtime/subjects/subject.h"

#include <string>

namespace quarrytide {

enum class TutorialCurrentStatus {
    CanStartNow = 0,
    DelayedStart = 1, // The tutorial waits in the scene's route queue.
    Running = 2,
};

// How one tutorial stands: whether it runs now, and how often the player has finished it.
class TutorialProgress {
public:
    TutorialProgress(std::string tutorialId, bool isBlockingTutorial);

    const std::string tutorialId;
    const bool isBlockingTutorial; // Only one blocking tutorial runs at a time, and the scene's routes wait for it.
    TutorialCurrentStatus currentStatus = TutorialCurrentStatus::CanStartNow;
    BackendTime startTime; // Unknown until the tutorial starts.
    Subject<> onFinished; // Fires after each completion has been counted. What the tutorial unlocks listens to it.

    bool isFinished() const;
    int finishedTimes() const;
    bool canStart() const;
    bool isPutOff() const { return _isPutOff; }
    bool isActive() const; // Whether this is the blocking tutorial that runs now.

    // The board may change while a tutorial waits for its turn. Whoever starts one because of a condition leaves that
    // here, and it is asked once more when the turn has come.
    void startsOnlyIf(bool (*condition)()) { startCondition = condition; }
    bool isStillDue(); // Asks the condition and forgets it.
    void putOff() { _isPutOff = true; } // No run starts until the game is loaded again, which makes this object anew.

    void markAsStarted(int fromStep);
    void markAsFinished(); // Counts one completion, also for a tutorial that never ran.
    void cancelStart();

private:
    bool (*startCondition)() = nullptr; // For the next start.
    bool _isPutOff = false;
};

}
