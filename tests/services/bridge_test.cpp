/*
 * Tests the traffic between the game and the native side, with Java classes played by lambdas that
 * are registered in NativeBridge. Calls go out through UJavaMethodStorage, SdkParcelAndroid and
 * AnrCheck. Answers come back by SdkCallbacks::reply() or NativeBridge::send(), wait there, and
 * reach their receivers when step() runs a frame. The fixture registers its Java methods first and
 * then starts VeltroSdk and SdkCallbacks.
 */
#include "kit/game_test.h"
#include "services/bridge/anr_check.h"
#include "services/bridge/sdk_callbacks.h"
#include "services/bridge/u_java_method_storage.h"
#include "services/bridge/veltro_native.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using Type = UJavaMethodSignature::Type;

constexpr auto echoClass = "com/pemberlo/Echo";

// Turns an exception into its message. An empty result means that the call succeeded.
std::string failureOf(const std::function<void()>& call)
{
    try {
        call();
        return "";
    } catch (const std::exception& failure) {
        return failure.what();
    }
}

struct Bridge : GameTest {
    Bridge()
    {
        NativeBridge::add(echoClass, "say", [](const std::string& text) { return text + "!"; });
        NativeBridge::add(echoClass, "isReady", [] { return true; });
        // Throws for one text only, to show that a failure on the Java side reaches the caller as
        // an exception with its message.
        NativeBridge::add(echoClass, "take", [](const std::string& text) {
            if (text == "poison") throw std::runtime_error("no " + text);
        });
        VeltroSdk::init();
        SdkCallbacks::init();
    }
};

TEST_F(Bridge, CallsMethodsAndReportsWhatGoesWrong)
{
    const auto method = [](const std::string& name, Type type) -> const UJavaStaticMethod& {
        return UJavaMethodStorage::getMethod(echoClass, name, type);
    };
    EXPECT_EQ(method("say", Type::StringString).callString("hello"), "hello!");
    EXPECT_TRUE(method("isReady", Type::Bool).callBool());
    // Methods are stored by class and name, and the type of the first request stays. Asking later
    // for VoidString returns the same Bool method, so calling it as void fails with "Wrong
    // signature" below.
    EXPECT_EQ(&method("isReady", Type::Bool), &method("isReady", Type::VoidString)) << "the name alone counts";

    EXPECT_EQ(failureOf([&] { method("isReady", Type::VoidString).callVoid(""); }), "Wrong signature");
    EXPECT_EQ(
        failureOf([&] { method("sing", Type::VoidString); }), "Method not found: com/pemberlo/Echo::sing--VoidString");
    EXPECT_EQ(failureOf([&] { method("take", Type::VoidString).callVoid("poison"); }), "no poison");
    // The exception before must not spoil the bridge for the next call.
    EXPECT_EQ(method("say", Type::StringString).callString("again"), "again!");

    // A class may still turn up; nothing is left behind by all this but one reference for each class.
    const size_t references = NativeBridge::references();
    const auto late = [] { UJavaMethodStorage::getMethod("Late", "isReady", Type::Bool).callBool(); };
    EXPECT_EQ(failureOf(late), "Class not found: Late");
    NativeBridge::add("Late", "isReady", [] { return true; });
    EXPECT_EQ(failureOf(late), "");
    EXPECT_EQ(NativeBridge::references(), references + 1);
}

