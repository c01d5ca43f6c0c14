#pragma once

namespace quarrytide {

enum class GameRegion { Worldwide, China };

// The part of the world that this build is made for.
struct GameRegionConfig {
    static constexpr GameRegion currentRegion = GameRegion::Worldwide;
    static constexpr bool isRegion(GameRegion region) { return region == currentRegion; }
};

}
