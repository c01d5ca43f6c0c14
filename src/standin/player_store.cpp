/*
 * Keeps players, log-ins, payments, subscriptions and friendships in SQL tables, mostly with one
 * short statement per method. Several methods let a key of the schema decide instead of looking
 * first: a duplicate is ignored, replaced or turned down, and the rows that come back tell which.
 * Content that can't be right is reported through failAsDamaged, both in the check of the whole
 * file and when a player or link is read. A player is read with the text of his record, which save
 * compares to skip needless writes.
 */
#include "standin/player_store.h"

#include "standin/identity.h"

#include <algorithm>

namespace quarrytide {

// The indexes whose names begin with "checked" are there for Database::check().
static const char* const schema = R"(
CREATE TABLE IF NOT EXISTS secrets (secret TEXT);
CREATE TABLE IF NOT EXISTS players (id TEXT PRIMARY KEY, record TEXT, reset_at INTEGER, updated INTEGER);
CREATE TABLE IF NOT EXISTS clocks (player TEXT PRIMARY KEY, ahead INTEGER);
CREATE TABLE IF NOT EXISTS links (provider TEXT, user TEXT, player TEXT, since INTEGER, PRIMARY KEY (provider, user));
CREATE TABLE IF NOT EXISTS parcels (number INTEGER PRIMARY KEY AUTOINCREMENT, player TEXT, id TEXT, UNIQUE (player, id));
CREATE INDEX IF NOT EXISTS newest_parcels ON parcels (player, number);
CREATE TABLE IF NOT EXISTS batches (player TEXT, start INTEGER, PRIMARY KEY (player, start));
CREATE TABLE IF NOT EXISTS states (player TEXT, place TEXT, time INTEGER, PRIMARY KEY (player, place));
CREATE TABLE IF NOT EXISTS payments (id TEXT PRIMARY KEY, player TEXT, info TEXT, credited INTEGER);
CREATE TABLE IF NOT EXISTS subscriptions (player TEXT, id TEXT, bought INTEGER, bought_by_machine INTEGER,
    duration INTEGER, PRIMARY KEY (player, id));
CREATE TABLE IF NOT EXISTS friends (player TEXT, friend TEXT, PRIMARY KEY (player, friend));
CREATE TABLE IF NOT EXISTS requests (id TEXT PRIMARY KEY, recipient TEXT, sender TEXT, type TEXT, date INTEGER,
    UNIQUE (recipient, sender, type));
CREATE INDEX IF NOT EXISTS checked_secrets ON secrets (secret);
CREATE INDEX IF NOT EXISTS checked_players ON players (id, checksum(record), reset_at, updated);
CREATE INDEX IF NOT EXISTS checked_clocks ON clocks (player, ahead);
CREATE INDEX IF NOT EXISTS checked_links ON links (provider, user, player, since);
CREATE INDEX IF NOT EXISTS checked_states ON states (player, place, time);
CREATE INDEX IF NOT EXISTS checked_subscriptions ON subscriptions (player, id, bought, bought_by_machine, duration);
CREATE INDEX IF NOT EXISTS checked_payments ON payments (id, player, info, credited);
)";

// Null stands for text that can't be read as a JSON object, so that callers can decide what the
// damage means.
static JSONObject recordIn(const std::string& text)
{
    try {
        return JSONType::parse(text).toObject();
    } catch (const std::exception&) { // It is no JSON.
        return nullptr;
    }
}

// Looks for damage in the content: each record must be readable, and each link must lead to a
// player who exists.
static void check(Database& database)
{
    for (const auto& row : database("SELECT record FROM players"))
        if (!recordIn(row[0])) database.failAsDamaged();
    if (!database("SELECT 1 FROM links WHERE player NOT IN (SELECT id FROM players)").empty()) database.failAsDamaged();
}

// Each game has to log in anew, and learns then that its player has gone back.
static const char* const whenItGoesBack = "DELETE FROM secrets; UPDATE links SET since = 9223372036854775807;";

// The number in whenItGoesBack is StoredLink::sinceDamage, the largest 64-bit value, so any
// parcel's time lies before such a link. With the secrets gone, secret() draws a new one, and
// tokens sealed with the old one no longer fit.
PlayerStore::PlayerStore(const std::string& path)
    : database(path, {schema, check, whenItGoesBack})
{
}

std::string PlayerStore::secret()
{
    const auto rows = database("SELECT secret FROM secrets");
    if (!rows.empty()) return rows[0][0];
    const std::string fresh = newSecret();
    database("INSERT INTO secrets VALUES (?)", {fresh});
    return fresh;
}

