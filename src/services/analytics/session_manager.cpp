/*
 * Keeps a stored launch counter and this run's copy of it.
 */
#include "services/analytics/session_manager.h"

#include "data/storage/key_value.h"
#include "engine/core/per_run.h"

namespace quarrytide {

namespace {
PerRun<int> _launch_number;
}

void SessionManager::init()
{
    constexpr auto _STORAGE_LAUNCH_ID_KEY = "launch_id";
    *_launch_number = KeyValue::readInt(_STORAGE_LAUNCH_ID_KEY) + 1;
    // Written back at once, so each further call of init counts as another start.
    KeyValue::writeInt(_STORAGE_LAUNCH_ID_KEY, *_launch_number);
}

int SessionManager::getLaunchOnTheDevice()
{
    return *_launch_number;
}

}
