#pragma once

#include "engine/core/task.h"

#include <memory>
#include <optional>
#include <string>

namespace quarrytide {

// What this installation is known by: the name it logs in with, and the key to what it stores.
struct ApiUserId {
    static constexpr auto NEW_USER_ID_KEY = "UID5";

    static std::string getUserDeviceId(); // The device's user id. It is generated at the first start.
    static void setUserDeviceId(const std::string& newId);
    static void removeUserDeviceId();
    static bool hasDeviceId(); // True once this run has read or generated the id.
    static bool isNewUserId(); // True when the id was generated in this run.
};

// A platform may know the player better than this installation does.
class INativeUserIdProvider {
public:
    virtual ~INativeUserIdProvider() = default;
    virtual Task<std::optional<std::string>> getNativeUserId() = 0;
};

struct NativeUserIdProvider {
    static std::unique_ptr<INativeUserIdProvider> getProvider();
};

}
