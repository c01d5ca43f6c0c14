#include "standin/control_routes.h"

#include "engine/core/enum_name.h"
#include "engine/core/log.h"
#include "standin/faults.h"
#include "standin/json_tree.h"
#include "standin/local_backend.h"

#include <httplib.h>

namespace quarrytide {

namespace {
using httplib::Request;
using httplib::Response;

void answerJson(Response& response, const std::string& text)
{
    response.set_content(text, "application/json");
}

JSONObject bodyOf(const Request& request)
{
    JSONObject body = JSONType::parse(request.body).toObject();
    if (!body) throw BadRequest("no object in its body");
    return body;
}

Fault faultOf(const JSONObject& body)
{
    const auto kind = enumValue<FaultKind>(textIn(body, "kind"));
    if (!kind) throw BadRequest("an unknown kind of fault");
    Fault fault{textIn(body, "route"), *kind};
    if (body.hasKey("count")) fault.count = body.getInt("count");
    fault.after = textOr(body, "when", "before") == "after";
    fault.seconds = body.getFloat("seconds");
    return fault;
}
}

// A web page in a browser on this machine names its origin, or else its own host, even if that resolves to ours.
bool mayControl(const httplib::Request& request)
{
    const std::string host = request.get_header_value("Host");
    const std::string name = host.substr(0, host.rfind(':'));
    return (name == "127.0.0.1" || name == "localhost") && !request.has_header("Origin") && request.path.size() < 200;
}

void addControlRoutes(httplib::Server& server, LocalBackend& backend, Faults& faults)
{
    server.set_exception_handler([](const Request&, Response& response, std::exception_ptr error) {
        response.status = 400;
        response.set_content(messageOf(error), "text/plain");
    });
    server.Get("/control/player/([^/]+)", [&](const Request& request, Response& response) {
        if (JSONObject record = backend.player(request.matches[1]))
            answerJson(response, record.ToString());
        else
            response.status = 404;
    });
    server.Put("/control/player/([^/]+)", [&](const Request& request, Response& response) {
        if (!backend.setPlayer(request.matches[1], bodyOf(request), /* isNewProgress */ true)) response.status = 404;
    });
    server.Post("/control/fault", [&](const Request& request, Response&) { faults.set(faultOf(bodyOf(request))); });
    server.Post("/control/clock",
        [&](const Request& request, Response&) { backend.shiftClock(bodyOf(request).getLong("offsetMs")); });
    server.Post("/control/config", [&](const Request& request, Response&) { backend.configure(bodyOf(request)); });
    server.Post("/control/store-event", [&](const Request& request, Response& response) {
        JSONObject event = bodyOf(request);
        if (!backend.completePurchase(
                textIn(event, "user"), textIn(event, "productId"), textOr(event, "transactionId", "")))
            response.status = 404;
    });
    server.Get("/control/log",
        [&](const Request&, Response& response) { answerJson(response, backend.events.events().ToString()); });
}

}
