/*
 * Holds what a player has reached on the boards as one JSON record, with lookups for its tables
 * and experience locks. Single parts start as fresh objects and the lists start empty, so a new
 * record has no tables until some are read or added. Actions derived from MergePendingAction
 * change this record, and it travels as the mergeData of an ApiPlayer.
 */
#pragma once

#include "board/model/merge_item_quantity.h"
#include "board/model/player_merge_table.h"
#include "catalogue/records/player_chain_tasks.h"
#include "economy/records/player_energy_info.h"
#include "economy/records/player_experience.h"
#include "economy/records/player_experience_lock.h"
#include "economy/records/player_orders.h"
#include "features/records/objects_delivery.h"
#include "features/records/player_workers.h"
#include "popups/records/discoveries_info.h"
#include "shop/records/ads_information_storage.h"
#include "shop/records/daily_objectives_storage.h"
#include "shop/records/daily_video_status.h"
#include "shop/records/player_daily_deals.h"
#include "shop/records/purchases_history_storage.h"
#include "tutorials/records/all_tutorial_statuses.h"

namespace quarrytide {

// The stock of ingredients; both worlds draw on it.
using Ingredients = std::vector<MergeItemQuantity>;

// The player's progress on the boards. Lists hold one record a table unless they say otherwise.
struct MergePlayer : JSONSupport {
    Own<AllTutorialStatuses> tutorialStatuses = make<AllTutorialStatuses>();
    Own<PlayerWorkers> playerWorkers = make<PlayerWorkers>(); // The workers of old saves, which had only one world.
    std::vector<Own<PlayerWorkers>> playerWorldWorkers;
    std::vector<Own<PlayerMergeTable>> mergeTables;
    std::vector<Own<PlayerEnergyInfo>> energyInfos;
    std::vector<Own<PlayerExperience>> experienceInfos;
    Own<AdsInformationStorage> adsInfoStorage = make<AdsInformationStorage>();
    std::vector<Own<PlayerOrders>> ordersInfos;
    std::vector<Own<PlayerChainTasks>> chainTasks; // One record for each task package.
    // Told apart by groupId, not by table; a group's lock is added when it is first asked for.
    std::vector<Own<PlayerExperienceLock>> experienceLocks;
    Own<PurchasesHistoryStorage> purchasesHistoryStorage = make<PurchasesHistoryStorage>();
    Own<DiscoveriesInfo> discoveriesInfoStorage = make<DiscoveriesInfo>();
    Own<DailyVideoStatus> dailyVideoStatus = make<DailyVideoStatus>();
    std::vector<Own<ObjectsDelivery>> objectsDelivery;
    std::vector<Own<DailyObjectivesStorage>> dailyObjectivesStorage;
    Own<PlayerDailyDeals> dailyDeals = make<PlayerDailyDeals>();
    // Must not be none: fields() dereferences it without a check.
    Own<Ingredients> ingredients = make<Ingredients>();

    // A new member is neither written nor read until it has a line in there.
    void fields(Fields& f) override;
};

struct MergeEntitiesExtensions {
    // None when no table has this id.
    static Own<PlayerMergeTable> getTable(const MergePlayer& player, const std::string& tableId);
    // An unknown id gets a new lock, which joins the player's list at once.
    static Own<PlayerExperienceLock> getOrCreateExperienceLock(MergePlayer& player, const std::string& id);
};

}
