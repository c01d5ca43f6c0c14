/*
 * Cuts a spelled list of enumeration values into numbers with names, and gives the name for a
 * number.
 */
#include "engine/core/enum_name.h"

#include <algorithm>

namespace quarrytide::enums {

Members findMembers(std::string_view spelling, int64_t first)
{
    // The names are views into the spelling, which must outlive them.
    Members found;
    spelling.remove_prefix(spelling.find('<') + 1);
    for (int64_t value = first; !spelling.empty(); ++value) {
        const std::string_view member = spelling.substr(0, spelling.find_first_of(",>"));
        const std::string_view name = member.substr(member.rfind(':') + 1);
        // A value without a member is spelt as a cast: "(quarrytide::Fruit)7" leaves "Fruit)7",
        // whose parenthesis rules it out.
        if (name.find(')') == name.npos) found.emplace_back(value, name);
        spelling.remove_prefix(std::min(spelling.size(), member.size() + 2));
    }
    return found;
}

std::string nameOf(int64_t value, const Members& members)
{
    const auto found = std::ranges::find(members, value, &Members::value_type::first);
    return found == members.end() ? std::to_string(value) : std::string(found->second);
}

}
