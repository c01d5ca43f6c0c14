#pragma once

#include "engine/core/task.h"

namespace quarrytide {

class IMergeTableController;
class IMergeTableManagerApi;
struct MapInfo;
struct MergeTable;

// Knows the map of one board, and makes its controller and its fresh boards.
class IMergeTableBuilder : public virtual Object {
public:
    virtual void init(const Ref<IMergeTableManagerApi>& managerApi) = 0;
    // Everything below needs the map. A missing or unreadable resource fails the task and ends the game.
    virtual Task<> loadMap() = 0;

    virtual const MapInfo& mapInfo() const = 0;
    virtual Own<MergeTable> createTable(const MapInfo& map) const = 0;
    virtual Own<IMergeTableController> createTableController(const std::string& tableId) const = 0;
};

}
