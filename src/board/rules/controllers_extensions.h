#pragma once

#include "board/rules/table_event.h"

namespace quarrytide {

class MergeGameRunner;
struct MergeItemQuantity;

// Short cuts from the running game to the controllers of its world.
struct ControllersExtensions {
    // In a world without a lock controller every zone is locked.
    static bool isLockedZone(MergeGameRunner& gameRunner, const std::string& zoneId);
    // Fires the event with the id of the running board.
    static void registerFireEvent(MergeGameRunner& gameRunner, TableEvent tableEvent);
    static void addItemsToObjectDelivery(MergeGameRunner& gameRunner, const std::vector<MergeItemQuantity>& items);
};

}
