#pragma once

#include <string>

namespace quarrytide {

class PlayTest;

// A player's record and the time at which it was taken. The long play writes those in tests/saved_games/.
struct SavedGame {
    static constexpr const char* names[] = {"early", "middle", "late"};

    static std::string record(PlayTest& game); // What save() writes.
    static void save(PlayTest& game, const std::string& file);
    static void enter(PlayTest& game, const std::string& name);
    static void enterFile(PlayTest& game, const std::string& file);
};

}
