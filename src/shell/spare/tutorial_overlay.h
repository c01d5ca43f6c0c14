#pragma once

#include "shell/tween/tweenable.h"

namespace quarrytide {

// Dims the scene behind the first generation of tutorials.
class TutorialOverlay : public Component {
public:
    Ref<UTweenable> node; // The tween node of the dimming widget.
    float targetAlpha = 0.8f; // start() replaces it with the alpha that the layout gave the widget.

    void hide();
    void setDepth(int depth);
    Ref<Panel> uipanel() const { return object()->component<Panel>(); }
    Ref<UTweenManager> tween() { return object()->getOrAddComponent<UTweenManager>(); }

    void start() override;
};

}
