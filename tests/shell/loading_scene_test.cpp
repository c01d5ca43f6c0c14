#include "data/translations/translation.h"
#include "engine/ui/panel.h"
#include "kit/game_test.h"
#include "shell/scenes/message_pop_up.h"
#include "shell/startup/loading_bar.h"
#include "shell/startup/loading_overlay.h"
#include "shell/startup/loading_scene.h"
#include "shell/startup/loading_scene_layout.h"
#include "shell/startup/shell_scenes.h"
#include "shell/startup/update_game_route.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;

struct LoadingScreen : GameTest {
    std::vector<std::string> notes;

    LoadingScreen()
    {
        ShellScenes::add();
        Translation::Instance().markAsReady();
    }

    // A loading that goes on until the test lets it end.
    Own<ILoadingTaskV2> task(const std::string& name, Completion<> end)
    {
        return LoadingTaskV2::create(name, [this, name, end](Own<ILoadingTaskContext> context) {
            notes.push_back(name + " begins");
            context->setProgress(0.42f);
            return end.task();
        });
    }
    CallbackVoid ended(const std::string& name)
    {
        return [this, name] { notes.push_back(name + " has ended"); };
    }
};

TEST_F(LoadingScreen, Looks)
{
    const Completion<> end;
    LoadingScene::executeLoadingTaskInteractive("a", LoadingScene::Style::Loading, task("a", end));
    wait(2);
    screenshot("sea");
    NoInternetPopUp::createWithCancel(GameScene::activeScene(), {});
    wait(0.25);
    screenshot("coming");
    wait(2);
    screenshot("pop-up");
}

TEST_F(LoadingScreen, LooksWide)
{
    Screen::setSize(2400, 1080);
    const Completion<> end;
    LoadingScene::executeLoadingTaskInteractive("a", LoadingScene::Style::Loading, task("a", end));
    wait(2);
    screenshot("sea");
}

}
}
