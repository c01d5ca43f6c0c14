#pragma once

#include "engine/core/object.h"

#include <functional>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

namespace quarrytide {

// What a native method threw. It stays pending until somebody takes it.
struct NativeError {
    std::string message, stackTrace;
};

// A component that hears the native side's messages to its object.
class NativeListener : public virtual Object {
public:
    virtual void onNativeMessage(const std::string& method, const std::string& text) = 0;
};

// Calls static methods of native classes, as the device's own interface for that does: by handles, which the caller
// gives back, and with errors that wait to be asked for. Classes are named by path, such as "com/pemberlo/ads/Ads". On
// a desktop they are written in C++ and registered at the start of a run. Main thread only, but for send().
class NativeBridge {
public:
    using Handle = int64_t; // 0 for none

    static Handle findClass(const std::string& path); // an unknown one leaves an error
    static Handle staticMethod(Handle ofClass, const std::string& name, const std::string& signature);
    static Handle newString(const std::string& text);
    static std::string text(Handle string);
    static Handle newReference(Handle to); // one more to the same thing
    static void deleteReference(Handle reference);
    static size_t references(); // those that nobody has given back

    static void callVoid(Handle method, const std::vector<Handle>& strings);
    static bool callBool(Handle method);
    static Handle callString(Handle method, Handle string);
    static std::optional<NativeError> takeError();

    // The native side. A method takes a text and returns nothing or a text, takes two texts and returns nothing, or
    // takes nothing and returns a bool.
    template <class Method>
    static void add(const std::string& path, const std::string& name, Method method);
    // Tells the components of an object, by its name, in the next task step. From any thread.
    static void send(std::string object, std::string method, std::string text);
    static std::vector<std::string> takeCalls(); // "Class::method text", since the last time

private:
    using Texts = std::vector<std::string>;
    static void addMethod(const std::string& path, const std::string& name, std::string signature,
        std::function<std::string(Texts)> call);
};

template <class Method>
void NativeBridge::add(const std::string& path, const std::string& name, Method method)
{
    using Text = std::string;
    if constexpr (std::is_invocable_v<Method>) {
        addMethod(path, name, "()Z", [method](Texts) { return method() ? "true" : ""; });
    } else if constexpr (std::is_invocable_v<Method, Text, Text>) {
        addMethod(path, name, "(Ljava/lang/String;Ljava/lang/String;)V", [method](Texts texts) {
            method(texts.at(0), texts.at(1));
            return Text();
        });
    } else if constexpr (std::is_void_v<std::invoke_result_t<Method, Text>>) {
        addMethod(path, name, "(Ljava/lang/String;)V", [method](Texts texts) {
            method(texts.at(0));
            return Text();
        });
    } else {
        addMethod(path, name, "(Ljava/lang/String;)Ljava/lang/String;",
            [method](Texts texts) { return Text(method(texts.at(0))); });
    }
}

}