TEST_F(Bridge, AnswersOnceAndOnTheMainThread)
{
    std::vector<std::string> heard;
    const auto listen = [&heard](const SdkParcel& reply) { heard.push_back(reply.arguments.ToString()); };
    // Ids count up from 1 and are not given out again: after 2 is unregistered, the next one is 3.
    EXPECT_EQ(SdkCallbacks::registerCallback(listen), 1);
    EXPECT_EQ(SdkCallbacks::registerCallback(listen), 2);
    SdkCallbacks::unregisterCallback(2);
    const int failing = SdkCallbacks::registerCallback([](const SdkParcel&) { throw std::runtime_error("a bad day"); });
    EXPECT_EQ(failing, 3);

    // The first error is the second reply to 1, since an answer uses up its callback. The next is
    // the bare "{}", whose missing id reads as 0. The last comes from the callback that throws.
    expectError("Missing callback id=1/SdkParcel");
    expectError("Missing callback id=0/SdkParcel");
    expectError("a bad day");
    JSONObject arguments;
    arguments.set("token", "x");
    // All four answers are sent from another thread, and join() ends it before the check. That
    // nothing was heard by then shows that callbacks wait for a frame on the main thread.
    std::thread([&] {
        SdkCallbacks::reply(failing, JSONObject());
        SdkCallbacks::reply(1, arguments);
        SdkCallbacks::reply(1, arguments);
        NativeBridge::send("VeltroSdk", "onParcelCallback", "{}");
    }).join();
    EXPECT_TRUE(heard.empty());
    step(10);
    // The failing callback was answered first, and its exception does not hold up the answers
    // after it.
    EXPECT_THAT(heard, ElementsAre(R"({"token":"x"})"));
    EXPECT_EQ(log.errors().size(), 3u);
}

TEST_F(Bridge, WritesOnlyWhatAParcelHolds)
{
    // An absent method or absent arguments are left out, but an empty object that was given is
    // written as {}.
    EXPECT_EQ(SdkParcel().packToString(), "{}");
    EXPECT_EQ(SdkParcel("Initialize", JSONObject()).packToString(), R"({"method":"Initialize","arguments":{}})");
    // A parcel for an unknown class ends as an error in the log, not as an exception for the
    // sender.
    expectError("Class not found: Nowhere");
    SdkParcelAndroid::sendParcel("Nowhere", "take", SdkParcel("lost"));
}

TEST_F(Bridge, RemembersOnlyItsLatestCalls)
{
    // Twice as many calls as may be kept: the oldest give way, and the last one, 1999, must
    // survive.
    for (int i = 0; i < 2000; ++i) AnrCheck::setMessage(std::to_string(i));
    const auto calls = NativeBridge::takeCalls();
    EXPECT_LE(calls.size(), 1000u);
    EXPECT_EQ(calls.back(), "AnrCheck::setMessage 1999");
}

TEST_F(Bridge, MarksThePlaceForTheWatchdog)
{
    // Names with capitals shrink to these, ChooseLevelScene to CLS. Names without any keep up to
    // four letters.
    EXPECT_EQ(AnrCheck::shortenName("ChooseLevelScene"), "CLS");
    EXPECT_EQ(AnrCheck::shortenName("intro"), "intr");
    EXPECT_EQ(AnrCheck::shortenName("abc"), "abc");
    // A mark equal to the one before is not sent again, nor is an empty one.
    for (const char* mark : {"RewVid.st", "RewVid.st", "", "ChooseLevelScene"}) AnrCheck::setMessage(mark);
    EXPECT_THAT(
        NativeBridge::takeCalls(), ElementsAre("AnrCheck::setMessage RewVid.st", "AnrCheck::setMessage ChooseLevel"));
}

TEST_F(Bridge, HandsPlainTextsToTheirReceivers)
{
    std::string heard;
    const auto id = VeltroNative::Instance().registerCallback([&](const std::string& text) { heard += text; });
    EXPECT_EQ(id, "cb1");
    // The message without a payload does not use up the callback, so "yes" still arrives. "twice"
    // then finds no receiver, and the empty text is ignored.
    for (const char* message : {R"({"callbackId":"cb1"})", R"({"callbackId":"cb1","payload":"yes"})",
             R"({"callbackId":"cb1","payload":"twice"})", ""})
        NativeBridge::send("VeltroNativeObject", "messageFireCallback", message);
    step();
    EXPECT_EQ(heard, "yes");

    EXPECT_FALSE(VeltroNative::tryToShowNativeReview());
    // The review is refused until it has been enabled.
    VeltroNative::setAndroidNativeReviewsEnabled(true);
    EXPECT_TRUE(VeltroNative::tryToShowNativeReview());
}

}
}
