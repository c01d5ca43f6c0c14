/*
 * Checks that ApiPlayer brings a whole backend record through reading and printing, and that
 * PlayerReader fills the gaps of a short one. playerKeys describes the record as text. fullPlayer
 * goes through it row by row, place builds each path into one JSON tree, and valueOf makes the
 * value at its end from a running number, so that most values differ and two fields that changed
 * places would show. The second test needs none of this and starts from short JSON texts.
 */
#include "backend/records/player.h"
#include "kit/json_paths.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <sstream>

namespace quarrytide {
namespace {

// Every key that the backend may send, and what stands under it. [] is a list.
constexpr const char* playerKeys = R"(
id text
previousId text
displayId text
created long
launch int
profile.nickname text
profile.photo text
profile.avatar int
profile.petName text

coreData.coins int
coreData.crystals int
coreData.balances.list[].currency text
coreData.balances.list[].amount int
coreData.migrationVersion int
coreData.transactions[].transactionId guid
coreData.transactions[].storeProductId text
coreData.transactions[].gameProductId text
coreData.transactions[].variationId text
coreData.transactions[].paymentDate long
coreData.transactions[].dollarPrice int
coreData.transactions[].sandbox bool
coreData.confirmedTransactions[] guid
coreData.userInfo.mergedItems int
coreData.userInfo.producedItems int
coreData.userInfo.speedUps int
coreData.userInfo.itemsSold int
coreData.userInfo.itemsSellUndo int
coreData.userInfo.dailyBonusSpins int
coreData.userInfo.dialogsSkipped int
coreData.userInfo.coinsSpent int
coreData.userInfo.crystalsSpent int
coreData.userInfo.coinsEarned int
coreData.userInfo.crystalsEarned int
coreData.userInfo.energySpent int
coreData.userInfo.rewardedVideosToday int
coreData.userInfo.infoButtonClicks int
coreData.userInfo.experienceOverflowLevel int
coreData.userInfo.lastLevelUp long
coreData.userInfo.lastRewardedVideo long
coreData.userInfo.experienceOverflowTime long
coreData.userInfo.todayMonetizationStatus.rvSpeedUps int
coreData.userInfo.todayMonetizationStatus.rvUnlockedBubbles int
coreData.userInfo.todayMonetizationStatus.mergesOnLastRvBubble int
coreData.userInfo.todayMonetizationStatus.lastUpdate long
coreData.subscriptions[].subscriptionId text
coreData.subscriptions[].validUntil long
coreData.vipInfo.startTime long
coreData.vipInfo.duration long
coreData.vipInfo.rvWatched bool

mergeData.tutorialStatuses.completedTutorials[].tutorialId text
mergeData.tutorialStatuses.completedTutorials[].timesCompleted int
mergeData.tutorialStatuses.completedTutorials[].recordedProgression int
mergeData.playerWorldWorkers[].tableId text
mergeData.playerWorldWorkers[].busyWorkers[].contentId guid
mergeData.playerWorldWorkers[].busyWorkers[].workerType int
mergeData.playerWorldWorkers[].temporaryWorkers[].contentId guid
mergeData.playerWorldWorkers[].temporaryWorkers[].workerId guid
mergeData.playerWorldWorkers[].temporaryWorkers[].workerAddedTime long
mergeData.playerWorldWorkers[].temporaryWorkers[].workerDuration long
mergeData.playerWorldWorkers[].temporaryWorkers[].workerType int
mergeData.playerWorldWorkers[].workersElapsedSecondsTotal long
mergeData.playerWorkers.tableId text
mergeData.playerWorkers.busyWorkers[].contentId guid
mergeData.playerWorkers.busyWorkers[].workerType int
mergeData.playerWorkers.temporaryWorkers[].contentId guid
mergeData.playerWorkers.temporaryWorkers[].workerId guid
mergeData.playerWorkers.temporaryWorkers[].workerAddedTime long
mergeData.playerWorkers.temporaryWorkers[].workerDuration long
mergeData.playerWorkers.temporaryWorkers[].workerType int
mergeData.playerWorkers.workersElapsedSecondsTotal long
mergeData.mergeTables[].id text
mergeData.mergeTables[].revisionId guid
mergeData.mergeTables[].table.cells[].coordinates.x int
mergeData.mergeTables[].table.cells[].coordinates.y int
mergeData.mergeTables[].table.cells[].blockedCellType int
mergeData.mergeTables[].table.cells[].content.item item
mergeData.mergeTables[].table.cells[].content.requiredItems[].m text
mergeData.mergeTables[].table.cells[].content.requiredItems[].a int
mergeData.mergeTables[].table.cells[].content.requiredItems[].currentAmount int
mergeData.mergeTables[].table.cells[].content.requiredItems[].sequenceId int
mergeData.mergeTables[].table.cells[].content.productionLimit int
mergeData.mergeTables[].table.cells[].content.remainingItems int
mergeData.mergeTables[].table.cells[].content.lastRespawn long
mergeData.mergeTables[].table.cells[].content.blockingLayers int
mergeData.mergeTables[].table.cells[].content.tag int
mergeData.mergeTables[].table.cells[].content.id guid
mergeData.mergeTables[].table.pendingContent[].item item
mergeData.mergeTables[].table.pendingContent[].id guid
mergeData.mergeTables[].table.mergesSinceLastBubble int
mergeData.energyInfos[].tableId text
mergeData.energyInfos[].revisionId guid
mergeData.energyInfos[].energy int
mergeData.energyInfos[].nextEnergyTime long
mergeData.energyInfos[].energyRefillStep int
mergeData.energyInfos[].energyVideoRefillStep int
mergeData.energyInfos[].lastRefillTime long
mergeData.energyInfos[].nextEnergyForVideoTime long
mergeData.energyInfos[].unlimitedEnergyStart long
mergeData.energyInfos[].unlimitedEnergyDuration long
mergeData.energyInfos[].boughtEnergy int
mergeData.energyInfos[].boughtEnergyTime long
mergeData.experienceInfos[].tableId text
mergeData.experienceInfos[].level int
mergeData.experienceInfos[].experience int
mergeData.ordersInfos[].tableId text
mergeData.ordersInfos[].recipeRefreshedTimes int
mergeData.ordersInfos[].heroes[].objectId guid
mergeData.ordersInfos[].heroes[].recipeId int
mergeData.ordersInfos[].heroes[].factoryLevel int
mergeData.ordersInfos[].heroes[].factoryExperience int
mergeData.ordersInfos[].heroes[].orderType int
mergeData.ordersInfos[].heroes[].factoryType int
mergeData.ordersInfos[].heroes[].heroType int
mergeData.ordersInfos[].heroes[].recipeIngredients[].m text
mergeData.ordersInfos[].heroes[].recipeIngredients[].a int
mergeData.ordersInfos[].factories[].objectId guid
mergeData.ordersInfos[].factories[].recipeId int
mergeData.ordersInfos[].factories[].factoryLevel int
mergeData.ordersInfos[].factories[].factoryExperience int
mergeData.ordersInfos[].factories[].orderType int
mergeData.ordersInfos[].factories[].factoryType int
mergeData.ordersInfos[].factories[].heroType int
mergeData.ordersInfos[].factories[].recipeIngredients[].m text
mergeData.ordersInfos[].factories[].recipeIngredients[].a int
mergeData.ordersInfos[].animalFactories[].objectId guid
mergeData.ordersInfos[].animalFactories[].factoryLevel int
mergeData.ordersInfos[].animalFactories[].factoryExperience int
mergeData.ingredients[].m text
mergeData.ingredients[].a int
mergeData.chainTasks[].tasksId text
mergeData.chainTasks[].completedChains[] int
mergeData.chainTasks[].chainStates[].chainId int
mergeData.chainTasks[].chainStates[].completedTasks int
mergeData.chainTasks[].chainStates[].unlockedTasks int
mergeData.chainTasks[].chainStates[].lastProgress int
mergeData.chainTasks[].revision guid
mergeData.experienceLocks[].groupId text
mergeData.experienceLocks[].unlockedLocks[] text
mergeData.adsInfoStorage.list[].adProductId text
mergeData.adsInfoStorage.list[].backendTime long
mergeData.purchasesHistoryStorage.lastPurchasesRefresh long
mergeData.purchasesHistoryStorage.purchasesInfos[].itemId text
mergeData.purchasesHistoryStorage.purchasesInfos[].timesBought int
mergeData.purchasesHistoryStorage.purchasesInfos[].lastBoughtTime long
mergeData.discoveriesInfoStorage.knownMergeItems[] text
mergeData.discoveriesInfoStorage.knownMergeItemsRewarded[] text
mergeData.dailyVideoStatus.currentVideoIndex int
mergeData.dailyVideoStatus.lastVideoResetTime long
mergeData.objectsDelivery[].tableId text
mergeData.objectsDelivery[].objectDeliveryInfo[].objectId guid
mergeData.objectsDelivery[].objectDeliveryInfo[].deliveryItems[] text
mergeData.objectsDelivery[].objectDeliveryInfo[].waitingItems[] text
mergeData.dailyObjectivesStorage[].storageGuid guid
mergeData.dailyObjectivesStorage[].tableId text
mergeData.dailyObjectivesStorage[].level int
mergeData.dailyObjectivesStorage[].timeToRefresh long
mergeData.dailyObjectivesStorage[].dailyObjectivesTasks[].taskId text
mergeData.dailyObjectivesStorage[].dailyObjectivesTasks[].actionCompleted int
mergeData.dailyObjectivesStorage[].dailyObjectivesTasks[].isTaskCompleted bool
mergeData.dailyObjectivesStorage[].dailyObjectivesTasks[].isRewardClaimed bool
mergeData.dailyObjectivesStorage[].dailyObjectivesTasks[].actionType int
mergeData.dailyDeals.savedTimeForDailyDeal long
mergeData.dailyDeals.currentDailyDealsDay int
mergeData.dailyDeals.totalSpendsForToday int
mergeData.dailyDeals.offerBought bool

ongoingEvents.playerPiggyEvent.piggyStart long
ongoingEvents.playerPiggyEvent.piggyBuyout long
ongoingEvents.playerPiggyEvent.piggyCoins int
ongoingEvents.playerPiggyEvent.isSpecialOfferBasic bool
ongoingEvents.playerPiggyEvent.isSpecialOfferSpecial bool
ongoingEvents.playerPiggyEvent.piggySmallRewardStatuses[] int
ongoingEvents.playerPiggyEvent.isLastChanceShowed bool
ongoingEvents.lotteryStatuses[].eventStartDate long
ongoingEvents.lotteryStatuses[].lastRewardCollectTime long
ongoingEvents.lotteryStatuses[].{U+0441}ollectedPrizesData[].id int
ongoingEvents.lotteryStatuses[].{U+0441}ollectedPrizesData[].rewardAmount int
ongoingEvents.lotteryStatuses[].tableId text
ongoingEvents.lotteryStatus.eventStartDate long
ongoingEvents.lotteryStatus.lastRewardCollectTime long
ongoingEvents.lotteryStatus.{U+0441}ollectedPrizesData[].id int
ongoingEvents.lotteryStatus.{U+0441}ollectedPrizesData[].rewardAmount int
ongoingEvents.lotteryStatus.tableId text
ongoingEvents.dailyBonus.lastDailyBonus long
ongoingEvents.dailyBonus.crystalsSpins int
ongoingEvents.dailyBonus.videoSpins int
ongoingEvents.dailyBonus.freeSpins int
ongoingEvents.dailyBonus.lastPrizeSector int
ongoingEvents.salesHistory.saleHistoryInfo[].saleId text
ongoingEvents.salesHistory.saleHistoryInfo[].timeSaleFinished long
ongoingEvents.salesHistory.saleHistoryInfo[].hasSaleBought bool
ongoingEvents.salesHistory.saleHistoryInfo[].customParameters.whatever int
ongoingEvents.salesHistory.activeSales[].saleId text
ongoingEvents.salesHistory.activeSales[].tableId text
ongoingEvents.salesHistory.activeSales[].endTime long
ongoingEvents.salesHistory.activeSales[].productId text
ongoingEvents.salesHistory.activeSales[].childProductId text
ongoingEvents.tournamentMatches[].tournamentId text
ongoingEvents.tournamentMatches[].matchId guid
ongoingEvents.tournamentMatches[].playerIds[] text
ongoingEvents.weekendTournament.id guid
ongoingEvents.weekendTournament.isMatchingDone bool
ongoingEvents.weekendTournament.startTime long
ongoingEvents.weekendTournament.lastLeaderboardUpdate long
ongoingEvents.weekendTournament.isFinished bool
ongoingEvents.weekendTournament.playerEasings[] int
ongoingEvents.weekendTournament.mergePoints int
ongoingEvents.weekendTournament.lastMergeActionTime long
ongoingEvents.weekendTournament.isAdditionalTimeAdded bool
ongoingEvents.battlePassEvent.finishedEvents[].pastBattlePassId text
ongoingEvents.battlePassEvent.finishedEvents[].finishedTime long
ongoingEvents.battlePassEvent.experienceOnTable[].tableId text
ongoingEvents.battlePassEvent.experienceOnTable[].experiencePieces[].objectId guid
ongoingEvents.battlePassEvent.experienceOnTable[].experiencePieces[].points int
ongoingEvents.battlePassEvent.activeBattlePass.eventId text
ongoingEvents.battlePassEvent.activeBattlePass.isActive bool
ongoingEvents.battlePassEvent.activeBattlePass.startTime long
ongoingEvents.battlePassEvent.activeBattlePass.isRoyalPassBought bool
ongoingEvents.battlePassEvent.activeBattlePass.prizesGot[] int
ongoingEvents.battlePassEvent.activeBattlePass.prizesGotGold[] int
ongoingEvents.battlePassEvent.activeBattlePass.currentProgress int
ongoingEvents.battlePassEvent.activeBattlePass.grandPrizeTaken int
ongoingEvents.battlePassEvent.activeBattlePass.dailyPrizeTakenTime long
ongoingEvents.battlePassEvent.activeBattlePass.lastSeenProgress int
ongoingEvents.battlePassEvent.activeBattlePass.lastAdditionalReward int
)";

// A value that no other field has; whole numbers of 64 bits lie where doubles would lose digits.
JSONType valueOf(const std::string& kind, int number)
{
    // The offset of 1000 keeps the value away from 0, so a field that fell back to 0 shows. launch
    // is the fifth value made, so it gets 1005.
    if (kind == "int") return 1000 + number;
    // Between 2^60 and 2^61 doubles lie 256 apart. created, the fourth value, is 2^60 + 4 and
    // would come back as 2^60 if it went through a double.
    if (kind == "long") return (int64_t{1} << 60) + number;
    // A bool cannot be unique; true only shows that the field was not lost or left at false.
    if (kind == "bool") return true;
    // The number fills the first eight hex digits, so 26 gives 0000001a. The 4 and the 8 further
    // on are the version and variant marks of a random UUID.
    if (kind == "guid") return fmt::format("{:08x}-0000-4000-8000-000000000000", number);
    // Items are not unique either: odd numbers give the first key and even ones the second, so two
    // items made in a row differ.
    if (kind == "item") return number % 2 ? "wood-chest:0" : "wood-chest:1";
    // A letter outside ASCII and a pair of quotes put encoding and escaping to the test. A kind
    // misspelled in playerKeys also ends up here and is sent as text.
    return fmt::format("\u0441 text \"{}\"", number);
}

// Puts a value under a path. Every list gets two elements.
void place(JSONObject object, std::string_view path, const std::string& kind, int& number);

// Goes on below a value that is already in the tree. What is left of a path starts with a dot,
// both after an object's key and after []. A list straight inside a list is not covered, since its
// [] would be read as an empty key.
void place(const JSONType& parent, std::string_view rest, const std::string& kind, int& number)
{
    if (rest.starts_with('.')) rest.remove_prefix(1);
    place(parent.toObject(), rest, kind, number);
}

// Handles one key per call: coreData.balances.list[].amount leads to coreData, then balances, then
// list, then amount in both elements. The object comes by value, yet what is set here has to show
// in the caller's tree, so the copy must refer to the same data.
void place(JSONObject object, std::string_view path, const std::string& kind, int& number)
{
    const size_t end = path.find_first_of(".[");
    const std::string key(path.substr(0, end));
    // substr throws when it starts beyond the end, as npos does, so a path without a separator
    // needs its own case.
    const std::string_view rest = end == path.npos ? "" : path.substr(end);
    if (rest.starts_with("[]")) {
        // Several rows can lead through one list. Creating it again would throw away what earlier
        // rows put there.
        if (!object.hasKey(key)) object.set(key, JSONArray());
        JSONArray list = object.getArray(key);
        const std::string_view inner = rest.substr(2);
        // The first row for balances.list adds two empty objects and puts a currency in each; the
        // row for amount finds both and only fills them. For confirmedTransactions, where nothing
        // follows [], the values themselves are added. Lists within lists multiply: coordinates.x
        // lies under two of them and gets 2 * 2 = 4 values.
        for (int i = 0; i < 2; ++i) {
            if (list.Count() <= i) list.Add(inner.empty() ? valueOf(kind, ++number) : JSONType::createEmptyObject());
            if (!inner.empty()) place(list.root()[i], inner, kind, number);
        }
    } else if (rest.empty()) {
        object.set(key, valueOf(kind, ++number));
    } else {
        // coreData is created by its first row and must be kept for the next ones, or only the
        // last of its keys would be left.
        if (!object.hasKey(key)) object.set(key, JSONObject());
        // The key is in the object by now, so the result of find can be used without a check.
        place(*object.find(key), rest, kind, number);
    }
}

JSONObject fullPlayer()
{
    JSONObject json;
    // Reading word by word skips the blank lines between groups. Each row needs exactly two words:
    // if a kind were missing, the next path would be taken for it and the rows after it would
    // shift.
    std::istringstream rows(playerKeys);
    std::string path, kind;
    // Counts values and not rows, since a row with a list makes several.
    int number = 0;
    while (rows >> path >> kind) {
        if (const size_t letter = path.find("{U+0441}"); letter != path.npos) path.replace(letter, 8, "\u0441");
        place(json, path, kind, number);
    }
    return json;
}

TEST(PlayerRecord, KeepsEveryFieldUnderItsKey)
{
    const JSONObject sent = fullPlayer();
    const std::string text = sent.ToString();
    // Reads from text and not from the tree that was just built, so the parser is tested along
    // with the keys.
    const auto player = JSONObject(text).read<ApiPlayer>();
    // Compared as flat paths and values, so the order of keys does not matter here. A field that
    // ApiPlayer loses or prints under another key shows up as a difference. A new key is covered
    // only once it has a row in playerKeys.
    EXPECT_THAT(differences(flattened(player.toJSON()), flattened(sent)), testing::IsEmpty());
    const std::string printed = player.toJSON().ToString();
    EXPECT_THAT(printed, testing::HasSubstr(R"("\u0441ollectedPrizesData")"));
    // A second round must give the same text, which also holds the order of the keys steady.
    EXPECT_EQ(JSONObject(printed).read<ApiPlayer>().toJSON().ToString(), printed);
}

// The least that a backend sends for a new player.
TEST(PlayerRecord, FillsWhatIsMissing)
{
    // The sections are there but nearly empty. Inside them a missing key gives 0, false, an unset
    // time or an empty list, as the checks below show.
    const JSONObject json(R"({"id":"0123","profile":{},"coreData":{"coins":100},"mergeData":{},
        "ongoingEvents":{"dailyBonus":{},"playerPiggyEvent":{},"battlePassEvent":{"activeBattlePass":{}}}})");
    const Own<Player> player = PlayerReader::readPlayerFromResponse(json.read<ApiPlayer>());
    EXPECT_EQ(player->profile.avatar, 0);
    // coreData has no balances here, yet the object exists and answers 0 for a currency that it
    // does not list.
    EXPECT_EQ(player->coreData->balances->getBalance("piggyStep"), 0);
    EXPECT_TRUE(player->mergeData->mergeTables.empty());
    EXPECT_FALSE(player->ongoingEvents->dailyBonus->lastDailyBonus.isTimeSet());
    EXPECT_FALSE(player->ongoingEvents->piggyEvent->isSpecialOfferBasic);
    EXPECT_EQ(player->ongoingEvents->battlePassEvent->activeBattlePass->lastAdditionalReward, 0);

    const Own<Player> bare = PlayerReader::readPlayerFromResponse(JSONObject("{}").read<ApiPlayer>());
    // With no section at all the record keeps its own starting values, which differ from those of
    // an empty section: avatar is 1 here and 0 above, and isSpecialOfferBasic is true here and
    // false above.
    EXPECT_EQ(bare->profile.avatar, 1);
    // Only the day is compared, since the clock moves on between the reading of the record and
    // Now().
    EXPECT_TRUE(BackendTime::isSameDeviceDay(bare->ongoingEvents->dailyBonus->lastDailyBonus, BackendTime::Now()));
    EXPECT_TRUE(bare->ongoingEvents->piggyEvent->isSpecialOfferBasic);
    // The active pass has no starting values to fall back on: without a section there is no pass.
    EXPECT_FALSE(bare->ongoingEvents->battlePassEvent->activeBattlePass);
}

}
}
