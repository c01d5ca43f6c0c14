/*
 * Passes the game's posts and picture downloads on to Http. A post leaves its outcome for the
 * caller to judge, while a download turns a failure into a log entry and an empty result.
 */
#include "backend/client/network_request.h"

#include "engine/core/log.h"
#include "engine/net/http.h"

namespace quarrytide {

Task<HttpAnswer> NetworkRequest::postRequestAsync(
    std::string url, std::string postData, std::map<std::string, std::string> headers, CancellationToken cancellation)
{
    // Replaces a Content-Type that the caller may have set.
    headers["Content-Type"] = "text/json";
    return Http::post(std::move(url), std::move(postData), std::move(headers), std::move(cancellation));
}

Task<Own<Picture>> NetworkRequest::downloadTexture(std::string url)
{
    const HttpAnswer answer = co_await Http::get(url);
    if (answer.outcome != HttpOutcome::Success) {
        logError(answer.error);
        co_return {};
    }
    auto pixels = Pixels::decode(answer.body);
    if (!pixels) {
        logError("What arrived is no picture, or too large a one"); // The address may name a person.
        co_return {};
    }
    co_return Picture::of(url, std::move(*pixels));
}

}
