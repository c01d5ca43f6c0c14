#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

class GGButton;
class Picture;
class Sprite;

// Switches the music, the sounds or the vibration on and off.
class SettingsButton : public Component {
public:
    enum class Mode { Music = 0, Sound = 1, Vibration = 2 };

    // Set by the layout.
    Mode mode = Mode::Music;
    Ref<GGButton> button;
    Own<Picture> spriteOn, spriteOff;
    Ref<Sprite> icon;

    bool settingValue() const;
    void setSettingValue(bool on) const;
    void toggle();
    void refreshIcon() const;

    void start() override;
};

}
