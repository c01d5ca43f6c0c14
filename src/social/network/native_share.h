#pragma once

#include "engine/device/system_services.h"

namespace quarrytide {

struct NativeShare {
    // Hands an invitation to the device's share sheet. Nothing tells whether the player shared it.
    static void invite(const std::string& text, const std::string& url)
    {
        SystemServices::current().share(text + '\n' + url, "text/plain", "Select sharing app");
    }
};

}
