/*
 * Reads the configuration of rich texts, passes its fonts on to the FallbackFontManager and hooks
 * emoji into the translations. The loading task fills lastConfig, from which the font fallbacks
 * and the emoji database are then made. Whoever asks for the config earlier makes getConfig read
 * it on the spot, and a config that can't be read is replaced by an empty one.
 */
#include "shell/text/rich_labels_manager.h"

#include "data/json/json_resource.h"
#include "shell/tools/text_assets_extensions.h"

namespace quarrytide {

// ---- The configuration ----------------------------------------------------------------------------------------------

namespace {
// The game's own font, or one of those that it came with.
Own<Font> shippedFont(const std::string& name)
{
    // Searches the standard font's fallbacks as they stand now. FallbackFontManager::loadFont
    // replaces that list for a font it registers, so names are resolved while the shipped list is
    // still in place.
    const auto standard = Font::standard();
    if (standard->name() == name) return standard;
    for (const auto& fallback : standard->fallbacks)
        if (fallback->name() == name) return fallback;
    return {};
}
}

void RichLabelsConfig::fromJSON(const JSONObject& json)
{
    const JSONArray fallbacks = json.getArray("fontFallbacks");
    for (int i = 0; i < fallbacks.Count(); ++i) {
        const JSONObject entry = fallbacks.getObject(i);
        const auto baseFont = shippedFont(entry.getString("baseFont").value_or(""));
        // An entry with an unknown base font is dropped. An unknown default font stays null, which
        // getFallbackFonts skips. The families stay empty because createFontLoadingTask fills them
        // in.
        if (baseFont) fontFallbacks.push_back({baseFont, shippedFont(entry.getString("defaultFont").value_or("")), {}});
    }
    // Kept as text and parsed only when the emoji database is first needed.
    if (const JSONObject emoji = json.getObject("emojiConfig")) emojiInfo = emoji.getObject("emojiInfo").ToString();
}

Own<ILoadingTaskV2> RichLabelsManager::getLoadingTask(Params args)
{
    // The fallbacks step is delayed because it needs the config from the step before; built at
    // once, it would make getConfig log an error and read the asset synchronously.
    return LoadingTaskV2::create("RichLabels",
        {LoadingTaskV2::create("loadConfig", [this] { return loadConfigAsync(); }),
            LoadingTaskV2::createDelayed([this, args] { return loadFallbacks(args); }),
            LoadingTaskV2::create("configureEmoji", [this] { configureEmoji(); })});
}

Own<ILoadingTaskV2> RichLabelsManager::loadFallbacks(const Params& args)
{
    return FallbackFontManager::Instance().createFontLoadingTask(getConfig()->fontFallbacks, args.fontFallbacks);
}

Task<> RichLabelsManager::loadConfigAsync()
{
    const auto text = co_await PackagedText::load(ASSET_FILE_NAME);
    lastConfig = text ? TextAssetsExtensions::readJson<RichLabelsConfig>(*text) : Own<RichLabelsConfig>();
    createNewConfig();
}

Own<RichLabelsConfig> RichLabelsManager::getConfig()
{
    if (lastConfig) return lastConfig;
    logError("RichLabelsConfig is not loaded. Make sure to load config before using it.");
    if (const auto text = PackagedText::read(ASSET_FILE_NAME))
        lastConfig = TextAssetsExtensions::readJson<RichLabelsConfig>(*text);
    createNewConfig();
    return lastConfig;
}

void RichLabelsManager::createNewConfig()
{
    // Does nothing when a config is there, so both ways of loading can call it last and leave
    // lastConfig set.
    if (lastConfig) return;
    logError("RichLabelsConfig is not found. Make sure it is present in assets folder");
    lastConfig = make<RichLabelsConfig>();
}

// ---- Emoji ----------------------------------------------------------------------------------------------------------

Own<EmojiDatabase> RichLabelsManager::emojiDatabase()
{
    if (!lastEmojiDatabase) lastEmojiDatabase = readEmojiDatabase(*getConfig());
    return lastEmojiDatabase;
}

Own<EmojiDatabase> RichLabelsManager::readEmojiDatabase(const RichLabelsConfig& config)
{
    return config.emojiInfo.empty() ? make<EmojiDatabase>()
                                    : TextAssetsExtensions::readJson<EmojiDatabase>(config.emojiInfo);
}

void RichLabelsManager::configureEmoji()
{
    // The exchange sets the flag and returns its old value, so running the loading task again
    // doesn't add a second processor.
    if (std::exchange(emojiInTranslations, true)) return;
    // The processor keeps the database it is given here; resetEmojiDatabase lets go only of the
    // manager's own reference.
    Translation::Instance().addPostProcessor(std::make_shared<RichLabelTranslationsPostProcessor>(emojiDatabase()));
}

}
