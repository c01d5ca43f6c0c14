#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace quarrytide {

// Text is UTF-8. Lengths and places that players, limits and stored data know count UTF-16 units: one for most
// characters, two for emoji.
size_t utf16Length(std::string_view text);
// The part that starts at a unit and is at most that many units long. A character that would be cut in two stays out.
std::string utf16Part(std::string_view text, size_t start, size_t length = std::string::npos);
std::u16string toUtf16(std::string_view text);
std::string fromUtf16(std::u16string_view text);

// Reads the next character and moves past it. A byte that starts none reads as U+FFFD; half a surrogate pair is kept.
char32_t nextCharacter(std::string_view& text);
void appendCharacter(std::string& text, char32_t character);
std::u32string characters(std::string_view text);
std::string utf8(std::u32string_view characters);

std::string lowerCase(std::string text); // Changes only the letters A to Z.
void replaceAll(std::string& text, std::string_view old, std::string_view fresh);

// The text with every broken sequence replaced by U+FFFD: for bytes that come from outside.
std::string repairedUtf8(std::string text);

}
