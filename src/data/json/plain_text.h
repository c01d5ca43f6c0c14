#pragma once

#include <algorithm>
#include <bit>
#include <cstdint>
#include <cstring>
#include <string_view>

namespace quarrytide {

// Where the characters are that JSON escapes: a quotation mark, a backslash, and anything outside printable ASCII. The
// top bit of each such byte is set, up to and including the first one. Nearly all of a record is plain, so readers and
// writers look at eight characters at once.
inline uint64_t specialCharacters(uint64_t word)
{
    constexpr uint64_t each = 0x0101010101010101;
    const auto zeroBytes = [](uint64_t bytes) { return (bytes - each) & ~bytes; };
    const uint64_t control = (word - ' ' * each) & ~word;
    const uint64_t beyond = word | (word + each);
    return (zeroBytes(word ^ '"' * each) | zeroBytes(word ^ '\\' * each) | control | beyond) & 0x80 * each;
}
inline bool isSpecial(char character)
{
    return character < ' ' || character >= 0x7F || character == '"' || character == '\\';
}

// How many plain characters stand at the start of a text. They are copied as well when there is a place for the text.
inline size_t plainLength(std::string_view text, char* copy = nullptr)
{
    size_t length = 0;
    if (text.size() >= 8) {
        for (const size_t last = text.size() - 8;; length = std::min(length + 8, last)) { // the last word overlaps
            uint64_t word;
            std::memcpy(&word, text.data() + length, sizeof word);
            if (copy) std::memcpy(copy + length, &word, sizeof word);
            if (const uint64_t special = specialCharacters(word))
                return length + static_cast<size_t>(std::countr_zero(special)) / 8;
            if (length == last) return text.size();
        }
    }
    for (; length < text.size() && !isSpecial(text[length]); ++length)
        if (copy) copy[length] = text[length];
    return length;
}

}
