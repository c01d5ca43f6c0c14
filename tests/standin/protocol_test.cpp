/*
 * Tries the backend's protocol from outside: with standard tools, forged tokens, broken or
 * oversized bodies, unfinished requests and ports already taken. Where the message matters, the
 * tests go through Phone, whose refusal() can read only an answer enciphered for the same request
 * id. Below that they use a plain HTTP client or bare sockets and look at the status. Two tests
 * end by checking the player, since what is refused or unreadable must leave the coins as they
 * were.
 */
#include "phone.h"

#include "engine/files/files.h"
#include "kit/patient_client.h"

#include <cstdlib>
#include <thread>

namespace quarrytide {

using Protocol = StandInTest;
using testing::HasSubstr;

TEST_F(Protocol, ABodyOpensWithStandardTools)
{
    Phone game = phone();
    const std::string requestId = "3f2b8a52-6c1e-4d0b-9a57-0c2f4be1d7aa";
    const auto run = [&](const std::string& command) {
        ASSERT_EQ(std::system(("cd " + folder + " && " + command).c_str()), 0) << command;
    };
    // The password is the request id followed by the encryption key, so the id is fixed here and
    // postBody sends the same one.
    const std::string cipher = "openssl enc -aes-256-cbc -md md5 -pass pass:" + requestId + game.secrets.encryptionKey;
    // The order is gzip, cipher, then base64 on one line; the reply is opened below in reverse.
    run("printf '{\"data\":{\"authenticationInformation\":{\"providers\":[%s],\"version\":\"1\"}}}' '" + game.device()
        + "' | gzip | " + cipher + " 2>/dev/null | base64 -w0 > request");
    const auto reply = game.postBody("/api/authenticate/", Files::read(folder + "/request").value_or(""), requestId);
    Files::write(folder + "/reply", reply.body);
    run("base64 -d reply | " + cipher + " -d 2>/dev/null | gunzip > reply.json");
    const JSONObject opened = json(Files::read(folder + "/reply.json").value_or(""));
    EXPECT_TRUE(opened.getBool("success"));
    EXPECT_EQ(opened.getLong("backendTime"), now->load());
    EXPECT_FALSE(opened.hasKey("error"));
    EXPECT_EQ(opened.getObject("data").getObject("player").getInt("launch"), 1);
}

TEST_F(Protocol, OnlyTheRightPlayerGetsIn)
{
    Phone ann = phone("mb-11111111-1"), ben = phone("mb-22222222-2");
    EXPECT_EQ(ann.update().refusal(), "Log in first");
    ASSERT_TRUE(ann.logIn().success() && ben.logIn().success());

    // Nobody gets in with a guessed or bent token, and a token opens its own player only.
    EXPECT_EQ(ann.update().player().getString("id"), ann.token.substr(0, 36));
    // The token begins with the player's id, 36 characters long, and the rest vouches for it. The
    // forgeries are the id alone, one character too many, and the second player's id with this
    // player's rest.
    const std::string honest = ann.token;
    for (const std::string& token : {honest.substr(0, 36), honest + "0", ben.token.substr(0, 36) + honest.substr(36)}) {
        ann.token = token;
        EXPECT_EQ(ann.update().refusal(), "Log in first") << token;
    }

    Phone thief = phone(ann.user);
    thief.secrets.deviceSalt = "guessed";
    EXPECT_EQ(thief.logIn().refusal(), "Wrong credential");
    EXPECT_EQ(thief.post("/api/authenticate/", "{\"authenticationInformation\":{\"providers\":[]}}").refusal(),
        "No device credential");
}

// The library would answer with a copy of the reply for each range.
TEST_F(Protocol, NobodyGetsAReplySeveralTimes)
{
    const httplib::Headers headers{{"RequestId", "x"}, {"Range", "bytes=0-,0-,0-"}};
    PatientClient game("127.0.0.1", standIn->port()), tool("127.0.0.1", standIn->controlPort());
    EXPECT_EQ(game.Post("/api/update-me/", headers, "{}", "text/json")->status, 411);
    EXPECT_EQ(tool.Get("/control/log", headers)->status, 411);
}

TEST_F(Protocol, NonsenseIsRefused)
{
    Phone game = phone();
    ASSERT_TRUE(game.logIn(parcel("economics.coins.add-coins", "{\"coins\":5}")).success());
    const std::string id = "3f2b8a52-6c1e-4d0b-9a57-0c2f4be1d7aa";
    for (const std::string& body : {"", "no base64!", "c2hvcnQ=", "U2FsdGVkX18AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA="})
        EXPECT_EQ(game.postBody("/api/update-me/", body, id).refusal(), "The request can't be deciphered") << body;
    EXPECT_EQ(game.postBody("/api/update-me/", "x", "").status, 400);
    EXPECT_EQ(game.post("/api/make-coffee/", "{}").refusal(), "Unknown route");
    EXPECT_EQ(game.post("/" + std::string(5000, 'a'), "{}").status, 404);

    // Texts that are cut off, too deep or of the wrong kind.
    for (const std::string& entity : {std::string("{\"pendingActions\":["),
             std::string(100, '[') + std::string(100, ']'), std::string(100'000, '[')}) {
        // post pastes each entity into its envelope unparsed. The second is properly closed but
        // 100 levels deep, and the third opens 100,000 levels and closes none.
        const auto reply = game.post("/api/update-me/", entity);
        EXPECT_FALSE(reply.success());
        EXPECT_THAT(reply.refusal(), HasSubstr("The request is")) << entity.substr(0, 30);
    }
    EXPECT_FALSE(game.post("/api/create-payment/", "{\"paymentRequest\":7}").success());
    EXPECT_FALSE(game.post("/api/merge-profile/", "{\"authenticationInformation\":{\"providers\":[3]}}").success());

    // 20 MiB of blanks shrink to little under gzip, so the limit has to hold for the unpacked
    // text. The next body is 9 MiB as it is sent.
    EXPECT_EQ(game.post("/api/update-me/", "{}" + std::string(20 << 20, ' ')).refusal(), "The request is too large");
    const auto tooLarge = game.postBody("/api/update-me/", std::string(9 << 20, 'A'), id);
    // The status is 0 if the backend hangs up before the client has sent it all.
    EXPECT_TRUE(tooLarge.status == 413 || tooLarge.status == 0) << tooLarge.status;
    // 100 + 5 from the first log-in: no refused request changed anything, and the token still
    // works.
    EXPECT_EQ(game.update().player().getObject("coreData").getInt("coins"), 105);
}

// The caller has to close the socket. A bare one can leave a request unfinished or frame it oddly,
// which an HTTP client would not.
static int connectionTo(int port)
{
    const int wire = socket(AF_INET, SOCK_STREAM, 0);
    const sockaddr_in address{AF_INET, htons(static_cast<uint16_t>(port)), {htonl(INADDR_LOOPBACK)}};
    EXPECT_EQ(connect(wire, reinterpret_cast<const sockaddr*>(&address), sizeof address), 0);
    return wire;
}

// The limit on a request's size can't see through these. Each is turned away before its body comes.
TEST_F(Protocol, ABodyOfUnknownSizeIsRefused)
{
    const auto statusLine = [](int port, const std::string& request) {
        const int wire = connectionTo(port);
        ::send(wire, request.data(), request.size(), MSG_NOSIGNAL);
        // "HTTP/1.1 411" is 12 characters long. MSG_WAITALL waits for all of them, and blanks are
        // left if the connection ends sooner.
        std::string line(12, ' ');
        recv(wire, line.data(), line.size(), MSG_WAITALL);
        close(wire);
        return line;
    };
    // Both ports get each of three requests: a chunked body, a Content-Encoding beside the length,
    // and no length at all.
    for (const auto& [port, route] :
        {std::pair(standIn->port(), "/api/update-me/"), {standIn->controlPort(), "/control/clock"}})
        for (const char* rest : {"Transfer-Encoding: chunked\r\n\r\n2\r\n{}\r\n0\r\n\r\n",
                 "Content-Encoding: identity\r\nContent-Length: 2\r\n\r\n{}", "\r\n{}"})
            EXPECT_EQ(statusLine(port,
                          std::string("POST ") + route + " HTTP/1.1\r\nHost: localhost\r\nRequestId: x\r\n" + rest),
                "HTTP/1.1 411")
                << route << ' ' << rest;
}

// A request whose next byte always comes in time would hold the backend for as long as it lasts.
TEST_F(Protocol, WhoHasNotFinishedHisRequestDoesNotKeepTheBackendFromStopping)
{
    const int silent = connectionTo(standIn->port()), slow = connectionTo(standIn->port());
    const std::string start = "POST /api/update-me/ HTTP/1.1\r\nRequestId: ";
    ::send(slow, start.data(), start.size(), MSG_NOSIGNAL);
    ASSERT_TRUE(phone().logIn().success()); // By now the backend listens to those who came before.
    std::atomic<bool> isCutOff = false;
    // One byte every 100 ms, for about 30 seconds at most, so a time limit on each single read
    // would not end this request.
    std::thread sender([&] {
        for (int i = 0; i < 300 && !isCutOff; ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(100));
            // send fails once the connection has been closed from the other side. MSG_NOSIGNAL
            // makes that an error instead of a SIGPIPE, which would kill the test.
            isCutOff = ::send(slow, "x", 1, MSG_NOSIGNAL) < 0;
        }
    });
    // The sender is still at work while the backend stops, and isCutOff shows that the connection
    // was broken off, not waited for.
    standIn.reset();
    sender.join();
    EXPECT_TRUE(isCutOff);
    for (const int wire : {silent, slow}) close(wire);
}

TEST_F(Protocol, ASecondBackendCanNotShareAPort)
{
    const TestFolder other;
    EXPECT_THAT([&] { StandIn({.dataFolder = other.path, .port = standIn->port()}); },
        testing::ThrowsMessage<std::runtime_error>(HasSubstr("port " + std::to_string(standIn->port()))));
    EXPECT_THROW(StandIn({.dataFolder = other.path, .controlPort = standIn->controlPort()}), std::runtime_error);
}

// Parcels that can't be carried out count as delivered and change nothing, or the game would send them for ever.
TEST_F(Protocol, UnreadableParcelsDoNoHarm)
{
    Phone game = phone();
    const std::string before = game.logIn().player().ToString();
    // Nine entries: four bare JSON values, then five parcels with a readable frame but a type,
    // version or content that can't be used.
    const auto reply = game.update("7,null,{},[]," + parcel("merge.table.table-save", "{\"mergeTable\":\"board\"}")
        + "," + parcel("merge.energy.save", "{\"energyInfo\":{\"energy\":5}}") + ","
        + parcel("economics.coins.add-coins", "{\"coins\":5}", "9.0") + "," + parcel("made.up", "{}") + ","
        + parcel(
            "merge.workers.remove-worker", "{\"workerInfo\":{\"contentId\":\"x\"},\"timeElapsed\":\"long\"}", "2.0"));
    ASSERT_TRUE(reply.success());
    EXPECT_EQ(reply.player().getObject("coreData").ToString(), json(before).getObject("coreData").ToString());
    EXPECT_EQ(standIn->backend().events.count("unknown"), 3);
    EXPECT_EQ(standIn->backend().events.count("unreadable"), 3);
}

}
