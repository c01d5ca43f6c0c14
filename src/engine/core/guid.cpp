/*
 * Turns ids into text and back. Both directions take the hyphens' places from one function, so
 * parse() reads what toString() writes.
 */
#include "engine/core/guid.h"

#include <charconv>

namespace quarrytide {

static constexpr bool hyphenBefore(size_t byte)
{
    return byte == 4 || byte == 6 || byte == 8 || byte == 10;
}

Guid Guid::parse(std::string_view text)
{
    constexpr std::string_view blanks = " \t\r\n";
    // In blank text both searches find nothing: first becomes the size, the rest is empty, and the
    // length test below turns it down.
    const size_t first = std::min(text.find_first_not_of(blanks), text.size());
    text = text.substr(first, text.find_last_not_of(blanks) + 1 - first);
    if (text.size() == 38 && ((text[0] == '{' && text[37] == '}') || (text[0] == '(' && text[37] == ')')))
        text = text.substr(1, 36);
    const bool hyphens = text.size() == 36;
    if (!hyphens && text.size() != 32) return {};
    Guid guid;
    const char* at = text.data();
    for (size_t i = 0; i < guid.bytes.size(); ++i, at += 2) {
        if (hyphens && hyphenBefore(i) && *at++ != '-') return {};
        // Both digits must be read: "4g" stops after one and the whole text fails.
        if (std::from_chars(at, at + 2, guid.bytes[i], 16).ptr != at + 2) return {};
    }
    return guid;
}

std::string Guid::toString() const
{
    std::string text;
    text.reserve(36);
    for (size_t i = 0; i < bytes.size(); ++i) {
        if (hyphenBefore(i)) text += '-';
        text += "0123456789abcdef"[bytes[i] >> 4];
        text += "0123456789abcdef"[bytes[i] & 15];
    }
    return text;
}

}
