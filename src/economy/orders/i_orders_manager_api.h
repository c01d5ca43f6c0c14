#pragma once

#include "engine/core/object.h"

namespace quarrytide {

struct PendingAction;
struct PlayerOrders;
enum class PendingActionMode;

// Where an orders controller's saves go.
class IOrdersManagerApi : public virtual Object {
public:
    // Queues the change of the stock first, and the table's record with it.
    virtual void updateOrdersInPlayer(
        const Own<PlayerOrders>& info, const Own<PendingAction>& ingredientAction, PendingActionMode actionMode) = 0;
    virtual void updateOrdersInPlayer(const Own<PlayerOrders>& info, PendingActionMode actionMode) = 0;
};

}
