#pragma once

#include "data/json/json_support.h"
#include "engine/core/ordered_map.h"

#include <string>
#include <vector>

namespace quarrytide {

struct EmojiInfo : JSONSupport {
    std::string name; // as in :battery:, without the colons
    std::string symbol;

    std::string id() const { return name + "/" + symbol; }
    void fields(Fields& f) override
    {
        f("name", name);
        f("symbol", symbol);
    }
};

// Little pictures that texts name as :battery:. Names consist of a to z, 0 to 9 and the underscore.
class EmojiDatabase : public JSONSupport {
public:
    EmojiDatabase() = default;
    explicit EmojiDatabase(std::vector<EmojiInfo> emoji) { setEmoji(std::move(emoji)); }

    void setEmoji(std::vector<EmojiInfo> newEmoji);
    bool hasEmojiPlaceholder(const std::string& placeholder) const { return symbolsCache.contains(placeholder); }
    std::string replaceEmoji(const std::string& text) const; // an unknown name is logged and stays as it is
    const EmojiInfo* getInfoForEmoji(const std::string& emojiChar) const; // null when there is none
    static std::vector<std::string> getEmojiPlaceholders(const std::string& text); // names, in order

    void fields(Fields& f) override { f("emoji", emoji); }
    void fromJSON(const JSONObject& json) override;

private:
    void rebuildCache();
    std::vector<EmojiInfo> emoji;
    OrderedMap<std::string, std::string> symbolsCache; // by name
    OrderedMap<std::string, size_t> emojiCache; // places in the list, by symbol
};

// Texts taken apart into characters.
struct EmojiUtilities {
    static constexpr auto DEFAULT_PUNCTUATION = ",.!-*&@#$%^()+=[]{}~";

    static std::string unicodeToString(char32_t unicode);
    static bool isEmojiChar(const std::string& singleChar);
    static bool containsEmoji(const std::string& text);
    static std::vector<std::string> splitIntoCharsSimple(const std::string& text);
    static std::vector<std::string> splitIntoChars(const EmojiDatabase& database, const std::string& text);
    static std::vector<std::string> getEmojisInSting(const std::string& text);
    static bool isWhiteSpace(const std::string& text);
    static bool containsEmojiOnly(const std::string& text, const std::string& allowedPunctuation);
};

}
