#pragma once

#include "board/game/feature_id.h"
#include "engine/core/object.h"

namespace quarrytide {

class IExtraMergeFeature;

// A world holds one factory for each of its features. The order of its factories is the order of every hook.
class IExtraMergeFeatureFactory : public virtual Object {
public:
    virtual FeatureId featureId() const = 0;
    virtual Own<IExtraMergeFeature> createFeature() = 0; // Called once for each visit of the board.
};

}
