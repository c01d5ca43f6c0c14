/*
 * Simulates a bad connection between the game and its server. strike queues troubles, carry takes
 * one for each request and passTime moves the messages on by the monotonic clock. A message
 * arrives up to twice, first at the server and then with its answer at the game, unless its
 * trouble loses it on the way.
 */
#include "kit/bad_line.h"

#include "engine/core/clock.h"
#include "engine/core/main_thread.h"
#include "kit/patient_client.h"

#include <algorithm>
#include <cmath>

namespace quarrytide {

namespace {
int64_t nanosecondsOf(double seconds)
{
    return std::llround(seconds * 1e9);
}

// The answer, however the game's own transfers fare meanwhile.
HttpAnswer answerTo(const HttpRequest& request)
{
    const size_t path = request.url.find('/', request.url.find("//") + 2);
    PatientClient server(request.url.substr(0, path));
    const httplib::Headers headers(request.headers.begin(), request.headers.end());
    const auto result = server.Post(request.url.substr(path), headers, request.body.value_or(""), "text/json");
    if (!result) return {HttpOutcome::ConnectionError, {}, "Nobody answers"};
    if (result->status != 200) return {HttpOutcome::HttpError, {}, "HTTP status " + std::to_string(result->status)};
    return {HttpOutcome::Success, result->body, {}};
}
}

void BadLine::strike(const LineTrouble& trouble, int count)
{
    troubles.insert(troubles.end(), static_cast<size_t>(count), trouble);
}

void BadLine::mend()
{
    troubles.clear();
}

Task<HttpAnswer> BadLine::carry(HttpRequest request)
{
    // Needs a queued trouble, so callers must not come here when the list is empty.
    const LineTrouble trouble = troubles.front();
    troubles.pop_front();
    Message& message = underWay.emplace_back(
        trouble, std::move(request), Clock::monotonicNanoseconds() + nanosecondsOf(trouble.there));
    // The callback gets its own handle, since the message may be gone from underWay when the
    // request is cancelled.
    const auto heard = message.heard;
    message.request.token.onCancel([heard] { heard.set(HttpAnswer{HttpOutcome::Cancelled, {}, "Cancelled"}); });
    return heard.task();
}

void BadLine::passTime()
{
    while (!underWay.empty()) {
        const auto next = std::ranges::min_element(underWay, {}, &Message::arrival);
        if (next->arrival > Clock::monotonicNanoseconds()) return;
        const bool isRequest = !next->answer && next->trouble.loss != LineTrouble::Loss::Request;
        if (isRequest)
            arrive(*next);
        else if (next->answer && next->isGameWaiting)
            MainThread::post([heard = next->heard, answer = *next->answer] { heard.set(answer); });
        // A message stays only if its answer still has to travel back. A lost request never
        // reaches the server; with a lost answer the server has done its work, but the game hears
        // nothing.
        if (!isRequest || next->trouble.loss == LineTrouble::Loss::Answer) underWay.erase(next);
    }
}

void BadLine::arrive(Message& message)
{
    message.answer = answerTo(message.request);
    if (message.trouble.loss == LineTrouble::Loss::HalfTheAnswer)
        message.answer = {HttpOutcome::ConnectionError, {}, "The connection broke"};
    // Counts from the due time, not from now: with 1 second there and 2 back the answer is due at
    // 3, even if passTime comes late.
    message.arrival += nanosecondsOf(message.trouble.back);
}

void BadLine::hangUp()
{
    // Requests under way still reach the server, but their answers are dropped.
    for (Message& message : underWay) message.isGameWaiting = false;
}

}
