#include "standin/answer_order.h"

namespace quarrytide {

AnswerOrder::Turn AnswerOrder::take(const std::string& player)
{
    const std::lock_guard guard(lock);
    Turn turn;
    turn.order = this;
    turn.place = {player, ++last};
    underWay.insert(turn.place);
    return turn;
}

void AnswerOrder::Turn::await()
{
    if (!order) return;
    std::unique_lock guard(order->lock);
    order->changed.wait(guard, [this] { return *order->underWay.lower_bound({place.first, 0}) == place; });
}

void AnswerOrder::Turn::end()
{
    if (!order) return;
    {
        const std::lock_guard guard(order->lock);
        order->underWay.erase(place);
    }
    order->changed.notify_all();
    order = nullptr;
}

}
