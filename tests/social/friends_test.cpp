/*
 * Tests friends and their requests against the fake backend, with a second player who sends and
 * reads requests through the same addresses as the game. FriendsManager keeps the lists of
 * friends, RequestsManager the incoming requests and the limit on repeated ones, and ApiFriends
 * gathers outgoing requests into batches. The tests go through them from the asking to the
 * parting, then look at lost connections, odd answers and overlapping calls. Counting the requests
 * that the backend received shows whether work was done once or twice.
 */
#include "kit/play_test.h"
#include "social/friends/api_friends.h"
#include "social/friends/friends_manager.h"
#include "social/friends/friends_messages.h"
#include "social/friends/player_short_extensions.h"
#include "social/friends/requests_manager.h"
#include "social/other_player.h"

#include <fmt/format.h>

namespace quarrytide {
namespace {

using testing::ElementsAre;

struct Friends : PlayTest {
    Friends() { logIn(); }

    static FriendsManager& friends() { return FriendsManager::Instance(); }
    static RequestsManager& requests() { return RequestsManager::Instance(); }

    // The other player sends the request in his own name, with the logged-in player as its
    // recipient. The game learns of it at its next load.
    void sendToMe(OtherPlayer& sender, const char* type)
    {
        ApiSendRequests batch;
        batch.requests = {{player().fullId, type}};
        sender.ask<EmptyData>("/api/friends/send-request/", batch);
    }
    static std::vector<std::string> typesOf(const std::vector<RequestInfo>& all)
    {
        std::vector<std::string> types;
        for (const auto& request : all) types.push_back(request.requestType);
        return types;
    }
    // Asks the backend as the other player, so it shows what has really arrived there and not what
    // the game believes it has sent.
    static std::vector<std::string> waitingFor(OtherPlayer& other)
    {
        return typesOf(other.ask<ApiGetPendingRequestsResponse>("/api/friends/get-requests/", EmptyData()).requests);
    }
    // A player with nothing but an id, which is enough for the managers to tell friends apart.
    static Own<PlayerShort> someone(const std::string& id)
    {
        const auto someone = make<PlayerShort>();
        someone->fullId = id;
        return someone;
    }
};

TEST_F(Friends, AskForEnergyBecomeFriendsAndPart)
{
    OtherPlayer bo(*this, "bo");
    sendToMe(bo, RequestType::FRIEND_REQUEST);
    sendToMe(bo, RequestType::ASK_ENERGY);
    finish(friends().ensureFriendsLoaded());
    EXPECT_EQ(requests().unreadRequests.value(), 2);

    // Accepting them all answers the plea for energy but leaves the friend request, which needs a
    // decision of its own. The other player gets "send-energy" in return.
    EXPECT_THAT(typesOf(finish(requests().acceptAllRequests())), ElementsAre("ask-energy"));
    EXPECT_THAT(waitingFor(bo), ElementsAre("send-energy"));
    ASSERT_THAT(typesOf(requests().getIncomingRequests()), ElementsAre("friend-request"));

    EXPECT_TRUE(finish(requests().acceptRequest(requests().getIncomingRequests().front())));
    EXPECT_EQ(requests().unreadRequests.value(), 0);
    ASSERT_EQ(friends().getTotalFriends(), 1);
    // He is a friend by now, so he can't be added a second time.
    EXPECT_FALSE(friends().canAddFriend(*someone(bo.id)));
    friends().writeFriendsToStorage();
    // The writing isn't awaited, so it gets a moment before the file is read back.
    wait(0.1);
    EXPECT_THAT(finish(FriendsManager::readFriendsFromStorage()), ElementsAre(bo.id));

    finish(friends().deleteFriend(someone(bo.id)));
    // The reload asks the backend again and shows that he is gone there, too, and not just from
    // the list in memory.
    finish(friends().forceReloadFriends());
    EXPECT_EQ(friends().getTotalFriends(), 0);
}

TEST_F(Friends, GetTheSameRequestOnceInTwelveHoursAlsoAfterARestart)
{
    std::string id;
    {
        OtherPlayer bo(*this, "bo");
        id = bo.id;
        // The second request starts while the first is still on its way. One of them must be held
        // back, so the backend sees a single call.
        forget(friends().sendFriendRequest(someone(id)));
        finish(friends().sendFriendRequest(someone(id)));
        wait(0.5);
        EXPECT_THAT(waitingFor(bo), ElementsAre("friend-request"));
        EXPECT_EQ(backend.requests("/api/friends/send-request/").size(), 1u);
    }
    restart();
    // After 11 of the 12 hours the friend request is still held back, also by the restarted game.
    // The limit goes by type, so asking the same player for energy is allowed. One more hour
    // completes the twelve.
    later(11 * 3600);
    logIn();
    EXPECT_FALSE(friends().canAddFriend(*someone(id)));
    EXPECT_TRUE(requests().canSendRequest({id, RequestType::ASK_ENERGY}));
    later(3600);
    EXPECT_TRUE(friends().canAddFriend(*someone(id)));
}

TEST_F(Friends, AFailedBatchGoesOutBehindNewerRequests)
{
    auto& api = ApiFriends::Instance();
    // The next call is dropped, and that is the one that "b" sets off.
    backend.fail("/api/friends/send-request/", FaultKind::Drop, 1);
    // With false the request just waits in the buffer, and its answer is there at once. With true
    // the next line sends the buffer, which then holds "a" and "b". "c" comes in while that batch
    // is away, and when the batch fails its two requests go back behind it, so the next one reads
    // c, a, b.
    EXPECT_TRUE(api.sendRequest({"a", "ask-energy"}, false).result());
    const auto lost = api.sendRequest({"b", "ask-energy"}, true);
    forget(api.sendRequest({"c", "ask-energy"}, false));
    EXPECT_FALSE(finish(lost));
    EXPECT_TRUE(finish(api.sendRequestsFromBuffer()));
    std::string recipients;
    for (const auto& request : backend.requests("/api/friends/send-request/").back().read<ApiSendRequests>().requests)
        recipients += request.recipientId;
    EXPECT_EQ(recipients, "cab");
}

TEST_F(Friends, StandInOneListEachAndAreAtMostFifteen)
{
    // The game list opens with "s", who is already a social friend, then an empty id, a null and a
    // number. None of these may add a friend. The fifteen from g0 to g14 follow.
    std::string game = R"({"fullId": "s"}, {"fullId": ""}, null, 7)";
    for (int i = 0; i < 15; ++i) game += fmt::format(R"(, {{"fullId": "g{}"}})", i);
    backend.answerNext("/api/friends/get-friends/",
        R"({"friendsList": {"social": [{"fullId": "s"}], "game": [)" + game + R"(], "random": [{"fullId": "g1"},)"
            + R"({"fullId": "r"}, {"fullId": ")" + player().fullId + R"("}]}})");
    finish(friends().forceReloadFriends());
    // The sixteen are "s" and g0 to g14. The random list isn't counted, and of its three entries
    // g1 is already a friend and one is the player himself, so "r" is the one left to be offered.
    EXPECT_EQ(friends().getTotalFriends(), 16);
    EXPECT_EQ(friends().getRandomFriend()->fullId, "r");
    EXPECT_EQ(friends().getRandomFriend()->fullId, "r");
    EXPECT_FALSE(friends().canDeleteFriend(*someone("s")));
    // The fifteen places are taken, and that alone stands in the way: without regard to places "r"
    // could be added.
    EXPECT_FALSE(friends().canAddFriend(*someone("r")));
    EXPECT_TRUE(friends().canAddFriendIfHasSlots(*someone("r")));

    // The refusal comes from the game itself, with a message to the player and without a call to
    // the backend.
    EXPECT_FALSE(finish(friends().confirmFriendRequest({}, 100)));
    step(10);
    EXPECT_TRUE(shows("You have too many friends."));
    EXPECT_TRUE(backend.requests("/api/friends/confirm-friend-request/").empty());
}

TEST_F(Friends, AFailedReloadBlocksNoLaterOneAndOverlappingOnesLoadOnce)
{
    // Friends and requests both fail once. The failure must leave no mark of a load still running,
    // or the reloads below would wait for it or be skipped.
    backend.fail("/api/friends/get-friends/", FaultKind::Drop, 1);
    backend.fail("/api/friends/get-requests/", FaultKind::Drop, 1);
    finish(friends().forceReloadFriends());
    EXPECT_FALSE(friends().areFriendsLoaded());
    EXPECT_TRUE(log.has("Request refresh failed"));

    const size_t before = backend.requests("/api/friends/get-friends/").size();
    forget(friends().forceReloadFriends());
    // This reload starts while the one above is under way and has to share its answer, hence a
    // single call more than before.
    finish(friends().forceReloadFriends());
    EXPECT_TRUE(friends().areFriendsLoaded());
    EXPECT_EQ(backend.requests("/api/friends/get-friends/").size(), before + 1);
}

TEST_F(Friends, RequestsOfUnknownTypeAreClosedOnce)
{
    // The same answer is ready three times, so "duel" would turn up again if the requests were
    // asked for more than once. Even then it may be closed just once.
    for (int i = 0; i < 3; ++i)
        backend.answerNext("/api/friends/get-requests/", R"({"requests": [
            {"requestId": "1", "requestType": "send-energy", "requestDate": 20},
            {"requestId": "2", "requestType": "duel"},
            {"requestId": "3", "requestType": "ask-energy", "requestDate": 10}]})");
    finish(requests().refreshPendingRequests());
    // The unknown type is left out, and the others are sorted by date, 10 before 20, against their
    // order in the answer.
    EXPECT_THAT(typesOf(requests().getIncomingRequests()), ElementsAre("ask-energy", "send-energy"));
    EXPECT_EQ(backend.requests("/api/friends/confirm-requests/").size(), 1u);
}

TEST_F(Friends, AreNamedByNicknameAccountOrId)
{
    using Names = PlayerShortExtensions;
    // Without a nickname or an account the name is made from the first four characters of the id.
    const auto other = someone("a1b2c3");
    EXPECT_EQ(Names::getDialogName(*other), "Player-a1b2");
    other->socialAccount = make<SocialFriend>(SocialFriend{.name = "Ada King Byron"});
    // The dialog takes the first word of the account's name, while getFriendName still goes by the
    // id. A nickname goes before the account in the dialog.
    EXPECT_EQ(Names::getDialogName(*other), "Ada");
    EXPECT_EQ(Names::getFriendName(*other), "Player a1b2");
    other->profile.nickname = "Countess";
    EXPECT_EQ(Names::getDialogName(*other), "Countess");
    EXPECT_EQ(Names::getName(player()), "Me");
}

}
}
