/*
 * Counts free slots and queues a completion for each caller that finds none.
 */
#include "engine/core/semaphore.h"

#include <deque>

namespace quarrytide {

struct Semaphore::State {
    int free = 0;
    bool releasing = false;
    std::deque<Completion<>> waiting;
};

Semaphore::Semaphore(int slots)
    : state(std::make_shared<State>())
{
    state->free = slots;
}
int Semaphore::freeSlots() const
{
    return state->free;
}

Task<> Semaphore::wait() const
{
    // While release() resumes somebody, a slot can be free with others still queued; a newcomer
    // then lines up behind them.
    if (state->free > 0 && state->waiting.empty()) {
        --state->free;
        return finishedTask();
    }
    return state->waiting.emplace_back().task();
}

void Semaphore::release() const
{
    // A resumed waiter may drop the last Semaphore, and the loop still needs the state.
    const auto kept = state;
    ++kept->free;
    if (std::exchange(kept->releasing, true)) return;
    while (kept->free > 0 && !kept->waiting.empty()) {
        --kept->free;
        const auto next = kept->waiting.front();
        kept->waiting.pop_front();
        next.set();
    }
    kept->releasing = false;
}

}
