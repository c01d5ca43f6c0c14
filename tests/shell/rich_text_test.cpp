/*
 * Checks how text with emoji and several fonts is prepared. Names between colons become symbols,
 * text is cut into whole characters, and fonts that lack a character get others to fall back on.
 * The label tests load the configuration first, because the emoji names and fallback fonts come
 * from there.
 */
#include "data/loading/loading_tasks_extensions.h"
#include "kit/game_test.h"
#include "shell/text/ui_rich_label.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;

EmojiInfo emoji(const std::string& name, const std::string& symbol)
{
    EmojiInfo info;
    info.name = name;
    info.symbol = symbol;
    return info;
}

TEST(Emoji, StandInPlaceOfTheirNames)
{
    const LogLines log;
    const EmojiDatabase database({emoji("b", "🔋"), emoji("c", "👑")});
    // A colon belongs to one name only: in a:b:c: the name b uses up both of its colons, so c has
    // none before it and stays. Capitals and spaces make no name, and nothing is logged for them.
    const std::pair<const char*, const char*> texts[] = {{"a:b:c:", "a🔋c:"}, {"::b::", ":🔋:"},
        {":B: :b b:", ":B: :b b:"}, {"12:b", "12:b"}, {":b::c:", "🔋👑"}, {"", ""}};
    for (const auto& [text, replaced] : texts) EXPECT_EQ(database.replaceEmoji(text), replaced);
    EXPECT_FALSE(log.has("missing"));
    // The unknown x takes the middle colon with it, so b is not replaced either.
    EXPECT_EQ(database.replaceEmoji(":x:b:"), ":x:b:");
    EXPECT_TRUE(log.has("Emoji symbol is missing :x:"));
    EXPECT_THAT(EmojiDatabase::getEmojiPlaceholders(":b: and :x:b:"), ElementsAre("b", "x"));
}

TEST(Emoji, AreOneCharacterEach)
{
    // One, two and four bytes in UTF-8, but one character each.
    EXPECT_THAT(EmojiUtilities::splitIntoCharsSimple("hé🔋"), ElementsAre("h", "é", "🔋"));
    EXPECT_TRUE(EmojiUtilities::containsEmojiOnly("🔋 !", EmojiUtilities::DEFAULT_PUNCTUATION));
    EXPECT_FALSE(EmojiUtilities::containsEmojiOnly("🔋a", EmojiUtilities::DEFAULT_PUNCTUATION));
}

using RichTexts = GameTest;

TEST_F(RichTexts, LoadWithTheGame)
{
    forget(LoadingTasksExtensions::executeTask(
        RichLabelsManager::Instance().getLoadingTask({.fontFallbacks = {{"NoSuchFont", "NorThis"}, {"DejaVuSans"}}})));
    wait(1);
    // None of the fonts in the first set exists; it is logged and skipped, and loading goes on
    // with the next set.
    EXPECT_TRUE(log.has("Font from set not found: NoSuchFont, NorThis"));
    EXPECT_EQ(Font::standard()->fallbacks.size(), 2u);
    EXPECT_EQ(Translation::_("Use :mechanic: to remove obstacles"), "Use 👷 to remove obstacles");

    const auto report = FallbackFontManager::Instance().getFallbackStatistics(Font::standard(), "abЖa\uE000");
    wait(0.2);
    // Four different characters are counted, as the second a adds nothing. The main font lacks two
    // of them; the first fallback has the Cyrillic letter, which leaves one that no font has.
    EXPECT_EQ(report.result().fallbackStatistics[0].text(), "Quicksand-Bold: Missing 2/4");
    EXPECT_EQ(report.result().fallbackStatistics[1].missingGlyphs, 1);
    EXPECT_EQ(report.result().missingGlyphs, "\uE000");
}

TEST_F(RichTexts, TakeTheTintOfTheirFont)
{
    forget(RichLabelsManager::Instance().loadConfigAsync());
    step();
    // Makes fullStyle() public for the test.
    struct Opened : UIRichLabel {
        using UIRichLabel::fullStyle;
    };
    const auto label = SceneObject::create("Label")->addComponent<Opened>();
    label->color = {0.5f, 0.5f, 0.5f, 1};
    label->font = RichLabelFont{{}, {1, 0.5f, 0.5f, 1}};
    // The tint is multiplied in: 0.5 times 1 stays 0.5, and 0.5 times 0.5 gives 0.25.
    EXPECT_EQ(label->fullStyle().color, Color(0.5f, 0.25f, 0.25f, 1));
    label->ignoreFontColor = true;
    EXPECT_EQ(label->fullStyle().color, label->color);

    label->text = "Merge :crown:";
    label->setSize(1000, 100);
    const Vector2 withEmoji = label->printedSize();
    label->text = "Merge 👑";
    // The name must be replaced before the text is measured, or the first label would come out
    // wider.
    EXPECT_EQ(label->printedSize(), withEmoji);
}

}
}
