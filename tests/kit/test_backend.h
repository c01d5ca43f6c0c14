#pragma once

#include "kit/player_description.h"
#include "kit/test_folder.h"
#include "standin/stand_in.h"

#include <deque>
#include <map>
#include <mutex>

namespace quarrytide {

// A real local backend on a loopback port, with players of its own and the test's clock. It answers as usual unless the
// test scripts a route:
//
//     backend.fail("/api/update-me/", FaultKind::Drop);              // until mend()
//     backend.answerNext("/api/friends/get-friends/", R"({"friends": []})");
//     EXPECT_EQ(backend.requests("/api/create-payment/").size(), 1u);
class TestBackend {
public:
    TestBackend();

    std::string url() const { return standIn->url(); }
    LocalBackend& local() { return standIn->backend(); } // Its settings, clock, event log and store events.

    // The backend's record of this device's player. The game sees a change with the next answer that brings a record.
    JSONObject player();
    void changePlayer(const PlayerDescription& description); // Makes the player if the device has none yet.

    void fail(const std::string& route, FaultKind kind, int count = 0); // A count of 0 lasts until mend().
    void fail(const Fault& fault) { standIn->faults().set(fault); }
    void mend(const std::string& route) { fail({.route = route}); }

    // The route's next request isn't carried out, but succeeds with this JSON as its data. Answers queue up.
    void answerNext(const std::string& route, const std::string& data);
    std::vector<JSONObject> requests(const std::string& route); // The data of those that were read, oldest first.
    void forgetRequests();

    // Stops the backend, lets the test work on the file of its players, and starts it again at the same address.
    void restart(const std::function<void(const std::string& players)>& meanwhile);

private:
    void start(int port);
    std::optional<std::string> hear(const std::string& route, const std::string& request);

    std::mutex lock; // Requests arrive on the server's threads.
    std::map<std::string, std::deque<std::string>> answers;
    std::map<std::string, std::vector<std::string>> heard;
    const TestFolder folder;
    std::optional<StandIn> standIn;
};

}
