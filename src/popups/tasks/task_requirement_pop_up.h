#pragma once

#include "engine/audio/audio.h"
#include "shell/scenes/pop_up.h"

namespace quarrytide {

class CurrencyPrizesViewer;
class ITask;
class StateLayout;
class TaskIcon;
class UIRichLabel;
class UTweenable;
class UTweenManager;
class WorldIconStorage;

// The card that presents a new task, or the prize of a finished one. A tap anywhere closes it, after the prize has
// flown to its counters. It has no other way out, so its complete action can't be skipped.
class TaskRequirementPopUp final : public PopUp {
public:
    enum class Mode { GivePrize = 0, Requirement = 1 };

    struct Params {
        Own<ITask> task;
        Mode mode = Mode::GivePrize;
        std::function<void()> completeAction; // It runs once, after the tap and the flight. It may be none.
    };

    static constexpr auto SCENE = "TaskRequirementPopUp";
    static void layOut(Ref<SceneObject> root);

    // Ends as soon as the card begins to close, or when it is lost with its scene.
    static Task<> showPopUp(Params args, Own<WorldIconStorage> worldIconStorage);
    static Task<bool> createPopUp(
        Params args, Own<WorldIconStorage> worldIconStorage, Fill<TaskRequirementPopUp> callback);

    // Set by the layout.
    Ref<UTweenManager> tween;
    Ref<Panel> animationZone; // The panel of the prizes.
    Ref<TaskIcon> requirementTaskIcon, completeTaskIcon;
    Ref<UIRichLabel> description;
    Ref<UTweenable> tapToContinue;
    Ref<CurrencyPrizesViewer> prizesViewer;
    AudioClip soundCompleteTask, soundEmergenceNewTask;
    Ref<StateLayout> layout;

    Params args;

    void init(const WorldIconStorage& worldIconStorage);
    void closeWithAnimation(); // Only the first call counts.
    Task<> showRequirementFly(); // The finished task's icon flies to the HUD's strip.

private:
    void initTapToContinue();
    Task<> showAnimation();

    bool isAnimationStarted = false;
};

}
