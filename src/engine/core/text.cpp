/*
 * Converts between UTF-8, UTF-16 and whole characters. Almost everything rests on nextCharacter(),
 * which consumes at least one byte per call, so the loops over a text end even on broken input.
 * UTF-16 units are counted while decoding: a character above U+FFFF counts as two.
 */
#include "engine/core/text.h"

#include <algorithm>

namespace quarrytide {

static constexpr char32_t unreadable = 0xFFFD;

// The text must not be empty.
char32_t nextCharacter(std::string_view& text)
{
    // Past the end this gives 0, which is no trailing byte, so a sequence cut short stops there.
    const auto byte = [&](size_t i) { return i < text.size() ? static_cast<unsigned char>(text[i]) : 0u; };
    const unsigned first = byte(0);
    // Length 0 marks bytes that can't start a character: trailing bytes, 0xC0 and 0xC1, and 0xF5
    // upwards.
    const size_t length = first < 0x80 ? 1
        : first < 0xC2                 ? 0
        : first < 0xE0                 ? 2
        : first < 0xF0                 ? 3
        : first < 0xF5                 ? 4
                                       : 0;
    // The mask keeps the payload of the first byte. For E2 82 AC it leaves 2, and the loop then
    // makes 0x82 and 0x20AC.
    char32_t character = length < 2 ? first : first & (0x7F >> length);
    size_t read = 1;
    for (; read < length && (byte(read) & 0xC0) == 0x80; ++read) character = character << 6 | (byte(read) & 0x3F);
    const bool whole = length > 0 && read == length;
    const bool overlong = (length == 3 && character < 0x800) || (length == 4 && character < 0x10000);
    if (!whole || overlong || character > 0x10FFFF) {
        // A sequence cut short goes as one: E2 82 before a letter gives a single U+FFFD. A
        // complete but invalid one loses just its first byte, so E0 80 80 gives three.
        text.remove_prefix(whole ? 1 : read);
        return unreadable;
    }
    text.remove_prefix(read);
    return character;
}

void appendCharacter(std::string& text, char32_t character)
{
    const auto trail = [&](int shift) { text += static_cast<char>(0x80 | (character >> shift & 0x3F)); };
    if (character < 0x80) {
        text += static_cast<char>(character);
    } else if (character < 0x800) {
        text += static_cast<char>(0xC0 | character >> 6);
        trail(0);
    } else if (character < 0x10000) {
        text += static_cast<char>(0xE0 | character >> 12);
        trail(6);
        trail(0);
    } else {
        text += static_cast<char>(0xF0 | character >> 18);
        trail(12);
        trail(6);
        trail(0);
    }
}

std::u32string characters(std::string_view text)
{
    std::u32string all;
    while (!text.empty()) all.push_back(nextCharacter(text));
    return all;
}

std::string utf8(std::u32string_view characters)
{
    std::string all;
    for (const char32_t character : characters) appendCharacter(all, character);
    return all;
}

size_t utf16Length(std::string_view text)
{
    size_t units = 0;
    while (!text.empty()) units += nextCharacter(text) > 0xFFFF ? 2 : 1;
    return units;
}

std::string utf16Part(std::string_view text, size_t start, size_t length)
{
    std::string part;
    // Stops at the maximum, since the default length would overflow when added to a start.
    const size_t end = length > std::string::npos - start ? std::string::npos : start + length;
    for (size_t unit = 0; !text.empty() && unit < end;) {
        const char32_t character = nextCharacter(text);
        const size_t next = unit + (character > 0xFFFF ? 2 : 1);
        // Both ends must fit: with start 1, an emoji on units 0 and 1 is left out.
        if (unit >= start && next <= end) appendCharacter(part, character);
        unit = next;
    }
    return part;
}

std::u16string toUtf16(std::string_view text)
{
    std::u16string units;
    while (!text.empty()) {
        char32_t character = nextCharacter(text);
        if (character > 0xFFFF) {
            // U+1F600 leaves 0xF600, which splits into D83D and DE00.
            character -= 0x10000;
            units += static_cast<char16_t>(0xD800 | character >> 10);
            character = 0xDC00 | (character & 0x3FF);
        }
        units += static_cast<char16_t>(character);
    }
    return units;
}

std::string fromUtf16(std::u16string_view text)
{
    std::string result;
    for (size_t i = 0; i < text.size(); ++i) {
        const char16_t unit = text[i];
        const char16_t next = i + 1 < text.size() ? text[i + 1] : u'\0';
        if ((unit & 0xFC00) == 0xD800 && (next & 0xFC00) == 0xDC00) {
            appendCharacter(result, 0x10000 + ((unit & 0x3FFu) << 10) + (next & 0x3FFu));
            ++i;
        } else {
            // A half without its partner is encoded alone, in three bytes, and nextCharacter()
            // reads it back unchanged.
            appendCharacter(result, unit);
        }
    }
    return result;
}

std::string repairedUtf8(std::string text)
{
    if (std::ranges::all_of(text, [](char c) { return static_cast<signed char>(c) >= 0; })) return text;
    std::string result;
    result.reserve(text.size());
    for (std::string_view rest = text; !rest.empty();) {
        const char32_t character = nextCharacter(rest);
        // nextCharacter() lets surrogate halves through, so they are replaced here.
        appendCharacter(result, character >= 0xD800 && character < 0xE000 ? unreadable : character);
    }
    return result;
}

std::string lowerCase(std::string text)
{
    for (char& letter : text)
        if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    return text;
}

void replaceAll(std::string& text, std::string_view old, std::string_view fresh)
{
    // The search goes on behind the inserted text, so replacing "a" with "aa" doesn't match its
    // own result.
    for (size_t at = text.find(old); at != std::string::npos; at = text.find(old, at + fresh.size()))
        text.replace(at, old.size(), fresh);
}

}
