/*
 * Drives one run of a tutorial from its start through its numbered steps to a single end.
 * runTutorial() calls start() at once or queues it; start() restores the stored step, and
 * moveToStep() gives each performance a fresh step context before it launches perform(). A
 * coroutine that wakes in inStep() passes through requireStep(), which stops it if its performance
 * is outdated. The run ends in onEnd() or cancel(): both set _isFinished first, lift the
 * restrictions through release() and complete onTutorialEnd, which start() awaits.
 */
#include "tutorials/framework/tutorial_base.h"

#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/model/merge_item.h"
#include "board/rules/merge_move_result.h"
#include "board/rules/merge_rules.h"
#include "data/translations/translation.h"
#include "runtime/subjects/subject_extensions.h"
#include "tutorials/board/merge_tutorial_utilities.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/dead_end_watch.h"
#include "tutorials/framework/tutorial_common.h"
#include "tutorials/framework/tutorial_dialogs.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/iso/merge_user_input.h"

#include <algorithm>

namespace quarrytide {

TutorialBase::TutorialBase(Own<TutorialProgress> tutorialProgress)
    : tutorialProgress(std::move(tutorialProgress))
    , _context(make<ManualSubjectContext>())
{
}

void TutorialBase::made()
{
    // The scene's subscription owns the tutorial, so the run stays alive without its caller
    // keeping a handle.
    if (const auto scene = GameScene::activeScene())
        scene->context->registerSubscription([self = ownOf(*this)] { self->cancel(); });
    // Ending the context from outside cancels the run. The capture is a Ref, because an Own held
    // by the tutorial's own context would be a cycle that keeps both alive.
    _context->registerSubscription([self = Ref(this)] {
        if (const auto tutorial = self.own()) tutorial->cancel();
    });
    _stepContext = SubjectExtensions::createChildContext(_context);
}

// ---- Modules --------------------------------------------------------------------------------------------------------

template <class Module>
Module& TutorialBase::ensureModule(Own<Module>& module)
{
    if (module) return *module;
    const auto fresh = make<Module>();
    // The module is stored only after init() has succeeded. If init() throws, the member stays
    // empty and the next use tries again.
    fresh->init(this);
    return *(module = fresh);
}

TutorialMergeMap& TutorialBase::mergeMap()
{
    return ensureModule(_mergeMap);
}

TutorialCommon& TutorialBase::common()
{
    return ensureModule(_common);
}

TutorialDialogs& TutorialBase::dialogs()
{
    return ensureModule(_dialogs);
}

// ---- Starting -------------------------------------------------------------------------------------------------------

void TutorialBase::runTutorial()
{
    if (!tutorialProgress->isBlockingTutorial) return forget(start());
    // Only the flag is set for the surplus run. cancel() would go through release() and call
    // cancelStart() on the progress that the waiting run depends on.
    if (tutorialProgress->currentStatus == TutorialCurrentStatus::DelayedStart) {
        _isFinished = true; // Another run waits already. Five impatient taps on a counter bring one explanation.
        return;
    }

    const auto boardContext = gameRunner().gameRunnerContext;
    tutorialProgress->currentStatus = TutorialCurrentStatus::DelayedStart;
    GameScene::activeScene()->planInGameRoute("TutorialBase_runTutorial_" + tutorialProgress->tutorialId, boardContext,
        [self = ownOf(*this)] { return self->start(); });
}

Task<> TutorialBase::start()
{
    // A queued run may have been cancelled before its turn came.
    if (_isFinished || !gameRunner().tableRenderer()) co_return;
    if (!tutorialProgress->isStillDue()) co_return cancel();

    // A negative stored value counts as the first step: -1 becomes 0.
    _tutorialStep = std::max(0, TutorialManager::Instance().getCurrentProgression(tutorialProgress->tutorialId));
    tutorialProgress->markAsStarted(_tutorialStep);
    forget(DeadEndWatch::watch(ownOf(*this)));
    // onStart() may end the tutorial. moveToStep() then returns at once, because _isFinished is
    // set.
    onStart();
    moveToStep(_tutorialStep);

    // A scene that goes down cancels its tutorial. Its next flow must not begin in the middle of that.
    if (!co_await onTutorialEnd) co_await nextFrame();
}

// ---- Steps ----------------------------------------------------------------------------------------------------------

void TutorialBase::moveToNextStep()
{
    if (_isFinished) return;
    // The next step is stored before it is performed, so a run that is cancelled during it resumes
    // there. After the last step the stored number equals totalSteps(), and onEnd() puts it back
    // to 0.
    TutorialManager::Instance().markProgression(tutorialProgress->tutorialId, _tutorialStep + 1);
    moveToStep(_tutorialStep + 1);
}

void TutorialBase::moveToStep(int id)
{
    if (_isFinished || !mergeMap().isMergeMapAvailable()) return;
    // The step never goes back. During step 3, moveToStep(1) performs step 3 again.
    _tutorialStep = std::max(_tutorialStep, id);
    if (_tutorialStep >= totalSteps()) return onEnd();

    // The count has to rise before the context is reset. The reset can wake coroutines of the old
    // performance, and they recognise by the new count that they are over.
    ++performedSteps;
    resetStepContext();
    // The subscriptions that ran during the reset may have ended the tutorial.
    if (!_isFinished) forget(perform(_tutorialStep));
}

void TutorialBase::resetStepContext()
{
    _stepContext->unsubscribeAll();
    _stepContext = SubjectExtensions::createChildContext(_context);
}

Task<> TutorialBase::perform(int step)
{
    try {
        co_await performStepAction(step);
    } catch (const StepIsOver&) {
        co_return;
    } catch (...) {
        logException(std::current_exception());
        // With the board still there, the failed step ends the tutorial as skipped. With the board
        // gone, the run is only cancelled, and the stored step remains for the next one.
        if (mergeMap().isMergeMapAvailable())
            skip();
        else
            cancel();
    }
}

void TutorialBase::requireStep(int performance)
{
    // Comparing performances also catches a repeated step. If a wait began at count 3 and
    // performStepAgain() raised it to 4, the old coroutine stops here although _tutorialStep is
    // the same.
    if (_isFinished || performance != performedSteps) throw StepIsOver();
    if (mergeMap().isMergeMapAvailable()) return;
    cancel();
    throw StepIsOver();
}

// ---- Ending ---------------------------------------------------------------------------------------------------------

// The run ends only after the restrictions are lifted, because the scene's next flow begins in that very call.
void TutorialBase::onEnd()
{
    // The exchange lets just the first ending through. It also stops the cancel() that release()
    // sets off through the subscription made in made().
    if (std::exchange(_isFinished, true)) return;
    // A later run begins at the first step again.
    TutorialManager::Instance().markProgression(tutorialProgress->tutorialId, 0);
    if (markOnEnd()) tutorialProgress->markAsFinished();
    release();
    onTutorialEnd.set(true);
    onTutorialFinished();
}

void TutorialBase::cancel()
{
    if (std::exchange(_isFinished, true)) return;
    release();
    // The false value makes start() wait one more frame before it returns to the scene's queue.
    onTutorialEnd.set(false);
}

void TutorialBase::giveUp()
{
    tutorialProgress->putOff();
    cancel();
}

void TutorialBase::release()
{
    tutorialProgress->cancelStart();
    // The step's restrictions are lifted before those of the whole run. _isFinished must be set by
    // now, because ending _context calls cancel() again.
    _stepContext->unsubscribeAll();
    _context->unsubscribeAll();
}

// ---- Triggers -------------------------------------------------------------------------------------------------------

TriggersHelper TutorialBase::initiateTrigger()
{
    TriggersHelper trigger;
    trigger.triggerContext = SubjectExtensions::createChildContext(GameScene::activeScene()->context);
    trigger.setUntilContextEnds();
    return trigger;
}

TriggersHelper TutorialBase::onTriggerFired(const TriggersHelper& trigger)
{
    // clear() has to come first. It drops the old subscriptions and resets the flag, which the
    // next call sets again; the other way round the trigger would end up unset.
    trigger.clear();
    trigger.setUntilContextEnds();
    return trigger;
}

void TutorialBase::secureTriggerClear(const TriggersHelper& trigger)
{
    _context->registerSubscription([trigger] { trigger.clear(); });
}

// ---- What many tutorials do alike -----------------------------------------------------------------------------------

bool TutorialBase::isDue(const TutorialProgress& progress)
{
    return !progress.isFinished() && progress.canStart();
}

bool TutorialBase::isPointIgnored(MergePoint point)
{
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    return runner && runner->mergeRules().isIgnoredPoint(point);
}

MergeGameRunner& TutorialBase::gameRunner()
{
    return *mergeMap().gameRunner();
}

MergeTutorialUtilities& TutorialBase::utilities()
{
    return *mergeMap().utilities;
}

void TutorialBase::appendMessages()
{
    // The run's context is used, so the messages outlast the single steps.
    common().appendMessagesRoot(_context, tutorialProgress->tutorialId);
}

Ref<BlockGUI> TutorialBase::takeOverScene()
{
    gameRunner().userInput->cutOffPress(); // A late drop could push away the items that the tutorial points at.
    mergeMap().blockAllPointers(_context, true);
    mergeMap().blockCameraMovement(_context);
    mergeMap().deactivateAllCells(_context);
    return mergeMap().blockSceneKeepMap(_context, true);
}

void TutorialBase::skipForLackOfMove()
{
    logError(TutorialMergeMap::NO_SUITABLE_MOVE);
    skip();
}

void TutorialBase::startNextTutorial()
{
    if (const auto runner = mergeMap().gameRunner()) runner->refreshTutorials(MergeMoveResult(MoveType::Unknown));
}

Task<std::optional<MergeMoveResult>> TutorialBase::focusAndWaitForMerge(GameMoveInfo move, Vector2 cameraOffset)
{
    const auto merged = mergeMap().waitForMoveEnd(_stepContext, MoveType::CellMerge);
    co_await inStep(mergeMap().focusCameraOnMove(move, cameraOffset));
    co_return co_await inStep(merged);
}

void TutorialBase::moveOnIfMerged(const std::optional<MergeMoveResult>& result, const MergeItem* desiredItem)
{
    // A missing result, another type of move and a wrong item all end the tutorial through skip().
    if (isMergeResultValid(result, MoveType::CellMerge, desiredItem))
        moveToNextStep();
    else
        skip();
}

bool TutorialBase::isMergeResultValid(
    const std::optional<MergeMoveResult>& result, MoveType desiredType, const MergeItem* desiredItem) const
{
    const std::string& id = tutorialProgress->tutorialId;
    if (!result) {
        logWarning("Move type for tutorial " + id + " is null");
        return false;
    }
    if (result->moveType != desiredType) {
        logError("Wrong move type for tutorial " + id);
        return false;
    }
    // For other kinds of move the matching type is enough, and desiredItem isn't read. For a merge
    // it must not be null, since the error text reads its displayName.
    if (desiredType != MoveType::CellMerge) return true;

    // Just the first produced item is compared. If a merge yields A and then B, desiring A
    // succeeds and desiring B fails. An empty list fails too.
    const auto produced = result->newItemsProduced.empty() ? nullptr : contentOf(result->newItemsProduced.front());
    if (produced && produced->item->Equals(desiredItem)) return true;
    logError("Wrong merge result for tutorial " + id + ", item was not " + Translation::_(desiredItem->displayName));
    return false;
}

}
