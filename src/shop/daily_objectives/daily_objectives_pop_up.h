#pragma once

#include "engine/scene/template.h"
#include "shell/scenes/pop_up.h"

namespace quarrytide {

class BackwardTimer;
class CurrencyPrizesViewer;
class DailyObjectivesLevelProgress;
class DailyObjectivesManager;
class DailyObjectivesRoute;
class DailyObjectivesTaskPiece;
class GGButton;
class ScrollView;
class StateLayout;
class Table;
struct DailyObjectivesTask;
struct TransactionBenefit;

enum class DailyObjectivesPopUpMode { TaskMode = 0, CompletedMode = 1 };

// The day's tasks, the prizes of the five levels and the countdown to the next day. It also pays what a past day owes.
class DailyObjectivesPopUp final : public PopUp {
public:
    static constexpr auto SCENE = "DailyObjectivesPopUp";
    static void layOut(Ref<SceneObject> root);
    static Task<bool> createPopUp(
        Ref<GameScene> parent, Own<DailyObjectivesRoute> connectedRoute, Fill<DailyObjectivesPopUp> callback);

    // Set by the layout.
    Ref<StateLayout> stateLayout;
    Ref<DailyObjectivesLevelProgress> dailyObjectivesLevelProgress;
    Ref<BackwardTimer> timerReset;
    Template dailyObjectivesTaskPiece;
    Ref<GGButton> infoButton;
    Ref<ScrollView> taskScroll;
    Ref<Table> taskItemTable; // It orders the rows by their names.
    Ref<CurrencyPrizesViewer> prizesViewer; // The settlement flies from here.

    void init(Own<DailyObjectivesRoute> route);
    DailyObjectivesManager& manager() const;
    DailyObjectivesPopUpMode getCurrentMode() const;
    Ref<DailyObjectivesTaskPiece> findTaskPiece(const DailyObjectivesTask& task) const;

    void reInitPopUp();
    void repositionItems() const;
    Task<> showLevelReward(int level, TransactionBenefit benefit, bool canReInitPopUp);

    void onPopUpFullyVisible() override;
    bool tryToClose() override; // Not while a reward flies.
    void everyFrame() override;

private:
    void loaded();
    void initTaskList();
    Ref<DailyObjectivesTaskPiece> instantiateDailyObjectives();
    Task<> onTimeUp();
    Task<> forceGetAllRewardFromTask();
    void infoButtonClick();
    bool isClaimedPrizeFlying() const;

    Own<DailyObjectivesRoute> connectedRoute;
    std::vector<Ref<DailyObjectivesTaskPiece>> dailyObjectivesTaskPieceList; // In the order of the day's records.
    bool canClose = true; // False while the settlement is paid.
};

}
