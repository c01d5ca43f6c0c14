#pragma once

#include "board/model/merge_point.h"
#include "engine/scene/component.h"

namespace quarrytide {

class Collider;
class IsoTransform;
struct MapTileInfo;

// One tile of the board in a map scene. It learns its place from the object's IsoTransform when it is created.
class IsoMergeCell : public Component {
public:
    bool overrideCoordinates = false; // the place is the one given to setPosition()

    Vector3 Position() const; // board x, board y, height
    void setPosition(Vector3 position); // only while the coordinates are overridden
    MergePoint3 coordinates() const { return MergePoint3(Position()); }
    MergePoint mergeTableCoordinates() const { return coordinates(); }
    MapTileInfo getTileInfo() const;

    Ref<IsoTransform> isoTransform() const;
    Ref<Collider> collider() const;
    void changeColliderState(bool enabled); // a tile without its collider takes no taps

    void created() override;

private:
    Vector3 _position, _isoTransformPosition;
};

}
