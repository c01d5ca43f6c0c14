#include "standin/visit.h"

#include "data/storage/crypto.h"
#include "engine/core/guid.h"
#include "engine/core/log.h"
#include "standin/identity.h"
#include "standin/json_tree.h"

#include <algorithm>

namespace quarrytide {

// What was paid for is credited in any case, and once.
static bool isPaidFor(std::string_view actionType)
{
    return actionType == "economics.transactions.confirm-transaction";
}

static std::string idOfParcel(const JSONObject& parcel)
{
    return Guid::parse(textOr(parcel, "id", "")).toString();
}

void Visit::enter(const std::string& id)
{
    auto found = store.player(id);
    if (!found) throw Refusal("Unknown player");
    player = std::move(*found);
    // After the machine's clock was set back the player's goes on ahead of it. Once the machine has caught up by
    // itself, or because its clock was wrong then and has been put right, the two agree again.
    if (machineTime < player.updated) now = std::max(machineTime + player.clockAhead, player.updated);
}

StoredLink Visit::enter(const Credential& device)
{
    if (const auto known = store.link(device.provider, device.user)) {
        enter(known->player);
        return *known;
    }
    player = StoredPlayer{newId()};
    player.record = newRecord(player.id, newShortId(), now, settings.newPlayer);
    const StoredLink link{player.id};
    store.setLink(device.provider, device.user, link);
    save();
    return link;
}

void Visit::save()
{
    if (player.id.empty()) return;
    player.updated = now;
    player.clockAhead = now - machineTime;
    store.save(player);
}

// A visit with a wrong clock must not use up a subscription. So it lasts its time on the player's clock or on the
// machine's, whichever ends later. The machine's counts only when it shows a time after the purchase.
void Visit::moveSubscriptions()
{
    addEarlierSubscriptions();
    for (const StoredSubscription& bought : store.subscriptions(player.id)) {
        const int64_t byMachine =
            bought.boughtByMachine <= machineTime ? bought.boughtByMachine + now - machineTime : 0;
        JSONArray all = listAt(player.record, "coreData.subscriptions");
        if (JSONObject active = findBy(all, "subscriptionId", bought.id))
            active.set("validUntil", std::max(bought.bought, byMachine) + bought.duration);
    }
}

// Of one from an older version, or whose end was changed by hand, only the end is known. What was left of it at the
// player's last visit counts from there.
void Visit::addEarlierSubscriptions()
{
    const JSONArray all = objectAt(player.record, "coreData").getArray("subscriptions");
    if (!all) return;
    const auto known = store.subscriptions(player.id);
    for (const JSONType& entry : all) {
        const std::string id = textOr(entry.toObject(), "subscriptionId", "");
        if (std::ranges::find(known, id, &StoredSubscription::id) != known.end()) continue;
        const int64_t left = entry.toObject().getLong("validUntil") - player.updated;
        store.setSubscription(player.id, {id, player.updated, player.updated - player.clockAhead, left});
    }
}

Credential Visit::checked(const JSONObject& credential) const
{
    const Credential found{textIn(credential, "id"), textIn(credential, "user")};
    const std::string expected = Crypto::hash64(found.user + settings.protocol.deviceSalt);
    if (found.user.empty() || !isSameSecret(textOr(credential, "token", ""), expected))
        throw Refusal("Wrong credential");
    return found;
}

Credential Visit::checkedDevice(const JSONObject& information) const
{
    JSONObject device = findBy(listIn(information, "providers"), "id", "device");
    if (!device) throw Refusal("No device credential");
    return checked(device);
}

void Visit::apply(const JSONArray& parcels, int64_t since)
{
    if (!parcels) return;
    for (const JSONType& parcel : parcels)
        if (parcel.isObject()) apply(parcel.toObject(), since);
    const auto first = std::ranges::find_if(parcels, [](const JSONType& parcel) { return parcel.isObject(); });
    if (first != parcels.end()) store.endBatch(player.id, idOfParcel(first->toObject()));
}

static constexpr int64_t latestTime = 253'402'300'799'999; // the end of the year 9999

// A parcel that can't be carried out still counts as delivered: refused, it would come again and again. What it brings
// may hold times from just before its own, so the player's clock doesn't stay behind them.
void Visit::apply(const JSONObject& parcel, int64_t since)
{
    const std::string type = textOr(parcel, "actionType", "").substr(0, 100);
    const std::string version = textOr(parcel, "apiVersion", "").substr(0, 100);
    const std::string id = idOfParcel(parcel);
    const auto note = [&](std::string_view what) {
        log.note(what, {{"action", type}, {"version", version}, {"id", id}});
    };
    if (!store.remember(player.id, id)) return note("skipped");
    try {
        const int64_t time = parcel.getLong("time");
        if (time < since && !isPaidFor(type)) return note("outdated");
        if (time > latestTime) throw BadRequest("a time beyond the calendar");
        now = std::max(now, time);
        if (now > player.updated) player.keepTime();
        JSONObject data = parcel.getObject("data") ? parcel.getObject("data") : JSONObject();
        const auto place = placeOfState(type, data);
        if (place && !store.isNewest(player.id, *place, time)) return note("overtaken");
        const bool known = applyAction(type, version, {player.record, data, now, *this});
        note(known ? "applied" : "unknown");
        if (!known) logWarning("The local backend doesn't know the action " + type + " " + version);
    } catch (const DatabaseError&) {
        throw;
    } catch (const std::exception& error) {
        note("unreadable");
        logWarning("The local backend can't read the action " + type + ": " + error.what());
    }
}

JSONObject newRecord(const std::string& id, const std::string& displayId, int64_t now, const NewPlayerSettings& start)
{
    JSONObject record;
    record.set("id", id);
    record.set("displayId", displayId);
    record.set("created", now);
    record.set("launch", 0);
    JSONObject profile = objectAt(record, "profile");
    profile.set("photo", "");
    profile.set("avatar", 1);
    profile.set("petName", "");
    JSONObject core = objectAt(record, "coreData");
    core.set("coins", start.coins);
    core.set("crystals", start.crystals);
    core.set("migrationVersion", 0);
    objectAt(record, "mergeData");
    objectAt(record, "ongoingEvents.dailyBonus");
    for (const std::string& tutorial : start.finishedTutorials) {
        JSONObject done =
            getOrAddBy(listAt(record, "mergeData.tutorialStatuses.completedTutorials"), "tutorialId", tutorial);
        addTo(done, "timesCompleted", 1);
        done.set("recordedProgression", 0);
    }
    return record;
}

}
