/*
 * Keeps the links of a path graph as a list on each marker. A link counts only when both markers
 * list each other; connect adds whichever half is missing, and disconnect removes both. A null
 * marker or a pair of the same marker is ignored.
 */
#include "world/spare/track_point.h"

#include "engine/ui/sprite.h"
#include "world/iso/iso_transform.h"

#include <algorithm>

namespace quarrytide {

bool TrackPoint::lists(Ref<TrackPoint> other) const
{
    return std::ranges::find(neighboors, other) != neighboors.end();
}

bool TrackPoint::isConnected(Ref<TrackPoint> a, Ref<TrackPoint> b)
{
    return isValid(a, b) && a->lists(b) && b->lists(a);
}

void TrackPoint::connect(Ref<TrackPoint> a, Ref<TrackPoint> b)
{
    if (!isValid(a, b)) return;
    if (!a->lists(b)) a->neighboors.push_back(b);
    if (!b->lists(a)) b->neighboors.push_back(a);
}

void TrackPoint::disconnect(Ref<TrackPoint> a, Ref<TrackPoint> b)
{
    if (!isValid(a, b)) return;
    // This removes every copy, so a neighbour listed twice goes too.
    std::erase(a->neighboors, b);
    std::erase(b->neighboors, a);
}

bool TrackPoint::hasNeighboorsConnect()
{
    // One-sided entries don't count, so a marker with a filled list can still give false.
    return std::ranges::any_of(neighboors, [this](Ref<TrackPoint> other) { return isConnected(this, other); });
}

Vector3 TrackPoint::getIsoPosition() const
{
    return object()->component<IsoTransform>()->Position();
}

void TrackPoint::start()
{
    if (const auto picture = object()->component<Sprite>()) picture->setEnabled(false);
}

}
