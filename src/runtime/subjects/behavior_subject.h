#pragma once

#include "runtime/subjects/subject_base.h"

#include <algorithm>
#include <optional>

namespace quarrytide {

// A subject's current value, beside its listeners. Variants decide which new values they take.
template <class T>
class SubjectValue : public SubjectBase {
public:
    explicit SubjectValue(T initial)
        : lastValue(std::move(initial))
    {
    }

    bool setValue(const T& newValue)
    {
        if (!shouldUpdate(newValue)) return false;
        lastValue = newValue;
        invoke(&newValue);
        return true;
    }
    virtual bool canDeliverCurrentValue() const { return true; }
    virtual bool shouldUpdate(const T& newValue) const { return true; }

    T lastValue;

protected:
    void onSubscribe(const Listener& listener) override
    {
        if (!canDeliverCurrentValue()) return;
        const T current = lastValue; // the listener may set the next one
        listener(&current);
    }
};

// A value that others may read and follow.
template <class T>
class IBehaviorSubjectReadonly : public ISubject<T> {
public:
    explicit IBehaviorSubjectReadonly(Own<SubjectValue<T>> shared)
        : ISubject<T>(std::move(shared))
    {
    }
    const T& value() const { return state().lastValue; } // The reference is valid until the next value is set.
    IBehaviorSubjectReadonly getReadonly() const { return *this; }

protected:
    SubjectValue<T>& state() const { return static_cast<SubjectValue<T>&>(*this->shared); }
};

// A value that others may also set. It is stored first and then delivered, so that listeners read the new value.
template <class T>
class IBehaviorSubject : public IBehaviorSubjectReadonly<T> {
public:
    using IBehaviorSubjectReadonly<T>::IBehaviorSubjectReadonly;
    bool setValue(T newValue) { return this->state().setValue(newValue); } // false when the subject refused it
};

// Delivers its current value to each new listener and every value that is set.
//
//     BehaviorSubject<int> coinsQuantity{0};
//     coins.coinsQuantity.subscribe(context, [this](int amount) { label->setText(formatLongNumber(amount)); });
template <class T>
class BehaviorSubjectRepeat : public IBehaviorSubject<T> {
public:
    BehaviorSubjectRepeat()
        : BehaviorSubjectRepeat(T())
    {
    }
    explicit BehaviorSubjectRepeat(T initial)
        : BehaviorSubjectRepeat(make<SubjectValue<T>>(std::move(initial)))
    {
    }
    BehaviorSubjectRepeat(BehaviorSubjectRepeat&&) = default;
    BehaviorSubjectRepeat& operator=(BehaviorSubjectRepeat&&) = default;

protected:
    explicit BehaviorSubjectRepeat(Own<SubjectValue<T>> shared)
        : IBehaviorSubject<T>(std::move(shared))
    {
    }
};

template <class T>
bool isSameValue(const T& a, const T& b)
{
    if constexpr (std::floating_point<T>)
        return a == b || (a != a && b != b); // NaN counts as equal to itself.
    else
        return a == b;
}
// Records that several owners share are compared by their own equality where they have one.
template <class T>
bool isSameValue(const Own<T>& a, const Own<T>& b)
{
    static_assert(sizeof(T) > 0, "Include the record's header: its equality counts");
    if constexpr (std::equality_comparable<T>)
        return a && b ? *a == *b : a == b;
    else
        return a == b;
}

// Refuses a value that equals the current one.
template <class T>
class BehaviorSubject : public BehaviorSubjectRepeat<T> {
    struct Value final : SubjectValue<T> {
        using SubjectValue<T>::SubjectValue;
        bool shouldUpdate(const T& newValue) const override { return !isSameValue(this->lastValue, newValue); }
    };

public:
    BehaviorSubject()
        : BehaviorSubject(T())
    {
    }
    explicit BehaviorSubject(T initial)
        : BehaviorSubjectRepeat<T>(make<Value>(std::move(initial)))
    {
    }
};
template <class T>
using BehaviorSubjectEnum = BehaviorSubject<T>;
template <class T>
using BehaviorSubjectNullable = BehaviorSubject<std::optional<T>>;

// The same number of elements, and each one of b is somewhere in a.
template <class T>
bool isSameLists(const std::vector<T>& a, const std::vector<T>& b)
{
    return a.size() == b.size() && std::ranges::all_of(b, [&](const T& wanted) {
        return std::ranges::any_of(a, [&](const T& element) { return isSameValue(element, wanted); });
    });
}

// Refuses a list that isSameLists() as the current one.
template <class T>
class BehaviorSubjectList : public BehaviorSubjectRepeat<std::vector<T>> {
    struct Value final : SubjectValue<std::vector<T>> {
        using SubjectValue<std::vector<T>>::SubjectValue;
        bool shouldUpdate(const std::vector<T>& newValue) const override
        {
            return !isSameLists(this->lastValue, newValue);
        }
    };

public:
    explicit BehaviorSubjectList(std::vector<T> initial = {})
        : BehaviorSubjectRepeat<std::vector<T>>(make<Value>(std::move(initial)))
    {
    }
};

// Holds a shared record, or none until the first is set. Takes another object only, and never none.
template <class T>
class BehaviorSubjectNotNull : public BehaviorSubjectRepeat<Own<T>> {
    struct Value final : SubjectValue<Own<T>> {
        using SubjectValue<Own<T>>::SubjectValue;
        bool canDeliverCurrentValue() const override { return static_cast<bool>(this->lastValue); }
        bool shouldUpdate(const Own<T>& newValue) const override { return newValue && newValue != this->lastValue; }
    };

public:
    explicit BehaviorSubjectNotNull(Own<T> initial = {})
        : BehaviorSubjectRepeat<Own<T>>(make<Value>(std::move(initial)))
    {
    }
};

}
