#pragma once

#include "board/game/item_feature.h"
#include "features/orders/orders_animation_extension.h"
#include "features/orders/orders_extension.h"

namespace quarrytide {

// The heroes, who ask for crops and pay with items. MergeOrdersLogic has the rules of their orders.
class OrdersFeature final : public ItemFeature<FeatureId::Orders, OrdersExtension, OrdersAnimationExtension> { };
using OrdersFeatureFactory = ItemFeatureFactory<OrdersFeature>;

}
