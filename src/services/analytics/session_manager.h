#pragma once

namespace quarrytide {

// Counts the game's starts on this device.
struct SessionManager {
    static void init(); // once a start
    static int getLaunchOnTheDevice(); // this start's number, from 1
};

}
