/*
 * Shows a number of requests in a badge and hides it at 0 or less. It listens for player updates
 * only between enabled and disabled.
 */
#include "social/spare/counter_requests.h"

#include "backend/player/api.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/label.h"

namespace quarrytide {

void CounterRequests::setCount(int count)
{
    counterParent->setActive(count > 0);
    if (count > 0) counterLabel->text = std::to_string(count);
}

void CounterRequests::enabled()
{
    Api::Instance().signalPlayerUpdated.AddListener(this, [this](const Own<Player>&) { setCount(0); });
}

void CounterRequests::disabled()
{
    Api::Instance().signalPlayerUpdated.RemoveListener(this);
}

}
