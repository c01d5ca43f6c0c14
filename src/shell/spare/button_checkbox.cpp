/*
 * Shows the checked state through the mark and a widget's opacity. A click only raises the signal
 * and leaves the state to the listener.
 */
#include "shell/spare/button_checkbox.h"

namespace quarrytide {

void ButtonCheckbox::created()
{
    button->signalOnClick.AddListener(this, &ButtonCheckbox::onClick);
    // A value that was set before this call is kept.
    if (!value_given) setIsChecked(false);
}

void ButtonCheckbox::setIsChecked(bool checked)
{
    value_given = true;
    _is_checked = checked;
    if (checkboxObject) checkboxObject->setActive(checked);
    if (!modifyOpacityOnChecked) return;
    if (const auto widget = modifyOpacityOnChecked->object()->component<Widget>())
        widget->alpha = checked ? 1 : uncheckedOpacity;
}

}
