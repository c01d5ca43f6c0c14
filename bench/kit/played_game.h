#pragma once

#include "engine/core/vector.h"
#include "kit/frame_times.h"

#include <functional>
#include <memory>
#include <string>

namespace quarrytide {

class MergeGameRunner;
class StandIn;
struct TableCloudInfo;

// The real game with a backend and a data folder of its own. Frames come sixty times a second of real time, so that the
// workers have as long as they have in a player's game. All times are the main thread's, in milliseconds.
class PlayedGame {
public:
    enum class Player {
        New, // Has accepted the terms and seen the island once.
        Late // Has done all tasks, has items on nearly every cell, and may lift the last fog of the main island.
    };
    explicit PlayedGame(Player player);
    ~PlayedGame();

    const std::string& folder() const { return dataFolder; }

    // Returns when the island is fully visible. It is drawn if a window is open.
    void start();
    void quit();
    void logInAgain();

    static void openWindow(); // In memory, with 1920 x 1080 pixels.
    // Runs the change before each frame. Its share goes from 0 to 1 over the frames.
    static Times play(int frames, const std::function<void(float share)>& change = {});
    static Times playUntil(const std::function<bool()>& condition); // Throws when that takes a minute.
    static Times rest(); // Plays until the workers have nothing left to do.

    static MergeGameRunner& runner();
    static const TableCloudInfo& lastZone();
    static Vector3 worldPointOf(Vector2 cell);
    // Lays five equal items in a row and holds the first one over the third, with the real mouse.
    static void holdFifthItem(const std::string& itemKey);
    static void letGo(); // The next frame sees it.

private:
    void storeLatePlayer();

    std::string dataFolder;
    std::unique_ptr<StandIn> backend;
};

}
