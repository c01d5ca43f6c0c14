/*
 * Looks for contradictions in the running game and answers them as lines of text. The checks of
 * the board, the amounts and the counters read a single moment. The other two turn the game's
 * state into maps from a name to a text and compare them across a delivery to the backend or a
 * restart. They act on the game, so what the caller knew of its state before may no longer hold
 * afterwards. Bubbles are recognised on both the live board and the record's copy, and kept out of
 * the comparisons of items.
 */
#include "kit/monkey/soundness.h"

#include "backend/player/api_pending_actions.h"
#include "board/controllers/i_energy_controller.h"
#include "board/controllers/i_orders_controller.h"
#include "board/controllers/i_population_controller.h"
#include "board/controllers/i_workers_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/model/merge_table.h"
#include "board/model/player_merge_table.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "economy/energy/energy_quantity_auto_update.h"
#include "economy/rewards/coins_manager.h"
#include "economy/rewards/coins_quantity_auto_update.h"
#include "economy/rewards/crystals_manager.h"
#include "economy/rewards/crystals_quantity_auto_update.h"
#include "kit/board_test.h"
#include "kit/scripted_player/glance.h"
#include "kit/table_controllers.h"
#include "world/composition/merge_world_scene_base.h"

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <map>
#include <set>
#include <unordered_set>

namespace quarrytide {

namespace {
using Holdings = std::map<std::string, std::string>;

// What lies under fog or is locked is left out: each start lays it out anew from the map.
std::vector<Own<MergeCell>> openCellsOf(const MergeTable& table, const std::string& tableId)
{
    const auto controller = tableOf(tableId);
    std::vector<Own<MergeCell>> cells;
    for (const auto& [point, cell] : table.cells)
        if (cell->_content && !controller->ignoredPoints().contains(point)
            && cell->_content->blockingLayers != BlockingLayerType::BlockedVisible)
            cells.push_back(cell);
    return cells;
}

// A bubble is an offer and no possession. It comes and bursts without a save of its own, so its cell is left out.
std::unordered_set<MergePoint> bubblesOn(const MergeTable& table)
{
    std::unordered_set<MergePoint> points;
    for (const auto& [point, cell] : table.cells)
        if (cell->_content && MergeRules::isBubbleContent(cell->_content)) points.insert(point);
    return points;
}

// The set sorts the names and drops repeated ones, so neither the order of the cells nor a second
// item of the same name changes the text.
std::string itemsOf(const MergeTable& table, const std::string& tableId, const std::unordered_set<MergePoint>& leftOut)
{
    std::set<std::string> names;
    for (const auto& cell : openCellsOf(table, tableId))
        if (!leftOut.contains(cell->coordinates)) names.insert(Thing{cell, cell->_content}.name());
    return fmt::format("{}", fmt::join(names, ", "));
}

// Describes every stored board twice: as the JSON of its open cells, where any changed detail
// shows, and as a list of item names without bubbles. The JSON is strung together in the order of
// the table's cells, so two boards agree only if they also list their cells alike.
Holdings holdingsOf(const PlayerCoreData& core, const MergePlayer& merge)
{
    Holdings holdings{{"coins", std::to_string(core.coins)}, {"crystals", std::to_string(core.crystals)}};
    for (const auto& stored : merge.mergeTables) {
        std::string& board = holdings["board " + stored->tableId];
        for (const auto& cell : openCellsOf(*stored->table, stored->tableId)) board += cell->toJSON().ToString();
        holdings["items on " + stored->tableId] = itemsOf(*stored->table, stored->tableId, bubblesOn(*stored->table));
    }
    return holdings;
}

// The record holds a copy of the open board. What the player sees is the board itself.
std::unordered_set<MergePoint> bubblesOfGame()
{
    const std::string tableId = BoardTest::runner().currentTableId();
    std::unordered_set<MergePoint> bubbles = bubblesOn(*BoardTest::runner().table);
    // A cell is left out if either board has a bubble there, since one may already have burst on
    // the live board and still be in the copy. merge() leaves behind points that are in both.
    bubbles.merge(bubblesOn(*MergeEntitiesExtensions::getTable(*PlayTest::player().mergeData, tableId)->table));
    return bubbles;
}

Holdings holdingsOfGame()
{
    Holdings holdings = holdingsOf(*PlayTest::player().coreData, *PlayTest::player().mergeData);
    const std::string tableId = BoardTest::runner().currentTableId();
    // Replaces the entry made from the record's copy with one from the live board. The JSON entry
    // of the same board still comes from the record.
    holdings["items on " + tableId] = itemsOf(*BoardTest::runner().table, tableId, bubblesOfGame());
    return holdings;
}

// What a player would miss first.
constexpr const char* bubble = "a bubble";

// Here the key is the place, such as "at (3, 4)", so an item that has moved shows up as two
// differences, one where it was and one where it is.
Holdings sightOfGame()
{
    Holdings sight{{"coins", std::to_string(PlayTest::player().coreData->coins)},
        {"crystals", std::to_string(PlayTest::player().coreData->crystals)}};
    const auto at = [&sight](MergePoint point) -> std::string& {
        return sight[fmt::format("at ({}, {})", point.x, point.y)];
    };
    for (const Thing& thing : Glance(BoardTest::runner()).things) at(thing.point()) = thing.item().serializeId();
    // Has to come after the items, as it overwrites what they wrote. A cell with a bubble in the
    // copy alone gets the mark too.
    for (const MergePoint point : bubblesOfGame()) at(point) = bubble;
    return sight;
}

// Cuts out the part of two long texts where they first differ. If that is at character 200, both
// excerpts run from 120 to 279; at character 30 they start at 0, because min() keeps the unsigned
// subtraction from wrapping around. The search ends with the shorter text, so the start lies
// within both and substr() doesn't throw.
std::string differenceOf(const std::string& held, const std::string& answered)
{
    constexpr size_t context = 80;
    const size_t equal = static_cast<size_t>(std::ranges::mismatch(held, answered).in1 - held.begin());
    const size_t from = equal - std::min(equal, context);
    return fmt::format(
        "the game held {}, the backend {}", held.substr(from, 2 * context), answered.substr(from, 2 * context));
}
}

// Unlike the comparisons, this goes through the whole live board, with fogged and locked cells and
// bubbles.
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
        // emplace() doesn't overwrite, so a cell keeps the name of the first item found there. If
        // a later item also covers (4, 5), its line names that first one. Two items that share
        // several cells give a line for each of them.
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
    // Zero is fine: spent coins or an empty stock are no finding.
    for (const auto& [name, amount] : amounts)
        if (amount < 0) findings.push_back(fmt::format("{}: {}", name, amount));
    return findings;
}

