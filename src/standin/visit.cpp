#include "standin/visit.h"

#include "data/storage/crypto.h"
#include "engine/core/guid.h"
#include "engine/core/log.h"
#include "standin/identity.h"
#include "standin/json_tree.h"

#include <algorithm>

namespace quarrytide {

static std::string idOfParcel(const JSONObject& parcel)
{
    return Guid::parse(textOr(parcel, "id", "")).toString();
}

void Visit::enter(const std::string& id)
{
    auto found = store.player(id);
    if (!found) throw Refusal("Unknown player");
    player = std::move(*found);
    // The clock was set back since the reset. Times no longer tell old progress from new, and the new must not be lost.
    const bool hasLoggedInSince = player.record.getInt("launch") > 0;
    if (hasLoggedInSince && now < player.resetAt) player.setResetTime(0);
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
    store.save(player);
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

// A parcel that can't be carried out still counts as delivered: refused, it would come again and again.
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
        if (parcel.getLong("time") < since) return note("outdated");
        JSONObject data = parcel.getObject("data") ? parcel.getObject("data") : JSONObject();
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
