#pragma once

#include "board/game/board_fwd.h"
#include "board/model/merge_point.h"
#include "engine/core/enum_name.h"
#include "engine/core/task.h"
#include "runtime/app/signal.h"
#include "tutorials/framework/i_tutorial.h"
#include "tutorials/framework/triggers_helper.h"
#include "tutorials/framework/tutorial_base_messages_extension.h"
#include "tutorials/widgets/mask_size.h"

#include <optional>

namespace quarrytide {

class BlockGUI;
class MergeTutorialUtilities;
class TutorialMergeMap;
class TutorialProgress;
struct GameMoveInfo;

// A tutorial's messages are the members of an enumeration. Its storage finds each by the member's name.
template <class E>
concept TutorialEnum = std::is_enum_v<E>;

// One run of a tutorial: numbered steps that restrict the game, point at something and wait for the player. The step
// that was reached is stored, so each step must be able to set itself up from the board as it finds it. A blocking
// tutorial waits for its turn in the scene's queue of flows, and holds the queue while it runs.
//
// Every restriction takes the context that lifts it: stepContext() ends before the next step, and context() with the
// tutorial. While the player is restricted, there must be something that he can do: see DeadEndWatch. A step is a
// coroutine that wraps each of its waits in inStep(). Tutorial_SuperTape is a short example.
//
//     make<Tutorial_SuperTape>(onStart)->runTutorial(); // The current scene keeps it from here on.
class TutorialBase : public ITutorial {
public:
    static constexpr MaskSize defaultMaskSize{20, 20};

    explicit TutorialBase(Own<TutorialProgress> tutorialProgress);
    void made() override;

    const Own<TutorialProgress> tutorialProgress;

    Ref<ISubjectContext> context() const final { return _context; }
    Ref<ISubjectContext> stepContext() const { return _stepContext; }
    bool isFinished() const { return _isFinished; } // True once it has ended or was cancelled.
    int tutorialStep() const { return _tutorialStep; }

    TutorialMergeMap& mergeMap(); // Restricts the board and points at things on it. Throws outside a world.
    TutorialCommon& common() final; // Does the same for the HUD and for pop-ups.
    TutorialDialogs& dialogs() final;

    // ---- Running ----

    void runTutorial();
    void moveToNextStep(); // Stores the next step and performs it. After the last step the tutorial ends.
    void moveToStep(int id); // Stores nothing. An earlier step's id performs the current step again.
    void performStepAgain() final { moveToStep(_tutorialStep); }
    void resetStepContext(); // Lifts the step's restrictions. The step itself goes on.

    // Both end the tutorial as completed.
    void skip() { onEnd(); } // The player wants that, or a step can't be set up.
    void finish() { onEnd(); } // There is nothing left to teach.
    void cancel(); // Counts no completion. The next run begins with the stored step.
    // Cancels a tutorial that leaves the player nothing to do. Its next run could lock him in again, so it has to wait
    // until the game is loaded again.
    virtual void giveUp();

    // ---- Triggers ----

    static TriggersHelper initiateTrigger(); // A trigger that is set until the current scene ends.
    // Drops the trigger's subscriptions. It stays set, so that the next move doesn't arm it again.
    static TriggersHelper onTriggerFired(const TriggersHelper& trigger);
    void secureTriggerClear(const TriggersHelper& trigger); // Clears it when this tutorial is over.

protected:
    virtual bool markOnEnd() const { return true; } // Whether the end counts as a completion.
    virtual void onStart() { } // Runs before the first step that is performed. It may end the tutorial.
    virtual int totalSteps() const = 0;
    // The step leads on by moveToNextStep(), skip(), finish() or cancel(). When it just returns, the tutorial rests in
    // that step. When it throws, the tutorial is skipped, so that the game doesn't stay locked.
    virtual Task<> performStepAction(int step) = 0;
    virtual void onTutorialFinished() { } // Runs after a completion, when all restrictions are lifted.

    struct StepIsOver { }; // Let it pass, where a step catches errors.

    // Awaits a task on behalf of the current step. When that step is over by then, the awaiting coroutine and its
    // callers end silently. When the board has closed meanwhile, the tutorial is cancelled as well.
    template <class T>
    Task<T> inStep(Task<T> wait);

    // Hides the message that shows, and shows this one if the storage has it. With moveToNext, its continue button
    // leads to the next step, and so does the signal.
    template <TutorialEnum E>
    void showNextMessage(E stepAlias, bool moveToNext = true, const std::optional<SignalVoid>& signal = {})
    {
        TutorialBaseMessagesExtension::showNextMessage(*this, enumName(stepAlias), moveToNext, signal);
    }

    // ---- What many tutorials do alike ----

    static bool isDue(const TutorialProgress& progress); // It can start now, and was never finished.
    static bool isPointIgnored(MergePoint point); // It lies under fog. False outside a world.

    MergeGameRunner& gameRunner();
    MergeTutorialUtilities& utilities();
    void appendMessages(); // Brings this tutorial's messages, for the whole run.
    // Nothing can be touched until the tutorial ends, except for the cells that a step activates. The HUD is hidden.
    Ref<BlockGUI> takeOverScene();
    void skipForLackOfMove(); // Logs that, and skips the tutorial.
    void startNextTutorial(); // Lets the next tutorial start without a move of the player.
    // Brings a merge into view and waits for it. A quick player may make it while the camera is still on its way.
    Task<std::optional<MergeMoveResult>> focusAndWaitForMerge(GameMoveInfo move, Vector2 cameraOffset);
    void moveOnIfMerged(const std::optional<MergeMoveResult>& result, const MergeItem* desiredItem); // Else skips.
    // Logs what is wrong. The item counts only for a merge.
    bool isMergeResultValid(
        const std::optional<MergeMoveResult>& result, MoveType desiredType, const MergeItem* desiredItem) const;

private:
    Task<> start();
    Task<> perform(int step);
    void requireStep(int performance);
    void onEnd();
    void release();
    template <class Module>
    Module& ensureModule(Own<Module>& module);

    Own<TutorialDialogs> _dialogs;
    Own<TutorialCommon> _common;
    Own<TutorialMergeMap> _mergeMap;
    const Own<ISubjectContext> _context;
    Own<ISubjectContext> _stepContext;
    const Completion<bool> onTutorialEnd; // False when the tutorial was cancelled.
    bool _isFinished = false;
    int _tutorialStep = 0;
    int performedSteps = 0; // It tells a step's performance from the next one, also of the same step.
};

template <class T>
Task<T> TutorialBase::inStep(Task<T> wait)
{
    const int performance = performedSteps;
    co_await wait;
    requireStep(performance);
    co_return wait.result();
}

}
