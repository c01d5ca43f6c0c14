#pragma once

#include "board/game/fly_bonus_type.h"
#include "engine/core/object.h"

#include <typeindex>
#include <unordered_map>

namespace quarrytide {

class IFlyBonusController;

// The controllers of one world, each under the interface that was named when it was added. The first one added under an
// interface or a bonus type stays. Asking for one that was never added logs an error and answers none.
//
//     bundle->addController<IEnergyController>(energy);
//     bundle->getController<IEnergyController>()->useEnergy(amount, eventInfo);
class WorldBundle {
public:
    template <class T>
    void addController(std::type_identity_t<Own<T>> controller)
    {
        controllersFeaturesList.try_emplace(typeid(T), controller.shared());
    }
    template <class T>
    Own<T> getController() const
    {
        return std::static_pointer_cast<T>(findController(typeid(T)));
    }

    void addFlyBonusController(Own<IFlyBonusController> controller);
    // None as well when the controller is no T.
    template <class T = IFlyBonusController>
    Own<T> getFlyBonusController(FlyBonusType type) const
    {
        return as<T>(findFlyBonusController(type));
    }
    const std::vector<Own<IFlyBonusController>>& flyBonusControllersList() const { return flyBonusControllers; }

private:
    std::shared_ptr<void> findController(const std::type_info& type) const;
    Own<IFlyBonusController> findFlyBonusController(FlyBonusType type) const;

    std::unordered_map<std::type_index, std::shared_ptr<void>> controllersFeaturesList;
    std::vector<Own<IFlyBonusController>> flyBonusControllers;
};

}
