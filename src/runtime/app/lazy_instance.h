#pragma once

#include "engine/core/object.h"
#include "engine/core/per_run.h"

namespace quarrytide {

void retireService(Own<Object> service);

// The one service of a type, made at its first use without arguments and reached as CoinsManager::Instance(). A dropped
// service is not destroyed: the next use makes a new one, and the old one lives on until the run ends, because old
// listeners may still call it.
template <class T>
class LazyInstance : public virtual Object {
public:
    static T& Instance()
    {
        if (!*current()) {
            *current() = std::make_shared<T>(); // known before made() runs, which may ask for it
            static_cast<Object&>(**current()).made();
        }
        return **current();
    }

protected:
    static PerRun<Own<T>>& current()
    {
        static PerRun<Own<T>> instance;
        return instance;
    }
    static void dropInstance() { retireService(std::exchange(*current(), {})); }
};

}
