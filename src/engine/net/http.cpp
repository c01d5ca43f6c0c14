/*
 * Sends HTTP requests through libcurl's multi interface on one network thread. The main thread
 * puts a Transfer in a locked list and wakes that thread, which alone drives it from then on and
 * passes it back through MainThread; finish() then completes the task. A cancellation completes
 * the task first and only afterwards has the thread drop the transfer. The lock guards just the
 * two order lists and the stop flag, since no transfer belongs to both threads at once.
 */
#include "engine/net/http.h"

#include "engine/core/main_thread.h"
#include "engine/core/per_run.h"

#include <curl/curl.h>
#include <fmt/format.h>
#include <mutex>
#include <thread>
#include <unordered_map>

namespace quarrytide {

namespace {
// One request on its way. The network thread fills the answer; the completion belongs to the main thread.
struct Transfer final : Job {
    explicit Transfer(HttpRequest request);
    ~Transfer() override;
    Transfer(const Transfer&) = delete;
    Transfer& operator=(const Transfer&) = delete;

    void ended(CURLcode code);
    void finish() override { done.set(std::move(answer)); }

    static inline int64_t lastId = 0;
    // The thread looks transfers up by this number and not by pointer, since one may be gone when
    // its cancellation arrives. The count goes on when the network is stopped and made anew, so an
    // old number never meets a new transfer.
    const int64_t id = ++lastId;
    HttpRequest request;
    HttpAnswer answer;
    Completion<HttpAnswer> done;
    CURL* handle = curl_easy_init();
    curl_slist* headers = nullptr;
    char errorText[CURL_ERROR_SIZE] = "";
};

// Curl calls this on the network thread for each piece of the body. The limit is 67,108,864 bytes:
// with 67,108,000 kept, a piece of 1,000 is refused, and curl then ends with CURLE_WRITE_ERROR,
// which ended() turns into a DataError.
size_t keepBody(const char* data, size_t, size_t size, void* answer)
{
    constexpr size_t largestBody = 64 << 20; // No server may fill the memory.
    std::string& body = static_cast<HttpAnswer*>(answer)->body;
    if (body.size() + size > largestBody) return 0; // That breaks the transfer off.
    body.append(data, size);
    return size;
}

bool isOnThisMachine(const std::string& url)
{
    return url.starts_with("http://127.0.0.1") || url.starts_with("http://localhost");
}

Transfer::Transfer(HttpRequest wanted)
    : request(std::move(wanted))
{
    const auto set = [this](CURLoption option, auto value) { curl_easy_setopt(handle, option, value); };
    set(CURLOPT_URL, request.url.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_PRIVATE, this);
    set(CURLOPT_ERRORBUFFER, errorText);
    set(CURLOPT_WRITEFUNCTION, keepBody);
    set(CURLOPT_WRITEDATA, &answer);
    if (isOnThisMachine(request.url)) set(CURLOPT_PROXY, ""); // whatever proxy the environment names
    // Curl doesn't copy the body but reads it from the request during the transfer, so the request
    // must stay in place until then. Redirects are followed for a GET only; a POST answered with
    // 302 ends as an HttpError.
    if (request.body) {
        set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body->size()));
        set(CURLOPT_POSTFIELDS, request.body->data());
        headers = curl_slist_append(headers, "Expect:"); // large bodies go out without asking first
    } else {
        set(CURLOPT_FOLLOWLOCATION, 1L);
    }
    for (const auto& [name, value] : request.headers)
        headers = curl_slist_append(headers, fmt::format("{}: {}", name, value).c_str());
    set(CURLOPT_HTTPHEADER, headers);
}

// The handle must have left the multi handle by now; giveBack() and ~NetworkThread() see to that.
// The headers go last, because the handle points to them.
Transfer::~Transfer()
{
    curl_easy_cleanup(handle);
    curl_slist_free_all(headers);
}

void Transfer::ended(CURLcode code)
{
    long status = 0;
    curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
    if (code == CURLE_OK && status >= 200 && status < 300) return;
    answer.body.clear();
    if (code == CURLE_OK) {
        answer.outcome = HttpOutcome::HttpError;
        answer.error = fmt::format("HTTP status {}", status);
        return;
    }
    const bool unreadable = code == CURLE_WEIRD_SERVER_REPLY || code == CURLE_BAD_CONTENT_ENCODING
        || code == CURLE_UNSUPPORTED_PROTOCOL || code == CURLE_WRITE_ERROR;
    answer.outcome = unreadable ? HttpOutcome::DataError : HttpOutcome::ConnectionError;
    answer.error = *errorText ? errorText : curl_easy_strerror(code);
}

class NetworkThread {
public:
    NetworkThread();
    ~NetworkThread();
    NetworkThread(const NetworkThread&) = delete;
    NetworkThread& operator=(const NetworkThread&) = delete;

