/*
 * Numbers the kinds of tabs in the orders, None being zero.
 */
#pragma once

namespace quarrytide {

enum class OrdersTabs { None = 0, Orders = 1, OrdersWithRewardButton = 2, Ingredients = 3 };

}
