#pragma once

#include "data/loading/loading_task_v2.h"
#include "engine/device/native_bridge.h"
#include "engine/scene/scene_object.h"
#include "services/bridge/sdk_parcel.h"

namespace quarrytide {

// Keeps the scene object that the native side sends its answers to.
struct VeltroSdk {
    static void init(); // once a run; further calls do nothing
    static Ref<SceneObject> getGameObject(); // Without init(), it logs an error and does that.
    static Own<ILoadingTaskV2> getLoadingTaskV2();
};

// Brings the native side's answers to those who wait for them, on the main thread and once each:
//
//     const int id = SdkCallbacks::registerCallback([](const SdkParcel& reply) { ... });
//     arguments.set("callback", id);
//
// Whatever a handler throws is logged.
class SdkCallbacks final : public Component, public NativeListener {
public:
    using ParcelCallback = std::function<void(const SdkParcel&)>;

    static void init();
    static int registerCallback(ParcelCallback handler);
    static void unregisterCallback(int id);
    static void processCallbackById(int id, const SdkParcel& parcel);

    // For native classes: answers a callback with these arguments. From any thread.
    static void reply(int id, const JSONObject& arguments);

    void onNativeMessage(const std::string& method, const std::string& text) override;

private:
    static void ensureInit();
    static void onParcelCallback(const std::string& text);
    static void processParcel(const SdkParcel& parcel);
};

}
