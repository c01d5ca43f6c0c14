/*
 * Shows one message in place of the game and then ends the run. open registers the scenes it needs
 * itself, loads the first one, and starts a loading task that fetches the translations, waits
 * until they are ready and then runs tell. tell opens the message scene, which layOutMessage
 * fills, and quits once the pop-up has been answered.
 */
#include "app/closing_message.h"

#include "engine/scene/frame_loop.h"
#include "engine/ui/ui_rect.h"
#include "shell/messages/message_pop_up.h"
#include "shell/messages/message_pop_up_layout.h"
#include "shell/scenes/one_camera.h"
#include "shell/startup/loading_modules.h"
#include "shell/startup/loading_scene.h"
#include "world/art/hud/message_art.h"

namespace quarrytide {

namespace {
void layOutMessage(Ref<SceneObject> root)
{
    const MessageDesign design{
        .speaker = HeroType::Mayor,
        .tone = MessageTone::Worried,
        .picture = MessageArt::boat(),
        .title = _("Error"),
        .continueButton = _("OK"),
    };
    design.layOut(root);
}

// Takes both arguments by value, because the coroutine is suspended while the pop-up is open and
// references could dangle by then.
Task<> tell(std::string text, Translation::Values values)
{
    co_await MessagePopUp::ask(
        GameScene::activeScene(), ClosingMessage::SCENE, {.message = Translation::_(text, values)});
    FrameLoop::quit();
}
}

void ClosingMessage::open(const std::string& text, const Translation::Values& values)
{
    UiScreen::limitAspect(9.0f / 16);
    Scenes::add("FirstScene", [](Ref<SceneObject> root) { OneCamera::add(root, true); });
    Scenes::add(LoadingScene::SCENE, &LoadingScene::layOut);
    Scenes::add(SCENE, &layOutMessage);
    Scenes::load("FirstScene");
    LoadingScene::executeLoadingTaskInteractive("ClosingMessage", LoadingScene::Style::Loading,
        LoadingTaskV2::create("ClosingMessage",
            {
                TranslationLoading::getLoadingTask(),
                LoadingTaskV2::waitFor(Translation::loadingRequirement),
                LoadingTaskV2::create("tell", [text, values] { return tell(text, values); }),
            }));
}

}
