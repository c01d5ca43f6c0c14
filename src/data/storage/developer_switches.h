#pragma once

#include "data/storage/key_value_reader.h"

namespace quarrytide {

// The switches that the developer console shows. Each call answers a reader that sees what is stored now.
struct DeveloperSwitches {
    using Switch = GameTestReaderBool;

    static Switch debugImmediateReload() { return Switch("BackendTimeManager.immediateReload"); } // After any pause.
    static Switch debugMode() { return Switch("translationsDebug"); } // Texts are reversed from the next start on.
    // A debug build plays on the backend that runs on the developer's machine, from the next start on.
    static Switch useLocalBackend() { return Switch("GameConfig.useLocalBackend"); }

    // These are only shown and stored.
    static Switch debugViaGameFocus() { return Switch("BackendTimeManager.focusDebug"); }
    static Switch useTestWorld() { return Switch("GameConfig.useTestWorld"); }
    static Switch editorUseRemoteBackend() { return Switch("GameConfig.editorUseRemoteBackend"); }
};

}
