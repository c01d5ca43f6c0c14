#pragma once

#include "kit/log_lines.h"
#include "kit/test_folder.h"
#include "standin/stand_in.h"

#include <gmock/gmock.h>

namespace quarrytide {

// A game as the backend sees it: it logs in, sends parcels and reads replies, all over HTTP.
class Phone {
public:
    Phone(std::string user, int port, ProtocolSettings secrets = ProtocolSettings::read());

    struct Reply {
        int status = 0; // of HTTP; 0 when no whole answer came
        std::string body;
        JSONObject json = nullptr; // none when the body can't be read
        bool success() const { return json && json.getBool("success"); }
        std::string refusal() const; // why the backend said no
        JSONObject data() const { return json.getObject("data"); }
        JSONObject player() const { return data().getObject("player"); }
    };

    Reply post(const std::string& route, const std::string& entity); // JSON text, or empty for none
    Reply postBody(const std::string& route, const std::string& body, const std::string& requestId);
    Reply logIn(const std::string& parcels = "", const std::string& version = "1.00.000"); // keeps the token
    Reply resetProgress(); // The next log-in ends the old progress.
    Reply update(const std::string& parcels = "") { return post("/api/update-me/", pendingActions(parcels)); }

    std::string credential(const std::string& provider, const std::string& user) const;
    std::string device() const { return credential("device", user); }

    std::string user, token;
    std::string givenUp; // The progress that ends with the next log-in.
    int port;
    ProtocolSettings secrets;

private:
    static std::string pendingActions(const std::string& parcels);
};

// A parcel with an id of its own, or with a given one.
std::string parcel(const std::string& type, const std::string& data, const std::string& version = "1.0",
    std::string id = "", int64_t time = 1'700'000'000'000);

// A backend with its players in a folder that goes with the test, and a clock of its own.
class StandInTest : public testing::Test {
protected:
    StandInTest();

    Phone phone(const std::string& user = "mb-12345678-1700000000000") { return {user, standIn->port()}; }
    StandIn::Options options() const;
    void restart();

    const TestFolder testFolder;
    const std::string& folder = testFolder.path;
    std::shared_ptr<std::atomic<int64_t>> now = std::make_shared<std::atomic<int64_t>>(1'700'000'000'000);
    std::optional<StandIn> standIn;
};

JSONObject json(const std::string& text);

// The same JSON. An expected text "<new>" stands for any id that isn't empty.
bool isLike(const JSONType& expected, const JSONType& actual);
MATCHER_P(IsJson, expected, std::string("is ") + expected)
{
    *result_listener << "which is " << JSONType(arg).ToString();
    return isLike(JSONType::parse(expected), JSONType(arg));
}

}
