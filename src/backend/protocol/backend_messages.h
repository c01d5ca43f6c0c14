#pragma once

#include "data/json/json_support.h"

#include <exception>
#include <optional>
#include <string>

namespace quarrytide {

enum class RequestResultStatus {
    Unknown,
    Success,
    BackendFailed, // refused, or no JSON object
    ConnectionTimeout,
    NetworkFailed,
    Exception,
    WrongResponse, // the body can't be read
};

struct ResponseErrorData : JSONSupport {
    std::string message;
    bool needsLogIn = false; // The backend doesn't know the game's access token any more.
    std::exception_ptr exception; // caught on this side; never sent

    void fields(Fields& f) override
    {
        f("message", message);
        f("needsLogIn", needsLogIn);
    }
};

// What a request's body says: {"data": entity}, or {} without an entity.
template <class T>
struct BackendRequestBody : JSONSupport {
    std::optional<T> data;

    void fields(Fields& f) override { f("data", data, ifSet); }
};

struct IBackendResponseBody : JSONSupport {
    bool success = false;
    int64_t backendTime = 0; // milliseconds on the backend's clock
    std::optional<ResponseErrorData> error;
    RequestResultStatus requestStatus = RequestResultStatus::Unknown; // set by the client, never sent
};

// What a reply's body says. One that was read always has an error and data, empty where the text lacks them; one that
// the client makes for a failure may have neither.
template <class T>
struct BackendResponse : IBackendResponseBody {
    std::optional<T> data;

    void fields(Fields& f) override
    {
        if (f.isReading()) {
            this->error.emplace();
            data.emplace();
        }
        f("success", this->success);
        f("backendTime", this->backendTime);
        if (this->error) f("error", *this->error);
        if (data) f("data", *data);
    }
};

template <class T>
struct BackendPlayerResponse : BackendResponse<T> { };

}
