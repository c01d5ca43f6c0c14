#pragma once

#include "engine/scene/component.h"
#include "runtime/app/signal.h"

namespace quarrytide {

class GGButton;
class Panel;

// A layer above everything that lets the player skip what is going on with one tap. It starts hidden.
class SkipPanel : public Component {
public:
    // Set by the layout. The panel stands on this component's object.
    Ref<Panel> skipPanel;
    Ref<GGButton> tapToSkipButton;

    SignalVoid signalOnSkipClick;

    void showSkipPanel();
    void hide();

    void created() override;

private:
    void onSkipClick();
};

}
