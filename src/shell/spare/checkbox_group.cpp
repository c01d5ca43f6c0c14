/*
 * Keeps a single box checked. Each box gets its index as its id, and a click brings that id back
 * to choose the box.
 */
#include "shell/spare/checkbox_group.h"

namespace quarrytide {

void CheckboxGroup::created()
{
    for (int i = 0; i < static_cast<int>(checkboxes.size()); ++i) {
        const auto& box = checkboxes[static_cast<size_t>(i)];
        box->idInGroup = i;
        // A box that was chosen before this call stays checked.
        if (i != _selected) box->setIsChecked(false);
        box->signalOnClick.AddListener(this, &CheckboxGroup::onClick);
    }
    // With nothing chosen yet, the first box becomes the default, so the list must not be empty.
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
