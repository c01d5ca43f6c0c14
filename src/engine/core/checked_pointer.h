#pragma once

#include "engine/core/object.h"

namespace quarrytide {

// A pointer to something that lives as long as the program, or to nothing. It converts to and from a raw pointer, but
// access to nothing throws NothingThere, as it does with Own and Ref.
template <class T>
class CheckedPointer {
public:
    constexpr CheckedPointer(T* pointer = nullptr)
        : pointer(pointer)
    {
    }

    constexpr operator T*() const { return pointer; }
    constexpr T* get() const { return pointer; }
    T* operator->() const { return &**this; }
    T& operator*() const
    {
        if (!pointer) throw NothingThere(typeid(T));
        return *pointer;
    }

private:
    T* pointer;
};

}

// With these, the standard algorithms and containers treat it like the raw pointer.
template <class T, std::convertible_to<T*> Raw>
    requires std::is_pointer_v<Raw>
struct std::common_type<quarrytide::CheckedPointer<T>, Raw> : std::type_identity<T*> { };
template <class T, std::convertible_to<T*> Raw>
    requires std::is_pointer_v<Raw>
struct std::common_type<Raw, quarrytide::CheckedPointer<T>> : std::type_identity<T*> { };
template <class T>
struct std::hash<quarrytide::CheckedPointer<T>> : std::hash<T*> { };
