#pragma once

#include "board/model/merge_point.h"

#include <string>
#include <vector>

namespace quarrytide {

// One item of a board as a save holds it. The points from (12, -10) to (20, -2) of the main island are free of fog.
struct StoredItem {
    MergePoint point;
    std::string key;
    std::string moreJson = "{}"; // Further fields of the content, such as {"tag": 7}.
};

// The id that storedBoard() gives the content at a point.
std::string contentIdAt(MergePoint point);

// The JSON of a player's "mergeTables": the main island with only these items outside the fog.
std::string storedBoard(const std::vector<StoredItem>& items);

}
