/*
 * Ties cancellation tokens and child contexts to the end of a context, and makes a subject out of
 * a plain function hook.
 */
#include "runtime/subjects/subject_extensions.h"

namespace quarrytide {

CancellationToken SubjectExtensions::getCancellationToken(const Ref<ISubjectContext>& context)
{
    const CancellationSource source;
    const auto end = [source] {
        source.cancel();
        source.dispose();
    };
    // lifetime() would throw without a context; here the caller gets a token that is already
    // cancelled.
    if (context.lingering())
        context.lingering()->registerSubscription(end);
    else
        end();
    return source.token();
}

Own<ISubjectContext> SubjectExtensions::createChildContext(const Ref<ISubjectContext>& context)
{
    const auto child = make<ManualSubjectContext>();
    lifetime(context).registerSubscription([child] { child->unsubscribeAll(); });
    return child;
}

ISubject<> SubjectExtensions::convertToSubject(std::function<void()>& hook)
{
    const auto shared = make<Subject<>>();
    // The hook shares ownership of the subject, so emitting works even after the returned handle
    // is dropped.
    hook = [before = std::move(hook), shared] {
        if (before) before();
        shared->emit();
    };
    return *shared;
}

}
