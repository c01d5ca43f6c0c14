/*
 * Describes changes to the player's records as actions. An action takes the new data in its
 * constructor, lists it in fields() and puts it into the player in updatePlayer(). Many of them
 * replace a whole record, so whoever builds one has to pass the complete new state and not just
 * the part that changed. The actions that override replacementKey() are of this kind: a later one
 * leaves nothing of an earlier one with the same key in place.
 */
#pragma once

#include "backend/records/merge_pending_action.h"

namespace quarrytide {

// Adds one transaction to the confirmed ones. It has no replacementKey() of its own, since two
// such actions carry different ids and neither can stand for the other.
struct ConfirmTransactionAction : PendingActionOf<"economics.transactions.confirm-transaction"> {
    Guid transactionId;

    explicit ConfirmTransactionAction(Guid transactionId)
        : transactionId(transactionId)
    {
    }
    void fields(Fields& f) override { f("transactionId", transactionId); }
    void updatePlayer(Player& player) override;
};

// The market's limited offers.
struct OnPurchaseCompletedAction : PendingActionOf<"economics.purchase-history.offer-bought"> {
    // The complete new entry, not a difference. It takes the place of the old one, so timesBought
    // has to include this purchase already: after two purchases, the third one's entry holds 3.
    // The constructor with an id and a time starts at 1, which suits a first purchase only.
    Own<PurchaseInfo> offerInfo;

    explicit OnPurchaseCompletedAction(Own<PurchaseInfo> offerInfo)
        : offerInfo(std::move(offerInfo))
    {
    }
    void fields(Fields& f) override { f("offerInfo", offerInfo); }
    void updatePlayer(Player& player) override;
};
struct PurchasesRefreshAction : PendingActionOf<"economics.purchase-history.purchases-refresh"> {
    // Fixed when the action is built. updatePlayer() doesn't ask the clock, so applying the action
    // later still gives the same time.
    BackendTime refreshTime;

    explicit PurchasesRefreshAction(BackendTime refreshTime)
        : refreshTime(refreshTime)
    {
    }
    void fields(Fields& f) override { f("refreshTime", refreshTime); }
    void updatePlayer(Player& player) override; // a new period starts without purchases
};
// Stores when the ad of one product was last viewed. The time comes with the action, so it doesn't
// depend on when the action is applied.
struct AdInfoSetLastViewedAction : PendingActionOf<"economics.ads-info.set-time"> {
    BackendTime backendTime;
    std::string adProductId;

    AdInfoSetLastViewedAction(BackendTime backendTime, std::string adProductId)
        : backendTime(backendTime)
        , adProductId(std::move(adProductId))
    {
    }
    void fields(Fields& f) override;
    void updatePlayer(Player& player) override;
};

// Replaces the whole sale history, with the active sales of every world. An entry that is missing
// from salesHistory is gone for the player afterwards.
struct UpdateSaleHistoryAction : PendingActionOf<"economics.saleHistory.update"> {
    Own<SaleHistory> salesHistory;

    explicit UpdateSaleHistoryAction(Own<SaleHistory> salesHistory)
        : salesHistory(std::move(salesHistory))
    {
    }
    // The key is the same for all actions of this type, which fits because each holds the full
    // history and not one sale.
    std::optional<std::string> replacementKey() const override { return ""; }
    void fields(Fields& f) override { f("salesHistory", salesHistory); }
    void updatePlayer(Player& player) override { player.ongoingEvents->salesHistory = salesHistory; }
};

// Replaces the whole daily bonus record, so the spins, the last prize sector and the time of the
// last fill-up change together.
struct DailyBonusSaveAction : PendingActionOf<"economics.daily-bonus.save-action"> {
    Own<PlayerDailyBonus> state;

    explicit DailyBonusSaveAction(Own<PlayerDailyBonus> state)
        : state(std::move(state))
    {
    }
    void fields(Fields& f) override { f("state", state); }
    void updatePlayer(Player& player) override { player.ongoingEvents->dailyBonus = state; }
};

// Replaces the player's VIP record. The former start and duration aren't added up here; an
// extension has to be worked out before the action is built.
struct SaveVipPendingAction : PendingActionOf<"economics.vip.save-info"> {
    Own<VipInfo> vipInfo;

