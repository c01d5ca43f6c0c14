#pragma once

#include "engine/core/task.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace quarrytide {

// Small values that outlive the run: 32-bit integers, floats and texts by key. A key that is absent, or holds a value
// of another kind, reads as the given default. Changes count at once and reach the disk within 100 ms on their own.
// Main thread only.
class Preferences {
public:
    static int32_t integer(std::string_view key, int32_t absent = 0);
    static float number(std::string_view key, float absent = 0);
    static std::string text(std::string_view key, std::string absent = {});
    template <class T> // one of the three kinds
    static std::optional<T> find(std::string_view key);

    static void set(std::string_view key, int32_t value);
    static void set(std::string_view key, float value);
    static void set(std::string_view key, std::string value);
    static void remove(std::string_view key);

    // Both answer whether everything set so far is on the disk: flush() waits for it, written() lets the game go on.
    static bool flush();
    static Task<bool> written();
};

}
