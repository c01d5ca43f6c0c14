/*
 * Sends the camera to a hero's cell once the feature, the player's level and the pop-ups allow it.
 */
#include "world/iso/merge_table_camera_logic.h"

#include "backend/config/game_features.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_cell.h"
#include "shell/scenes/game_scene.h"
#include "world/iso/iso_input.h"
#include "world/iso/isometric.h"
#include "world/iso/merge_user_input.h"

namespace quarrytide {

bool MergeTableCameraLogic::ordersCompleteCameraFocus()
{
    return GameFeatures::ordersCompleteCameraFocus;
}

Task<> MergeTableCameraLogic::focusCameraOnHero(Own<MergeCellContent> content)
{
    if (!ordersCompleteCameraFocus() || gameRunner->currentPlayerLevel() <= 1) co_return;
    const auto cell = gameRunner->getCell(content);
    if (!cell) co_return;

    // The point is copied before the wait, so the camera goes to where the hero stood at the call.
    const Vector2 point = MergePoint(cell->coordinates);
    // The board may close during the wait, so it is checked afterwards.
    if (!co_await GameScene::activeScene()->lockerRoutes->waitForUnblockPlanetList() || !isBoardOpen()) co_return;
    co_await gameRunner->userInput->isoInput->moveCameraToAsync(Isometric::IsoToScreen({point.x, 0, point.y}));
}

}
