/*
 * Builds the sale button as an outer widget, which carries the SaleButton, and an inner button,
 * which is the part that gets shown and hidden.
 */
#include "shell/layouts/place.h"
#include "shell/widgets/backward_timer.h"
#include "shop/spare/sale_button.h"

namespace quarrytide {

Ref<SaleButton> SaleButton::addTo(const Place& place, const LayoutText& title)
{
    const auto whole = place.widget<Widget>("SaleButton");
    const auto widget = whole->object()->addComponent<SaleButton>();
    widget->button = Place::within(whole).button("", {.color = Palette::orange})->object();
    widget->button->setActive(false);

    // The title's row and the countdown's row share an area 40 narrower and 30 lower than the
    // place: 300 by 100 leaves 260 by 70.
    const Place lines = Place(widget->button, {}).middle(place.area.width - 40, place.area.height - 30);
    widget->titleLabel =
        lines.row(0, 2, 0).label(title, {.size = 34, .color = CandyLabel::LabelColor::SceneLabelColor});
    widget->timerScript = widget->button->addComponent<BackwardTimer>();
    widget->timerScript->timerLabel =
        lines.row(1, 2, 0).label("", {.size = 28, .color = CandyLabel::LabelColor::SceneLabelColor});
    return widget;
}

}
