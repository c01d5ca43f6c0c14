/*
 * Builds the price tag as three plates within the same widget, one for each background state, and
 * starts with the green one. Each plate has its own two labels, which addTag() returns for the
 * field of that colour.
 */
#include "shell/layouts/place.h"
#include "shell/widgets/state_layout.h"
#include "shop/spare/sale_price.h"

namespace quarrytide {

Ref<SalePrice> SalePrice::addTo(const Place& place)
{
    const auto whole = place.widget<Widget>("SalePrice");
    const auto price = whole->object()->addComponent<SalePrice>();
    price->backgroundStateLayout = whole->object()->addComponent<StateLayout>();
    const auto addTag = [&](BackgroundState state, unsigned color) {
        const auto tag = Place::within(whole).picture(StockArt::plate(color));
        price->backgroundStateLayout->add(state, {tag});
        Place lines = Place::within(tag).inset(14, 10);
        // The old price takes its strip first, and the new price gets the rest: of a height of 80,
        // the strip has 24.
        const auto oldPrice = lines.top(lines.area.height * 0.3f)
                                  .label("", {.size = 26, .color = CandyLabel::LabelColor::SceneLabelColor});
        return Labels{lines.label("", {.size = 48, .color = CandyLabel::LabelColor::SceneLabelColor}), oldPrice};
    };
    price->green = addTag(BackgroundState::Green, Palette::green);
    price->pink = addTag(BackgroundState::Pink, 0xf870a8);
    price->blue = addTag(BackgroundState::Blue, Palette::blue);
    // The cache is rebuilt after the last plate is added and before a state is set.
    price->backgroundStateLayout->rebuildCache();
    price->backgroundStateLayout->setState(BackgroundState::Green);
    return price;
}

}
