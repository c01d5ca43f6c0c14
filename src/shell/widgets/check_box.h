/*
 * Joins a label to an engine toggle. The toggle alone holds the state, so isChecked() and
 * setValue() go straight to it, and its changes come out through signalCheckBoxClick.
 */
#pragma once

#include "engine/ui/toggle.h"
#include "runtime/app/signal.h"
#include "shell/widgets/candy_label.h"

namespace quarrytide {

// A switch with a text beside it.
class CheckBox : public Component {
public:
    struct Params {
        // When empty, the label keeps its text.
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

}
