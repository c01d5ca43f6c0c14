#include "backend/client/api_user_id.h"

#include "data/storage/authentication_id_storage.h"
#include "data/time/time_utils.h"
#include "engine/core/log.h"
#include "engine/core/per_run.h"
#include "engine/core/random.h"
#include "engine/files/files.h"
#include "engine/program/fatal_error.h"

#include <fmt/format.h>

#include <cstring>

namespace quarrytide {

namespace {
struct UserIdState {
    std::string _device_user_id;
    bool isNew = false;
};
PerRun<UserIdState> userId;

// The number comes from the operating system: whoever could guess the id could log in as this player.
std::string generateRandomDeviceId()
{
    uint64_t draw = 0;
    const std::string bytes = randomBytes(sizeof draw);
    std::memcpy(&draw, bytes.data(), sizeof draw);
    const std::string id = fmt::format("mb-{}-{}", 10'000'000 + draw % 80'000'000, TimeUtilsMS::DeviceNow());
    logInfo("[DeviceID] Generate random Device ID=" + masked(id));
    return id;
}

// With an id that isn't stored, each start would make a new player and lose the last one.
void saveDeviceId(const std::string& id)
{
    if (AuthenticationIdStorage::saveUserId(ApiUserId::NEW_USER_ID_KEY, id)) return;
    FatalError::raise(fmt::format("Your player's id can't be written to {}, so no progress would be kept: is the disk "
                                  "full or the folder read-only?",
        Files::persistentFolder()));
}

// The stored id, or a new one when there is none.
std::string readUserDeviceId()
{
    if (const auto stored = AuthenticationIdStorage::readAndSyncUserId(ApiUserId::NEW_USER_ID_KEY)) return *stored;
    userId->isNew = true;
    const std::string id = generateRandomDeviceId();
    saveDeviceId(id);
    return id;
}

// No platform here knows the player.
class EmptyNativeUserIdProvider : public INativeUserIdProvider {
public:
    Task<std::optional<std::string>> getNativeUserId() override { return finishedTask(std::optional<std::string>()); }
};
}

std::string ApiUserId::getUserDeviceId()
{
    std::string& id = userId->_device_user_id;
    if (id.empty()) id = readUserDeviceId();
    return id;
}

void ApiUserId::setUserDeviceId(const std::string& newId)
{
    userId->_device_user_id = newId;
    saveDeviceId(newId);
}

void ApiUserId::removeUserDeviceId()
{
    userId->_device_user_id.clear();
    AuthenticationIdStorage::deleteUserId(NEW_USER_ID_KEY);
}

bool ApiUserId::hasDeviceId()
{
    return !userId->_device_user_id.empty();
}
bool ApiUserId::isNewUserId()
{
    return userId->isNew;
}

std::unique_ptr<INativeUserIdProvider> NativeUserIdProvider::getProvider()
{
    return std::make_unique<EmptyNativeUserIdProvider>();
}

}
