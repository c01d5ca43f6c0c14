#pragma once

#include "engine/core/object.h"

#include <string>

namespace quarrytide {

// The live event, or the board, that something happened in.
struct InGameEventInfo {
    std::string id;
    std::string name;

    static Own<InGameEventInfo> createForTable(const std::string& tableId)
    {
        return make<InGameEventInfo>(InGameEventInfo{"table-" + tableId, {}});
    }
};

}
