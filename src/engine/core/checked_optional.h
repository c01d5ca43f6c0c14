#pragma once

#include "engine/core/object.h"

#include <optional>

namespace quarrytide {

// A std::optional whose -> and * throw NothingThere when it is empty, as Own and Ref do.
template <class T>
class CheckedOptional : public std::optional<T> {
public:
    using std::optional<T>::optional;

    const T* operator->() const { return &**this; }
    T* operator->() { return &**this; }
    const T& operator*() const
    {
        if (!this->has_value()) throw NothingThere(typeid(T));
        return this->value();
    }
    T& operator*() { return const_cast<T&>(*std::as_const(*this)); }

    friend bool operator==(const CheckedOptional& a, const CheckedOptional& b) { return a && b ? *a == *b : !a && !b; }
};

}
