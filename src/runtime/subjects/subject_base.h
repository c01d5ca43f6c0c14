#pragma once

#include "runtime/subjects/subject_context.h"

#include <concepts>
#include <type_traits>

namespace quarrytide {

// What all handles of one subject share: its listeners, which are called in the order of subscription. A delivery
// reaches the listeners that there were when it began; one that throws is logged and the next one is called. Main
// thread only.
class SubjectBase : public std::enable_shared_from_this<SubjectBase> {
public:
    using Listener = std::function<void(const void* value)>;
    static constexpr int REPEATED_INVOCATION_LIMIT = 2; // Deliveries that are nested this deep are logged.

    SubjectBase() = default;
    SubjectBase(const SubjectBase&) = delete;
    SubjectBase& operator=(const SubjectBase&) = delete;
    virtual ~SubjectBase() = default;

    virtual void subscribe(const Ref<ISubjectContext>& context, Listener listener, bool skipInitial);
    void invoke(const void* value);
    void removeAll();

protected:
    virtual void onSubscribe(const Listener& listener) { } // Lets a subject give a new listener its current value.

private:
    using Listeners = std::vector<std::shared_ptr<const Listener>>;
    Listeners& changeable();
    void remove(const std::shared_ptr<const Listener>& listener);

    std::shared_ptr<Listeners> listeners; // none until the first; never changed while a delivery reads it
    int alreadyInvoking = 0;
};

// A listener returns nothing: start a task in it with forget().
template <class Handler, class... Value>
concept SubjectHandler = std::invocable<Handler&, Value...> && std::is_void_v<std::invoke_result_t<Handler&, Value...>>;

// A subject as its listeners see it, whatever it delivers. Copies are handles on the same subject and may outlive the
// object that owns it.
template <class T = void>
class ISubject;

template <>
class ISubject<void> {
public:
    explicit ISubject(Own<SubjectBase> shared)
        : shared(std::move(shared))
    {
    }

    // Calls the handler at each delivery until the context ends, and at once when the subject has a current value.
    template <SubjectHandler Handler>
    void subscribe(const Ref<ISubjectContext>& context, Handler handler, bool skipInitial = false) const
    {
        shared->subscribe(context, [handler = std::move(handler)](const void*) mutable { handler(); }, skipInitial);
    }

protected:
    Own<SubjectBase> shared;
};

// The same, for listeners that take the value.
template <class T>
class ISubject : public ISubject<> {
public:
    using ISubject<>::ISubject;
    using ISubject<>::subscribe;

    template <SubjectHandler<const T&> Handler>
    void subscribe(const Ref<ISubjectContext>& context, Handler handler, bool skipInitial = false) const
    {
        shared->subscribe(
            context,
            [handler = std::move(handler)](const void* value) mutable { handler(*static_cast<const T*>(value)); },
            skipInitial);
    }
};

}
