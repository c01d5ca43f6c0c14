/*
 * Finds static methods of native classes by name, calls them, and turns the errors they leave
 * behind into C++ exceptions. getMethod goes from a map of classes by path to each class's own map
 * of methods, and the reference it returns points into these maps. The typed calls first compare
 * the shape, then pass the text as a temporary native string, and check for an error before they
 * use the answer.
 */
#include "services/bridge/u_java_method_storage.h"

#include "engine/core/enum_name.h"
#include "engine/core/per_run.h"
#include "services/bridge/native_classes.h"

#include <map>
#include <memory>
#include <optional>

namespace quarrytide {

namespace {
struct UJavaClass {
    explicit UJavaClass(const std::string& className)
        : m_jclass(UAndroidJNISafe::FindClass(className))
    {
    }
    const std::optional<UJavaStaticMethod>& getStaticMethod(const std::string& name, UJavaMethodSignature::Type type)
    {
        // The type isn't compared here. A method first asked for as Bool comes back unchanged when
        // asked for as VoidString, and its callVoid then throws "Wrong signature".
        if (const auto known = staticMethods.find(name); known != staticMethods.end()) return known->second;
        const auto id = NativeBridge::staticMethod(m_jclass.pointer, name, UJavaMethodSignature::getSignature(type));
        // A miss is kept as well, so asking again throws in getMethod without another look at the
        // native side, even with another type.
        return staticMethods.emplace(name, id ? std::optional<UJavaStaticMethod>({id, type}) : std::nullopt)
            .first->second;
    }

    UGlobalJavaObjectRef m_jclass;
    std::map<std::string, std::optional<UJavaStaticMethod>> staticMethods; // none: the class hasn't got it
};

struct KnownClasses {
    // The desktop's classes are registered as the cache is made, ahead of the first lookup through
    // it.
    KnownClasses() { addNativeClasses(); }
    std::map<std::string, std::unique_ptr<UJavaClass>> byPath;
};
PerRun<KnownClasses> knownClasses;

UJavaClass& getClass(const std::string& className)
{
    const auto known = knownClasses->byPath.find(className);
    if (known != knownClasses->byPath.end()) return *known->second;
    auto found = std::make_unique<UJavaClass>(className); // a missing class throws, and is asked for again
    // The entry is made only once the class exists. Were it made before the lookup, a throw would
    // leave a null pointer that the next call would dereference.
    return *(knownClasses->byPath[className] = std::move(found));
}

// The text argument of a call.
struct LocalString {
    explicit LocalString(const std::string& text)
        : handle(UAndroidJNISafe::NewStringUTF(text))
    {
    }
    ~LocalString() { UAndroidJNISafe::DeleteLocalRef(handle); }
    LocalString(const LocalString&) = delete;
    LocalString& operator=(const LocalString&) = delete;
    const NativeBridge::Handle handle;
};
}

void UAndroidJNISafe::CheckException()
{
    if (const auto error = NativeBridge::takeError()) throw UAndroidJavaException(*error);
}

NativeBridge::Handle UAndroidJNISafe::FindClass(const std::string& name)
{
    const auto found = NativeBridge::findClass(name);
    CheckException();
    return found;
}

NativeBridge::Handle UAndroidJNISafe::NewStringUTF(const std::string& text)
{
    const auto string = NativeBridge::newString(text);
    CheckException();
    return string;
}

void UAndroidJNISafe::DeleteLocalRef(NativeBridge::Handle handle)
{
    if (handle) NativeBridge::deleteReference(handle);
}

void UAndroidJNISafe::DeleteGlobalRef(NativeBridge::Handle handle)
{
    if (handle) NativeBridge::deleteReference(handle);
}

UGlobalJavaObjectRef::UGlobalJavaObjectRef(NativeBridge::Handle local)
    : pointer(NativeBridge::newReference(local))
{
    // The lasting reference has to be made first, as it is derived from the local one.
    UAndroidJNISafe::DeleteLocalRef(local);
}

UGlobalJavaObjectRef::~UGlobalJavaObjectRef()
{
    if (!PerRunBase::ending()) UAndroidJNISafe::DeleteGlobalRef(pointer);
}

// Uses JNI's notation: the parameters in brackets, then the result, with V for void and Z for
// boolean. So "()Z" takes nothing and returns a boolean.
const char* UJavaMethodSignature::getSignature(Type type)
{
    switch (type) {
    case Type::VoidString:
        return "(Ljava/lang/String;)V";
    case Type::Bool:
        return "()Z";
    case Type::StringString:
        return "(Ljava/lang/String;)Ljava/lang/String;";
    }
    return "";
}

void UJavaStaticMethod::checkType(Type asked) const
{
    if (type != asked) throw std::runtime_error("Wrong signature");
}

void UJavaStaticMethod::callVoid(const std::string& text) const
{
    checkType(Type::VoidString);
    {
        // The inner block releases the argument before CheckException gets its chance to throw.
        const LocalString argument(text);
        NativeBridge::callVoid(methodId, {argument.handle});
    }
    UAndroidJNISafe::CheckException();
}

bool UJavaStaticMethod::callBool() const
{
    checkType(Type::Bool);
    const bool answer = NativeBridge::callBool(methodId);
    UAndroidJNISafe::CheckException();
    return answer;
}

std::string UJavaStaticMethod::callString(const std::string& text) const
{
    checkType(Type::StringString);
    // Declared outside the block, because the answer has to outlive the argument.
    NativeBridge::Handle answer = 0;
    {
        const LocalString argument(text);
        answer = NativeBridge::callString(methodId, argument.handle);
    }
    UAndroidJNISafe::CheckException();
    // Read only after the error check, and copied into a std::string before the reference that it
    // comes from is deleted.
    const std::string answered = NativeBridge::text(answer);
    UAndroidJNISafe::DeleteLocalRef(answer);
    return answered;
}

const UJavaStaticMethod& UJavaMethodStorage::getMethod(
    const std::string& className, const std::string& methodName, UJavaMethodSignature::Type type)
{
    UJavaClass& javaClass = getClass(className);
    const auto& method = javaClass.getStaticMethod(methodName, type);
    if (!method) throw std::runtime_error("Method not found: " + className + "::" + methodName + "--" + enumName(type));
    return *method;
}

}
