#include "kit/scripted_player/careful_hand.h"

#include "board/game/i_draggable_widget.h"
#include "board/game/merge_game_runner.h"
#include "board/view/pointer_button_click_handler.h"
#include "engine/input/collider.h"
#include "engine/input/pointer.h"
#include "kit/board_test.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/iso/merge_user_input.h"

#include <cmath>

namespace quarrytide {

namespace {
constexpr double longFrame = 0.1; // In seconds. No frame of the game counts for more.
constexpr double afterGesture = 0.5; // Longer than a double tap.

// The camera stops at the island's border, so a balloon that is far out may lie beyond the screen.
bool reachesBoard(Vector2 position)
{
    const auto input = BoardTest::runner().userInput;
    return input->cam()->pixelRect().contains(position) && Pointer::under(position) == input->object();
}

// The pointer's button or the flying object that would take a press, if any.
Ref<SceneObject> floatingAt(Vector2 position)
{
    const auto hits = rayThrough(*BoardTest::runner().userInput->cam(), position);
    if (const auto button = PointerButtonClickHandler::topmostOf(hits)) return button->object();
    for (const RayHit& hit : hits)
        if (hit.object->component<IDraggableWidget>()) return hit.object;
    return nullptr;
}

// A hero's bubble may hide the middle of a button, and one balloon another.
std::optional<Vector2> uncoveredSpotOn(const Ref<SceneObject>& object)
{
    const Vector2 middle = Spot(object).point;
    if (!floatingAt(middle)) return middle;
    for (const float up : {0.0f, 25.0f, -25.0f})
        for (const float right : {0.0f, 40.0f, -40.0f, 90.0f, -90.0f})
            if (const Vector2 spot = middle + Vector2{right, up}; floatingAt(spot) == object) return spot;
    return std::nullopt;
}
}

std::optional<Vector2> CarefulHand::spotOn(MergePoint point)
{
    const auto spot = game.findSpotOn(BoardTest::Cell::at(point));
    return spot && reachesBoard(*spot) ? spot : std::nullopt;
}

bool CarefulHand::tap(MergePoint point)
{
    const auto spot = spotOn(point);
    if (spot) tapScreen(*spot);
    return spot.has_value();
}

bool CarefulHand::drag(MergePoint from, MergePoint to)
{
    const auto spot = spotOn(from);
    if (!spot) return false;
    game.press(*spot);
    game.moveTo(*spot + Vector2{0.03f * static_cast<float>(Screen::width()), 0}); // Far enough to be no tap.
    carryTo(to);
    return true;
}

bool CarefulHand::dragOnto(const Ref<SceneObject>& tool, MergePoint to)
{
    const Vector2 spot = Spot(tool).point;
    if (Pointer::under(spot) != tool) return false;
    game.press(spot);
    game.moveTo(Vector2{static_cast<float>(Screen::width()), static_cast<float>(Screen::height())} / 2, 2);
    carryTo(to);
    return true;
}

void CarefulHand::carryTo(MergePoint to)
{
    if (MergeWorldSceneBase::getGameRunnerFromActiveScene()) game.holdOver(BoardTest::Cell::at(to));
    game.letGo();
    ++gestures;
    pause(afterGesture);
}

bool CarefulHand::tapOnBoard(const Ref<SceneObject>& object)
{
    game.reach(object->worldPosition());
    if (!object || !object->active()) return false;
    const auto spot = uncoveredSpotOn(object);
    if (!spot || !reachesBoard(*spot)) return false;
    tapScreen(*spot);
    return true;
}

bool CarefulHand::tapButton(const Ref<SceneObject>& button)
{
    game.readPrice(button);
    if (!button || !button->active()) return false;
    const Vector2 spot = Spot(button).point;
    if (Pointer::under(spot) != button) return false;
    tapScreen(spot);
    return true;
}

void CarefulHand::tapScreen(Vector2 position)
{
    game.tap(position);
    ++gestures;
    pause(afterGesture);
}

void CarefulHand::pause(double seconds)
{
    if (skipsPause && skipsPause()) return;
    game.step(static_cast<int>(std::ceil(seconds / longFrame)), longFrame);
}

}
