#pragma once

#include "engine/core/log.h"
#include "runtime/util/u_build.h"

#include <memory>
#include <string>

namespace quarrytide {

// Checks that never stop the game.
struct Assert {
    static void check(bool condition, const std::string& message)
    {
        if (!condition) reportAssert(message);
    }
    static void reportAssert(const std::string& message) { logError("Assertion Failed: " + message); }
};

// For mistakes in the game's own settings.
struct EditorError {
    static void showEditorError(const std::string& text) { logError(text); }
};

// Names a stretch of work for a profiler, as long as the block lives. None outside of debug builds.
class ProfilerBlock {
public:
    static std::unique_ptr<ProfilerBlock> Sample(const std::string& sampleName)
    {
        return UBuild::isDebugBuild() ? std::make_unique<ProfilerBlock>() : nullptr;
    }
};

}
