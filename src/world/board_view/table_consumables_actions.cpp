/*
 * Credits what the player collects from the board and then flies it from the item to its counter.
 * collectConsumables() picks the receiving controller or manager by type, collectIngredient()
 * serves the items for orders, and showFlyDestination() starts a flight to the place that
 * getCorrectPrizeDestinations() finds. Without a starting position the flight is left out, but the
 * credit stands. subtractConsumables() takes coins away and shows no flight.
 */
#include "world/board_view/table_consumables_actions.h"

#include "board/controllers/i_energy_controller.h"
#include "board/controllers/i_experience_controller.h"
#include "board/controllers/i_orders_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/rules/merge_rules.h"
#include "board/tables/merge_tables_manager.h"
#include "board/view/i_scene_prize_destinations.h"
#include "economy/records/transaction_benefit.h"
#include "economy/rewards/coins_manager.h"
#include "economy/rewards/crystals_manager.h"
#include "engine/core/enum_name.h"
#include "engine/core/log.h"
#include "services/analytics/analytics_manager.h"
#include "services/analytics/new_analytics_manager.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/feedback/i_consumable_prize_destination.h"
#include "world/feedback/i_scene_fly_animation_viewer.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
// The style is for amounts that are already credited, so the callers add first and fly afterwards.
SceneAnimationViewerParams creditedFlightFrom(Vector3 origin)
{
    return {.originPosition = origin, .prizeAnimationStyle = PrizeAnimationStyle::SubtractBeforeApply};
}
}

void TableConsumablesActions::collectConsumables(const Own<MergeCellContent>& content, MergeConsumableType type,
    MergeConsumableSource source, int quantity, std::optional<Vector3> consumableSource,
    DestinationPositions destinationPositions)
{
    constexpr auto partOfEvent = GameEconomyAnalyticsType::PartOfEvent;
    // Passed along for coins and crystals; the calls to the two controllers take no such mode.
    constexpr auto atOnce = PendingActionMode::SaveAndNotifyImmediately;
    const RefererCategory referer = AnalyticsManager::getReferer(source);
    const std::string productId = content->item->serializeId();

    // One field gets filled, the one that matches the type. For 50 coins, coins is 50, the flight
    // goes to the coins counter and the same 50 is logged.
    TransactionBenefit collected;
    FlyDestinationsType counter{};
    switch (type) {
    case MergeConsumableType::Experience:
        // The four calls below take their arguments in different orders, so look at the signature
        // before copying a case for a new type.
        gameRunner->getController<IExperienceController>()->addExperience(quantity, referer, partOfEvent, eventInfo);
        collected.experience = quantity;
        counter = FlyDestinationsType::Experience;
        break;
    case MergeConsumableType::Coins:
        CoinsManager::Instance().addCoins(quantity, referer, partOfEvent, eventInfo, productId, atOnce);
        collected.coins = quantity;
        counter = FlyDestinationsType::Coins;
        break;
    case MergeConsumableType::Energy:
        gameRunner->getController<IEnergyController>()->addEnergy(partOfEvent, quantity, referer, eventInfo, productId);
        collected.energy = quantity;
        counter = FlyDestinationsType::Energy;
        break;
    case MergeConsumableType::Crystals:
        CrystalsManager::Instance().addCrystals(quantity, referer, eventInfo, partOfEvent, productId, atOnce);
        collected.crystals = quantity;
        counter = FlyDestinationsType::Crystals;
        break;
    default:
        // A type without a case is neither credited, flown nor logged.
        return;
    }
    // The collection is logged even when there is no position to fly from.
    showFlyDestination(counter, quantity, consumableSource, destinationPositions);
    NewAnalyticsManager::Instance().logMergeItemCollected(productId, collected);
}

void TableConsumablesActions::collectIngredient(const Own<MergeCellContent>& content, MergeConsumableType type,
    MergeConsumableSource source, int quantity, std::optional<Vector3> consumableSource,
    DestinationPositions destinationPositions)
{
    // Types that aren't for orders are ignored without a message.
    if (!MergeRules::isOrderItem(type)) return;
    gameRunner->getController<IOrdersController>()->addIngredient(
        quantity, content->item, AnalyticsManager::getReferer(source), eventInfo);
    // The ingredient has been added by now; what follows is just the flight.
    if (!consumableSource) return;
    // Ingredients fly as the item's own picture and go straight to the orders, past
    // getCorrectPrizeDestinations().
    const auto picture = MergeTablesManager::Instance().mergeItemsRendering()->getSpriteForItem(*content->item);
    prizeDestinations->flyAnimationViewer()->startItemsAnimation(
        quantity, {picture}, prizeDestinations->orders(), creditedFlightFrom(*consumableSource), destinationPositions);
}

void TableConsumablesActions::showFlyDestination(FlyDestinationsType type, int quantity,
    std::optional<Vector3> consumableSource, DestinationPositions destinationPositions)
{
    if (!consumableSource) return;
    prizeDestinations->flyAnimationViewer()->startAnimation(
        quantity, getCorrectPrizeDestinations(type), creditedFlightFrom(*consumableSource), destinationPositions);
}

void TableConsumablesActions::subtractConsumables(const std::string& productId, MergeConsumableType type,
    MergeConsumableSource source, int quantity, std::optional<Vector3>)
{
    // For a type other than coins an exception is logged and nothing is taken. The position is
    // accepted but has no effect.
    if (type != MergeConsumableType::Coins)
        return logException(fmt::format("[subtractConsumables] for {} is not supported", enumName(type)));
    CoinsManager::Instance().subtractCoins(
        productId, quantity, AnalyticsManager::getReferer(source), nullptr, eventInfo);
}

Ref<IConsumablePrizeDestination> TableConsumablesActions::getCorrectPrizeDestinations(FlyDestinationsType type) const
{
    switch (type) {
    case FlyDestinationsType::Coins:
        return prizeDestinations->coins();
    case FlyDestinationsType::Energy:
        return prizeDestinations->energy();
    case FlyDestinationsType::Experience:
        return prizeDestinations->experience();
    case FlyDestinationsType::Crystals:
        return prizeDestinations->crystals();
    case FlyDestinationsType::PiggyEvent:
        return prizeDestinations->piggyEvent();
    case FlyDestinationsType::BattlePass:
        return prizeDestinations->battlePass();
    case FlyDestinationsType::Population:
        return prizeDestinations->population();
    case FlyDestinationsType::Tournament:
        return prizeDestinations->tournament();
    }
    // A destination type needs a case above, or it ends here. In collectConsumables() that would
    // come after the amount was credited; the four types it passes have their cases.
    throw std::invalid_argument("GetCorrectPrizeDestinations not supported");
}

}
