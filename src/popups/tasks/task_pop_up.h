#pragma once

#include "engine/scene/template.h"
#include "shell/scenes/pop_up.h"

namespace quarrytide {

class GGButton;
class Grid;
class ITask;
class ScrollView;
class StateLayout;
class Table;
class TaskIcon;
class UIRichLabel;
class WorldIconStorage;
struct MergeItem;

// Explains a task: what it asks for, the merges that lead there, and its prize. It closes when the task is complete.
class TaskPopUp : public PopUp {
public:
    enum class Mode { None = 0, WithChains = 1 }; // Without a chain it shows the task's note.

    struct Params {
        Own<ITask> task;
        std::vector<const MergeItem*> chainItems; // The last one is the task's goal.
    };

    static constexpr auto SCENE = "TaskPopUp";
    static constexpr size_t MIN_SCROLL_QUANTITY = 4;
    static void layOut(Ref<SceneObject> root);
    static Task<bool> createPopUp(
        Ref<GameScene> parent, Params args, Own<WorldIconStorage> worldIconStorage, Fill<TaskPopUp> callback);

    // Set by the layout.
    Ref<Grid> rewards;
    Template rewardItem, oneSourceBlock;
    Ref<Panel> rewardPanel, scrollPanel;
    Ref<TaskIcon> taskIcon;
    Ref<Table> chainGrid;
    Ref<ScrollView> scrollView;
    Ref<GGButton> findButton;
    Ref<UIRichLabel> description, taskNote;
    Ref<SceneObject> notePage;
    Ref<StateLayout> layout;
    Ref<RootSubjectContext> context;

    Params args;
    SignalVoid signalOnFindButtonClick;

    void init(const WorldIconStorage& worldIconStorage);
    void start() override;

private:
    void initRewards(const WorldIconStorage& worldIconStorage);
    void initChain();
    void centreTexts() const;
    void checkTaskProgress(int progress);
};

}
