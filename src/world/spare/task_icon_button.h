#pragma once

#include "runtime/app/signal.h"
#include "shell/widgets/gg_button.h"
#include "world/task_icons/task_icon.h"

namespace quarrytide {

// A task's icon whose taps tell which task was meant.
class TaskIconButton : public Component {
public:
    // Set by the layout.
    Ref<TaskIcon> taskIcon;
    Ref<GGButton> button;

    Signal<Own<ITask>> signalOnClick;

    void init(const Own<ITask>& task, const WorldIconStorage& worldIconStorage)
    {
        taskIcon->init(task, worldIconStorage);
        button->signalOnClick.AddListener(this, [this, task] { signalOnClick.Invoke(task); });
    }
};

}
