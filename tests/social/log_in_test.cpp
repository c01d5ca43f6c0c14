/*
 * Drives the social log-in routes as a player would: a test starts a route, presses buttons by
 * their scene path, then checks the route's answer, the requests that reached the test backend and
 * the log-in state that is left. SocialLogIn prepares a player with 111 coins and a network that
 * signs in as ada. Where two profiles compete for one account, OtherPlayer makes the second one on
 * the same backend and links it before the route starts. A route that waits for a button is held
 * as a running task, so it is finished after the press. The Google test calls its provider
 * directly.
 */
#include "backend/config/game_config.h"
#include "backend/player/api_pending_actions.h"
#include "backend/records/player.h"
#include "data/storage/key_value_reader.h"
#include "economy/records/currency_actions.h"
#include "engine/device/account_sign_in.h"
#include "engine/device/social_network.h"
#include "kit/play_test.h"
#include "shell/scenes/game_scene.h"
#include "shell/startup/api_auth.h"
#include "shell/startup/load_game.h"
#include "shell/widgets/candy_button.h"
#include "social/log_in/apple_log_in.h"
#include "social/log_in/fb_login_manager.h"
#include "social/log_in/merge_profile_info_viewer.h"
#include "social/log_in/merge_profiles_pop_up.h"
#include "social/log_in/social_ensure_profiles_merged_route.h"
#include "social/log_in/social_login_route.h"
#include "social/other_player.h"
#include "social/spare/google_sign_in_provider.h"
#include "tutorials/framework/tutorial_manager.h"

namespace quarrytide {
namespace {

using enum LogInProvider;
using Merge = SocialEnsureProfilesMergedRoute;

struct SocialLogIn : PlayTest {
    // The network and OtherPlayer::link both get this token, so they mean the same account; the
    // tests also search the log for it.
    const std::string token = GameConfig::deviceToken("ada");

