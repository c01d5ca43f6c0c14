/*
 * Keeps the first fatal message of a run and asks the frame loop to quit; later calls to raise()
 * neither replace it nor log.
 */
#include "engine/program/fatal_error.h"

#include "engine/core/log.h"
#include "engine/core/per_run.h"
#include "engine/scene/frame_loop.h"

namespace quarrytide {

namespace {
PerRun<std::optional<std::string>> fatalMessage;
}

void FatalError::raise(const std::string& message)
{
    if (*fatalMessage) return;
    *fatalMessage = message;
    logError("The game has to end: " + message);
    FrameLoop::quit();
}

const std::optional<std::string>& FatalError::message()
{
    return *fatalMessage;
}

}
