#pragma once

#include "data/loading/loading_task_v2.h"
#include "engine/core/task.h"

#include <string>

namespace quarrytide {

class GameScene;
class MergeGameRunner;
struct Sale;

// One showing of a sale, as a flow in its scene's queue. It is the base of all sales' routes.
class SaleFlow : public Object {
public:
    // From now on the sale belongs to the scene's world. The callback may be empty.
    static void startRoute(Ref<GameScene> gameScene, Own<Sale> sale, Own<SaleFlow> route, CallbackVoid callback);

protected:
    virtual std::string routeId() const = 0; // Its id in the queue.
    virtual Task<> openPopUp() = 0; // The queue waits until this has ended.
    // Puts the flow into the queue, unless the sale has one there. It is dropped if the sale finishes before its turn.
    virtual void plan();

    void finishSale(bool hasBought) const; // The history remembers whether it was bought.

    Ref<GameScene> scene;
    Own<Sale> concreteSale;
    CallbackVoid lastCallback;
    Ref<MergeGameRunner> gameRunner; // None outside a world.

private:
    Task<> takeTurn();
};

}
