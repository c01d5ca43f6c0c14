/*
 * Tests the two ways in which characters talk. Story dialogs take over the screen, type phrase
 * after phrase and go on at a tap; their task answers whether the dialog was played. Floating
 * dialogs hang in a bubble beside an object in the world, go on by themselves and answer through a
 * callback. Most tests write their phrases as JSON, wait for set times and read what the labels
 * show, so the times in them belong to what is tested.
 */
#include "kit/world_test.h"

#include "engine/audio/audio.h"
#include "engine/input/pointer.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "popups/dialogs/dialog_phrase_typer.h"
#include "popups/dialogs/dialog_viewer_scene_extensions.h"
#include "popups/dialogs/floating_dialog_viewer.h"
#include "popups/dialogs/m_dialog_heros_holder.h"
#include "popups/dialogs/main_dialog_viewer.h"
#include "popups/dialogs/ser_dialog.h"
#include "shell/tween/tweenable.h"
#include "world/iso/board_camera.h"
#include "world/iso/iso_transform.h"

#include <regex>

namespace quarrytide {

namespace {

using testing::ElementsAre;

// Takes the phrases as the inside of a JSON array, separated by commas. An empty string gives a
// dialog without phrases.
Own<SerDialog> dialogOf(const std::string& phrases)
{
    return make<SerDialog>(JSONObject(R"({"p": [)" + phrases + "]}").read<SerDialog>());
}

struct StoryDialogs : WorldTest {
    void SetUp() override { enterAt(3, 0); }

    static MainDialogViewer& viewer() { return *world()->dialogViewer(); }
    static Task<bool> play(auto dialog)
    {
        return DialogViewerSceneExtensions::showDialog(world()->dialogViewer(), dialog);
    }
    // Takes out the marks in square brackets that the typer puts into the label: "ab[00]cd" is
    // read as "abcd".
    static std::string typed() { return std::regex_replace(textOf("TextBox/Phrase"), std::regex(R"(\[[^\]]*\])"), ""); }
    static float sizeOf(const MainDialogViewer::Hero& side) { return side.spriteNode->getScale().x; }

    // The start of the typing is awaited first. Otherwise the second wait would succeed at once
    // while the phrase has not begun.
    void waitForWholePhrase()
    {
        ASSERT_TRUE(waitUntil([] { return viewer().textViewer->isTyping(); }));
        ASSERT_TRUE(waitUntil([] { return !viewer().textViewer->isTyping(); }));
        wait(0.5);
    }

