/*
 * Sends one request to the backend and brings back either the plain text of the answer or the
 * reason why there is none. sendRequestUnchecked derives a key from a fresh request id, enciphers
 * the body, posts it and deciphers the answer with the same key. sendRequest then parses the text,
 * settles the final status and hands the response to logResult.
 */
#include "backend/client/backend_client.h"

#include "backend/client/network_request.h"
#include "backend/protocol/message_codec.h"
#include "engine/core/random.h"
#include "engine/net/http.h"
#include "runtime/util/u_build.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
// Goes down to any depth and changes the message in place, so it must be given a copy made for the
// log. A value under a secret key is replaced whole.
void maskSecrets(const JSONType& message)
{
    if (const JSONArray list = message.toArray())
        for (const JSONType& element : list) maskSecrets(element);
    const JSONObject object = message.toObject();
    if (!object) return;
    for (auto& [key, value] : object.root()) {
        const bool isSecret = key == "user" || key == "token" || key == "accessToken";
        if (isSecret)
            value = masked(value.getString().value_or(""));
        else
            maskSecrets(value);
    }
}

// A debug build logs all that travels, except the names and tokens of a log-in.
void showToDevelopers(const std::string& plainText)
{
    if (!UBuild::isDebugBuild()) return;
    // Parsed anew from the text, so the masking doesn't touch what is sent or returned.
    const JSONObject message(plainText);
    maskSecrets(message);
    logInfo(message.ToString());
}
}

// Kilobytes are rounded down: 1023 gives "1023b", while 1024 and 2047 both give "1kb".
std::string BackendClient::displaySize(size_t count)
{
    return count > 1023 ? fmt::format("{}kb", count / 1024) : fmt::format("{}b", count);
}

Task<BackendClient::Reply> BackendClient::sendRequestUnchecked(
    std::string route, int timeoutSeconds, std::string plainText)
{
    const std::string url = config.apiBaseUrl + route, requestId = newGuid().toString();
    // The request id travels in a header, so the backend can derive the same key from the shared
    // encryptionKey.
    const std::string password = MessageCodec::getEncodeKey(requestId, config.encryptionKey);
    std::map<std::string, std::string> headers{{"RequestId", requestId}};
    if (!accessToken.empty()) headers["Authorization"] = "Bearer " + accessToken;
    std::string body = MessageCodec::encode(plainText, password).value_or("");
    // Has to come before the post, which moves the body away.
    logInfo(fmt::format(
        "[BackendClient] {} Request ({}/{})", url, displaySize(plainText.size()), displaySize(body.size())));
    showToDevelopers(plainText);

    const CancellationSource timeout;
    timeout.cancelAfter(timeoutSeconds);
    const HttpAnswer answer =
        co_await NetworkRequest::postRequestAsync(url, std::move(body), std::move(headers), timeout.token());
    timeout.dispose();
    switch (answer.outcome) {
    // Only the time-out cancels this token, so a cancelled request is one that ran out of time.
    case HttpOutcome::Cancelled:
        co_return Reply{{}, RequestResultStatus::ConnectionTimeout, {}};
    case HttpOutcome::ConnectionError:
    case HttpOutcome::HttpError: {
        ResponseErrorData error;
        error.message = answer.error;
        co_return Reply{{}, RequestResultStatus::NetworkFailed, error};
    }
    case HttpOutcome::DataError:
        co_return Reply{{}, RequestResultStatus::WrongResponse, {}};
    case HttpOutcome::Success:
        break;
    }
    auto reply = MessageCodec::decode(answer.body, password);
    if (!reply) co_return Reply{{}, RequestResultStatus::WrongResponse, {}};
    logInfo(fmt::format(
        "[BackendClient] {} Response ({}/{})", url, displaySize(reply->size()), displaySize(answer.body.size())));
    showToDevelopers(*reply);
    // The status is left blank because sendRequest reads it only when there is no text.
    co_return Reply{make<std::string>(*std::move(reply)), {}, {}};
}

void BackendClient::logResult(const std::string& route, int64_t milliseconds, const IBackendResponseBody& response)
{
    const auto status = enumName(response.requestStatus);
    if (response.requestStatus == RequestResultStatus::Success)
        logInfo(fmt::format("[BackendClient] {}ms {} ({})", milliseconds, status, route));
    else
        logWarning(fmt::format("[BackendClient] Failed {}ms {} Error: {} ({})", milliseconds, status,
            response.error ? response.error->message : "", route));
}

}
