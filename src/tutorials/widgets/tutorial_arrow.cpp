/*
 * Sizes, turns and bounces a pointing arrow, and decides in each late step whether its sprite is
 * drawn. The turning node takes the angle and the moving node the bounce, so neither motion
 * disturbs the other. The visibility check reads the active scene's game runner, and depends on
 * whether the arrow sits in a board cell, a pop-up or elsewhere.
 */
#include "tutorials/widgets/tutorial_arrow.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics_input_handler.h"
#include "board/view/iso_merge_cell.h"
#include "engine/input/collider.h"
#include "engine/ui/sprite.h"
#include "shell/scenes/pop_up.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/table_content_renderer.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

void TutorialArrow::created()
{
    mainNode = object()->getOrAddComponent<UTweenable>();
}

void TutorialArrow::start()
{
    // Comes before bounce, which works out its height from the width that is set here.
    fitSize();
    if (!disableAnimation) bounce();
    setAngle(angle);
}

void TutorialArrow::late()
{
    arrowSprite->setEnabled(canBeFollowed());
}

// Several tutorials may point at once. When one of them takes the board, only its own arrow is left to be seen.
bool TutorialArrow::canBeFollowed() const
{
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    if (!runner || !runner->isOpen()) return true;
    // An arrow on an item depends on its own cell: it shows while the tile's collider takes
    // touches, or if there is no tile.
    if (const auto view = object()->componentInParents<CellContentRenderer>()) {
        const auto tile = view->tableContentRenderer->getIsoMergeCell(view->cellCoordinates);
        return !tile || tile->collider()->isEnabled();
    }
    // Elsewhere, an enforced move on the board hides the arrow unless it belongs to a pop-up.
    return !runner->mechanicsInputHandler->enforcedMove || object()->componentInParents<PopUp>();
}

void TutorialArrow::setSize(int size)
{
    object()->component<Widget>()->setSize(size, size);
}

void TutorialArrow::setDepth(int newDepth)
{
    arrowSprite->depth = newDepth;
}

void TutorialArrow::setAngle(float newAngle)
{
    angle = newAngle;
    // The angle is stored even without a node to turn, and start applies it again.
    if (rotate) rotate->setRotation(angle);
}

void TutorialArrow::fitSize()
{
    if (!rotate) return;
    const auto turned = rotate->object()->component<Widget>();
    // Brings the anchored size up to date before it is read and copied to the moving node.
    turned->updateAnchors();
    move->object()->component<Widget>()->setSize(turned->width, turned->height);
}

void TutorialArrow::bounce()
{
    constexpr float seconds = 0.5f;
    const float rest = move->getPosition().y;
    // With the default amplitude of 0.25, an arrow 100 wide rises by 25 in half a second and sinks
    // back in another half.
    const float height = animateAmplitude * static_cast<float>(move->object()->component<Widget>()->width);
    const auto upAndDown =
        UTweenAction::MoveTo(seconds, {0, rest + height})->then(UTweenAction::MoveTo(seconds, {0, rest}));
    tween->runAction(move, UTweenAction::RepeatForever(upAndDown));
}

}
