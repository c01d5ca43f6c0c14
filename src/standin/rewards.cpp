/*
 * Books rewards into the JSON tree of one player, which holds all the state: money, items, energy,
 * workers, experience and islands. A bundle enters at creditBundle, which pays coins, crystals and
 * balances itself, hands items to deliverItems and sends the other benefits through
 * creditAdditional to a helper for their kind. The helpers find the record of a world by its
 * tableId, add one when there is none, and change it in place, so nothing has to be written back.
 * The energy functions at the end merge what the game sends with what is held here.
 */
#include "standin/rewards.h"

#include "standin/identity.h"
#include "standin/json_tree.h"

#include <algorithm>

namespace quarrytide {

namespace {
// A benefit's entityType is cast to this, so the order is part of the data: Energy is 0 and
// ExtraIsland is 4. A new kind belongs at the end.
enum class Entity { Energy, UnlimitedEnergy, TemporaryWorker, Experience, ExtraIsland };

constexpr int freshEnergy = 80;
constexpr int mostPieces = 1000; // of one item in one parcel

// The record returned is the one in the player's list, so a caller's changes to it count. A world
// without one starts with 80 energy and all its times and bought amounts at 0.
JSONObject energyOf(const JSONObject& player, std::string_view tableId)
{
    JSONArray all = listAt(player, "mergeData.energyInfos");
    if (JSONObject found = findBy(all, "tableId", tableId)) return found;
    JSONObject fresh;
    fresh.set("tableId", tableId);
    fresh.set("revisionId", newId());
    fresh.set("energy", freshEnergy);
    for (const char* key :
        {"nextEnergyTime", "energyRefillStep", "energyVideoRefillStep", "lastRefillTime", "nextEnergyForVideoTime",
            "unlimitedEnergyStart", "unlimitedEnergyDuration", "boughtEnergy", "boughtEnergyTime"})
        fresh.set(key, 0);
    all.Add(fresh);
    return fresh;
}

void creditEnergy(const JSONObject& player, std::string_view tableId, const char* key, int64_t amount)
{
    JSONObject energy = energyOf(player, tableId);
    // The number of bought energy is read back as an int, the bought time as a long, so each needs
    // its own way of adding.
    if (std::string_view(key) == "boughtEnergy")
        addTo(energy, key, amount);
    else
        addToLong(energy, key, amount);
    // The game skips a record whose revision it knows, so without a new one it would miss the
    // credit.
    energy.set("revisionId", newId());
}

// Each credit becomes a worker with an id and a starting time of its own. Two credits give two
// workers, not one with a longer duration.
void creditWorker(const JSONObject& player, std::string_view tableId, int64_t duration, int64_t now)
{
    JSONObject worker;
    worker.set("contentId", emptyId);
    worker.set("workerId", newId());
    worker.set("workerAddedTime", now);
    worker.set("workerDuration", duration);
    worker.set("workerType", 1);
    listAt(workersOf(player, tableId), "temporaryWorkers").Add(worker);
}

void creditExperience(const JSONObject& player, std::string_view tableId, int64_t amount)
{
    JSONArray all = listAt(player, "mergeData.experienceInfos");
    JSONObject info = findBy(all, "tableId", tableId);
    // A world's first experience starts its record at level 1. Later credits raise only the
    // experience; the level isn't touched here.
    if (!info) {
        info = JSONObject();
        info.set("tableId", tableId);
        info.set("level", 1);
        info.set("experience", 0);
        all.Add(info);
    }
    addTo(info, "experience", amount);
}

void openIsland(const JSONObject& player, std::string_view tableId, const std::string& island)
{
    JSONObject locks = getOrAddBy(listAt(player, "mergeData.experienceLocks"), "groupId", tableId);
    JSONArray open = listAt(locks, "unlockedLocks");
    // An island is listed once, so granting it again changes nothing.
    if (!contains(open, island)) open.Add(island);
}

// The items of a world arrive in one new parcel on its board.
void deliverItems(const JSONObject& player, const JSONArray& items)
{
    // Items are first gathered by world, so that each world gets a single parcel: two items for
    // main and one for another world make two parcels.
    JSONArray parcels;
    for (const JSONType& element : items) {
        JSONObject item = element.toObject();
        if (!item) continue;
        const std::string tableId = textOr(item, "tableId", "main");
        JSONObject parcel = getOrAddBy(parcels, "tableId", tableId);
        JSONArray pieces = listAt(parcel, "deliveryItems");
        // An item with 3 as its "a" adds its "m" three times. 5000 is cut to 1000, and zero or
        // less adds nothing.
        for (int i = std::min(item.getInt("a"), mostPieces); i > 0; --i) pieces.Add(textOr(item, "m", ""));
    }
    JSONArray all = listAt(player, "mergeData.objectsDelivery");
    for (const JSONType& parcel : parcels) {
        const std::string tableId = textIn(parcel.toObject(), "tableId");
        // The new parcel goes behind those that still wait in this world.
        JSONObject table = getOrAddBy(all, "tableId", tableId);
        JSONObject delivery;
        delivery.set("objectId", newId());
        delivery.set("deliveryItems", parcel.toObject().getArray("deliveryItems"));
        delivery.set("waitingItems", JSONArray());
        listAt(table, "objectDeliveryInfo").Add(delivery);
    }
}

void creditAdditional(const JSONObject& player, const JSONObject& benefit, int64_t now)
{
    const std::string tableId = textOr(benefit, "parentId", "main");
    // A negative amount counts as 0, so a benefit can't take anything away.
    const int64_t amount = std::max(0, benefit.getInt("amount"));
    // A number outside the enum matches no case and credits nothing.
    switch (static_cast<Entity>(benefit.getInt("entityType"))) {
    case Entity::Energy:
        return creditEnergy(player, tableId, "boughtEnergy", amount);
    case Entity::UnlimitedEnergy:
        return creditEnergy(player, tableId, "boughtEnergyTime", amount);
    case Entity::TemporaryWorker:
        return creditWorker(player, tableId, amount, now);
    case Entity::Experience:
        return creditExperience(player, tableId, amount);
    case Entity::ExtraIsland:
        return openIsland(player, tableId, textOr(benefit, "extraInfo", ""));
    }
}
}

// Each part of a bundle is credited by itself, and negative amounts count as 0. The time matters
// only to temporary workers, who start at it.
void creditBundle(const JSONObject& player, const JSONObject& bundle, int64_t now)
{
    JSONObject core = objectAt(player, "coreData");
    addTo(core, "coins", std::max(0, bundle.getInt("coins")));
    addTo(core, "crystals", std::max(0, bundle.getInt("crystals")));
    if (JSONObject balances = bundle.getObject("balances"))
        for (const JSONType& balance : listAt(balances, "list"))
            if (JSONObject pair = balance.toObject())
                changeBalance(player, textOr(pair, "currency", ""), std::max(0, pair.getInt("amount")));
    if (JSONArray items = bundle.getArray("mergeItems")) deliverItems(player, items);
    if (JSONArray benefits = bundle.getArray("additionalBenefits"))
        for (const JSONType& benefit : benefits)
            if (benefit.isObject()) creditAdditional(player, benefit.toObject(), now);
}

void storeEnergy(const JSONObject& player, const JSONObject& sent)
{
    JSONArray all = listAt(player, "mergeData.energyInfos");
    JSONObject held = findBy(all, "tableId", textIn(sent, "tableId"));
    JSONObject kept = copyOf(sent);
    // What the game sent for the two bought amounts is replaced by what is held. If 30 is held and
    // 50 is sent, 30 stays; a world not yet held gets 0.
    kept.set("boughtEnergy", held ? held.getInt("boughtEnergy") : 0);
    kept.set("boughtEnergyTime", held ? held.getLong("boughtEnergyTime") : 0);
    // A difference means that the game has wrong amounts, and the new revision makes it read the
    // record. When nothing differs, its own revision stays.
    if (!isSameJson(kept, sent)) kept.set("revisionId", newId());
    upsertBy(all, "tableId", kept);
}

void useBoughtEnergy(const JSONObject& player, const JSONObject& sent, int64_t energy, int64_t milliseconds)
{
    JSONArray all = listAt(player, "mergeData.energyInfos");
    const std::string tableId = textIn(sent, "tableId");
    if (!findBy(all, "tableId", tableId)) storeEnergy(player, sent);
    // Looked up again, because storeEnergy puts a copy into the list and not the sent object
    // itself.
    JSONObject info = findBy(all, "tableId", tableId);
    // A negative use counts as 0, so it can't raise the amount: with 50 held, 20 leaves 30 and -20
    // leaves 50.
    addTo(info, "boughtEnergy", -std::max<int64_t>(0, energy));
    addToLong(info, "boughtEnergyTime", -std::max<int64_t>(0, milliseconds));
}

// The amount is signed, so this also takes away. A currency gets its entry at the first change,
// and a nameless one is ignored.
void changeBalance(const JSONObject& player, std::string_view currency, int64_t amount)
{
    if (currency.empty()) return;
    JSONObject balance = getOrAddBy(listAt(player, "coreData.balances.list"), "currency", currency);
    addTo(balance, "amount", amount);
}

JSONObject workersOf(const JSONObject& player, std::string_view tableId)
{
    if (tableId.empty()) tableId = "main";
    JSONArray all = listAt(player, "mergeData.playerWorldWorkers");
    if (JSONObject found = findBy(all, "tableId", tableId)) return found;
    JSONObject old = player.getObject("mergeData").getObject("playerWorkers");
    // A copy, since the old record stays in the save beside the new one.
    JSONObject fresh = old ? copyOf(old) : JSONObject();
    fresh.set("tableId", tableId);
    // Called only for their effect: they make the lists when the record lacks them.
    listAt(fresh, "busyWorkers");
    listAt(fresh, "temporaryWorkers");
    if (!fresh.hasKey("workersElapsedSecondsTotal")) fresh.set("workersElapsedSecondsTotal", 0);
    if (old) old.set("tableId", tableId);
    all.Add(fresh);
    return fresh;
}

}
