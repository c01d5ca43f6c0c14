/*
 * Opens the language pop-up and picks its list of buttons by the current region, under the same
 * GameRegion values that the layout uses to add the lists.
 */
#include "popups/profile/language_setting_pop_up.h"

#include "backend/config/game_config.h"
#include "data/translations/translation.h"
#include "shell/widgets/state_layout.h"

namespace quarrytide {

void LanguageSettingPopUp::createPopUp(Ref<GameScene> parent)
{
    openPopUp<LanguageSettingPopUp>(parent, [](Ref<LanguageSettingPopUp> popUp) { popUp->init(); });
}

void LanguageSettingPopUp::init()
{
    buttonsLayout->setState(GameRegionConfig::currentRegion);
}

void LanguageSettingPopUp::start()
{
    setTitle(Translation::_("Language"));
}

}
