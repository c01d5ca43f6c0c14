#pragma once

namespace httplib {
class Server;
struct Request;
}

namespace quarrytide {

class Faults;
class LocalBackend;

// Plain JSON for tests and tools, on a port of its own:
//
//     GET, PUT /control/player/<log-in or player id>     the whole record
//     POST /control/fault        {"route", "kind", "count", "when": "before" or "after", "seconds"}
//     POST /control/clock        {"offsetMs"}
//     POST /control/config       {"priceList", "remoteConfig", "oldestVersion"}, each optional
//     POST /control/store-event  {"user", "productId", "transactionId"}: a completed purchase or subscription
//     GET /control/log           what happened, oldest first
void addControlRoutes(httplib::Server& server, LocalBackend& backend, Faults& faults);
bool mayControl(const httplib::Request& request); // Programs on this machine may, web pages may not.

}
