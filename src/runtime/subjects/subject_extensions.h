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

}
