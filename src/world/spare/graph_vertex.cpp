/*
 * Reads and writes a vertex through one function, so both directions share the same keys.
 */
#include "world/spare/graph_vertex.h"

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
    JSONObject place = SerObject::vector3ToJson(position);
    f("p", place);
    // When reading, this takes over the loaded place. When writing, it only puts back what was
    // just converted.
    position = SerObject::vector3FromJson(place);
    // Written only when set, but asked for on each read.
    if (f.isReading() || visitorStopPoint) f("vsp", visitorStopPoint);
    f("md", minDay, ifPositive);
    f("mxd", maxDay, ifPositive);
    f("h", heroId, ifPositive);
    f("c", asPairs(connections));
}

}
