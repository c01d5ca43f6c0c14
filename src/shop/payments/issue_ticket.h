#pragma once

#include "engine/core/ordered_map.h"

#include <string>

namespace quarrytide {

enum class OnlineIssue { InternetConnection = 0, BackendAuthorization = 1, StoreLoaded = 2 };

// What a repair has found out about each online issue that it looked at.
class IssueTicket {
public:
    void addResult(OnlineIssue issue, bool isResolved) { issuesResolution.set(issue, isResolved); }
    void resolve(OnlineIssue issue) { addResult(issue, true); }
    void reject(OnlineIssue issue) { addResult(issue, false); }

    bool isResolved(OnlineIssue issue) const; // False for an issue that nobody has looked at.
    bool hasUnresolvedIssues() const;
    std::string getUnresolvedListDebug() const;

private:
    OrderedMap<OnlineIssue, bool> issuesResolution;
};

}
