#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace quarrytide {

struct SceneTutorialRunner {
    std::function<void()> startTutorial;
    std::function<bool()> isTimeForTutorial;
};

// Chooses among a scene's tutorials of the older kind.
struct SceneTutorialRoutes {
    // The first one whose time has come, or none.
    static const SceneTutorialRunner* getNextTutorial(const std::vector<SceneTutorialRunner>& runners)
    {
        const auto due = std::ranges::find_if(runners, [](const auto& runner) { return runner.isTimeForTutorial(); });
        return due == runners.end() ? nullptr : &*due;
    }

    // Only the first call of the answer, or of any of its copies, gets through.
    static std::function<void()> ensureOnlyOnce(std::function<void()> fn)
    {
        return [fn = std::move(fn), wasCalled = std::make_shared<bool>(false)] {
            if (!std::exchange(*wasCalled, true)) fn();
        };
    }
};

}
