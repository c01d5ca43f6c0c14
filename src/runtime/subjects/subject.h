#pragma once

#include "runtime/subjects/subject_base.h"

namespace quarrytide {

// An event. Subject<T> delivers a value, Subject<> none; whoever subscribes hears of the next one.
//
//     Subject<MergePoint> onPointerClick;
//     pointer.onPointerClick.subscribe(context, [this](MergePoint point) { select(point); });
template <class T = void>
class Subject : public ISubject<T> {
public:
    Subject()
        : ISubject<T>(make<SubjectBase>())
    {
    }
    Subject(Subject&&) = default;
    Subject& operator=(Subject&&) = default;

    void emit(T value) { this->shared->invoke(&value); }
};

template <>
class Subject<void> : public ISubject<> {
public:
    Subject()
        : ISubject(make<SubjectBase>())
    {
    }
    Subject(Subject&&) = default;
    Subject& operator=(Subject&&) = default;

    void emit() { shared->invoke(nullptr); }
};

}
