/*
 * Works the settings through their buttons and checks what is stored, shown or passed on to the
 * system. open() enters the world and presses the button in the HUD; choose() then goes from one
 * pop-up to the next. Deleting the progress and changing the language replace the scene, so those
 * tests keep a reference to the old one and wait for it to empty. The last test puts a collapsing
 * panel together by hand and works that instead.
 */
#include "backend/config/game_config.h"
#include "data/storage/key_value.h"
#include "data/translations/translation.h"
#include "engine/core/build_info.h"
#include "engine/device/social_network.h"
#include "engine/device/store.h"
#include "engine/device/system_services.h"
#include "engine/files/files.h"
#include "kit/world_test.h"
#include "services/bridge/vibrations_manager.h"
#include "shell/layouts/place.h"
#include "shell/settings/settings_button.h"
#include "shell/spare/settings_panel.h"
#include "shell/tools/sound_manager.h"
#include "shell/tween/tweenable.h"
#include "social/log_in/fb_login_manager.h"

#include <filesystem>

namespace quarrytide {

namespace {

using testing::Contains;
using testing::ElementsAre;

struct Settings : WorldTest {
    // For a tap that opens or closes something: the pause lets it settle before the next tap.
    // Where the test watches for the change itself, a plain tap() is used.
    void choose(const std::string& button)
    {
        tap(button);
        wait(1.2);
    }
    void open()
    {
        enterWorld();
        choose("HUD/Settings/Button");
    }
    // before has to be taken ahead of the tap that brings the reload. Taken later, it could
    // already be the new scene, which doesn't go away.
    bool waitForReload(Ref<GameScene> before)
    {
        return waitUntil([&] { return !before; }) && waitForScene();
    }
};

TEST_F(Settings, SwitchesAreRememberedAfterARestart)
{
    open();
    screenshot("open");
    tap("Switches/Music");
    tap("Switches/Vibration");
    // The default is 1, so a key that was never written can't pass for a switch that is off.
    EXPECT_EQ(KeyValue::readInt("st_music", 1), 0);
    // This key is stored the other way round from the music: true means that vibrations are off.
    EXPECT_TRUE(KeyValue::readBool("Veltro.vibrations"));
    EXPECT_TRUE(SoundManager::isSoundOn());

    restart();
    open();
    screenshot("switched");
    for (const auto& [name, on] : {std::pair("Music", false), {"Sound", true}, {"Vibration", false}}) {
        const auto toggle = find<SettingsButton>(name);
        EXPECT_EQ(toggle->icon->picture, on ? toggle->spriteOn : toggle->spriteOff) << name;
        // Each switch is flipped once its remembered state has been checked, so the lines below
        // expect the opposite of the table.
        tap(toggle->object());
    }
    EXPECT_TRUE(SoundManager::isMusicOn());
    EXPECT_FALSE(SoundManager::isSoundOn());
    EXPECT_TRUE(VibrationsManager::vibrationsEnabled());
}

TEST_F(Settings, TakeTurnsWithThePopUpAboutTheGame)
{
    open();
    choose("About");
    EXPECT_TRUE(find("InfoPopUp") && !find("SettingsPopUp"));
    choose("InfoPopUp/Holder/CloseButton");
    EXPECT_TRUE(!find("InfoPopUp") && find("SettingsPopUp"));
    choose("SettingsPopUp/Holder/CloseButton");
    // Going to the other pop-up and back must leave nothing counted as open, or the scene would go
    // on holding its queue of flows.
    EXPECT_FALSE(find("SettingsPopUp") || scene()->isPopUpOpen.value());
}

TEST_F(Settings, LeadToSupportStoreAndRestoredPurchases)
{
    open();
    // Empties the list of calls, because the comparison below is exact and must see just those of
    // the two buttons.
    SystemServices::current().takeCalls();
    choose("Support");
    choose("Rate us");
    EXPECT_THAT(SystemServices::current().takeCalls(),
        ElementsAre(
            "open https://social.quarrytide.invalid/quarrytide/", "open " + GameConfig::PackageId().installUrl));
    // Going to the store from here counts as a rating and so lengthens the gap to the next request
    // for one.
    EXPECT_EQ(KeyValue::readInt("rate.liked"), 1);

    choose("Restore Purchases");
    EXPECT_THAT(Store::current().takeCalls(), Contains("restore"));
}

TEST_F(Settings, DeleteTheProgressOnlyAfterAConfirmation)
{
    // An amount that a fresh start doesn't give, so the coins tell whether the old progress is
    // still there.
    enterWorld(R"({"coreData": {"coins": 7777}})");
    choose("HUD/Settings/Button");
    choose("Delete Account");
    choose("Keep it");
    EXPECT_EQ(player().coreData->coins, 7777);

    const auto before = scene();
    choose("Delete Account");
    tap("Delete");
    ASSERT_TRUE(waitForReload(before));
    EXPECT_NE(player().coreData->coins, 7777);
    EXPECT_FALSE(find("SettingsPopUp"));
}

TEST_F(Settings, AChosenLanguageReopensTheWorldAndStays)
{
    open();
    choose("Language");
    screenshot("languages");
    EXPECT_TRUE(find("en/Check") && !find("de/Check"));

    auto before = scene();
    holdBack(WorkKind::Worker); // The list takes longer to read than the world to open.
    doubleTap("de");
    wait(3);
    release(WorkKind::Worker);
    ASSERT_TRUE(waitForReload(before));
    EXPECT_TRUE(shows("Reisen"));

    // The choice has to be stored and not just applied, so the mark is looked for again in a new
    // run before the way back is tried.
    restart();
    open();
    choose("Language");
    EXPECT_TRUE(shows("Sprache") && find("de/Check") && !find("en/Check"));
    before = scene();
    tap("en");
    ASSERT_TRUE(waitForReload(before));
    EXPECT_TRUE(shows("Travel") && !shows("Reisen"));
}

TEST_F(Settings, ShowTheSocialButtonsOnlyWhenTheLogInIsOffered)
{
    open();
    // Neither button may exist as long as the log-in isn't offered, whatever the state of the
    // connection.
    EXPECT_FALSE(find("Log In") || find("Log Out"));
    choose("CloseButton");

    // Switched on while the pop-up is closed, so the buttons are looked for in one that opens
    // afterwards.
    FBLoginManager::switchOnForThisRun();
    // What the log-in will answer with, so it has to be set before the button is tapped.
    SocialNetwork::current().logsIn = {"ada", GameConfig::deviceToken("ada")};
    choose("HUD/Settings/Button");
    choose("SettingsPopUp/Holder/Log In");
    tap("SocialLogIn/Holder/Log In");
    ASSERT_TRUE(waitUntil([&] { return log.has("Log in result=True"); }));
    wait(1);
    screenshot("connected");

    tap("Log Out");
    ASSERT_TRUE(waitUntil([&] { return log.has("Log out result=True"); }));
    // The two buttons stand for the two states, so exactly one of them may be there.
    EXPECT_TRUE(find("Log In") && !find("Log Out"));
}

TEST_F(Settings, APanelOpensOnlyOnceEveryBlockIsLifted)
{
    logIn();
    const auto root = SceneObject::create("Collapsing", scene()->object());
    const auto panel = root->addComponent<SettingsPanel>();
    panel->tween = root->addComponent<UTweenManager>();
    panel->openButton = Place(root, {0, 200, 200, 100}).button("Open");
    panel->openButtonTweenable = panel->openButton->object()->addComponent<UTweenable>();
    const Place part = Place(root, {0, 0, 240, 140}).plate();
    panel->closeButton = part.button("Close");
    panel->hiddenPart = part.parent->addComponent<UTweenable>();
    step();

    // Blocks are counted. Two calls need two lifts, so after the first unBlockPanel() one block is
    // left and the button stays disabled.
    panel->blockPanel();
    panel->blockPanel();
    panel->unBlockPanel();
    EXPECT_FALSE(panel->openButton->isEnabled());
    panel->unBlockPanel();
    tap("Open");
    wait(0.5);
    // Both buttons are locked during the movement, so neither can start the opposite movement half
    // way. By 0.9 seconds it has ended and Close can be tapped.
    EXPECT_FALSE(panel->openButton->isEnabled() || panel->closeButton->isEnabled()) << "It is still moving";
    wait(0.4);
    choose("Close");
    EXPECT_TRUE(panel->openButton->isEnabled());
    // Closed again, the two have changed places: the part is scaled down to 0 and the button that
    // opens it is back at 1.
    EXPECT_EQ(panel->hiddenPart->getScale().x, 0);
    EXPECT_EQ(panel->openButtonTweenable->getScale().x, 1);
}

}

}
