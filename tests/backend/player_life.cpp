/*
 * Supplies a fixed series of steps, each of which looks at the player's present record and returns
 * one action with plausible values, and turns a record into flat text that can be compared. The
 * steps do not apply their actions. The caller has to apply each one to the same player before it
 * takes the next step, because later steps read list entries that earlier actions put there. Some
 * steps build a new record, others change the player's own and pass that on.
 */
#include "backend/player_life.h"

#include "board/model/items_list.h"
#include "board/model/merge_item.h"
#include "board/records/board_actions.h"
#include "catalogue/records/chain_tasks_actions.h"
#include "economy/records/currency_actions.h"
#include "economy/records/progress_actions.h"
#include "economy/spare/buy_inner_product_action.h"
#include "engine/core/random.h"
#include "events/records/event_actions.h"
#include "events/spare/weekend_tournament_reward_action.h"
#include "features/records/object_delivery_actions.h"
#include "features/records/workers_actions.h"
#include "kit/json_paths.h"
#include "popups/records/discoveries_actions.h"
#include "services/records/user_info_save_action.h"
#include "shop/records/shop_actions.h"
#include "social/records/social_actions.h"
#include "tutorials/records/tutorial_status_save_action.h"

namespace quarrytide {

namespace {

constexpr int64_t now = 1'700'000'000'000;

BackendTime at(int64_t milliseconds)
{
    return BackendTime::createFromBackendTime(milliseconds);
}
const MergeItem* item(int level)
{
    return ItemListBuilder::getItem("wood-chest", level);
}

using Keys = std::vector<std::string>;

// All steps return the same type.
template <class Action, class... Parameters>
Own<PendingAction> action(Parameters... parameters)
{
    // The return type is Own<PendingAction> and not Own<Action>, because a lambda turns into the
    // function pointer LifeStep only if its return type matches exactly.
    return make<Action>(std::move(parameters)...);
}

// The lambdas capture nothing, as a plain function pointer has no room for state; what a step
// needs from earlier ones it finds in the Player. A new step therefore belongs after those that
// fill the lists it reads with front() or by index.
const LifeStep life[] = {
    [](Player&) { return action<SaveMigration>(4); },
    [](Player&) { return action<ChangeAvatarAction>(5); },
    [](Player&) { return action<ChangeAvatarAction>(-5); },
    [](Player&) { return action<ChangeNicknameAction>("\u0410nn", ""); },
    [](Player&) { return action<CloseRequestPendingAction>("r"); },

    // Money
    [](Player&) { return action<AddCoinsAction>(200); },
    [](Player&) { return action<UseCoinsAction>(30); },
    [](Player&) { return action<CheatAddCoins>(2'147'483'647); },
    [](Player&) { return action<AddCrystalsAction>(20); },
    [](Player&) { return action<CheatAddCrystals>(7); },
    [](Player&) { return action<UseCrystalsAction>(1'000); },
    [](Player&) { return action<BalancesAddToBalanceAction>(3, "piggyStep"); },
    [](Player&) { return action<BalancesAddToBalanceAction>(-3, "piggyStep"); },
    [](Player&) { return action<BalancesSubtractFromBalanceAction>(1, "piggyStep"); },
    [](Player&) {
        // One action with both a price, 40 coins, and a gain, 9 crystals. The coin steps above ask
        // for 200 - 30 + 2'147'483'647, which is 170 more than a 32-bit int can hold, and the
        // crystal steps for 20 + 7 - 1'000, which is below zero.
        InnerProduct product;
        product.productId = "crystals2coins_1";
        product.coinsPrice = 40;
        product.benefit = TransactionBenefit::crystalsBenefit(9);
        return action<BuyInnerProductAction>(product);
    },

    // The board
    [](Player&) {
        const auto stored = make<PlayerMergeTable>();
        stored->tableId = "main";
        stored->revisionId = newGuid();
        MergeTable& table = *stored->table;
        table.addCell({4, 2});
        table.addCell({2, 2});
        // The cell has to be added before getCell can give it content. Only {2, 2} is filled, so
        // the saved table has an empty cell beside a full one.
        table.getCell(2, 2)->setContent(make<MergeCellContent>(item(1)));
        table.getCell(2, 2)->content()->lastItemRespawn = at(now + 5);
        // Two of the three are alike. The next step asks to remove one item of level 1, given as a
        // new object, so it has a duplicate to deal with.
        for (const int level : {0, 1, 1}) table.pendingContent.push_back(make<MergeCellContent>(item(level)));
        return action<MergeTableSaveTableAction>(stored);
    },
    [](Player&) { return action<MergeTableRemovePendingContent>(make<MergeCellContent>(item(1)), "main"); },

    // Energy, experience, fog zones, orders
    [](Player&) {
        const auto energy = make<PlayerEnergyInfo>();
        energy->tableId = "main";
        energy->energy = 79;
        energy->nextEnergyTime = at(now);
        return action<EnergyStatusSaveAction>(energy);
    },
    [](Player& player) {
        // Relies on the energy record that the step before saved. Later steps that change a
        // front() in place depend on their forerunners in the same way.
        player.mergeData->energyInfos.front()->energy = 60;
        return action<EnergyStatusSaveAction>(player.mergeData->energyInfos.front());
    },
    [](Player&) {
        TransactionBenefit gift = TransactionBenefit::energyBenefit(300, "main");
        // The gift holds coins beside the energy. The next step asks to use 250 energy, fewer than
        // the 300 given here.
        gift.coins = 10;
        return action<WeekendTournamentRewardAction>(gift);
    },
    [](Player& player) { return action<EnergyUseBoughtEnergyAction>(250, 0, player.mergeData->energyInfos.front()); },
    [](Player&) {
        const auto status = make<EnergyLotteryStatus>();
        status->tableId = "main";
        // The first letter of this member is the Cyrillic U+0441, as in the JSON key, and not a
        // Latin c. Typed with a Latin c, the name would not be found.
        status->сollectedPrizesData.resize(2);
        return action<EnergyLotterySaveAction>(std::vector{status});
    },
    [](Player&) {
        const auto experience = make<PlayerExperience>();
        experience->tableId = "main";
        experience->level = 2;
        return action<ExperienceSaveAction>(experience);
    },
    [](Player& player) {
        player.mergeData->experienceInfos.front()->experience = 15;
        return action<ExperienceSaveAction>(player.mergeData->experienceInfos.front());
    },
    [](Player& player) {
        const auto lock = MergeEntitiesExtensions::getOrCreateExperienceLock(*player.mergeData, "main");
        // The names are not in alphabetical order, and the next step appends Fog-0, so a side that
        // sorted them would end up with a different list.
        lock->unlockedLocks = {"Fog-2", "Fog-1"};
        return action<ExperienceLockSaveAction>(lock);
    },
    [](Player& player) {
        player.mergeData->experienceLocks.front()->unlockedLocks.push_back("Fog-0");
        return action<ExperienceLockSaveAction>(player.mergeData->experienceLocks.front());
    },
    [](Player&) {
        const auto orders = make<PlayerOrders>();
        orders->tableId = "main";
        orders->heroes.push_back(make<OrderObject>());
        orders->heroes.front()->heroType = HeroType::Captain;
        // The key starts with the Cyrillic letter U+0441, so the record has to carry text beyond
        // ASCII.
        orders->heroes.front()->recipeIngredients.emplace_back("\u0441ocktail:0", 2);
        return action<OrdersSaveAction>(orders);
    },
    [](Player&) { return action<IngredientSaveAction>(Ingredients{{"wheat:0", 5}, {"corn:0", 1}, {"egg:0", 2}}); },
    [](Player&) { return action<IngredientSaveAction>(Ingredients{{"wheat:0", 8}}); },
    [](Player&) { return action<IngredientRemoveAction>(Ingredients{{"corn:0", 0}, {"egg:0", 1}}); },

    // Tasks and tutorials
    [](Player& player) {
        const auto tasks = PlayerChainTasksExtensions::getOrCreateChainTasks(*player.mergeData, "main-merge-move");
        tasks->completedChains = {1};
        // Chain 1 is complete and chain 2 under way, so both kinds of state are saved. The next
        // step resets the whole set by its id.
        tasks->getChainState(2, true)->lastProgress = 4;
        return action<ChainTasksSavePendingAction>(tasks);
    },
    [](Player&) { return action<ChainTasksResetPendingAction>("main-merge-move"); },
    [](Player& player) {
        // Adds an entry without looking for an old one, so a second run on the same player adds
        // FirstLaunch again.
        const auto state = player.mergeData->tutorialStatuses->finishedTutorials.emplace_back(make<OneTutorialState>());
        state->tutorialId = "FirstLaunch";
        return action<TutorialStatusSaveAction>(player.mergeData->tutorialStatuses);
    },
    [](Player&) { return action<MergeTableKnownItemsSave>(Keys{"enegry-item:1", "a:0"}); },
    [](Player&) { return action<MergeTableKnownItemsRewardedSave>(Keys{"enegry-item:1"}); },

    // Workers
    [](Player&) { return action<CreateWorkerMigrationAction>("second"); },
    [](Player&) {
        const auto busy = make<BusyWorkerInfo>();
        busy->contentId = newGuid();
        return action<UseWorkerAction>("", busy);
    },
    [](Player&) {
        const auto added = make<TemporaryWorkerInfo>();
        added->workerId = newGuid();
        added->workerType = WorkerType::Temporary;
        added->workerAddedTime = at(now);
        added->workerDuration = 1'000;
        return action<AddTemporaryWorker>("main", added);
    },
    [](Player& player) {
        // These steps take index 1 of playerWorldWorkers to be the entry of "main", so the steps
        // that fill that list have to keep their order. contentId is set only now, when the worker
        // is put to use; the step that added him left it out.
        const auto added = player.mergeData->playerWorldWorkers[1]->temporaryWorkers.front();
        added->contentId = newGuid();
        return action<UseTemporaryWorkerAction>("main", added);
    },
    [](Player& player) {
        return action<ReleaseTemporaryWorkerAction>(
            "main", player.mergeData->playerWorldWorkers[1]->temporaryWorkers.front(), 30);
    },
    [](Player& player) {
        // Comes after the steps that use and release the worker, since they read the same front()
        // that this one asks to remove.
        return action<RemoveTemporaryWorker>("main", player.mergeData->playerWorldWorkers[1]->temporaryWorkers.front());
    },
    [](Player& player) {
        return action<ReleaseWorkerAction>("main", player.mergeData->playerWorldWorkers[1]->busyWorkers.front(), 60);
    },
    [](Player&) {
        const auto workers = make<PlayerWorkers>();
        workers->tableId = "second";
        workers->busyWorkers.push_back(make<BusyWorkerInfo>());
        return action<ReplaceWorkerAction>(workers);
    },

    // Parcels
    [](Player&) {
        return action<ObjectDeliverySave>("main", make<ObjectDeliveryInfo>(Keys{"wood-chest:1", "wood-chest:1"}));
    },
    [](Player&) { return action<ObjectDeliverySave>("main", make<ObjectDeliveryInfo>(Keys{"wood-chest:2"})); },
    [](Player& player) {
        const auto parcel =
            ObjectDeliveryInfo::copyOf(*player.mergeData->objectsDelivery.front()->objectDeliveryInfo.front());
        // The first parcel was saved with two items, so the copy is left with one. The player's
        // own entry is not touched here; the change is left to the action.
        parcel->deliveryItems.pop_back();
        return action<ObjectDeliverySave>("main", parcel);
    },
    [](Player& player) {
        return action<ObjectDeliveryRemove>(
            "main", std::vector{player.mergeData->objectsDelivery.front()->objectDeliveryInfo.front()});
    },

    // The shop and the day
    [](Player&) { return action<ConfirmTransactionAction>(newGuid()); },
    [](Player&) { return action<OnPurchaseCompletedAction>(make<PurchaseInfo>("free_chest", at(now))); },
    [](Player&) { return action<PurchasesRefreshAction>(at(now + 1)); },
    [](Player&) { return action<AdInfoSetLastViewedAction>(at(now), "skip_building_time"); },
    [](Player& player) {
        const auto history = player.ongoingEvents->salesHistory;
        history->saleHistoryInfo.push_back(make<SaleHistoryInfo>());
        history->saleHistoryInfo.front()->saleId = "sale";
        history->activeSales.push_back(make<SaleRestartInfo>());
        return action<UpdateSaleHistoryAction>(history);
    },
    [](Player& player) {
        player.ongoingEvents->dailyBonus->resetSpins();
        return action<DailyBonusSaveAction>(player.ongoingEvents->dailyBonus);
    },
    [](Player& player) {
        player.coreData->vipInfo->duration = 1'800'000;
        return action<SaveVipPendingAction>(player.coreData->vipInfo);
    },
    [](Player& player) {
        player.ongoingEvents->piggyEvent->piggyCoins = 12;
        return action<UpdatePiggyEventAction>(player.ongoingEvents->piggyEvent);
    },
    [](Player& player) {
        player.mergeData->dailyVideoStatus->currentVideoIndex = 2;
        return action<UpdateDailyVideoAction>(player.mergeData->dailyVideoStatus);
    },
    [](Player& player) {
        player.mergeData->dailyDeals->offerBought = true;
        return action<UpdateDailyDealsAction>(player.mergeData->dailyDeals);
    },
    [](Player&) {
        const auto storage = make<DailyObjectivesStorage>();
        storage->tableId = "main";
        storage->dailyObjectivesTasks.push_back(make<DailyObjectivesTaskInfo>());
        return action<DailyObjectivesUpdateAction>("main", storage);
    },
    [](Player& player) {
        player.coreData->userInfo->coinsSpent = 30;
        return action<UserInfoSaveAction>(player.coreData->userInfo);
    },

    // Events
    [](Player&) {
        const auto status = make<BattlePassStatus>();
        // The next step finishes a pass with another id, so one pass is active while a different
        // one is past.
        status->eventId = "battle-pass-chest";
        status->isActive = true;
        return action<BattlePassSetStatus>(status);
    },
    [](Player&) {
        BattlePassPastEvent finished;
        finished.pastBattlePassId = "battle-pass-merge";
        return action<BattlePassFinishEvent>(std::vector{finished});
    },
    [](Player&) {
        return action<BattlePassFlyingExpAction>(
            "main", std::vector{make<BpExperiencePiece>(3), make<BpExperiencePiece>(4)}, BpExperienceActionType::Add);
    },
    [](Player& player) {
        // The step before adds pieces of 3 and 4 points, and this one names only the first.
        // front() is taken without a check, so the two steps cannot change places.
        const auto piece = player.ongoingEvents->battlePassEvent->getOrCreateStorage("main")->experiencePieces.front();
        return action<BattlePassFlyingExpAction>("main", std::vector{piece}, BpExperienceActionType::Remove);
    },
    [](Player& player) {
        player.ongoingEvents->weekendTournament->playerEasings = {TournamentPlayerEase::EaseOut};
        return action<UpdateWeekendTournamentAction>(player.ongoingEvents->weekendTournament);
    },
    [](Player&) {
        TournamentMatch match;
        match.matchId = newGuid();
        match.playerIds = {"p1", "p2"};
        return action<UpdateTournamentMatchAction>(match);
    },
};

}

std::span<const LifeStep> playerLife()
{
    // The span points into a constant array that lives as long as the program, so callers may keep
    // it.
    return life;
}

std::map<std::string, std::string> comparable(const ApiPlayer& record)
{
    auto flat = flattened(record.toJSON());
    std::erase_if(flat, [](const auto& entry) {
        const std::string& path = entry.first;
        // A leading dot ties a suffix to a whole key: .revisionId drops that key but keeps the
        // revision of chain tasks. ElapsedSecondsTotal has no dot and so catches
        // workersElapsedSecondsTotal. The last condition is a full path, so the tableId of other
        // records stays in the comparison.
        return path.ends_with(".revisionId") || path.ends_with(".storageGuid") || path.ends_with("ElapsedSecondsTotal")
            || path == ".mergeData.playerWorkers.tableId";
    });
    return flat;
}

}
