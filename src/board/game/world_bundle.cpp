/*
 * Looks controllers up for the bundle's templates: ordinary ones by their registered type in a
 * hash map, fly bonus ones by walking a list and comparing the type they report.
 */
#include "board/game/world_bundle.h"

#include "board/game/i_fly_bonus_controller.h"
#include "engine/core/enum_name.h"
#include "engine/core/log.h"

#include <algorithm>

namespace quarrytide {

// The pointer comes back without its type. The cast in getController is right because
// addController stored it as the same T that serves as the key.
std::shared_ptr<void> WorldBundle::findController(const std::type_info& type) const
{
    const auto found = controllersFeaturesList.find(type);
    if (found != controllersFeaturesList.end() && found->second) return found->second;
    logError("Try get not registered controller " + readableName(type));
    return {};
}

void WorldBundle::addFlyBonusController(Own<IFlyBonusController> controller)
{
    const FlyBonusType type = controller->flyBonusControllerType();
    const auto isOfType = [type](const auto& known) { return known->flyBonusControllerType() == type; };
    // A second controller of the same type is dropped without a log entry.
    if (std::ranges::none_of(flyBonusControllers, isOfType)) flyBonusControllers.push_back(std::move(controller));
}

Own<IFlyBonusController> WorldBundle::findFlyBonusController(FlyBonusType type) const
{
    for (const auto& controller : flyBonusControllers)
        if (controller->flyBonusControllerType() == type) return controller;
    logError("Try get not registered fly bonus controller " + enumName(type));
    return {};
}

}
