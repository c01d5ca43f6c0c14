/*
 * Reads from the scene what the player is being asked to do and carries out that one gesture.
 * read() tries the prompts to continue first, then arrows at buttons, and turns to the board only
 * when no arrow yields a button. The hint holds a button or board cells rather than screen points,
 * so follow() works out the point afresh and answers false when something else would take the
 * press.
 */
#include "kit/screen_hint.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/view/iso_merge_cell.h"
#include "board/view/pointer_button_click_handler.h"
#include "data/translations/translation.h"
#include "engine/input/collider.h"
#include "engine/input/pointer.h"
#include "engine/ui/sprite.h"
#include "kit/board_test.h"
#include "popups/dialogs/main_dialog_viewer.h"
#include "shell/widgets/candy_button.h"
#include "tutorials/widgets/iso_tutorial_pointer_hand.h"
#include "tutorials/widgets/tutorial_arrow.h"
#include "tutorials/widgets/tutorial_girl.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/iso/board_camera.h"
#include "world/iso/isometric.h"
#include "world/iso/merge_user_input.h"
#include "world/pointers/item_pointer.h"

namespace quarrytide {

namespace {
using Kind = ScreenHint::Kind;

// ---- Reading --------------------------------------------------------------------------------------------------------

template <class T>
std::vector<Ref<T>> shown()
{
    // The order of the components is kept, and buttonPointedAt() relies on it when it searches
    // from the back.
    auto all = SceneTree::componentsInScenes<T>();
    std::erase_if(all, [](const Ref<T>& component) { return !component->activeAndEnabled(); });
    return all;
}

// The board lies in the x-z plane, so z becomes the cell's y. screenPointOf() goes the opposite
// way.
MergePoint cellUnder(Vector3 isoPoint)
{
    return MergePoint(Vector2{isoPoint.x, isoPoint.z});
}

// An arrow hangs on a button, on something that holds one, or on a part of an item's pointer.
Ref<SceneObject> buttonAt(const Ref<SceneObject>& target)
{
    // A pointer decides alone: if it has no click handler, the answer is null and no collider is
    // tried instead.
    if (const auto pointer = target->componentInParents<ItemPointer>())
        return pointer->buttonClickHandler ? pointer->buttonClickHandler->object() : nullptr;
    const auto collider = target->componentInChildren<Collider>();
    return collider ? collider->object() : nullptr;
}

// Later scenes, such as pop-ups, lie above. Of the arrows along a list, some may be scrolled out of sight.
Ref<SceneObject> buttonPointedAt(const std::vector<Ref<TutorialArrow>>& arrows)
{
    Ref<SceneObject> topmost;
    for (const auto& arrow : arrows | std::views::reverse) {
        const auto button = arrow->lastContentRenderer ? nullptr : buttonAt(arrow->object()->parent());
        if (!button) continue;
        if (Pointer::under(Spot(button).point) == button) return button;
        // Something covers this button's middle. The first such button is kept as a fallback, so
        // that the hint is still read and follow() finds out whether it can be tapped.
        if (!topmost) topmost = button;
    }
    return topmost;
}

// Null if the item shows no ItemPointer with an active button. follow() then taps the item itself.
Ref<SceneObject> pointerButtonOf(const CellContentRenderer& view)
{
    const auto pointer = as<ItemPointer>(view.activePointer());
    const auto button = pointer ? buttonAt(pointer->object()) : nullptr;
    return button && button->active() ? button : nullptr;
}

std::optional<ScreenHint> hintOnBoard(const std::vector<Ref<TutorialArrow>>& arrows)
{
    for (const auto& hand : shown<IsoTutorialPointerHand>())
        return ScreenHint{Kind::Hand, {}, cellUnder(hand->lastFrom), cellUnder(hand->lastTo)};
    for (const auto& arrow : arrows)
        if (const auto view = arrow->lastContentRenderer)
            return ScreenHint{Kind::ArrowAtItem, pointerButtonOf(*view),
                BoardTest::runner().mergeMechanics->getBasePoint(view->cellCoordinates)}; // It may be any of its cells.
    return std::nullopt;
}

// ---- Following ------------------------------------------------------------------------------------------------------

MergeUserInput& inputOfBoard()
{
    return *BoardTest::runner().userInput;
}

bool isOnScreen(Vector2 spot)
{
    return Rect{0, 0, static_cast<float>(Screen::width()), static_cast<float>(Screen::height())}.contains(spot);
}

bool isOnBareBoard(Vector2 spot)
{
    return isOnScreen(spot) && Pointer::under(spot) == inputOfBoard().object();
}

Vector2 screenPointOf(MergePoint cell, Vector2 shift = {})
{
    const Vector2 point = cell;
    return inputOfBoard().cam()->worldToScreen(Isometric::IsoToScreen({point.x, 0, point.y}) + Vector3(shift));
}

// The hand leaves the camera alone while a tutorial holds it.
std::optional<Vector2> spotOfItem(BoardTest& game, MergePoint cell)
{
    if (!inputOfBoard().isCameraBlocked()) {
        const auto spot = game.findSpotOn(BoardTest::Cell::at(cell));
        return spot && isOnBareBoard(*spot) ? spot : std::nullopt;
    }
    for (const float right : {0.0f, 0.4f, -0.4f, 0.8f, -0.8f}) // An item in front may hide the middle.
        for (const float up : {0.0f, 0.4f, 0.8f, -0.4f, 1.2f}) {
            const Vector2 spot = screenPointOf(cell, {right, up});
            // A neighbour that hides the spot answers with its own coordinates, so the spot is
            // passed over. A press there would take the wrong item.
            const auto tile = inputOfBoard().getCellFromRay(spot, allLayers);
            if (tile && tile->mergeTableCoordinates() == cell && isOnBareBoard(spot)) return spot;
        }
    return std::nullopt;
}

bool tapIfReachable(BoardTest& game, const Ref<SceneObject>& button)
{
    const bool isOnBoard = button->layer() == BoardCamera::boardLayer();
    if (isOnBoard && !inputOfBoard().isCameraBlocked() && !isOnBareBoard(Spot(button).point))
        game.reach(button->worldPosition());
    game.readPrice(button);
    // The button may have vanished during the calls above. Its position is read only after them,
    // because reach() may have moved the view.
    if (!button) return false;
    const Vector2 spot = Spot(button).point;
    // A press on a board button has to arrive at the board's input object, so that is what must
    // lie under the spot. Any other button must be on top itself.
    if (isOnBoard ? !isOnBareBoard(spot) : Pointer::under(spot) != button) return false;
    game.tap(spot);
    return true;
}
}

std::vector<Ref<TutorialArrow>> ScreenHint::arrowsInSight()
{
    auto arrows = shown<TutorialArrow>();
    std::erase_if(arrows, [](const auto& arrow) { return !arrow->arrowSprite->isEnabled(); });
    return arrows;
}

std::optional<ScreenHint> ScreenHint::read()
{
    if (GameTest::shows(Translation::_("Tap to continue"))) return ScreenHint{Kind::TapToContinue};
    for (const auto& viewer : shown<MainDialogViewer>())
        if (viewer->isRunning()) return ScreenHint{Kind::Dialog};
    // A message without a continue button is no hint in itself, and the search goes on to the
    // arrows.
    for (const auto& message : shown<TutorialGirl>())
        if (message->continueButton) return ScreenHint{Kind::ContinueButton, message->continueButton->object()};

    const auto arrows = arrowsInSight();
    const auto button = buttonPointedAt(arrows);
    return button ? ScreenHint{Kind::ArrowAtButton, button} : hintOnBoard(arrows);
}

bool ScreenHint::follow(BoardTest& game) const
{
    if (kind == Kind::TapToContinue || kind == Kind::Dialog) {
        game.tap(Vector2{static_cast<float>(Screen::width()), static_cast<float>(Screen::height())} / 2);
        return true;
    }
    // This comes before the board gestures: an ArrowAtItem whose pointer shows a button taps that
    // button, not the item.
    if (button) return tapIfReachable(game, button);

    const auto spot = spotOfItem(game, from);
    if (!spot) return false;
    // The end of the drag is projected only now, after the search for the start may have moved the
    // camera, so both points fit the same view.
    if (kind == Kind::Hand)
        game.drag(*spot, screenPointOf(to));
    else
        game.tap(*spot);
    return true;
}

}
