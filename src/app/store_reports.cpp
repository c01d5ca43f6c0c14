/*
 * Gives the store a callback that reports each sale to the backend and answers whether the report
 * was taken. The game's own backend is called directly, while one in another program gets a JSON
 * post at its control port. Both ways name the player and the transaction alike.
 */
#include "app/store_reports.h"

#include "backend/client/api_user_id.h"
#include "backend/player/api.h"
#include "engine/device/store.h"
#include "engine/net/http.h"
#include "standin/local_backend.h"

#include <regex>

namespace quarrytide {

namespace {
// A subscription belongs to no payment of the backend. The store's own id keeps a repeated report from counting twice.
std::string transactionOf(const StoreSale& sale)
{
    return sale.payload.empty() ? sale.transactionId : sale.payload;
}

std::optional<std::string> storeEventUrl(const std::string& backendUrl, std::optional<int> controlPort)
{
    std::smatch parts;
    // The path is dropped and the port counted up: a URL that ends in ":30002/game" gives port
    // 30003. Without a port in the URL or in controlPort there is no answer.
    if (!std::regex_match(backendUrl, parts, std::regex(R"((\w+://[^/:]+)(?::(\d{1,5}))?(/.*)?)"))) return {};
    if (!controlPort && !parts[2].matched) return {};
    return parts.str(1) + ':' + std::to_string(controlPort ? *controlPort : std::stoi(parts[2]) + 1)
        + "/control/store-event";
}

// Both parameters are copies, because the callback's reference to the sale needn't last until the
// answer arrives.
Task<bool> postReport(std::string url, StoreSale sale)
{
    JSONObject event;
    event.set("user", ApiUserId::getUserDeviceId());
    event.set("productId", sale.productId);
    event.set("transactionId", transactionOf(sale));

    const CancellationSource timeout;
    timeout.cancelAfter(Api::SHORT_TIMEOUT);
    const HttpAnswer answer =
        co_await Http::post(url, event.ToString(), {{"Content-Type", "application/json"}}, timeout.token());
    timeout.dispose();
    if (answer.outcome != HttpOutcome::Success) logWarning("[Store] The backend took no report: " + answer.error);
    co_return answer.outcome == HttpOutcome::Success;
}
}

void StoreReports::sendTo(LocalBackend& backend)
{
    Store::current().sold = [&backend](const StoreSale& sale) {
        try {
            // The id is read at each sale, so a player set later is credited correctly.
            return finishedTask(
                backend.completePurchase(ApiUserId::getUserDeviceId(), sale.productId, transactionOf(sale)));
        } catch (const std::exception& error) {
            logException(error);
            return finishedTask(false);
        }
    };
}

void StoreReports::sendTo(const std::string& backendUrl, std::optional<int> controlPort)
{
    const auto url = storeEventUrl(backendUrl, controlPort);
    if (!url) return logWarning("[Store] The backend's control port is unknown, so the store keeps its reports");
    Store::current().sold = [url = *url](const StoreSale& sale) { return postReport(url, sale); };
}

}
