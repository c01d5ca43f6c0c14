#pragma once

#include "data/loading/loading_task.h"

#include <stdexcept>

namespace quarrytide {

// A pause that shows as progress.
class WaitLoadingTask final : public LoadingTask {
public:
    explicit WaitLoadingTask(float seconds)
        : _wait(seconds)
    {
    }

    Task<> start(CallbackPercents newPercents) override;
    void startSync() override { throw std::logic_error("Can't start sync async task"); }

private:
    float _wait; // The length of the pause, in seconds of frame time.
};

}
