#pragma once

#include "engine/core/object.h"

#include <coroutine>
#include <exception>
#include <functional>
#include <optional>
#include <ranges>
#include <tuple>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

namespace quarrytide {

template <class T>
class Task;
template <class T>
class Completion;

// ---- What a running task shares with those that wait for it -------------------------------------------------------

// All suspended tasks of the run. They live until they end; the end of the run destroys the rest, and meanwhile no
// completion resumes anybody.
class Tasks {
public:
    static void endRun();
    static size_t suspended();
    // Hears the failure of every task that was started with forget(). The failure stands in the log as well.
    static void onFailure(std::function<void(std::exception_ptr)> handler);

private:
    friend class TaskState;
    friend class PromiseBase;
    static inline class PromiseBase* newest = nullptr;
    static inline uint32_t run = 1;
    static inline bool ending = false;
    static void report(const std::exception_ptr& error);
};

class TaskState {
public:
    bool done() const { return finished; }
    std::exception_ptr error;

    void wait(std::coroutine_handle<> waiter);
    // Nobody awaits the result: a failure reaches the log.
    void reportFailure();
    // Resumes the waiters in order, except the last one, which it returns for the caller to go on with.
    std::coroutine_handle<> finish() noexcept;

protected:
    TaskState() = default;
    ~TaskState() = default;
    int refs = 0;

private:
    bool finished = false;
    bool reportsFailure = false;
    uint32_t run = Tasks::run;
    std::coroutine_handle<> firstWaiter;
    std::vector<std::coroutine_handle<>> moreWaiters;
};

template <class T>
class ResultState final : public TaskState {
public:
    using Value = std::conditional_t<std::is_void_v<T>, std::monostate, T>;
    std::optional<Value> value;

    void share() { ++refs; }
    void release()
    {
        if (--refs > 0) return;
        this->~ResultState();
        ::operator delete(static_cast<void*>(this));
    }
};

template <class T>
class StatePointer {
public:
    StatePointer() = default;
    explicit StatePointer(ResultState<T>* state)
        : state(state)
    {
        if (state) state->share();
    }
    StatePointer(const StatePointer& other)
        : StatePointer(other.state)
    {
    }
    StatePointer(StatePointer&& other) noexcept
        : state(std::exchange(other.state, nullptr))
    {
    }
    StatePointer& operator=(StatePointer other) noexcept
    {
        std::swap(state, other.state);
        return *this;
    }
    ~StatePointer()
    {
        if (state) state->release();
    }
    ResultState<T>* operator->() const { return state; }
    explicit operator bool() const { return state != nullptr; }

private:
    ResultState<T>* state = nullptr;
};

template <class T>
struct ResultAwaiter {
    StatePointer<T> state;
    bool await_ready() const { return state->done(); }
    void await_suspend(std::coroutine_handle<> waiter) const { state->wait(waiter); }
    T await_resume() const
    {
        if (state->error) std::rethrow_exception(state->error);
        if constexpr (std::is_void_v<T>)
            return;
        else if constexpr (std::is_copy_constructible_v<T>)
            return *state->value;
        else
            return std::move(*state->value);
    }
};

// ---- Task ---------------------------------------------------------------------------------------------------------

// A piece of game logic that may wait. It runs at the call up to its first real wait; awaiting a finished task does
// not suspend; whoever awaits it goes on inside the call that finishes it, or receives its exception. Dropping a Task
// never stops it. A member coroutine keeps its object alive until it ends. Main thread only.
template <class T = void>
class [[nodiscard]] Task {
public:
    Task() = default; // An empty task. Awaiting it throws.
    explicit Task(StatePointer<T> state)
        : state(std::move(state))
    {
    }

    bool done() const { return state->done(); }
    bool failed() const { return state->done() && state->error; }
    explicit operator bool() const { return static_cast<bool>(state); }
    // The result of a finished task, or its exception.
    T result() const
    {
        if (!state || !state->done()) throw std::logic_error("The task has not finished");
        return ResultAwaiter<T>{state}.await_resume();
    }
    ResultAwaiter<T> operator co_await() const
    {
        if (!state) throw NothingThere(typeid(Task));
        return {state};
    }
    const StatePointer<T>& shared() const { return state; }

private:
    StatePointer<T> state;
};

// A task that has ended already.
inline Task<> finishedTask();
template <class T>
Task<T> finishedTask(T value);

// Goes on without waiting for the task; a failure reaches the log.
template <class T>
void forget(const Task<T>& task)
{
    if (task) task.shared()->reportFailure();
}

// ---- Completion ---------------------------------------------------------------------------------------------------

// A result that somebody sets by hand, once: later calls are ignored and answer false. Whoever awaits it is resumed
// inside the setting call. Copies share one result.
template <class T = void>
class Completion {
public:
    Completion()
        : state(new(::operator new(sizeof(ResultState<T>))) ResultState<T>)
    {
    }

    template <class... Value>
    bool set(Value&&... value) const
    {
        if (state->done()) return false;
        const StatePointer<T> kept = state; // a resumed waiter may drop the last copy
        kept->value.emplace(std::forward<Value>(value)...);
        kept->finish().resume();
        return true;
    }
    bool fail(std::exception_ptr error) const
    {
        if (state->done()) return false;
        const StatePointer<T> kept = state;
        kept->error = std::move(error);
        kept->finish().resume();
        return true;
    }
    bool done() const { return state->done(); }
    Task<T> task() const { return Task<T>(state); }
    ResultAwaiter<T> operator co_await() const { return {state}; }

private:
    StatePointer<T> state;
};

// ---- The coroutine machinery --------------------------------------------------------------------------------------

// Holds the object whose member coroutine runs.
class ObjectKeeper {
public:
    ObjectKeeper() = default;
    ObjectKeeper(const ObjectKeeper&) = delete;
    ObjectKeeper& operator=(const ObjectKeeper&) = delete;
    ~ObjectKeeper() { Graveyard::bury(std::move(object)); }

