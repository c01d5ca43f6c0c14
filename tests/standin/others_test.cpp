#include "phone.h"

#include <set>

namespace quarrytide {

using Opponents = StandInTest;
using Friends = StandInTest;
using Merging = StandInTest;

static const char* const opponentsRoute = "/api/tournament/get-players/";

static std::vector<std::string> idsOf(const JSONArray& players)
{
    std::vector<std::string> ids;
    for (const JSONType& player : players) ids.push_back(player.toObject().getString("fullId").value_or(""));
    return ids;
}

static std::string quoted(const std::vector<std::string>& ids)
{
    return JSONArray::toArray(ids).ToString();
}

TEST_F(Opponents, StayTheSameForTheWholeTournament)
{
    Phone game = phone();
    game.logIn();
    const auto match = [&](const std::vector<std::string>& ignored) {
        return game
            .post(opponentsRoute,
                R"({"playerIds":[],"ignoreIds":)" + quoted(ignored) + R"(,"neededPlayers":24,"matchWithNew":true})")
            .data()
            .getArray("opponentsList");
    };
    const std::vector<std::string> first = idsOf(match({})), second = idsOf(match(first));
    EXPECT_EQ(std::set(first.begin(), first.end()).size(), 24);
    EXPECT_EQ(second.size(), 24);
    for (const std::string& id : second) EXPECT_EQ(std::ranges::count(first, id), 0);

    std::vector<std::string> known = first;
    known.insert(known.begin() + 5, "somebody-who-is-gone");
    const auto scores = [&] {
        const JSONArray players =
            game.post(opponentsRoute,
                    R"({"playerIds":)" + quoted(known) + R"(,"ignoreIds":[],"neededPlayers":0,"matchWithNew":false})")
                .data()
                .getArray("opponentsList");
        EXPECT_EQ(idsOf(players), known);
        return std::pair(players.getObject(0).getInt("weekendTournamentScore"),
            players.getObject(24).getInt("weekendTournamentScore"));
    };
    const auto save = [&] {
        game.update(parcel("gameEvents.weekend-tournament.update",
            R"({"weekendTournament":{"id":"t","startTime":)" + std::to_string(*now) + "}}"));
    };
    EXPECT_EQ(scores(), std::pair(0, 0));
    save();
    *now += 24 * 3'600'000;
    EXPECT_EQ(scores(), std::pair(106, 2)); // half of 2880 / 13.5, and of 2880 / (230 * 2.92)
    save(); // the extra hour begins anew
    EXPECT_EQ(scores(), std::pair(106, 2));
    *now += 100 * 3'600'000;
    EXPECT_EQ(scores(), std::pair(213, 4));
}

TEST_F(Friends, AreMadeOnBothSides)
{
    Phone ann = phone("mb-11111111-1"), ben = phone("mb-22222222-2");
    const std::string annId = *ann.logIn().player().getString("id"), benId = *ben.logIn().player().getString("id");
    ben.update(parcel("social.change-nickname", R"({"nick":"Ben","petName":""})"));
    const auto friendsOf = [](Phone& game) {
        const JSONObject lists =
            game.post("/api/friends/get-friends/", R"({"socialFriends":[]})").data().getObject("friendsList");
        EXPECT_EQ(lists.getArray("random").Count(), 20);
        return idsOf(lists.getArray("game"));
    };
    EXPECT_TRUE(friendsOf(ann).empty());
    ben.post("/api/friends/send-request/",
        R"({"requests":[{"recipientId":")" + annId + R"(","requestType":"friend-request"},{"recipientId":")" + annId
            + R"(","requestType":"other"}]})");
    const JSONArray requests = ann.post("/api/friends/get-requests/", "{}").data().getArray("requests");
    EXPECT_THAT(requests,
        IsJson(R"([{"requestId":"<new>","fromId":")" + benId
            + R"(","requestDate":1700000000000,"profile":{"photo":"","avatar":1,"petName":"","nickname":"Ben"},)"
              R"("requestType":"friend-request"}])"));
    const std::string accept = R"({"requestId":")" + *requests.getObject(0).getString("requestId") + R"("})";
    EXPECT_FALSE(ben.post("/api/friends/confirm-friend-request/", accept).success());
    EXPECT_THAT(ann.post("/api/friends/confirm-friend-request/", accept).data(),
        IsJson(R"({"friendAdded":true,"tooManyFriends":false})"));
    EXPECT_EQ(friendsOf(ann), std::vector{benId});
    EXPECT_EQ(friendsOf(ben), std::vector{annId});
    EXPECT_TRUE(ben.post("/api/friends/delete-friend/", R"({"friendId":")" + annId + R"("})").success());
    EXPECT_TRUE(friendsOf(ann).empty());
}

TEST_F(Merging, TwoPlayersOfOneAccountWaitForAChoice)
{
    Phone home = phone("mb-11111111-1"), away = phone("mb-22222222-2");
    const auto merge = [](Phone& game, const std::string& preferred, const std::string& account) {
        return game.post("/api/merge-profile/",
            R"({"authenticationInformation":{"providers":[)" + account + "," + game.device() + R"(]},"preferedId":)"
                + preferred + "}");
    };
    const auto verdict = [](const Phone::Reply& reply) { return reply.data().getObject("playerMergeProfileResult"); };
    const std::string account = home.credential("facebook", "ann");
    const std::string homeId =
        *home.logIn(parcel("economics.coins.add-coins", R"({"coins":900})")).player().getString("id");
    EXPECT_THAT(verdict(merge(home, "null", account)), IsJson(R"({"merge":true,"mergedPlayerId":")" + homeId + "\"}"));

    const std::string awayId = *away.logIn().player().getString("id");
    EXPECT_THAT(verdict(merge(away, "null", account)),
        IsJson(R"({"merge":false,"currentPlayer":{"id":")" + awayId
            + R"(","coins":100,"crystals":50,"level":1},"previousPlayer":{"id":")" + homeId
            + R"(","coins":1000,"crystals":50,"level":1}})"));
    EXPECT_FALSE(merge(away, "\"" + homeId + "\"", R"({"id":"facebook","user":"ann","token":"forged"})").success());
    EXPECT_FALSE(merge(away, R"("somebody-else")", account).success());

    *now += 1000;
    EXPECT_TRUE(verdict(merge(away, "\"" + homeId + "\"", account)).getBool("merge"));
    // What the game still had to report belongs to the player that it gave up.
    const std::string queued = parcel("economics.coins.add-coins", R"({"coins":7})", "1.0", "", *now + 1);
    const JSONObject player = away.logIn(queued).player();
    EXPECT_EQ(player.getString("id"), homeId);
    EXPECT_EQ(player.getString("previousId"), awayId);
    EXPECT_EQ(player.getObject("coreData").getInt("coins"), 1000);
}

}
