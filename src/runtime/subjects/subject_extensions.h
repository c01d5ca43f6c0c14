#pragma once

#include "engine/core/waits.h"
#include "runtime/subjects/subject.h"

namespace quarrytide {

struct SubjectExtensions {
    // Cancelled when the context ends, and at once when it is gone.
    static CancellationToken getCancellationToken(const Ref<ISubjectContext>& context);

    // Ends with its parent, or earlier by hand. The parent keeps it alive.
    static Own<ISubjectContext> createChildContext(const Ref<ISubjectContext>& context);

    // A subject that each later run of the hook emits, after what the hook did before.
    static ISubject<> convertToSubject(std::function<void()>& hook);
};

struct SubjectsAsyncExtensions {
    // The first value that meets the condition, the current one included, or the default when the context ends first.
    template <class T>
    static Task<T> waitForValue(ISubject<T> subject, Ref<ISubjectContext> context,
        std::function<bool(const std::type_identity_t<T>&)> condition, std::type_identity_t<T> defaultValue = T())
    {
        const Completion<T> found;
        subject.subscribe(context, [found, condition](const T& value) {
            if (condition(value)) found.set(value);
        });
        lifetime(context).registerSubscription([found, defaultValue] { found.set(defaultValue); });
        co_return co_await found;
    }
};

}
