#pragma once

#include "engine/core/task.h"

#include <memory>
#include <type_traits>

namespace quarrytide {

enum class WorkKind { Worker, Network };

// A piece of work that another thread does. finish() runs on the main thread, in the task step of a later frame, and
// the job is freed there too, so it may hold tasks and objects that work() doesn't touch.
struct Job {
    virtual ~Job() = default;
    virtual void work() { }
    virtual void finish() = 0;

    // Set by MainThread::begin().
    int64_t number = 0;
    int begunInFrame = 0;
};

class MainThread {
public:
    static bool isCurrent();
    // Any thread may call this. The function runs in the frame's task step.
    static void post(std::function<void()> call);
    // Finishes the returned jobs of earlier frames, in the order in which they began, and runs the posted functions.
    // The task step begins with it. So a game that waits for its work before each frame takes the same course every
    // time.
    static void deliver();

    // Work under way for the main thread. Whoever does such work elsewhere calls begin() on the main thread and hands
    // the job back with returned() from any thread.
    static void begin(WorkKind kind, Job& job);
    static void returned(WorkKind kind, std::unique_ptr<Job> job);
    static int underWay(WorkKind kind);
    // Waits in real time until all work of a kind has come back, and finishes it, together with the work that this
    // begins.
    static bool settle(WorkKind kind, int64_t milliseconds);
    // Waits until something can be delivered or the time is over.
    static void waitForResults(int64_t milliseconds);
    // Waits in real time until nobody is at work any more. The results stay where they are until the next task step.
    static bool waitForWork(int64_t milliseconds);
    // For tests: the results of a kind don't arrive until they are let go.
    static void holdBack(WorkKind kind, bool hold);
};

class Workers {
public:
    static void start(std::unique_ptr<Job> job);
    // Paintings come in hundreds. They give way to all other jobs and never take the last free thread, so that a save
    // doesn't wait for them.
    static void startPainting(std::unique_ptr<Job> job);
    static void stop(); // finishes the running jobs and drops the waiting ones and all results
};

// Runs a function on a worker thread; the task ends, with its result or its exception, in a later frame's task step.
// Work builds records and cipher texts: it draws no ids, reads no clock and delivers no subject.
template <class Work>
auto onWorker(Work work)
{
    using Result = std::invoke_result_t<Work>;
    struct WorkerJob final : Job {
        explicit WorkerJob(Work work)
            : perform(std::move(work))
        {
        }
        void work() override
        {
            try {
                if constexpr (std::is_void_v<Result>) {
                    perform();
                    result.emplace();
                } else {
                    result.emplace(perform());
                }
            } catch (...) {
                error = std::current_exception();
            }
        }
        void finish() override
        {
            if (error)
                completion.fail(error);
            else
                completion.set(std::move(*result));
        }
        Work perform;
        std::optional<typename ResultState<Result>::Value> result;
        std::exception_ptr error;
        Completion<Result> completion;
    };
    auto job = std::make_unique<WorkerJob>(std::move(work));
    const Task<Result> task = job->completion.task();
    Workers::start(std::move(job));
    return task;
}

}
