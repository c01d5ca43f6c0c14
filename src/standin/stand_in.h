#pragma once

#include "standin/faults.h"
#include "standin/local_backend.h"

#include <memory>
#include <optional>

namespace quarrytide {

// The local backend on its loopback port. It runs on threads of its own, beside the game or alone, and speaks the
// protocol of the real one. Other machines can't reach it.
class StandIn {
public:
    struct Options {
        StandInSettings settings = StandInSettings::read();
        std::string dataFolder; // made when it is missing
        std::string gameFolder; // Of the game that brings the backend along. Its pages name it; alone it has none.
        int port = 0; // 0 takes a free one
        std::optional<int> controlPort; // for tests and tools; none leaves the control routes out
        LocalBackend::Now now; // the machine's clock unless a test has another
        LocalBackend::OnStoreFailure onStoreFailure; // Hears that a request found the file damaged or the disk full.
        // For tests: sees each deciphered request, on a server thread. What it returns is the data of a successful
        // answer, and the request isn't carried out then.
        std::function<std::optional<std::string>(const std::string& route, const std::string& request)> script;
    };

    explicit StandIn(Options options); // answers when the constructor returns; throws when it can't
    ~StandIn(); // ends waiting requests and stops

    int port() const;
    int controlPort() const; // 0 without one
    std::string url() const; // as the game wants it

    LocalBackend& backend();
    Faults& faults();

private:
    struct Server;
    std::unique_ptr<Server> server;
};

}
