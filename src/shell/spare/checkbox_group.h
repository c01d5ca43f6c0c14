#pragma once

#include "shell/spare/button_checkbox.h"

namespace quarrytide {

// One of several is checked.
class CheckboxGroup : public Component {
public:
    std::vector<Ref<ButtonCheckbox>> checkboxes;
    SignalVoid signalOnChanged; // Raised after each click, even on the box that is checked already.

    int checkedButton() const { return _selected; } // The index of the checked box, or -1.
    void setCheckedButton(int index);

    void onClick(int id);
    void created() override;

private:
    int _selected = -1;
};

}
