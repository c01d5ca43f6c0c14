#pragma once

#include "engine/core/ordered_map.h"
#include "engine/core/task.h"
#include "engine/scene/template.h"
#include "world/hud/i_depth_changer.h"

namespace quarrytide {

class DragScroll;
class ISubjectContext;
class ITask;
class ITaskController;
class RootSubjectContext;
class RoutesLocker;
class ScrollView;
class Table;
class TaskIcon;
class UTweenManager;
class WorldIconStorage;

// The strip of the HUD that shows a world's active tasks. A new icon grows in behind the others, and stays in its place
// until its task leaves the list. Without tasks the strip is hidden.
class TaskIconsListView : public Component, public IDepthChanger {
public:
    static constexpr int iconSize = 162; // An icon's width, in the strip's units.

    // The tween runner must stand on an object that stays active.
    static Ref<TaskIconsListView> addTo(const Ref<SceneObject>& hud, const Ref<UTweenManager>& tween);

    // Set by the layout.
    Ref<RootSubjectContext> context;
    Ref<Table> table;
    Ref<ScrollView> scrollView;
    Ref<DragScroll> ground; // It takes the drags and the wheel between the icons while there are more than fit.
    Template taskIconPrefab;
    Ref<UTweenManager> tween;
    std::vector<Ref<SceneObject>> arrows; // They show at the same time.

    void init(const Own<ITaskController>& taskController, Own<WorldIconStorage> newWorldIconStorage);
    Ref<TaskIcon> getWidget(const ITask& task) const; // None for a task without an icon.
    void hideUntilEnd(const Ref<ISubjectContext>& hidingContext); // Even new tasks don't bring the strip back.
    void setTasksViewScrollEnable(bool value);

    int currentDepth() const override;
    void setDepth(int newDepth) override;
    void everyFrame() override { refreshTable(); }

private:
    using TaskList = std::vector<Own<ITask>>;

    void planRenderTasks(const TaskList& tasks);
    void renderTasks();
    Task<> removeIcon(Ref<TaskIcon> icon);
    void addIcon(const Own<ITask>& task);
    void refreshActive();
    void refreshTable();
    void showArrows(bool show);

    Own<WorldIconStorage> worldIconStorage;
    Own<RoutesLocker> panelLocker; // The queue of the strip's own render passes.
    OrderedMap<std::string, Ref<TaskIcon>> visibleItems; // By task id.
    TaskList newTasks; // The latest list, which the next pass shows.
    bool isVisible = false; // There are tasks to show.
    int hidingContexts = 0;
};

}