    // The first argument of a coroutine is its object, or the lambda that it belongs to.
    template <class Self, class... Args>
    void keep(const Args&... args)
    {
        static_assert(std::derived_from<Self, Object> || std::is_empty_v<Self>,
            "A coroutine lambda captures nothing, and only an Object has member coroutines");
        if constexpr (std::derived_from<Self, Object>) {
            const Object& self = std::get<0>(std::tie(args...));
            object = self.weak_from_this().lock();
            orphan = !object;
        }
    }

    // The first thing that happens in the coroutine's body: an orphan fails there.
    struct Start {
        bool orphan;
        bool await_ready() const noexcept { return true; }
        void await_suspend(std::coroutine_handle<>) const noexcept { }
        void await_resume() const
        {
            if (orphan)
                throw std::logic_error("A coroutine was started on an object that nobody owns yet, or any more");
        }
    };
    Start start() const noexcept { return {orphan}; }

private:
    std::shared_ptr<const Object> object;
    bool orphan = false;
};

class PromiseBase {
public:
    PromiseBase();
    ~PromiseBase();
    PromiseBase(const PromiseBase&) = delete;
    PromiseBase& operator=(const PromiseBase&) = delete;

protected:
    std::coroutine_handle<> handle;
    ObjectKeeper keeper;

private:
    friend class Tasks;
    PromiseBase* older = nullptr;
    PromiseBase* newer = nullptr;
};

template <class T>
class PromiseResult : public PromiseBase {
public:
    template <class Value = T>
        requires std::constructible_from<T, Value&&>
    void return_value(Value&& value)
    {
        state->value.emplace(std::forward<Value>(value));
    }

protected:
    StatePointer<T> state;
};

template <>
class PromiseResult<void> : public PromiseBase {
public:
    void return_void() { state->value.emplace(); }

protected:
    StatePointer<void> state;
};

template <class T>
class Promise : public PromiseResult<T> {
public:
    // A task takes one block: its result stands before the frame and outlives it.
    static constexpr size_t head = (sizeof(ResultState<T>) + __STDCPP_DEFAULT_NEW_ALIGNMENT__ - 1)
        / __STDCPP_DEFAULT_NEW_ALIGNMENT__ * __STDCPP_DEFAULT_NEW_ALIGNMENT__;
    static inline ResultState<T>* fresh = nullptr;

    static void* operator new(size_t size)
    {
        auto* block = static_cast<char*>(::operator new(head + size));
        fresh = new (block) ResultState<T>;
        fresh->share(); // The coroutine frame holds this reference until it is freed.
        return block + head;
    }
    static void operator delete(void* frame)
    {
        reinterpret_cast<ResultState<T>*>(static_cast<char*>(frame) - head)->release();
    }

    Promise() { this->state = StatePointer<T>(std::exchange(fresh, nullptr)); }

    Task<T> get_return_object()
    {
        this->handle = std::coroutine_handle<Promise>::from_promise(*this);
        return Task<T>(this->state);
    }

    ObjectKeeper::Start initial_suspend() const noexcept { return this->keeper.start(); }

    struct End {
        bool await_ready() const noexcept { return false; }
        template <class P>
        std::coroutine_handle<> await_suspend(std::coroutine_handle<P> ended) const noexcept
        {
            const StatePointer<T> state = static_cast<Promise&>(ended.promise()).state;
            ended.destroy();
            return state->finish();
        }
        void await_resume() const noexcept { }
    };
    End final_suspend() const noexcept { return {}; }

    void unhandled_exception() noexcept { this->state->error = std::current_exception(); }
};

// The promise of a member coroutine, or of a lambda without captures.
template <class T, class Self>
class MemberPromise : public Promise<T> {
public:
    template <class... Args>
    explicit MemberPromise(const Args&... args)
    {
        this->keeper.template keep<Self>(args...);
    }
};

// Raw pointers to things that live as long as the program may be handed to a coroutine.
template <class A>
inline constexpr bool livesForever = false;

template <class A>
concept ByValue =
    !std::is_reference_v<A> && !std::ranges::borrowed_range<A> && (!std::is_pointer_v<A> || livesForever<A>);

inline Task<> finishedTask()
{
    Completion<> completion;
    completion.set();
    return completion.task();
}

template <class T>
Task<T> finishedTask(T value)
{
    Completion<T> completion;
    completion.set(std::move(value));
    return completion.task();
}

}

template <class T>
struct std::coroutine_traits<quarrytide::Task<T>> {
    using promise_type = quarrytide::Promise<T>;
};

template <class T, class First, class... Rest>
struct std::coroutine_traits<quarrytide::Task<T>, First, Rest...> {
    static_assert((std::is_reference_v<First> || quarrytide::ByValue<First>) && (quarrytide::ByValue<Rest> && ...),
        "A coroutine takes its parameters by value: what they refer to may be gone after the first wait");
    using promise_type = std::conditional_t<std::is_reference_v<First>,
        quarrytide::MemberPromise<T, std::remove_cvref_t<First>>, quarrytide::Promise<T>>;
};
