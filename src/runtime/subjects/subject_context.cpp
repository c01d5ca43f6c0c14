/*
 * Checks that there is a context to register on, and runs the registered actions when one ends.
 */
#include "runtime/subjects/subject_context.h"

#include "engine/core/log.h"
#include "engine/core/per_run.h"

namespace quarrytide {

ISubjectContext& lifetime(const Ref<ISubjectContext>& context)
{
    if (!context.lingering()) throw std::logic_error("SubjectBase: no context provided");
    return *context.lingering();
}

ManualSubjectContext::~ManualSubjectContext()
{
    if (PerRunBase::ending()) return; // what the actions would release may be gone
    try {
        unsubscribeAll();
    } catch (...) {
        logException(std::current_exception());
    }
}

void ManualSubjectContext::unsubscribeAll()
{
    // The list is emptied before the first action runs, so an action may register anew or end the
    // context again without disturbing this loop.
    for (const auto& action : std::exchange(cb, {})) action();
}

Ref<ISubjectContext> GlobalSubjectContext::Instance()
{
    static PerRun<Own<ISubjectContext>> context([] { return make<GlobalSubjectContext>(); });
    return *context;
}

}
