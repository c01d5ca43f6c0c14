/*
 * Checks the small routes that run after one another: a promotion is granted once per set of
 * parameters, and a runner hands out its steps one at a time. Each step gets a next function, and
 * the following step begins when that is called.
 */
#include "kit/play_test.h"

#include "engine/scene/frame_loop.h"
#include "shell/routes/mini_route.h"
#include "shell/spare/mini_route_runner.h"

namespace quarrytide {

namespace {

using MiniRoutes = PlayTest;

TEST_F(MiniRoutes, ShowOnePromotionARun)
{
    MiniRouteParams params;
    EXPECT_TRUE(params.tryShowPromo());
    EXPECT_FALSE(params.tryShowPromo());
}

TEST_F(MiniRoutes, RunOneAfterTheOtherWhileTheTimeIsValid)
{
    logIn();
    std::string steps;
    std::vector<std::function<void()>> nexts;
    const auto run = [&] {
        const auto process = [&](char step, std::function<void()> next) {
            steps += step;
            nexts.push_back(next);
        };
        MiniRouteRunner::Worker<char>::run({'a', 'b', 'c'}, process, [&] { steps += '.'; });
    };
    // Calls a copy, because next may push to nexts, and the vector could then move the function
    // while it runs.
    const auto callNext = [&](size_t step) { std::function(nexts.at(step))(); };

    run();
    callNext(0);
    // A repeated next is ignored; otherwise b would run twice.
    callNext(0);
    EXPECT_EQ(steps, "ab");
    callNext(1);
    callNext(2);
    EXPECT_EQ(steps, "abc.");

    // A paused game makes the time invalid: no step runs, and the end is reported at once.
    FrameLoop::pause(true);
    run();
    EXPECT_EQ(steps, "abc..");
}

}

}
