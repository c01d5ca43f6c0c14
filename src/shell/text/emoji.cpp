/*
 * Replaces placeholders such as :sun: by their symbols and tells emoji, blanks and other
 * characters apart. endOfPlaceholder alone knows the form of a placeholder, and both scans in
 * EmojiDatabase rely on it. The database keeps two caches beside its list and rebuilds them
 * whenever setEmoji or fromJSON replaces the list. EmojiUtilities works on single code points, so
 * an emoji made of several counts as several characters.
 */
#include "shell/text/emoji.h"

#include "engine/core/log.h"
#include "engine/core/text.h"

#include <algorithm>

namespace quarrytide {

// ---- Placeholders ---------------------------------------------------------------------------------------------------

namespace {
bool mayStandInName(char c)
{
    return (c >= 'a' && c <= 'z') || (c >= '0' && c <= '9') || c == '_';
}

// Where the placeholder that begins here ends, or 0 when none does.
size_t endOfPlaceholder(const std::string& text, size_t start)
{
    // In ":sun:" the name ends at 4, so 5 is returned. "::" has no name and "10:30" no second
    // colon, so both give 0, but "10:30:15" does hold the placeholder ":30:".
    if (text[start] != ':') return 0;
    size_t end = start + 1;
    while (end < text.size() && mayStandInName(text[end])) ++end;
    return end > start + 1 && end < text.size() && text[end] == ':' ? end + 1 : 0;
}
}

std::string EmojiDatabase::replaceEmoji(const std::string& text) const
{
    std::string replaced;
    for (size_t i = 0; i < text.size();) {
        const size_t end = endOfPlaceholder(text, i);
        if (end == 0) {
            replaced += text[i++];
            continue;
        }
        const std::string placeholder = text.substr(i, end - i);
        const std::string* symbol = symbolsCache.get(placeholder.substr(1, placeholder.size() - 2));
        if (!symbol) logWarning("Emoji symbol is missing " + placeholder);
        // An unknown name stays as it was written, and inserted symbols aren't scanned again.
        replaced += symbol ? *symbol : placeholder;
        i = end;
    }
    return replaced;
}

std::vector<std::string> EmojiDatabase::getEmojiPlaceholders(const std::string& text)
{
    std::vector<std::string> names;
    for (size_t i = 0; i < text.size();) {
        const size_t end = endOfPlaceholder(text, i);
        // For ":sun:" at 0 the end is 5, so 3 characters from 1 are taken. Names aren't looked up
        // in the table, and repeated ones are kept.
        if (end > 0) names.push_back(text.substr(i + 1, end - i - 2));
        i = end > 0 ? end : i + 1;
    }
    return names;
}

// ---- The table ------------------------------------------------------------------------------------------------------

void EmojiDatabase::setEmoji(std::vector<EmojiInfo> newEmoji)
{
    emoji = std::move(newEmoji);
    rebuildCache();
}

void EmojiDatabase::fromJSON(const JSONObject& json)
{
    JSONSupport::fromJSON(json);
    rebuildCache();
}

void EmojiDatabase::rebuildCache()
{
    symbolsCache.clear();
    emojiCache.clear();
    for (size_t i = 0; i < emoji.size(); ++i) {
        symbolsCache.set(emoji[i].name, emoji[i].symbol);
        // Holds the place in `emoji` and not the entry, so a change to the list has to be followed
        // by a rebuild.
        emojiCache.set(emoji[i].symbol, i);
    }
}

const EmojiInfo* EmojiDatabase::getInfoForEmoji(const std::string& emojiChar) const
{
    const size_t* place = emojiCache.get(emojiChar);
    // The pointer leads into the list, so it must not be kept over the next setEmoji or fromJSON.
    return place ? &emoji[*place] : nullptr;
}

// ---- Characters -----------------------------------------------------------------------------------------------------

std::string EmojiUtilities::unicodeToString(char32_t unicode)
{
    std::string text;
    appendCharacter(text, unicode);
    return text;
}

bool EmojiUtilities::isEmojiChar(const std::string& singleChar)
{
    std::string_view rest = singleChar;
    // nextCharacter takes the character off `rest`, so the last test holds only if there was
    // exactly one. An emoji below 0x1F000, such as the hourglass U+23F3, isn't counted.
    return !rest.empty() && nextCharacter(rest) >= 0x1F000 && rest.empty();
}

std::vector<std::string> EmojiUtilities::splitIntoCharsSimple(const std::string& text)
{
    std::vector<std::string> all;
    for (std::string_view rest = text; !rest.empty();) all.push_back(unicodeToString(nextCharacter(rest)));
    return all;
}

std::vector<std::string> EmojiUtilities::splitIntoChars(const EmojiDatabase& database, const std::string& text)
{
    // Placeholders are replaced first, or each would fall apart into colons and letters.
    return splitIntoCharsSimple(database.replaceEmoji(text));
}

std::vector<std::string> EmojiUtilities::getEmojisInSting(const std::string& text)
{
    auto all = splitIntoCharsSimple(text);
    std::erase_if(all, [](const std::string& character) { return !isEmojiChar(character); });
    return all;
}

bool EmojiUtilities::containsEmoji(const std::string& text)
{
    return !getEmojisInSting(text).empty();
}

bool EmojiUtilities::isWhiteSpace(const std::string& text)
{
    for (std::string_view rest = text; !rest.empty();) {
        const char32_t c = nextCharacter(rest);
        const bool blank = (c >= 9 && c <= 13) || c == ' ' || c == 0x85 || c == 0xA0 || c == 0x1680
            || (c >= 0x2000 && c <= 0x200A) || c == 0x2028 || c == 0x2029 || c == 0x202F || c == 0x205F || c == 0x3000;
        if (!blank) return false;
    }
    // An empty text counts as blank too.
    return true;
}

bool EmojiUtilities::containsEmojiOnly(const std::string& text, const std::string& allowedPunctuation)
{
    // Blanks and allowed punctuation pass without any emoji beside them, and so does an empty
    // text.
    return std::ranges::all_of(splitIntoCharsSimple(text), [&](const std::string& character) {
        return isWhiteSpace(character) || isEmojiChar(character)
            || allowedPunctuation.find(character) != std::string::npos;
    });
}

}
