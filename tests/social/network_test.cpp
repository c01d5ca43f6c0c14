/*
 * Checks the classes for friends, requests, log-in and sharing against a network that the test
 * controls. A test fills in the network's answer, calls one of these classes, and compares both
 * what it made of the answer and what it sent. ListeningNetwork records the sent part and leaves
 * the answering to SocialNetwork. The fixture puts it in place and logs ada in before each test
 * body runs.
 */
#include "engine/device/social_network.h"
#include "kit/game_test.h"
#include "social/network/facebook_requests.h"
#include "social/network/facebook_share.h"
#include "social/network/facebook_social.h"

namespace quarrytide {
namespace {

// Graph calls and requests are recorded and passed on to SocialNetwork. logOut is different: it
// throws when isBroken is set and otherwise does nothing.
struct ListeningNetwork : SocialNetwork {
    std::map<std::string, std::string> lastFields;
    Request lastRequest;
    bool isBroken = false;

    Task<GraphAnswer> graph(std::string method, std::string path, std::map<std::string, std::string> fields) override
    {
        lastFields = fields;
        return SocialNetwork::graph(method, path, fields);
    }
    Task<bool> sendRequest(Request request) override
    {
        lastRequest = request;
        return SocialNetwork::sendRequest(request);
    }
    void logOut() override
    {
        if (isBroken) throw std::runtime_error("The network is broken");
    }
};

struct TheSocialNetwork : GameTest {
    const Own<ListeningNetwork> network = make<ListeningNetwork>();

    TheSocialNetwork()
    {
        // Replaced before the log-in below, so that this log-in already goes to the listening
        // network.
        SocialNetwork::replaceWith(network);
        Social::init(FacebookSocial({.friendPhotoSize = "250"}));
        network->logsIn = {"ada", "token"};
        finish(SocialAuthenticate::Instance().logInAsync());
    }
};

TEST_F(TheSocialNetwork, ListsFriendsAndEmptiesTheListOnABadAnswer)
{
    auto& friends = SocialFriends::Instance();
    // The second friend has only an id and must still be listed.
    network->answer = {
        "", R"({"data": [{"id": "7", "name": "Bo Peep", "picture": {"data": {"url": "u"}}}, {"id": "8"}]})"};
    EXPECT_TRUE(finish(friends.initFriendsAsync()));
    EXPECT_EQ(network->lastFields["fields"], "name,first_name,picture.width(250).height(250)");
    ASSERT_EQ(friends.gameFriends().size(), 2u);
    EXPECT_EQ(friends.gameFriends()[0].photo, "u");
    EXPECT_EQ(friends.gameFriends()[0].externalId(), "fb:7");
    EXPECT_TRUE(friends.isExternalSocialId("fb:7"));
    // The prefix has to match exactly: other capitals, an empty prefix or a bare id do not count.
    for (const char* foreign : {"FB:7", ":7", "7"}) EXPECT_FALSE(friends.isExternalSocialId(foreign)) << foreign;

    // An answer without data is a failure, and it must also clear the two friends from before
    // rather than leave an outdated list.
    network->answer = {"", "{}"};
    EXPECT_FALSE(finish(friends.initFriendsAsync()));
    EXPECT_TRUE(friends.gameFriends().empty());
}

TEST_F(TheSocialNetwork, CarriesAThingToFiftyPlayersAndBack)
{
    auto& requests = SocialRequests::Instance();
    network->sendsRequests = true;
    // 51 recipients are cut to 50. They are all the same id, so the limit is applied to the list
    // as given, without joining duplicates.
    EXPECT_TRUE(finish(requests.sendObject("For you", SocialRequests::Ids(51, "7"), "energy")));
    EXPECT_EQ(network->lastRequest.recipients.size(), 50u);

    // The payload just sent comes back as r1, so writing and reading are checked together without
    // spelling out the format. Of the three entries two count as pending, and only r1 has a
    // payload that can be read.
    network->answer = {"",
        R"({"data": [{"id": "r1", "from": {"id": "7", "name": "Bo Peep"}, "data": ")" + network->lastRequest.data
            + R"("}, {"id": "r2", "from": {"id": "8"}, "data": "PL:xy"}, {"id": "r3"}]})"};
    EXPECT_EQ(finish(requests.getPendingRequests()).size(), 2u);
    const auto readable = finish(requests.getPendingRequestsWithPayload());
    ASSERT_EQ(readable.size(), 1u);
    EXPECT_EQ(readable[0].objectId, "energy");
    EXPECT_EQ(readable[0].mode, SocialRequests::RequestMode::Send);
    EXPECT_EQ(readable[0].request.sender.firstName, "Bo");

    // Drops the calls made so far, so that the list below holds the deletions alone.
    network->takeCalls();
    EXPECT_TRUE(finish(requests.deleteRequests({{"r1"}, {"r2"}})));
    EXPECT_THAT(network->takeCalls(), testing::ElementsAre("DELETE /r1", "DELETE /r2"));
}

TEST_F(TheSocialNetwork, InvitesAsksAndPassesTheTurn)
{
    auto& friends = SocialFriends::Instance();
    network->answer = {"", R"({"data": [{"id": "9", "name": "Jack Horner"}]})"};
    EXPECT_TRUE(finish(friends.initInvitableFriends()));
    EXPECT_EQ(friends.invitableFriends().size(), 1u);
    // Invitable friends are kept apart from those who already play.
    EXPECT_TRUE(friends.gameFriends().empty());

    auto& requests = SocialRequests::Instance();
    network->sendsRequests = true;
    EXPECT_TRUE(finish(requests.inviteFriends("Come along", {"9"})));
    EXPECT_EQ(network->lastRequest.data, "");
    EXPECT_TRUE(finish(requests.sendTurnRequest("Your turn", {"9"})));
    EXPECT_TRUE(network->lastRequest.isTurn);

    EXPECT_TRUE(finish(requests.askForObject("Please", {"9"}, "energy")));
    network->answer = {
        "", R"({"data": [{"id": "r1", "from": {"id": "9"}, "data": ")" + network->lastRequest.data + R"("}]})"};
    // The answer says nothing of the mode itself, so Ask can only come from the payload that
    // askForObject wrote.
    EXPECT_EQ(finish(requests.getPendingRequestsWithPayload()).at(0).mode, SocialRequests::RequestMode::Ask);
}

TEST_F(TheSocialNetwork, AnswersNoWhenItsKitThrows)
{
    // The exception must not get out of logOutAsync: it is reported as an error and the answer is
    // false.
    network->isBroken = true;
    expectError("The network is broken");
    EXPECT_FALSE(finish(SocialAuthenticate::Instance().logOutAsync()));
}

TEST_F(TheSocialNetwork, PostsLinkToTheBackendsPageWhenThereIsOne)
{
    const auto feed = make<FacebookShare>();
    const SocialShare::Share post{.title = "My island?", .url = "https://example.org"};
    EXPECT_EQ(feed->getShareInfo(post)["link"], "https://example.org");
    feed->BackendShareUrl = "page?p=";
    // With a backend page set, the link no longer is the post's own address. After the fixed
    // beginning only letters, digits and percent signs may follow, so other characters have to be
    // escaped.
    EXPECT_THAT(feed->getShareInfo(post)["link"], testing::MatchesRegex("page\\?p=eyJwaWN0dXJl[A-Za-z0-9%]+"));
}

}
}