    // The 111 coins mark this device's profile, so a later check of the coins tells which profile
    // was loaded.
    void start()
    {
        logIn(R"({"coreData": {"coins": 111}})");
        TutorialManager::disableTutorials().setValue(true); // A new log-in opens the island.
        FBLoginManager::switchOnForThisRun();
        SocialNetwork::current().logsIn = {"ada", token};
    }
    // Waits for the button because a pop-up may open only after requests have been answered. A
    // failed ASSERT leaves this method alone, not the test that called it.
    void press(const std::string& button)
    {
        ASSERT_TRUE(waitUntil([&] { return static_cast<bool>(find(button)); }, 60)) << button;
        wait(1);
        tap(button);
    }
};

// Leaves out start(), so nothing has switched the log-in on. The answers are read without finish,
// as these routes should end at once.
TEST_F(SocialLogIn, IsSwitchedOff)
{
    logIn();
    EXPECT_FALSE(SocialLoginRoute::logIn(Any).result());
    EXPECT_FALSE(SocialLoginRoute::logOut().result());
    EXPECT_FALSE(SocialLoginRoute::shouldShowRoute());
}

TEST_F(SocialLogIn, LinksANewAccountAndLetsGoOfIt)
{
    start();
    const auto attempt = SocialLoginRoute::logIn(Any);
    wait(1);
    screenshot("offer");
    press("SocialLogIn/Holder/Log In");
    EXPECT_TRUE(finish(attempt));
    EXPECT_EQ(Merge::getMergedProfileId(), "ada");
    EXPECT_EQ(player().coreData->coins, 111);

    // The second log-in must send the linked account along by itself, while the count of merge
    // requests stays at the one from the first.
    logInAgain();
    EXPECT_THAT(backend.requests("/api/authenticate/").back().ToString(), testing::HasSubstr("facebook"));
    EXPECT_EQ(backend.requests("/api/merge-profile/").size(), 1u) << "An account is settled once";

    EXPECT_TRUE(finish(SocialLoginRoute::logOut()));
    EXPECT_FALSE(ApiAuth::Instance().isLoggedIn());
    EXPECT_EQ(Merge::getMergedProfileId(), "");
    EXPECT_FALSE(log.has(token));
}

// The pair holds the card to press, as in "Current/Plate/Load", and whether the device's own
// profile is the one that remains.
struct TwoProfiles : SocialLogIn, testing::WithParamInterface<std::pair<const char*, bool>> { };
INSTANTIATE_TEST_SUITE_P(
    Choice, TwoProfiles, testing::Values(std::pair("Current", true), std::pair("Previous", false)));

TEST_P(TwoProfiles, TheChosenOneRemains)
{
    const auto [card, keepsOwn] = GetParam();
    start();
    // Copied now, because player() may stand for the other profile after the choice.
    const std::string own = player().fullId;
    OtherPlayer earlier(*this, "old-phone");
    earlier.link(SocialAuthData::of("facebook", "ada", token));

    const Ref<GameScene> before = scene();
    const auto attempt = SocialLoginRoute::logIn(Facebook);
    wait(2);
    screenshot("choice");
    // One merge request fails, so the choice has to come through a lost connection: the player
    // confirms NoInternetPopUp and the same attempt must still end well.
    backend.fail("/api/merge-profile/", FaultKind::Drop, 1);
    press(std::string(card) + "/Plate/Load");
    line.strike({.back = 3});
    press("NoInternetPopUp/Holder/OK");
    wait(1);
    ApiPendingActions::addAction(make<AddCoinsAction>(7)); // The backend has made the choice by now.
    EXPECT_TRUE(finish(attempt));
    // The choice loads the game anew. Waiting for the old scene to go first keeps waitForScene
    // from being content with it.
    ASSERT_TRUE(waitUntil([&] { return !before; }) && waitForScene());
    EXPECT_EQ(player().fullId, keepsOwn ? own : earlier.id);
    // The 7 added coins belong to the device's own profile: 111 + 7 = 118 if it stays. If the
    // other one is loaded they go with the old profile, and its 100 are untouched.
    EXPECT_EQ(player().coreData->coins, keepsOwn ? 118 : 100);
}

TEST_F(SocialLogIn, EndsWithoutAnAccountOnEveryOtherWay)
{
    // The ways share one session and run in this order. The one that clears logsIn must stay
    // behind those that need the network to sign ada in.
    const std::pair<const char*, std::function<Task<bool>()>> ways[] = {
        {"skipped",
            [&] {
                const auto attempt = SocialLoginRoute::logIn(Any);
                press("SocialLogIn/Holder/Later");
                return attempt;
            }},
        {"no choice between two profiles",
            [&] {
                const auto attempt = SocialLoginRoute::logIn(Facebook);
                press("MergeProfilesPopUp/Holder/CloseButton");
                return attempt;
            }},
        {"a new log-in comes between",
            [&] {
                const auto attempt = SocialLoginRoute::logIn(Facebook);
                wait(2);
                // The first attempt belongs to the game that is being replaced, yet its task must
                // still end, and with false.
                LoadGame::reloadGame();
                wait(2);
                press("MergeProfilesPopUp/Holder/CloseButton"); // The new log-in asks again.
                EXPECT_TRUE(waitForScene());
                return attempt;
            }},
        {"cancelled at the provider",
            [&] {
                SocialNetwork::current().logsIn.reset();
                return SocialLoginRoute::logIn(Facebook);
            }},
        {"no Apple sign-in on this device", [&] { return SocialLoginRoute::logIn(Apple); }},
    };
    start();
    // The object is gone after this statement, but the link stays on the backend and makes the
    // Facebook ways ask for a choice.
    OtherPlayer(*this, "old-phone").link(SocialAuthData::of("facebook", "ada", token));
    expectError("[AppleLogin] not supported");
    for (const auto& [name, way] : ways) {
        SCOPED_TRACE(name);
        EXPECT_FALSE(finish(way()));
        wait(1);
        // Each way must leave no log-in and no blocked routes behind, or the next one would start
        // from a different state.
        EXPECT_FALSE(ApiAuth::Instance().isLoggedIn());
        EXPECT_FALSE(scene()->lockerRoutes->isRouteBlocked.value());
    }
}

TEST_F(SocialLogIn, KeepsAnAccountThatANewLogInHasSettled)
{
    start();
    OtherPlayer earlier(*this, "old-phone");
    earlier.link(SocialAuthData::of("facebook", "ada", token));
    const auto attempt = SocialLoginRoute::logIn(Facebook);
    wait(2);
    const auto first = only<MergeProfilesPopUp>();
    LoadGame::reloadGame();
    wait(2);
    // Two pop-ups are open now, one from the attempt and one from the new log-in. Only the new one
    // is answered, and the older attempt must take over its result and end with true.
    for (const auto& popUp : SceneTree::componentsInScenes<MergeProfilesPopUp>())
        if (popUp != first) tap(popUp->previousPlayer->buttonLoad->object());

    EXPECT_TRUE(finish(attempt));
    ASSERT_TRUE(waitForScene());
    EXPECT_EQ(player().fullId, earlier.id);
    EXPECT_TRUE(ApiAuth::Instance().isSocialLoggedIn());
    EXPECT_EQ(Merge::getMergedProfileId(), "ada");
}

TEST_F(SocialLogIn, GoesOnWhenTheProviderAnswersDuringANewLogIn)
{
    // Holds the log-in back until playerIsBack is set, then lets the usual network answer.
    struct SlowNetwork : SocialNetwork {
        Completion<> playerIsBack;
        Task<> logIn(std::vector<std::string> permissions) override
        {
            co_await playerIsBack.task();
            co_await SocialNetwork::logIn(std::move(permissions));
        }
    };
    const auto network = make<SlowNetwork>();
    // Must come before start(), which sets logsIn on whichever network is current.
    SocialNetwork::replaceWith(network);
    start();
    const auto attempt = SocialLoginRoute::logIn(Facebook);
    LoadGame::reloadGame();
    // Set straight after the reload, so the provider's answer falls into the new log-in. One merge
    // request must still be enough.
    network->playerIsBack.set();

    EXPECT_TRUE(finish(attempt));
    EXPECT_EQ(Merge::getMergedProfileId(), "ada");
    EXPECT_EQ(backend.requests("/api/merge-profile/").size(), 1u);
    EXPECT_EQ(player().coreData->coins, 111);
}

TEST_F(SocialLogIn, IsOfferedOnce)
{
    start();
    const auto offer = SocialLoginRoute::miniRoute();
    press("SocialLogIn/Holder/CloseButton");
    // Closing the offer counts as having seen it: the route ends with the tap and is not due
    // again.
    EXPECT_TRUE(offer.done());
    EXPECT_FALSE(SocialLoginRoute::shouldShowRoute());
}

TEST_F(SocialLogIn, WithAppleLastsOverARestart)
{
    start();
    // Without this the device has no Apple sign-in, which is the case the test of the other ways
    // relies on.
    AppleSignIn::current().supported = true;
    AppleSignIn::current().result = {SignedInUser{"ada", "ada@example.org", "Ada Byron", token}};
    EXPECT_TRUE(finish(SocialLoginRoute::logIn(Apple)));
    restart();
    logIn();
    ASSERT_TRUE(ApiAuth::Instance().appleLogInData);
    EXPECT_EQ(ApiAuth::Instance().appleLogInData->userId, "ada");
    EXPECT_FALSE(log.has(token));

    // The restart after the log-out shows that the stored account is gone too, not just the one in
    // memory.
    finish(AppleLogIn::Instance().logOut());
    restart();
    logIn();
    EXPECT_FALSE(ApiAuth::Instance().isLoggedIn());
}

using GoogleLogIn = GameTest;

TEST_F(GoogleLogIn, GivesTheCloudUserAndLogsNothingOfThem)
{
    auto& google = GoogleSignInProvider::Instance();
    CloudAuthentication::current().usable = true;
    // No Google user is set yet, so the provider gives no account even though the cloud service is
    // usable.
    EXPECT_FALSE(finish(google.logIn()));
    EXPECT_TRUE(log.has("[Google] google log in failed"));

    GoogleSignIn::current().user = {"g-1", "ada@example.org", "Ada Byron", "id-token"};
    CloudAuthentication::current().user = {"cloud-1", "ada@example.org", "Ada Byron", "cloud-token"};
    // The account is built from the cloud user: cloud-1 and cloud-token, not g-1 and id-token.
    EXPECT_EQ(finish(google.logIn())->toJSON().ToString(),
        SocialAuthData::of("google", "cloud-1", "cloud-token").toJSON().ToString());
    EXPECT_TRUE(finish(google.isLoggedIn()));
    finish(google.logOut());
    EXPECT_FALSE(finish(google.isLoggedIn()));
    // "-token" catches both tokens, and "Ada" the name of either user.
    for (const char* secret : {"ada@", "Ada", "-token", "cloud-1"}) EXPECT_FALSE(log.has(secret)) << secret;
}

}
}
