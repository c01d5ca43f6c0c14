#pragma once

#include "engine/core/waits.h"

#include <map>
#include <optional>
#include <string>

namespace quarrytide {

enum class HttpOutcome {
    Success, // the body has arrived, with a status from 200 to 299
    ConnectionError, // nobody reached, or the connection broke
    HttpError, // the server answered with another status
    DataError, // what arrived is no readable answer
    Cancelled
};

struct HttpAnswer {
    HttpOutcome outcome = HttpOutcome::Success;
    std::string body; // of a success only
    std::string error; // of all others
};

struct HttpRequest {
    std::string url;
    std::optional<std::string> body; // a POST has one, a GET none
    std::map<std::string, std::string> headers;
    CancellationToken token;
};

// Requests to servers, several at once, by a thread of their own: they go out and their answers are read while frames
// stand still. The task ends in the task step of a later frame and never fails; a cancelled one ends inside the
// cancelling call. There is no time-out. Main thread only.
class Http {
public:
    static Task<HttpAnswer> post(
        std::string url, std::string body, std::map<std::string, std::string> headers, CancellationToken token = {});
    static Task<HttpAnswer> get(std::string url, CancellationToken token = {});

    static Task<HttpAnswer> send(HttpRequest request); // over the network, always
    static void useInstead(std::function<Task<HttpAnswer>(HttpRequest)> network); // for tests; none for the real one

    static void stop(); // the end of a run: breaks every request off, and nobody hears of them any more
};

}
