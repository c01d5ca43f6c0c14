/*
 * Checks the game's languages: which one the system's setting leads to, how the pop-up switches
 * them, whether each letter has a glyph and each phrase of the story fits, and whether a Russian
 * player meets English. The Russian tests take Latin text for English: they gather it in one set
 * while a scripted player acts, and expect that set to be empty at the end. The languages are
 * written out here, so a new one has to be added by hand.
 */
#include "data/translations/translation.h"
#include "engine/core/text.h"
#include "engine/device/device_info.h"
#include "engine/draw/font.h"
#include "engine/files/packaged_text.h"
#include "engine/ui/button.h"
#include "kit/board_test.h"
#include "kit/phrase_book.h"
#include "kit/saved_game.h"
#include "kit/screen_flaws.h"
#include "kit/scripted_player/scripted_player.h"
#include "popups/dialogs/dialog_phrase_typer.h"
#include "popups/dialogs/dialog_viewer_scene_extensions.h"
#include "popups/dialogs/main_dialog_viewer.h"
#include "popups/dialogs/ser_dialog.h"
#include "shell/widgets/candy_label.h"
#include "world/composition/merge_world_scene_base.h"

#include <algorithm>
#include <set>

namespace quarrytide {

namespace {

using testing::IsEmpty;

// Used for the glyphs and the story. The test of the pop-up has a list of its own, without zh_TW
// and ko.
constexpr const char* allLanguages[] = {"en", "ru", "de", "fr", "es", "pt", "it", "ja", "zh_CN", "zh_TW", "ko", "uk"};

struct Languages : BoardTest {
    void noteEnglish()
    {
        for (const std::string& text : latinTexts()) english.insert(text);
    }

