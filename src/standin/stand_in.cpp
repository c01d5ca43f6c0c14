/*
 * Answers the game's requests over HTTP on the loopback address, with an optional second port for
 * control. A request first passes its port's gate; then serve() takes the fault set for its route,
 * deciphers the body, gets an answer from a test's script or the backend, and enciphers it with
 * the same password. Faults act at fixed points along this path: before the request is carried
 * out, on the answer's JSON, or on the enciphered body. Several threads serve at once, and a
 * shared flag ends their pauses when the server stops.
 */
#include "standin/stand_in.h"

#include "backend/protocol/message_codec.h"
#include "engine/core/clock.h"
#include "engine/core/enum_name.h"
#include "engine/files/files.h"
#include "standin/control_routes.h"
#include "standin/web_pages.h"

#include <httplib.h>

#include <chrono>
#include <condition_variable>
#include <filesystem>
#include <thread>

namespace quarrytide {

namespace {
// In seconds. A Silence fault holds its request this long before the connection breaks, unless the
// server stops earlier.
constexpr double longestSilence = 300;

// The limit on a body's size holds only for one that says its length and isn't packed. For each range of the reply that
// is asked for, the library would send a copy.
bool isPlain(const httplib::Request& request)
{
    for (const char* header : {"Transfer-Encoding", "Content-Encoding", "Range"})
        if (request.has_header(header)) return false;
    return request.method == "GET" || request.has_header("Content-Length");
}

// One port on the loopback address, served until this is destroyed.
class LoopbackPort {
public:
    // Before a request's body is read, this answers the HTTP status with which to turn it away, or 0.
    using Gate = std::function<int(const httplib::Request&)>;

    // Only sets the server up. Nothing listens before open(), so the routes can be added in
    // between.
    LoopbackPort(int threads, int kilobytes, const Gate& gate)
    {
        // The library's own options would let a second backend share the port.
        server.set_socket_options([](socket_t socket) {
            const int yes = 1;
            // Lets a restarted backend bind its port while old connections still linger, but not
            // while another one listens there.
            setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
        });
        server.set_pre_routing_handler([gate](const httplib::Request& request, httplib::Response& response) {
            const int status = isPlain(request) ? gate(request) : 411; // "Length Required"
            // Unhandled lets the library go on to the body and the routes.
            if (status == 0) return httplib::Server::HandlerResponse::Unhandled;
            response.status = status;
            return httplib::Server::HandlerResponse::Handled;
        });
        // The library takes ownership of the pool and deletes it.
        server.new_task_queue = [threads] { return new httplib::ThreadPool(threads); };
        server.set_keep_alive_max_count(1); // an idle connection would hold a thread
        // Widened before multiplying, so that a large setting can't overflow an int. 2048
        // kilobytes become 2,097,152 bytes.
        server.set_payload_max_length(static_cast<size_t>(kilobytes) * 1024);
    }
    ~LoopbackPort()
    {
        server.stop();
        // Repeated until the listener has ended, as a connection may turn up after a round has
        // gone through the open files. A port that was never opened skips both this and the join.
        while (server.is_running()) {
            shutDownConnections();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        if (listener.joinable()) listener.join();
    }
    void open(int wanted)
    {
        // For 0 the library picks a free port and returns its number, or a negative one when it
        // fails. Any other number is bound in the condition below.
        number = wanted == 0 ? server.bind_to_any_port("127.0.0.1") : wanted;
        if (number < 0 || (wanted != 0 && !server.bind_to_port("127.0.0.1", wanted)))
            throw std::runtime_error(
                "The backend can't listen on port " + std::to_string(wanted) + ": is another one running?");
        // The port is bound before the thread starts, so a taken one throws here, in the caller.
        // The wait that follows matters to the destructor: stop() has an effect only on a server
        // that is running.
        listener = std::thread([this] { server.listen_after_bind(); });
        while (!server.is_running()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }

    httplib::Server server;
    int number = 0;

private:
    // A stopped server still waits, for seconds, for whoever is silent or has sent half a request. It keeps its
    // connections to itself, but each of them is an open file of ours with our port at this end.
    void shutDownConnections() const
    {
        std::error_code none;
        for (const auto& entry : std::filesystem::directory_iterator("/proc/self/fd", none)) {
            const int file = std::atoi(entry.path().filename().c_str());
            sockaddr_in here{};
            socklen_t size = sizeof here;
            // Files that aren't sockets fail the first test. shutdown() wakes the thread that
            // waits on a connection but leaves the file open, for the library to close; closing it
            // here could free its number for another file.
            if (getsockname(file, reinterpret_cast<sockaddr*>(&here), &size) == 0 && here.sin_family == AF_INET
                && ntohs(here.sin_port) == number)
                shutdown(file, SHUT_RDWR);
        }
    }

    std::thread listener;
};
}

// The order of the members matters. The two ports come last and so are destroyed first, which ends
// their threads while the backend, the faults and the lock that these use still exist.
struct StandIn::Server {
    explicit Server(Options options);
    ~Server();

