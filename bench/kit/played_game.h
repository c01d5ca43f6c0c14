#pragma once

#include "board/model/merge_point.h"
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
        Late, // The late saved game of the tests, at the time at which it was saved, with its tasks, offers and events.
        Crowded // The same with all extra islands and items on nearly every cell, and able to lift the last fog.
    };
    explicit PlayedGame(Player player);
    ~PlayedGame();

    const std::string& folder() const { return dataFolder; }

    // These two return when the island is visible and what greets the player is closed. It is drawn if a window is
    // open.
    void start();
    void logInAgain();
    void quit();

    static void openWindow(); // In memory, with 1920 x 1080 pixels.
    // Runs the change before each frame. Its share goes from 0 to 1 over the frames.
    static Times play(int frames, const std::function<void(float share)>& change = {});
    static Times playUntil(const std::function<bool()>& condition); // Throws when that takes a minute.
    static Times rest(); // Plays until the workers have nothing left to do.

    static MergeGameRunner& runner();
    static int itemCount();
    static const TableCloudInfo& lastZone();
    static Vector3 worldPointOf(Vector2 cell);
    // Lays five equal items in a row and holds the first one over the third, with the real mouse.
    void holdFifthItem(const std::string& itemKey) const;

private:
    void open();
    void storeSavedGame();
    void crowdTheIsland();

    std::string dataFolder;
    std::unique_ptr<StandIn> backend;
    MergePoint clearing; // The corner of the patch of ground on which the five items are laid.
};

}
