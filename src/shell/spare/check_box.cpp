/*
 * Builds a toggle with a label and passes the toggle's changes on as a signal. addTo() makes the
 * widgets, and createCheckBox() can then set the title and the state.
 */
#include "shell/spare/check_box.h"

namespace quarrytide {

Ref<CheckBox> CheckBox::addTo(const Place& place, const LayoutText& text)
{
    const auto whole = place.widget<Widget>("CheckBox");
    Place inside = Place::within(whole);
    // The box is a square of at most 64. A place 40 high gives a box of 40 and a mark of 50, which
    // reaches beyond the box.
    const float size = std::min(64.0f, place.area.height);
    const auto box = inside.left(size, 18).middle(size, size).picture(StockArt::inset(0xfff6e6));
    const auto toggle = whole->object()->addComponent<Toggle>();
    toggle->mark = Place::within(box).middle(size * 1.25f, size * 1.25f).picture(StockArt::check());
    const auto checkBox = whole->object()->addComponent<CheckBox>();
    checkBox->checkBox = toggle;
    checkBox->checkBoxLabel = inside.label(text, {.align = TextAlign::Left});
    return checkBox;
}

void CheckBox::created()
{
    if (checkBox) checkBox->onChange.AddListener(this, &CheckBox::onChange);
}

void CheckBox::createCheckBox(const Params& params)
{
    // An empty title keeps the text that the label has already.
    if (!params.title.empty()) checkBoxLabel->setText(params.title);
    setValue(params.is_checked);
}

}
