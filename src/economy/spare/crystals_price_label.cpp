/*
 * Shows a price or any other text and lays out the icon and the label anew after each change. The
 * last number is remembered, so that setting the same price again costs no layout.
 */
#include "economy/spare/crystals_price_label.h"

#include "runtime/util/numbers_format.h"
#include "shell/layouts/place.h"
#include "world/art/hud/icons.h"

#include <utility>

namespace quarrytide {

Ref<CrystalsPriceLabel> CrystalsPriceLabel::addTo(const Place& place, float fontSize)
{
    const Place inside = Place::within(place.widget<Widget>("CrystalsPrice"));
    const auto label = inside.label("", {.size = fontSize, .color = CandyLabel::LabelColor::SceneLabelColor});
    const auto icon = inside.middle(fontSize, fontSize).picture(Icons::of(Icon::Crystals));
    const auto price = inside.parent->addComponent<CrystalsPriceLabel>();
    price->labelCrystal = label->uilabel();
    price->iconCrystal = icon;
    return price;
}

void CrystalsPriceLabel::setPrice(int quantity)
{
    if (quantity == lastLabelCrystals) return;
    setText(NumbersFormat::formatLongNumber(quantity));
    // This must come after setText, which forgets the number.
    lastLabelCrystals = quantity;
}

void CrystalsPriceLabel::setText(const std::string& text)
{
    // Otherwise a price of 500, then the text "Free", then 500 again would leave "Free" standing.
    lastLabelCrystals = NO_PRICE;
    labelCrystal->object()->component<CandyLabel>()->setText(text);
    alignCrystalIcon();
}

void CrystalsPriceLabel::alignCrystalIcon()
{
    // The starting positions are saved only once. Reading them at each call would add the shifts
    // up.
    if (!std::exchange(originalIconSaved, true)) {
        savedIconPosition = iconCrystal->object()->localPosition();
        savedLabelPosition = labelCrystal->object()->localPosition();
    }
    const Vector2 text = labelCrystal->printedSize();
    // Text 100 wide and 40 high gives an icon of 48. The label moves 24 to the right of its saved
    // position, and the icon goes to x = -76.4.
    const int side = static_cast<int>(text.y * 1.2f);
    const auto icon = static_cast<float>(side);
    iconCrystal->setSize(side, side);
    labelCrystal->object()->setLocalPosition(
        {savedLabelPosition.x + 0.5f * icon, savedLabelPosition.y - 0.1f * text.y, 0});
    iconCrystal->object()->setLocalPosition({-0.5f * text.x - 0.55f * icon, savedIconPosition.y + 0.08f * text.y, 0});
}

}
