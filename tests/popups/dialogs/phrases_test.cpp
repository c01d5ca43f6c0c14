/*
 * Follows a dialogue phrase from its marked-up text to what a label shows. Most tests wrap a
 * string in a phrase, hand it to the parser and compare the coloured text, the letter count or the
 * pauses that come back. The later ones read whole dialogues from JSON, walk through every phrase
 * of the loaded story and let a task name a dialogue that doesn't exist. Tests that need the
 * player's names or the story log in first.
 */
#include "kit/play_test.h"

#include "catalogue/task_lists/single_task_builder.h"
#include "catalogue/tasks/create_object_task_info.h"
#include "engine/draw/text.h"
#include "popups/dialogs/m_dialog_heros_holder.h"
#include "popups/dialogs/m_dialog_phrase_parser.h"
#include "popups/dialogs/ser_all_dialogs.h"
#include "popups/dialogs/ser_dialog_holder.h"

namespace quarrytide {

namespace {

using Phrases = PlayTest;
using Mode = MDialogPhraseParser::Mode;

MDialogPhraseParser parsed(const std::string& text, Mode mode = Mode::LabelCodes)
{
    SerDialogPhrase phrase;
    phrase.text = text;
    return {phrase, mode};
}

std::string printedLetters(const std::string& labelText)
{
    // Lays the text out as a label would, so codes the label obeys vanish and only the letters it
    // prints are joined.
    std::string letters;
    for (const auto& piece : TextLayout::of(labelText, {.overflow = Overflow::Line}, {}).pieces) letters += piece.text;
    return letters;
}

TEST_F(Phrases, AreColouredByTheirStars)
{
    // A digit between stars picks a colour, and two stars in a row go back to the default 884a05.
    // An unknown single mark such as *x* is swallowed and also gives the default, while longer
    // text between stars, as in "2*30 and 5*", stays as written. Marks without letters leave no
    // empty colour run.
    const std::pair<const char*, const char*> cases[] = {
        {"Hello", "[884a05]Hello[-]"},
        {"a **b** c", "[884a05]a [-][884a05]b[-][884a05] c[-]"},
        {"*2*sea**side", "[003d82]sea[-][884a05]side[-]"},
        {"*1*a*3*b*4*c*9*d", "[098200]a[-][820600]b[-][590082]c[-][000000]d[-]"},
        {"*2*a*x*b", "[003d82]a[-][884a05]b[-]"},
        {"2*30 and 5*", "[884a05]2*30 and 5*[-]"},
        {"{name} and {dog}", "[884a05]PLAYER_NAME and DOG_NAME[-]"},
        {"**|", ""},
    };
    for (const auto& [text, shown] : cases) EXPECT_EQ(parsed(text).getFullPhrase(), shown);
    EXPECT_EQ(parsed("*1*a|b", Mode::RichText).getFullPhrase(),
        "<color=#098200>a</color><color=grey>(pause)</color><color=#098200>b</color>");
}

TEST_F(Phrases, CountTheirLettersAndPauses)
{
    // Marks and bars don't count as letters and ü counts as one: "Oh, " has 4 and "süß!" has 4,
    // which makes 8. The three bars after the third letter are reported at 4, not at 3. Asking
    // beyond the end, as with 9, is allowed.
    const auto phrase = parsed("Oh,||| *2*süß**!");
    EXPECT_EQ(phrase.getLength(), 8);
    EXPECT_EQ(phrase.getPause(4), 3);
    EXPECT_EQ(phrase.getPause(3), 0);
    EXPECT_TRUE(phrase.getWaitLetter(3));
    EXPECT_FALSE(phrase.getWaitLetter(4));
    EXPECT_FALSE(phrase.getWaitLetter(9));
    EXPECT_EQ(phrase.getFormattedPhrase(6), "[884a05]Oh, [-][003d82]sü[-]");
}

TEST_F(Phrases, NameThePlayerWhoCanStartNoLabelCode)
{
    logIn();
    player().profile.nickname = player().profile.petName = "";
    EXPECT_EQ(parsed("{name}, {dog}, {name}").getFullPhrase(), "[884a05]Friend, Dog, Friend[-]");

    // The name brings label codes and phrase marks. Its brackets must come out as printed letters,
    // but *1* still colours what follows and the bar is still taken as a pause.
    player().profile.nickname = "[ff0000]A[-]*1*n|n";
    EXPECT_EQ(printedLetters(parsed("{name}").getFullPhrase()), "[ff0000]A[-]nn");
    EXPECT_THAT(parsed("{name}").getFullPhrase(), testing::EndsWith("[098200]nn[-]"));
}

TEST_F(Phrases, AreReadAndWrittenWithShortKeys)
{
    // Two dialogues share the id "a" and the last one wins. Its line break and tab shrink to one
    // space, and the emoji entry with a single string is dropped.
    const auto story = JSONObject(R"({"d": [{"i": "a", "p": [{"t": "old"}]},
        {"i": "a", "p": [{"t": "one\r\n\ttwo", "he": "happy", "hb": "town", "hp": 1}, {"t": "x", "ti": 4, "h": "mayor"}]}],
        "h": [{"i": "mayor", "n": "Mayor", "di": "m", "e": [["happy", "m1"], ["short"]], "bt": [["town", 2]]}]})")
                           .read<SerAllDialogs>();
    // The phrase names no hero, so the position 1 it was given isn't kept. Its emoji and
    // background aren't written back either.
    EXPECT_EQ(story.getDialog("a")->phrases.at(0).heroPosition, 0);
    EXPECT_FALSE(story.getDialog("b"));
    EXPECT_EQ(story.toJSON().ToString(),
        JSONObject(R"({"d": [{"i": "a", "p": [{"t": "one two"}, {"t": "x", "ti": 4, "h": "mayor", "hp": 0}]}],
        "h": [{"i": "mayor", "n": "Mayor", "di": "m", "e": [["happy", "m1"]], "bt": [["town", 2]]}]})")
            .ToString());
}

