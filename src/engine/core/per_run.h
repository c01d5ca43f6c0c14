#pragma once

#include <concepts>
#include <functional>
#include <optional>
#include <utility>

namespace quarrytide {

// State that belongs to one run of the game: static fields, singletons, depth counters. It is made at its first use
// and gone at the end of the run, so that tests start each game fresh. Only the main thread may touch it.
class PerRunBase {
public:
    PerRunBase(const PerRunBase&) = delete;
    PerRunBase& operator=(const PerRunBase&) = delete;
    static void endRun(); // Destroys all state in the reverse order of its creation.
    static bool ending(); // True during endRun(), when destructors must not touch the rest of the game.

protected:
    PerRunBase() = default;
    ~PerRunBase() = default;
    void enlist();

private:
    virtual void clear() = 0;
    PerRunBase* older = nullptr;
    bool listed = false;
};

// Each run begins with a default value, with a copy of the given one, or with what a function answers at the first use:
//
//     PerRun<int> lastLevel{-1};
//     PerRun<std::vector<std::string>> packages{[] { return readPackages(); }};
template <class T>
class PerRun final : PerRunBase {
public:
    PerRun()
        requires std::constructible_from<T>
    = default;
    template <std::copyable Value>
        requires(std::constructible_from<T, Value> && !std::invocable<Value>)
    explicit PerRun(Value initial)
        : makeInitial([initial] { return T(initial); })
    {
    }
    explicit PerRun(std::function<T()> makeInitial)
        : makeInitial(std::move(makeInitial))
    {
    }

    T& operator*()
    {
        if (!value) {
            if (makeInitial)
                value.emplace(makeInitial());
            else if constexpr (std::constructible_from<T>)
                value.emplace();
            enlist();
        }
        return *value;
    }
    T* operator->() { return &**this; }

private:
    void clear() override { value.reset(); }
    std::function<T()> makeInitial;
    std::optional<T> value;
};

}
