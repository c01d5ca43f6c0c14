#pragma once

#include "runtime/subjects/behavior_subject.h"

namespace quarrytide {

// A value made of two others. It keeps no subscriptions of its own: each listener follows both sources, and the value
// is as fresh as the last delivery to one of them.
template <class A, class B, class C>
class MergeBehaviorSubjectsImplementation final : public SubjectValue<C> {
public:
    using Merger = std::function<C(const A&, const B&)>;
    using typename SubjectBase::Listener;

    MergeBehaviorSubjectsImplementation(
        IBehaviorSubjectReadonly<A> a, IBehaviorSubjectReadonly<B> b, const Merger& merger)
        : SubjectValue<C>(merger(a.value(), b.value()))
        , a(std::move(a))
        , b(std::move(b))
        , merger(merger)
    {
    }

    void subscribe(const Ref<ISubjectContext>& context, Listener listener, bool skipInitial) override
    {
        const auto shared = std::make_shared<const Listener>(std::move(listener));
        const auto deliver = [self = this->shared_from_this(), this, shared](C merged) {
            this->lastValue = merged;
            (*shared)(&merged);
        };
        a.subscribe(context, [this, deliver](const A& aNew) { deliver(merger(aNew, b.value())); }, skipInitial);
        b.subscribe(context, [this, deliver](const B& bNew) { deliver(merger(a.value(), bNew)); }, skipInitial);
    }

private:
    IBehaviorSubjectReadonly<A> a;
    IBehaviorSubjectReadonly<B> b;
    Merger merger;
};

struct MergeBehaviorSubjects {
    // Delivers merger(a, b) whenever one of the two delivers, changed or not; to a new listener twice, once for each.
    template <class A, class B, class Merger>
    static auto merge(IBehaviorSubjectReadonly<A> a, IBehaviorSubjectReadonly<B> b, Merger merger)
    {
        using C = std::remove_cvref_t<std::invoke_result_t<Merger, const A&, const B&>>;
        return IBehaviorSubjectReadonly<C>(
            make<MergeBehaviorSubjectsImplementation<A, B, C>>(std::move(a), std::move(b), std::move(merger)));
    }

    // One signal for whatever any of the subjects delivers.
    static ISubject<> mergeToSubject(std::vector<ISubject<>> subjects);
};

}
