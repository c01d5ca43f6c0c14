#pragma once

#include "board/game/item_feature.h"
#include "features/bonus_worker/bonus_worker_animation_extension.h"
#include "features/bonus_worker/bonus_worker_extension.h"

namespace quarrytide {

// The helper who is merged from spanners and stands on the board until he is sent to a site.
class BonusWorkerFeature final
    : public ItemFeature<FeatureId::BonusWorker, BonusWorkerExtension, BonusWorkerAnimationExtension> { };
using BonusWorkerFeatureFactory = ItemFeatureFactory<BonusWorkerFeature>;

}
