#pragma once

#include "engine/core/task.h"
#include "engine/scene/component.h"

namespace quarrytide {

class CandyLabel;
class GGButton;
class ITask;
class MergeItemSpriteViewer;
class Place;
class RootSubjectContext;
class Sprite;
class UTweenable;
class UTweenManager;
class WorldIconStorage;

// The picture of a task with its progress. On the HUD, a tap on it opens the task's pop-up.
class TaskIcon : public Component {
public:
    static constexpr auto TEMPLATE = "TaskIcon";
    static void layOut(Ref<SceneObject> root); // The HUD's icon.
    static Ref<TaskIcon> addTo(const Place& square); // An icon for a pop-up. It has no button, so taps pass through.

    // Set by the layout.
    Ref<Sprite> background;
    Ref<MergeItemSpriteViewer> icon;
    Ref<CandyLabel> progressLabel;
    Ref<SceneObject> progressWidget;
    Ref<GGButton> button;
    Ref<RootSubjectContext> context;

    Own<ITask> task;
    Ref<UTweenable> tweenNode;

    void init(Own<ITask> newTask, const WorldIconStorage& worldIconStorage);
    Task<> hide(Ref<UTweenManager> tween); // The icon shrinks away and is destroyed.

private:
    void setProgress(int newCount);
    void onClick();
};

}
