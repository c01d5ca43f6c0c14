/*
 * Builds one list of language buttons for each region and adds it to the StateLayout under that
 * region, so both lists exist and the state picks the one to show. Each button carries its
 * language, a name from the table and a check mark.
 */
#include "backend/config/game_config.h"
#include "popups/profile/language_setting_pop_up.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/settings/one_language_button.h"
#include "shell/widgets/state_layout.h"

namespace quarrytide {

namespace {
using Language = OneLanguageButton::Language;

// By language. Each stands in its own words, so that players find theirs whatever the game speaks now.
constexpr const char* languageNames[] = {"English", "Русский", "Deutsch", "Español", "Português", "Italiano",
    "Français", "日本語", "简体中文", "Українська"};

void layOutLanguage(const Place& place, Language language)
{
    // The enum value is the index into languageNames, so the table must follow the enum's order
    // and have a name for each language listed.
    const auto button =
        place.button(languageNames[static_cast<size_t>(language)], {.color = Palette::blue, .size = 40});
    button->object()->setName(enumName(language));
    button->mustBeSeen = true; // Whoever can't read the new language hardly finds his way back.

    const auto choice = button->object()->addComponent<OneLanguageButton>();
    choice->languageToSet = language;
    choice->checkMark = Place::within(button->background).inset(8, 0).right(88).picture(StockArt::check());
    choice->checkMark->object()->setName("Check");
    choice->checkMark->object()->move(Vector2(choice->checkMark->object()->localPosition()) + Vector2{0, 7});
    // The layout doesn't know which language is in use, so each button starts without its mark.
    choice->hideChechMark();
}

// The list sleeps until its region's state shows it.
Ref<SceneObject> layOutLanguages(const Place& place, const std::vector<Language>& languages)
{
    // Two languages share a row, and an odd one gets a row to itself. Ten languages make (10 + 1)
    // / 2 = 5 rows and a height of 5 * 122 - 14 = 596, which is five buttons of 108 with four gaps
    // of 14.
    const int count = static_cast<int>(languages.size()), rows = (count + 1) / 2;
    const auto list = place.middle(place.area.width, static_cast<float>(rows) * 122 - 14).widget<Widget>("Languages");
    for (int i = 0; i < count; ++i)
        layOutLanguage(Place::within(list).row(i / 2, rows, 14).column(i % 2, 2), languages[static_cast<size_t>(i)]);
    list->object()->setActive(false);
    return list->object();
}
}

void LanguageSettingPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1000, 780}, _("Language"));
    const auto looks = root->addComponent<LanguageSettingPopUp>()->buttonsLayout = root->addComponent<StateLayout>();
    looks->add(GameRegion::Worldwide, {layOutLanguages(frame.inside, enumValues<Language>())});
    looks->add(GameRegion::China, {layOutLanguages(frame.inside, {Language::zh_CN, Language::en})});
}

}
