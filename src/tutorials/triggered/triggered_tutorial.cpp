/*
 * Supplies the moves shared by tutorials that lead through a HUD button: finding the world,
 * freezing the board, lifting one widget above a mask, waiting for a tap, and pointing with arrows
 * and messages. Effects hang on a context: those given stepContext() go with the step, those given
 * context() last as long as the tutorial, so the choice decides when a restriction is lifted. A
 * button that must not do its usual work is passed to takeOver first and to nextTap afterwards.
 */
#include "tutorials/triggered/triggered_tutorial.h"

#include "board/controllers/i_energy_controller.h"
#include "board/game/merge_game_runner.h"
#include "engine/core/waits.h"
#include "engine/ui/panel.h"
#include "engine/ui/widget.h"
#include "shell/widgets/gg_button.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_common.h"
#include "tutorials/framework/tutorial_progress.h"
#include "tutorials/messages/tutorial_messages_storage.h"
#include "tutorials/widgets/block_gui.h"
#include "tutorials/widgets/mask_overlay.h"
#include "world/composition/choose_level_scene.h"
#include "world/hud/top_panel.h"

#include <utility>

namespace quarrytide {

TriggeredTutorial::TriggeredTutorial(Own<TutorialProgress> progress, Ref<MergeWorldSceneBase> scene)
    : TutorialBase(std::move(progress))
    , scene(scene)
{
}

Ref<MergeWorldSceneBase> TriggeredTutorial::activeWorld()
{
    return as<MergeWorldSceneBase>(GameScene::activeScene());
}

Ref<MergeWorldSceneBase> TriggeredTutorial::activeMainWorld()
{
    // The cast is narrower than in activeWorld: a merge world that isn't a ChooseLevelScene gives
    // none here.
    return as<ChooseLevelScene>(GameScene::activeScene());
}

bool TriggeredTutorial::isEnergyStillShort()
{
    const auto world = activeWorld();
    return world && world->manager->getController<IEnergyController>()->isStillShort();
}

void TriggeredTutorial::runForLackOfEnergy()
{
    // The condition is set before the run is requested, so that it is already there when the
    // tutorial's turn comes.
    tutorialProgress->startsOnlyIf(&isEnergyStillShort);
    runTutorial();
}

void TriggeredTutorial::skipForLackOfScene()
{
    logException("Scene was null. Skipping tutorial " + tutorialProgress->tutorialId);
    skip();
}

void TriggeredTutorial::freezeBoard()
{
    // Both use the tutorial's context, so a reset of the step doesn't free the board.
    mergeMap().deactivateAllCells(context());
    mergeMap().blockCameraMovement(context());
}

// ---- The HUD --------------------------------------------------------------------------------------------------------

Task<> TriggeredTutorial::waitUntilPopUpsAreGone()
{
    while (scene->isPopUpOpen.value()) co_await inStep(nextFrame());
}

// Each pop-up that hides puts the lifted widgets back. Under the mask, this one would be out of the player's reach.
Task<> TriggeredTutorial::singleOut(Ref<SceneObject> widget)
{
    // The block goes up before the wait, and the widget is exempted from it only after the pop-ups
    // have gone.
    const auto blocker = mergeMap().blockSceneKeepMap(stepContext(), false);
    co_await waitUntilPopUpsAreGone();
    blocker->ignoreLayer(widget);
    // Nothing else here lifts the widget, so even the first lift comes from this subscription
    // reporting the current state. The widget may be gone when a later pop-up closes, hence the
    // check on each call.
    scene->isPopUpOpen.subscribe(stepContext(), [this, widget](bool isOpen) {
        if (!isOpen && widget && mergeMap().isMergeMapAvailable()) liftWithItsButton(widget);
    });
}

void TriggeredTutorial::liftWithItsButton(const Ref<SceneObject>& widget)
{
    common().moveWidgetToTop(stepContext(), widget);
    TopPanel::setWidgetButton(widget, true);
}

Ref<MaskOverlay> TriggeredTutorial::dimScreen()
{
    const auto mask = common().appendUIMask(stepContext());
    mask->mode = MaskingMode::SolidMask;
    return mask;
}

void TriggeredTutorial::dimBehindTopPanel(bool takesTaps)
{
    constexpr int belowLiftedWidgets = -100;
    const auto mask = common().appendUIMask(stepContext(), scene->topPanel->object(), !takesTaps);
    mask->mode = MaskingMode::SolidMask;
    mask->setDepth(belowLiftedWidgets);
    setOverlayDepth(GameScene::TopMostDepth());
}

// ---- Buttons, arrows and messages -----------------------------------------------------------------------------------

void TriggeredTutorial::takeOver(Context context, const Ref<GGButton>& button)
{
    // The exchange leaves an empty signal behind. At the end the held one replaces the whole
    // signal, so listeners added in the meantime are dropped with it.
    lifetime(context).registerSubscription([button, held = std::exchange(button->signalOnClick, {})] {
        if (button) button->signalOnClick = held;
    });
}

Task<> TriggeredTutorial::nextTap(Context context, const Ref<GGButton>& button)
{
    const Completion<> tapped;
    button->signalOnClick.AddListener(context, [tapped] { tapped.set(); });
    // The end of the context completes the task too; otherwise a waiter would hang when no tap
    // comes. This is a plain function, not a coroutine, so the listeners are in place as soon as
    // it is called.
    lifetime(context).registerSubscription([tapped] { tapped.set(); });
    return tapped.task();
}

Ref<TutorialArrow> TriggeredTutorial::appendArrow(Context context, Ref<SceneObject> target, const ArrowPose& pose)
{
    return common().appendUIArrowToTarget(context, target, Vector3(pose.offset), pose.angle, pose.size);
}

void TriggeredTutorial::anchorMessage(const Ref<SceneObject>& target, EdgeOffsets offsets)
{
    const auto storage = common().messagesStorage();
    const auto message = storage ? storage->getCurrentStepWidget() : nullptr;
    // Only a message that is already showing can be anchored, so call this after showNextMessage.
    // Without one it does nothing.
    if (!message) return;
    // The second argument picks the target's edge: 0 is left or bottom, 1 is right or top. The
    // offset is added to that edge.
    message->anchors.left.set(target, 0, offsets.left);
    message->anchors.bottom.set(target, 0, offsets.bottom);
    message->anchors.right.set(target, 1, offsets.right);
    message->anchors.top.set(target, 1, offsets.top);
    message->updateAnchors();
}

void TriggeredTutorial::setOverlayDepth(int depth)
{
    common().getOverlayRoot(context())->depth = depth;
}

}
