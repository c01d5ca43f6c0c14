#pragma once

#include "data/time/backend_time.h"

#include <deque>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace quarrytide {

struct MiniRouteRunner {
    // Works through a list, one element after the other. The run ends early when the backend's time is not valid.
    template <class T>
    class Worker {
    public:
        using Next = std::function<void()>;
        using Processor = std::function<void(T element, Next next)>; // Only the first call of `next` counts.

        // The first element starts inside this call. The callback, which may be empty, tells that the run is over.
        static void run(const std::vector<T>& list, Processor fn, std::function<void()> callback)
        {
            nextStep(std::make_shared<Run>(Run{{list.begin(), list.end()}, std::move(fn), std::move(callback)}));
        }

    private:
        struct Run {
            std::deque<T> queue;
            Processor fn;
            std::function<void()> callback;
        };

        static void nextStep(std::shared_ptr<Run> run)
        {
            if (run->queue.empty() || !BackendTime::isTimeValid()) {
                if (run->callback) run->callback();
                return;
            }
            T element = std::move(run->queue.front());
            run->queue.pop_front();
            run->fn(std::move(element), [run, wasCalled = std::make_shared<bool>(false)] {
                if (!std::exchange(*wasCalled, true)) nextStep(run);
            });
        }
    };
};

}
