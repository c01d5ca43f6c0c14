#pragma once

#include "shell/widgets/button_checkbox.h"

namespace quarrytide {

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
