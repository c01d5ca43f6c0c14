/*
 * Hides itself when created, takes a new depth at each show, and hides again after a tap.
 */
#include "world/spare/skip_panel.h"

#include "engine/ui/panel.h"
#include "shell/scenes/game_scene.h"
#include "shell/widgets/gg_button.h"

namespace quarrytide {

void SkipPanel::created()
{
    hide();
    tapToSkipButton->signalOnClick.AddListener(this, &SkipPanel::onSkipClick);
}

void SkipPanel::onSkipClick()
{
    // Listeners run before the panel is hidden, so a showSkipPanel() call from one of them is
    // undone.
    signalOnSkipClick.Invoke();
    hide();
}

void SkipPanel::showSkipPanel()
{
    skipPanel->object()->setActive(true);
    skipPanel->depth = GameScene::NextDepth();
}

void SkipPanel::hide()
{
    if (object()) object()->setActive(false);
}

}