    void serve(const httplib::Request& request, httplib::Response& response);
    std::string carryOut(const httplib::Request& request, const std::string& text);
    void pause(double seconds); // ends early when the server stops

    std::string encryptionKey;
    decltype(Options::script) script;
    LocalBackend backend;
    Faults faults;
    std::mutex lock;
    std::condition_variable stopping;
    bool stopped = false;
    LoopbackPort game, control;
};

// Whoever can read a device's id can log in as its player.
static std::string preparedFolder(const std::string& folder)
{
    // Called while the backend is being initialized, so that the folder is there before the
    // backend gets its path.
    if (!Files::createFolder(folder))
        throw std::runtime_error("The folder for the saved game, " + folder + ", can't be made.");
    Files::keepPrivate(folder);
    return folder;
}

StandIn::Server::Server(Options options)
    : encryptionKey(options.settings.protocol.encryptionKey)
    , script(options.script)
    , backend(options.settings, preparedFolder(options.dataFolder), options.now ? options.now : Clock::utcMilliseconds,
          options.onStoreFailure)
    , game(16, options.settings.largestRequestInKilobytes,
          [](const auto& request) { return request.path.size() < 100 ? 0 : 404; })
    , control(2, options.settings.largestRequestInKilobytes,
          [](const auto& request) { return mayControl(request) ? 0 : 403; })
{
    // All routes are added before open(), because requests can arrive from then on.
    game.server.Post("/.*", [this](const auto& request, auto& response) { serve(request, response); });
    if (!options.gameFolder.empty()) addWebPages(game.server, options.gameFolder);
    game.open(options.port);
    // The control port then never listens, and its number stays 0.
    if (!options.controlPort) return;
    addControlRoutes(control.server, backend, faults);
    control.open(*options.controlPort);
}

StandIn::Server::~Server()
{
    {
        const std::lock_guard guard(lock);
        // Set under the lock, or a pause that has just tested the flag could miss the wake-up and
        // sleep on. This runs before the ports are destroyed, whose threads must come to an end.
        stopped = true;
    }
    stopping.notify_all();
}

void StandIn::Server::pause(double seconds)
{
    std::unique_lock guard(lock);
    // The condition keeps a chance wake-up from cutting a pause short, and lets one that begins
    // after the stop return at once.
    stopping.wait_for(guard, std::chrono::duration<double>(seconds), [this] { return stopped; });
}

// ---- One request ---------------------------------------------------------------------------------------------------

namespace {
std::string tokenOf(const httplib::Request& request)
{
    const std::string header = request.get_header_value("Authorization");
    // "Bearer abc" gives "abc". A missing header or another scheme gives an empty token.
    return header.starts_with("Bearer ") ? header.substr(7) : std::string();
}

void drop(httplib::Response& response)
{
    // One byte is promised and never delivered, so the library breaks the connection off in the
    // middle of the reply.
    response.set_content_provider(1, "text/json", [](size_t, size_t, httplib::DataSink&) { return false; });
}

// A reply whose JSON isn't what the game expects.
std::string spoiled(FaultKind fault, const std::string& text)
{
    JSONObject reply(text);
    JSONObject data = reply.getObject("data");
    if (fault == FaultKind::NoTime) reply.set("backendTime", 0);
    if (fault == FaultKind::WrongType) reply.set("backendTime", "soon");
    if (fault == FaultKind::NoPlayer && data) data.remove("player");
    if (fault == FaultKind::NoToken && data) data.set("accessToken", "");
    // Leaves one opponent too few. An empty list stays as it is, since there is nothing to remove.
    if (fault == FaultKind::ShortMatch && data && data.getArray("opponentsList").Count() > 0)
        data.getArray("opponentsList").root().pop_back();
    if (fault == FaultKind::NoJson) return "the backend is having its tea";
    return reply.ToString();
}

// A body that can't be read.
std::string garbled(FaultKind fault, std::string body)
{
    if (fault == FaultKind::EmptyBody) return "";
    if (fault == FaultKind::NoBase64) return "<html>Bad gateway</html>";
    // Of 1000 characters the first 500 remain.
    if (fault == FaultKind::CutBody) return body.substr(0, body.size() / 2);
    return body;
}
}

std::string StandIn::Server::carryOut(const httplib::Request& request, const std::string& text)
{
    // A script that returns nothing leaves the request to the backend.
    if (const auto data = script ? script(request.path, text) : std::nullopt) return backend.success(JSONObject(*data));
    return backend.answer(request.path, tokenOf(request), text);
}

void StandIn::Server::serve(const httplib::Request& request, httplib::Response& response)
{
    const std::string requestId = request.get_header_value("RequestId");
    // The id is part of the password, so without it neither the request could be read nor a reply
    // enciphered.
    if (requestId.empty()) {
        response.status = 400;
        return;
    }
    const Fault fault = faults.take(request.path);
    // These four withhold the real answer. With "after" the request is carried out all the same: a
    // purchase is booked, say, and the game never hears of it.
    const bool breaksOff = fault.kind == FaultKind::Silence || fault.kind == FaultKind::Drop
        || fault.kind == FaultKind::ErrorStatus || fault.kind == FaultKind::Refuse;
    if (fault.kind != FaultKind::None)
        backend.events.note("fault", {{"route", request.path}, {"kind", enumName(fault.kind)}});
    // A delay without "after" holds the request before anything is done; with it, the finished
    // answer waits further down.
    if (fault.kind == FaultKind::Delay && !fault.after) pause(fault.seconds);

    std::string answer;
    const std::string password = MessageCodec::getEncodeKey(requestId, encryptionKey);
    if (!breaksOff || fault.after) {
        const auto text = MessageCodec::decode(request.body, password);
        // Carries the request out once more, as if it had arrived twice. This first answer is
        // thrown away, and the game gets the second.
        if (text && fault.kind == FaultKind::Replay) backend.answer(request.path, tokenOf(request), *text);
        if (text)
            answer = carryOut(request, *text);
        else
            answer = backend.refusal("The request can't be deciphered");
    }

    const bool isLate = fault.kind == FaultKind::Silence || (fault.kind == FaultKind::Delay && fault.after);
    if (isLate) pause(fault.kind == FaultKind::Silence ? longestSilence : fault.seconds);
    if (fault.kind == FaultKind::Silence || fault.kind == FaultKind::Drop) return drop(response);
    if (fault.kind == FaultKind::ErrorStatus) response.status = 500;
    if (fault.kind == FaultKind::Refuse) answer = backend.refusal("Refused by a test");
    // Changes the JSON before it is enciphered, so the game can decipher the reply and stumbles
    // only over its content. Without a fault the answer goes out as it is.
    if (fault.kind != FaultKind::None) answer = spoiled(fault.kind, answer);
    // The game derives its password from the same id and key, so one more character makes the
    // reply undecipherable.
    const std::string key = fault.kind == FaultKind::OtherPassword ? password + "?" : password;
    // garbled() comes after the enciphering, since it damages the body as it travels. If encoding
    // fails, the body is empty.
    response.set_content(garbled(fault.kind, MessageCodec::encode(answer, key).value_or("")), "text/json");
}

// ---- The handle ----------------------------------------------------------------------------------------------------

StandIn::StandIn(Options options)
    : server(std::make_unique<Server>(std::move(options)))
{
}
// Defined here because the unique_ptr can delete a Server only where that type is complete.
StandIn::~StandIn() = default;

int StandIn::port() const
{
    // The port really bound, also when the options asked for 0.
    return server->game.number;
}
int StandIn::controlPort() const
{
    return server->control.number;
}
std::string StandIn::url() const
{
    return "http://127.0.0.1:" + std::to_string(port());
}
LocalBackend& StandIn::backend()
{
    return server->backend;
}
Faults& StandIn::faults()
{
    return server->faults;
}

}
