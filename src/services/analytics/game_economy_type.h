#pragma once

namespace quarrytide {

// How an amount came or went. Analytics report the names.
enum class GameEconomyType { Earned = 0, Consumed = 1, Purchased = 2 };

// Whether an amount changed by itself or as one part of something bigger, such as a bought bundle.
enum class GameEconomyAnalyticsType { Standalone = 0, PartOfEvent = 1 };

}
