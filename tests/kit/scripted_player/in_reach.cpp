/*
 * Lists points and buttons on the current screen for aimless input, using the board's camera and
 * whatever Pointer finds on top at a spot.
 */
#include "kit/scripted_player/in_reach.h"

#include "board/game/merge_game_runner.h"
#include "board/view/pointer_button_click_handler.h"
#include "engine/input/collider.h"
#include "engine/input/pointer.h"
#include "engine/ui/button.h"
#include "kit/board_test.h"
#include "kit/scripted_player/scripted_player.h"
#include "world/iso/isometric.h"
#include "world/iso/merge_user_input.h"

namespace quarrytide {

std::vector<Vector2> InReach::items()
{
    std::vector<Vector2> spots;
    if (!ScriptedPlayer::isOnIsland()) return spots;
    const Camera& camera = *BoardTest::runner().userInput->cam();
    for (const Thing& thing : Glance(BoardTest::runner()).things) {
        const Vector2 point = thing.point();
        // The board's y goes into the third coordinate, with the height left at zero.
        const Vector2 spot = camera.worldToScreen(Isometric::IsoToScreen({point.x, 0, point.y}));
        if (camera.pixelRect().contains(spot)) spots.push_back(spot);
    }
    return spots;
}

std::vector<Vector2> InReach::signs()
{
    std::vector<Vector2> spots;
    if (!ScriptedPlayer::isOnIsland()) return spots;
    for (const auto& sign : SceneTree::componentsInScenes<PointerButtonClickHandler>())
        if (const Vector2 spot = Spot(sign->object()).point;
            Pointer::under(spot) == BoardTest::runner().userInput->object())
            spots.push_back(spot);
    return spots;
}

std::vector<Ref<SceneObject>> InReach::buttons()
{
    std::vector<Ref<SceneObject>> found;
    for (const auto& button : SceneTree::componentsInScenes<Button>()) {
        const auto object = button->object();
        // A button counts when it is itself the topmost object at its spot. This needs no board,
        // so it works off the island too.
        if (Camera::drawing(object->layer()) && Pointer::under(Spot(object).point) == object) found.push_back(object);
    }
    return found;
}

}
