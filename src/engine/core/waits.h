#pragma once

#include "engine/core/task.h"

#include <memory>

namespace quarrytide {

// Tells long-running work that nobody needs it any more. An empty token is never cancelled.
class CancellationToken {
public:
    bool cancelled() const;
    // Calls the function on cancellation, or at once when the token is cancelled already.
    void onCancel(std::function<void()> call) const;
    void endWait(const Completion<bool>& wait) const; // Sets the completion to false when the token is cancelled.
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
    void cancel() const; // Everything that waits on the token resumes inside this call.
    void cancelAfter(double seconds) const; // The delay counts frame time.
    void dispose() const; // Makes later calls of cancel() do nothing.

private:
    CancellationToken shared;
};

// Waits that end in the task step of a later frame, in the order in which they began. They answer true when the time
// has come and false when the token was cancelled first.
Task<bool> nextFrame();
Task<bool> frames(int count); // Waits for at least one frame.
Task<bool> delay(double milliseconds, CancellationToken token = {}); // The delay counts frame time.
Task<bool> realDelay(double milliseconds, CancellationToken token = {});

// Ends after the current frame was drawn.
Task<bool> endOfFrame();

// Ends when all tasks have ended, and then throws the first failure in the list.
Task<> whenAll(std::vector<Task<>> tasks);

namespace frame_steps {
void resumeDueWaits();
void resumeEndOfFrameWaits();
}

}
