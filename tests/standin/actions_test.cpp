/*
 * Sends game actions to a backend that runs inside the test and checks what becomes of the
 * player's record. In a table, a row names an action, its data, the place it touches and that
 * place before and after. One test turns each row into a stored record, sends the action through a
 * Phone, and compares the same place in the reply. The other two cover what a row can't express:
 * requests that arrive out of order, and requests between two players. The first two tests also
 * read the backend's event counts, which tell whether an action was applied or passed over.
 */
#include "phone.h"

namespace quarrytide {

// What each action makes of a record. "place" is the part of the record that is given before and expected after.
struct ActionCase {
    // Not unique: an action with several outcomes has several rows. battle-pass.set-status has
    // two. When the event is the same, a report of progress 3 leaves the stored 5 alone; when the
    // event changes from a to b, the new status replaces the old one, even though its progress is
    // 0.
    const char* type;
    // JSON text in a raw string, so the escape of U+0441 reaches the parser undecoded. The rows
    // that use it expect the letter itself, a Cyrillic one that looks like a Latin c; a plain c
    // typed in its place would make another key. Some rows carry amounts at the edge: 2147483647
    // coins on top of 100 stop at 2147483647 instead of wrapping round, 80 crystals taken from 50
    // leave 0, and an added amount of -5 changes nothing.
    const char* data;
    // Keys from the root of the record, joined by dots. Only this part is compared, so it has to
    // be wide enough for what the action changes. buy-inner-product uses the whole of coreData,
    // because 40 crystals go (50 to 10) while 435 coins come (1 to 436). create-worker-migration
    // needs mergeData, since it both gives the old playerWorkers a tableId and adds a
    // playerWorldWorkers entry.
    const char* place;
    // JSON that replaces what a new player has at the place, not a change on top of it. With an
    // empty list the row shows that the action makes its own entry, as merge.energy.save does.
    // Entries beside the action's own, such as the table named second, show that it leaves them
    // alone.
    const char* before;
    // JSON expected at the place. Where stored and sent state are joined, the revision is written
    // as new in angle brackets; where the sent state is taken whole, it is the sent one, r. The
    // longest chain-tasks row shows a join: completed chains 1 and 3 are united, chain 2 keeps its
    // stored progress 5 against a sent 0, chain 3 loses its state because it is completed now,
    // chain 4 takes the sent state with 2 completed tasks over 1, although its progress falls from
    // 9 to 1, and chain 5 is added.
    const char* after;
    // As the last member with a default, it can be left out of a row. It goes with the action, not
    // with the record: object-delivery-remove is sent as 2.0 and object-delivery-save as 1.0, and
    // both work on the same objectsDelivery list.
    const char* version = "1.0";
};

// clang-format off
static const ActionCase actionCases[] = {
    {"analytics.user-info.save", R"({"userInfo":{"mergedItems":7}})", "coreData.userInfo", R"({"speedUps":1})", R"({"mergedItems":7})"},
    {"battle-pass.finish-event", R"({"finishedEvents":[{"pastBattlePassId":"a","finishedTime":5}]})", "ongoingEvents.battlePassEvent.finishedEvents", "[]", R"([{"pastBattlePassId":"a","finishedTime":5}])"},
    {"battle-pass.flying-exp-action", R"({"tableId":"main","expPieces":[{"objectId":"b","points":2}],"type":0})", "ongoingEvents.battlePassEvent.experienceOnTable",
        R"([{"tableId":"main","experiencePieces":[{"objectId":"a","points":1}]}])", R"([{"tableId":"main","experiencePieces":[{"objectId":"a","points":1},{"objectId":"b","points":2}]}])"},
    {"battle-pass.flying-exp-action", R"({"tableId":"main","expPieces":[{"objectId":"a","points":1}],"type":1})", "ongoingEvents.battlePassEvent.experienceOnTable",
        R"([{"tableId":"main","experiencePieces":[{"objectId":"a","points":1},{"objectId":"b","points":2}]}])", R"([{"tableId":"main","experiencePieces":[{"objectId":"b","points":2}]}])"},
    {"battle-pass.set-status", R"({"status":{"eventId":"a","isActive":true,"startTime":9,"currentProgress":3}})", "ongoingEvents.battlePassEvent.activeBattlePass",
        R"({"eventId":"a","isActive":true,"startTime":9,"currentProgress":5})", R"({"eventId":"a","isActive":true,"startTime":9,"currentProgress":5})"},
    {"battle-pass.set-status", R"({"status":{"eventId":"b","isActive":true,"startTime":9,"currentProgress":0}})", "ongoingEvents.battlePassEvent.activeBattlePass",
        R"({"eventId":"a","isActive":true,"startTime":9,"currentProgress":5})", R"({"eventId":"b","isActive":true,"startTime":9,"currentProgress":0})"},
    {"economics.ads-info.set-time", R"({"backendTime":1700000000001,"adProductId":"a"})", "mergeData.adsInfoStorage.list",
        R"([{"adProductId":"a","backendTime":1},{"adProductId":"b","backendTime":2}])", R"([{"adProductId":"a","backendTime":1700000000001},{"adProductId":"b","backendTime":2}])"},
    {"economics.balances.add", R"({"amount":5,"currency":"piggyStep"})", "coreData.balances", R"({"list":[{"currency":"piggyStep","amount":2}]})", R"({"list":[{"currency":"piggyStep","amount":7}]})"},
    {"economics.balances.add", R"({"amount":-5,"currency":"piggyStep"})", "coreData.balances", R"({"list":[{"currency":"piggyStep","amount":2}]})", R"({"list":[{"currency":"piggyStep","amount":2}]})"},
    {"economics.balances.subtract", R"({"amount":5,"currency":"piggyStep"})", "coreData.balances", R"({"list":[{"currency":"piggyStep","amount":2}]})", R"({"list":[{"currency":"piggyStep","amount":0}]})"},
    {"economics.coins.add-coins", R"({"coins":25})", "coreData.coins", "100", "125"},
    {"economics.coins.add-coins", R"({"coins":2147483647})", "coreData.coins", "100", "2147483647"},
    {"economics.coins.cheats-add-coins", R"({"coins":25})", "coreData.coins", "100", "125"},
    {"economics.coins.use-coins", R"({"coins":25})", "coreData.coins", "100", "75"},
    {"economics.crystals.add-crystals", R"({"crystals":5})", "coreData.crystals", "50", "55"},
    {"economics.crystals.cheats-add-crystals", R"({"crystals":5})", "coreData.crystals", "50", "55"},
    {"economics.crystals.use-crystals", R"({"crystals":80})", "coreData.crystals", "50", "0"},
    {"economics.daily-bonus.save-action", R"({"state":{"freeSpins":1}})", "ongoingEvents.dailyBonus", "{}", R"({"freeSpins":1})"},
    {"economics.energy-lottery.save-action", R"({"lotteryStatuses":[{"\u0441ollectedPrizesData":[],"tableId":"main"}]})", "ongoingEvents.lotteryStatuses", "[]", R"([{"сollectedPrizesData":[],"tableId":"main"}])", "2.0"},
    {"economics.purchase-history.offer-bought", R"({"offerInfo":{"itemId":"a","timesBought":2,"lastBoughtTime":1}})", "mergeData.purchasesHistoryStorage",
        R"({"lastPurchasesRefresh":1,"purchasesInfos":[{"itemId":"a","timesBought":1,"lastBoughtTime":1},{"itemId":"b","timesBought":1,"lastBoughtTime":1}]})",
        R"({"lastPurchasesRefresh":1,"purchasesInfos":[{"itemId":"b","timesBought":1,"lastBoughtTime":1},{"itemId":"a","timesBought":2,"lastBoughtTime":1}]})"},
    {"economics.purchase-history.purchases-refresh", R"({"refreshTime":9})", "mergeData.purchasesHistoryStorage", R"({"lastPurchasesRefresh":1,"purchasesInfos":[{"itemId":"a"}]})", R"({"lastPurchasesRefresh":9,"purchasesInfos":[]})"},
    {"economics.saleHistory.update", R"({"salesHistory":{"activeSales":[]}})", "ongoingEvents.salesHistory", "{}", R"({"activeSales":[]})"},
    {"economics.transactions.buy-inner-product", R"({"product":{"crystalsPrice":40,"benefit":{"coins":435,"category":null},"productId":"crystals2coins_1"},"giftVersion":2})", "coreData", R"({"coins":1,"crystals":50})", R"({"coins":436,"crystals":10})"},
    {"economics.transactions.confirm-transaction", R"({"transactionId":"a"})", "coreData.confirmedTransactions", R"(["b","a"])", R"(["b","a"])"},
    {"economics.vip.save-info", R"({"vipInfo":{"startTime":1,"duration":604800000,"rvWatched":false}})", "coreData.vipInfo", "{}", R"({"startTime":1,"duration":604800000,"rvWatched":false})"},
    {"economics.weekend-tournament.get-reward", R"({"gift":{"crystals":30,"category":null},"giftVersion":2})", "coreData.crystals", "50", "80"},
    {"gameEvents.piggyBank.update", R"({"playerPiggyEvent":{"piggyCoins":3}})", "ongoingEvents.playerPiggyEvent", "{}", R"({"piggyCoins":3})"},
    {"gameEvents.tournament-match.update", R"({"tournamentMatch":{"tournamentId":"t","matchId":"m","playerIds":["p"]}})", "ongoingEvents.tournamentMatches", R"([{"tournamentId":"t","matchId":"m","playerIds":[]}])", R"([{"tournamentId":"t","matchId":"m","playerIds":["p"]}])"},
    {"gameEvents.weekend-tournament.update", R"({"weekendTournament":{"mergePoints":4}})", "ongoingEvents.weekendTournament", "{}", R"({"mergePoints":4})"},
    {"merge.chain-tasks.reset", R"({"tasksId":"a"})", "mergeData.chainTasks", R"([{"tasksId":"a","completedChains":[1],"chainStates":[{"chainId":2}],"revision":"r"}])", R"([{"tasksId":"a","completedChains":[],"chainStates":[],"revision":"r"}])"},
    {"merge.chain-tasks.save", R"({"chainTasks":{"tasksId":"a","completedChains":[1],"chainStates":[],"revision":"r"},"overrideCompletedTasks":false})", "mergeData.chainTasks", "[]", R"([{"tasksId":"a","completedChains":[1],"chainStates":[],"revision":"r"}])"},
    // A late save takes nothing back, and a joined record gets a revision that the game doesn't know.
    {"merge.chain-tasks.save", R"({"chainTasks":{"tasksId":"a","completedChains":[3],"chainStates":[{"chainId":2,"completedTasks":1,"unlockedTasks":1,"lastProgress":0},{"chainId":4,"completedTasks":2,"unlockedTasks":3,"lastProgress":1},{"chainId":5,"completedTasks":0,"unlockedTasks":1,"lastProgress":6}],"revision":"r"},"overrideCompletedTasks":false})", "mergeData.chainTasks",
        R"([{"tasksId":"a","completedChains":[1],"chainStates":[{"chainId":2,"completedTasks":1,"unlockedTasks":1,"lastProgress":5},{"chainId":3,"completedTasks":1,"unlockedTasks":1,"lastProgress":5},{"chainId":4,"completedTasks":1,"unlockedTasks":1,"lastProgress":9}],"revision":"q"}])",
        R"([{"tasksId":"a","completedChains":[1,3],"chainStates":[{"chainId":2,"completedTasks":1,"unlockedTasks":1,"lastProgress":5},{"chainId":4,"completedTasks":2,"unlockedTasks":3,"lastProgress":1},{"chainId":5,"completedTasks":0,"unlockedTasks":1,"lastProgress":6}],"revision":"<new>"}])"},
    {"merge.chain-tasks.save", R"({"chainTasks":{"tasksId":"a","completedChains":[],"chainStates":[{"chainId":2,"completedTasks":-2147483648}],"revision":"r"},"overrideCompletedTasks":false})", "mergeData.chainTasks",
        R"([{"tasksId":"a","completedChains":[],"chainStates":[{"chainId":2,"completedTasks":1}],"revision":"q"}])", R"([{"tasksId":"a","completedChains":[],"chainStates":[{"chainId":2,"completedTasks":1}],"revision":"<new>"}])"},
    {"merge.chain-tasks.save", R"({"chainTasks":{"tasksId":"a","completedChains":[],"chainStates":[],"revision":"r"},"overrideCompletedTasks":true})", "mergeData.chainTasks", R"([{"tasksId":"a","completedChains":[1],"chainStates":[],"revision":"q"}])", R"([{"tasksId":"a","completedChains":[],"chainStates":[],"revision":"r"}])"},
    {"merge.daily-video.save", R"({"dailyVideoStatus":{"currentVideoIndex":1}})", "mergeData.dailyVideoStatus", "{}", R"({"currentVideoIndex":1})"},
    {"merge.dailyDeals.save", R"({"dailyDeals":{"offerBought":true}})", "mergeData.dailyDeals", "{}", R"({"offerBought":true})"},
    {"merge.energy.save", R"({"energyInfo":{"tableId":"main","revisionId":"r","energy":60,"boughtEnergy":0,"boughtEnergyTime":0}})", "mergeData.energyInfos", "[]", R"([{"tableId":"main","revisionId":"r","energy":60,"boughtEnergy":0,"boughtEnergyTime":0}])"},
    // The game saved before it saw what it had bought.
    {"merge.energy.save", R"({"energyInfo":{"tableId":"main","revisionId":"r","energy":60,"boughtEnergy":0,"boughtEnergyTime":0}})", "mergeData.energyInfos",
        R"([{"tableId":"second"},{"tableId":"main","revisionId":"q","energy":80,"boughtEnergy":300,"boughtEnergyTime":0}])", R"([{"tableId":"second"},{"tableId":"main","revisionId":"<new>","energy":60,"boughtEnergy":300,"boughtEnergyTime":0}])"},
    {"merge.energy.use-bought", R"({"useEnergy":300,"useUnlimitedTime":7,"energyInfo":{"tableId":"main","energy":60}})", "mergeData.energyInfos", R"([{"tableId":"main","revisionId":"q","energy":80,"boughtEnergy":350,"boughtEnergyTime":5}])", R"([{"tableId":"main","revisionId":"q","energy":80,"boughtEnergy":50,"boughtEnergyTime":0}])"},
    {"merge.experience-lock.save", R"({"experienceLock":{"groupId":"main","unlockedLocks":["c","a"]}})", "mergeData.experienceLocks", R"([{"groupId":"main","unlockedLocks":["a","b"]}])", R"([{"groupId":"main","unlockedLocks":["a","b","c"]}])"},
    {"merge.experience.save", R"({"experienceInfo":{"tableId":"main","level":3,"experience":1}})", "mergeData.experienceInfos", R"([{"tableId":"main","level":2,"experience":9}])", R"([{"tableId":"main","level":3,"experience":1}])"},
    {"merge.ingredients.remove", R"({"ingredients":[{"m":"a","a":0},{"m":"b","a":1}]})", "mergeData.ingredients", R"([{"m":"b","a":2},{"m":"a","a":2},{"m":"c","a":2}])", R"([{"m":"c","a":2},{"m":"b","a":1}])"},
    {"merge.ingredients.save", R"({"ingredients":[{"m":"a","a":5}]})", "mergeData.ingredients", R"([{"m":"a","a":2},{"m":"b","a":2}])", R"([{"m":"b","a":2},{"m":"a","a":5}])"},
    {"merge.orders.save", R"({"ordersInfo":{"tableId":"main","recipeRefreshedTimes":1}})", "mergeData.ordersInfos", R"([{"tableId":"main","heroes":[]}])", R"([{"tableId":"main","recipeRefreshedTimes":1}])"},
    {"merge.table.daily-objectives-update", R"({"tableId":"main","dailyObjectivesStorage":{"storageGuid":"b","tableId":"main"}})", "mergeData.dailyObjectivesStorage", R"([{"storageGuid":"a","tableId":"main"}])", R"([{"storageGuid":"b","tableId":"main"}])"},
    {"merge.table.know-items-rewarded-save", R"({"knownItemsRewarded":["a:1"]})", "mergeData.discoveriesInfoStorage", "{}", R"({"knownMergeItemsRewarded":["a:1"]})"},
    {"merge.table.know-items-save", R"({"knownItems":["\u0441ocktail:1"]})", "mergeData.discoveriesInfoStorage", "{}", R"({"knownMergeItems":["сocktail:1"]})"},
    {"merge.table.object-delivery-remove", R"({"tableId":"main","objectDeliveryInfo":[{"objectId":"a"}]})", "mergeData.objectsDelivery", R"([{"tableId":"main","objectDeliveryInfo":[{"objectId":"a"},{"objectId":"b"}]}])", R"([{"tableId":"main","objectDeliveryInfo":[{"objectId":"b"}]}])", "2.0"},
    {"merge.table.object-delivery-save", R"({"tableId":"main","objectDeliveryInfo":{"objectId":"a","deliveryItems":["x:1"],"waitingItems":[]}})", "mergeData.objectsDelivery",
        R"([{"tableId":"main","objectDeliveryInfo":[{"objectId":"a"},{"objectId":"b"}]}])", R"([{"tableId":"main","objectDeliveryInfo":[{"objectId":"b"},{"objectId":"a","deliveryItems":["x:1"],"waitingItems":[]}]}])"},
    {"merge.table.object-delivery-save", R"({"tableId":"main","objectDeliveryInfo":{"objectId":"a","deliveryItems":[],"waitingItems":[]}})", "mergeData.objectsDelivery", "[]", "[]"},
    {"merge.table.remove-pending-content", R"({"content":{"item":"x:1","id":"other"},"tableId":"main"})", "mergeData.mergeTables",
        R"([{"id":"main","table":{"pendingContent":[{"item":"y:1"},{"item":"x:1","id":"a"},{"item":"x:1","id":"b"}]}}])", R"([{"id":"main","table":{"pendingContent":[{"item":"y:1"},{"item":"x:1","id":"b"}]}}])"},
    {"merge.table.table-save", R"({"mergeTable":{"id":"main","revisionId":"r","table":{"cells":[3,1,2]}}})", "mergeData.mergeTables", R"([{"id":"second"},{"id":"main"}])", R"([{"id":"second"},{"id":"main","revisionId":"r","table":{"cells":[3,1,2]}}])"},
    {"merge.tutorial.save", R"({"tutorialStatuses":{"completedTutorials":[]}})", "mergeData.tutorialStatuses", "{}", R"({"completedTutorials":[]})"},
    {"merge.workers.add-temporary-worker", R"({"tableId":"main","workerInfo":{"workerId":"w"}})", "mergeData.playerWorldWorkers", "[]", R"([{"tableId":"main","busyWorkers":[],"temporaryWorkers":[{"workerId":"w"}],"workersElapsedSecondsTotal":0}])", "2.0"},
    {"merge.workers.add-worker", R"({"tableId":"","workerInfo":{"contentId":"c","workerType":0}})", "mergeData.playerWorldWorkers", R"([{"tableId":"main","busyWorkers":[],"temporaryWorkers":[]}])", R"([{"tableId":"main","busyWorkers":[{"contentId":"c","workerType":0}],"temporaryWorkers":[]}])", "2.0"},
    // The workers of an old save become those of the first world that asks.
    {"merge.workers.create-worker-migration", R"({"tableId":"second"})", "mergeData", R"({"playerWorkers":{"tableId":"","busyWorkers":[{"contentId":"c"}],"workersElapsedSecondsTotal":9}})",
        R"({"playerWorkers":{"tableId":"second","busyWorkers":[{"contentId":"c"}],"workersElapsedSecondsTotal":9},"playerWorldWorkers":[{"tableId":"second","busyWorkers":[{"contentId":"c"}],"workersElapsedSecondsTotal":9,"temporaryWorkers":[]}]})"},
    {"merge.workers.release-temporary-worker", R"({"tableId":"main","workerInfo":{"contentId":"c","workerId":"w"},"timeElapsed":60})", "mergeData.playerWorldWorkers",
        R"([{"tableId":"main","temporaryWorkers":[{"contentId":"c","workerId":"w"}],"workersElapsedSecondsTotal":5}])", R"([{"tableId":"main","temporaryWorkers":[{"contentId":"00000000-0000-0000-0000-000000000000","workerId":"w"}],"workersElapsedSecondsTotal":65}])", "2.0"},
    // Of two workers whose time ran out together only one is reported; a busy one and a fresh one stay.
    {"merge.workers.remove-temporary-worker", R"({"tableId":"main","workerInfo":{"workerId":"w"}})", "mergeData.playerWorldWorkers",
        R"([{"tableId":"main","temporaryWorkers":[{"workerId":"x","workerAddedTime":1,"workerDuration":-9223372036854775808}]}])", R"([{"tableId":"main","temporaryWorkers":[]}])", "2.0"},
    {"merge.workers.remove-temporary-worker", R"({"tableId":"main","workerInfo":{"workerId":"w"}})", "mergeData.playerWorldWorkers",
        R"([{"tableId":"main","temporaryWorkers":[{"workerId":"w"},{"contentId":"00000000-0000-0000-0000-000000000000","workerId":"x","workerAddedTime":1,"workerDuration":1},{"contentId":"c","workerId":"y","workerAddedTime":1,"workerDuration":1},{"contentId":"00000000-0000-0000-0000-000000000000","workerId":"z","workerAddedTime":1700000000000,"workerDuration":1}]}])",
        R"([{"tableId":"main","temporaryWorkers":[{"contentId":"c","workerId":"y","workerAddedTime":1,"workerDuration":1},{"contentId":"00000000-0000-0000-0000-000000000000","workerId":"z","workerAddedTime":1700000000000,"workerDuration":1}]}])", "2.0"},
    {"merge.workers.remove-worker", R"({"tableId":"main","workerInfo":{"contentId":"c"},"timeElapsed":2})", "mergeData.playerWorldWorkers",
        R"([{"tableId":"main","busyWorkers":[{"contentId":"c"},{"contentId":"d"},{"contentId":"c"}],"workersElapsedSecondsTotal":1}])", R"([{"tableId":"main","busyWorkers":[{"contentId":"d"}],"workersElapsedSecondsTotal":3}])", "2.0"},
    {"merge.workers.replace-worker", R"({"workers":{"tableId":"main","busyWorkers":[]}})", "mergeData.playerWorldWorkers", R"([{"tableId":"main","temporaryWorkers":[]}])", R"([{"tableId":"main","busyWorkers":[]}])"},
    {"merge.workers.save-migration", R"({"migratedToVersion":4})", "coreData.migrationVersion", "0", "4"},
    {"merge.workers.use-temporary-worker", R"({"tableId":"main","workerInfo":{"contentId":"c","workerId":"w"}})", "mergeData.playerWorldWorkers", R"([{"tableId":"main","temporaryWorkers":[{"contentId":"0","workerId":"w"}]}])", R"([{"tableId":"main","temporaryWorkers":[{"contentId":"c","workerId":"w"}]}])", "2.0"},
    {"social.change-avatar", R"({"avatar":5})", "profile", R"({"photo":"p","avatar":1})", R"({"photo":"p","avatar":5})"},
    {"social.change-avatar", R"({"avatar":-1})", "profile.avatar", "3", "1"},
    {"social.change-nickname", R"({"nick":"Ann","petName":""})", "profile", R"({"petName":"Rex"})", R"({"petName":"","nickname":"Ann"})"},
};
// clang-format on

// The owner of a place and its last key.
static std::pair<JSONObject, std::string> resolve(JSONObject tree, std::string_view place)
{
    // Each turn cuts one key and its dot off the front, so that in the end place holds only the
    // last key. With ongoingEvents.battlePassEvent.finishedEvents, tree moves to ongoingEvents,
    // then to battlePassEvent, and finishedEvents is left. A place without a dot, such as profile,
    // skips the loop, and the owner is the root itself.
    for (size_t dot; (dot = place.find('.')) != place.npos; place.remove_prefix(dot + 1)) {
        const std::string_view key = place.substr(0, dot);
        // Where a parent is missing there would be no owner to set the key in, so an empty object
        // is put there first. In a reply the same step turns a missing parent into a missing key,
        // which the comparison then reports.
        if (!tree.getObject(key)) tree.set(key, JSONType::createEmptyObject());
        // tree is the function's own copy, yet a set through it has to show in the caller's
        // record: the test changes only the owner and then stores the whole record. It relies on
        // copies of a JSONObject referring to the same object.
        tree = tree.getObject(key);
    }
    return {tree, std::string(place)};
}

using Actions = StandInTest;

// The rows share one player and one running backend, but each stores a whole record made from the
// same new player first, so no row builds on the record that the one before it left.
TEST_F(Actions, ChangeTheRecord)
{
    Phone game = phone();
    // Kept as text, so that each row can parse a tree of its own. With one shared tree, the before
    // of a row would still be there in the next.
    const std::string fresh = game.logIn().player().ToString();
    for (const ActionCase& row : actionCases) {
        SCOPED_TRACE(std::string(row.type) + " " + row.data);
        JSONObject record = json(fresh);
        auto [owner, key] = resolve(record, row.place);
        owner.set(key, JSONType::parse(row.before));
        // Goes straight into the backend, so a row can start from a state that no request of this
        // test has to produce, such as the old save in the migration row.
        standIn->backend().setPlayer(game.user, record);

        // The same place leads to the same key, but the owner is now in the reply's tree. The
        // request carries this one action, so nothing else in it can account for a change.
        auto [after, sameKey] = resolve(game.update(parcel(row.type, row.data, row.version)).player(), row.place);
        EXPECT_THAT(after.get(sameKey).value_or(JSONType()), IsJson(row.after));
    }
    // Some rows expect no change: confirming a transaction that is already in the list, an added
    // amount of -5, or an empty delivery for an object that has none. Their records alone couldn't
    // tell an action that was carried out from one that was ignored, but the count does: it must
    // be one for each row.
    EXPECT_EQ(standIn->backend().events.count("applied"), std::size(actionCases));
}

// A request that was held up arrives after a later one. What it adds still counts; the states that it brings are old.
TEST_F(Actions, LeaveANewerStateInItsPlace)
{
    struct Case {
        const char* type;
        // older and newer are two states of one place, and they differ in content so that taking
        // the wrong one shows in the record. elsewhere is sent with the same early time as the
        // late copy of older.
        std::string newer, older, elsewhere; // The last one goes to another place, or is missing.
    };
    // What counts as another place differs by action. For tables, orders and chain tasks it is
    // another id; for deliveries it is another objectId in the same table, so the newest time has
    // to be kept for each object and not for the table as a whole. The battle pass status and the
    // daily bonus have no other place in these cases, so their last field is empty.
    const Case cases[] = {
        {"merge.table.table-save", R"({"mergeTable":{"id":"main","table":{"cells":[2]}}})",
            R"({"mergeTable":{"id":"main","table":{"cells":[1]}}})", R"({"mergeTable":{"id":"second"}})"},
        {"merge.chain-tasks.save", R"({"chainTasks":{"tasksId":"a","completedChains":[2],"revision":"q"}})",
            R"({"chainTasks":{"tasksId":"a","completedChains":[1],"revision":"p"}})",
            R"({"chainTasks":{"tasksId":"b","revision":"p"}})"},
        {"merge.orders.save", R"({"ordersInfo":{"tableId":"main","heroes":[]}})",
            R"({"ordersInfo":{"tableId":"main","heroes":[{"recipeId":"a"}]}})",
            R"({"ordersInfo":{"tableId":"second"}})"},
        {"merge.table.object-delivery-save",
            R"({"tableId":"main","objectDeliveryInfo":{"objectId":"a","deliveryItems":["x:1"]}})",
            R"({"tableId":"main","objectDeliveryInfo":{"objectId":"a","deliveryItems":["x:1","x:1"]}})",
            R"({"tableId":"main","objectDeliveryInfo":{"objectId":"b","deliveryItems":["x:1"]}})"},
        {"battle-pass.set-status", R"({"status":{"eventId":"b"}})", R"({"status":{"eventId":"a"}})", ""},
        {"economics.daily-bonus.save-action", R"({"state":{"freeSpins":0}})", R"({"state":{"freeSpins":1}})", ""},
    };
    Phone game = phone();
    // before is read first, and later is the clock's value after the addition, so they lie 2
    // milliseconds apart and the clock stands at later from here on.
    const int64_t before = *now, later = *now += 2;
    game.logIn();
    const auto record = [&](const std::string& parcels) { return game.update(parcels).player().ToString(); };
    for (const auto& [type, newer, older, elsewhere] : cases) {
        SCOPED_TRACE(type);
        // Both states arrive in one request with the same time, older first. An equal time must
        // not count as overtaken, or the total at the end would be too high.
        const std::string kept =
            record(parcel(type, older, "1.0", "", later) + "," + parcel(type, newer, "1.0", "", later));
        // The older state once more, as a request that was held up would bring it: stamped 2
        // milliseconds earlier, but received last. The whole record is compared as text, so a
        // change outside the action's place would show too.
        EXPECT_EQ(record(parcel(type, older, "1.0", "", before)), kept);
        // A request with the same early time does change the record if no newer state has gone to
        // its place. Without this check, a backend that dropped early requests altogether would
        // pass as well.
        if (!elsewhere.empty()) EXPECT_NE(record(parcel(type, elsewhere, "1.0", "", before)), kept);
    }
    // One for each case, from the repeated older state. Neither the pair sent together nor the
    // requests for elsewhere may add to it.
    EXPECT_EQ(standIn->backend().events.count("overtaken"), std::size(cases));
}

// Needs two players, because a friend request is sent by one and lies with the other. ben asks
// ann, then both try to close the request with the same parcel, and only ann's attempt may work.
TEST_F(Actions, CloseARequest)
{
    Phone ann = phone("mb-11111111-1"), ben = phone("mb-22222222-2");
    // ben addresses ann by this id, which is read from the answer to her log-in, so she has to log
    // in before he can write to her.
    const std::string annId = *ann.logIn().player().getString("id");
    ben.logIn();
    ben.post("/api/friends/send-request/",
        R"({"requests":[{"recipientId":")" + annId + R"(","requestType":"ask-energy"}]})");
    // Fetches the list anew at each call; one kept from before would not show the closing.
    const auto requests = [&] { return ann.post("/api/friends/get-requests/", "{}").data().getArray("requests"); };
    ASSERT_EQ(requests().Count(), 1);
    const std::string id = *requests().getObject(0).getString("requestId");
    const std::string close = R"({"requestId":")" + id + R"("})";
    ben.update(parcel("social.requests.close-request", close)); // not his to close
    // Checked before ann acts. Without this step, a request that ben had managed to close would
    // look the same in the end as one that ann closed.
    ASSERT_EQ(requests().Count(), 1);
    ann.update(parcel("social.requests.close-request", close));
    EXPECT_EQ(requests().Count(), 0);
}

}
