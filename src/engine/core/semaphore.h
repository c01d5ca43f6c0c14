#pragma once

#include "engine/core/task.h"

#include <memory>

namespace quarrytide {

// A limited number of slots, given out in the order of asking.
class Semaphore {
public:
    explicit Semaphore(int slots);
    Task<> wait() const;
    void release() const; // Resumes the next waiter inside this call. A nested call leaves that to the outer one.
    int freeSlots() const;

private:
    struct State;
    std::shared_ptr<State> state;
};

}
