/*
 * Builds a small scene of two buttons over a seascape, and the task that opens it. The layout
 * creates the buttons and hands them to the component; onAwake then hooks up their clicks, so it
 * relies on the layout having set both references. One button opens a pop-up, the other starts a
 * reload of the game.
 */
#include "shell/startup/first_scene.h"

#include "data/translations/translation.h"
#include "engine/ui/panel.h"
#include "shell/messages/in_work_pop_up.h"
#include "shell/scenes/every_scene_loading.h"
#include "shell/scenes/loading_overlay_layout.h"
#include "shell/scenes/one_camera.h"
#include "shell/startup/load_game.h"
#include "shell/startup/loading_scene_layout.h"
#include "shell/tools/sound_manager.h"

namespace quarrytide {

Own<ILoadingTaskV2> FirstScene::getLoadingTask()
{
    // The time is looked at when the task runs, not when it is built, because the steps in between
    // can still change the answer. With an invalid time the task is empty.
    return LoadingTaskV2::createDelayed([]() -> Own<ILoadingTaskV2> {
        if (LoadGame::isTimeInvalid()) return LoadingTaskV2::empty();
        const auto list = make<LoadingTaskListV2>("FirstSceneTask");
        list->addTask(getOpenSceneLoadingTask<FirstScene>(), 99);
        list->addTask(EverySceneLoading::getOnFirstLoadingFinishedTask(), 1);
        return list;
    });
}

void FirstScene::layOut(Ref<SceneObject> root)
{
    OneCamera::add(root);
    root->addComponent<Panel>();
    const auto scene = root->addComponent<FirstScene>();
    const Place screen(root, UiScreen::whole());
    layOutSeascape(screen);

    const Place buttons = Place(screen).bottom(300).middle(980, 130);
    scene->messageButton = buttons.column(0, 2, 40).button(_("Look out"), {.icon = "🔭"});
    scene->logInButton = buttons.column(1, 2, 40).button(_("Set sail again"), {.color = Palette::blue, .icon = "⛵"});
    scene->loading = layOutLoadingOverlay(root);
}

void FirstScene::onAwake()
{
    SoundManager::playBackgroundMusic("MusicMainWorld");
    messageButton->signalOnClick.AddListener(this, [this] { InWorkPopUp::create(this, {}); });
    logInButton->signalOnClick.AddListener(this, [this] {
        logInButton->setEnabled(false); // the scene opens anew
        LoadGame::reloadGame();
    });
}

}
