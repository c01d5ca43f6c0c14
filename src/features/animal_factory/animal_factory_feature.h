#pragma once

#include "board/game/item_feature.h"
#include "features/animal_factory/animal_factory_animation_extension.h"
#include "features/animal_factory/animal_factory_extension.h"

namespace quarrytide {

// The buildings at the top of the material chains. They make goods for free, and deliveries make their batches larger.
class AnimalFactoryFeature final
    : public ItemFeature<FeatureId::AnimalFactory, AnimalFactoryExtension, AnimalFactoryAnimationExtension> { };
using AnimalFactoryFeatureFactory = ItemFeatureFactory<AnimalFactoryFeature>;

}
