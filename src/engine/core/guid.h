#pragma once

#include <array>
#include <compare>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

namespace quarrytide {

// A 128-bit identity. The fresh value is the empty one, all zero; newGuid() in random.h draws one.
struct Guid {
    std::array<uint8_t, 16> bytes{}; // in the order of the text's digits

    static Guid parse(std::string_view text); // Returns the empty id when the text is no valid id.
    bool isEmpty() const { return *this == Guid(); }
    std::string toString() const; // 36 characters: 8-4-4-4-12 lower-case digits

    friend auto operator<=>(const Guid&, const Guid&) = default;
};

}

template <>
struct std::hash<quarrytide::Guid> {
    size_t operator()(const quarrytide::Guid& guid) const
    {
        return std::hash<std::string_view>()({reinterpret_cast<const char*>(guid.bytes.data()), guid.bytes.size()});
    }
};
