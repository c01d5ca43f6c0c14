#pragma once

namespace quarrytide {

// Opens the settings over the active scene. They take turns with the pop-up about the game.
struct SettingsRoute {
    static void startRoute() { showSettingsPoPup(); }
    static void showSettingsPoPup();
    static void showInfoPopUp();
};

}
