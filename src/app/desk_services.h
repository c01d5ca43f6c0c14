#pragma once

namespace quarrytide {

// A desktop has no advertisements and no store of its own, and reminds nobody later. From this call on the game shows
// short films and a sheet before each purchase in its window, and its reminders itself. Call it at the start of a run.
void useDeskServices();

}
