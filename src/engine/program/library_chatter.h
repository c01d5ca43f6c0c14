#pragma once

#include <functional>

namespace quarrytide {

// The system's sound and graphics libraries complain on the terminal while they look for a device. What they print
// during this call goes to the log instead, or to the terminal after all when one of them ends the program. The log
// itself must not go to the terminal then.
void logLibraryChatter(const std::function<void()>& call);

}