    void start(std::unique_ptr<Transfer> transfer);
    void breakOff(int64_t id);

private:
    void work();
    bool takeOrders(); // false when it is time to stop
    void giveBack(Transfer& transfer);

    CURLM* const multi = curl_multi_init();
    std::mutex lock;
    std::vector<std::unique_ptr<Transfer>> toStart;
    std::vector<int64_t> toBreakOff;
    bool stopping = false;

    std::unordered_map<int64_t, std::unique_ptr<Transfer>> running; // the thread's own, and the main thread's after it
    // Declared last, so that the lists, the lock and the multi handle exist before work() uses
    // them.
    std::thread thread;
};
std::unique_ptr<NetworkThread> network;

NetworkThread::NetworkThread()
    : thread([this] { work(); })
{
}

NetworkThread::~NetworkThread()
{
    {
        std::lock_guard guard(lock);
        stopping = true;
    }
    curl_multi_wakeup(multi);
    thread.join();
    // Only after join() may this thread touch what was running. These transfers are then destroyed
    // without finish(), so nobody hears of them.
    for (const auto& [id, transfer] : running) curl_multi_remove_handle(multi, transfer->handle);
    curl_multi_cleanup(multi);
}

void NetworkThread::start(std::unique_ptr<Transfer> transfer)
{
    // This has to come before the push: from then on the thread may take the transfer and even
    // give it back.
    MainThread::begin(WorkKind::Network, *transfer);
    {
        std::lock_guard guard(lock);
        toStart.push_back(std::move(transfer));
    }
    curl_multi_wakeup(multi);
}

void NetworkThread::breakOff(int64_t id)
{
    {
        std::lock_guard guard(lock);
        toBreakOff.push_back(id);
    }
    curl_multi_wakeup(multi);
}

void NetworkThread::work()
{
    while (takeOrders()) {
        int count = 0;
        curl_multi_perform(multi, &count);
        while (const CURLMsg* message = curl_multi_info_read(multi, &count)) {
            Transfer* transfer = nullptr;
            curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
            transfer->ended(message->data.result);
            // Removing the handle makes the message invalid, so its result is read before this.
            giveBack(*transfer);
        }
        curl_multi_poll(multi, nullptr, 0, 60'000, nullptr);
    }
}

bool NetworkThread::takeOrders()
{
    std::lock_guard guard(lock);
    if (stopping) return false;
    for (auto& transfer : std::exchange(toStart, {})) {
        curl_multi_add_handle(multi, transfer->handle);
        running.emplace(transfer->id, std::move(transfer));
    }
    // Starts are taken before this, so a request made and cancelled between two rounds is found
    // here. A number that has been given back already is skipped.
    for (const int64_t id : std::exchange(toBreakOff, {}))
        if (const auto found = running.find(id); found != running.end()) giveBack(*found->second);
    return true;
}

// The transfer is the main thread's after this call, so callers mustn't touch it again.
void NetworkThread::giveBack(Transfer& transfer)
{
    curl_multi_remove_handle(multi, transfer.handle);
    MainThread::returned(WorkKind::Network, std::move(running.extract(transfer.id).mapped()));
}

PerRun<std::function<Task<HttpAnswer>(HttpRequest)>> substitute;

Task<HttpAnswer> choose(HttpRequest request)
{
    return *substitute ? (*substitute)(std::move(request)) : Http::send(std::move(request));
}
}

Task<HttpAnswer> Http::post(
    std::string url, std::string body, std::map<std::string, std::string> headers, CancellationToken token)
{
    return choose({std::move(url), std::move(body), std::move(headers), std::move(token)});
}

Task<HttpAnswer> Http::get(std::string url, CancellationToken token)
{
    return choose({std::move(url), std::nullopt, {}, std::move(token)});
}

Task<HttpAnswer> Http::send(HttpRequest request)
{
    if (!network) network = std::make_unique<NetworkThread>();
    auto transfer = std::make_unique<Transfer>(std::move(request));
    const auto done = transfer->done;
    const CancellationToken token = transfer->request.token;
    const int64_t id = transfer->id;
    if (!token.cancelled()) network->start(std::move(transfer));
    token.onCancel([done, id] {
        // Where the answer came first, set() returns false and nothing is left to break off. After
        // stop() there is no network to tell.
        if (done.set(HttpAnswer{HttpOutcome::Cancelled, {}, "Cancelled"}) && network) network->breakOff(id);
    });
    return done.task();
}

void Http::useInstead(std::function<Task<HttpAnswer>(HttpRequest)> chosen)
{
    *substitute = std::move(chosen);
}

void Http::stop()
{
    network.reset();
}

}
