#pragma once

#include "engine/core/task.h"

#include <memory>

namespace quarrytide {

// A limited number of slots, given out in the order of asking.
class Semaphore {
public:
    explicit Semaphore(int slots);
    Task<> wait() const;
    void release() const; // inside another release() the next waiter is left to the outer call
    int freeSlots() const;

private:
    struct State;
    std::shared_ptr<State> state;
};

}
