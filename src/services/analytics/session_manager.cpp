#include "services/analytics/session_manager.h"

#include "data/storage/key_value.h"
#include "engine/core/per_run.h"

namespace quarrytide {

namespace {
PerRun<int> launchNumber;
}

void SessionManager::init()
{
    constexpr auto _STORAGE_LAUNCH_ID_KEY = "launch_id";
    *launchNumber = KeyValue::readInt(_STORAGE_LAUNCH_ID_KEY) + 1;
    KeyValue::writeInt(_STORAGE_LAUNCH_ID_KEY, *launchNumber);
}

int SessionManager::getLaunchOnTheDevice()
{
    return *launchNumber;
}

}
