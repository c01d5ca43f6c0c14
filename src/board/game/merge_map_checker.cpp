/*
 * Settles what the player is owed once the stored board has been fitted to the map. checkGameMap
 * sends lost items to the object delivery, makes sure that persistent items exist in the right
 * number, tidies the hero groups and saves once at the end. The lost items go first because the
 * checks on persistent items also look into the deliveries.
 */
#include "board/game/merge_map_checker.h"

#include "backend/records/pending_action_mode.h"
#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/items_list.h"
#include "board/model/merge_table.h"
#include "board/rules/controllers_extensions.h"
#include "board/tables/i_merge_table_controller.h"
#include "features/delivery/object_delivery_controller.h"

#include <algorithm>

namespace quarrytide {

void MergeMapChecker::checkGameMap()
{
    // The stored board is the one that was fitted to the map. A copy such as the working table has no lost contents.
    const Own<MergeTable> storedTable = gameRunner->tableController->lastTable().value();
    // The list is emptied in the same step in which it is read, so a second check can't deliver
    // the same items again.
    putExtraItemsInObjectDelivery(std::exchange(storedTable->lostContent, {}));
    checkPersistentItems();
    cleanUpExcessHeroObjects();
    // One save after all steps, so that the removals and the deliveries are stored together.
    mergeMechanics().saveCurrentTable(PendingActionMode::SaveAndNotifyImmediately);
}

// What lay under a lock or in a bubble was not the player's yet.
void MergeMapChecker::putExtraItemsInObjectDelivery(const std::vector<Own<MergeCellContent>>& lostContent)
{
    // One entry for each lost item: three equal items give three entries of one, not a single
    // entry of three.
    std::vector<MergeItemQuantity> owed;
    for (const auto& content : lostContent)
        if (content && content->blockingLayers == BlockingLayerType::None)
            owed.push_back(MergeItemQuantity::set(1, content->item));
    deliver(owed);
}

void MergeMapChecker::checkPersistentItems()
{
    // The table's order sets the order of the checks, whatever the order of persistentItems. Flags
    // are compared for equality, so an item with any other value is left alone. Besides answering,
    // a check may remove surplus copies from the board.
    static constexpr std::pair<PersistentFlags, bool (MergeMapChecker::*)(const MergeItem*)> checks[] = {
        {PersistentFlags::SingularInGroup, &MergeMapChecker::checkSingularInGroup},
        {PersistentFlags::AtLeastOneCopy, &MergeMapChecker::checkAtLeastOneCopy},
        {PersistentFlags::OneCopyOnly, &MergeMapChecker::checkOneCopyOnly},
    };
    // Missing items are collected and sent in one go after the last check, so no check mistakes a
    // replacement just sent for an item the player already had.
    std::vector<MergeItemQuantity> missing;
    for (const auto& [flags, isMissing] : checks)
        for (const PersistentItem& persistent : gameRunner->tableController->persistentItems())
            if (persistent.persistentFlags == flags && (this->*isMissing)(persistent.item))
                missing.push_back(MergeItemQuantity::set(1, persistent.item));
    deliver(missing);
}

bool MergeMapChecker::checkSingularInGroup(const MergeItem* item)
{
    const auto cells = mergeMechanics().getCellsOccupiedByGroup(item->groupId);
    // Any level of the group counts as present, and so does one that is still on its way. Only
    // when both are missing is the item itself sent.
    if (cells.empty()) return !isGroupOnItsWay(item->groupId);
    // Surplus is removed for mines only; other groups keep all their items.
    if (cells.size() > 1 && item->specialItemType == SpecialItemType::SourceMine) removeSurplusMines(cells);
    return false;
}

bool MergeMapChecker::isGroupOnItsWay(const std::string& groupId) const
{
    const auto isOfGroup = [&](const auto& content) { return content->item->groupId == groupId; };
    const auto isInParcel = [this](const MergeItem* level) {
        return objectsDeliveryController().isContainsOnObjectDeliveries(level->serializeId());
    };
    // All levels of the group are looked for in the deliveries, because a parcel may hold a
    // different level from that of the persistent item.
    return std::ranges::any_of(gameRunner->tableController->pendingContent().value(), isOfGroup)
        || std::ranges::any_of(ItemListBuilder::getGroup(groupId)->items, isInParcel);
}

// Of several mines of a group the highest one below its top level stays.
void MergeMapChecker::removeSurplusMines(std::vector<Own<MergeCell>> cells) const
{
    const auto levelOf = [](const Own<MergeCell>& cell) { return cell->content()->item->level; };
    const int topLevel = ItemListBuilder::getGroup(cells.front()->content()->item->groupId)->getMaxLevel();
    // The highest level comes first, and equal levels keep their order. With a top level of 5,
    // mines of levels 3, 5 and 4 become 5, 4, 3. The search passes over the 5 and picks the 4.
    std::ranges::stable_sort(cells, std::greater(), levelOf);
    const auto kept = std::ranges::find_if(cells, [&](const auto& cell) { return levelOf(cell) < topLevel; });
    // Taking the mine off the list is what spares it, since all that is left on the list is
    // removed from the board.
    if (kept != cells.end()) cells.erase(kept);
    for (const auto& cell : cells) mergeMechanics().removeContent(cell);
}

bool MergeMapChecker::checkAtLeastOneCopy(const MergeItem* item)
{
    // A copy waiting in a delivery is as good as one on the board.
    return copiesOf(item).empty() && !objectsDeliveryController().isContainsOnObjectDeliveries(item->serializeId());
}

bool MergeMapChecker::checkOneCopyOnly(const MergeItem* item)
{
    const auto copies = copiesOf(item);
    // The last copy stays: of three, those at 0 and 1 are destroyed. Writing i + 1 < size()
    // matters for an empty list, where size() - 1 would wrap round to a huge number.
    for (size_t i = 0; i + 1 < copies.size(); ++i) mergeMechanics().destroyItem(copies[i]);
    // Parcels are cleared even when the board has no copy. The true returned below then has one
    // fresh copy sent, so several waiting copies become a single one.
    objectsDeliveryController().removeItemFromAllObjectDeliveries(item->serializeId());
    return copies.empty();
}

void MergeMapChecker::cleanUpExcessHeroObjects()
{
    const auto isHero = [](const MergeItem& item) { return item.specialItemType == SpecialItemType::Hero; };
    // The points are collected beforehand, but each cell is read again in the loop, because
    // shifting one group may have changed or emptied a cell that comes later.
    for (const MergePoint point : gameRunner->tableController->getItemLocationsWithMatchingConditions(isHero))
        if (const auto hero = contentOf(gameRunner->getCell(point)))
            mergeMechanics().shapeShiftGroup(hero->item->groupId, SpecialItemType::Hero);
}

// An item that covers several cells counts once.
std::vector<Own<MergeCell>> MergeMapChecker::copiesOf(const MergeItem* item) const
{
    auto cells = mergeMechanics().getCellsOccupiedByGroup(item->groupId);
    // The group also holds the item's other levels, so only cells with exactly this item are kept.
    std::erase_if(cells, [item](const auto& cell) { return !cell->content()->item->Equals(item); });
    return cells;
}

void MergeMapChecker::deliver(const std::vector<MergeItemQuantity>& items) const
{
    // Without this check a board with nothing missing would still ask for a delivery with no
    // items.
    if (!items.empty()) ControllersExtensions::addItemsToObjectDelivery(*gameRunner, items);
}

ObjectDeliveryController& MergeMapChecker::objectsDeliveryController() const
{
    return *gameRunner->tableController->objectDeliveryController();
}

}
