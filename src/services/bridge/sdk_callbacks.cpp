/*
 * Matches the native side's answers to the handlers that wait for them. registerCallback hands out
 * a number, which travels with the command and comes back as "callback" in the data of the
 * answering parcel. The answer arrives at the scene object, is parsed there and goes through the
 * UI thread's queue to processCallbackById, which runs the handler. VeltroSdk::init goes first,
 * since the SdkCallbacks component is attached to its object.
 */
#include "services/bridge/sdk_callbacks.h"

#include "data/loading/loading_tasks_extensions.h"
#include "engine/core/log.h"
#include "engine/core/per_run.h"
#include "engine/scene/scene_tree.h"
#include "runtime/app/each_second.h"
#include "runtime/app/ui_thread.h"
#include "services/bridge/u_java_method_storage.h"

#include <map>

namespace quarrytide {

namespace {
constexpr auto sdkObjectName = "VeltroSdk";
constexpr auto replyMethod = "onParcelCallback";

PerRun<Ref<SceneObject>> sdkObject;

struct PendingReplies {
    bool isInit = false;
    // Starts at 1, so that 0, which processParcel uses for a parcel without data, never belongs to
    // a handler.
    int nextCallback = 1;
    std::map<int, SdkCallbacks::ParcelCallback> pendingCallbacks;
};
PerRun<PendingReplies> replies;
}

void SdkParcelAndroid::sendParcel(const std::string& className, const std::string& methodName, const SdkParcel& parcel)
{
    try {
        UJavaMethodStorage::getMethod(className, methodName, UJavaMethodSignature::Type::VoidString)
            .callVoid(parcel.packToString());
    } catch (...) {
        logException(std::current_exception());
    }
}

void VeltroSdk::init()
{
    if (*sdkObject) return;
    EachSecond::Instance(); // runs the queue that answers go through
    *sdkObject = SceneObject::create(sdkObjectName);
    (*sdkObject)->surviveSceneChanges();
}

Ref<SceneObject> VeltroSdk::getGameObject()
{
    if (!*sdkObject) {
        logError("Ensure you performed VeltroSdk::loadingTask");
        init();
    }
    return *sdkObject;
}

Own<ILoadingTaskV2> VeltroSdk::getLoadingTaskV2()
{
    return LoadingTasksExtensions::toV2(
        LoadingTaskList::createFromSyncMethods({&VeltroSdk::init, &SdkCallbacks::init}), "VeltroSdk");
}

void SdkCallbacks::init()
{
    if (std::exchange(replies->isInit, true)) return;
    VeltroSdk::getGameObject()->addComponent<SdkCallbacks>();
}

void SdkCallbacks::ensureInit()
{
    if (replies->isInit) return;
    logError("Init must be called before using method");
    init();
}

int SdkCallbacks::registerCallback(ParcelCallback handler)
{
    ensureInit();
    const int id = replies->nextCallback++;
    replies->pendingCallbacks[id] = std::move(handler);
    return id;
}

void SdkCallbacks::unregisterCallback(int id)
{
    // An unknown id is no error here, so this may also be called after the answer. An answer that
    // comes later is logged as missing.
    replies->pendingCallbacks.erase(id);
}

void SdkCallbacks::reply(int id, const JSONObject& arguments)
{
    SdkParcel parcel;
    parcel.arguments = arguments;
    parcel.data = JSONObject();
    parcel.data.set("callback", id);
    NativeBridge::send(sdkObjectName, replyMethod, parcel.packToString());
}

void SdkCallbacks::onNativeMessage(const std::string& method, const std::string& text)
{
    if (method == replyMethod) onParcelCallback(text);
}

void SdkCallbacks::onParcelCallback(const std::string& text)
{
    // The parcel is parsed into the closure, because the text is only a reference and may be gone
    // when the queue runs.
    UIThread::switchToUiThread([parcel = JSONObject(text).read<SdkParcel>()] { processParcel(parcel); });
}

void SdkCallbacks::processParcel(const SdkParcel& parcel)
{
    processCallbackById(parcel.data ? parcel.data.getInt("callback") : 0, parcel);
}

void SdkCallbacks::processCallbackById(int id, const SdkParcel& parcel)
{
    // Taking the entry out before the call makes a second answer with this id a missing one, and
    // leaves the handler free to register or unregister others.
    const auto waiting = replies->pendingCallbacks.extract(id);
    if (!waiting) {
        logException("Missing callback id=" + std::to_string(id) + "/SdkParcel");
        return;
    }
    guarded([&] { waiting.mapped()(parcel); });
}

}
