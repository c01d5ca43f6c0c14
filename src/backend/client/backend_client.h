#pragma once

#include "backend/protocol/backend_messages.h"
#include "data/json/json_resource.h"
#include "engine/core/clock.h"

namespace quarrytide {

struct BackendConfig {
    std::string apiBaseUrl; // without a slash at the end
    std::string encryptionKey; // shared with the backend
};

struct BackendRequestConfig {
    int timeoutSeconds = 12; // The time-out of one attempt, counted in frame time.
    int retries = 1; // The number of attempts, the first one included.
};

// Makes one attempt for each call and never fails: whatever happens ends as a response with a status. The reply is
// deciphered here and parsed by a worker.
class BackendClient : public Object {
public:
    static constexpr int SHORT_TIMEOUT = 8;
    static constexpr int LONG_TIMEOUT = 12;

    explicit BackendClient(BackendConfig config)
        : config(std::move(config))
    {
    }

    std::string accessToken; // empty before the first successful authentication

    template <class Answer, class Request>
    Task<Own<BackendPlayerResponse<Answer>>> sendRequest(
        std::string route, BackendRequestConfig requestConfig, BackendRequestBody<Request> requestBody)
    {
        using Response = BackendPlayerResponse<Answer>;
        const int64_t start = Clock::utcMilliseconds();
        Own<Response> response;
        try {
            const Reply reply =
                co_await sendRequestUnchecked(route, requestConfig.timeoutSeconds, requestBody.toJSON().ToString());
            if (reply.plainText) {
                response = co_await JsonResource::readJsonNewThreadAsync<Response>(std::move(*reply.plainText));
                response->requestStatus =
                    response->success ? RequestResultStatus::Success : RequestResultStatus::BackendFailed;
            } else {
                response = make<Response>();
                response->requestStatus = reply.status;
                response->error = reply.error;
            }
        } catch (const std::exception& error) {
            logException(error);
            response = make<Response>();
            response->requestStatus = RequestResultStatus::Exception;
            response->error.emplace().message = error.what();
            response->error->exception = std::current_exception();
        }
        logResult(route, Clock::utcMilliseconds() - start, *response);
        co_return response;
    }

    static std::string displaySize(size_t count);

private:
    struct Reply {
        Own<std::string> plainText; // The answer's text. It is shared because it may be large.
        RequestResultStatus status = RequestResultStatus::Unknown; // The reason when there is no text.
        std::optional<ResponseErrorData> error;
    };
    Task<Reply> sendRequestUnchecked(std::string route, int timeoutSeconds, std::string plainText);
    static void logResult(const std::string& route, int64_t milliseconds, const IBackendResponseBody& response);

    const BackendConfig config;
};

}
