/*
 * Answers whether a press can get through to a button or to a cell of the board. For the board the
 * camera is asked first: while it is free the answer is yes, since the player can pan there.
 * Otherwise a point of the world is projected to the screen. It counts only if it lies in the
 * camera's rectangle with the board's input object on top, and if a ray through it meets the
 * target.
 */
#include "tutorials/board/players_reach.h"

#include "board/game/merge_game_runner.h"
#include "board/view/iso_merge_cell.h"
#include "engine/input/collider.h"
#include "engine/input/pointer.h"
#include "world/board_view/table_content_renderer.h"
#include "world/iso/board_camera.h"
#include "world/iso/isometric.h"
#include "world/iso/merge_user_input.h"

#include <algorithm>

namespace quarrytide {

namespace {
// Another item may hide the middle of an item, so a press may have to land beside or above it. In units of the world.
constexpr float sideways[] = {0, 0.4f, -0.4f, 0.8f, -0.8f}, upwards[] = {0, 0.4f, 0.8f, -0.4f, 1.2f};
}

PlayersReach::PlayersReach(MergeGameRunner& game)
    : game(game)
{
}

// The interface lies above the board, and a lesson's mask may, too.
bool PlayersReach::isBareBoard(Vector2 screenPoint) const
{
    const MergeUserInput& input = *game.userInput;
    return input.cam()->pixelRect().contains(screenPoint) && Pointer::under(screenPoint) == input.object();
}

bool PlayersReach::hasButton(const Ref<SceneObject>& target) const
{
    const auto collider = target->componentInChildren<Collider>();
    if (!collider) return false;
    // The object that carries the collider takes the press, and it may be a child of the target.
    const auto button = collider->object();
    if (button->layer() != BoardCamera::boardLayer()) return Pointer::isInReach(button);

    const MergeUserInput& input = *game.userInput;
    if (!input.isCameraBlocked()) return true;
    const Vector2 middle = input.cam()->worldToScreen(button->toWorld(collider->middle()));
    return isBareBoard(middle) && std::ranges::any_of(rayThrough(*input.cam(), middle), [&](const RayHit& hit) {
        return hit.object == button;
    });
}

bool PlayersReach::hasItemOn(MergePoint point) const
{
    const MergeUserInput& input = *game.userInput;
    if (!input.isCameraBlocked()) return true;
    const Vector3 middle = Isometric::IsoToScreen(game.tableRenderer()->getCellIsoPosition(point));
    for (const float right : sideways)
        for (const float up : upwards) {
            // Up to 25 spots are tried, the cell's middle first, and one is enough. The
            // coordinates are compared because the ray may meet a neighbour instead.
            const Vector2 spot = input.cam()->worldToScreen(middle + Vector3{right, up});
            const auto tile = input.getCellFromRay(spot, allLayers);
            if (tile && tile->mergeTableCoordinates() == point && isBareBoard(spot)) return true;
        }
    return false;
}

}
