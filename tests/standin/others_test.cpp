/*
 * Plays out what happens between players: tournament opponents and their scores, friendships, and
 * two players who turn out to share one account. Phones report their changes in parcels and ask
 * the backend by route, and the tests compare the lists and records that come back. Scores depend
 * on the time since a reported start, so those tests move the shared clock *now by hand between
 * one question and the next. Order matters throughout, since a score needs a reported start and a
 * merge needs both players to exist.
 */
#include "phone.h"

#include <set>

namespace quarrytide {

using namespace testing;
using Opponents = StandInTest;
using Friends = StandInTest;
using Merging = StandInTest;

static const char* const opponentsRoute = "/api/tournament/get-players/";

// Keeps the order of the list, which callers compare directly. An entry without fullId becomes an
// empty string, so the sizes still agree.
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

// What the backend tells of known opponents.
static JSONArray opponentsOf(Phone& game, const std::vector<std::string>& known)
{
    // With neededPlayers at 0 and matchWithNew false nobody is added, so the answer follows the
    // known ids one for one.
    return game
        .post(opponentsRoute,
            R"({"playerIds":)" + quoted(known) + R"(,"ignoreIds":[],"neededPlayers":0,"matchWithNew":false})")
        .data()
        .getArray("opponentsList");
}

static std::vector<int> scoresOf(const JSONArray& opponents)
{
    std::vector<int> scores;
    for (const JSONType& opponent : opponents) scores.push_back(opponent.toObject().getInt("weekendTournamentScore"));
    return scores;
}

// The text in more is spliced in straight after startTime, so it must be empty or begin with a
// comma.
static void changeTournament(Phone& game, const std::string& id, int64_t start, const std::string& more = "")
{
    game.update(parcel("gameEvents.weekend-tournament.update",
        R"({"weekendTournament":{"id":")" + id + R"(","startTime":)" + std::to_string(start) + more + "}}"));
}

// Reports the opponents first and the start after them, under one id that serves as both
// tournamentId and matchId.
static void startTournament(
    Phone& game, const std::string& id, const std::vector<std::string>& opponents, int64_t start)
{
    game.update(parcel("gameEvents.tournament-match.update",
        R"({"tournamentMatch":{"tournamentId":")" + id + R"(","matchId":")" + id + R"(","playerIds":)"
            + quoted(opponents) + "}}"));
    changeTournament(game, id, start);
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
    // The declarators are initialised from left to right, so the second request can already ignore
    // everyone from the first.
    const std::vector<std::string> first = idsOf(match({})), second = idsOf(match(first));
    EXPECT_EQ(std::set(first.begin(), first.end()).size(), 24);
    EXPECT_EQ(second.size(), 24);
    for (const std::string& id : second) EXPECT_EQ(std::ranges::count(first, id), 0);

    std::vector<std::string> known = first;
    // An id that the backend does not know must still come back in its place. Put in the middle,
    // it leaves front() and back() as the two matched opponents whose scores are checked below.
    known.insert(known.begin() + 5, "somebody-who-is-gone");
    const auto scores = [&] {
        const JSONArray opponents = opponentsOf(game, known);
        EXPECT_EQ(idsOf(opponents), known);
        return scoresOf(opponents);
    };
    EXPECT_THAT(scores(), Each(0));
    startTournament(game, "t", known, *now);
    *now += 24 * 3'600'000;
    const std::vector<int> halfway = scores();
    EXPECT_THAT(halfway.front(), AllOf(Ge(97), Le(119))); // half of 2880 / 13.5, and a tenth more or less
    // 230 * 2.92 is 671.6 and 2880 / 671.6 is about 4.29; half of that is 2.14, which counts as 2.
    EXPECT_EQ(halfway.back(), 2); // half of 2880 / (230 * 2.92)

    *now += 25 * 3'600'000;
    // The reported start is now the present moment. Counted from there the scores would fall back
    // to 0, but they must go on from the first start.
    changeTournament(game, "t", *now, R"(,"isAdditionalTimeAdded":true)"); // The extra hour moves the start.
    const std::vector<int> final = scores();
    EXPECT_THAT(final.front(), AllOf(Ge(194), Le(237)));
    *now += 3'600'000;
    // The scores have reached their end, so one more hour adds nothing.
    EXPECT_EQ(scores(), final);
    EXPECT_THAT(scoresOf(opponentsOf(game, second)), Each(0))
        << "Nobody has reported the start of their tournament yet";
}

TEST_F(Opponents, HaveLuckOfTheirOwnInEachTournament)
{
    // Everybody meets the same 24 opponents each weekend, so only the tournament's id and start
    // can make the scores differ.
    std::vector<std::string> known = idsOf(StandInSettings::read().players);
    known.resize(24);
    Phone game = phone();
    game.logIn();
    std::set<int> scoresOfTheFirst;
    int winsOfTheSecond = 0;
    for (int weekend = 0; weekend < 20; ++weekend) {
        startTournament(game, std::to_string(weekend), known, *now);
        *now += 48 * 3'600'000;
        const std::vector<int> scores = scoresOf(opponentsOf(game, known));
        scoresOfTheFirst.insert(scores[0]);
        // Adds 1 when the second opponent beats the first. One such weekend in twenty is enough to
        // show that their ranking is not fixed.
        winsOfTheSecond += scores[1] > scores[0];
    }
    EXPECT_GT(scoresOfTheFirst.size(), 10);
    // The set is sorted, so its first and last elements are the lowest and highest of the twenty
    // scores.
    EXPECT_GE(*scoresOfTheFirst.begin(), 194);
    EXPECT_LE(*scoresOfTheFirst.rbegin(), 237);
    EXPECT_GT(winsOfTheSecond, 0);
}

TEST_F(Friends, AreMadeOnBothSides)
{
    Phone ann = phone("mb-11111111-1"), ben = phone("mb-22222222-2");
    const std::string annId = *ann.logIn().player().getString("id"), benId = *ben.logIn().player().getString("id");
    ben.update(parcel("social.change-nickname", R"({"nick":"Ben","petName":""})"));
    const auto friendsOf = [](Phone& game) {
        const JSONObject lists =
            game.post("/api/friends/get-friends/", R"({"socialFriends":[]})").data().getObject("friendsList");
        // Checked on every call, so the random list has to stay at 20 whether or not there are
        // friends.
        EXPECT_EQ(lists.getArray("random").Count(), 20);
        return idsOf(lists.getArray("game"));
    };
    EXPECT_TRUE(friendsOf(ann).empty());
    // Two requests go out, but only the one of type friend-request may reach Ann's list.
    ben.post("/api/friends/send-request/",
        R"({"requests":[{"recipientId":")" + annId + R"(","requestType":"friend-request"},{"recipientId":")" + annId
            + R"(","requestType":"other"}]})");
    const JSONArray requests = ann.post("/api/friends/get-requests/", "{}").data().getArray("requests");
    EXPECT_THAT(requests,
        IsJson(R"([{"requestId":"<new>","fromId":")" + benId
            + R"(","requestDate":1700000000000,"profile":{"photo":"","avatar":1,"petName":"","nickname":"Ben"},)"
              R"("requestType":"friend-request"}])"));
    const std::string accept = R"({"requestId":")" + *requests.getObject(0).getString("requestId") + R"("})";
    // The sender cannot accept his own request, and his attempt must leave it open for Ann to
    // confirm next.
    EXPECT_FALSE(ben.post("/api/friends/confirm-friend-request/", accept).success());
    EXPECT_THAT(ann.post("/api/friends/confirm-friend-request/", accept).data(),
        IsJson(R"({"friendAdded":true,"tooManyFriends":false})"));
    EXPECT_EQ(friendsOf(ann), std::vector{benId});
    EXPECT_EQ(friendsOf(ben), std::vector{annId});
    // Ben ends the friendship, and it has to vanish from Ann's list too.
    EXPECT_TRUE(ben.post("/api/friends/delete-friend/", R"({"friendId":")" + annId + R"("})").success());
    EXPECT_TRUE(friendsOf(ann).empty());
}

