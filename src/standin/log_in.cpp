#include "standin/identity.h"
#include "standin/json_tree.h"
#include "standin/visit.h"

#include <algorithm>
#include <charconv>
#include <limits>

namespace quarrytide {

// Versions such as "1.01.100" count by their numbers.
static bool isOlder(std::string_view a, std::string_view b)
{
    const auto next = [](std::string_view& version) {
        const size_t dot = std::min(version.find('.'), version.size());
        int number = 0;
        std::from_chars(version.data(), version.data() + dot, number);
        version.remove_prefix(std::min(dot + 1, version.size()));
        return number;
    };
    while (!a.empty() || !b.empty()) {
        const int left = next(a), right = next(b);
        if (left != right) return left < right;
    }
    return false;
}

// The first answer says launch 1, until the game has marked its save as up to date.
static void countLaunch(const JSONObject& record)
{
    const int launch = record.getInt("launch");
    if (launch == 1 && objectAt(record, "coreData").getInt("migrationVersion") == 0) return;
    addTo(record, "launch", 1);
}

JSONObject authenticate(Visit& visit, const JSONObject& request)
{
    JSONObject information = objectIn(request, "authenticationInformation");
    const Credential device = visit.checkedDevice(information);
    JSONObject answer;
    if (isOlder(textOr(information, "version", ""), visit.settings.oldestVersion)) {
        answer.set("forceUpdate", true); // the changes stay with the game until it is up to date
        return answer;
    }
    const StoredLink link = visit.enter(device);
    visit.player.keepTime(); // The game is told it.
    const std::string givenUp = textOr(request, "givenUp", "");
    if (givenUp == visit.player.nameOfProgress()) beginAnew(visit);
    // The game goes on to name the old progress until it hears of the new one. All that it reports belongs to the old.
    constexpr int64_t never = std::numeric_limits<int64_t>::max();
    const int64_t progressBegan = givenUp.empty() ? visit.player.resetAt : never;
    visit.apply(request.getArray("pendingActions"), std::max(link.since, progressBegan));
    // The game has handed over all that it had queued before. What follows is new, whatever the clock did meanwhile.
    const bool wentBack = link.since == StoredLink::sinceDamage || link.since == StoredLink::toldOfDamage;
    const int64_t since = wentBack ? StoredLink::toldOfDamage : 0;
    if (link.since != since) visit.store.setLink(device.provider, device.user, {link.player, since});
    answer.set("wentBack", wentBack);
    visit.moveSubscriptions();
    countLaunch(visit.player.record);
    answer.set("accessToken", accessToken(visit.player.id, visit.store.secret()));
    answer.set("forceUpdate", false);
    answer.set("player", visit.player.record);
    answer.set("priceList", visit.settings.priceList);
    answer.set("remoteConfig", visit.settings.remoteConfig);
    return answer;
}

static JSONObject summary(const StoredPlayer& player)
{
    JSONObject experience = findBy(listAt(player.record, "mergeData.experienceInfos"), "tableId", "main");
    JSONObject core = objectAt(player.record, "coreData");
    JSONObject summary;
    summary.set("id", player.id);
    summary.set("coins", core.getInt("coins"));
    summary.set("crystals", core.getInt("crystals"));
    summary.set("level", experience ? experience.getInt("level") : 1);
    return summary;
}

// Links a social account to the player in play. An account that belongs to another player waits for a choice; both
// log-ins then lead to the chosen player.
JSONObject mergeProfile(Visit& visit, const JSONObject& request)
{
    JSONObject information = objectIn(request, "authenticationInformation");
    const Credential device = visit.checkedDevice(information);
    std::vector<Credential> accounts;
    for (const JSONType& credential : listIn(information, "providers"))
        if (credential.toObject().getString("id") != "device") accounts.push_back(visit.checked(credential.toObject()));
    if (accounts.empty()) throw Refusal("No account to link");
    const Credential& account = accounts.front();

    visit.enter(device);
    const auto owner = visit.store.link(account.provider, account.user);
    const std::string current = visit.player.id, previous = owner ? owner->player : current;
    const std::string chosen = previous == current ? current : textOr(request, "preferedId", "");
    JSONObject verdict;
    verdict.set("merge", !chosen.empty());
    if (chosen.empty()) {
        verdict.set("currentPlayer", summary(visit.player));
        if (const auto other = visit.store.player(previous)) verdict.set("previousPlayer", summary(*other));
    } else {
        if (chosen != current && chosen != previous) throw Refusal("Neither of the two players");
        const std::string other = chosen == current ? previous : current;
        visit.store.setLink(account.provider, account.user, {chosen});
        if (chosen != current) {
            visit.store.setLink(device.provider, device.user, {chosen, StoredLink::sinceChoice});
            visit.enter(chosen);
        }
        if (other != chosen) {
            visit.player.record.set("previousId", other);
            visit.store.movePayments(other, chosen);
        }
        verdict.set("mergedPlayerId", chosen);
    }
    JSONObject answer;
    answer.set("playerMergeProfileResult", verdict);
    return answer;
}

// There is no other company behind our accounts: their first token is already the lasting one.
JSONObject exchangeToken(Visit& visit, const JSONObject& request)
{
    JSONObject credential = objectIn(request, "token");
    visit.checked(credential);
    JSONObject answer;
    answer.set("token", credential);
    return answer;
}

}
