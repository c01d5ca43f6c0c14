#pragma once

#include "backend/records/merge_pending_action.h"

// Energy, experience, fog zones and orders. Their controllers work on the very records that the player record holds, so
// a save usually finds its record there; only a table's first one comes in as new.
namespace quarrytide {

struct EnergyStatusSaveAction : MergePendingActionOf<"merge.energy.save"> {
    Own<PlayerEnergyInfo> energyInfo;

    explicit EnergyStatusSaveAction(Own<PlayerEnergyInfo> energyInfo)
        : energyInfo(std::move(energyInfo))
    {
    }
    std::optional<std::string> replacementKey() const override { return energyInfo->tableId; }
    void fields(Fields& f) override { f("energyInfo", energyInfo); }
    void updatePlayer(MergePlayer& player) override;
};

// Takes what was bought out of the record, once its holder has used it.
struct EnergyUseBoughtEnergyAction : MergePendingActionOf<"merge.energy.use-bought"> {
    int useEnergy;
    int64_t useUnlimitedTime;
    Own<PlayerEnergyInfo> energyInfo;

    EnergyUseBoughtEnergyAction(int useEnergy, int64_t useUnlimitedTime, Own<PlayerEnergyInfo> energyInfo)
        : useEnergy(useEnergy)
        , useUnlimitedTime(useUnlimitedTime)
        , energyInfo(std::move(energyInfo))
    {
    }
    void fields(Fields& f) override;
    void updatePlayer(MergePlayer& player) override;
};

struct EnergyLotterySaveAction : PendingActionOf<"economics.energy-lottery.save-action", "2.0"> {
    std::vector<Own<EnergyLotteryStatus>> lotteryStatuses;

    explicit EnergyLotterySaveAction(std::vector<Own<EnergyLotteryStatus>> lotteryStatuses)
        : lotteryStatuses(std::move(lotteryStatuses))
    {
    }
    void fields(Fields& f) override { f("lotteryStatuses", lotteryStatuses); }
    void updatePlayer(Player& player) override { player.ongoingEvents->lotteryStatuses = lotteryStatuses; }
};

struct ExperienceSaveAction : MergePendingActionOf<"merge.experience.save"> {
    Own<PlayerExperience> experienceInfo;

    explicit ExperienceSaveAction(Own<PlayerExperience> experienceInfo)
        : experienceInfo(std::move(experienceInfo))
    {
    }
    std::optional<std::string> replacementKey() const override { return experienceInfo->tableId; }
    void fields(Fields& f) override { f("experienceInfo", experienceInfo); }
    void updatePlayer(MergePlayer& player) override;
};

struct ExperienceLockSaveAction : MergePendingActionOf<"merge.experience-lock.save"> {
    Own<PlayerExperienceLock> experienceLock;

    explicit ExperienceLockSaveAction(Own<PlayerExperienceLock> experienceLock)
        : experienceLock(std::move(experienceLock))
    {
    }
    void fields(Fields& f) override { f("experienceLock", experienceLock); }
    void updatePlayer(MergePlayer& player) override;
};

struct OrdersSaveAction : MergePendingActionOf<"merge.orders.save"> {
    Own<PlayerOrders> ordersInfo;

    explicit OrdersSaveAction(Own<PlayerOrders> ordersInfo)
        : ordersInfo(std::move(ordersInfo))
    {
    }
    std::optional<std::string> replacementKey() const override { return ordersInfo->tableId; }
    void fields(Fields& f) override { f("ordersInfo", ordersInfo); }
    void updatePlayer(MergePlayer& player) override;
};

// The amounts are new totals, not differences. What changes moves to the end of the stock.
struct IngredientSaveAction : MergePendingActionOf<"merge.ingredients.save"> {
    Ingredients ingredients;

    explicit IngredientSaveAction(Ingredients ingredients)
        : ingredients(std::move(ingredients))
    {
    }
    void fields(Fields& f) override { f("ingredients", ingredients); }
    void updatePlayer(MergePlayer& player) override;
};

struct IngredientRemoveAction : MergePendingActionOf<"merge.ingredients.remove"> {
    Ingredients ingredients;
    bool removeAll; // Removes each ingredient even when its total is above 0. The flag is not sent.

    explicit IngredientRemoveAction(Ingredients ingredients, bool removeAll = false)
        : ingredients(std::move(ingredients))
        , removeAll(removeAll)
    {
    }
    void fields(Fields& f) override { f("ingredients", ingredients); }
    void updatePlayer(MergePlayer& player) override;
};

}
