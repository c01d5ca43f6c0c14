#pragma once

#include "engine/core/task.h"

namespace quarrytide {

// Looks for what keeps a purchase from going through, and repairs what it can.
struct OnlineTroubleshoot {
    static Task<bool> tryFixOnlineIssue(); // True when no issue is left.
};

}
