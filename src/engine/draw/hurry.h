#pragma once

#include <atomic>
#include <exception>
#include <mutex>

namespace quarrytide {

// Keeps slow work, such as rendering a model, out of the frames. The canvas is in a hurry while it paints a picture for
// the frame at hand. Slow work then refuses to begin, however deep in the painting it lies, and the canvas gives the
// picture to a worker instead.
class Hurry {
public:
    struct TooSlow : std::exception {
        const char* what() const noexcept override { return "There is no time for slow work"; }
    };

    Hurry(); // The calling thread is in a hurry for as long as this lives.
    ~Hurry();
    Hurry(const Hurry&) = delete;
    Hurry& operator=(const Hurry&) = delete;

    static void refuseSlowWork(); // Throws TooSlow if the calling thread is in a hurry.

private:
    bool wasInHurry;
};

// Slow work that is done once, by the first thread that has the time. A thread in a hurry neither does it nor waits for
// it, but may use its result afterwards.
class SlowOnce {
public:
    template <class Work>
    void ensure(const Work& work)
    {
        if (isDone) return;
        Hurry::refuseSlowWork();
        const std::scoped_lock lock(mutex);
        if (!isDone) work();
        isDone = true;
    }

private:
    std::mutex mutex;
    std::atomic<bool> isDone = false;
};

}
