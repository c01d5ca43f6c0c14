#pragma once

#include "engine/scene/component.h"
#include "runtime/subjects/subject_context.h"

#include <set>

namespace quarrytide {

// Stands for the context of the scene around it: whatever is registered here belongs to the top of its chain of
// parents, and ending it ends that top with all that is registered there.
class ChildSubjectContext : public Component, public ISubjectContext {
public:
    // Set by a scene's layout; otherwise the next context among the scene objects above.
    Ref<ChildSubjectContext> parent;

    bool isRoot() const override { return false; }
    void registerSubscription(std::function<void()> action) override;
    void unsubscribeAll() override;

private:
    Ref<ChildSubjectContext> enclosing() const;
    Ref<ChildSubjectContext> getTopMostContext();
    Ref<ChildSubjectContext> findTopMostContext(std::set<const ChildSubjectContext*>& visited);

    Ref<ChildSubjectContext> topContext;
};

// The context of a scene object: it ends when the object is destroyed.
class RootSubjectContext final : public ChildSubjectContext {
public:
    bool isRoot() const override { return true; }
    void registerSubscription(std::function<void()> action) override
    {
        context.registerSubscription(std::move(action));
    }
    void unsubscribeAll() override { context.unsubscribeAll(); }
    void destroyed() override { context.unsubscribeAll(); }

private:
    ManualSubjectContext context;
};

}
