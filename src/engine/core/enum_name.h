#pragma once

#include <cctype>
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

template <class E>
const std::vector<std::pair<E, std::string_view>>& members()
{
    static const auto all = [] {
        constexpr int count = EnumRange<E>::last - EnumRange<E>::first + 1;
        std::string_view rest = spellAll<E>(std::make_integer_sequence<int, count>());
        rest.remove_prefix(rest.find('<') + 1);
        std::vector<std::pair<E, std::string_view>> found;
        for (int value = EnumRange<E>::first; value <= EnumRange<E>::last; ++value) {
            const std::string_view member = rest.substr(0, rest.find_first_of(",>"));
            const std::string_view name = member.substr(member.rfind(':') + 1);
            if (name.find(')') == name.npos) found.emplace_back(static_cast<E>(value), name);
            rest.remove_prefix(std::min(rest.size(), member.size() + 2));
        }
        return found;
    }();
    return all;
}
}

// The member's name as the source spells it; a value without a member gives its number.
template <class E>
    requires std::is_enum_v<E>
std::string enumName(E value)
{
    for (const auto& [member, name] : enums::members<E>())
        if (member == value) return std::string(name);
    return std::to_string(static_cast<std::underlying_type_t<E>>(value));
}

// The member with exactly this name, or none.
template <class E>
std::optional<E> enumValue(std::string_view text)
{
    for (const auto& [member, name] : enums::members<E>())
        if (name == text) return member;
    return std::nullopt;
}

template <class E>
std::vector<E> enumValues()
{
    std::vector<E> values;
    for (const auto& [member, name] : enums::members<E>()) values.push_back(member);
    return values;
}

}
