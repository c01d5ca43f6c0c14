#pragma once

#include "backend/records/pending_action.h"

// Energy, experience, fog zones and orders. Their controllers work on the very records that the player record holds, so
// a save usually finds its record there; only a table's first one comes in as new.
namespace quarrytide {

struct EnergyStatusSaveAction : MergePendingActionOf<"merge.energy.save"> {
    Own<PlayerEnergyInfo> energyInfo;

    std::optional<std::string> replacementKey() const override { return energyInfo->tableId; }
    void fields(Fields& f) override { f("energyInfo", energyInfo); }
    void updatePlayer(MergePlayer& player) override;
};

// Takes what was bought out of the record, once its holder has used it.
struct EnergyUseBoughtEnergyAction : MergePendingActionOf<"merge.energy.use-bought"> {
    int useEnergy = 0;
    int64_t useUnlimitedTime = 0;
    Own<PlayerEnergyInfo> energyInfo;

    void fields(Fields& f) override;
    void updatePlayer(MergePlayer& player) override;
};

struct EnergyLotterySaveAction : PendingActionOf<"economics.energy-lottery.save-action", "2.0"> {
    std::vector<Own<EnergyLotteryStatus>> lotteryStatuses;

    void fields(Fields& f) override { f("lotteryStatuses", lotteryStatuses); }
    void updatePlayer(Player& player) override { player.ongoingEvents->lotteryStatuses = lotteryStatuses; }
};

struct ExperienceSaveAction : MergePendingActionOf<"merge.experience.save"> {
    Own<PlayerExperience> experienceInfo;

    std::optional<std::string> replacementKey() const override { return experienceInfo->tableId; }
    void fields(Fields& f) override { f("experienceInfo", experienceInfo); }
    void updatePlayer(MergePlayer& player) override;
};

struct ExperienceLockSaveAction : MergePendingActionOf<"merge.experience-lock.save"> {
    Own<PlayerExperienceLock> experienceLock;

    void fields(Fields& f) override { f("experienceLock", experienceLock); }
    void updatePlayer(MergePlayer& player) override;
};

struct OrdersSaveAction : MergePendingActionOf<"merge.orders.save"> {
    Own<PlayerOrders> ordersInfo;

    std::optional<std::string> replacementKey() const override { return ordersInfo->tableId; }
    void fields(Fields& f) override { f("ordersInfo", ordersInfo); }
    void updatePlayer(MergePlayer& player) override;
};

// The amounts are new totals, not differences. What changes moves to the end of the stock.
struct IngredientSaveAction : MergePendingActionOf<"merge.ingredients.save"> {
    Ingredients ingredients;

    void fields(Fields& f) override { f("ingredients", ingredients); }
    void updatePlayer(MergePlayer& player) override;
};

struct IngredientRemoveAction : MergePendingActionOf<"merge.ingredients.remove"> {
    Ingredients ingredients;
    bool removeAll = false; // also where something would be left; not sent

    void fields(Fields& f) override { f("ingredients", ingredients); }
    void updatePlayer(MergePlayer& player) override;
};

}
