#pragma once

#include "board/view/i_merge_consumables_actions.h"

namespace quarrytide {

class IConsumablePrizeDestination;
class IScenePrizeDestinations;
struct InGameEventInfo;

// Credits what the player picks up on one running board, and then flies it to the HUD of that board's scene.
class TableConsumablesActions : public IMergeConsumablesActions {
public:
    using FlyDestinationsType = quarrytide::FlyDestinationsType;

    TableConsumablesActions(
        Ref<IScenePrizeDestinations> prizeDestinations, Own<InGameEventInfo> eventInfo, Ref<MergeGameRunner> gameRunner)
        : prizeDestinations(prizeDestinations)
        , eventInfo(std::move(eventInfo))
        , gameRunner(gameRunner)
    {
    }

    // Pays experience, coins, energy and crystals, and ignores every other type.
    void collectConsumables(const Own<MergeCellContent>& content, MergeConsumableType type,
        MergeConsumableSource source, int quantity, std::optional<Vector3> consumableSource,
        DestinationPositions destinationPositions) override;
    // Stocks crops, and ignores every other type.
    void collectIngredient(const Own<MergeCellContent>& content, MergeConsumableType type, MergeConsumableSource source,
        int quantity, std::optional<Vector3> consumableSource, DestinationPositions destinationPositions) override;
    void showFlyDestination(FlyDestinationsType type, int quantity, std::optional<Vector3> consumableSource,
        DestinationPositions destinationPositions) override;
    void subtractConsumables(const std::string& productId, MergeConsumableType type, MergeConsumableSource source,
        int quantity, std::optional<Vector3> consumableDestination) override;

    Ref<IConsumablePrizeDestination> getCorrectPrizeDestinations(FlyDestinationsType type) const;

private:
    const Ref<IScenePrizeDestinations> prizeDestinations;
    const Own<InGameEventInfo> eventInfo; // Every credit is reported as part of it.
    const Ref<MergeGameRunner> gameRunner;
};

}
