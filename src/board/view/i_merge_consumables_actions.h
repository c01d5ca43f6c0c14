#pragma once

#include "board/game/board_fwd.h"
#include "board/view/fly_destinations_type.h"
#include "engine/core/vector.h"

#include <optional>

namespace quarrytide {

enum class MergeConsumableSource;
enum class MergeConsumableType;

// Credits what the player picks up from the board and flies it to its counter. The consumableSource is the
// position on the screen from which it flies; without one nothing flies.
class IMergeConsumablesActions : public virtual Object {
public:
    virtual void collectConsumables(const Own<MergeCellContent>& content, MergeConsumableType type,
        MergeConsumableSource source, int quantity, std::optional<Vector3> consumableSource,
        DestinationPositions destinationPositions) = 0;
    virtual void collectIngredient(const Own<MergeCellContent>& content, MergeConsumableType type,
        MergeConsumableSource source, int quantity, std::optional<Vector3> consumableSource,
        DestinationPositions destinationPositions) = 0;
    // The flight alone, for an amount that is credited already.
    virtual void showFlyDestination(FlyDestinationsType type, int quantity, std::optional<Vector3> consumableSource,
        DestinationPositions destinationPositions) = 0;
    // Takes a payout back. Only coins can be taken back.
    virtual void subtractConsumables(const std::string& productId, MergeConsumableType type,
        MergeConsumableSource source, int quantity, std::optional<Vector3> consumableDestination) = 0;
};

}
