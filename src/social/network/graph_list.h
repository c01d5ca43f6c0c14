#pragma once

#include "data/json/json.h"
#include "engine/core/task.h"
#include <map>

namespace quarrytide {

// Asks the social network for a list. None when it reports an error, or its answer holds no list.
Task<std::optional<std::vector<JSONObject>>> getGraphList(std::string path, std::map<std::string, std::string> fields);

}
