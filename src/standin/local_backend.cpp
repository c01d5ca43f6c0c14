/*
 * Turns a request's text into a reply's text. answer() takes the lock and turns what carryOut()
 * throws into a refusal; carryOut() checks the request, picks its handler from the routes and runs
 * it on a Visit inside a transaction. The order there is enter, handler, save, commit and then the
 * reply, so a throw before the commit leaves the store as it was. The public methods that use the
 * store or the settings lock for themselves, and the lock isn't recursive, so they must not call
 * one another; find() and carryOut() expect it to be held.
 */
#include "standin/local_backend.h"

#include "backend/protocol/backend_messages.h"
#include "engine/core/log.h"
#include "standin/identity.h"
#include "standin/json_tree.h"
#include "standin/visit.h"

#include <algorithm>

namespace quarrytide {

namespace {
struct Route {
    std::string_view path;
    JSONObject (*answer)(Visit&, const JSONObject&);
    // The handlers of routes without a token check the credentials in the request themselves.
    bool needsToken = true;
};

constexpr Route routes[] = {
    {"/api/authenticate/", authenticate, false},
    {"/api/merge-profile/", mergeProfile, false},
    {"/api/apple-token/", exchangeToken, false},
    {"/api/update-me/", updateMe},
    {"/api/reset-progress/", resetProgress},
    {"/api/create-payment/", createPayment},
    {"/api/friends/get-friends/", getFriends},
    {"/api/friends/get-requests/", getRequests},
    {"/api/friends/send-request/", sendRequests},
    {"/api/friends/confirm-friend-request/", confirmFriendRequest},
    {"/api/friends/confirm-requests/", confirmRequests},
    {"/api/friends/delete-friend/", deleteFriend},
    {"/api/tournament/get-players/", getOpponents},
};

bool isDeeper(const JSONType& value, int levels)
{
    if (!value.isObject() && !value.isArray()) return false;
    // The outermost object is the first level: with 1, {"a":1} passes, while {"a":{}} is too deep.
    // The recursion ends here, so the setting bounds its depth, and not the request.
    if (levels == 0) return true;
    if (value.isArray())
        return std::ranges::any_of(value.toArray(), [=](const JSONType& entry) { return isDeeper(entry, levels - 1); });
    return std::ranges::any_of(
        value.toObject().root(), [=](const auto& entry) { return isDeeper(entry.second, levels - 1); });
}

JSONObject parsed(const std::string& request)
{
    try {
        if (JSONObject object = JSONType::parse(request).toObject()) return object;
    } catch (const std::exception&) {
    }
    throw Refusal("The request is no JSON object");
}

std::string replyText(int64_t time, const JSONObject& data, const std::string& refusal, bool needsLogIn = false)
{
    BackendResponse<JSONObject> reply;
    // An empty object counts as success, and only a null one as a refusal. Handlers with nothing
    // to tell therefore return {}.
    reply.success = bool(data);
    reply.backendTime = time;
    if (data) {
        reply.data = data;
    } else {
        reply.error.emplace().message = refusal;
        reply.error->needsLogIn = needsLogIn;
    }
    return reply.toJSON().ToString();
}
}

LocalBackend::LocalBackend(
    StandInSettings settings, const std::string& dataFolder, Now now, OnStoreFailure onStoreFailure)
    : settings(std::move(settings))
    , now(std::move(now))
    , onStoreFailure(std::move(onStoreFailure))
    , store(dataFolder + "/players.db")
{
}

std::string LocalBackend::success(const JSONObject& data) const
{
    return replyText(time(), data, {});
}

std::string LocalBackend::refusal(const std::string& message, bool needsLogIn) const
{
    return replyText(time(), nullptr, message, needsLogIn);
}

std::string LocalBackend::answer(const std::string& route, const std::string& token, const std::string& request)
{
    // Held until the reply is ready, also while onStoreFailure runs. That callback must therefore
    // not call answer(), player() or another method that locks, or the thread would wait for
    // itself.
    const std::lock_guard guard(lock);
    const auto refuse = [&](const std::string& why, bool needsLogIn = false) {
        events.note("refused", {{"route", route}, {"why", why}});
        logWarning("The local backend refused " + route + ": " + why);
        return refusal(why, needsLogIn);
    };
    // StoreDamage is a StoreFailure, and that a std::exception, so the narrower types must be
    // caught first. By the time one is caught, the transaction in carryOut() has been destroyed,
    // and the store can be reopened.
    try {
        return carryOut(route, token, request);
    } catch (const NotLoggedIn& refusal) {
        return refuse(refusal.what(), true);
    } catch (const Refusal& refusal) {
        return refuse(refusal.what());
    } catch (const BadRequest& bad) {
        return refuse(std::string("The request has ") + bad.what());
    } catch (const StoreDamage&) {
        reopenStore();
        return refuse("The players were damaged");
    } catch (const StoreFailure& failure) {
        reportFailure(failure);
        return refuse("The backend can't keep its players");
    } catch (const std::exception& error) {
        logError("The local backend failed at " + route + ": " + error.what());
        return refuse("The backend failed");
    }
}

void LocalBackend::reopenStore()
{
    // Called from catch blocks, where a new exception would pass the blocks beside it and reach
    // the caller of answer().
    try {
        store.reopen();
    } catch (const StoreFailure& failure) {
        reportFailure(failure);
    }
}

void LocalBackend::reportFailure(const StoreFailure& failure)
{
    logError(failure.what());
    if (onStoreFailure) onStoreFailure(failure.what());
}

std::string LocalBackend::carryOut(const std::string& path, const std::string& token, const std::string& request)
{
    const Route* route = std::ranges::find(routes, path, &Route::path);
    if (route == std::end(routes)) throw Refusal("Unknown route");
    if (request.size() > static_cast<size_t>(settings.largestRequestInKilobytes) * 1024)
        throw Refusal("The request is too large");
    const JSONObject envelope = parsed(request);
    if (isDeeper(envelope, settings.deepestRequest)) throw Refusal("The request is nested too deeply");

    // The time is read once, so that the visit and the reply's backendTime agree. The transaction
    // is made after the visit and thus ends before it.
    Visit visit(store, settings, events, time());
    Database::Transaction transaction = store.begin();
    if (route->needsToken) {
        const std::string id = playerOfToken(token, store.secret());
        if (id.empty()) throw NotLoggedIn();
        visit.enter(id);
    }
    JSONObject entity = envelope.getObject("data");
    // A request without "data" reaches the handler as an empty object, so the handler's own checks
    // decide what is missing.
    JSONObject answer = route->answer(visit, entity ? entity : JSONObject());
    visit.save();
    transaction.commit();
    events.note("answered", {{"route", path}, {"player", masked(visit.player.id)}});
    return replyText(visit.now, answer, {});
}

std::optional<StoredPlayer> LocalBackend::find(const std::string& user)
{
    // A device's log-in wins over a player id of the same text. When its link names a player who
    // isn't stored, the search ends there.
    if (const auto link = store.link("device", user)) return store.player(link->player);
    return store.player(user);
}

bool LocalBackend::completePurchase(
    const std::string& user, const std::string& productId, const std::string& transactionId)
{
    const std::lock_guard guard(lock);
    // Only damage is handled here; other failures go on to the caller, with nothing committed.
    try {
        const auto found = find(user);
        if (!found) return false;
        Visit visit(store, settings, events, time());
        Database::Transaction transaction = store.begin();
        visit.enter(found->id);
        visit.completePurchase(productId, transactionId);
        visit.save();
        transaction.commit();
        return true;
    } catch (const StoreDamage&) {
        reopenStore();
        return false;
    }
}

std::optional<std::string> LocalBackend::newestDevice()
{
    const std::lock_guard guard(lock);
    return store.newestDevice();
}

JSONObject LocalBackend::player(const std::string& user)
{
    const std::lock_guard guard(lock);
    const auto found = find(user);
    return found ? found->record : nullptr;
}

void LocalBackend::addPlayer(const std::string& device)
{
    const std::lock_guard guard(lock);
    Visit visit(store, settings, events, time());
    Database::Transaction transaction = store.begin();
    visit.enter(Credential{"device", device});
    transaction.commit();
}

bool LocalBackend::setPlayer(const std::string& user, const JSONObject& record, bool isNewProgress)
{
    const std::lock_guard guard(lock);
    auto found = find(user);
    if (!found) return false;
    // One transaction covers the record, which is replaced whole, and the subscriptions, so that
    // the two can't disagree.
    Database::Transaction transaction = store.begin();
    found->record = record;
    if (isNewProgress) found->setResetTime(time());
    store.save(*found);
    store.forgetSubscriptions(found->id); // They end as the record says now.
    transaction.commit();
    return true;
}

void LocalBackend::configure(const JSONObject& changes)
{
    const std::lock_guard guard(lock);
    // Copied, because the caller still holds the tree and could change it without the lock. A
    // missing key leaves its setting alone, and nothing here is written to the store.
    if (JSONObject list = changes.getObject("priceList")) settings.priceList = copyOf(list);
    if (JSONObject config = changes.getObject("remoteConfig")) settings.remoteConfig = copyOf(config);
    if (JSONObject start = changes.getObject("newPlayer")) settings.newPlayer.fromJSON(start);
    settings.oldestVersion = textOr(changes, "oldestVersion", settings.oldestVersion);
}

}
