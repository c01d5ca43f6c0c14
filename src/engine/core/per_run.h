#pragma once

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

template <class T>
class PerRun final : PerRunBase {
public:
    PerRun() = default;
    explicit PerRun(std::function<T()> makeInitial)
        : makeInitial(std::move(makeInitial))
    {
    }

    T& operator*()
    {
        if (!value) {
            if (makeInitial)
                value.emplace(makeInitial());
            else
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
