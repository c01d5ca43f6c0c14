/*
 * Merges subjects by subscribing each listener to every source directly, so the merged subject
 * stores no listeners.
 */
#include "runtime/spare/merge_behavior_subjects.h"

namespace quarrytide {

namespace {
struct MergeSubjectsImplementation final : SubjectBase {
    std::vector<ISubject<>> subjects;

    void subscribe(const Ref<ISubjectContext>& context, Listener listener, bool skipInitial) override
    {
        // The sources share one listener. Their callbacks hold it and not this object, and pass
        // nullptr because there is no value.
        const auto shared = std::make_shared<const Listener>(std::move(listener));
        for (const auto& subject : subjects) subject.subscribe(context, [shared] { (*shared)(nullptr); }, skipInitial);
    }
};
}

ISubject<> MergeBehaviorSubjects::mergeToSubject(std::vector<ISubject<>> subjects)
{
    const auto merged = make<MergeSubjectsImplementation>();
    merged->subjects = std::move(subjects);
    return ISubject<>(merged);
}

}
