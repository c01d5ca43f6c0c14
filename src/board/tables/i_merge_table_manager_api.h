#pragma once

#include "engine/core/object.h"

namespace quarrytide {

enum class PendingActionMode;
struct MapInfo;
struct MergeTable;
struct PlayerMergeTable;

// What a board's controller needs from outside.
class IMergeTableManagerApi : public virtual Object {
public:
    // Queues the save of a board, which puts it into the player record at once.
    virtual void updateTableInPlayer(const Own<PlayerMergeTable>& record, PendingActionMode mode) = 0;
    // Builds the board that a new player gets.
    virtual Own<MergeTable> createNewTable(const std::string& tableId, const MapInfo& mapInfo) = 0;
};

}
