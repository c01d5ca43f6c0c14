#pragma once

#include "board/game/board_logic.h"

#include <vector>

namespace quarrytide {

class ObjectDeliveryController;
struct MergeItemQuantity;

// Repairs a board before it is first drawn, and saves it. What the board has lost, and what it must never be without,
// comes back in a parcel; surplus copies and the leftover pieces of heroes go.
class MergeMapChecker : public BoardLogic {
public:
    using BoardLogic::BoardLogic;

    void checkGameMap();

private:
    void putExtraItemsInObjectDelivery(const std::vector<Own<MergeCellContent>>& lostContent);
    void checkPersistentItems();
    void cleanUpExcessHeroObjects();

    // Each of these three removes surplus copies, and answers whether the item has to be delivered.
    bool checkSingularInGroup(const MergeItem* item);
    bool checkAtLeastOneCopy(const MergeItem* item);
    bool checkOneCopyOnly(const MergeItem* item);

    bool isGroupOnItsWay(const std::string& groupId) const; // It waits for a free cell, or in a parcel.
    void removeSurplusMines(std::vector<Own<MergeCell>> cells) const;
    std::vector<Own<MergeCell>> copiesOf(const MergeItem* item) const;
    void deliver(const std::vector<MergeItemQuantity>& items) const;
    ObjectDeliveryController& objectsDeliveryController() const;
};

}