Soundness::Findings Soundness::ofCounters()
{
    const auto world = as<MergeWorldSceneBase>(GameScene::activeScene());
    // No findings can also mean that nothing could be judged: there is no world scene, or the list
    // of planned flows is blocked.
    if (!world || world->lockerRoutes->isBlockedPlanedList()) return {};
    const std::tuple<const char*, Ref<ConsumableAutoUpdate>, int> counters[] = {
        {"coins", world->coinsQuantityAutoUpdate, CoinsManager::Instance().coinsQuantity.value()},
        {"crystals", world->crystalsQuantityAuto, CrystalsManager::Instance().crystalsQuantity.value()},
        {"energy", world->energyQuantityAutoUpdate,
            world->manager->getController<IEnergyController>()->energyAmount().value()},
    };
    Findings findings;
    for (const auto& [name, counter, amount] : counters)
        if (counter->displayedCount != amount)
            findings.push_back(fmt::format("the HUD tells {} {}, not {}", counter->displayedCount, name, amount));
    return findings;
}

// The order matters: the holdings are noted first, then the actions behind them are taken and
// delivered, and the backend's record is read last.
std::optional<Soundness::Findings> Soundness::ofDelivery(PlayTest& game)
{
    const Holdings held = holdingsOfGame();
    const size_t purchases = game.player().coreData->transactions.size();
    game.takeActions();
    for (int tries = 0; !game.waitingActions().empty(); ++tries) {
        // Ten rounds of a frame and a delivery are allowed. If an action still waits after the
        // tenth, the first in the queue is named.
        if (tries == 10) return Findings{"the action " + game.waitingActions().front().type + " is never delivered"};
        game.step(); // An earlier delivery may be on its way.
        game.deliverActions();
    }
    const auto stored = game.backend.player().read<ApiPlayer>();
    // If there are new actions by now, the game has moved on since its holdings were noted, and
    // another number of transactions means a purchase came between. Either way a difference would
    // prove nothing, so the answer is none instead of an empty list.
    if (!game.takeActions().empty() || stored.coreData->transactions.size() != purchases) return std::nullopt;

    Findings findings;
    Holdings answered = holdingsOf(*stored.coreData, *stored.mergeData);
    // What the game held sets the names to compare. A board that the backend lacks reads as an
    // empty text, while one that it has in addition is passed over.
    for (const auto& [name, value] : held)
        if (answered[name] != value) findings.push_back(name + ": " + differenceOf(value, answered[name]));
    return findings;
}

Soundness::Findings Soundness::ofRestart(PlayTest& game)
{
    // Has to be a copy in plain text, since the restart replaces the board and the player it was
    // read from.
    Holdings before = sightOfGame();
    game.restart();
    game.launch();
    if (!game.waitForScene()) return {"the game doesn't start again"};
    Holdings after = sightOfGame();

    Findings findings;
    // Together with the try_emplace() in the next loop this gives both maps the same keys. An item
    // that was at (2, 3) and is gone reads as "nothing" afterwards, and one that has newly
    // appeared reads as "nothing" before.
    for (const auto& [what, value] : before) after.try_emplace(what, "nothing");
    for (const auto& [what, value] : after) {
        const std::string& was = before.try_emplace(what, "nothing").first->second;
        // A bubble on either side excuses the cell, whatever took its place or was there before.
        if (was != value && was != bubble && value != bubble)
            findings.push_back(fmt::format("{}: {}, and {} after a restart", what, was, value));
    }
    return findings;
}

}
