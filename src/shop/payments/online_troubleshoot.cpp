/*
 * Runs the tests and then the resolvers over one shared ticket, and answers whether it ends
 * without a rejected issue. The tests have to come first: a resolver reads their findings to skip
 * what already works, and an issue without a finding would look to it like one that needs repair.
 */
#include "shop/payments/online_troubleshoot.h"

#include "engine/core/log.h"
#include "shop/payments/issue_ticket.h"
#include "shop/store/payment_provider.h"

namespace quarrytide {

namespace {
using IssueTicketAsyncFunction = Task<> (*)(Own<IssueTicket>);

Task<> checkStoreConnection(Own<IssueTicket> ticket)
{
    ticket->addResult(OnlineIssue::StoreLoaded, PaymentProvider::Instance().isSupported());
    return finishedTask();
}

Task<> resolveStoreConnection(Own<IssueTicket> ticket)
{
    if (ticket->isResolved(OnlineIssue::StoreLoaded)) co_return;
    const Completion<bool> isReady;
    PaymentProvider::Instance().init([isReady](bool success) { isReady.set(success); });
    // After a failed init the entry from checkStoreConnection stays false, which is what makes
    // tryFixOnlineIssue answer false.
    if (co_await isReady) ticket->resolve(OnlineIssue::StoreLoaded);
}

constexpr IssueTicketAsyncFunction tests[] = {checkStoreConnection};
constexpr IssueTicketAsyncFunction issueResolvers[] = {resolveStoreConnection};
}

Task<bool> OnlineTroubleshoot::tryFixOnlineIssue()
{
    const auto ticket = make<IssueTicket>();
    for (const auto test : tests) co_await test(ticket);

    logInfo("[OnlineTroubleshoot] Trying to resolve issues: " + ticket->getUnresolvedListDebug());
    for (const auto resolver : issueResolvers) co_await resolver(ticket);

    const bool isFixed = !ticket->hasUnresolvedIssues();
    logInfo(isFixed ? "[OnlineTroubleshoot] All issues resolved"
                    : "[OnlineTroubleshoot] Remaining issues: " + ticket->getUnresolvedListDebug());
    co_return isFixed;
}

}
