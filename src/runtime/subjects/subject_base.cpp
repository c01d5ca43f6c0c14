#include "runtime/subjects/subject_base.h"

#include "engine/core/log.h"
#include "engine/core/per_run.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
// Listeners may hold what their own subject belongs to, so the end of the run takes them from all subjects.
struct Followed {
    std::vector<std::weak_ptr<SubjectBase>> subjects;
    size_t tidyAt = 256;

    void add(std::weak_ptr<SubjectBase> subject)
    {
        if (subjects.size() >= tidyAt) {
            std::erase_if(subjects, [](const auto& old) { return old.expired(); });
            tidyAt = 2 * subjects.size() + 256;
        }
        subjects.push_back(std::move(subject));
    }
    ~Followed()
    {
        for (const auto& subject : subjects)
            if (const auto present = subject.lock()) present->removeAll();
    }
};
PerRun<Followed> followed;
}

void SubjectBase::subscribe(const Ref<ISubjectContext>& context, Listener listener, bool skipInitial)
{
    ISubjectContext& owner = lifetime(context);
    // Whoever was destroyed in this frame hears nothing more, though his context has yet to end.
    const auto added = std::make_shared<const Listener>(
        [listener = std::move(listener), lasting = owner.isRoot() ? context : nullptr](const void* value) {
            if (!lasting.isGone()) listener(value);
        });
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
    if (!listeners) {
        listeners = std::make_shared<Listeners>();
        followed->add(weak_from_this());
    } else if (listeners.use_count() > 1) {
        listeners = std::make_shared<Listeners>(*listeners);
    }
    return *listeners;
}

void SubjectBase::removeAll()
{
    const auto removed = std::exchange(listeners, nullptr); // their captures may reach back here
}

void SubjectBase::remove(const std::shared_ptr<const Listener>& listener)
{
    if (listeners) std::erase(changeable(), listener);
}

}
