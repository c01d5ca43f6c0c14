#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class IWorkersController;

// Makes the workers controller of a table.
class IWorkerTableBuilder {
public:
    virtual ~IWorkerTableBuilder() = default;
    virtual Own<IWorkersController> createWorkerController(const std::string& tableId) const = 0;
};

}
