#pragma once

#include "shell/widgets/back_overlay.h"

namespace quarrytide {

// Dims what lies behind it.
class BlackOverlay : public BackOverlay {
public:
    float targetAlpha = 0.6f;

    void show() override;
    void hide() override;

private:
    void fadeTo(float alpha);
};

// The one behind each pop-up.
class BackgroundOverlay : public BlackOverlay { };

}
