/*
 * Plays through the profile pop-ups: name, avatar, photo and the views of friends. Each test logs
 * in with a described player, taps through the pop-ups and compares what the screen shows with the
 * actions queued for the backend. WebPictures stands between the game and the web, so a test
 * decides when a photo arrives. Pictures are compared with the stock avatars of GlobalIconStorage
 * to tell which one is shown.
 */
#include "backend/config/game_config.h"
#include "backend/player/api.h"
#include "economy/avatars/player_avatar_viewer.h"
#include "engine/device/social_network.h"
#include "engine/ui/text_input.h"
#include "kit/play_test.h"
#include "kit/reported_events.h"
#include "kit/web_pictures.h"
#include "popups/profile/ensure_player_name_route.h"
#include "popups/profile/player_avatar_pop_up.h"
#include "popups/spare/friend_full_avatar.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/settings/settings_route.h"
#include "shell/widgets/icon_storages.h"
#include "shell/widgets/web_sprite.h"
#include "social/log_in/fb_login_manager.h"
#include "social/spare/check_box_friend.h"

namespace quarrytide {

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Profile : PlayTest {
    void choose(const std::string& button)
    {
        tap(button);
        wait(1.2);
    }
    void openSettings(const PlayerDescription& description = {})
    {
        logIn(description);
        SettingsRoute::startRoute();
        wait(1.2);
    }
    // Clears the field with one backspace for each character. The length is read once, before the
    // first backspace shortens the text. An empty name leaves the field empty.
    void enterName(const std::string& name)
    {
        for (size_t left = only<TextInput>()->text().size(); left > 0; --left) type("\b");
        if (!name.empty()) type(name);
    }
    static Own<Picture> pictureOf(const std::string& path) { return find<Sprite>(path)->picture; }
    static Own<Picture> avatar(int id) { return GlobalIconStorage::Instance()->getDefaultAvatar(id); }

    const std::string settingsAvatar = "SettingsPopUp/Holder/Plate/Avatar",
                      settingsName = "SettingsPopUp/Holder/Plate/Name";
};

TEST_F(Profile, NameAndAvatarAreChangedFromTheSettingsAndStay)
{
    // The pet's name is never edited here, but the nickname action carries both names, so Rex must
    // come through unchanged.
    openSettings(R"({"profile": {"avatar": 1, "petName": "Rex"}})");
    const auto events = ReportedEvents::listen();
    choose(settingsAvatar);
    screenshot("editor");

    choose("NameButton");
    enterName("Wilhelmina");
    screenshot("name");
    choose("OK");
    EXPECT_EQ(textOf("NameButton/Name"), "Wilhelmina");
    EXPECT_THAT(events->lines, ElementsAre("Nickname Open", HasSubstr("change_name"), "Nickname Close"));

    choose("EditProfilePopUp/Holder/Avatar");
    screenshot("avatars");
    // The player's avatar 1 is ticked. Avatar0 is the place of the photo, which is not offered
    // while the log-in is switched off.
    EXPECT_TRUE(find("Avatar1/Check") && !find("Avatar0"));
    choose("Avatar8");
    choose("EditProfilePopUp/Holder/CloseButton");
    EXPECT_EQ(textOf(settingsName), "Wilhelmina");
    EXPECT_EQ(pictureOf(settingsAvatar), avatar(8));
    // One action for each change, in the order they were made; opening and closing the pop-ups
    // adds none.
    EXPECT_THAT(takeActions(),
        ElementsAre(R"(social.change-nickname {"nick": "Wilhelmina", "petName": "Rex"})",
            R"(social.change-avatar {"avatar": 8})"));

    restart();
    // Logs in without a description, so the name and avatar can only come from what was saved
    // before the restart.
    openSettings();
    EXPECT_EQ(textOf(settingsName), "Wilhelmina");
    EXPECT_EQ(pictureOf(settingsAvatar), avatar(8));
    EXPECT_FALSE(log.has("Wilhelmina"));
}

TEST_F(Profile, ANameIsLimitedShownAsTypedAndNeverEmptied)
{
    openSettings();
    choose("Change Name");
    // The limit counts markup like other text: the two tags take 11 characters and 21 of the 30
    // letters fit, 32 in all. The line break then confirms, as OK does elsewhere.
    enterName("[ff0000][u]" + std::string(30, 'W'));
    type("\n");
    wait(1);
    const std::string name = "[ff0000][u]" + std::string(21, 'W');
    EXPECT_EQ(player().profile.nickname, name);
    screenshot("markup");
    // The tags must appear as typed instead of colouring the label, and the rest is shortened with
    // an ellipsis to fit.
    EXPECT_THAT(find<Label>(settingsName)->rewrite(name), testing::MatchesRegex(R"(\[ff0000\]\[u\]W+…)"));

    choose("Change Name");
    // Confirming an empty field leaves the old name in place.
    enterName("");
    choose("OK");
    EXPECT_EQ(player().profile.nickname, name);
}

TEST_F(Profile, OnlyAPlayerWithTheDefaultNameIsAskedForOne)
{
    logIn();
    // This is the form of a default name: "Player-" and the first four characters of the id. Any
    // other name, such as "Ada" below, ends the route at once.
    player().profile.nickname = "Player-" + player().fullId.substr(0, 4);
    const auto asking = EnsurePlayerNameRoute::startRoute();
    wait(1.2);
    EXPECT_FALSE(asking.done());
    choose("CloseButton");
    EXPECT_TRUE(asking.done());
    // Closing without a name ends the route and sends nothing.
    EXPECT_THAT(takeActions(), ElementsAre());

    player().profile.nickname = "Ada";
    EXPECT_TRUE(EnsurePlayerNameRoute::startRoute().done());
}

TEST_F(Profile, AnAvatarThatIsNotOnOfferIsKept)
{
    logIn(R"({"profile": {"avatar": 11}})");
    PlayerAvatarPopUp::createPopUp(scene());
    wait(1.2);
    // Avatar 11 is not among the choices, so none is ticked. Closing must send 11 again rather
    // than one of those on offer.
    EXPECT_FALSE(find("Check"));
    choose("CloseButton");
    EXPECT_THAT(takeActions(), ElementsAre(R"(social.change-avatar {"avatar": 11})"));
}

TEST_F(Profile, ThePhotoNeedsALogInAndReturnsAfterAnotherAvatar)
{
    WebPictures web;
    openSettings(R"({"profile": {"avatar": 3, "photo": "http://photos/ada"}})");
    // The profile has a photo address, but nothing may be loaded before the social log-in.
    EXPECT_THAT(web.asked, ElementsAre());
    FBLoginManager::switchOnForThisRun();
    SocialNetwork::current().logsIn = {"ada", GameConfig::deviceToken("ada")};
    PlayerAvatarPopUp::createPopUp(scene());
    wait(1.2);
    screenshot("connect");

    choose("Avatar0");
    choose("SocialLogIn/Holder/Log In");
    ASSERT_TRUE(waitUntil([&] { return !web.asked.empty(); }));
    // Until the picture is delivered, the stock avatar 0 fills the place of the photo.
    EXPECT_EQ(pictureOf("Avatar0"), avatar(0));
    web.deliver(web.asked[0]);
    wait(1);
    const auto photo = pictureOf("Avatar0");
    EXPECT_NE(photo, avatar(0));
    screenshot("photo");

    // Goes from the photo to avatar 5 and back. The pop-up is opened again for each round, and the
    // photo must return from memory: the count below stays at one download.
    for (const int id : {0, 5, 0}) {
        choose("Avatar" + std::to_string(id));
        EXPECT_EQ(pictureOf(settingsAvatar), id == 0 ? photo : avatar(id));
        PlayerAvatarPopUp::createPopUp(scene());
        wait(1.2);
    }
    EXPECT_EQ(web.asked.size(), 1u);
}

TEST_F(Profile, FriendsAreShownAndSelected)
{
    logIn();
    Scenes::add("Friends", [](Ref<SceneObject> root) {
        Place inside = PopUpFrame(root, {900, 620}, "Friends").inside;
        root->addComponent<PopUp>();
        CheckBoxFriend::addTo(inside.bottom(140, 30));
        FriendFullAvatar::addTo(inside);
    });
    PopUp::openPopUp<PopUp>(scene(), "Friends");
    wait(1.2);

    const auto picture = only<FriendFullAvatar>();
    PlayerShort ada;
    // A friend counts as online for less than ten minutes after the last update: 10 is already too
    // long ago, 9 is not. The times are in milliseconds, 60'000 to a minute.
    for (const int minutes : {10, 9}) {
        ada.updated = BackendTime::Now() - minutes * 60'000;
        picture->setPlayer(ada, "12");
        EXPECT_EQ(picture->onlineSticker->object()->active(), minutes == 9);
    }

    const auto row = only<CheckBoxFriend>();
    // Markup, a line break and 5000 letters in one name try the row with the worst it may be
    // given.
    const auto account = make<SocialFriend>(SocialFriend{.firstName = "[u]Ada\n" + std::string(5000, 'a')});
    int clicks = 0;
    // Counts a click only if the signal hands over this very account.
    row->signalOnCheckBoxClick.AddUnownedListener([&](Own<SocialFriend> clicked) { clicks += clicked == account; });
    row->createCheckBoxFriend({account, true});
    // Creating the row already selected must not signal a click.
    EXPECT_TRUE(row->isSelected() && clicks == 0);
    step();
    screenshot("friends");

    tap("CheckBox");
    EXPECT_TRUE(!row->isSelected() && clicks == 1);
    // A tap on the row counts like one on its box, so this is the second click.
    tap("CheckBoxFriend");
    EXPECT_EQ(clicks, 2);
}

}

}
