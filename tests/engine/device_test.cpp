#include "engine/device/account_sign_in.h"
#include "engine/device/ads.h"
#include "engine/device/analytics.h"
#include "engine/device/haptics.h"
#include "engine/device/native_bridge.h"
#include "engine/device/notifications.h"
#include "engine/device/social_network.h"
#include "engine/device/store.h"
#include "engine/device/system_services.h"
#include "kit/game_test.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

using Device = GameTest;

// A start that waits for any of these would hang if one never answered.
TEST_F(Device, AnswersInALaterFrame)
{
    const auto ads = Ads::current().setUp("");
    const auto ad = Ads::current().show(AdKind::RewardedVideo, {});
    const auto social = SocialNetwork::current().initialize();
    const auto logIn = SocialNetwork::current().logIn({});
    const auto apple = AppleSignIn::current().signIn();
    const auto google = GoogleSignIn::current().signIn();
    const auto cloud = CloudAuthentication::current().checkDependencies();
    const auto token = Notifications::current().pushToken();
    const auto restored = Store::current().restorePurchases();
    EXPECT_FALSE(ads.done() || ad.done() || social.done() || logIn.done() || apple.done() || google.done()
        || cloud.done() || token.done() || restored.done());
    step();
    EXPECT_TRUE(ads.done() && logIn.done() && SocialNetwork::current().isInitialized() && restored.result());
    // An answer need not be a success: the ad is not watched and nobody is signed in, but the
    // tasks are done.
    EXPECT_FALSE(
        ad.result() || SocialNetwork::current().account() || apple.result().user || google.result() || cloud.result());
    EXPECT_NE(token.result(), "");
    EXPECT_THAT(Ads::current().takeCalls(), ElementsAre("set up", "show RewardedVideo"));
}

// Writes down what the store tells it, in order, so that one list shows both the kind of the
// answers and their number.
struct ShopKeeper : StoreListener {
    std::vector<std::string> heard;
    void onStoreInitialized(Store&) override { heard.push_back("ready"); }
    void onStoreInitializeFailed(StoreStartFailure, const std::string&) override { heard.push_back("failed"); }
    void onStorePurchase(const Own<StoreProduct>& product) override { heard.push_back("sold " + product->id); }
    void onStorePurchaseFailed(const Own<StoreProduct>& product, PurchaseFailure) override
    {
        heard.push_back("not sold " + product->id);
    }
};

TEST_F(Device, SellsAndRemindsOfPurchasesUntilTheyAreConfirmed)
{
    const auto open = [this](const Own<ShopKeeper>& keeper) {
        Store::current().initialize({{"crystals", StoreOffer()}}, keeper);
        // The store may not call its listener from within initialize, so the list has to be empty
        // when this is reached. A keeper that is used twice must be cleared before.
        EXPECT_THAT(keeper->heard, IsEmpty());
        step(2);
        return Store::current().product("crystals");
    };
    std::string transaction;
    {
        const auto keeper = make<ShopKeeper>();
        const auto crystals = open(keeper);
        // The refusal stays in force until it is reset, so the first purchase fails and the second
        // goes through.
        Store::current().refuses = PurchaseFailure::Cancelled;
        Store::current().buy(crystals, "payment");
        step();
        Store::current().refuses.reset();
        Store::current().buy(crystals, "payment");
        step();
        EXPECT_THAT(keeper->heard, ElementsAre("ready", "not sold crystals", "sold crystals"));
        transaction = crystals->transactionId;
    }
    // The purchase was sold but never confirmed. After the restart a new listener hears of it
    // again without buying, and the equal transaction id shows that it is the same purchase and
    // not a second one.
    restart();
    const auto keeper = make<ShopKeeper>();
    const auto crystals = open(keeper);
    EXPECT_THAT(keeper->heard, ElementsAre("ready", "sold crystals"));
    EXPECT_EQ(crystals->transactionId, transaction);
    Store::current().buy(crystals, "payment"); // the old one first
    step();
    Store::current().confirm(crystals);
    // One confirmation has to settle everything, including the buy() made while the old purchase
    // was open. Had that one left a purchase of its own, the next start would report "sold
    // crystals" again.
    keeper->heard.clear();
    open(keeper);
    EXPECT_THAT(keeper->heard, ElementsAre("ready"));
}

