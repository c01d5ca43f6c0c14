/*
 * Checks when the game asks for a like or an invitation, and how its promotional pop-ups behave.
 * The Invitations tests set the player's level, the launch number and stored values, then ask
 * isTimeToShow or run the mini routes and answer the pop-up. What leaves the game is read from the
 * calls that SystemServices records, so those of the log-in are dropped first. The Promotions
 * tests read a list of games, open a pop-up built on the shared base class and answer an offer.
 */
#include "data/json/game_settings.h"
#include "data/storage/key_value.h"
#include "engine/device/system_services.h"
#include "kit/reported_events.h"
#include "kit/web_pictures.h"
#include "kit/world_test.h"
#include "popups/offers/sure_offer_pop_up.h"
#include "popups/spare/cross_promo_pop_up_base.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/widgets/state_layout.h"
#include "social/invitations/invite_friends.h"
#include "social/invitations/like_mini_route.h"
#include "social/spare/promo_games.h"

namespace quarrytide {

namespace {

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

struct Invitations : WorldTest {
    // Replaces the player's experience with a single "main" entry, so the level asked for is the
    // only one there is.
    void logInAt(int level)
    {
        logIn([level](ApiPlayer& player) {
            player.mergeData->experienceInfos = {make<PlayerExperience>()};
            player.mergeData->experienceInfos[0]->tableId = "main";
            player.mergeData->experienceInfos[0]->level = level;
        });
        SystemServices::current().takeCalls();
    }
    // Invitations are not offered until this is set, and it has to be set again after restart().
    static void configureAddress() { GameSettings::section("game").set("inviteUrl", "https://join.invalid"); }
    // Runs the like before the invitation. At level 14 both are due, and only the first may open
    // in one run.
    void runMiniRoutes()
    {
        MiniRouteParams params;
        LikeMiniRoute::miniRoute(scene(), params);
        InviteFriends::miniRouteInvite(scene(), params);
        wait(1.5);
    }
    void answer(const std::string& button)
    {
        tap(button);
        wait(1);
        EXPECT_FALSE(scene()->lockerRoutes->isBlockedPlanedList()) << "The flow has ended, and no other one follows";
    }
};

TEST_F(Invitations, EachHasItsLevelsAndKeepsQuietAtALaunch)
{
    MiniRouteParams launch, afterRating;
    launch.freshStart = afterRating.rateGamePopUpWasJustShown = true;
    // The levels lie on both sides of each limit: the like is due from 12 to 17, the invitation
    // from 14 on.
    for (const int level : {11, 12, 13, 14, 17, 18}) {
        restart();
        logInAt(level);
        EXPECT_FALSE(InviteFriends::isTimeToShow({})) << "The game has no address to invite to";
        configureAddress();
        EXPECT_EQ(LikeMiniRoute::isTimeToShow({}), level >= 12 && level <= 17) << level;
        EXPECT_EQ(InviteFriends::isTimeToShow({}), level >= 14) << level;
        // A fresh start or a rating pop-up just shown silences both, even at levels where the
        // checks above allow them.
        for (const auto& params : {launch, afterRating})
            EXPECT_FALSE(LikeMiniRoute::isTimeToShow(params) || InviteFriends::isTimeToShow(params));
    }
}

TEST_F(Invitations, TheLikeComesFirstAndOnlyOnce)
{
    logInAt(14);
    configureAddress();
    runMiniRoutes();
    screenshot("like");
    // Refusing stores no like, yet the like is not offered again, so the second run gets to the
    // invitation.
    answer("No");
    EXPECT_EQ(KeyValue::readInt("like.liked"), 0);

    // Listening starts after the first run, so the list holds only the events of the invitation.
    const auto events = ReportedEvents::listen();
    runMiniRoutes();
    screenshot("invite");
    answer("Invite");
    EXPECT_THAT(SystemServices::current().takeCalls(), ElementsAre(HasSubstr("for you!\nhttps://join.invalid")));
    EXPECT_THAT(events->lines,
        ElementsAre(HasSubstr("Invite_Promt_Opened"), HasSubstr("Invite_Clicked"), HasSubstr("InviteRoute")));
    EXPECT_FALSE(LikeMiniRoute::isTimeToShow({}) || InviteFriends::isTimeToShow({}));
}

TEST_F(Invitations, ALikeOpensThePageInTheNetworksApp)
{
    // The network's app counts as installed, so the page is opened with the app's own kind of
    // link. At level 12 no invitation competes with the like.
    SystemServices::current().packages = {GameSettings::text("social", "appPackage")};
    logInAt(12);
    runMiniRoutes();
    answer("Like");
    EXPECT_EQ(KeyValue::readInt("like.liked"), 1);
    EXPECT_THAT(SystemServices::current().takeCalls(), ElementsAre("open social://page/quarrytide"));
}

TEST_F(Invitations, ReturnAfterGapsThatGrow)
{
    logInAt(14);
    configureAddress();
    const struct {
        int launch, gap, gapWhenInvited;
    } cases[] = {{19, 7, 12}, {30, 14, 24}, {50, 24, 44}, {100, 54, 54}};
    for (const auto& [launch, gap, gapWhenInvited] : cases)
        for (const bool invited : {false, true})
            for (const int beyond : {0, 1}) {
                player().launch = launch;
                KeyValue::writeBool("invite.invited", invited);
                // The gap has to be exceeded, not just reached. At launch 19 without an invitation
                // the gap is 7: last shown at 19 - 7 - 0 = 12 is too recent, at 19 - 7 - 1 = 11 it
                // is due. For a player who has invited, the gap is 12, so the same two values are
                // 7 and 6.
                KeyValue::writeInt("invite.shown", launch - (invited ? gapWhenInvited : gap) - beyond);
                EXPECT_EQ(InviteFriends::isTimeToShow({}), beyond == 1) << launch << (invited ? " invited" : "");
            }
}

using Promotions = PlayTest;

TEST_F(Promotions, TheListKeepsGamesWithBothPictures)
{
    logIn();
    PromoGames list;
    // Two of the four games in "popup" remain: "lost" has no entry under games, and "bare" has a
    // single picture. "right" is a number instead of a list and must not upset the reading.
    list.fromJSON(JSONObject(R"({
        "zones": {"popup": ["farm", "lost", "bare", "wide"], "custom": ["wide", "farm"], "top": ["farm"], "right": 7},
        "games": {
            "farm": {"description": "Sow", "descriptionLocalized": {"en": "Reap"}, "image": "old", "image_v2": "small",
                "bigImage": "big", "customId": "f", "package": {"androidPackage": "a.farm", "installUrl": "no"}},
            "wide": {"description": "Dig", "descriptionLocalized": {"de": "Graben"}, "image": "old",
                "widePromo": {"icon": "icon", "background": "ground"}},
            "bare": {"image": "only"}}})"));

    ASSERT_EQ(list.getAllPromos().size(), 2u);
    const auto farm = list.getAllPromos()[0], wide = list.getAllPromos()[1];
    // "Reap" is farm's English text, which goes before its description. The other game has only a
    // German one, so its plain "Dig" is used.
    EXPECT_EQ(farm->description + wide->description, "ReapDig");
    // Joined, the two fields equal "a.farm" only if the installUrl of the JSON is not taken over.
    EXPECT_EQ(farm->package.androidPackage + farm->package.installUrl, "a.farm");
    EXPECT_EQ(list.getGameByCustomId("f"), farm);
    EXPECT_TRUE(list.getPromo("popup") && !list.getPromo("top") && !list.getPromo("right"));

    WebPictures web;
    list.preloadImages();
    // The big picture or background comes before the small one, and image_v2 replaces image:
    // neither "old" nor "only" is asked for.
    EXPECT_THAT(web.asked, ElementsAre("big", "small", "ground", "icon"));
}

// The least a pop-up needs to run the base class: layOut fills in the play button and the state
// layout, which the base class declares.
struct FarmPromotion : CrossPromoPopUpBase {
    static constexpr auto SCENE = "FarmPromotion";
    static void layOut(Ref<SceneObject> root)
    {
        const PopUpFrame frame(root, {600, 400}, "");
        const auto popUp = root->addComponent<FarmPromotion>();
        popUp->playButton = frame.inside.button("Play");
        popUp->popupViewStateLayout = root->addComponent<StateLayout>();
        popUp->popupViewStateLayout->add(PopUpViewState::View1, {});
    }
    TranslationKey getTitle() const override { return _("Our farm"); }
    int getMinViewNumber() const override { return 1; }
    int getMaxViewNumber() const override { return 2; }
};

TEST_F(Promotions, APopUpLeadsToTheStoreAndReportsItsClosing)
{
    logIn();
    // The scene has to be known under this name before openPopUp looks for it.
    Scenes::add(FarmPromotion::SCENE, &FarmPromotion::layOut);
    const auto game = make<PromoGame>();
    game->package.androidPackage = "a.farm";
    int closings = 0;
    PopUp::openPopUp<FarmPromotion>(scene(), [&](auto popUp) { popUp->init(game, [&] { ++closings; }); });
    wait(1.2);
    EXPECT_TRUE(shows("Our farm"));
    tap("Play");
    EXPECT_THAT(SystemServices::current().takeCalls(), Contains("open market://details?id=a.farm"));
    EXPECT_EQ(closings, 0);
    // Two quick taps must report one closing. Going to the store before did not count as one.
    doubleTap("CloseButton");
    EXPECT_EQ(closings, 1);
}

TEST_F(Promotions, AnOfferIsGivenUpOnlyByAYes)
{
    logIn();
    std::string answers;
    for (const char* button : {"CloseButton", "Stay", "Leave"}) {
        SureOfferPopUp::create(scene(), [&] { answers += "yes "; }, [&] { answers += "no "; }, "Last Chance");
        wait(1.2);
        if (answers.empty()) screenshot("question");
        tap(button);
        wait(0.5);
    }
    // Read in the order of the buttons: closing and staying both answer no, and only Leave answers
    // yes.
    EXPECT_EQ(answers, "no no yes ");
}

}

}
