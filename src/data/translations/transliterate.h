#pragma once

#include <string>
#include <string_view>

namespace quarrytide {

// Accented Latin, Greek and Cyrillic letters in plain ASCII; everything else stays as it is.
struct Transliterate {
    static std::string transliterate(std::string_view s);
};

}
