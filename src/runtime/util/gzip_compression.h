#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace quarrytide {

// Text to gzip bytes and back. A failure stands in the log and gives none. Any thread.
struct GzipCompression {
    static constexpr size_t largestText = 64 << 20; // what unpacks to more counts as damaged

    static std::optional<std::string> Zip(std::string_view str);
    static std::optional<std::string> Unzip(std::string_view bytes);
};

}
