#include "shell/widgets/check_box.h"

namespace quarrytide {

// ---- A switch with a text -------------------------------------------------------------------------------------------

void CheckBox::created()
{
    if (checkBox) checkBox->onChange.AddListener(this, &CheckBox::onChange);
}

void CheckBox::createCheckBox(const Params& params)
{
    if (!params.title.empty()) checkBoxLabel->setText(params.title);
    setValue(params.is_checked);
}

// ---- A button that can be checked -----------------------------------------------------------------------------------

void ButtonCheckbox::created()
{
    button->signalOnClick.AddListener(this, &ButtonCheckbox::onClick);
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

// ---- One of several -------------------------------------------------------------------------------------------------

void CheckboxGroup::created()
{
    for (int i = 0; i < static_cast<int>(checkboxes.size()); ++i) {
        const auto& box = checkboxes[static_cast<size_t>(i)];
        box->idInGroup = i;
        if (i != _selected) box->setIsChecked(false);
        box->signalOnClick.AddListener(this, &CheckboxGroup::onClick);
    }
    if (_selected <= 0) setCheckedButton(0);
}

void CheckboxGroup::setCheckedButton(int index)
{
    if (index == _selected) return;
    if (_selected >= 0) checkboxes.at(static_cast<size_t>(_selected))->setIsChecked(false);
    checkboxes.at(static_cast<size_t>(index))->setIsChecked(true);
    _selected = index;
}

void CheckboxGroup::onClick(int id)
{
    setCheckedButton(id);
    signalOnChanged.Invoke();
}

}
