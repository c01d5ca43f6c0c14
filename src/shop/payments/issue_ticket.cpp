/*
 * Answers questions about the recorded results. An issue without an entry is neither resolved nor
 * unresolved here, so an empty ticket reports no unresolved issues and gives an empty debug list.
 */
#include "shop/payments/issue_ticket.h"

#include "engine/core/enum_name.h"

#include <algorithm>

namespace quarrytide {

bool IssueTicket::isResolved(OnlineIssue issue) const
{
    const bool* resolved = issuesResolution.get(issue);
    return resolved && *resolved;
}

bool IssueTicket::hasUnresolvedIssues() const
{
    return std::ranges::any_of(issuesResolution, [](const auto& entry) { return !entry.second; });
}

std::string IssueTicket::getUnresolvedListDebug() const
{
    std::string list;
    for (const auto& [issue, resolved] : issuesResolution)
        if (!resolved) list += enumName(issue) + ' ';
    return list;
}

}
