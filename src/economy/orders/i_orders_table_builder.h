#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class IElectorsController;
class IOrderRecipes;
class IOrdersController;
class IOrdersManagerApi;

// Makes the orders controller of a table.
class IOrdersTableBuilder {
public:
    virtual ~IOrdersTableBuilder() = default;

    // Names the manager through which the controllers save. This comes before the first controller is made.
    virtual void init(const Ref<IOrdersManagerApi>& managerApi) = 0;
    virtual Own<IOrdersController> createOrdersController(const std::string& tableId,
        const Own<IOrderRecipes>& orderRecipes, const Ref<IElectorsController>& electorsController) const = 0;
};

}
