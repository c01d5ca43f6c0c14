/*
 * Carries analytics events as parcels between the providers and the native side. Going out,
 * sendParcel packs a message name, its arguments and optional parameters, and addresses them to a
 * class name. Coming in, the handlers that addNativeAnalytics registers under those class names
 * take the parcel's text to processParcel. There a request for the push token is answered through
 * its callback id, and everything else goes to Analytics with a function that unpacks it later.
 * convertToJson and eventOf must agree on the layout of the parcel's data.
 */
#include "services/analytics/analytics_parcels.h"

#include "engine/device/native_bridge.h"
#include "engine/device/notifications.h"
#include "services/analytics/statistics_providers.h"
#include "services/bridge/native_classes.h"
#include "services/bridge/sdk_callbacks.h"

namespace quarrytide {

namespace {
constexpr auto JAVA_METHOD_NAME = "processParcel"; // Every service's native class has it.
}

JSONObject jsonOf(std::initializer_list<std::pair<const char*, JSONType>> values)
{
    JSONObject object;
    for (const auto& [key, value] : values) object.set(key, value);
    return object;
}

SdkParcel AnalyticsUtilities::createParcel(
    std::string methodName, const JSONObject& arguments, const StatisticsParameters* additionalParameters)
{
    return SdkParcel(std::move(methodName), arguments, convertToJson(additionalParameters));
}

JSONObject AnalyticsUtilities::convertToJson(const StatisticsParameters* parameters)
{
    // No parameters give a null object rather than an empty list; eventOf tests for that before it
    // looks for "list".
    if (!parameters) return nullptr;
    JSONObject data;
    data.set("list", parameters->toJsonArray());
    return data;
}

void AnalyticsUtilities::sendParcel(const std::string& className, std::string methodName, const JSONObject& arguments,
    const StatisticsParameters* additionalParameters)
{
    SdkParcelAndroid::sendParcel(
        className, JAVA_METHOD_NAME, createParcel(std::move(methodName), arguments, additionalParameters));
}

// ---- The native side ----------------------------------------------------------------------------------------------

Analytics::Event AnalyticsUtilities::eventOf(const SdkParcel& parcel)
{
    Analytics::Event event{parcel.methodName.value_or(""), {}};
    // A JSON string goes in as its own text and any other value as its JSON text, so a price of 5
    // becomes "5".
    const auto add = [&event](std::string_view name, const JSONType& value) {
        event.values.set(std::string(name), value.isString() ? *value.getString() : value.ToString());
    };
    // Arguments come first, then the list. An AppMetrica "Event" parcel with the argument
    // event=tutorial and a list entry step_number=3 yields an event named "Event" with both
    // values.
    if (parcel.arguments)
        for (const auto& [name, value] : parcel.arguments.root()) add(name, value);
    // Each entry of the list must have both "key" and "value", as they are read without a test.
    if (const JSONArray list = parcel.data ? parcel.data.getArray("list") : nullptr)
        for (int i = 0; i < list.Count(); ++i)
            add(*list.getObject(i).getString("key"), *list.getObject(i).get("value"));
    return event;
}

namespace {
// Must stay equal to the name of DevToDevMessage::SetPushTokenCallback, which is what the sender
// puts in the parcel.
constexpr std::string_view pushTokenMessage = "SetPushTokenCallback";

SdkParcel parcelFrom(const std::string& text)
{
    return JSONObject(text).read<SdkParcel>();
}

// The callback id comes from SdkCallbacks::registerCallback on the asking side, which reads the
// answer's "token" by that same key.
Task<> answerWithPushToken(int callback)
{
    JSONObject answer;
    answer.set("token", co_await Notifications::current().pushToken());
    SdkCallbacks::reply(callback, answer);
}

// Events are many, and nobody waits for them: whoever writes one down reads its text.
void processParcel(const std::string& service, const std::string& text)
{
    // The plain search spares ordinary events the parsing here. An event that only mentions these
    // words in a value passes the search, fails the comparison of the method name, and goes on as
    // an event.
    if (text.find(pushTokenMessage) != std::string::npos)
        if (const SdkParcel parcel = parcelFrom(text); parcel.methodName == pushTokenMessage)
            return forget(answerWithPushToken(parcel.arguments.getInt("callback")));
    // The function holds its own copy of the text, since it may run after this call has returned.
    Analytics::current().sendPacked(service, [text] { return AnalyticsUtilities::eventOf(parcelFrom(text)); });
}
}

void addNativeAnalytics()
{
    // The class name is the address that the providers send to; the service name is what Analytics
    // gets. The handler copies the latter because it outlives this call.
    const auto add = [](const std::string& service, const char* className) {
        NativeBridge::add(
            className, JAVA_METHOD_NAME, [service](const std::string& text) { processParcel(service, text); });
    };
    add("Firebase", Statistics2_Firebase::JAVA_CLASS_NAME);
    add("DevToDev", Statistics2_DevToDev::JAVA_CLASS_NAME);
    add("AppMetrica", Statistics2_AppMetrica::JAVA_CLASS_NAME);
    add("Kochava", Statistics2_Kochava::JAVA_CLASS_NAME);
}

}
