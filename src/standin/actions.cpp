/*
 * Applies the actions of the game to a player's record, which is a tree of JSON. applyAction finds
 * the row of table() with the same type and version and runs its change, which reads parameters
 * from call.data and edits call.player in place, or turns to call.desk for payments and requests.
 * Simple changes are built by set, upsert, add and their like, while the others are functions of
 * their own. placeOfState uses the same table to tell which saved state an action is meant for.
 */
#include "standin/actions.h"

#include "standin/identity.h"
#include "standin/json_tree.h"
#include "standin/rewards.h"

#include <algorithm>
#include <functional>

namespace quarrytide {

namespace {
using Change = std::function<void(const ActionCall&)>;

// ---- The common changes -------------------------------------------------------------------------------------------

// A record or a list takes the place of the old one.
Change set(std::string_view owner, std::string_view key, std::string_view parameter)
{
    // The lambda copies only the views, not the texts behind them, so the arguments must outlive
    // the table, as the literals in it do.
    return [=](const ActionCall& call) {
        const JSONType* value = call.data.find(parameter);
        // An object or an array is accepted. A missing value, a text or a number is refused before
        // the player's record is touched.
        if (!value || (!value->isObject() && !value->isArray()))
            throw BadRequest("no record \"" + std::string(parameter) + "\"");
        objectAt(call.player, owner).set(key, *value);
    };
}
Change set(std::string_view owner, std::string_view key)
{
    return set(owner, key, key);
}

// A record takes the place of the one with the same key.
Change upsert(std::string_view list, std::string_view key, std::string_view parameter)
{
    return [=](const ActionCall& call) {
        JSONObject entry = objectIn(call.data, parameter);
        // The text isn't used. The call makes an entry without its key fail here, before the list
        // changes.
        textIn(entry, key);
        upsertBy(listAt(call.player, list), key, entry);
    };
}

// The parameter and the field of coreData have one name, so add("coins") with coins 50 raises
// coreData.coins by 50.
Change add(std::string_view key)
{
    return [=](const ActionCall& call) { addTo(objectAt(call.player, "coreData"), key, call.data.getInt(key)); };
}
Change subtract(std::string_view key)
{
    // Widened before the sign is turned, since the negative of the lowest int doesn't fit into an
    // int.
    return
        [=](const ActionCall& call) { addTo(objectAt(call.player, "coreData"), key, -int64_t(call.data.getInt(key))); };
}

// ---- Events -------------------------------------------------------------------------------------------------------

void moveExperiencePieces(const ActionCall& call)
{
    const std::string tableId = textIn(call.data, "tableId");
    JSONArray pieces = listIn(call.data, "expPieces");
    JSONObject table =
        getOrAddBy(listAt(call.player, "ongoingEvents.battlePassEvent.experienceOnTable"), "tableId", tableId);
    JSONArray held = listAt(table, "experiencePieces");
    // Type 1 takes the pieces off the table by their objectId, and any other number puts them on
    // it.
    const bool removes = call.data.getInt("type") == 1;
    for (const JSONType& piece : pieces)
        if (removes)
            removeBy(held, "objectId", textOr(piece.toObject(), "objectId", ""));
        else
            held.Add(piece);
}

// Keeps progress from going back within one pass. When the held pass is active and has the same
// eventId and startTime, the higher currentProgress wins and the rest comes from what was sent: 40
// held and 30 sent give 40. Otherwise the sent status replaces the held one as it is.
void setBattlePassStatus(const ActionCall& call)
{
    JSONObject sent = objectIn(call.data, "status");
    JSONObject event = objectAt(call.player, "ongoingEvents.battlePassEvent");
    JSONObject held = event.getObject("activeBattlePass");
    if (held && held.getBool("isActive") && held.getString("eventId") == sent.getString("eventId")
        && held.getLong("startTime") == sent.getLong("startTime")
        && held.getInt("currentProgress") > sent.getInt("currentProgress"))
        sent.set("currentProgress", held.getInt("currentProgress"));
    event.set("activeBattlePass", sent);
}

// ---- Money --------------------------------------------------------------------------------------------------------

void addBalance(const ActionCall& call)
{
    changeBalance(call.player, textIn(call.data, "currency"), std::max(0, call.data.getInt("amount")));
}
// The mirror of addBalance. In both an amount below 0 counts as 0, so adding can't lower a balance
// and subtracting -5 can't raise it.
void subtractBalance(const ActionCall& call)
{
    changeBalance(call.player, textIn(call.data, "currency"), -int64_t(std::max(0, call.data.getInt("amount"))));
}

void setAdTime(const ActionCall& call)
{
    JSONObject entry;
    entry.set("adProductId", textIn(call.data, "adProductId"));
    entry.set("backendTime", call.data.getLong("backendTime"));
    upsertBy(listAt(call.player, "mergeData.adsInfoStorage.list"), "adProductId", entry);
}

void recordPurchase(const ActionCall& call)
{
    JSONObject info = objectIn(call.data, "offerInfo");
    const std::string item = textIn(info, "itemId");
    JSONArray all = listAt(call.player, "mergeData.purchasesHistoryStorage.purchasesInfos");
    // Removing before adding keeps one entry for an item, and the latest purchase stands last.
    removeBy(all, "itemId", item);
    all.Add(info);
}

// A new period of the market begins with an empty history.
void refreshPurchases(const ActionCall& call)
{
    const int64_t time = call.data.getLong("refreshTime");
    JSONObject history = objectAt(call.player, "mergeData.purchasesHistoryStorage");
    history.set("lastPurchasesRefresh", time);
    history.set("purchasesInfos", JSONArray());
}

// Takes both prices, then credits the benefit if the product has one. A price below 0 counts as 0:
// coinsPrice 100 with crystalsPrice -5 costs 100 coins and no crystals.
void buyInnerProduct(const ActionCall& call)
{
    JSONObject product = objectIn(call.data, "product");
    JSONObject core = objectAt(call.player, "coreData");
    addTo(core, "coins", -int64_t(std::max(0, product.getInt("coinsPrice"))));
    addTo(core, "crystals", -int64_t(std::max(0, product.getInt("crystalsPrice"))));
    if (JSONObject benefit = product.getObject("benefit")) creditBundle(call.player, benefit, call.now);
}

void confirmTransaction(const ActionCall& call)
{
    const std::string transaction = textIn(call.data, "transactionId");
    JSONArray confirmed = listAt(call.player, "coreData.confirmedTransactions");
    if (!contains(confirmed, transaction)) confirmed.Add(transaction);
    call.desk.confirmPayment(call.player, transaction);
}

void takePrize(const ActionCall& call)
{
    creditBundle(call.player, objectIn(call.data, "gift"), call.now);
}

void saveEnergy(const ActionCall& call)
{
    storeEnergy(call.player, objectIn(call.data, "energyInfo"));
}
void takeBoughtEnergy(const ActionCall& call)
{
    useBoughtEnergy(call.player, objectIn(call.data, "energyInfo"), call.data.getInt("useEnergy"),
        call.data.getLong("useUnlimitedTime"));
}

// ---- Progress -----------------------------------------------------------------------------------------------------

void resetChainTasks(const ActionCall& call)
{
    const std::string tasksId = textIn(call.data, "tasksId");
    JSONObject tasks = findBy(listAt(call.player, "mergeData.chainTasks"), "tasksId", tasksId);
    if (!tasks) return;
    tasks.set("chainStates", JSONArray());
    tasks.set("completedChains", JSONArray());
}

// The state that got further; with as many tasks done, the higher counts.
JSONObject furtherState(const JSONObject& a, const JSONObject& b)
{
    // Widened so that the difference of two ints can't overflow.
    const int64_t difference = int64_t{a.getInt("completedTasks")} - b.getInt("completedTasks");
    if (difference != 0) return difference > 0 ? a : b;
    // With 3 tasks done on both sides, unlockedTasks 5 and 4 and lastProgress 10 and 20 give 5 and
    // 20. The other fields come from a, which the copy leaves as it is.
    JSONObject joined = copyOf(a);
    for (const char* key : {"unlockedTasks", "lastProgress"}) joined.set(key, std::max(a.getInt(key), b.getInt(key)));
    return joined;
}

// Progress made on both sides is joined, so that a save that was late takes nothing back.
void saveChainTasks(const ActionCall& call)
{
    // Say the record holds chain 1 as completed and states for chain 2 with 3 tasks and chain 3
    // with 1, and the save brings chain 2 as completed and chain 3 with 2 tasks. The result has
    // chains 1 and 2 completed and one state, chain 3 with 2 tasks.
    JSONObject sent = objectIn(call.data, "chainTasks");
    const std::string tasksId = textIn(sent, "tasksId");
    JSONArray all = listAt(call.player, "mergeData.chainTasks");
    JSONObject held = findBy(all, "tasksId", tasksId);
    // The first save of these tasks has nothing to be joined with, and overrideCompletedTasks asks
    // for the sent state as it is, even if it holds less.
    if (!held || call.data.getBool("overrideCompletedTasks")) return upsertBy(all, "tasksId", sent);

    JSONArray sentStates = sent.getArray("chainStates") ? listIn(sent, "chainStates") : JSONArray();
    JSONArray sentChains = sent.getArray("completedChains") ? sent.getArray("completedChains") : JSONArray();
    JSONArray completed, states;
    // The completed chains must be gathered from both sides before the states are, since a state
    // is dropped when either side has completed its chain.
    for (const JSONArray& chains : {listAt(held, "completedChains"), sentChains})
        for (const JSONType& chain : chains)
            if (!contains(completed, chain)) completed.Add(chain);
    for (const JSONArray& list : {listAt(held, "chainStates"), sentStates})
        for (const JSONType& element : list) {
            JSONObject state = element.toObject();
            const int chain = state.getInt("chainId");
            if (contains(completed, chain)) continue;
            JSONObject other = findBy(states, "chainId", chain);
            upsertBy(states, "chainId", other ? furtherState(other, state) : state);
        }
    JSONObject joined = copyOf(sent);
    joined.set("completedChains", completed);
    joined.set("chainStates", states);
    // When the join differs from what the game sent, it gets a revision of its own. When the join
    // changed nothing, the sent revision stays.
    if (!isSameJson(joined, sent)) joined.set("revision", newId());
    upsertBy(all, "tasksId", joined);
}

// Opened zones never close again.
void saveExperienceLock(const ActionCall& call)
{
    JSONObject sent = objectIn(call.data, "experienceLock");
    const std::string group = textIn(sent, "groupId");
    JSONArray all = listAt(call.player, "mergeData.experienceLocks");
    JSONObject held = findBy(all, "groupId", group);
    // The first save of a group is stored whole. Later ones only add to unlockedLocks, and their
    // other fields are not taken over.
    if (!held) return upsertBy(all, "groupId", sent);
    JSONArray open = listAt(held, "unlockedLocks");
    // With a and b open, sending b, c and the number 7 gives a, b and c: entries that are not
    // texts or are already there are skipped.
    for (const JSONType& lock : listAt(sent, "unlockedLocks"))
        if (lock.isString() && !contains(open, lock)) open.Add(lock);
}

void saveMigration(const ActionCall& call)
{
    objectAt(call.player, "coreData").set("migrationVersion", call.data.getInt("migratedToVersion"));
}

void saveDailyObjectives(const ActionCall& call)
{
    const std::string tableId = textIn(call.data, "tableId");
    JSONObject storage = objectIn(call.data, "dailyObjectivesStorage");
    // The table's id comes beside the storage, while the list is searched by a tableId within each
    // entry, so it is written in.
    storage.set("tableId", tableId);
    upsertBy(listAt(call.player, "mergeData.dailyObjectivesStorage"), "tableId", storage);
}

// ---- The board ----------------------------------------------------------------------------------------------------

// An entry holds the new total of its ingredient and moves to the end of the stock.
Change changeIngredients(bool keepsEmpty)
{
    // The save and the remove action both end here and differ in entries whose "a" is 0 or less.
    // With x sent at 0 and a stock of x 5 and y 2, save leaves y 2 and x 0, and remove leaves y 2
    // alone.
    return [=](const ActionCall& call) {
        JSONArray sent = listIn(call.data, "ingredients");
        JSONArray stock = listAt(call.player, "mergeData.ingredients");
        for (const JSONType& element : sent) {
            removeBy(stock, "m", textOr(element.toObject(), "m", ""));
            if (keepsEmpty || element.toObject().getInt("a") > 0) stock.Add(element);
        }
    };
}

void removeDeliveries(const ActionCall& call)
{
    const std::string tableId = textIn(call.data, "tableId");
    JSONArray sent = listIn(call.data, "objectDeliveryInfo");
    JSONObject table = findBy(listAt(call.player, "mergeData.objectsDelivery"), "tableId", tableId);
    // Unlike saveDelivery, a removal makes no entry for a table that has none.
    if (!table) return;
    for (const JSONType& delivery : sent)
        removeBy(listAt(table, "objectDeliveryInfo"), "objectId", textOr(delivery.toObject(), "objectId", ""));
}

void saveDelivery(const ActionCall& call)
{
    const std::string tableId = textIn(call.data, "tableId");
    JSONObject sent = objectIn(call.data, "objectDeliveryInfo");
    const std::string object = textIn(sent, "objectId");
    // A delivery with both lists empty isn't stored, and an earlier one for the object stays. As
    // this comes before getOrAddBy, no entry is made for the table either.
    if (!listAt(sent, "deliveryItems").Count() && !listAt(sent, "waitingItems").Count()) return;
    JSONObject table = getOrAddBy(listAt(call.player, "mergeData.objectsDelivery"), "tableId", tableId);
    JSONArray parcels = listAt(table, "objectDeliveryInfo");
    JSONObject held = findBy(parcels, "objectId", object);
    // An unchanged delivery keeps its place in the list. A changed one is removed and added again,
    // and so moves to the end.
    if (held && isSameJson(held, sent)) return;
    removeBy(parcels, "objectId", object);
    parcels.Add(sent);
}

void removePendingContent(const ActionCall& call)
{
    const std::string tableId = textIn(call.data, "tableId");
    JSONObject content = call.data.getObject("content");
    JSONObject board = findBy(listAt(call.player, "mergeData.mergeTables"), "id", tableId).getObject("table");
    if (content && board) removeBy(listAt(board, "pendingContent"), "item", textOr(content, "item", ""));
}

// ---- Workers ------------------------------------------------------------------------------------------------------

JSONObject workersOf(const ActionCall& call)
{
    // A request that names no table means the table "main".
    return workersOf(call.player, textOr(call.data, "tableId", "main"));
}

Change addWorker(std::string_view list)
{
    return [=](const ActionCall& call) {
        JSONObject worker = objectIn(call.data, "workerInfo");
        listAt(workersOf(call), list).Add(worker);
    };
}

void countWorkedTime(const ActionCall& call)
{
    // A negative time counts as 0, so it takes nothing off the total.
    addToLong(workersOf(call), "workersElapsedSecondsTotal", std::max<int64_t>(0, call.data.getLong("timeElapsed")));
}

// All busy workers with this contentId leave, and the time worked is added to the total whether or
// not one is found.
void removeWorker(const ActionCall& call)
{
    const std::string content = textIn(objectIn(call.data, "workerInfo"), "contentId");
    countWorkedTime(call);
    removeAllBy(listAt(workersOf(call), "busyWorkers"), "contentId", content);
}

void assignTemporaryWorker(const ActionCall& call, std::string_view content)
{
    const std::string id = textIn(objectIn(call.data, "workerInfo"), "workerId");
    JSONObject worker = findBy(listAt(workersOf(call), "temporaryWorkers"), "workerId", id);
    if (worker) worker.set("contentId", content);
}
void useTemporaryWorker(const ActionCall& call)
{
    assignTemporaryWorker(call, textIn(objectIn(call.data, "workerInfo"), "contentId"));
}
void releaseTemporaryWorker(const ActionCall& call)
{
    const int64_t elapsed = call.data.getLong("timeElapsed");
    // emptyId marks a worker as free, and removeTemporaryWorker goes by it.
    assignTemporaryWorker(call, emptyId);
    if (elapsed > 0) countWorkedTime(call);
}

// Of several workers whose time runs out together the game reports only the last one.
void removeTemporaryWorker(const ActionCall& call)
{
    const std::string id = textIn(objectIn(call.data, "workerInfo"), "workerId");
    JSONObject workers = workersOf(call);
    // The list is built anew. The worker named by the request is left out in any case, and another
    // one only if it is free and its time is over.
    JSONArray kept;
    for (const JSONType& element : listAt(workers, "temporaryWorkers")) {
        JSONObject worker = element.toObject();
        if (!worker || worker.getString("workerId") == id) continue;
        // A worker without a contentId counts as free. At now 1000 a free worker added at 400 for
        // 600 is over and goes, while with 601 it stays. A busy one stays even when its time is
        // over.
        const bool isFree = textOr(worker, "contentId", emptyId) == emptyId;
        // A request may name any two numbers, and their sum needs more than 64 bits.
        const bool isOver =
            __int128_t(worker.getLong("workerAddedTime")) + worker.getLong("workerDuration") <= call.now;
        if (!isFree || !isOver) kept.Add(worker);
    }
    workers.set("temporaryWorkers", kept);
}

void replaceWorkers(const ActionCall& call)
{
    JSONObject workers = objectIn(call.data, "workers");
    // Filled in with the name that workersOf falls back on, so that later actions without a
    // tableId find this entry.
    if (textOr(workers, "tableId", "").empty()) workers.set("tableId", "main");
    upsertBy(listAt(call.player, "mergeData.playerWorldWorkers"), "tableId", workers);
}

// ---- The profile --------------------------------------------------------------------------------------------------

void changeAvatar(const ActionCall& call)
{
    const int avatar = call.data.getInt("avatar");
    // A negative number becomes avatar 1, while 0 is kept.
    objectAt(call.player, "profile").set("avatar", avatar < 0 ? 1 : avatar);
}

void changeNickname(const ActionCall& call)
{
    JSONObject profile = objectAt(call.player, "profile");
    // A missing name is stored as an empty one; the old name is not kept.
    profile.set("nickname", textOr(call.data, "nick", ""));
    profile.set("petName", textOr(call.data, "petName", ""));
}

// ---- The table ----------------------------------------------------------------------------------------------------

struct Action {
    std::string_view type;
    std::string_view version;
    Change change;
    // For an action that brings a whole state: which of its parameters tells the places apart that it may go to.
    std::optional<std::string_view> place = {};
};
// A row with this value does have a place, so placeOfState answers for it, while a row that leaves
// the field out gets none there.
constexpr std::string_view whole = ""; // There is one place only.

const std::vector<Action>& table()
{
    // Built on the first call and never destroyed, so the rows stay valid while the program shuts
    // down. An action like add-coins has no place: two of them with 10 each make 20, so neither
    // stands for the other.
    static const auto& rows = *new std::vector<Action>{
        {"analytics.user-info.save", "1.0", set("coreData", "userInfo"), whole},
        {"battle-pass.finish-event", "1.0", set("ongoingEvents.battlePassEvent", "finishedEvents"), whole},
        {"battle-pass.flying-exp-action", "1.0", moveExperiencePieces},
        {"battle-pass.set-status", "1.0", setBattlePassStatus, whole},
        {"economics.ads-info.set-time", "1.0", setAdTime, "adProductId"},
        {"economics.balances.add", "1.0", addBalance},
        {"economics.balances.subtract", "1.0", subtractBalance},
        {"economics.coins.add-coins", "1.0", add("coins")},
        {"economics.coins.cheats-add-coins", "1.0", add("coins")},
        {"economics.coins.use-coins", "1.0", subtract("coins")},
        {"economics.crystals.add-crystals", "1.0", add("crystals")},
        {"economics.crystals.cheats-add-crystals", "1.0", add("crystals")},
        {"economics.crystals.use-crystals", "1.0", subtract("crystals")},
        {"economics.daily-bonus.save-action", "1.0", set("ongoingEvents", "dailyBonus", "state"), whole},
        {"economics.energy-lottery.save-action", "2.0", set("ongoingEvents", "lotteryStatuses"), whole},
        {"economics.purchase-history.offer-bought", "1.0", recordPurchase, "offerInfo.itemId"},
        {"economics.purchase-history.purchases-refresh", "1.0", refreshPurchases, whole},
        {"economics.saleHistory.update", "1.0", set("ongoingEvents", "salesHistory"), whole},
        {"economics.transactions.buy-inner-product", "1.0", buyInnerProduct},
        {"economics.transactions.confirm-transaction", "1.0", confirmTransaction},
        {"economics.vip.save-info", "1.0", set("coreData", "vipInfo"), whole},
        {"economics.weekend-tournament.get-reward", "1.0", takePrize},
        {"gameEvents.piggyBank.update", "1.0", set("ongoingEvents", "playerPiggyEvent"), whole},
        {"gameEvents.tournament-match.update", "1.0",
            upsert("ongoingEvents.tournamentMatches", "matchId", "tournamentMatch"), "tournamentMatch.matchId"},
        {"gameEvents.weekend-tournament.update", "1.0", set("ongoingEvents", "weekendTournament"), whole},
        {"merge.chain-tasks.reset", "1.0", resetChainTasks},
        {"merge.chain-tasks.save", "1.0", saveChainTasks, "chainTasks.tasksId"},
        {"merge.daily-video.save", "1.0", set("mergeData", "dailyVideoStatus"), whole},
        {"merge.dailyDeals.save", "1.0", set("mergeData", "dailyDeals"), whole},
        {"merge.energy.save", "1.0", saveEnergy, "energyInfo.tableId"},
        {"merge.energy.use-bought", "1.0", takeBoughtEnergy},
        {"merge.experience-lock.save", "1.0", saveExperienceLock},
        {"merge.experience.save", "1.0", upsert("mergeData.experienceInfos", "tableId", "experienceInfo"),
            "experienceInfo.tableId"},
        {"merge.ingredients.remove", "1.0", changeIngredients(false)},
        {"merge.ingredients.save", "1.0", changeIngredients(true)},
        {"merge.orders.save", "1.0", upsert("mergeData.ordersInfos", "tableId", "ordersInfo"), "ordersInfo.tableId"},
        {"merge.table.daily-objectives-update", "1.0", saveDailyObjectives, "tableId"},
        {"merge.table.know-items-rewarded-save", "1.0",
            set("mergeData.discoveriesInfoStorage", "knownMergeItemsRewarded", "knownItemsRewarded"), whole},
        {"merge.table.know-items-save", "1.0", set("mergeData.discoveriesInfoStorage", "knownMergeItems", "knownItems"),
            whole},
        {"merge.table.object-delivery-remove", "2.0", removeDeliveries},
        {"merge.table.object-delivery-save", "1.0", saveDelivery, "objectDeliveryInfo.objectId"},
        {"merge.table.remove-pending-content", "1.0", removePendingContent},
        {"merge.table.table-save", "1.0", upsert("mergeData.mergeTables", "id", "mergeTable"), "mergeTable.id"},
        {"merge.tutorial.save", "1.0", set("mergeData", "tutorialStatuses"), whole},
        {"merge.workers.add-temporary-worker", "2.0", addWorker("temporaryWorkers")},
        {"merge.workers.add-worker", "2.0", addWorker("busyWorkers")},
        {"merge.workers.create-worker-migration", "1.0", [](const ActionCall& call) { workersOf(call); }},
        {"merge.workers.release-temporary-worker", "2.0", releaseTemporaryWorker},
        {"merge.workers.remove-temporary-worker", "2.0", removeTemporaryWorker},
        {"merge.workers.remove-worker", "2.0", removeWorker},
        {"merge.workers.replace-worker", "1.0", replaceWorkers, "workers.tableId"},
        {"merge.workers.save-migration", "1.0", saveMigration},
        {"merge.workers.use-temporary-worker", "2.0", useTemporaryWorker},
        {"social.change-avatar", "1.0", changeAvatar, whole},
        {"social.change-nickname", "1.0", changeNickname, whole},
        {"social.requests.close-request", "1.0",
            [](const ActionCall& call) { call.desk.closeRequest(textIn(call.data, "requestId")); }},
    };
    return rows;
}
}

// Names the state that an action is meant for, or gives none if its row has no place. For
// "merge.orders.save" with ordersInfo.tableId "main" it gives "merge.orders.save main", so two
// actions with the same result concern the same place. Only the type is looked up, not the
// version.
std::optional<std::string> placeOfState(const std::string& type, const JSONObject& data)
{
    const auto row = std::ranges::find(table(), type, &Action::type);
    if (row == table().end() || !row->place) return std::nullopt;
    const size_t dot = row->place->find('.');
    const JSONObject owner = dot == row->place->npos ? data : data.getObject(row->place->substr(0, dot));
    // Without a dot the place is a parameter of data itself: npos + 1 wraps to 0, and substr(0) is
    // the whole name, as for adProductId. If the record that should hold the parameter is missing,
    // the place is left empty and the type still gets a key.
    return type + " " + (owner ? textOr(owner, row->place->substr(dot + 1), "") : "");
}

bool applyAction(const std::string& type, const std::string& version, const ActionCall& call)
{
    // Type and version must both match: "merge.workers.add-worker" is listed as "2.0", so with
    // "1.0" nothing changes and false is returned. What a change throws goes on to the caller.
    for (const Action& row : table())
        if (row.type == type && row.version == version) {
            row.change(call);
            return true;
        }
    return false;
}

}
