#pragma once

#include "features/workers/i_worker_table_builder.h"
#include "features/workers/merge_workers_controller.h"

namespace quarrytide {

// Both tables have the same kind of workers controller.
class WorkerBuilder final : public IWorkerTableBuilder {
public:
    Own<IWorkersController> createWorkerController(const std::string& tableId) const override
    {
        return make<MergeWorkersController>(tableId);
    }
};

}
