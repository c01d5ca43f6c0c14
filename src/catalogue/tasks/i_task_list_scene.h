#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class ISceneFlyAnimationViewer;
class TaskIconsListView;
class TopPanel;

// A scene that shows the icons of the active tasks.
class ITaskListScene : public virtual Object {
public:
    virtual Ref<TopPanel> topPanelWidget() const = 0;
    virtual Ref<TaskIconsListView> taskIconsViewWidget() const = 0;
    virtual Ref<ISceneFlyAnimationViewer> flyAnimationViewer() const = 0;
};

}
