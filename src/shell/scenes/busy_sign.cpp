/*
 * Ties a scene's loading overlay to an object's lifetime: shown on construction, hidden on
 * destruction, skipped without an overlay.
 */
#include "shell/scenes/busy_sign.h"

#include "shell/scenes/game_scene.h"
#include "shell/scenes/loading_overlay.h"

namespace quarrytide {

BusySign::BusySign(const Ref<GameScene>& scene)
    : overlay(scene ? scene->loading : nullptr)
{
    if (overlay) overlay->show();
}

BusySign::~BusySign()
{
    // The overlay may have gone with its scene since the constructor.
    if (overlay && !PerRunBase::ending()) overlay->hide();
}

}
