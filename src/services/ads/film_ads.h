#pragma once

#include "engine/device/ads.h"

namespace quarrytide {

// Shows a short film over the whole screen in place of an advertisement: it counts down, and whoever closes it early
// hasn't watched it. There is always one.
class FilmAds final : public Ads {
public:
    FilmAds() { available = true; }
    Task<bool> show(AdKind kind, std::function<void()> clicked) override;
};

}
