#pragma once

namespace quarrytide {

// A desktop has no advertisements and no store of its own, and keeps no reminders for later. From this call on the game
// shows short films and a sheet before each purchase in its window, and hands its reminders to the desktop when they
// fall due. Call it at the start of a run.
void useDeskServices();

}
