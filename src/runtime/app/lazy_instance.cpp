/*
 * Keeps dropped services in a per-run list that owns them; null is ignored.
 */
#include "runtime/app/lazy_instance.h"

#include <vector>

namespace quarrytide {

void retireService(Own<Object> service)
{
    static PerRun<std::vector<Own<Object>>> retired;
    if (service) retired->push_back(std::move(service));
}

}
