#pragma once

#include <optional>
#include <string>

namespace quarrytide {

class LocalBackend;

// Connects the store to the backend. Without the store's own report, the backend would credit no subscription, and no
// purchase that the game finishes only after a restart.
struct StoreReports {
    static void sendTo(LocalBackend& backend); // The game's own backend. It must outlive the run.
    // A backend in another program takes the reports at its control port: by default the one after the game's port.
    static void sendTo(const std::string& backendUrl, std::optional<int> controlPort = {});
};

}
