#pragma once

#include <string>

namespace quarrytide {

// Tells the watchdog where the game is, so that a report of a stall names the place. Marks are short codes, such as
// "RewVid.st".
struct AnrCheck {
    static constexpr size_t MAX_LENGTH = 11; // what the watchdog keeps of a mark

    static void setMessage(const std::string& text); // an empty text, or the same one again, changes nothing
    static void refreshMessage();
    // The capital letters of a name, or its first four characters when it has none.
    static std::string shortenName(const std::string& name);

    static void setShowDebug(bool show); // marks stand in the log as well
};

}
