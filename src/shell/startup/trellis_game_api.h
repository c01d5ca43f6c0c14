#pragma once

#include "backend/config/trellis_analytics.h"

namespace quarrytide {

// What the advertisement and counting services may ask the game.
struct TrellisGameApi final : ITrellisGameApi {
    Ref<IGameScene> activeScene() const override;
    Ref<ISubjectContext> context() const override;
    std::string playerId() const override;
};

}
