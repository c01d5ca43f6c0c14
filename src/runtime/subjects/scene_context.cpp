/*
 * Passes registrations and endings on to the top of a chain of contexts, which is searched for at
 * the first use and then kept in topContext by each context that the search went through.
 */
#include "runtime/subjects/scene_context.h"

#include "engine/core/log.h"
#include "engine/scene/scene_object.h"

namespace quarrytide {

void ChildSubjectContext::registerSubscription(std::function<void()> action)
{
    getTopMostContext()->registerSubscription(std::move(action));
}

void ChildSubjectContext::unsubscribeAll()
{
    getTopMostContext()->unsubscribeAll();
}

Ref<ChildSubjectContext> ChildSubjectContext::getTopMostContext()
{
    if (!topContext) {
        std::set<const ChildSubjectContext*> visited;
        topContext = findTopMostContext(visited);
    }
    return topContext;
}

Ref<ChildSubjectContext> ChildSubjectContext::findTopMostContext(std::set<const ChildSubjectContext*>& visited)
{
    // A chain that leads back into itself throws here instead of recursing without end.
    if (!visited.insert(this).second) {
        logError("ChildSubjectContext circular found");
        throw std::logic_error("ChildSubjectContext circular dependency");
    }
    // A set parent wins, even for a root. A root without one ends the search, and only other
    // contexts look among the objects above.
    if (const auto next = parent || isRoot() ? parent : enclosing())
        topContext = next->findTopMostContext(visited);
    else if (isRoot())
        topContext = this;
    else
        logError("ChildSubjectContext parent context missing " + object()->name());
    return topContext;
}

Ref<ChildSubjectContext> ChildSubjectContext::enclosing() const
{
    const auto above = object()->parent();
    return above ? above->componentInParents<ChildSubjectContext>() : nullptr;
}

}