TEST_F(Device, NeverReusesANotificationsId)
{
    const int first = Notifications::current().schedule({"Energy"}, "notifications");
    restart();
    // The counter has to outlive the program: an id used twice could make a new reminder replace
    // one that is still scheduled.
    EXPECT_NE(Notifications::current().schedule({"Energy"}, "notifications"), first);
}

TEST_F(Device, OpensWebAddressesOnly)
{
    auto& system = SystemServices::current();
    // The scheme counts in capitals too, and quotes, & and $( ) must come through unchanged.
    EXPECT_TRUE(system.openAddress("HTTPS://example.org/?a='b'&c=$(d)"));
    for (const char* address : {"file:///etc/passwd", "example.org", "-h", "", "javascript:alert(1)", "http"})
        EXPECT_FALSE(system.openAddress(address)) << address;
    // Refused addresses leave no call behind, so the list holds just the first one.
    EXPECT_THAT(system.takeCalls(), ElementsAre("open HTTPS://example.org/?a='b'&c=$(d)"));
}

// Messages are addressed by the name of the scene object, which is "Receiver" below, and it is
// found although it has a parent.
struct Receiver : Component, NativeListener {
    std::string received;
    void onNativeMessage(const std::string& method, const std::string& text) override { received = method + text; }
};

TEST_F(Device, CallsNativeMethodsAndHearsTheirAnswers)
{
    // Sends from another thread and waits for it, so the message is already on its way when
    // callVoid returns. It must still not be heard before the next frame.
    NativeBridge::add("com/pemberlo/Echo", "ask",
        [](std::string text) { std::thread([text] { NativeBridge::send("Receiver", "onEcho ", text); }).join(); });
    NativeBridge::add("com/pemberlo/Echo", "isReady", [] { return true; });
    NativeBridge::add(
        "com/pemberlo/Echo", "fail", [](std::string text) -> std::string { throw std::runtime_error("no " + text); });
    const auto receiver = SceneObject::create("Receiver", SceneObject::create("parent"))->addComponent<Receiver>();
    const auto echo = NativeBridge::findClass("com/pemberlo/Echo"), text = NativeBridge::newString("hello");
    // The signature is written as in JNI: the parameters in brackets, then the result, with V for
    // void and Z for boolean. The lookup needs both name and signature to match, so isReady with a
    // String gives 0.
    const auto ask = NativeBridge::staticMethod(echo, "ask", "(Ljava/lang/String;)V");
    NativeBridge::callVoid(ask, {text});
    EXPECT_EQ(receiver->received, "");
    step();
    EXPECT_EQ(receiver->received, "onEcho hello");
    EXPECT_TRUE(NativeBridge::callBool(NativeBridge::staticMethod(echo, "isReady", "()Z")));
    EXPECT_EQ(NativeBridge::staticMethod(echo, "isReady", "(Ljava/lang/String;)V"), 0);

    const auto fail = NativeBridge::staticMethod(echo, "fail", "(Ljava/lang/String;)Ljava/lang/String;");
    // An exception in the native method does not pass through the call: the result is 0 and the
    // message waits in takeError.
    EXPECT_EQ(NativeBridge::callString(fail, text), 0);
    EXPECT_EQ(NativeBridge::takeError()->message, "no hello");
    EXPECT_EQ(NativeBridge::findClass("com/pemberlo/Nothing"), 0);
    EXPECT_TRUE(NativeBridge::takeError());
    NativeBridge::deleteReference(echo);
    NativeBridge::deleteReference(text);
    // Only the class and the string were left to delete, so the failed call and the failed lookup
    // hold no reference.
    EXPECT_EQ(NativeBridge::references(), 0u);
    EXPECT_THAT(NativeBridge::takeCalls(), ElementsAre("Echo::ask hello", "Echo::isReady", "Echo::fail hello"));
}

}
}
