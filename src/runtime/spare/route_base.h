#pragma once

#include "engine/core/task.h"
#include "runtime/subjects/subject_context.h"

namespace quarrytide {

// A flow written as an object. It works in performFirstAction() and in what it subscribes on its own context, and ends
// once, with callCallback(), which also ends those subscriptions. RouteBase<T> ends with a value. A started flow keeps
// itself alive until it has ended; start each one once.
template <class... Result>
class RouteBase : public virtual Object {
public:
    using Callback = std::function<void(Result...)>;

    void start(Callback newCallback)
    {
        context = make<ManualSubjectContext>();
        callback = std::move(newCallback);
        forget(untilEnded());
        performFirstAction();
    }

    // Ends inside callCallback().
    Task<Result...> startAsync()
    {
        const Completion<Result...> ended;
        start([ended](Result... result) { ended.set(std::move(result)...); });
        return ended.task();
    }

    void callCallback(Result... result)
    {
        if (std::exchange(callbackCalled, true)) return;
        try {
            onEnd();
            if (callback) callback(std::move(result)...);
        } catch (...) {
            endSubscriptions();
            throw;
        }
        endSubscriptions();
    }

    Own<ISubjectContext> context;

protected:
    virtual void onEnd() { } // Called just before the callback.
    virtual void performFirstAction() = 0;

private:
    Task<> untilEnded() { co_await over; }
    void endSubscriptions()
    {
        context->unsubscribeAll();
        over.set();
    }

    Callback callback;
    bool callbackCalled = false;
    Completion<> over;
};

}
