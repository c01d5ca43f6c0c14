/*
 * Works out a tile's place on the board and looks up its two components on first use. The place is
 * read once, in created(), so a later move of the iso transform does not change it.
 */
#include "board/view/iso_merge_cell.h"

#include "board/model/map_info.h"
#include "engine/input/collider.h"
#include "world/iso/iso_transform.h"

namespace quarrytide {

// In iso space the height is the second component.
void IsoMergeCell::created()
{
    const Vector3 iso = isoTransform()->Position();
    // Iso (4, 1, 7) becomes (4, 7, 1): board x 4, board y 7, height 1.
    _isoTransformPosition = {iso.x, iso.z, iso.y};
}

void IsoMergeCell::setPosition(Vector3 position)
{
    // A place given while the override is off is dropped, not kept for later.
    if (overrideCoordinates) _position = position;
}

MapTileInfo IsoMergeCell::getTileInfo() const
{
    MapTileInfo info;
    info.coordinates = coordinates();
    return info;
}

Ref<IsoTransform> IsoMergeCell::isoTransform()
{
    if (!_isoTransform) _isoTransform = object()->component<IsoTransform>();
    return _isoTransform;
}

Ref<Collider> IsoMergeCell::collider()
{
    if (!_collider) _collider = object()->component<Collider>();
    return _collider;
}

void IsoMergeCell::changeColliderState(bool enabled)
{
    if (collider()) collider()->setEnabled(enabled);
}

}
