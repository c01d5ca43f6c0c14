#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class IExperienceController;

// Makes the experience controller of one table.
class IExperienceTableBuilder {
public:
    virtual ~IExperienceTableBuilder() = default;
    virtual Own<IExperienceController> createExperienceTableController(const std::string& tableId) const = 0;
};

}
