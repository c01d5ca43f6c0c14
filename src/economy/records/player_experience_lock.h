#pragma once

#include "data/json/json_support.h"

namespace quarrytide {

// The fog zones and islands that are open, in the order of opening. They never close.
struct PlayerExperienceLock : JSONSupport {
    std::string groupId; // the table's id
    std::vector<std::string> unlockedLocks;

    void fields(Fields& f) override
    {
        f("groupId", groupId);
        f("unlockedLocks", unlockedLocks);
    }
};

}
