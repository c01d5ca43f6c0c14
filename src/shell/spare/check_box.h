/*
 * Declares a labelled switch that keeps no state of its own: reading and setting the value go
 * straight to the toggle, which therefore has to be set first.
 */
#pragma once

#include "engine/spare/toggle.h"
#include "shell/layouts/place.h"

namespace quarrytide {

// A switch with a text beside it.
class CheckBox : public Component {
public:
    struct Params {
        std::string title;
        bool is_checked = false;
    };
    static Ref<CheckBox> addTo(const Place& place, const LayoutText& text);

    // It carries no value, so a listener has to ask isChecked().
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
