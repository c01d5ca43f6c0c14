#pragma once

namespace quarrytide {

// A range of player levels. Both ends belong to it.
struct RequiredLevelBounds {
    int minLevel = 0;
    int maxLevel = 0;

    constexpr RequiredLevelBounds() = default;
    constexpr RequiredLevelBounds(int minLevel, int maxLevel)
        : minLevel(minLevel)
        , maxLevel(maxLevel)
    {
    }
    constexpr explicit RequiredLevelBounds(int level)
        : RequiredLevelBounds(level, level)
    {
    }

    constexpr bool insideBounds(int value) const { return minLevel <= value && value <= maxLevel; }
};

}
