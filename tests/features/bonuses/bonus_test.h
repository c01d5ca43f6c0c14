#pragma once

#include "board/model/items_list.h"
#include "board/rules/merge_rules.h"
#include "engine/device/ads.h"
#include "features/work/work_test.h"
#include "kit/reported_events.h"
#include "world/feedback/merge_animations_logic.h"
#include "world/iso/merge_user_input.h"

#include <fmt/format.h>

namespace quarrytide {

// Plays the game with its balloons and bubbles.
class BonusTest : public WorkTest {
public:
    BonusTest() { legend['$'] = {"banknotes-item:0"}; }

    void playAt(int playerLevel, const Grid& grid, int crystals = 1000)
    {
        const PlayerDescription description = fmt::format(R"({{"coreData": {{"crystals": {}}}}})", crystals);
        withBonuses = true;
        level = playerLevel;
        play(grid, description);
        events = ReportedEvents::listen();
    }

    // Puts an item on the free cell nearest to a point, without a move.
    static Cell put(const std::string& key, Cell near = {})
    {
        const auto content = MergeRules::createCellContent(ItemListBuilder::getItemBySerializationId(key));
        const auto cell = runner().mergeMechanics->findNearestFreeCell(near.point(), content->item->size);
        runner().mergeMechanics->putContent(cell, content);
        runner().animationsLogic->createMergeResult(cell, cell->coordinates, true, false);
        return Cell::at(cell->coordinates);
    }

    // The actions that analytics has heard of in events of this name, as in "Appear BuyOutClick".
    std::string actionsOf(const std::string& event) const
    {
        std::vector<std::string> actions;
        for (const std::string& line : events->lines) {
            const size_t start = line.find("action=") + std::string("action=").size();
            if (line.starts_with(event)) actions.push_back(line.substr(start, line.find(' ', start) - start));
        }
        return fmt::format("{}", fmt::join(actions, " "));
    }

    void pressAndWait(const Spot& button)
    {
        tap(button);
        wait(4);
    }

    Own<ReportedEvents> events;
};

}
