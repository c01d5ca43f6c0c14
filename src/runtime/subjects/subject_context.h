#pragma once

#include "engine/core/object.h"

#include <functional>

namespace quarrytide {

// The lifetime of subscriptions, tokens, locks and child contexts: each registers how it is released, and the end of
// the context releases them all, in the order of registration.
class ISubjectContext : public virtual Object {
public:
    virtual bool isRoot() const = 0;
    virtual void registerSubscription(std::function<void()> action) = 0;
    virtual void unsubscribeAll() = 0;
};

// What a caller may register on: a living context, or one that was destroyed in this frame and has yet to end. Throws
// when there is none.
ISubjectContext& lifetime(const Ref<ISubjectContext>& context);

// Ended by hand, as often as you like: what is registered after an end is released by the next one. The last end comes
// with its destruction, so listeners that capture the context's owner are safe.
class ManualSubjectContext final : public ISubjectContext {
public:
    ~ManualSubjectContext() override;
    bool isRoot() const override { return true; }
    void registerSubscription(std::function<void()> action) override { cb.push_back(std::move(action)); }
    void unsubscribeAll() override;

private:
    std::vector<std::function<void()>> cb;
};

// Never ends: what is subscribed through it lasts as long as the subject.
class GlobalSubjectContext final : public ISubjectContext {
public:
    static Ref<ISubjectContext> Instance();
    bool isRoot() const override { return true; }
    void registerSubscription(std::function<void()>) override { }
    void unsubscribeAll() override { }
};

}
