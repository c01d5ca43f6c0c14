#pragma once

#include <concepts>
#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <typeinfo>
#include <utility>
#include <vector>

namespace quarrytide {

// A type's name as its declaration has it, without our namespace.
std::string readableName(const std::type_info& type);

// Thrown where code reaches through a pointer to something that isn't there.
struct NothingThere : std::logic_error {
    explicit NothingThere(const std::type_info& type);
};

// The generation counters behind Ref. Each object holds a slot, whose counter goes up by one when the object is
// destroyed and again when it is freed. A Ref compares the counter with the value it has stored, so it never reads
// freed memory.
struct Lives {
    static inline std::vector<uint32_t>& state = *new std::vector<uint32_t>;
    // True while destroyed() callbacks run. Refs to destroyed objects still work then.
    static inline bool sweeping = false;
    static uint32_t take();
    static void giveBack(uint32_t slot);
};

// Base of whatever awaits or is called back. Made with make<T>(), which calls made() once somebody owns the object:
// loops and subscriptions start there. Components and interfaces derive from it virtually. Main thread only.
class Object : public std::enable_shared_from_this<Object> {
public:
    Object();
    virtual ~Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    virtual void made() { }
    bool exists() const { return Lives::state[slot] == life; }

protected:
    void endLife(); // Marks the object as destroyed: every Ref to it reads as none from now on.

private:
    template <class T>
    friend class Ref;
    uint32_t slot;
    uint32_t life;
};

// Keeps alive what it points to. Access to nothing throws.
template <class T>
class Own {
public:
    Own() = default;
    Own(std::nullptr_t) { }
    template <class U>
        requires std::convertible_to<U*, T*>
    Own(std::shared_ptr<U> pointer)
        : pointer(std::move(pointer))
    {
    }
    template <class U>
        requires std::convertible_to<U*, T*>
    Own(const Own<U>& other)
        : pointer(other.shared())
    {
    }

    T* get() const { return pointer.get(); }
    T* operator->() const { return &**this; }
    T& operator*() const
    {
        if (!pointer) throw NothingThere(typeid(T));
        return *pointer;
    }
    explicit operator bool() const { return pointer != nullptr; }
    const std::shared_ptr<T>& shared() const { return pointer; }
    void reset() { pointer.reset(); }

    friend bool operator==(const Own& a, const Own& b) { return a.pointer == b.pointer; }
    friend bool operator==(const Own& a, std::nullptr_t) { return !a.pointer; }

private:
    std::shared_ptr<T> pointer;
};

// Points to an Object without keeping it alive, and reads as none from the moment the object is destroyed.
// Access to nothing throws.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) { }
    Ref(T* object)
        : pointer(object)
    {
        if (!pointer) return;
        const Object& known = *pointer;
        slot = known.slot;
        life = known.life;
    }
    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(const Ref<U>& other)
        : pointer(other.lingering())
        , slot(other.slot)
        , life(other.life)
    {
    }
    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(const Own<U>& other)
        : Ref(static_cast<T*>(other.get()))
    {
    }

    explicit operator bool() const
    {
        return pointer && (Lives::state[slot] == life || (Lives::sweeping && Lives::state[slot] == life + 1));
    }
    T* get() const { return *this ? pointer : nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const
    {
        if (!*this) throw NothingThere(typeid(T));
        return *pointer;
    }
    // True when it pointed to an object that was destroyed since; false when it never pointed to one.
    bool isGone() const { return pointer && !*this; }
    // Like get(), but it also returns an object that is destroyed and not yet freed.
    T* lingering() const { return pointer && (Lives::state[slot] | 1) == life + 1 ? pointer : nullptr; }
    // Keeps the object alive beyond this call; none when it is gone.
    Own<T> own() const;

    friend bool operator==(const Ref& a, const Ref& b) { return a.get() == b.get(); }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }

private:
    template <class U>
    friend class Ref;
    T* pointer = nullptr;
    uint32_t slot = 0;
    uint32_t life = 0;
};
template <class T>
Ref(T*) -> Ref<T>;

// An owning pointer to an object that somebody owns already, usually *this.
template <std::derived_from<Object> T>
Own<T> ownOf(T& object)
{
    std::shared_ptr<const Object> keeper = static_cast<const Object&>(object).weak_from_this().lock();
    return keeper ? Own<T>(std::shared_ptr<T>(std::move(keeper), &object)) : Own<T>();
}

template <class T>
Own<T> Ref<T>::own() const
{
    return *this ? ownOf(*pointer) : Own<T>();
}

// Makes an Object, or any other thing that several owners share.
template <class T, class... Args>
Own<T> make(Args&&... args)
{
    Own<T> made(std::make_shared<T>(std::forward<Args>(args)...));
    if constexpr (std::derived_from<T, Object>) static_cast<Object&>(*made).made();
    return made;
}

// The same object under another of its types; none when it isn't one.
template <class T, class U>
Ref<T> as(const Ref<U>& object)
{
    return Ref<T>(dynamic_cast<T*>(object.get()));
}
template <class T, class U>
Own<T> as(const Own<U>& object)
{
    return Own<T>(std::dynamic_pointer_cast<T>(object.shared()));
}

// Keeps objects whose last owner released them inside a callback, and frees them after the frame's last step.
struct Graveyard {
    static void bury(std::shared_ptr<const Object> object);
    static void empty();
};

}

template <class T>
struct std::hash<quarrytide::Own<T>> {
    size_t operator()(const quarrytide::Own<T>& pointer) const { return std::hash<T*>()(pointer.get()); }
};
