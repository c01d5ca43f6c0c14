/*
 * Shows a card for a new task or for a completed one whose prize is given. The creator stores the
 * arguments and runs init, which sets the mode's look and sound and makes a tap on the overlay
 * lead to the closing steps. Those run in order: the prize flies if the mode gives one, the
 * caller's action runs, and the card hides. One entry point reports the card's own result, and the
 * other ends as soon as the card begins to close or is over.
 */
#include "popups/tasks/task_requirement_pop_up.h"

#include "catalogue/tasks/i_task.h"
#include "catalogue/tasks/i_task_list_scene.h"
#include "data/translations/translation.h"
#include "economy/rewards/currency_prizes_viewer.h"
#include "engine/scene/scene_tree.h"
#include "shell/scenes/pop_up_background.h"
#include "shell/text/ui_rich_label.h"
#include "shell/widgets/black_overlay.h"
#include "shell/widgets/state_layout.h"
#include "world/composition/world_icon_storage.h"
#include "world/feedback/i_scene_fly_animation_viewer.h"
#include "world/hud/top_panel.h"
#include "world/task_icons/task_icon.h"
#include "world/task_icons/task_icons_list_view.h"

namespace quarrytide {

namespace {
// This covers a card that ends without its close signal, so that whoever waits for the closing is
// not left hanging.
Task<> setWhenCardEnds(Task<bool> card, Completion<> closing)
{
    co_await card;
    closing.set();
}
}

// Two paths set the same completion, the close signal and the end of the card's task, and the
// first to come ends the wait. The card's task is let go and runs on by itself.
Task<> TaskRequirementPopUp::showPopUp(Params args, Own<WorldIconStorage> worldIconStorage)
{
    const Completion<> closing;
    const auto listen = [closing](Ref<TaskRequirementPopUp> card) {
        card->signalOnClose.AddListener(card, [closing] { closing.set(); });
    };
    forget(setWhenCardEnds(createPopUp(args, worldIconStorage, listen), closing));
    return closing.task();
}

Task<bool> TaskRequirementPopUp::createPopUp(
    Params args, Own<WorldIconStorage> worldIconStorage, Fill<TaskRequirementPopUp> callback)
{
    return show<TaskRequirementPopUp>(GameScene::activeScene(), [=](Ref<TaskRequirementPopUp> card) {
        // The arguments must be stored before init, which takes the task and the mode from them.
        card->args = args;
        card->init(*worldIconStorage);
        if (callback) callback(card);
    });
}

void TaskRequirementPopUp::init(const WorldIconStorage& worldIconStorage)
{
    // The overlay's usual hiding is turned off, since it would skip the prize's flight and the
    // caller's action. The listener on the next line closes the card in its place.
    hideOnBlackOverlayClick = false;
    blackOverlay->signalOnClick.AddListener(this, &TaskRequirementPopUp::closeWithAnimation);
    animationZone->depth = myDepth + 1;
    prizesViewer->init(args.task->taskInfo->prizes, worldIconStorage);
    layout->setState(args.mode);
    const bool isNew = args.mode == Mode::Requirement;
    // The sound is chosen by the mode, as is the icon below: one of the two icons is set up, and
    // the other is left alone.
    popUpBackground->soundOnOpen = isNew ? soundEmergenceNewTask : soundCompleteTask;
    (isNew ? requirementTaskIcon : completeTaskIcon)->init(args.task, worldIconStorage);
    completeTaskIcon->progressWidget->setActive(false); // Its tick says it all, and the count would be red.
    description->text = Translation::_(args.task->taskInfo->taskCondition.description);
    initTapToContinue();
}

void TaskRequirementPopUp::initTapToContinue()
{
    using Step = UTweenAction;
    // One beat lasts 0.6 seconds, 0.3 down to 0.8 and 0.3 back to full.
    const auto pulse = Step::RepeatForever(Step::FadeToWidget(0.3f, 0.8f)->then(Step::FadeToWidget(0.3f, 1)));
    // The hint starts invisible, waits a second and fades in for 0.3, so the pulse begins after
    // 1.3 seconds. The endless pulse has to come last in the sequence.
    tapToContinue->setAlphaWidget(0);
    tween->runAction(tapToContinue, Step::DelayTime(1)->then(Step::FadeToWidget(0.3f, 1))->then(pulse));
}

void TaskRequirementPopUp::closeWithAnimation()
{
    // The flag is raised by the first tap, so further taps during the flight do not start the
    // steps, and the caller's action, again.
    if (!std::exchange(isAnimationStarted, true)) forget(showAnimation());
}

Task<> TaskRequirementPopUp::showAnimation()
{
    // The wait keeps the card up until the flight is over, so the action and the hiding come after
    // it.
    if (args.mode == Mode::GivePrize)
        co_await prizesViewer->showFlyAnimation(PrizeAnimationStyle::Apply, DestinationPositions::Default, 200);
    if (args.completeAction) guarded(args.completeAction); // Even after a failure the card must close.
    // The card may have gone during the flight or through the action, and then there is nothing to
    // hide.
    if (exists()) hideInitiated();
}

// Without a task list scene, its icon strip or a fly viewer, the task returned is already
// finished, so a caller that waits goes straight on.
Task<> TaskRequirementPopUp::showRequirementFly()
{
    const auto scene = as<ITaskListScene>(GameScene::activeScene());
    if (!scene || !scene->taskIconsViewWidget() || !scene->flyAnimationViewer()) return finishedTask();
    const auto strip = scene->taskIconsViewWidget()->object(), icon = completeTaskIcon->object();
    // A scene without a top panel skips the raising, and the icon flies all the same.
    if (const auto topPanel = scene->topPanelWidget()) {
        topPanel->requestOnTop(strip);
        topPanel->requestOnTop(icon);
    }
    // The icon shrinks to the size used in the strip: with a strip size of 90 and a background 180
    // wide, the scale ends at 0.5. The cast avoids a whole-number division.
    const float endScale = static_cast<float>(TaskIconsListView::iconSize) / completeTaskIcon->background->rect().width;
    return scene->flyAnimationViewer()->flyItems({icon}, strip->worldPosition(), {.endScale = endScale});
}

}
