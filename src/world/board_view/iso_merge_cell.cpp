/*
 * Gives a tile's place from one of two sources, the IsoTransform read at creation or a position
 * set by hand, as overrideCoordinates decides at each call.
 */
#include "world/board_view/iso_merge_cell.h"

#include "board/model/map_info.h"
#include "engine/input/collider.h"
#include "world/iso/iso_transform.h"

namespace quarrytide {

void IsoMergeCell::created()
{
    const Vector3 iso = isoTransform()->Position();
    // The transform keeps height in y, so y and z change places: {3, 1, 5} becomes board x 3,
    // board y 5, height 1. This is a copy, so later moves of the transform do not reach it.
    _isoTransformPosition = {iso.x, iso.z, iso.y};
}

Vector3 IsoMergeCell::Position() const
{
    return overrideCoordinates ? _position : _isoTransformPosition;
}

void IsoMergeCell::setPosition(Vector3 position)
{
    // The flag must be raised first: a position given before that is dropped, not kept for later.
    if (overrideCoordinates) _position = position;
}

MapTileInfo IsoMergeCell::getTileInfo() const
{
    MapTileInfo info;
    info.coordinates = coordinates();
    return info;
}

Ref<IsoTransform> IsoMergeCell::isoTransform() const
{
    return object()->component<IsoTransform>();
}

Ref<Collider> IsoMergeCell::collider() const
{
    return object()->component<Collider>();
}

void IsoMergeCell::changeColliderState(bool enabled)
{
    if (const auto outline = collider()) outline->setEnabled(enabled);
}

}
