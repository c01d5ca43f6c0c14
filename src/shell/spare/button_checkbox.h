#pragma once

#include "shell/tween/tweenable.h"
#include "shell/widgets/gg_button.h"

namespace quarrytide {

// A button that is checked or not, usually one of a group.
class ButtonCheckbox : public Component {
public:
    Ref<SceneObject> checkboxObject; // the check mark
    Ref<GGButton> button;
    float uncheckedOpacity = 0.8f;
    Ref<UTweenable> modifyOpacityOnChecked; // this one fades while it isn't checked; may be none
    SignalInt signalOnClick; // carries idInGroup

    int idInGroup = 0;
    bool isChecked() const { return _is_checked; }
    void setIsChecked(bool checked);

    void onClick() { signalOnClick.Invoke(idInGroup); }
    void created() override;

private:
    bool _is_checked = false;
    bool value_given = false;
};

}
