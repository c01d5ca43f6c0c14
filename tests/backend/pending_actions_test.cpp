/*
 * Checks when a newer action may replace one that still waits, how a parcel keeps what it will
 * send, and that an old save does not undo a player's progress. The table of actions pairs each
 * kind with its expected id, version, keys and rule. A row's maker builds the action, mostly from
 * Blank parameters, PendingActionParcel::create wraps it, and replaces asks whether one parcel may
 * push out another. The last test leaves parcels aside and applies actions straight to a Player.
 */
#include "backend/records/pending_action_parcel.h"
#include "board/records/board_actions.h"
#include "catalogue/records/chain_tasks_actions.h"
#include "economy/records/currency_actions.h"
#include "economy/records/progress_actions.h"
#include "economy/spare/buy_inner_product_action.h"
#include "events/records/event_actions.h"
#include "events/spare/weekend_tournament_reward_action.h"
#include "features/records/object_delivery_actions.h"
#include "features/records/workers_actions.h"
#include "popups/records/discoveries_actions.h"
#include "services/records/user_info_save_action.h"
#include "shop/records/shop_actions.h"
#include "social/records/social_actions.h"
#include "tutorials/records/tutorial_status_save_action.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <set>

namespace quarrytide {
namespace {

// An action about one thing, such as a table. Actions that hold a record get a new one.
using MakeAction = Own<PendingAction> (*)(const std::string& key);

// Stands for any parameter of a constructor: 0, an empty text or list, or a new record.
struct Blank {
    // Actions are ruled out as a target. Otherwise one Blank could turn into the action itself and
    // fit its copy or move constructor, and blank() would settle on that instead of the real
    // parameters.
    template <class T>
        requires(!std::derived_from<T, PendingAction>)
    operator T() const
    {
        // Whatever has a shared() method is taken for an owning pointer. Const is removed from the
        // pointed-to type so that the new object can be written to, as about() does.
        if constexpr (requires(T pointer) { pointer.shared(); })
            return make<std::remove_cvref_t<decltype(*T())>>();
        else
            return T();
    }
};

// Tries no parameters, then one Blank, then two and so on, and takes the first count that fits.
// AddCoinsAction takes a number, so one Blank fits and coins starts as 0. An action that no count
// fits does not compile, because the recursion finds no end.
template <class Action, class... Blanks>
Own<Action> blank()
{
    static_assert(!std::default_initializable<Action>, "An action takes its parameters in its constructor");
    if constexpr (std::constructible_from<Action, Blanks...>)
        return make<Action>(Blanks()...);
    else
        return blank<Action, Blank, Blanks...>();
}
// Ignores the key, so "a" and "b" give the same blank action. That suits the rules nothing and
// all, which do not depend on the key.
template <class Action>
Own<PendingAction> plain(const std::string&)
{
    return blank<Action>();
}
// record is the member of the action that points to its record, and key is a member of that
// record. For BattlePassSetStatus and "a" the assignment amounts to action->status->eventId = "a".
// The pointer must not be empty, which Blank sees to.
template <class Action, auto record, auto key>
Own<PendingAction> about(const std::string& value)
{
    const auto action = blank<Action>();
    (*((*action).*record)).*key = value;
    return action;
}

Own<PendingAction> objectives(const std::string& table)
{
    const auto storage = make<DailyObjectivesStorage>();
    storage->tableId = table;
    return make<DailyObjectivesUpdateAction>(table, storage);
}
Own<PendingAction> parcel(const std::string& table)
{
    return make<ObjectDeliverySave>(table, make<ObjectDeliveryInfo>());
}
Own<PendingAction> expiredWorker(const std::string& content)
{
    const auto worker = make<TemporaryWorkerInfo>();
    // The key here is the worker's content, while the table stays "main". Both letters are hex
    // digits, and 32 of them fill a Guid; any key but "a" ends up as b.
    worker->contentId = Guid::parse(std::string(32, content == "a" ? 'a' : 'b'));
    return make<RemoveTemporaryWorker>("main", worker);
}

// What a new action may push out among older ones of its kind. With sameKey a new "a" replaces an
// old "a" but a new "b" does not; otherKey is the reverse. nothing and all hold whatever the key
// is.
enum Replaces { nothing, all, sameKey, otherKey };

struct Row {
    const char* id;
    const char* version;
    // Joined by single spaces in the order in which the parcel's data lists them, so a changed
    // order fails just as a changed name does.
    const char* parameters; // their keys
    Replaces replaces;
    MakeAction create;
};
// A row with sameKey or otherKey needs a maker that uses its key, either about or one of the
// functions above. A new kind also raises the count at the end of the test.
const Row actions[] = {
    {"analytics.user-info.save", "1.0", "userInfo", all, plain<UserInfoSaveAction>},
    {"battle-pass.finish-event", "1.0", "finishedEvents", nothing, plain<BattlePassFinishEvent>},
    {"battle-pass.flying-exp-action", "1.0", "tableId expPieces type", nothing, plain<BattlePassFlyingExpAction>},
    {"battle-pass.set-status", "1.0", "status", otherKey,
        about<BattlePassSetStatus, &BattlePassSetStatus::status, &BattlePassStatus::eventId>},
    {"economics.ads-info.set-time", "1.0", "backendTime adProductId", nothing, plain<AdInfoSetLastViewedAction>},
    {"economics.balances.add", "1.0", "amount currency", nothing, plain<BalancesAddToBalanceAction>},
    {"economics.balances.subtract", "1.0", "amount currency", nothing, plain<BalancesSubtractFromBalanceAction>},
    {"economics.coins.add-coins", "1.0", "coins", nothing, plain<AddCoinsAction>},
    {"economics.coins.cheats-add-coins", "1.0", "coins", nothing, plain<CheatAddCoins>},
    {"economics.coins.use-coins", "1.0", "coins", nothing, plain<UseCoinsAction>},
    {"economics.crystals.add-crystals", "1.0", "crystals", nothing, plain<AddCrystalsAction>},
    {"economics.crystals.cheats-add-crystals", "1.0", "crystals", nothing, plain<CheatAddCrystals>},
    {"economics.crystals.use-crystals", "1.0", "crystals", nothing, plain<UseCrystalsAction>},
    {"economics.daily-bonus.save-action", "1.0", "state", nothing, plain<DailyBonusSaveAction>},
    {"economics.energy-lottery.save-action", "2.0", "lotteryStatuses", nothing, plain<EnergyLotterySaveAction>},
    {"economics.purchase-history.offer-bought", "1.0", "offerInfo", nothing, plain<OnPurchaseCompletedAction>},
    {"economics.purchase-history.purchases-refresh", "1.0", "refreshTime", nothing, plain<PurchasesRefreshAction>},
    {"economics.saleHistory.update", "1.0", "salesHistory", all, plain<UpdateSaleHistoryAction>},
    {"economics.transactions.buy-inner-product", "1.0", "product giftVersion", nothing, plain<BuyInnerProductAction>},
    {"economics.transactions.confirm-transaction", "1.0", "transactionId", nothing, plain<ConfirmTransactionAction>},
    {"economics.vip.save-info", "1.0", "vipInfo", nothing, plain<SaveVipPendingAction>},
    {"economics.weekend-tournament.get-reward", "1.0", "gift giftVersion", nothing,
        plain<WeekendTournamentRewardAction>},
    {"gameEvents.piggyBank.update", "1.0", "playerPiggyEvent", all, plain<UpdatePiggyEventAction>},
    {"gameEvents.tournament-match.update", "1.0", "tournamentMatch", nothing, plain<UpdateTournamentMatchAction>},
    {"gameEvents.weekend-tournament.update", "1.0", "weekendTournament", all, plain<UpdateWeekendTournamentAction>},
    {"merge.chain-tasks.reset", "1.0", "tasksId", nothing, plain<ChainTasksResetPendingAction>},
    {"merge.chain-tasks.save", "1.0", "chainTasks overrideCompletedTasks", sameKey,
        about<ChainTasksSavePendingAction, &ChainTasksSavePendingAction::chainTasks, &PlayerChainTasks::tasksId>},
    {"merge.daily-video.save", "1.0", "dailyVideoStatus", all, plain<UpdateDailyVideoAction>},
    {"merge.dailyDeals.save", "1.0", "dailyDeals", all, plain<UpdateDailyDealsAction>},
    {"merge.energy.save", "1.0", "energyInfo", sameKey,
        about<EnergyStatusSaveAction, &EnergyStatusSaveAction::energyInfo, &PlayerEnergyInfo::tableId>},
    {"merge.energy.use-bought", "1.0", "useEnergy useUnlimitedTime energyInfo", nothing,
        plain<EnergyUseBoughtEnergyAction>},
    {"merge.experience-lock.save", "1.0", "experienceLock", nothing, plain<ExperienceLockSaveAction>},
    {"merge.experience.save", "1.0", "experienceInfo", sameKey,
        about<ExperienceSaveAction, &ExperienceSaveAction::experienceInfo, &PlayerExperience::tableId>},
    {"merge.ingredients.remove", "1.0", "ingredients", nothing, plain<IngredientRemoveAction>},
    {"merge.ingredients.save", "1.0", "ingredients", nothing, plain<IngredientSaveAction>},
    {"merge.orders.save", "1.0", "ordersInfo", sameKey,
        about<OrdersSaveAction, &OrdersSaveAction::ordersInfo, &PlayerOrders::tableId>},
    {"merge.table.daily-objectives-update", "1.0", "tableId dailyObjectivesStorage", sameKey, objectives},
    {"merge.table.know-items-rewarded-save", "1.0", "knownItemsRewarded", all, plain<MergeTableKnownItemsRewardedSave>},
    {"merge.table.know-items-save", "1.0", "knownItems", all, plain<MergeTableKnownItemsSave>},
    {"merge.table.object-delivery-remove", "2.0", "tableId objectDeliveryInfo", nothing, plain<ObjectDeliveryRemove>},
    {"merge.table.object-delivery-save", "1.0", "tableId objectDeliveryInfo", sameKey, parcel},
    {"merge.table.remove-pending-content", "1.0", "content tableId", nothing, plain<MergeTableRemovePendingContent>},
    {"merge.table.table-save", "1.0", "mergeTable", sameKey,
        about<MergeTableSaveTableAction, &MergeTableSaveTableAction::mergeTable, &PlayerMergeTable::tableId>},
    {"merge.tutorial.save", "1.0", "tutorialStatuses", all, plain<TutorialStatusSaveAction>},
    {"merge.workers.add-temporary-worker", "2.0", "tableId workerInfo", nothing, plain<AddTemporaryWorker>},
    {"merge.workers.add-worker", "2.0", "tableId workerInfo", nothing, plain<UseWorkerAction>},
    {"merge.workers.create-worker-migration", "1.0", "tableId", nothing, plain<CreateWorkerMigrationAction>},
    {"merge.workers.release-temporary-worker", "2.0", "tableId workerInfo timeElapsed", nothing,
        plain<ReleaseTemporaryWorkerAction>},
    {"merge.workers.remove-temporary-worker", "2.0", "tableId workerInfo", sameKey, expiredWorker},
    {"merge.workers.remove-worker", "2.0", "tableId workerInfo timeElapsed", nothing, plain<ReleaseWorkerAction>},
    {"merge.workers.replace-worker", "1.0", "workers", nothing, plain<ReplaceWorkerAction>},
    {"merge.workers.save-migration", "1.0", "migratedToVersion", nothing, plain<SaveMigration>},
    {"merge.workers.use-temporary-worker", "2.0", "tableId workerInfo", nothing, plain<UseTemporaryWorkerAction>},
    {"social.change-avatar", "1.0", "avatar", nothing, plain<ChangeAvatarAction>},
    {"social.change-nickname", "1.0", "nick petName", nothing, plain<ChangeNicknameAction>},
    {"social.requests.close-request", "1.0", "requestId", nothing, plain<CloseRequestPendingAction>},
};

// The action and the parcel must both agree. fresh must still hold its action, which is used
// without a check; a parcel read from JSON holds none, so it can stand only on the old side.
bool replaces(const Own<PendingActionParcel>& fresh, const Own<PendingActionParcel>& old)
{
    return fresh->action->allowReplacement() && fresh->shouldReplace(*old);
}

TEST(PendingActions, ReplaceOnlyWhatTheyMakeNeedless)
{
    std::set<std::string> ids;
    for (const Row& row : actions) {
        SCOPED_TRACE(row.id);
        ids.insert(row.id);
        const auto older = PendingActionParcel::create(row.create("a"));
        const auto newer = PendingActionParcel::create(row.create("a"));
        const auto another = PendingActionParcel::create(row.create("b"));
        EXPECT_EQ(newer->actionType, row.id);
        EXPECT_EQ(newer->apiVersion, row.version);
        EXPECT_EQ(fmt::format("{}", fmt::join(newer->data.Keys(), " ")), row.parameters);
        // This answer and the next one together tell the four rules apart: nothing gives false and
        // false, all gives true and true, sameKey true and false, otherKey false and true.
        EXPECT_EQ(replaces(newer, older), row.replaces == all || row.replaces == sameKey);
        EXPECT_EQ(replaces(another, older), row.replaces == all || row.replaces == otherKey);

        // A parcel that went through JSON has lost its action and must not be pushed out, even
        // under the rule all. It is taken while older still has the row's version, so the version
        // cannot be the cause.
        auto stored = make<PendingActionParcel>();
        stored->fromJSON(older->toJSON());
        EXPECT_FALSE(replaces(newer, stored));
        // Comes last because it changes older: a parcel of another version has to stay, again even
        // under all.
        older->apiVersion = "0.9";
        EXPECT_FALSE(replaces(newer, older));
    }
    // The set drops duplicates, so two rows with one id would lower the count.
    EXPECT_EQ(ids.size(), 56u);
}

TEST(PendingActions, FreezeTheirParametersInTheParcel)
{
    const auto action = make<AddCoinsAction>(25);
    action->actionTime = BackendTime::createFromBackendTime(1'700'000'000'000);
    const auto parcel = PendingActionParcel::create(action);
    // Changed after create, so the text below must still say 25: the parcel took its data when it
    // was made.
    action->coins = 30;
    EXPECT_EQ(action->id, parcel->id);
    const std::string text = parcel->toJSON().ToString();
    EXPECT_EQ(text,
        R"({"actionType":"economics.coins.add-coins","time":1700000000000,"apiVersion":"1.0","id":")"
            + parcel->id.toString() + R"(","data":{"coins":25}})");
    const auto stored = JSONObject(text).read<PendingActionParcel>();
    // With no action left, the parcel can print only from its stored data, and that must give the
    // same text.
    EXPECT_FALSE(stored.action);
    EXPECT_EQ(stored.toJSON().ToString(), text);
    EXPECT_TRUE(JSONObject("{}").read<PendingActionParcel>().toJSON().ToString().ends_with(R"("data":{}})"));
}