std::optional<StoredPlayer> PlayerStore::player(const std::string& id)
{
    // A player without a row in clocks still has to be found, hence the LEFT JOIN; his clock then
    // counts as 0 ahead.
    const auto rows = database("SELECT record, reset_at, updated, ifnull(ahead, 0) FROM players"
                               " LEFT JOIN clocks ON player = id WHERE id = ?",
        {id});
    if (rows.empty()) return std::nullopt;
    const JSONObject record = recordIn(rows[0][0]);
    if (!record) database.failAsDamaged();
    // The last field is the text just as it was read, for save to compare with.
    return StoredPlayer{id, record, std::stoll(rows[0][1]), std::stoll(rows[0][2]), std::stoll(rows[0][3]), rows[0][0]};
}

void PlayerStore::save(StoredPlayer& player)
{
    std::string text = player.record.ToString();
    // A change of resetAt, updated or clockAhead alone isn't noticed here. setResetTime and
    // keepTime clear the stored text for that reason: even an empty object is written as {}, so it
    // differs from empty text and all fields get saved.
    if (text == player.stored) return;
    player.stored = std::move(text);
    database("INSERT OR REPLACE INTO players VALUES (?, ?, ?, ?)",
        {player.id, player.stored, player.resetAt, player.updated});
    database("INSERT OR REPLACE INTO clocks VALUES (?, ?)", {player.id, player.clockAhead});
}

std::optional<StoredLink> PlayerStore::link(const std::string& provider, const std::string& user)
{
    const auto rows = database("SELECT player, since FROM links WHERE provider = ? AND user = ?", {provider, user});
    if (rows.empty()) return std::nullopt;
    // The player must exist, or the caller would get a link that leads nowhere.
    if (database("SELECT 1 FROM players WHERE id = ?", {rows[0][0]}).empty()) database.failAsDamaged();
    return StoredLink{rows[0][0], std::stoll(rows[0][1])};
}

// A log-in leads to one player, so a new link replaces the old one; a player may have several
// log-ins.
void PlayerStore::setLink(const std::string& provider, const std::string& user, const StoredLink& link)
{
    database("INSERT OR REPLACE INTO links VALUES (?, ?, ?, ?)", {provider, user, link.player, link.since});
}

void PlayerStore::noteThatGameKnows(const std::string& player)
{
    // Only the mark toldOfDamage is cleared. A link that still holds sinceDamage or sinceChoice
    // waits for a log-in and must keep its value.
    database("UPDATE links SET since = 0 WHERE player = ? AND since = ?", {player, StoredLink::toldOfDamage});
}

std::optional<std::string> PlayerStore::newestDevice()
{
    // The time belongs to the player, not to the device, so two devices of the same player rank
    // equally.
    const auto rows = database("SELECT user FROM links JOIN players ON players.id = player WHERE provider = 'device'"
                               " ORDER BY updated DESC LIMIT 1");
    return rows.empty() ? std::nullopt : std::optional(rows[0][0]);
}

bool PlayerStore::remember(const std::string& player, const std::string& parcel)
{
    // RETURNING gives a row only if one was inserted. For a known pair of player and id the insert
    // is ignored, and the empty result means a repeat.
    return !database("INSERT OR IGNORE INTO parcels (player, id) VALUES (?, ?) RETURNING number", {player, parcel})
                .empty();
}

// A batch whose answer was lost comes again as a whole, so ids are forgotten only up to the start of a batch.
void PlayerStore::endBatch(const std::string& player, const std::string& firstParcel)
{
    // A batch is known by the number of its first parcel. If it comes again, that parcel still has
    // its old number, and no second start is added.
    database("INSERT OR IGNORE INTO batches SELECT player, number FROM parcels WHERE player = ? AND id = ?",
        {player, firstParcel});
    // Finds the newest batch start that is no later than the player's 10,000th newest parcel. With
    // parcels 1 to 10,500 and batches starting at 1, 400 and 900, that parcel is 501 and the cut
    // 400: parcels 1 to 399 go and 10,101 stay. With fewer than 10,000 parcels the inner query
    // finds nothing, so there is no cut.
    const auto cut = database("SELECT start FROM batches WHERE player = ?1 AND start <="
                              " (SELECT number FROM parcels WHERE player = ?1 ORDER BY number DESC LIMIT 1 OFFSET ?2)"
                              " ORDER BY start DESC LIMIT 1",
        {player, rememberedParcels - 1});
    if (cut.empty()) return;
    const int64_t start = std::stoll(cut[0][0]);
    database("DELETE FROM parcels WHERE player = ? AND number < ?", {player, start});
    database("DELETE FROM batches WHERE player = ? AND start < ?", {player, start});
}

