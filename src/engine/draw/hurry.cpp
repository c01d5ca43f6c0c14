/*
 * Marks the calling thread as hurried, even when nested, and makes slow work throw there.
 */
#include "engine/draw/hurry.h"

#include <utility>

namespace quarrytide {

namespace {
thread_local bool isInHurry = false;
}

Hurry::Hurry()
    : wasInHurry(std::exchange(isInHurry, true))
{
}

Hurry::~Hurry()
{
    isInHurry = wasInHurry;
}

void Hurry::refuseSlowWork()
{
    if (isInHurry) throw TooSlow();
}

}
