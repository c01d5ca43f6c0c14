/*
 * Compares an action with a text, and prints it in a shortened form.
 */
#include "kit/queued_action.h"

#include "kit/json_paths.h"

#include <ostream>

namespace quarrytide {

bool QueuedAction::operator==(std::string_view text) const
{
    // The type ends at the first space. "merge.save-table" has none, so the whole text is the type
    // and any parameters will do.
    const size_t space = text.find(' ');
    if (text.substr(0, space) != type) return false;
    if (space == text.npos) return true;
    return flattened(JSONType::parse(std::string(text.substr(space + 1))).toObject()) == flattened(data);
}

std::ostream& operator<<(std::ostream& stream, const QueuedAction& action)
{
    constexpr size_t longest = 400; // A saved board would fill the terminal.
    const std::string parameters = action.data.ToString();
    return stream << action.type << ' ' << parameters.substr(0, longest) << (parameters.size() > longest ? "…" : "");
}

}