    static std::vector<std::string> takeSounds()
    {
        std::vector<std::string> clips;
        for (const PlayedSound& sound : Audio::takePlayed()) clips.push_back(sound.clip);
        return clips;
    }
};

TEST_F(StoryDialogs, AreTypedAndATapHurriesOrMovesOn)
{
    const auto ended =
        play(dialogOf(R"({"t": "abcde|||fghijklmnopqrst"}, {"t": "ABCDEFGHIJKL|||MNOPQRST"}, {"t": "Bye"})"));
    // Nothing is typed during the first two seconds, though the usual panel is already hidden.
    wait(2);
    EXPECT_EQ(typed(), "");
    EXPECT_EQ(world()->uiPanel1->getAlphaWidget(), 0);
    wait(0.7);
    EXPECT_EQ(typed(), "abcde") << "Three pause marks last 0.6 s";

    // Fifteen letters are still missing here, so the tap doesn't move on: three seconds later the
    // same phrase stands there in full.
    tap("ClickEater");
    wait(3);
    EXPECT_EQ(typed(), "abcdefghijklmnopqrst");
    tap("TextBox");
    wait(0.6);
    EXPECT_EQ(typed(), "ABCDEFGHIJKL");
    // With so few letters left, the tap goes to the next phrase instead of completing this one.
    tap("TextBox"); // Only eight letters are missing.
    wait(1);
    EXPECT_EQ(typed(), "Bye");

    tap("TextBox");
    wait(0.5);
    // The task isn't done with the last tap but between half a second and a second after it, and
    // by then the panel is back.
    EXPECT_FALSE(ended.done());
    wait(0.5);
    EXPECT_TRUE(ended.result());
    EXPECT_EQ(world()->uiPanel1->getAlphaWidget(), 1);
    EXPECT_FALSE(find("ClickEater"));
}

TEST_F(StoryDialogs, ShowTheSpeakerAndDimWhoeverListens)
{
    // Drops what was played while the world was entered, so that the lists below start from here.
    takeSounds();
    const auto doctor = MDialogHerosHolder::Instance().getHero("doctor");
    doctor->backgroundTypes.set("hospital", DialogBackgroundType::HalfOfTheScreen);
    forget(play(dialogOf(R"({"t": "One", "h": "doctor", "hp": 1, "hb": "hospital", "ti": 1}, {"t": "Two", "h": "mayor"},
        {"t": "Three", "h": "farmer"}, {"t": "Four", "h": "nobody"})")));
    waitForWholePhrase();
    // The doctor stands on the right because of "hp": 1; phrases without it are spoken from the
    // left. The mayor is there during the first phrase already, smaller because he listens.
    EXPECT_EQ(textOf("RightName") + ' ' + textOf("LeftName"), "Doctor Mayor");
    EXPECT_EQ(sizeOf(viewer().rightHero), 1);
    EXPECT_EQ(sizeOf(viewer().leftHero), 0.8f);
    EXPECT_THAT(takeSounds(), ElementsAre("SoundNewTask", "SoundPhraseChange"));
    const float whileSheSpeaks = viewer().heroBackgroundNode->getPosition().x;

    // The last phrase names a hero that doesn't exist, so the farmer stays on the left and is
    // expected twice.
    for (const char* speaker : {"Mayor", "Farmer", "Farmer"}) {
        tap("TextBox");
        waitForWholePhrase();
        EXPECT_EQ(textOf("LeftName"), speaker);
        EXPECT_EQ(viewer().rightHero.sprite->color.r, 0.8f);
        EXPECT_FALSE(viewer().rightHero.bubble->object()->active());
        EXPECT_GT(viewer().heroBackgroundNode->getPosition().x, whileSheSpeaks);
    }
    EXPECT_EQ(typed(), "Four");
    // The three phrases since the last look brought this sound only once.
    EXPECT_THAT(takeSounds(), ElementsAre("SoundPhraseChange"));
}

TEST_F(StoryDialogs, RunOneAtATimeAndASkippedOneLeavesNoTimerBehind)
{
    const auto skipped = play(dialogOf(R"({"t": "Never read"}, {"t": "Nor this"})"));
    wait(0.5);
    tap("Skip");
    tap("Skip");
    // The skipped dialog is still on its way out, so a new one is refused at once with false, and
    // the log says why.
    EXPECT_FALSE(play(dialogOf("")).result());
    EXPECT_TRUE(log.has("The dialog is running"));
    EXPECT_TRUE(finish(skipped));

    forget(play(dialogOf(R"({"t": "First"}, {"t": "Second"})")));
    // A timer left by the skipped dialog would strike in these seconds and push the new one past
    // its first phrase.
    wait(4);
    EXPECT_EQ(typed(), "First");

    // A dialog can also be asked for by its id. An unknown one is logged and answered with false
    // at once.
    expectError("[DialogViewer] dialog is missing gossip");
    EXPECT_FALSE(play(std::string("gossip")).result());
}

TEST_F(StoryDialogs, PlayBeforeTheirSets)
{
    for (const char* id : {"tutorials-task1", "hero-object-task2-part2", "hero-object-task19", "hero-object-task12"}) {
        const auto ended = play(std::string(id));
        waitForWholePhrase();
        screenshot(id);
        // Exactly one of the two backgrounds must be there, never both or neither.
        EXPECT_NE(bool(find("DialogViewer/FullScreenBackground")), bool(find("DialogViewer/Background")));
        tap("TextBox");
        waitForWholePhrase();
        screenshot(std::string(id) + " reply");
        tap("Skip");
        EXPECT_TRUE(finish(ended));
    }
}

struct StoryDialogsOn : StoryDialogs, testing::WithParamInterface<int> {
    void SetUp() override
    {
        // The size has to be set before the world is entered, so that the layout is built for it.
        Screen::setSize(GetParam(), 1080);
        StoryDialogs::SetUp();
    }
};

TEST_P(StoryDialogsOn, AnyScreenReachAllItsEdges)
{
    forget(play(std::string("hero-object-task3")));
    waitForWholePhrase();
    screenshot(std::to_string(GetParam()));
    const Rect screen = UiScreen::whole();
    for (const char* name : {"FullScreenBackground/Picture", "TopBorder/Beam", "BottomBorder/Beam"}) {
        // Corner 0 is the lower left one and corner 2 the upper right one. The borders only have
        // to span the width; the picture is checked for the height as well, below.
        const auto corners = find<Widget>(name)->worldCorners();
        EXPECT_LE(corners[0].x, screen.x) << name;
        EXPECT_GE(corners[2].x, screen.x + screen.width) << name;
    }
    const auto corners = find<Widget>("FullScreenBackground/Picture")->worldCorners();
    EXPECT_EQ(find<Widget>("FullScreenBackground/Picture")->alpha, 1);
    EXPECT_LE(corners[0].y, screen.y);
    EXPECT_GE(corners[2].y, screen.y + screen.height);
}

INSTANTIATE_TEST_SUITE_P(Screens, StoryDialogsOn, testing::Values(1440, 2520));

struct FloatingDialogs : WorldTest {
    void SetUp() override
    {
        enterAt(3, 0);
        const auto object = SceneObject::create("Speaker", world()->object());
        object->addComponent<Widget>();
        speaker = object->addComponent<IsoTransform>();
        step();
        standAt({0.3f, 0.3f});
    }

    // The viewport runs from 0 to 1 on both axes, so {0.3, 0.3} is left of and below the middle
    // and {3, 3} is far outside the screen.
    void standAt(Vector2 viewport) const
    {
        speaker->object()->setWorldPosition(BoardCamera::current()->viewportToWorld(viewport));
    }
    void say(const std::string& phrases)
    {
        world()->floatingDialogViewer->startDialog(
            dialogOf(phrases), speaker, [this](bool ended) { answers.push_back(ended); });
    }

    Ref<IsoTransform> speaker;
    std::vector<bool> answers;
};

TEST_F(FloatingDialogs, StayATenthOfASecondForEachLetterUnlessTapped)
{
    // The first phrase has ten characters and would stay for 1 s, but is tapped away after 0.6 s.
    // The second shows 30 characters without its asterisk marks and stays for 3 s: it is still
    // there after 2.8 s and gone after 3 s.
    say(R"({"t": "Ten steps."}, {"t": "This one has *1*thirty** letters..."}, {"t": "Bye"})");
    wait(0.6);
    tap("Bubble");
    wait(2.8);
    EXPECT_TRUE(shows("thirty"));
    screenshot("bubble");
    wait(0.2);
    EXPECT_TRUE(shows("Bye"));
    wait(0.6);
    EXPECT_THAT(answers, ElementsAre(true));
    EXPECT_FALSE(find("FloatingDialog"));
}

TEST_F(FloatingDialogs, AreNotEndedByTheFadeOfTheOneBefore)
{
    say(R"({"t": "A dialog that is stopped"})");
    wait(0.5);
    world()->floatingDialogViewer->stopDialogs(1);
    wait(0.5);
    // The new dialog starts halfway through the one-second fade. Its 31 characters last about 3 s,
    // so after 1.5 s the fade is over and the bubble must still be there. The only answer is the
    // false of the stopped dialog.
    say(R"({"t": "A dialog that outlasts the fade"})");
    wait(1.5);
    EXPECT_TRUE(shows("outlasts"));
    EXPECT_THAT(answers, ElementsAre(false));
}

TEST_F(FloatingDialogs, FollowTheirObjectAndEndWithIt)
{
    say(R"({"t": "A dialog that is replaced"})");
    say(R"({"t": "A dialog that loses its speaker"})");
    wait(0.5);
    const auto bubble = find<Widget>("Bubble");
    // The UI counts from the middle of the screen: 0.3 of the viewport is 0.3 - 0.5 = -0.2 of the
    // width and height.
    const Vector2 speakerOnScreen = Vector2{UiScreen::width(), UiScreen::height} * -0.2f;
    EXPECT_GT(bubble->worldCorners()[0].x, speakerOnScreen.x);
    EXPECT_GT(bubble->worldCorners()[0].y, speakerOnScreen.y);

    standAt({3, 3});
    step();
    // The speaker is now far beyond the upper right, so the bubble stops with its corner at that
    // corner of the allowed zone.
    EXPECT_NEAR((bubble->worldCorners()[2] - find<Widget>("AllowedZone")->worldCorners()[2]).length(), 0, 0.1);

    speaker->object()->destroy();
    wait(0.3);
    // The replaced dialog answered false. The one whose speaker was destroyed counts as ended and
    // answers true.
    EXPECT_THAT(answers, ElementsAre(false, true));
}

}

}
