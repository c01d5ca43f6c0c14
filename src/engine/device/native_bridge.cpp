/*
 * Imitates in memory a native side that is reached through handles. addMethod() registers
 * functions under a class path; a caller then goes from findClass() to staticMethod() to one of
 * the call functions, passing texts made by newString(). References, the pending error and the
 * noted calls share one state per run. A failure inside a method doesn't reach the caller as an
 * exception but waits for takeError(). In the other direction, send() posts a message to the main
 * thread for the listeners of a named scene object.
 */
#include "engine/device/native_bridge.h"

#include "engine/core/log.h"
#include "engine/core/main_thread.h"
#include "engine/core/per_run.h"
#include "engine/scene/scene_tree.h"

#include <map>
#include <variant>

namespace quarrytide {

namespace {
struct Method {
    std::string name, signature;
    std::function<std::string(std::vector<std::string>)> call;
};
struct Class {
    std::string path;
    std::map<std::string, Method> methods;
};
using Referred = std::variant<const Class*, std::string>;

// Class references and method ids are addresses of entries in these maps. A std::map doesn't move
// its entries when others are added, so the addresses stay valid.
struct Native {
    std::map<std::string, Class> classes;
    std::map<NativeBridge::Handle, Referred> references;
    NativeBridge::Handle lastReference = 0;
    std::optional<NativeError> error;
    std::vector<std::string> calls;

    // Only tests read the calls, so the older half goes when many have gathered.
    void note(std::string call)
    {
        if (calls.size() >= 1000) calls.erase(calls.begin(), calls.begin() + 500);
        calls.push_back(std::move(call));
    }
    NativeBridge::Handle refer(Referred to)
    {
        // Counting starts at 1 and numbers aren't reused, which leaves 0 free to mean no
        // reference.
        references.emplace(++lastReference, std::move(to));
        return lastReference;
    }
};
PerRun<Native> native;

std::string callMethod(NativeBridge::Handle handle, const std::vector<NativeBridge::Handle>& strings)
{
    // A method's id isn't a reference: it lives as long as its class.
    const auto& method = *reinterpret_cast<const Method*>(handle);
    std::vector<std::string> texts;
    for (const auto string : strings) texts.push_back(NativeBridge::text(string));
    // Only the first text is noted, and it must be read before the texts are moved into the call.
    native->note(method.name + (texts.empty() ? "" : ' ' + texts.front()));
    try {
        return method.call(std::move(texts));
    } catch (...) {
        // The empty answer alone doesn't tell a failure from a method that returned nothing; the
        // stored error does.
        native->error = NativeError{messageOf(std::current_exception()), "at " + method.name};
        return {};
    }
}

// Looks through the roots in order, each before what its find() yields, and returns the first
// match or an empty reference.
Ref<SceneObject> objectNamed(const std::string& name)
{
    for (const auto& root : SceneTree::roots()) {
        if (!root) continue;
        if (root->name() == name) return root;
        if (const auto found = root->find(name)) return found;
    }
    return {};
}
}

NativeBridge::Handle NativeBridge::findClass(const std::string& path)
{
    const auto found = native->classes.find(path);
    if (found != native->classes.end()) return native->refer(&found->second);
    native->error = NativeError{"Class not found: " + path, ""};
    return 0;
}

NativeBridge::Handle NativeBridge::staticMethod(Handle ofClass, const std::string& name, const std::string& signature)
{
    // The handle must be a live class reference: at() throws for an unknown one and std::get for a
    // string.
    const auto& methods = std::get<const Class*>(native->references.at(ofClass))->methods;
    const auto found = methods.find(name);
    // A wrong name or signature gives 0 and, unlike findClass(), stores no error.
    if (found == methods.end() || found->second.signature != signature) return 0;
    return reinterpret_cast<Handle>(&found->second);
}

NativeBridge::Handle NativeBridge::newString(const std::string& text)
{
    return native->refer(text);
}

std::string NativeBridge::text(Handle string)
{
    return string ? std::get<std::string>(native->references.at(string)) : std::string();
}

NativeBridge::Handle NativeBridge::newReference(Handle to)
{
    // The new reference holds its own copy of the target, so either can be deleted without ending
    // the other.
    return to ? native->refer(native->references.at(to)) : 0;
}

void NativeBridge::deleteReference(Handle reference)
{
    // Erasing 0 or a reference that is already gone does nothing.
    native->references.erase(reference);
}

size_t NativeBridge::references()
{
    // Method ids aren't counted, since staticMethod() makes no entry.
    return native->references.size();
}

void NativeBridge::callVoid(Handle method, const std::vector<Handle>& strings)
{
    callMethod(method, strings);
}

bool NativeBridge::callBool(Handle method)
{
    // A method says true with any text that isn't empty. One that throws counts as false, with the
    // error left for takeError().
    return !callMethod(method, {}).empty();
}

NativeBridge::Handle NativeBridge::callString(Handle method, Handle string)
{
    const std::string answer = callMethod(method, {string});
    // An error that hasn't been taken yet, even from an earlier call, makes the answer 0. On
    // success the caller gets a new reference to delete.
    return native->error ? 0 : newString(answer);
}

std::optional<NativeError> NativeBridge::takeError()
{
    return std::exchange(native->error, {});
}

void NativeBridge::addMethod(
    const std::string& path, const std::string& name, std::string signature, std::function<std::string(Texts)> call)
{
    Class& owner = native->classes[path];
    owner.path = path;
    // The noted name uses the last part of the path: "tools/Share" and "open" give "Share::open".
    // Without a slash, rfind() returns npos, and adding 1 wraps to 0, which keeps the whole path.
    // Registering a name again replaces the entry in place, so ids handed out before lead to the
    // new function.
    owner.methods[name] = {path.substr(path.rfind('/') + 1) + "::" + name, std::move(signature), std::move(call)};
}

void NativeBridge::send(std::string object, std::string method, std::string text)
{
    // The texts move into the posted function because it runs after send() may have returned. The
    // receiver is looked up only then, so an object that appears in between still gets the
    // message.
    MainThread::post([object = std::move(object), method = std::move(method), text = std::move(text)] {
        const auto receiver = objectNamed(object);
        if (!receiver) logWarning("Nobody receives the native message to " + object);
        if (receiver)
            for (const auto& listener : receiver->components<NativeListener>())
                guarded([&] { listener->onNativeMessage(method, text); });
    });
}

std::vector<std::string> NativeBridge::takeCalls()
{
    return std::exchange(native->calls, {});
}

}
