#pragma once

#include "board/game/board_fwd.h"
#include "board/game/feature_id.h"

namespace quarrytide {

class IAnimationExtension;
class IMergeLogicExtension;

// A plug-in of the board: the rules and the look of one kind of item, or a live event that follows the moves. A feature
// owns its two extensions, and either may be none. Without a logic extension it is asked nothing about contents.
class IExtraMergeFeature : public virtual Object {
public:
    virtual FeatureId featureId() const = 0;
    virtual Ref<IAnimationExtension> animationExtension() const = 0;
    virtual Ref<IMergeLogicExtension> mergeLogicExtension() const = 0;

    // Called right after the feature was registered, before the next one exists.
    virtual void initFeature(Ref<MergeGameRunner> gameRunner) = 0;
};

}
