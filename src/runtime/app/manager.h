#pragma once

#include "engine/core/random.h"
#include "engine/core/task.h"
#include "engine/scene/routine.h"
#include "runtime/app/lazy_instance.h"

namespace quarrytide {

// The bases of the game's services. Instance() never calls init(): the start-up does, or the feature that owns the
// service. relogin() drops the service, so that the next use builds a new one from the new player's record.
class IManager : public virtual Object {
public:
    const Guid instanceId = newGuid();
    virtual void init() = 0;
    virtual void onRelogin() = 0;
};

template <class T>
class Manager : public LazyInstance<T>, public IManager {
public:
    static void relogin()
    {
        if (const auto old = *Manager::current()) old->onRelogin();
        Manager::dropInstance();
    }
    void onRelogin() override { }

    // False for a service that was dropped.
    bool isInstanceActive() const { return Manager::current()->get() == this; }
};

class IAsyncManager : public virtual Object {
public:
    const Guid instanceId = newGuid();
    virtual Routine init() = 0;
};

template <class T>
class AsyncManager : public LazyInstance<T>, public IAsyncManager {
public:
    static void relogin() { AsyncManager::dropInstance(); }
};

class ITrueAsyncManager : public virtual Object {
public:
    const Guid instanceId = newGuid();
    virtual Task<> init() = 0;
};

template <class T>
class TrueAsyncManager : public LazyInstance<T>, public ITrueAsyncManager {
public:
    static void relogin() { TrueAsyncManager::dropInstance(); }
};

// A service that survives a new log-in.
template <class T>
class Singleton : public LazyInstance<T> {
public:
    static void removeInstance() { Singleton::dropInstance(); }
};

}
