#pragma once

#include "board/controllers/i_experience_controller.h"
#include "engine/core/ordered_map.h"
#include "runtime/app/manager.h"

namespace quarrytide {

class IExperienceTableBuilder;
struct MergePlayer;

// Owns the experience controllers and hands them their stored records. Only the table "main" has one: both worlds share
// the player's level.
class ExperienceManager : public Manager<ExperienceManager> {
public:
    ExperienceManager();
    void init() override;

    int mainExperienceLevel(); // The player's level, as feature gates read it.
    Own<IExperienceController> tryGetExperienceController(const std::string& tableId) const;
    Own<IExperienceController> getOrCreateExperienceController(const std::string& tableId); // Throws unless "main".

private:
    void onPlayerUpdated(const MergePlayer& player);

    const OrderedMap<std::string, Own<IExperienceTableBuilder>> experienceCreators;
    OrderedMap<std::string, Own<IExperienceController>> experienceControllers;
};

}
