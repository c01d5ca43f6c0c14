/*
 * Draws buttons that add experience through the chosen table's controller or reset it, looking the
 * controller up again on each draw.
 */
#include "devtools/pages/economy/experience_controller_game_test.h"

#include "board/controllers/i_experience_controller.h"
#include "economy/experience/experience_manager.h"
#include "economy/records/currencies.h"
#include "services/analytics/game_economy_type.h"
#include "services/analytics/in_game_event_info.h"

namespace quarrytide {

void ExperienceControllerGameTest::drawWidget()
{
    drawTableAndQuantity({"1", "5", "10", "50", "100"});
    // With no table chosen this is the main table's controller, but TableButton and QuantityButton
    // then keep clicks from reaching it.
    const auto experience = controller(&ExperienceManager::tryGetExperienceController);
    const auto add = [&](int points) {
        // Dereferencing tableId relies on the callers below: their buttons answer true only once a
        // table is chosen.
        experience->addExperience(points, RefererCategory::Unknown, GameEconomyAnalyticsType::Standalone,
            InGameEventInfo::createForTable(*tableId));
    };
    if (QuantityButton("Add experience")) add(amount());
    if (TableButton("Level Up")) add(experience->getLevelInfo().nextLevelExperience);
    if (TableButton("Reset experience")) experience->resetExperience();
    if (TableButton("Reset level")) experience->resetLevel();
}

}
