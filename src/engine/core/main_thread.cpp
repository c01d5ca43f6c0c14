#include "engine/core/main_thread.h"

#include "engine/core/clock.h"
#include "engine/core/job_frames.h"
#include "engine/core/log.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <malloc.h>
#include <map>
#include <mutex>
#include <thread>

namespace quarrytide {

namespace {
using Milliseconds = std::chrono::milliseconds;
const std::thread::id mainThread = std::this_thread::get_id();

struct Result {
    size_t kind;
    std::unique_ptr<Job> job;
};

struct Inbox {
    std::mutex lock;
    std::condition_variable arrived;
    std::vector<std::function<void()>> calls;
    std::array<int, 2> underWay{}; // work that was begun and whose result wasn't delivered yet
    std::array<int, 2> atWork{}; // work that hasn't returned yet
    std::array<bool, 2> holding{};
    std::map<int64_t, Result> results; // by the numbers of their jobs
    int64_t jobsBegun = 0;
    int frame = 0;

    bool hasResults() const
    {
        return std::ranges::any_of(results, [this](const auto& entry) { return !holding[entry.second.kind]; });
    }
};
Inbox& inbox = *new Inbox;

struct Pool {
    std::mutex lock;
    std::condition_variable changed;
    std::deque<std::unique_ptr<Job>> waiting, paintings;
    size_t painters = 0; // threads that paint now
    std::vector<std::thread> threads;
    bool stopping = false;

