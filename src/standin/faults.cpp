/*
 * Faults wait in one list in the order they were set, and a request takes the first one for its
 * route.
 */
#include "standin/faults.h"

#include <algorithm>

namespace quarrytide {

void Faults::set(const Fault& fault)
{
    const std::lock_guard guard(lock);
    // A fault with count 0 is never used up and would hide whatever is queued behind it, so it
    // goes when another comes.
    waiting.remove_if([&](const Fault& old) {
        return old.route == fault.route && (fault.kind == FaultKind::None || old.count <= 0);
    });
    if (fault.kind != FaultKind::None) waiting.push_back(fault);
}

Fault Faults::take(const std::string& route)
{
    const std::lock_guard guard(lock);
    const auto found = std::ranges::find(waiting, route, &Fault::route);
    if (found == waiting.end()) return {};
    const Fault fault = *found;
    if (found->count > 0 && --found->count == 0) waiting.erase(found);
    return fault;
}

}
