#include "board/model/items_list.h"
#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/scene/frame_loop.h"
#include "kit/finished_tasks.h"
#include "kit/shared_pictures.h"

#include <gmock/gmock.h>

namespace {
// The catalogue shuffles its drop tables when it is built, and the clock decides how. Left to the first test that needs
// it, the drops of all later tests would depend on which one that was; with the machine's clock, on the moment.
void buildCatalogue()
{
    constexpr auto noTime = [] { return int64_t{0}; };
    quarrytide::Clock::use({noTime, noTime});
    quarrytide::Random::seed(1);
    quarrytide::ItemsList::Instance();
    quarrytide::FinishedTasks::buildTaskLists();
    quarrytide::FrameLoop::endRun();
    quarrytide::Clock::use({});
}
}

// The address sanitizer asks for its settings here. What it checks doesn't depend on them. Freed memory stays with the
// program, since giving it back and asking for it again takes a tenth of the tests' time. For each piece of memory it
// notes the twelve innermost callers instead of thirty, which saves as much again.
extern "C" const char* __asan_default_options()
{
    return "allocator_release_to_os_interval_ms=-1:malloc_context_size=12";
}

int main(int count, char** arguments)
{
    testing::InitGoogleMock(&count, arguments);
    buildCatalogue();
    quarrytide::SharedPictures::open();
    quarrytide::logToTerminal(false);
    return RUN_ALL_TESTS();
}
