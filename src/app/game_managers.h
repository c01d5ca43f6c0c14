#pragma once

#include "shell/startup/manager_row.h"

namespace quarrytide {

// All managers of the game, in the order in which a log-in sets them up.
std::vector<ManagerRow> gameManagers();

}
