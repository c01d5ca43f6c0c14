/*
 * Opens the settings and, from their info button, the pop-up about the game, whose closing opens
 * the settings again. The settings hide themselves when the info button is used, so the two don't
 * pile up.
 */
#include "shell/settings/settings_route.h"

#include "shell/messages/info_pop_up.h"
#include "shell/settings/settings_pop_up.h"

namespace quarrytide {

void SettingsRoute::showSettingsPoPup()
{
    SettingsPopUp::createPopUp(GameScene::activeScene(), [](Ref<SettingsPopUp> popUp) {
        popUp->signalInfoButtonClick.AddListener(&showInfoPopUp);
        popUp->signalInfoButtonClick.AddListener(popUp, [popUp] { popUp->hide(); });
    });
}

void SettingsRoute::showInfoPopUp()
{
    InfoPopUp::createPopUp(
        GameScene::activeScene(), [](Ref<InfoPopUp> popUp) { popUp->signalOnClose.AddListener(&showSettingsPoPup); });
}

}
