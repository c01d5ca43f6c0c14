#pragma once

#include "engine/core/per_run.h"
#include "engine/core/waits.h"

#include <string>
#include <vector>

namespace quarrytide {

// Something that the device does for the game, reached with T::current(). T itself is a stand-in: it notes what the
// game asks for and answers as its public fields say. Whoever can really do it derives from T and takes its place.
//
// Answers arrive on the main thread, once, in a later frame and never inside the asking call. None is ever missing.
template <class T>
class DeviceService : public Object {
public:
    static T& current() { return **held(); }
    static void replaceWith(Own<T> service) { *held() = std::move(service); } // for this run

    std::vector<std::string> takeCalls() { return std::exchange(calls, {}); } // what was asked since the last time

protected:
    void note(std::string call)
    {
        if (calls.size() >= 1000) calls.erase(calls.begin(), calls.begin() + 500); // nobody reads them
        calls.push_back(std::move(call));
    }

private:
    static PerRun<Own<T>>& held()
    {
        static PerRun<Own<T>> service([] { return make<T>(); });
        return service;
    }
    std::vector<std::string> calls;
};

}
