/*
 * Ties a live task to a CreateObjectTaskInfo: the constructor accepts no other definition, which
 * is what the unchecked cast in info() relies on.
 */
#pragma once

#include "catalogue/tasks/create_object_task_info.h"
#include "catalogue/tasks/i_task.h"

namespace quarrytide {

class CreateObjectTask final : public ITask {
public:
    explicit CreateObjectTask(Own<CreateObjectTaskInfo> definition)
        : ITask(std::move(definition))
    {
    }
    const CreateObjectTaskInfo& info() const { return static_cast<const CreateObjectTaskInfo&>(*taskInfo); }

    ItemRef iconItem() const override;
    std::vector<const MergeItem*> getHintItems() const override;
};

}