    explicit SaveVipPendingAction(Own<VipInfo> vipInfo)
        : vipInfo(std::move(vipInfo))
    {
    }
    void fields(Fields& f) override { f("vipInfo", vipInfo); }
    void updatePlayer(Player& player) override { player.coreData->vipInfo = vipInfo; }
};

// Replaces the whole piggy bank record. The coins and the claimed small prizes have to be carried
// over into the new record if the bank goes on.
struct UpdatePiggyEventAction : PendingActionOf<"gameEvents.piggyBank.update"> {
    Own<PlayerPiggyEvent> playerPiggyEvent;

    explicit UpdatePiggyEventAction(Own<PlayerPiggyEvent> playerPiggyEvent)
        : playerPiggyEvent(std::move(playerPiggyEvent))
    {
    }
    std::optional<std::string> replacementKey() const override { return ""; }
    void fields(Fields& f) override { f("playerPiggyEvent", playerPiggyEvent); }
    void updatePlayer(Player& player) override { player.ongoingEvents->piggyEvent = playerPiggyEvent; }
};

// Sets the daily video status of a MergePlayer, not of a Player as the actions above do.
struct UpdateDailyVideoAction : MergePendingActionOf<"merge.daily-video.save"> {
    Own<DailyVideoStatus> dailyVideoStatus;

    explicit UpdateDailyVideoAction(Own<DailyVideoStatus> dailyVideoStatus)
        : dailyVideoStatus(std::move(dailyVideoStatus))
    {
    }
    std::optional<std::string> replacementKey() const override { return ""; }
    void fields(Fields& f) override { f("dailyVideoStatus", dailyVideoStatus); }
    void updatePlayer(MergePlayer& player) override { player.dailyVideoStatus = dailyVideoStatus; }
};

// Replaces the record of the deal day as a whole, so a new day's number arrives together with its
// spendings and its offerBought.
struct UpdateDailyDealsAction : MergePendingActionOf<"merge.dailyDeals.save"> {
    Own<PlayerDailyDeals> dailyDeals;

    explicit UpdateDailyDealsAction(Own<PlayerDailyDeals> dailyDeals)
        : dailyDeals(std::move(dailyDeals))
    {
    }
    std::optional<std::string> replacementKey() const override { return ""; }
    void fields(Fields& f) override { f("dailyDeals", dailyDeals); }
    void updatePlayer(MergePlayer& player) override { player.dailyDeals = dailyDeals; }
};

// Static, so that the same replacement can be made without building an action.
struct DailyObjectivesUtilities {
    // The record gets a copy under a new id, by which everybody notices the change. The tasks themselves are shared.
    static void replaceDailyObjectivesStorage(
        MergePlayer& player, const std::string& tableId, const DailyObjectivesStorage& storage);
};
// Replaces the daily objectives of one table and leaves those of the other tables alone.
struct DailyObjectivesUpdateAction : MergePendingActionOf<"merge.table.daily-objectives-update"> {
    std::string tableId;
    Own<DailyObjectivesStorage> dailyObjectivesStorage;

    DailyObjectivesUpdateAction(std::string tableId, Own<DailyObjectivesStorage> dailyObjectivesStorage)
        : tableId(std::move(tableId))
        , dailyObjectivesStorage(std::move(dailyObjectivesStorage))
    {
    }
    std::optional<std::string> replacementKey() const override
    {
        // The key holds the table, unlike the constant keys above: an update for one table must
        // not push out another table's. With "main" in both places it is "main/main".
        // dailyObjectivesStorage has to be set, as it is dereferenced here.
        return tableId + '/' + dailyObjectivesStorage->tableId;
    }
    void fields(Fields& f) override;
    void updatePlayer(MergePlayer& player) override;
};

}