bool PlayerStore::isNewest(const std::string& player, const std::string& place, int64_t time)
{
    // Compares and stores in one statement. If 500 is stored, 400 changes nothing and returns no
    // row, while 500 and 600 do. An equal time counts as newest, so a state that is sent again can
    // be applied again.
    return !database("INSERT INTO states VALUES (?, ?, ?) ON CONFLICT DO UPDATE SET time = excluded.time"
                     " WHERE excluded.time >= time RETURNING time",
        {player, place, time})
                .empty();
}

// Needed when a player begins anew: times kept from the old progress could turn down states of the
// new one.
void PlayerStore::forgetStates(const std::string& player)
{
    database("DELETE FROM states WHERE player = ?", {player});
}

std::vector<StoredSubscription> PlayerStore::subscriptions(const std::string& player)
{
    std::vector<StoredSubscription> found;
    for (const auto& row :
        database("SELECT id, bought, bought_by_machine, duration FROM subscriptions WHERE player = ?", {player}))
        found.push_back({row[0], std::stoll(row[1]), std::stoll(row[2]), std::stoll(row[3])});
    return found;
}

void PlayerStore::setSubscription(const std::string& player, const StoredSubscription& subscription)
{
    // There is one row for each player and subscription, so a renewal overwrites the earlier
    // times.
    database("INSERT OR REPLACE INTO subscriptions VALUES (?, ?, ?, ?, ?)",
        {player, subscription.id, subscription.bought, subscription.boughtByMachine, subscription.duration});
}

void PlayerStore::forgetSubscriptions(const std::string& player)
{
    database("DELETE FROM subscriptions WHERE player = ?", {player});
}

void PlayerStore::addPayment(const std::string& id, const std::string& player, const JSONObject& info)
{
    // A plain INSERT, unlike the replacing ones elsewhere: an id used twice must not turn a
    // credited payment back into an open one.
    database("INSERT INTO payments VALUES (?, ?, ?, 0)", {id, player, info.ToString()});
    copyAtOnce();
}

std::optional<StoredPayment> PlayerStore::payment(const std::string& id)
{
    const auto rows = database("SELECT player, info, credited FROM payments WHERE id = ?", {id});
    if (rows.empty()) return std::nullopt;
    return StoredPayment{rows[0][0], JSONObject(rows[0][1]), rows[0][2] == "1"};
}

void PlayerStore::markCredited(const std::string& payment)
{
    database("UPDATE payments SET credited = 1 WHERE id = ?", {payment});
    // If an older copy came back without this mark, the same payment could be credited again.
    copyAtOnce();
}

void PlayerStore::movePayments(const std::string& from, const std::string& to)
{
    // confirmPayment accepts a payment only from its own player, so open ones have to move along
    // to be confirmed. Credited ones stay with the player who got the bundle.
    database("UPDATE payments SET player = ? WHERE player = ? AND credited = 0", {to, from});
}

std::vector<std::string> PlayerStore::friends(const std::string& player)
{
    std::vector<std::string> ids;
    // Rows get rising rowids, so the friends come in the order in which they were added.
    for (const auto& row : database("SELECT friend FROM friends WHERE player = ? ORDER BY rowid", {player}))
        ids.push_back(row[0]);
    return ids;
}

void PlayerStore::addFriends(const std::string& a, const std::string& b)
{
    // A friendship is two rows, one for each side, because friends() looks at one column only. A
    // side that is already there is left as it is.
    database("INSERT OR IGNORE INTO friends VALUES (?1, ?2), (?2, ?1)", {a, b});
}

void PlayerStore::removeFriends(const std::string& a, const std::string& b)
{
    // Both rows have to go, or one player would still list the other.
    database("DELETE FROM friends WHERE (player = ?1 AND friend = ?2) OR (player = ?2 AND friend = ?1)", {a, b});
}

std::vector<FriendRequest> PlayerStore::requests(const std::string& recipient)
{
    std::vector<FriendRequest> found;
    for (const auto& row :
        database("SELECT id, sender, type, date FROM requests WHERE recipient = ? ORDER BY rowid", {recipient}))
        found.push_back({row[0], row[1], row[2], std::stoll(row[3])});
    return found;
}

void PlayerStore::addRequest(const std::string& recipient, const FriendRequest& request)
{
    // The same sender, recipient and type allow one request. Asking again replaces the earlier
    // one, whose id is then gone, and puts the new one at the end of the list.
    database("INSERT OR REPLACE INTO requests VALUES (?, ?, ?, ?, ?)",
        {request.id, recipient, request.from, request.type, request.date});
}

void PlayerStore::closeRequest(const std::string& recipient, const std::string& id)
{
    // The recipient is part of the condition, so an id alone can't close a request made to
    // somebody else.
    database("DELETE FROM requests WHERE id = ? AND recipient = ?", {id, recipient});
}

}
