/*
 * Looks up required values in the packaged settings text, which is parsed into one JSON object,
 * and throws when one isn't there.
 */
#include "data/json/game_settings.h"

#include "engine/core/per_run.h"
#include "engine/files/packaged_text.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
PerRun<JSONObject> gameSettings{[] {
    const auto text = PackagedText::read("settings");
    if (!text) throw std::runtime_error("assets/settings.json is missing");
    return JSONObject(*text);
}};
}

JSONObject GameSettings::section(std::string_view name)
{
    // getObject gives none for a value of another kind too, so that throws just like a missing
    // section.
    if (const JSONObject found = gameSettings->getObject(name)) return found;
    throw std::runtime_error(fmt::format("assets/settings.json has no section \"{}\"", name));
}

std::string GameSettings::text(std::string_view name, std::string_view key)
{
    // A number under this key isn't converted and throws like a missing key.
    if (auto found = section(name).getString(key)) return *std::move(found);
    throw std::runtime_error(fmt::format("assets/settings.json has no text \"{}\" in \"{}\"", key, name));
}

}
