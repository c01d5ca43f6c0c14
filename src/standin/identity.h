#pragma once

#include <string>
#include <string_view>

namespace quarrytide {

inline constexpr std::string_view emptyId = "00000000-0000-0000-0000-000000000000";

// Drawn from the system's secure source, from any thread.
std::string newId(); // 36 characters, as in 3f2b8a52-6c1e-4d0b-9a57-0c2f4be1d7aa
std::string newShortId(); // 8 characters that are easy to read aloud
std::string newSecret(); // 64 hexadecimal digits

// An access token names its player and proves with a keyed hash that this backend gave it out.
std::string accessToken(const std::string& player, const std::string& secret);
std::string playerOfToken(const std::string& token, const std::string& secret); // empty when it isn't ours

bool isSameSecret(std::string_view a, std::string_view b); // takes as long for a wrong guess as for a right one

}
