/*
 * Follows actions from the game to its backend: one counts for the player at once, waits in
 * ApiPendingActions, is delivered to /api/update-me/ and goes back into the queue if that fails.
 * Other tests cover the log-in, the statuses of failed requests and accounts shared by two
 * players. A new player has 100 coins, where the sums begin; player() tells what the game believes
 * and serversCoins() what has arrived. The order of addCoins, flush and wait decides which
 * delivery an action belongs to.
 */
#include "backend/config/pricelist_manager.h"
#include "backend/config/remote_config.h"
#include "backend/connected_test.h"
#include "backend/player/gathered_actions.h"
#include "backend/player/merge_api.h"
#include "data/storage/crypto.h"
#include "economy/records/currency_actions.h"
#include "engine/device/analytics.h"
#include "engine/device/device_info.h"
#include "engine/files/files.h"
#include "engine/files/preferences_file.h"

#include <filesystem>

namespace quarrytide {
namespace {

using Backend = ConnectedTest;

void addCoins(int coins, PendingActionMode mode = PendingActionMode::SaveAndNotifyImmediately)
{
    ApiPendingActions::addAction(make<AddCoinsAction>(coins), mode);
}

TEST_F(Backend, ALogInBringsThePlayerTheTimeThePricesAndTheConfiguration)
{
    EXPECT_FALSE(BackendTime::isTimeValid());
    EXPECT_EQ(logIn(), ApiAuthenticateResult::Success);
    EXPECT_TRUE(BackendTime::isTimeValid());
    EXPECT_EQ(player()->coreData->coins, 100);
    EXPECT_TRUE(player()->isMe);
    EXPECT_EQ(MergeApi::Instance().currentPlayer(), player()->mergeData);
    EXPECT_EQ(Analytics::current().crashReportValues["PlayerId"], player()->fullId);
    EXPECT_EQ(PricelistManager::Instance().getDollarPrice("crystals_5"), 5);
    EXPECT_EQ(RemoteConfig::getInt("bubble", "minLevelForBubbles", 0), 3);
}

TEST_F(Backend, ADebugBuildLogsWhatTravelsWithoutTheLogIn)
{
    DeviceInfo::current().debugBuild = true;
    logIn();
    // The log-in's request is logged, but the device's id and the token made from it have to be
    // left out.
    EXPECT_TRUE(log.has(R"("providers":[{"id":"device")"));
    EXPECT_TRUE(log.has(R"("coins":100)"));
    EXPECT_FALSE(log.has(ApiUserId::getUserDeviceId()));
    EXPECT_FALSE(log.has(GameConfig::deviceToken(ApiUserId::getUserDeviceId())));
}

TEST_F(Backend, ActionsCountAtOnceAndReachTheBackendFifteenSecondsLater)
{
    logIn();
    addCoins(5);
    EXPECT_EQ(player()->coreData->coins, 105);
    // The fifteen seconds count from the first action. The second joins at 10 without starting
    // them anew, so both have arrived at 16: 100 + 5 + 7 = 112.
    wait(10);
    addCoins(7);
    EXPECT_EQ(serversCoins(), 100);
    wait(6);
    EXPECT_EQ(serversCoins(), 112);
    EXPECT_EQ(player()->coreData->coins, 112);
}

TEST_F(Backend, ManyChangesInAFrameAreAnnouncedOnce)
{
    logIn();
    int announced = 0;
    GlobalSubjectContext context;
    Api::Instance().playerUpdate.subscribe(&context, [&] { ++announced; }, true);
    for (int i = 0; i < 10; ++i) addCoins(1, PendingActionMode::SaveAndNotifyLater);
    // In this mode the coins are counted but the announcement is left to the coming frames, so ten
    // actions share one.
    EXPECT_EQ(announced, 0);
    step(2);
    EXPECT_EQ(announced, 1);

    {
        // While this object lives, even the immediate mode announces nothing. The coins count all
        // the same: 100 + 10 + 2 = 112.
        const GatheredActions rewards;
        for (int i = 0; i < 2; ++i) addCoins(1, PendingActionMode::SaveAndNotifyImmediately);
    }
    EXPECT_EQ(player()->coreData->coins, 112);
    EXPECT_EQ(announced, 1);
    // The next action outside the block is announced at once. The two frames after it bring
    // nothing more, so the gathered actions have left no announcement behind.
    addCoins(1, PendingActionMode::SaveAndNotifyImmediately);
    EXPECT_EQ(announced, 2);
    step(2);
    EXPECT_EQ(announced, 2);
}

TEST_F(Backend, APauseSendsWhatWaits)
{
    logIn();
    addCoins(3);
    FrameLoop::pause(true);
    // Measured by the real clock, as the game's own time stands still without frames. The limit
    // keeps a lost delivery from hanging the test.
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
    while (serversCoins() != 103 && std::chrono::steady_clock::now() < end)
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    EXPECT_EQ(serversCoins(), 103); // though no frame runs
}

// How many actions are on their way, as the next start would read it after a crash.
size_t deliveredAccordingToTheDisk()
{
    const std::string file = Files::persistentFolder() + "/preferences", copy = file + "-copy";
    // Reads a copy, so that nothing here touches the file that the running game still writes to.
    std::filesystem::copy_file(file, copy, std::filesystem::copy_options::overwrite_existing);
    const std::string queue = "pending.v2." + ApiUserId::getUserDeviceId();
    // Both the stored name and the key of the content are derived from the queue's name, so the
    // two calls have to be given the same one.
    const std::string key = std::string(GameConfig::GameId) + '.' + SecuredKeyValue::getStorageKey(queue);
    const auto stored = std::get<std::string>(*PreferencesFile(copy).atStart().at(key));
    const JSONObject holder(*Crypto::decode(stored, SecuredKeyValue::getDataKey(queue)));
    // "nonConfirmed" holds the actions that were handed over for delivery and aren't confirmed
    // yet; those still waiting aren't counted.
    return holder.getArray("nonConfirmed").root().size();
}

// A game that is killed must not come back with an older queue: it would send an old board after a newer one.
TEST_F(Backend, ADeliveryWaitsUntilTheDiskKnowsOfIt)
{
    logIn();
    addCoins(3);
    // The lambda captures nothing, because it is gone before the coroutine resumes; the task is a
    // parameter and so lives in the coroutine's own frame. The count is taken as soon as the
    // delivery is handed over, before another frame can change the disk.
    const auto delivered = [](Task<ApiPendingActions::Delivery> taking) -> Task<size_t> {
        co_await taking;
        co_return deliveredAccordingToTheDisk();
    }(ApiPendingActions::takePendingActions());
    ASSERT_TRUE(MainThread::waitForWork(60'000));
    // From here on the workers stand still, so the newer copy of the queue can't be written during
    // the two frames. A delivery that went ahead regardless would find a disk that doesn't know of
    // it.
    holdBack(WorkKind::Worker);
    addCoins(4); // its copy of the queue takes the place of the one that was just made
    step(2);
    release(WorkKind::Worker);
    // The three coins are on their way and the four are still waiting, which makes one.
    EXPECT_EQ(finish(delivered), 1u);
}

// The other world begins with the record that its log-in brings, and the features go on from each record.
TEST_F(Backend, NoRecordLacksWhatIsJustBeingDelivered)
{
    logIn();
    addCoins(3);
    // Only starts the delivery. The log-in follows at once, so its record could have been made
    // before the three coins arrived.
    ApiPendingActions::flush();
    EXPECT_EQ(logIn(), ApiAuthenticateResult::Success);
    EXPECT_EQ(player()->coreData->coins, 103);

    // Asked for before the four coins are sent. Whatever its record holds, the player must end
    // with 103 + 4 = 107.
    const auto refresh = ApiV2::Instance().updatePlayerFromBackend(8);
    addCoins(4);
    ApiPendingActions::flush();
    EXPECT_TRUE(finish(refresh));
    EXPECT_EQ(player()->coreData->coins, 107);
}

TEST_F(Backend, AFailedDeliveryPutsItsActionsBackInFront)
{
    logIn();
    backend.fail({.route = "/api/update-me/", .kind = FaultKind::Refuse, .count = 2});
    addCoins(3);
    ApiPendingActions::flush();
    addCoins(4); // waits meanwhile
    wait(1);
    // Only the three coins come back, as the four were never sent. The player keeps all seven
    // meanwhile, and the next flush delivers them together.
    EXPECT_TRUE(log.has("Pending action returned=1/::/api/update-me/"));
    EXPECT_EQ(serversCoins(), 100);
    EXPECT_EQ(player()->coreData->coins, 107);
    ApiPendingActions::flush();
    wait(1);
    EXPECT_EQ(serversCoins(), 107);
}

TEST_F(Backend, AFailedDeliveryBringsNothingBackAfterAReset)
{
    logIn();
    backend.fail({.route = "/api/update-me/", .kind = FaultKind::Refuse, .count = 2});
    addCoins(3);
    ApiPendingActions::flush();
    // Comes while the three coins are on their way. Their delivery fails only afterwards and must
    // not put them into the new queue: the backend ends with 100 + 4, not 107.
    MergeApi::resetProgress();
    wait(1);
    EXPECT_TRUE(ApiPendingActions::unconfirmedActions().empty());
    addCoins(4);
    ApiPendingActions::flush();
    wait(1);
    EXPECT_EQ(serversCoins(), 104);
}

TEST_F(Backend, ALostReplyCostsNoActionAndCountsNoneTwice)
{
    logIn();
    // With .after the backend carries out the request and only the reply is lost. The game then
    // has to send the action again, and the backend has to recognise it: 103, not 106.
    backend.fail({.route = "/api/update-me/", .kind = FaultKind::Drop, .count = 2, .after = true});
    addCoins(3);
    wait(16);
    EXPECT_EQ(serversCoins(), 103);
    EXPECT_TRUE(log.has("Pending action returned=1"));
    EXPECT_EQ(logIn(), ApiAuthenticateResult::Success);
    EXPECT_EQ(serversCoins(), 103);
    EXPECT_EQ(player()->coreData->coins, 103);
}

TEST_F(Backend, EveryWayToFailHasItsStatus)
{
    logIn();
    using enum RequestResultStatus;
    const std::pair<FaultKind, RequestResultStatus> cases[] = {
        {FaultKind::None, Success},
        {FaultKind::Refuse, BackendFailed},
        {FaultKind::NoJson, BackendFailed},
        {FaultKind::Drop, NetworkFailed},
        {FaultKind::ErrorStatus, NetworkFailed},
        {FaultKind::WrongType, Exception},
        {FaultKind::EmptyBody, WrongResponse},
        {FaultKind::NoBase64, WrongResponse},
        {FaultKind::OtherPassword, WrongResponse},
    };
    expectError(""); // each garbled reply is logged in its own way
    for (const auto& [fault, status] : cases) {
        backend.fail({.route = "/api/update-me/", .kind = fault});
        const auto response = finish(ApiV2::Instance().makeRequest<UpdateEndpointResponse>(
            "/api/update-me/", UpdateEndpointRequest(), {.timeoutSeconds = 1}));
        EXPECT_EQ(response->requestStatus, status) << enumName(fault);
        // Only the first row may report success; each kind of fault has to leave it false,
        // whatever its status.
        EXPECT_EQ(response->success, status == Success) << enumName(fault);
    }
}

TEST_F(Backend, ASilentServerEndsTheAttemptInFrameTime)
{
    logIn();
    holdBack(WorkKind::Network); // frames don't wait for the answer that never comes
    backend.fail({.route = "/api/update-me/", .kind = FaultKind::Silence});
    const auto response = ApiV2::Instance().makeRequest<UpdateEndpointResponse>(
        "/api/update-me/", UpdateEndpointRequest(), {.timeoutSeconds = 8});
    // The limit is 8 seconds, so the attempt is still open at 7.9 and over at 8.1.
    wait(7.9);
    EXPECT_FALSE(response.done());
    wait(0.2);
    EXPECT_EQ(response.result()->requestStatus, RequestResultStatus::ConnectionTimeout);
}

TEST_F(Backend, ASocialAccountOfTwoPlayersLetsOneOfThemGoOn)
{
    SocialAuthData account;
    account.providerId = SocialAuthData::ID_FACEBOOK;
    account.userId = "anna";
    account.token = GameConfig::deviceToken("anna");
    logIn();
    const std::string first = player()->fullId;
    // Nobody has this account yet, so the soft merge links it at once and the player stays the
    // same.
    const auto linked = finish(ApiV2::Instance().softMergeProfile(account));
    ASSERT_TRUE(linked && linked->merge);
    EXPECT_EQ(linked->mergedPlayerId, first);

    ApiUserId::removeUserDeviceId(); // another device
    logIn();
    EXPECT_NE(player()->fullId, first);
    const auto choice = finish(ApiV2::Instance().softMergeProfile(account));
    ASSERT_TRUE(choice && choice->previousPlayer);
    // The account already belongs to the first player, so nothing is merged yet. The answer names
    // that player, and the hard merge takes the choice; from then on this device logs in as the
    // first one.
    EXPECT_FALSE(choice->merge);
    EXPECT_TRUE(finish(ApiV2::Instance().hardMergeProfile(account, *choice->previousPlayer))->merge);
    logIn();
    EXPECT_EQ(player()->fullId, first);
}

TEST_F(Backend, AnOldGameIsToldToUpdateAndKeepsItsActions)
{
    logIn();
    addCoins(3);
    backend.local().configure(JSONObject(R"({"oldestVersion":"9"})"));
    EXPECT_EQ(logIn(), ApiAuthenticateResult::UpdateNeeded);
    // The refused log-in hasn't delivered the three coins, so they are still missing here.
    EXPECT_EQ(serversCoins(), 100);
}

TEST_F(Backend, ARequestWithoutAServerFailsAfterAllAttempts)
{
    // No server is expected on port 1 of this machine. The address is set before ApiV2 is started
    // afresh, so that the log-in goes there.
    GameConfig::useBackend("http://127.0.0.1:1");
    ApiV2::relogin();
    ApiV2::Instance().init();
    expectError("no player returned");
    EXPECT_EQ(logIn(), ApiAuthenticateResult::Failed);
    // The first attempt isn't announced as a retry, so these two lines stand for three attempts.
    EXPECT_TRUE(log.has("Retrying [2/3]"));
    EXPECT_TRUE(log.has("Retrying [3/3]"));
}

}
}
