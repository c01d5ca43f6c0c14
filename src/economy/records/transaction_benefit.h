#pragma once

#include "board/model/merge_item_quantity.h"
#include "economy/records/player_balances.h"

#include <span>

namespace quarrytide {

struct MergeItemId;

enum class EntityType { Energy = 0, UnlimitedEnergy = 1, TemporaryWorker = 2, Experience = 3, ExtraIsland = 4 };

// A reward that goes to one table.
struct AdditionalBenefit : JSONSupport {
    EntityType entityType = EntityType::Energy;
    int amount = 0; // A count, or a duration in milliseconds for unlimited energy and for a worker.
    std::string parentId; // the table's id
    std::string extraInfo; // the island's id

    bool isCorrectType(EntityType type) const { return entityType == type; }
    void fields(Fields& f) override;
};

// What a reward, a product or a gift consists of. Energy and experience reach the player only as additional benefits,
// which name their table; the plain amounts are for show.
struct TransactionBenefit : JSONSupport {
    std::string category; // for analytics
    int coins = 0;
    int crystals = 0;
    int energy = 0;
    int experience = 0;
    PlayerBalances balances;
    std::vector<MergeItemBenefit> mergeItems;
    std::vector<AdditionalBenefit> additionalBenefits;

    static TransactionBenefit coinsBenefit(int amount);
    static TransactionBenefit crystalsBenefit(int amount);
    static TransactionBenefit energyBenefit(int amount, const std::string& table);
    static TransactionBenefit unlimitedEnergyBenefit(int time, const std::string& table);
    static TransactionBenefit workersBenefit(int duration, const std::string& table);
    static TransactionBenefit extraIslandBenefit(const std::string& islandId, const std::string& table);
    static TransactionBenefit mergeItemBenefit(
        const std::string& groupId, int level, int amount, const std::string& table);

    TransactionBenefit clone() const; // Copies through JSON, so negative amounts become 0.
    void fields(Fields& f) override;
};

struct BonusGiftExtensions {
    static constexpr const char* MAIN_TABLE_ID = "main";

    static void addMergeItem(TransactionBenefit& gift, const MergeItemId& item, int amount, const std::string& tableId);
    static void addMergeItem(TransactionBenefit& gift, const MergeItemQuantity& quantity, const std::string& tableId);
    // The sum of all, with one entry for each item of each table. It has no balances and no category.
    static TransactionBenefit mergeBenefits(std::span<const TransactionBenefit> benefits);
};

}
