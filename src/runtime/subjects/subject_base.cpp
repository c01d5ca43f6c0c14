#include "runtime/subjects/subject_base.h"

#include "engine/core/log.h"

#include <fmt/format.h>

namespace quarrytide {

void SubjectBase::subscribe(const Ref<ISubjectContext>& context, Listener listener, bool skipInitial)
{
    ISubjectContext& owner = lifetime(context);
    const auto added = std::make_shared<const Listener>(std::move(listener));
    changeable().push_back(added);
    owner.registerSubscription([subject = weak_from_this(), removed = std::weak_ptr(added)] {
        if (const auto present = subject.lock()) present->remove(removed.lock());
    });
    if (!skipInitial) onSubscribe(*added);
}

void SubjectBase::invoke(const void* value)
{
    if (!listeners || listeners->empty()) return;
    const auto self = shared_from_this(); // a listener may destroy the subject's owner
    const auto snapshot = listeners;
    if (alreadyInvoking >= REPEATED_INVOCATION_LIMIT)
        logException(fmt::format("REPEATED SUBJECT INVOCATION. INVOKE TIMES:{}", alreadyInvoking));

    ++alreadyInvoking;
    for (const auto& listener : *snapshot) {
        try {
            (*listener)(value);
        } catch (...) {
            logException(std::current_exception());
        }
    }
    --alreadyInvoking;
}

SubjectBase::Listeners& SubjectBase::changeable()
{
    if (!listeners)
        listeners = std::make_shared<Listeners>();
    else if (listeners.use_count() > 1)
        listeners = std::make_shared<Listeners>(*listeners);
    return *listeners;
}

void SubjectBase::remove(const std::shared_ptr<const Listener>& listener)
{
    std::erase(changeable(), listener);
}

}
