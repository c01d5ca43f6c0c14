/*
 * Forwards to the preferences and the frame loop without state of its own; as keys get no prefix,
 * two pages that use the same key share one entry.
 */
#pragma once

#include "devtools/controls/i_app_manager.h"
#include "engine/files/preferences.h"
#include "engine/scene/frame_loop.h"

namespace quarrytide {

// Keeps the pages' values in the preferences, under their bare keys.
class DeviceAppManager final : public IAppManager {
public:
    void stopApp() override { FrameLoop::quit(); }
    void SetString(const std::string& key, const std::string& value) override { Preferences::set(key, value); }
    std::string GetString(const std::string& key) override { return Preferences::text(key); }
    void SetInt(const std::string& key, int value) override { Preferences::set(key, value); }
    int GetInt(const std::string& key) override { return Preferences::integer(key); }
};

}
