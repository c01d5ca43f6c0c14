/*
 * Puts a sale's price on the tag: the state picks the background, and the labels written to are
 * those of the same colour.
 */
#include "shop/spare/sale_price.h"

#include "engine/core/log.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/state_layout.h"
#include "shop/sales/sale_manager.h"

namespace quarrytide {

void SalePrice::init(const SalePriceParams* someSalePriceParams) const
{
    if (!someSalePriceParams) return logError("Sale price params is missing");
    const auto& [state, saleInfo] = *someSalePriceParams;
    if (backgroundStateLayout)
        backgroundStateLayout->setState(state);
    else
        logInfo("Background state layout is missing");

    // The background is set by now, so a missing sale still changes the colour but leaves the
    // texts alone.
    if (!saleInfo) return logError("Sale info is missing");
    const auto& [newPrice, oldPrice] = labelsOf(state);
    // Without a price the label keeps its former text.
    if (const auto price = SaleManager::getPrice(*saleInfo); price && newPrice) newPrice->setText(price->ToString());
    if (oldPrice) oldPrice->setText("");
}

const SalePrice::Labels& SalePrice::labelsOf(BackgroundState state) const
{
    if (state == BackgroundState::Pink) return pink;
    return state == BackgroundState::Green ? green : blue;
}

}
