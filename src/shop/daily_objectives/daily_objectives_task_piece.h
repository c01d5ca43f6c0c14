/*
 * Declares one row of the list: the widgets that the layout fills in, and the task, record and
 * state that they show at the moment. A row is reused for different tasks, so assignParams() may
 * be called again at any time and replaces the whole set. The state can also change alone through
 * updateState(), without a new task.
 */
#pragma once

#include "engine/core/task.h"
#include "engine/scene/component.h"
#include "shop/daily_objectives/daily_objectives_task_piece_mode.h"

#include <string>

namespace quarrytide {

class CandyButton;
class CandyLabel;
class CurrencyPrizesViewer;
class DailyObjectivesManager;
class DailyObjectivesPopUp;
class MergeItemSpriteViewer;
class Picture;
class ProgressBar;
class Sprite;
class StateLayout;
struct DailyObjectivesTask;
struct DailyObjectivesTaskInfo;
struct TransactionBenefit;

// One task in the list of the daily objectives.
class DailyObjectivesTaskPiece final : public Component {
public:
    static constexpr auto TEMPLATE = "DailyObjectivesTaskPiece";
    static void layOut(Ref<SceneObject> root);

    struct Params {
        // It is compared by address to notice a new task, so the same task should come through the
        // same pointer.
        const DailyObjectivesTask* task = nullptr;
        Own<DailyObjectivesTaskInfo> taskInfo; // The manager's own record.
        DailyObjectivesTaskPieceMode state = DailyObjectivesTaskPieceMode::InProgress; // assignParams() works it out.
        Ref<DailyObjectivesPopUp> popUp;
    };

    // Set by the layout.
    Ref<CandyButton> buttonClaim, buttonSkip;
    Ref<StateLayout> stateLayout;
    // setTaskText() writes taskDescriptionCanClaim in the CanClaim state and taskDescription in
    // the others.
    Ref<CandyLabel> taskDescription, taskDescriptionCanClaim, taskRewardDescription, taskRewardCount, taskProgress;
    Ref<ProgressBar> taskProgressBar;
    Ref<Sprite> rewardIcon, taskBackground;
    Ref<MergeItemSpriteViewer> taskSprite;
    Ref<CurrencyPrizesViewer> prizesViewer;

    // True from the start of onClaimClick() until the flight it awaits has ended.
    bool isPlayingAnimation = false;

    // The pointer is null until assignParams() has run, so this must not be called earlier.
    const DailyObjectivesTask& task() const { return *currentParams.task; }
    DailyObjectivesTaskPieceMode state() const { return currentParams.state; }
    bool isMainTask() const;

    void assignParams(Params newParams);
    void updateState(DailyObjectivesTaskPieceMode state); // It changes the look, and nothing in the record.
    Task<> onClaimClick(); // Flies the reward, which is credited already.

private:
    DailyObjectivesManager& manager() const;
    void setProgressText() const;
    void setTaskPicture() const;
    void setTaskText() const;
    Own<Picture> getTaskRewardIcon(const TransactionBenefit& taskBenefit) const;
    static int getTaskRewardCount(const TransactionBenefit& taskBenefit);

    Params currentParams;
};

}
