#pragma once

#include "board/model/merge_point.h"
#include "engine/scene/component.h"

namespace quarrytide {

class Collider;
class IsoTransform;
struct MapTileInfo;

// One tile of a board in the map scene. It learns its place from its object's iso transform when it is created, so set
// that up first. Places are given as board x, board y and height.
class IsoMergeCell : public Component {
public:
    bool overrideCoordinates = false; // The tile's place is the one from setPosition(), wherever its object is.

    Vector3 Position() const { return overrideCoordinates ? _position : _isoTransformPosition; }
    void setPosition(Vector3 position); // It has an effect only while overrideCoordinates is on.
    MergePoint3 coordinates() const { return MergePoint3(Position()); }
    MergePoint mergeTableCoordinates() const { return coordinates(); }
    MapTileInfo getTileInfo() const;

    Ref<IsoTransform> isoTransform();
    Ref<Collider> collider();
    // Tutorials switch off the tiles that the player must not touch.
    void changeColliderState(bool enabled);

    void created() override;

private:
    Vector3 _position;
    Vector3 _isoTransformPosition;
    Ref<IsoTransform> _isoTransform;
    Ref<Collider> _collider;
};

}
