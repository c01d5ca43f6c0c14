#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace quarrytide {

// The values among which an enumeration's members are looked for. Specialise it where that isn't enough.
template <class E>
struct EnumRange {
    static constexpr int first = -1, last = 127;
};

namespace enums {
// One call spells all members: "[E = quarrytide::Fruit, Values = <quarrytide::Fruit::Apple, (quarrytide::Fruit)7>]".
template <class E, E... Values>
constexpr std::string_view spelling()
{
    return __PRETTY_FUNCTION__;
}

template <class E, int... Offsets>
constexpr std::string_view spellAll(std::integer_sequence<int, Offsets...>)
{
    return spelling<E, static_cast<E>(EnumRange<E>::first + Offsets)...>();
}

using Members = std::vector<std::pair<int64_t, std::string_view>>;
// Finds the members in a spelling of all values from the first one on.
Members findMembers(std::string_view spelling, int64_t first);
std::string nameOf(int64_t value, const Members& members);

template <class E>
const Members& members()
{
    constexpr int count = EnumRange<E>::last - EnumRange<E>::first + 1;
    static const Members all = findMembers(spellAll<E>(std::make_integer_sequence<int, count>()), EnumRange<E>::first);
    return all;
}
}

// The member's name as the source spells it; a value without a member gives its number.
template <class E>
    requires std::is_enum_v<E>
std::string enumName(E value)
{
    return enums::nameOf(static_cast<int64_t>(value), enums::members<E>());
}

// The member with exactly this name, or none.
template <class E>
std::optional<E> enumValue(std::string_view text)
{
    for (const auto& [member, name] : enums::members<E>())
        if (name == text) return static_cast<E>(member);
    return std::nullopt;
}

template <class E>
std::vector<E> enumValues()
{
    std::vector<E> values;
    for (const auto& [member, name] : enums::members<E>()) values.push_back(static_cast<E>(member));
    return values;
}

}
