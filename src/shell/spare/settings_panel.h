#pragma once

#include "engine/scene/component.h"
#include "runtime/app/signal.h"

namespace quarrytide {

class GGButton;
class UTweenable;
class UTweenManager;

// A panel that grows out of its button and collapses into it again. Neither takes taps while it moves.
class SettingsPanel : public Component {
public:
    // Set by the layout.
    Ref<UTweenable> hiddenPart; // Without it, the panel doesn't collapse.
    Ref<GGButton> closeButton, openButton;
    Ref<GGButton> quitButton; // It may be missing.
    Ref<UTweenable> openButtonTweenable;
    Ref<UTweenManager> tween;

    SignalVoid signalLeaveLevelClick;

    void showOpenSettingPanel();
    void hideSettingsPanel();

    // The panel can't be opened until each block has been lifted.
    void blockPanel();
    void unBlockPanel();
    void setIsEnabled(bool enable) { enable ? unBlockPanel() : blockPanel(); }

    void start() override;

private:
    void swap(const Ref<UTweenable>& leaving, const Ref<UTweenable>& coming, std::function<void()> atTheEnd) const;

    int blocked = 0;
    bool isOpened = false;
};

}
