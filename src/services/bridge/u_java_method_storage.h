#pragma once

#include "engine/device/native_bridge.h"

#include <stdexcept>
#include <string>

namespace quarrytide {

// What a native method threw, with the native side's own stack trace.
struct UAndroidJavaException : std::runtime_error {
    explicit UAndroidJavaException(const NativeError& error)
        : std::runtime_error(error.message)
        , mJavaStackTrace(error.stackTrace)
    {
    }
    std::string mJavaStackTrace;
};

// The raw calls, each of which throws the error that it leaves behind.
struct UAndroidJNISafe {
    static void CheckException();
    static NativeBridge::Handle FindClass(const std::string& name);
    static NativeBridge::Handle NewStringUTF(const std::string& text);
    static void DeleteLocalRef(NativeBridge::Handle handle);
    static void DeleteGlobalRef(NativeBridge::Handle handle);
};

// Owns a reference that lasts.
class UGlobalJavaObjectRef {
public:
    explicit UGlobalJavaObjectRef(NativeBridge::Handle local); // takes the local reference over
    ~UGlobalJavaObjectRef();
    UGlobalJavaObjectRef(const UGlobalJavaObjectRef&) = delete;
    UGlobalJavaObjectRef& operator=(const UGlobalJavaObjectRef&) = delete;

    const NativeBridge::Handle pointer;
};

// The three shapes of native methods that the game calls.
struct UJavaMethodSignature {
    enum class Type { VoidString = 0, Bool = 1, StringString = 2 };
    static const char* getSignature(Type type);
};

// A static method of a native class. A failed call throws, and so does a call of another shape than the method's own.
class UJavaStaticMethod {
public:
    using Type = UJavaMethodSignature::Type;
    UJavaStaticMethod(NativeBridge::Handle methodId, Type type)
        : methodId(methodId)
        , type(type)
    {
    }

    void callVoid(const std::string& text) const;
    bool callBool() const;
    std::string callString(const std::string& text) const;

private:
    void checkType(Type asked) const;

    NativeBridge::Handle methodId;
    Type type;
};

// Looks each class and method up once and keeps it for the run:
//
//     UJavaMethodStorage::getMethod("com/pemberlo/ads/RewardedAds", "isVideoAvailable", Type::Bool).callBool()
//
// Methods are known by their name alone: whoever asks for one in another shape gets the first. Throws when there is no
// such class or method. Main thread only.
struct UJavaMethodStorage {
    static const UJavaStaticMethod& getMethod(
        const std::string& className, const std::string& methodName, UJavaMethodSignature::Type type);
};

}
