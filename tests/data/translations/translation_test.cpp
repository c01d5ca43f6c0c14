#include "data/loading/loading_task_runner.h"
#include "data/storage/key_value_reader.h"
#include "data/translations/translation.h"
#include "engine/core/build_info.h"
#include "engine/files/files.h"
#include "engine/files/packaged_text.h"
#include "kit/game_test.h"

namespace quarrytide {
namespace {

struct Translations : GameTest {
    Translation& translation = Translation::Instance();

    Translations()
    {
        translation.setSupportedLanguages({"en", "pt", "es", "zh_CN"});
        translation.setLanguageSynonims({{"ca", "es"}, {"zh", "zh_CN"}});
    }
    ~Translations() override { PackagedText::useFolder(assetsFolder()); }

    static void provide(const std::string& name, const std::string& list)
    {
        const std::string folder = Files::persistentFolder() + "/texts";
        Files::createFolder(folder + "/translations");
        Files::write(folder + "/translations/" + name + ".json", R"({"values":)" + list + "}");
        PackagedText::useFolder(folder);
    }
    void load()
    {
        translation.resetLanguage();
        const auto runner = make<LoadingTaskRunner>("Test", Translation::getLoadingTaskV2());
        const auto loaded = runner->execute();
        waitUntil([&] { return loaded.done(); });
        EXPECT_EQ(runner->onProgressPercents.value(), 100);
    }
};

TEST_F(Translations, MapEachDeviceLanguageToOneThatTheGameSpeaks)
{
    const std::pair<const char*, const char*> cases[] = {
        {"pt_BR", "pt"}, {"ca", "es"}, {"zh", "zh_CN"}, {"zh_CN", "zh_CN"}, {"nl", "en"}};
    for (const auto& [device, game] : cases) {
        Translation::saveLanguage(device);
        translation.resetLanguage();
        EXPECT_EQ(translation.language(), game) << device;
    }
}

TEST_F(Translations, ShowTheKeyWhereThereIsNoPhrase)
{
    provide("keys", R"(["x", "Play", "Shop", "Hello {name}"])");
    provide("es", R"(["y", "Jugar", "", "Hola {name}"])");
    Translation::saveLanguage("es");
    EXPECT_EQ(Translation::_("Play"), "Play");
    load();
    EXPECT_EQ(Translation::_("Play"), "Jugar");
    EXPECT_EQ(Translation::_("Shop"), "Shop");
    EXPECT_EQ(Translation::_("x"), "x");
    EXPECT_EQ(Translation::_("Hello {name}", {{"name", "Ann"}}), "Hola Ann");

    constexpr TranslationKey marked = _("Play");
    static_assert(!std::constructible_from<std::string, TranslationKey>, "Only the translation makes a key a text");
    EXPECT_EQ(Translation::_(marked), "Jugar");
    EXPECT_EQ(marked.untranslated(), "Play");
}

TEST_F(Translations, StayInMemoryWhenTheLanguageChanges)
{
    provide("keys", R"(["", "Play"])");
    provide("es", R"(["", "Jugar"])");
    provide("pt", R"(["", "Jogar"])");
    for (const auto& [language, text] : {std::pair{"es", "Jugar"}, {"pt", "Jogar"}, {"es", "Jugar"}}) {
        Translation::saveLanguage(language);
        load();
        EXPECT_EQ(Translation::_("Play"), text);
        provide("es", "[]"); // nobody looks there again
    }
}

TEST_F(Translations, StandBackwardsForDevelopersWhoLookForTextsWithoutThem)
{
    GameTestReaderBool("translationsDebug").setValue(true);
    translation.init();
    EXPECT_EQ(Translation::_("Café 🏝!"), "!🏝 éfaC");
}

TEST_F(Translations, StayEmptyWhenTheListsDontFit)
{
    provide("keys", R"(["", "Play", "Shop"])");
    provide("es", R"(["", "Jugar"])");
    Translation::saveLanguage("es");
    expectError("differ in length");
    load();
    EXPECT_EQ(Translation::_("Play"), "Play");
}

}
}
