#pragma once

#include "engine/core/task.h"

#include <memory>
#include <variant>

namespace quarrytide {

class SceneObject;

// A frame-stepped procedure on a scene object: co_yield says what its next step waits for. The first step runs at
// once, later ones in the routine step of a frame, in the order of starting. It ends silently when its object is
// destroyed or disabled.
class Routine {
public:
    struct NextFrame { };
    struct Seconds {
        double seconds; // Counted in frame time.
    };

    class PromiseBase;
    using Handle = std::coroutine_handle<PromiseBase>;

    Routine(Routine&& other) noexcept
        : handle(std::exchange(other.handle, {}))
    {
    }
    Routine& operator=(Routine&& other) noexcept
    {
        std::swap(handle, other.handle);
        return *this;
    }
    ~Routine()
    {
        if (handle) handle.destroy();
    }

private:
    friend class Routines;
    explicit Routine(Handle handle)
        : handle(handle)
    {
    }
    Handle handle;
};

class Routine::PromiseBase {
public:
    Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
    std::suspend_always initial_suspend() const noexcept { return {}; }
    std::suspend_always final_suspend() const noexcept { return {}; }
    std::suspend_always yield_value(NextFrame step) { return waitFor(step); }
    std::suspend_always yield_value(Seconds time) { return waitFor(time); }
    std::suspend_always yield_value(Task<> load) { return waitFor(std::move(load)); }
    // Runs the nested routine to its end before this one continues.
    std::suspend_always yield_value(Routine nested) { return waitFor(std::move(nested)); }
    void return_void() const { }
    void unhandled_exception() { failure = std::current_exception(); }

    std::variant<NextFrame, Seconds, Task<>, Routine> next;
    std::exception_ptr failure;

protected:
    ObjectKeeper keeper;

private:
    template <class Step>
    std::suspend_always waitFor(Step&& step)
    {
        next.emplace<std::remove_cvref_t<Step>>(std::forward<Step>(step));
        return {};
    }
};

inline constexpr Routine::NextFrame nextStep{};

// A started routine. Dropping the handle doesn't stop it.
class RunningRoutine {
public:
    void stop() const;
    bool running() const;
    Task<> ended() const; // Also ends when the routine is stopped or its object is destroyed.

    struct State;

private:
    friend class Routines;
    std::shared_ptr<State> state;
};

class Routines {
public:
    static RunningRoutine start(Ref<SceneObject> host, Routine routine);
    static void stopAllOf(const SceneObject& host);
    static void step(); // Advances all routines. The frame loop calls it.

private:
    static void advance(RunningRoutine::State& state);
};

// Member routines keep their object alive.
template <class Self>
struct RoutinePromise : Routine::PromiseBase {
    template <class... Args>
    explicit RoutinePromise(const Args&... args)
    {
        if constexpr (!std::is_void_v<Self>) keeper.template keep<Self>(args...);
    }
};

}

template <>
struct std::coroutine_traits<quarrytide::Routine> {
    using promise_type = quarrytide::Routine::PromiseBase;
};

template <class First, class... Rest>
struct std::coroutine_traits<quarrytide::Routine, First, Rest...> {
    static_assert((std::is_reference_v<First> || quarrytide::ByValue<First>) && (quarrytide::ByValue<Rest> && ...),
        "A routine takes its parameters by value: what they refer to may be gone at its next step");
    using promise_type =
        quarrytide::RoutinePromise<std::conditional_t<std::is_reference_v<First>, std::remove_cvref_t<First>, void>>;
};