// A record that comes back from the backend is older than what still waits in the queue, or newer.
TEST(PendingActions, NeverTakeProgressBack)
{
    Player player;
    const auto chain = [](int done, int progress) {
        const auto tasks = make<PlayerChainTasks>();
        tasks->tasksId = "main-merge-move";
        const auto state = tasks->getChainState(2, true);
        state->completedTasks = done;
        state->lastProgress = progress;
        return make<ChainTasksSavePendingAction>(tasks);
    };
    const auto progress = [&] {
        // Takes front() of two lists, so an update has to be applied before this is called; first
        // does that.
        const auto state = player.mergeData->chainTasks.front()->chainStates.front();
        return std::pair(state->completedTasks, state->lastProgress);
    };
    const Own<PendingAction> first = chain(1, 5);
    first->updatePlayer(player);
    // Each case starts from what the one before left. Completed tasks count first, and progress
    // only between equals: 1 task with 3 loses to the stored 5, then 7 wins, 0 tasks with 9 lose,
    // and 2 tasks win although progress falls to 0.
    for (const auto& [done, moves, expected] :
        {std::tuple(1, 3, std::pair(1, 5)), {1, 7, {1, 7}}, {0, 9, {1, 7}}, {2, 0, {2, 0}}}) {
        const Own<PendingAction> save = chain(done, moves);
        save->updatePlayer(player);
        EXPECT_EQ(progress(), expected);
    }

    const auto pass = [&](const char* id, int points) {
        BattlePassSetStatus save(make<BattlePassStatus>());
        save.status->eventId = id;
        save.status->isActive = true;
        save.status->currentProgress = points;
        save.updatePlayer(player);
        return player.ongoingEvents->battlePassEvent->activeBattlePass->currentProgress;
    };
    EXPECT_EQ(pass("battle-pass-chest", 90), 90);
    // For the same pass the higher number stays, 90 against 70. The next line names another pass,
    // so its 0 is a new start and not a step back.
    EXPECT_EQ(pass("battle-pass-chest", 70), 90);
    EXPECT_EQ(pass("battle-pass-merge", 0), 0);
}

}
}
