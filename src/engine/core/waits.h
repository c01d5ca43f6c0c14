#pragma once

#include "engine/core/task.h"

#include <memory>

namespace quarrytide {

// Tells long-running work that nobody needs it any more. An empty token is never cancelled.
class CancellationToken {
public:
    bool cancelled() const;
    void onCancel(std::function<void()> call) const; // at once when it is cancelled already
    void endWait(const Completion<bool>& wait) const; // sets it to false when the token is cancelled
    explicit operator bool() const { return state != nullptr; }

private:
    friend class CancellationSource;
    struct State;
    std::shared_ptr<State> state;
};

class CancellationSource {
public:
    CancellationSource();
    CancellationToken token() const { return shared; }
    void cancel() const; // everything that waits on the token goes on inside this call
    void cancelAfter(double seconds) const; // of frame time
    void dispose() const; // from now on nothing cancels it any more

private:
    CancellationToken shared;
};

// Waits that end in the task step of a later frame, in the order in which they began. They answer true when the time
// has come and false when the token was cancelled first.
Task<bool> nextFrame();
Task<bool> frames(int count); // at least one
Task<bool> delay(double milliseconds, CancellationToken token = {}); // frame time
Task<bool> realDelay(double milliseconds, CancellationToken token = {});

// Ends after the current frame was drawn.
Task<bool> endOfFrame();

Task<> whenAll(std::vector<Task<>> tasks); // ends with the last one, or with the first failure in the list

namespace frame_steps {
void resumeDueWaits();
void resumeEndOfFrameWaits();
}

}
