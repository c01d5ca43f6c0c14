#pragma once

#include "data/translations/translation.h"
#include "shell/text/emoji.h"
#include "shell/text/fallback_fonts.h"

namespace quarrytide {

// The fonts and emoji of the game's texts, as they ship with it.
struct RichLabelsConfig : JSONSupport {
    std::vector<FontFallbackConfig> fontFallbacks;
    std::string emojiInfo; // the table of emoji, as JSON; empty for none

    void fromJSON(const JSONObject& json) override;
};

// Puts emoji in place of their names in every translated text.
class RichLabelTranslationsPostProcessor : public ITranslationPostProcessor {
public:
    explicit RichLabelTranslationsPostProcessor(Own<EmojiDatabase> database)
        : database(std::move(database))
    {
    }
    std::string postProcess(const std::string& text) override { return database->replaceEmoji(text); }

private:
    Own<EmojiDatabase> database;
};

// Loads what rich texts need. The start-up runs the loading task before any of them is shown.
class RichLabelsManager : public Singleton<RichLabelsManager> {
public:
    static constexpr auto ASSET_FILE_NAME = "RichLabelsConfig";
    struct Params {
        std::vector<FontFamily> fontFallbacks;
    };

    Own<ILoadingTaskV2> getLoadingTask(Params args);
    Task<> loadConfigAsync();
    Own<RichLabelsConfig> getConfig(); // loads it at once when nobody has
    Own<EmojiDatabase> emojiDatabase();
    void resetEmojiDatabase() { lastEmojiDatabase.reset(); } // the next use reads it again

private:
    Own<ILoadingTaskV2> loadFallbacks(const Params& args);
    void createNewConfig();
    static Own<EmojiDatabase> readEmojiDatabase(const RichLabelsConfig& config);
    void configureEmoji();

    Own<RichLabelsConfig> lastConfig;
    Own<EmojiDatabase> lastEmojiDatabase;
    bool emojiInTranslations = false;
};

}