TEST_F(Merging, TwoPlayersOfOneAccountWaitForAChoice)
{
    Phone home = phone("mb-11111111-1"), away = phone("mb-22222222-2");
    // The preferred id is inserted as raw JSON: null goes in bare, while a player's id must bring
    // its own quotes.
    const auto merge = [](Phone& game, const std::string& preferred, const std::string& account) {
        return game.post("/api/merge-profile/",
            R"({"authenticationInformation":{"providers":[)" + account + "," + game.device() + R"(]},"preferedId":)"
                + preferred + "}");
    };
    const auto verdict = [](const Phone::Reply& reply) { return reply.data().getObject("playerMergeProfileResult"); };
    const std::string account = home.credential("facebook", "ann");
    const std::string homeId =
        *home.logIn(parcel("economics.coins.add-coins", R"({"coins":900})")).player().getString("id");
    // Nobody else holds the account yet, so it joins the home player without a question.
    EXPECT_THAT(verdict(merge(home, "null", account)), IsJson(R"({"merge":true,"mergedPlayerId":")" + homeId + "\"}"));

    const std::string awayId = *away.logIn().player().getString("id");
    // The account already belongs to the home player, so both are described and neither is
    // changed. His 1000 coins are the first 100 and the 900 added at login.
    EXPECT_THAT(verdict(merge(away, "null", account)),
        IsJson(R"({"merge":false,"currentPlayer":{"id":")" + awayId
            + R"(","coins":100,"crystals":50,"level":1},"previousPlayer":{"id":")" + homeId
            + R"(","coins":1000,"crystals":50,"level":1}})"));
    // Choosing takes a valid credential and an id that is one of the two players; either one wrong
    // is refused.
    EXPECT_FALSE(merge(away, "\"" + homeId + "\"", R"({"id":"facebook","user":"ann","token":"forged"})").success());
    EXPECT_FALSE(merge(away, R"("somebody-else")", account).success());

    *now += 1000;
    EXPECT_TRUE(verdict(merge(away, "\"" + homeId + "\"", account)).getBool("merge"));
    // What the game still had to report belongs to the player that it gave up.
    const std::string queued = parcel("economics.coins.add-coins", R"({"coins":7})", "1.0", "", *now + 1);
    // The parcel is dated after the merge, so its age cannot be why it is dropped. Had it counted,
    // the coins would be 1007.
    const JSONObject player = away.logIn(queued).player();
    EXPECT_EQ(player.getString("id"), homeId);
    EXPECT_EQ(player.getString("previousId"), awayId);
    EXPECT_EQ(player.getObject("coreData").getInt("coins"), 1000);
}

}
