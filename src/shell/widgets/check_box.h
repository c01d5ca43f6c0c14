#pragma once

#include "shell/tween/tweenable.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/gg_button.h"

namespace quarrytide {

// A switch with a text beside it.
class CheckBox : public Component {
public:
    struct Params {
        std::string title;
        bool is_checked = false;
    };
    SignalVoid signalCheckBoxClick;
    Ref<CandyLabel> checkBoxLabel;
    Ref<Toggle> checkBox;

    void createCheckBox(const Params& params);
    void check() { setValue(true); }
    void unCheck() { setValue(false); }
    void setValue(bool value) { checkBox->setValue(value); }
    bool isChecked() const { return checkBox->value(); }

    void onChange() { signalCheckBoxClick.Invoke(); }
    void created() override;
};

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

// One of several is checked.
class CheckboxGroup : public Component {
public:
    std::vector<Ref<ButtonCheckbox>> checkboxes;
    SignalVoid signalOnChanged; // after each click, also on the one that is checked already

    int checkedButton() const { return _selected; } // -1 for none
    void setCheckedButton(int index);

    void onClick(int id);
    void created() override;

private:
    int _selected = -1;
};

}