    std::set<std::string> english;
};

TEST_F(Languages, TheGameStartsInThatOfTheSystem)
{
    // A region without a translation of its own is dropped, as in de_AT. Catalan leads to Spanish,
    // plain zh to zh_CN, and Dutch, which the game doesn't have, to English.
    const std::pair<const char*, const char*> cases[] = {{"de_AT", "de"}, {"pt_BR", "pt"}, {"ca", "es"},
        {"zh", "zh_CN"}, {"zh_TW", "zh_TW"}, {"ko_KR", "ko"}, {"nl", "en"}};
    for (const auto& [system, spoken] : cases) {
        restart();
        DeviceInfo::current().language = system;
        launch();
        ASSERT_TRUE(waitUntil([] { return !findAll("Accept").empty(); })) << system;
        wait(1);
        EXPECT_EQ(textOf("Accept"), PhraseBook::of(spoken).translate("Accept")) << system;
    }
}

TEST_F(Languages, EachButtonOfThePopUpReopensTheWorldInItsOwn)
{
    enterWorld();
    const std::pair<std::string, const char*> titles[] = {{"ru", "Язык"}, {"de", "Sprache"}, {"es", "Idioma"},
        {"it", "Lingua"}, {"pt", "Idioma"}, {"fr", "Langue"}, {"ja", "言語"}, {"zh_CN", "语言"}, {"uk", "Мова"},
        {"en", "Language"}};
    const auto openPopUp = [this] {
        for (const char* button : {"HUD/Settings/Button", "Language"}) {
            tap(button);
            wait(1.2);
        }
    };
    openPopUp();
    for (const auto& [language, title] : titles) {
        // Has to turn empty before the test goes on; otherwise the old scene could be taken for
        // the reopened one.
        const auto before = scene();
        tap(language);
        ASSERT_TRUE(waitUntil([&] { return !before; }) && waitForScene()) << language;
        openPopUp();
        // The title alone isn't enough, as Spanish and Portuguese share "Idioma"; the check mark
        // tells which of them is chosen.
        EXPECT_TRUE(shows(title) && find(language + "/Check")) << language;
        EXPECT_THAT(screenFlaws(), IsEmpty()) << language;
    }
}

TEST_F(Languages, EveryLetterHasAGlyph)
{
    for (const char* language : allLanguages) {
        const auto phrases = PhraseBook::packagedList(language);
        // A list that is empty or nearly so would pass the check of the letters without testing
        // anything.
        EXPECT_GT(phrases.size(), 1) << language;
        std::set<char32_t> letters;
        for (const std::string& phrase : phrases)
            for (const char32_t letter : characters(phrase)) letters.insert(letter);
        std::erase_if(letters, [](char32_t letter) {
            return letter == '\n' || Font::standard()->fontFor(letter).has(letter) || Emoji::glyph(letter);
        });
        // Only letters without a glyph are left by now. Comparing them as text makes a failure
        // print them.
        EXPECT_EQ(utf8(std::u32string(letters.begin(), letters.end())), "") << language;
    }
}

// A dialog types its phrases letter by letter, so the check of the screenshots doesn't recognise them.
TEST_F(Languages, EveryPhraseOfTheStoryFitsIntoTheDialog)
{
    enterWorld();
    const auto viewer = as<MergeWorldSceneBase>(scene())->dialogViewer();
    // A short first phrase opens the viewer, so that the label's full size can be read before a
    // long one shrinks it.
    const auto greeting = make<SerDialog>(JSONObject(R"({"p": [{"t": "Hi"}]})").read<SerDialog>());
    forget(DialogViewerSceneExtensions::showDialog(viewer, greeting));
    wait(3);
    const auto label = viewer->textViewer->typeTo->uilabel();
    const float fullSize = label->style.size;

    std::vector<std::string> story;
    const JSONArray dialogs = JSONObject(*PackagedText::read("dialogs")).getArray("d");
    for (const SerDialog& dialog : JSONArray::read<SerDialog>(dialogs))
        for (const SerDialogPhrase& phrase : dialog.phrases) story.push_back(phrase.text);
    ASSERT_FALSE(story.empty());

    const auto keys = PhraseBook::packagedList("keys");
    for (const char* language : allLanguages) {
        const auto phrases = PhraseBook::packagedList(language);
        for (const std::string& key : story) {
            SerDialogPhrase phrase;
            // The packaged lists share one order: the key at index 4 of "keys" has its translation
            // at index 4 of each language.
            phrase.text = phrases.at(static_cast<size_t>(std::ranges::find(keys, key) - keys.begin()));
            phrase.isTranslated = true;
            viewer->textViewer->typePhrase(phrase, {});
            // A long phrase may shrink to three quarters of the full size: from 40 down to 30, but
            // not to 29.
            EXPECT_GE(label->style.size, fullSize * 0.75f) << phrase.text;
        }
    }
}

TEST_F(Languages, ANewRussianPlayerReadsNoEnglish)
{
    Translation::saveLanguage("ru");
    withTasks = withTutorials = true;
    play();
    ScriptedPlayer player(*this);
    player.afterDeed = [this](const std::string&) { noteEnglish(); };
    player.beforeHint = [this] { noteEnglish(); };
    player.playUntil([] { return ScriptedPlayer::isOpen("Fog-Zone-3"); }, 1);
    EXPECT_THAT(english, IsEmpty());
}

TEST_F(Languages, NothingBehindTheHudIsEnglishInRussian)
{
    Translation::saveLanguage("ru");
    SavedGame::enter(*this, "late");
    ScriptedPlayer player(*this);
    player.afterDeed = [this](const std::string&) { noteEnglish(); };
    player.clearTheView();

    int popUps = 0;
    for (const auto& button : find("HUD")->componentsInChildren<Button>()) {
        // The list was made before the first tap, so a button may be gone by its turn, and one
        // that can't be tapped is passed over. The count of pop-ups below keeps the test from
        // passing when too many are skipped.
        if (!button || !player.hand.tapButton(button->object())) continue;
        wait(1.5);
        noteEnglish();
        if (PopUpManners::topmost()) ++popUps;
        player.clearTheView();
    }
    EXPECT_GE(popUps, 8);
    EXPECT_THAT(english, IsEmpty());
}

}

}
