/*
 * Passes plain-text native answers to the handlers registered for them, and calls the native
 * review method when that is switched on. An answer is a JSON text whose "callbackId" names the
 * handler, such as "cb1", and whose "payload" is what the handler gets. The counter and the
 * handlers live in the one component that Instance() makes.
 */
#include "services/bridge/veltro_native.h"

#include "data/json/json.h"
#include "engine/core/log.h"
#include "engine/core/per_run.h"
#include "services/bridge/u_java_method_storage.h"

namespace quarrytide {

namespace {
PerRun<Ref<VeltroNative>> nativeObject;
PerRun<bool> androidNativeReviewsEnabled;
}

VeltroNative& VeltroNative::Instance()
{
    if (!*nativeObject) {
        const auto object = SceneObject::create("VeltroNativeObject");
        object->surviveSceneChanges();
        *nativeObject = object->addComponent<VeltroNative>();
    }
    return **nativeObject;
}

std::string VeltroNative::registerCallback(StringCallback handler)
{
    const std::string id = "cb" + std::to_string(nextCallbackId++);
    stringCallbacks[id] = std::move(handler);
    return id;
}

void VeltroNative::onNativeMessage(const std::string& method, const std::string& text)
{
    if (method == "messageFireCallback") messageFireCallback(text);
}

void VeltroNative::messageFireCallback(const std::string& text)
{
    if (text.empty()) return;
    const JSONObject message(text);
    // Without a payload the handler isn't called and goes on waiting. An empty payload does count
    // as an answer.
    if (!message.hasKey("payload")) return;
    const auto waiting = stringCallbacks.find(message.getString("callbackId").value_or(""));
    if (waiting == stringCallbacks.end()) return;
    // The handler may change the map while it runs, so it is called from a copy, and the entry is
    // erased by a copied id instead of the iterator.
    const StringCallback handler = waiting->second;
    const std::string id = waiting->first;
    handler(message.getString("payload").value_or(""));
    stringCallbacks.erase(id);
}

void VeltroNative::setAndroidNativeReviewsEnabled(bool enabled)
{
    *androidNativeReviewsEnabled = enabled;
}

bool VeltroNative::tryToShowNativeReview()
{
    if (!*androidNativeReviewsEnabled) return false;
    try {
        UJavaMethodStorage::getMethod("com/pemberlo/customengineplayeractivity/ReviewApp", "showNativeAppReview",
            UJavaMethodSignature::Type::Bool)
            .callBool();
    } catch (...) {
        logException(std::current_exception());
    }
    return true;
}

}
