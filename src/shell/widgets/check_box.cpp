/*
 * Passes the toggle's changes on as signalCheckBoxClick, and applies Params to label and toggle.
 */
#include "shell/widgets/check_box.h"

namespace quarrytide {

void CheckBox::created()
{
    if (checkBox) checkBox->onChange.AddListener(this, &CheckBox::onChange);
}

void CheckBox::createCheckBox(const Params& params)
{
    if (!params.title.empty()) checkBoxLabel->setText(params.title);
    setValue(params.is_checked);
}

}
