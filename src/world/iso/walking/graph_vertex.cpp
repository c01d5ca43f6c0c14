/*
 * Converts a vertex's position for the screen and lists its fields under short keys for reading
 * and writing.
 */
#include "world/iso/walking/graph_vertex.h"

#include "board/model/map_info.h"
#include "world/iso/isometric.h"

namespace quarrytide {

Vector3 GraphVertex::screenPosition() const
{
    return Isometric::IsoToScreen(position);
}

void GraphVertex::fields(Fields& f)
{
    f("i", ID);
    f("p", position);
    // While reading, the field is offered even when unset, or a stored value could never arrive.
    if (f.isReading() || visitorStopPoint) f("vsp", visitorStopPoint);
    f("md", minDay, ifPositive);
    f("mxd", maxDay, ifPositive);
    f("h", heroId, ifPositive);
    f("c", asPairs(connections));
}

}
