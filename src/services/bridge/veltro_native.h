#pragma once

#include "engine/device/native_bridge.h"
#include "engine/scene/scene_object.h"

#include <functional>
#include <map>

namespace quarrytide {

// Hears native answers that carry a plain text, and asks for the store's own review dialog.
class VeltroNative final : public Component, public NativeListener {
public:
    using StringCallback = std::function<void(const std::string&)>;

    static VeltroNative& Instance(); // made at the first use

    std::string registerCallback(StringCallback handler); // the answer to the returned id, once
    void messageFireCallback(const std::string& text);

    // Off in this build: then nobody is asked, and the answer is false. Switched on it is true whatever the store does.
    static void setAndroidNativeReviewsEnabled(bool enabled);
    static bool tryToShowNativeReview();

    void onNativeMessage(const std::string& method, const std::string& text) override;

private:
    int nextCallbackId = 1;
    std::map<std::string, StringCallback> stringCallbacks;
};

}
