/*
 * Pairs the English list with a translated one by index, then rewrites texts with the pairs. A
 * text that fits a phrase with a placeholder is filled in as a whole. Any other text is scanned
 * from left to right, where the longest known phrase at each place is swapped and the rest is
 * copied. A book is built when its language is first asked for, and kept for the run.
 */
#include "kit/phrase_book.h"

#include "data/json/json.h"
#include "engine/core/build_info.h"
#include "engine/core/text.h"

#include <algorithm>
#include <cctype>
#include <fstream>
#include <sstream>

namespace quarrytide {

namespace {
// Some tests point PackagedText to a folder of their own, so the book reads the game's files by itself.
JSONObject readAsset(const std::string& name)
{
    std::stringstream text;
    text << std::ifstream(assetsFolder() + '/' + name + ".json").rdbuf();
    return JSONObject(text.str());
}

std::string withEmoji(std::string text)
{
    static const JSONArray emoji =
        readAsset("RichLabelsConfig").getObject("emojiConfig").getObject("emojiInfo").getArray("emoji");
    for (int i = 0; i < emoji.Count() && text.find(':') != std::string::npos; ++i)
        replaceAll(text, ':' + *emoji.getObject(i).getString("name") + ':', *emoji.getObject(i).getString("symbol"));
    return text;
}

// A place splits a word only with a letter on both sides, so the one between "x" and "5" in "x5"
// doesn't. The cast is needed because isalpha() isn't defined for negative chars.
bool splitsWord(std::string_view text, size_t place)
{
    const auto isLetter = [text](size_t i) { return std::isalpha(static_cast<unsigned char>(text[i])) != 0; };
    return place > 0 && place < text.size() && isLetter(place - 1) && isLetter(place);
}

// The length of the code, such as [c] or <size=115%>, with which the text begins, or 0.
size_t leadingCode(std::string_view text)
{
    if (!text.starts_with('[') && !text.starts_with('<')) return 0;
    const size_t end = text.find_first_of("]>");
    return end == text.npos ? 0 : end + 1;
}
}

const PhraseBook& PhraseBook::of(const std::string& language)
{
    // A map never moves its entries, so references given out earlier outlive the arrival of
    // another language.
    static std::map<std::string, PhraseBook> books;
    if (!books.contains(language)) books.emplace(language, PhraseBook(language));
    return books.at(language);
}

std::vector<std::string> PhraseBook::packagedList(const std::string& name)
{
    return JSONArray::readString(readAsset("translations/" + name).getArray("values"));
}

PhraseBook::PhraseBook(const std::string& language)
{
    const auto english = packagedList("en"), translated = packagedList(language);
    // The first entry of the lists is skipped. A phrase with an empty translation isn't added, so
    // it stays English, while a translated list that is too short makes at() throw.
    for (size_t i = 1; i < english.size(); ++i)
        if (!translated.at(i).empty()) add(withEmoji(english[i]), withEmoji(translated[i]));
}

void PhraseBook::add(const std::string& english, const std::string& phrase)
{
    // "Keep merging to get {item}" is split into "Keep merging to get ", "{item}" and an empty
    // end.
    const size_t open = english.find('{'), close = english.find('}');
    if (open == std::string::npos)
        phrases.emplace(english, phrase);
    else
        patterns.push_back(
            {english.substr(0, open), english.substr(open, close - open + 1), english.substr(close + 1), phrase});
}

std::string PhraseBook::translate(std::string_view english) const
{
    for (const auto& [before, placeholder, after, phrase] : patterns) {
        const size_t around = before.size() + after.size();
        // The first pattern that fits wins. The size check demands at least one character for the
        // placeholder and keeps the beginning and the end from overlapping.
        if (english.size() <= around || !english.starts_with(before) || !english.ends_with(after)) continue;
        std::string filled = phrase;
        replaceAll(filled, placeholder, translate(english.substr(before.size(), english.size() - around)));
        return filled;
    }

    std::string translated;
    for (size_t place = 0; place < english.size();) {
        const size_t known = longestPhraseAt(english, place);
        // A code is copied in one piece, so no phrase is looked up inside it. The minimum of 1
        // makes the loop move on at any other unknown character.
        const auto part =
            english.substr(place, known ? known : std::max<size_t>(1, leadingCode(english.substr(place))));
        translated += known ? phrases.find(part)->second : part;
        place += part.size();
    }
    return translated;
}

size_t PhraseBook::longestPhraseAt(std::string_view text, size_t start) const
{
    if (splitsWord(text, start)) return 0;
    // Ends are tried from the far one backwards, so the first hit is the longest. If only "Merge"
    // is known, "Merged" stays, as the phrase would end within a word.
    for (size_t end = text.size(); end > start; --end)
        if (!splitsWord(text, end) && phrases.contains(text.substr(start, end - start))) return end - start;
    return 0;
}

}
