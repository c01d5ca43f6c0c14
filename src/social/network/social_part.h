#pragma once

#include "engine/core/task.h"
#include "runtime/app/lazy_instance.h"

namespace quarrytide {

// One part of a social network. Instance() is the installed one, or T itself while there is no network.
template <class T>
class SocialPart : public LazyInstance<T> {
public:
    static void install(Own<T> part) { *SocialPart::current() = std::move(part); }
};

}
