#include "backend/player_life.h"

#include "board/model/merge_item.h"
#include "board/records/board_actions.h"
#include "catalogue/items_list.h"
#include "catalogue/records/chain_tasks_actions.h"
#include "economy/records/currency_actions.h"
#include "economy/records/progress_actions.h"
#include "engine/core/random.h"
#include "events/records/event_actions.h"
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

template <class Action, class Fill>
Own<PendingAction> action(const Fill& fill)
{
    const auto made = make<Action>();
    fill(*made);
    return made;
}
template <class Action, class Record>
Own<PendingAction> save(Own<Record> Action::* field, const Own<Record>& record)
{
    return action<Action>([&](Action& made) { made.*field = record; });
}
template <class Action>
Own<PendingAction> worker(const std::string& table, const auto& workerInfo, int64_t seconds = 0)
{
    return action<Action>([&](Action& made) {
        made.tableId = table;
        made.workerInfo = workerInfo;
        if constexpr (requires { made.timeElapsed; }) made.timeElapsed = seconds;
    });
}

const LifeStep life[] = {
    [](Player&) { return action<SaveMigration>([](auto& a) { a.migratedToVersion = 4; }); },
    [](Player&) { return action<ChangeAvatarAction>([](auto& a) { a.avatar = 5; }); },
    [](Player&) { return action<ChangeAvatarAction>([](auto& a) { a.avatar = -5; }); },
    [](Player&) { return action<ChangeNicknameAction>([](auto& a) { a.nickname = "\u0410nn"; }); },
    [](Player&) { return action<CloseRequestPendingAction>([](auto& a) { a.requestId = "r"; }); },

    // Money
    [](Player&) { return action<AddCoinsAction>([](auto& a) { a.coins = 200; }); },
    [](Player&) { return action<UseCoinsAction>([](auto& a) { a.coins = 30; }); },
    [](Player&) { return action<CheatAddCoins>([](auto& a) { a.cheatedCoins = 2'147'483'647; }); },
    [](Player&) { return action<AddCrystalsAction>([](auto& a) { a.crystals = 20; }); },
    [](Player&) { return action<CheatAddCrystals>([](auto& a) { a.cheatedCrystals = 7; }); },
    [](Player&) { return action<UseCrystalsAction>([](auto& a) { a.crystals = 1'000; }); },
    [](Player&) {
        return action<BalancesAddToBalanceAction>([](auto& a) {
            a.currency = "piggyStep";
            a.amount = 3;
        });
    },
    [](Player&) {
        return action<BalancesAddToBalanceAction>([](auto& a) {
            a.currency = "piggyStep";
            a.amount = -3;
        });
    },
    [](Player&) {
        return action<BalancesSubtractFromBalanceAction>([](auto& a) {
            a.currency = "piggyStep";
            a.amount = 1;
        });
    },
    [](Player&) {
        return action<BuyInnerProductAction>([](auto& a) {
            a.product.productId = "crystals2coins_1";
            a.product.coinsPrice = 40;
            a.product.benefit = TransactionBenefit::crystalsBenefit(9);
        });
    },

    // The board
    [](Player&) {
        return action<MergeTableSaveTableAction>([](auto& a) {
            a.mergeTable = make<PlayerMergeTable>();
            a.mergeTable->tableId = "main";
            a.mergeTable->revisionId = newGuid();
            MergeTable& table = *a.mergeTable->table;
            table.addCell({4, 2});
            table.addCell({2, 2});
            table.getCell(2, 2)->setContent(make<MergeCellContent>(item(1)));
            table.getCell(2, 2)->content()->lastItemRespawn = at(now + 5);
            for (const int level : {0, 1, 1}) table.pendingContent.push_back(make<MergeCellContent>(item(level)));
        });
    },
    [](Player&) {
        return action<MergeTableRemovePendingContent>([](auto& a) {
            a.content = make<MergeCellContent>(item(1));
            a.tableId = "main";
        });
    },

    // Energy, experience, fog zones, orders
    [](Player&) {
        const auto energy = make<PlayerEnergyInfo>();
        energy->tableId = "main";
        energy->energy = 79;
        energy->nextEnergyTime = at(now);
        return save(&EnergyStatusSaveAction::energyInfo, energy);
    },
    [](Player& player) {
        player.mergeData->energyInfos.front()->energy = 60;
        return save(&EnergyStatusSaveAction::energyInfo, player.mergeData->energyInfos.front());
    },
    [](Player&) {
        return action<WeekendTournamentRewardAction>([](auto& a) {
            a.gift = TransactionBenefit::energyBenefit(300, "main");
            a.gift.coins = 10;
        });
    },
    [](Player& player) {
        return action<EnergyUseBoughtEnergyAction>([&](auto& a) {
            a.useEnergy = 250;
            a.energyInfo = player.mergeData->energyInfos.front();
        });
    },
    [](Player&) {
        return action<EnergyLotterySaveAction>([](auto& a) {
            a.lotteryStatuses = {make<EnergyLotteryStatus>()};
            a.lotteryStatuses.front()->tableId = "main";
            a.lotteryStatuses.front()->сollectedPrizesData.resize(2);
        });
    },
    [](Player&) {
        const auto experience = make<PlayerExperience>();
        experience->tableId = "main";
        experience->level = 2;
        return save(&ExperienceSaveAction::experienceInfo, experience);
    },
    [](Player& player) {
        player.mergeData->experienceInfos.front()->experience = 15;
        return save(&ExperienceSaveAction::experienceInfo, player.mergeData->experienceInfos.front());
    },
    [](Player& player) {
        const auto lock = MergeEntitiesExtensions::getOrCreateExperienceLock(*player.mergeData, "main");
        lock->unlockedLocks = {"Fog-2", "Fog-1"};
        return save(&ExperienceLockSaveAction::experienceLock, lock);
    },
    [](Player& player) {
        player.mergeData->experienceLocks.front()->unlockedLocks.push_back("Fog-0");
        return save(&ExperienceLockSaveAction::experienceLock, player.mergeData->experienceLocks.front());
    },
    [](Player&) {
        const auto orders = make<PlayerOrders>();
        orders->tableId = "main";
        orders->heroes.push_back(make<OrderObject>());
        orders->heroes.front()->heroType = HeroType::Captain;
        orders->heroes.front()->recipeIngredients.emplace_back("\u0441ocktail:0", 2);
        return save(&OrdersSaveAction::ordersInfo, orders);
    },
    [](Player&) {
        return action<IngredientSaveAction>(
            [](auto& a) { a.ingredients = {{"wheat:0", 5}, {"corn:0", 1}, {"egg:0", 2}}; });
    },
    [](Player&) { return action<IngredientSaveAction>([](auto& a) { a.ingredients = {{"wheat:0", 8}}; }); },
    [](Player&) {
        return action<IngredientRemoveAction>([](auto& a) { a.ingredients = {{"corn:0", 0}, {"egg:0", 1}}; });
    },

    // Tasks and tutorials
    [](Player& player) {
        const auto tasks = PlayerChainTasksExtensions::getOrCreateChainTasks(*player.mergeData, "main-merge-move");
        tasks->completedChains = {1};
        tasks->getChainState(2, true)->lastProgress = 4;
        return save(&ChainTasksSavePendingAction::chainTasks, tasks);
    },
    [](Player&) { return action<ChainTasksResetPendingAction>([](auto& a) { a.tasksId = "main-merge-move"; }); },
    [](Player& player) {
        const auto state = player.mergeData->tutorialStatuses->finishedTutorials.emplace_back(make<OneTutorialState>());
        state->tutorialId = "FirstLaunch";
        return save(&TutorialStatusSaveAction::tutorialStatuses, player.mergeData->tutorialStatuses);
    },
    [](Player&) { return action<MergeTableKnownItemsSave>([](auto& a) { a.knownItems = {"enegry-item:1", "a:0"}; }); },
    [](Player&) {
        return action<MergeTableKnownItemsRewardedSave>([](auto& a) { a.knownItemsRewarded = {"enegry-item:1"}; });
    },

    // Workers
    [](Player&) { return action<CreateWorkerMigrationAction>([](auto& a) { a.tableId = "second"; }); },
    [](Player&) {
        const auto busy = make<BusyWorkerInfo>();
        busy->contentId = newGuid();
        return worker<UseWorkerAction>("", busy);
    },
    [](Player&) {
        const auto added = make<TemporaryWorkerInfo>();
        added->workerId = newGuid();
        added->workerType = WorkerType::Temporary;
        added->workerAddedTime = at(now);
        added->workerDuration = 1'000;
        return worker<AddTemporaryWorker>("main", added);
    },
    [](Player& player) {
        const auto added = player.mergeData->playerWorldWorkers[1]->temporaryWorkers.front();
        added->contentId = newGuid();
        return worker<UseTemporaryWorkerAction>("main", added);
    },
    [](Player& player) {
        return worker<ReleaseTemporaryWorkerAction>(
            "main", player.mergeData->playerWorldWorkers[1]->temporaryWorkers.front(), 30);
    },
    [](Player& player) {
        return worker<RemoveTemporaryWorker>("main", player.mergeData->playerWorldWorkers[1]->temporaryWorkers.front());
    },
    [](Player& player) {
        return worker<ReleaseWorkerAction>("main", player.mergeData->playerWorldWorkers[1]->busyWorkers.front(), 60);
    },
    [](Player&) {
        const auto workers = make<PlayerWorkers>();
        workers->tableId = "second";
        workers->busyWorkers.push_back(make<BusyWorkerInfo>());
        return save(&ReplaceWorkerAction::workers, workers);
    },

    // Parcels
    [](Player&) {
        return action<ObjectDeliverySave>([](auto& a) {
            a.tableId = "main";
            a.objectDeliveryInfo = make<ObjectDeliveryInfo>(std::vector<std::string>{"wood-chest:1", "wood-chest:1"});
        });
    },
    [](Player&) {
        return action<ObjectDeliverySave>([](auto& a) {
            a.tableId = "main";
            a.objectDeliveryInfo = make<ObjectDeliveryInfo>(std::vector<std::string>{"wood-chest:2"});
        });
    },
    [](Player& player) {
        return action<ObjectDeliverySave>([&](auto& a) {
            a.tableId = "main";
            a.objectDeliveryInfo =
                ObjectDeliveryInfo::copyOf(*player.mergeData->objectsDelivery.front()->objectDeliveryInfo.front());
            a.objectDeliveryInfo->deliveryItems.pop_back();
        });
    },
    [](Player& player) {
        return action<ObjectDeliveryRemove>([&](auto& a) {
            a.tableId = "main";
            a.objectDeliveryInfo = {player.mergeData->objectsDelivery.front()->objectDeliveryInfo.front()};
        });
    },

    // The shop and the day
    [](Player&) { return action<ConfirmTransactionAction>([](auto& a) { a.transactionId = newGuid(); }); },
    [](Player&) { return save(&OnPurchaseCompletedAction::offerInfo, make<PurchaseInfo>("free_chest", at(now))); },
    [](Player&) { return action<PurchasesRefreshAction>([](auto& a) { a.refreshTime = at(now + 1); }); },
    [](Player&) {
        return action<AdInfoSetLastViewedAction>([](auto& a) {
            a.adProductId = "skip_building_time";
            a.backendTime = at(now);
        });
    },
    [](Player& player) {
        const auto history = player.ongoingEvents->salesHistory;
        history->saleHistoryInfo.push_back(make<SaleHistoryInfo>());
        history->saleHistoryInfo.front()->saleId = "sale";
        history->activeSales.push_back(make<SaleRestartInfo>());
        return save(&UpdateSaleHistoryAction::salesHistory, history);
    },
    [](Player& player) {
        player.ongoingEvents->dailyBonus->resetSpins();
        return save(&DailyBonusSaveAction::state, player.ongoingEvents->dailyBonus);
    },
    [](Player& player) {
        player.coreData->vipInfo->duration = 1'800'000;
        return save(&SaveVipPendingAction::vipInfo, player.coreData->vipInfo);
    },
    [](Player& player) {
        player.ongoingEvents->piggyEvent->piggyCoins = 12;
        return save(&UpdatePiggyEventAction::playerPiggyEvent, player.ongoingEvents->piggyEvent);
    },
    [](Player& player) {
        player.mergeData->dailyVideoStatus->currentVideoIndex = 2;
        return save(&UpdateDailyVideoAction::dailyVideoStatus, player.mergeData->dailyVideoStatus);
    },
    [](Player& player) {
        player.mergeData->dailyDeals->offerBought = true;
        return save(&UpdateDailyDealsAction::dailyDeals, player.mergeData->dailyDeals);
    },
    [](Player&) {
        return action<DailyObjectivesUpdateAction>([](auto& a) {
            a.tableId = a.dailyObjectivesStorage->tableId = "main";
            a.dailyObjectivesStorage->dailyObjectivesTasks.push_back(make<DailyObjectivesTaskInfo>());
        });
    },
    [](Player& player) {
        player.coreData->userInfo->coinsSpent = 30;
        return save(&UserInfoSaveAction::userInfo, player.coreData->userInfo);
    },

    // Events
    [](Player&) {
        const auto status = make<BattlePassStatus>();
        status->eventId = "battle-pass-chest";
        status->isActive = true;
        return save(&BattlePassSetStatus::status, status);
    },
    [](Player&) {
        return action<BattlePassFinishEvent>([](auto& a) {
            a.finishedEvents.resize(1);
            a.finishedEvents.front().pastBattlePassId = "battle-pass-merge";
        });
    },
    [](Player&) {
        return action<BattlePassFlyingExpAction>([](auto& a) {
            a.tableId = "main";
            a.expPieces = {make<BpExperiencePiece>(3), make<BpExperiencePiece>(4)};
        });
    },
    [](Player& player) {
        return action<BattlePassFlyingExpAction>([&](auto& a) {
            a.tableId = "main";
            a.expPieces = {player.ongoingEvents->battlePassEvent->getOrCreateStorage("main")->experiencePieces.front()};
            a.type = BpExperienceActionType::Remove;
        });
    },
    [](Player& player) {
        player.ongoingEvents->weekendTournament->playerEasings = {TournamentPlayerEase::EaseOut};
        return save(&UpdateWeekendTournamentAction::weekendTournament, player.ongoingEvents->weekendTournament);
    },
    [](Player&) {
        return action<UpdateTournamentMatchAction>([](auto& a) {
            a.tournamentMatch.matchId = newGuid();
            a.tournamentMatch.playerIds = {"p1", "p2"};
        });
    },
};

}

std::span<const LifeStep> playerLife()
{
    return life;
}

std::map<std::string, std::string> comparable(const ApiPlayer& record)
{
    auto flat = flattened(record.toJSON());
    std::erase_if(flat, [](const auto& entry) {
        const std::string& path = entry.first;
        return path.ends_with(".revisionId") || path.ends_with(".storageGuid") || path.ends_with("ElapsedSecondsTotal")
            || path == ".mergeData.playerWorkers.tableId";
    });
    return flat;
}

}
