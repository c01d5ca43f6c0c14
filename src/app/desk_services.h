#pragma once

namespace quarrytide {

// A desktop has no advertisements, notifications or store of its own. From this call on the game shows them in its
// window: short films, notes at the upper edge, and a sheet before each purchase. Call it at the start of a run.
void useDeskServices();

}