    bool mayPaint() const { return !paintings.empty() && painters + 1 < threads.size(); }
};
Pool& pool = *new Pool;
constexpr unsigned mostThreads = 8; // Each one that renders a model takes some 12 MB of working memory.

void runJobs()
{
    std::unique_lock guard(pool.lock);
    while (true) {
        pool.changed.wait(guard, [] { return pool.stopping || !pool.waiting.empty() || pool.mayPaint(); });
        if (pool.stopping) return;
        const bool paints = pool.waiting.empty();
        auto& queue = paints ? pool.paintings : pool.waiting;
        auto job = std::move(queue.front());
        queue.pop_front();
        pool.painters += paints;
        guard.unlock();
        job->work();
        MainThread::returned(WorkKind::Worker, std::move(job));
        guard.lock();
        pool.painters -= paints;
        if (pool.mayPaint()) pool.changed.notify_one(); // This thread may go on with a job of the other kind.
    }
}

// Painters take large buffers for a moment, and a heap keeps what is freed in it. With a heap for each thread, as is
// the allocator's habit, the program would hold some sixty megabytes that it doesn't use.
constexpr int heapsForAllThreads = 2;
[[maybe_unused]] const int areHeapsLimited = mallopt(M_ARENA_MAX, heapsForAllThreads);

// One processor is left to the main thread. The thread that never paints sleeps nearly all the time.
void enqueue(std::deque<std::unique_ptr<Job>>& queue, std::unique_ptr<Job> job)
{
    MainThread::begin(WorkKind::Worker, *job);
    std::lock_guard guard(pool.lock);
    static const unsigned threads =
        std::clamp(std::thread::hardware_concurrency(), 3u, mostThreads); // It reads a file.
    while (pool.threads.size() < threads) pool.threads.emplace_back(runJobs);
    queue.push_back(std::move(job));
    pool.changed.notify_one();
}

void runSafely(const std::function<void()>& call)
{
    try {
        call();
    } catch (...) {
        logException(std::current_exception());
    }
}

void finishResults(const std::function<bool(const Result&)>& isDue)
{
    std::vector<Result> due;
    std::unique_lock guard(inbox.lock);
    for (auto& [number, result] : inbox.results)
        if (!inbox.holding[result.kind] && isDue(result)) due.push_back(std::move(result));
    std::erase_if(inbox.results, [](const auto& entry) { return !entry.second.job; });
    guard.unlock();
    for (const Result& result : due) {
        guard.lock();
        --inbox.underWay[result.kind];
        guard.unlock();
        runSafely([&result] { result.job->finish(); });
    }
}

void runPostedCalls()
{
    std::unique_lock guard(inbox.lock);
    const auto calls = std::exchange(inbox.calls, {});
    guard.unlock();
    for (const auto& call : calls) runSafely(call);
}
}

bool MainThread::isCurrent()
{
    return std::this_thread::get_id() == mainThread;
}

void MainThread::post(std::function<void()> call)
{
    std::lock_guard guard(inbox.lock);
    inbox.calls.push_back(std::move(call));
    inbox.arrived.notify_all();
}

void frame_steps::countJobFrame()
{
    std::lock_guard guard(inbox.lock);
    ++inbox.frame;
}

void MainThread::deliver()
{
    finishResults([](const Result& result) { return result.job->begunInFrame != inbox.frame; });
    runPostedCalls();
}

void MainThread::begin(WorkKind kind, Job& job)
{
    std::lock_guard guard(inbox.lock);
    job.number = ++inbox.jobsBegun;
    job.begunInFrame = inbox.frame;
    ++inbox.underWay[static_cast<size_t>(kind)];
    ++inbox.atWork[static_cast<size_t>(kind)];
}

void MainThread::returned(WorkKind kind, std::unique_ptr<Job> job)
{
    const auto place = static_cast<size_t>(kind);
    const int64_t number = job->number;
    std::lock_guard guard(inbox.lock);
    --inbox.atWork[place];
    inbox.results.emplace(number, Result{place, std::move(job)});
    inbox.arrived.notify_all();
}

int MainThread::underWay(WorkKind kind)
{
    std::lock_guard guard(inbox.lock);
    return inbox.underWay[static_cast<size_t>(kind)];
}

void MainThread::waitForResults(int64_t milliseconds)
{
    std::unique_lock guard(inbox.lock);
    inbox.arrived.wait_for(
        guard, Milliseconds(milliseconds), [] { return !inbox.calls.empty() || inbox.hasResults(); });
}

bool MainThread::waitForWork(int64_t milliseconds)
{
    std::unique_lock guard(inbox.lock);
    return inbox.arrived.wait_for(guard, Milliseconds(milliseconds), [] {
        const auto awaited = [](size_t kind) { return !inbox.holding[kind] && inbox.atWork[kind] > 0; };
        return !awaited(0) && !awaited(1);
    });
}

void MainThread::holdBack(WorkKind kind, bool hold)
{
    std::lock_guard guard(inbox.lock);
    inbox.holding[static_cast<size_t>(kind)] = hold;
}

// Each round waits for all that is at work, so that the results keep their order. It gives up after half of the time
// that is left: one slow job mustn't keep the results of the others away. In a test, whose clock stands still
// meanwhile, it never does.
bool MainThread::settle(WorkKind kind, int64_t milliseconds)
{
    const auto place = static_cast<size_t>(kind);
    const auto now = [] { return Clock::monotonicNanoseconds() / 1'000'000; };
    const auto haveAllReturned = [place] { return inbox.atWork[place] == 0; };
    const int64_t end = now() + milliseconds;
    while (underWay(kind) > 0) {
        const int64_t left = end - now();
        std::unique_lock guard(inbox.lock);
        if (left <= 0 || inbox.holding[place]) return false;
        while (!haveAllReturned() && now() < end - left / 2)
            inbox.arrived.wait_for(guard, Milliseconds(left / 2), haveAllReturned);
        guard.unlock();
        finishResults([place](const Result& result) { return result.kind == place; });
        runPostedCalls();
    }
    return true;
}

void Workers::start(std::unique_ptr<Job> job)
{
    enqueue(pool.waiting, std::move(job));
}

void Workers::startPainting(std::unique_ptr<Job> job)
{
    enqueue(pool.paintings, std::move(job));
}

void Workers::stop()
{
    std::unique_lock guard(pool.lock);
    pool.stopping = true;
    pool.changed.notify_all();
    guard.unlock();
    for (auto& thread : pool.threads) thread.join();
    guard.lock();
    pool.threads.clear();
    const auto dropped = std::exchange(pool.waiting, {}), unpainted = std::exchange(pool.paintings, {});
    pool.stopping = false;
    guard.unlock();
    std::unique_lock inboxGuard(inbox.lock);
    const auto undelivered = std::exchange(inbox.calls, {});
    const auto unfinished = std::exchange(inbox.results, {});
    inbox.underWay = {};
    inbox.atWork = {};
    inbox.holding = {};
    inboxGuard.unlock();
}

}
