/*
 * Writes a board as JSON text and derives the id of each content from its point, so a test can
 * name an item without reading the board back.
 */
#include "kit/stored_board.h"

#include "data/json/json.h"

#include <fmt/format.h>

namespace quarrytide {

std::string contentIdAt(MergePoint point)
{
    // The offset keeps coordinates down to -1000 free of a minus sign: (12, -10) ends in
    // 1012-000000000990.
    return fmt::format("00000000-0000-0000-{:04}-{:012}", point.x + 1000, point.y + 1000);
}

std::string storedBoard(const std::vector<StoredItem>& items)
{
    std::vector<std::string> cells;
    for (const StoredItem& item : items) {
        JSONObject content(item.moreJson);
        content.set("item", item.key);
        content.set("id", contentIdAt(item.point));
        cells.push_back(fmt::format(R"({{"coordinates": {{"x": {}, "y": {}}}, "content": {}}})", item.point.x,
            item.point.y, content.ToString()));
    }
    return fmt::format(R"([{{"id": "main", "revisionId": "{}", "table": {{"cells": [{}]}}}}])", contentIdAt({}),
        fmt::join(cells, ", "));
}

}