TEST_F(Phrases, OfTheStoryHaveTheirPicturesAndAreShortEnough)
{
    logIn();
    const SerAllDialogs& story = *SerDialogHolder::dialogs();
    for (const char* ofATutorial : {"tutorials-task1", "tutorials-task7", "tutorials-task8", "tutorials-task11",
             "tutorials-task12", "tutorials-task13", "hero-object-task1"})
        EXPECT_TRUE(story.hasDialog(ofATutorial)) << ofATutorial;
    for (const auto& [id, dialog] : story.dialogs)
        for (const SerDialogPhrase& phrase : dialog->phrases) {
            SCOPED_TRACE(phrase.text);
            const auto hero = MDialogHerosHolder::heroOf(phrase);
            // Stops the test here, because the hero is dereferenced below.
            ASSERT_TRUE(hero);
            EXPECT_TRUE(hero->emojiImages.contains(phrase.heroEmoji.value_or("happy")));
            // Holds both ways: a named background needs a sprite, and without a name there must be
            // none.
            EXPECT_EQ(bool(hero->getBackgroundSpriteForPhrase(phrase)), phrase.heroBackground.has_value());
            EXPECT_LT(parsed(phrase.text).getLength(), 120);
            // A star or brace left in the result is a mark the parser didn't understand.
            EXPECT_THAT(parsed(phrase.text).getFullPhrase(), testing::Not(testing::ContainsRegex("[*{}]")));
        }
}

TEST_F(Phrases, ThatATaskNamesMustExist)
{
    logIn();
    SingleTaskBuilder task(make<CreateObjectTaskInfo>(), {});
    EXPECT_THAT([&] { task.dialog(TaskDialogPlacement::AfterTask, "gossip"); },
        testing::ThrowsMessage<std::logic_error>(testing::StrEq("Dialog is missing gossip in task task..0.0")));
}

}

}
