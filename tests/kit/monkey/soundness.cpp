#include "kit/monkey/soundness.h"

#include "backend/player/api_pending_actions.h"
#include "board/game/merge_game_runner.h"
#include "board/model/merge_table.h"
#include "board/model/player_merge_table.h"
#include "board/tables/i_merge_table_controller.h"
#include "economy/energy/i_energy_controller.h"
#include "economy/orders/i_orders_controller.h"
#include "features/population/i_population_controller.h"
#include "features/workers/i_workers_controller.h"
#include "kit/board_test.h"
#include "kit/scripted_player/glance.h"
#include "kit/table_controllers.h"

#include <fmt/format.h>
#include <set>

namespace quarrytide {

namespace {
using Holdings = std::map<std::string, std::string>;

// What lies under fog or is locked is left out: each start lays it out anew from the map.
std::string openPartOf(const PlayerMergeTable& stored)
{
    const auto controller = tableOf(stored.tableId);
    std::string text;
    for (const auto& [point, cell] : stored.table->cells)
        if (cell->_content && !controller->ignoredPoints().contains(point)
            && cell->_content->blockingLayers != BlockingLayerType::BlockedVisible)
            text += cell->toJSON().ToString();
    return text;
}

Holdings holdingsOf(const PlayerCoreData& core, const MergePlayer& merge)
{
    Holdings holdings{{"coins", std::to_string(core.coins)}, {"crystals", std::to_string(core.crystals)}};
    for (const auto& stored : merge.mergeTables) holdings["board " + stored->tableId] = openPartOf(*stored);
    return holdings;
}

std::string differenceOf(const std::string& held, const std::string& answered)
{
    constexpr size_t context = 80;
    const size_t equal = static_cast<size_t>(std::ranges::mismatch(held, answered).in1 - held.begin());
    const size_t from = equal - std::min(equal, context);
    return fmt::format(
        "the game held {}, the backend {}", held.substr(from, 2 * context), answered.substr(from, 2 * context));
}
}

Soundness::Findings Soundness::ofBoard()
{
    Findings findings;
    std::set<std::string> ids;
    std::map<std::pair<int, int>, std::string> covered;
    for (const auto& [point, cell] : BoardTest::runner().table->cells) {
        if (!cell->_content) continue;
        const Thing thing{cell, cell->_content};
        if (!ids.insert(thing.content->id.toString()).second)
            findings.push_back("the id of " + thing.name() + " twice");
        for (const MergePoint part : thing.footprint())
            if (const auto [other, isFree] = covered.emplace(std::pair(part.x, part.y), thing.name()); !isFree)
                findings.push_back(thing.name() + " lies across " + other->second);
    }
    return findings;
}

Soundness::Findings Soundness::ofAmounts()
{
    const MergeGameRunner& runner = BoardTest::runner();
    std::map<std::string, int> amounts{
        {"coins", PlayTest::player().coreData->coins},
        {"crystals", PlayTest::player().coreData->crystals},
        {"energy", runner.getController<IEnergyController>()->getCurrentEnergyAmount()},
        {"population", runner.getController<IPopulationController>()->currentPopulation().value()},
        {"busy workers", runner.getController<IWorkersController>()->occupiedWorkers().value()},
    };
    for (const MergeItemQuantity& stock : runner.getController<IOrdersController>()->getIngredients())
        amounts[stock.mergeItemSerializationId] = stock.amount;

    Findings findings;
    for (const auto& [name, amount] : amounts)
        if (amount < 0) findings.push_back(fmt::format("{}: {}", name, amount));
    return findings;
}

// Nothing can be said when the game changed its record meanwhile, or when the backend has credited a purchase.
Soundness::Findings Soundness::ofDelivery(PlayTest& game)
{
    const Holdings held = holdingsOf(*game.player().coreData, *game.player().mergeData);
    const size_t purchases = game.player().coreData->transactions.size();
    game.takeActions();
    for (int tries = 0; !game.waitingActions().empty(); ++tries) {
        if (tries == 10) return {"the action " + game.waitingActions().front().type + " is never delivered"};
        game.step(); // An earlier delivery may be on its way.
        game.deliverActions();
    }
    const auto stored = game.backend.player().read<ApiPlayer>();
    if (!game.takeActions().empty() || stored.coreData->transactions.size() != purchases) return {};

    Findings findings;
    Holdings answered = holdingsOf(*stored.coreData, *stored.mergeData);
    for (const auto& [name, value] : held)
        if (answered[name] != value) findings.push_back(name + ": " + differenceOf(value, answered[name]));
    return findings;
}

}
