/*
 * Fills a row of widgets with what a purchase brings. A product id leads to its benefit in the
 * price list, the benefit becomes a list of items, and the items go into the widgets in order.
 */
#include "shell/spare/sale_items_view.h"

#include "backend/config/pricelist_manager.h"
#include "engine/core/log.h"
#include "shell/widgets/state_layout.h"

#include <algorithm>

namespace quarrytide {

void SaleItemsView::init(const std::string& productId)
{
    // Stored before the lookup, because getItemsList() names it in its log message.
    purchaseId = productId;
    const Purchase* product = PricelistManager::Instance().getProductById(productId);
    if (!product) return logError("No purchase for id: " + productId);
    initWithDesign(&product->benefit);
}

void SaleItemsView::init(const TransactionBenefit* benefit)
{
    const std::vector<Item> items = getItemsList(benefit);
    initItems(shownCount(items), items);
}

void SaleItemsView::initDesign(const TransactionBenefit* benefit)
{
    const std::vector<Item> items = getItemsList(benefit);
    purchaseCountStateLayout->setState(static_cast<PurchaseCountState>(shownCount(items)));
    initItems(shownCount(items), items);
}

void SaleItemsView::initWithDesign(const TransactionBenefit* benefit)
{
    initDesign(benefit);
    init(benefit);
}

std::vector<SaleItemsView::Item> SaleItemsView::getItemsList(const TransactionBenefit* benefit) const
{
    if (!benefit) logError("No benefit for purchase with id: " + purchaseId);
    // A missing benefit, fewer than one coin or ignored coins all give an empty list, so no widget
    // is filled.
    if (!benefit || benefit->coins < 1 || ignoreCoins) return {};
    return {{.state = PurchaseModeState::Coins, .quantity = benefit->coins}};
}

void SaleItemsView::initItems(size_t count, const std::vector<Item>& items)
{
    // at() throws when the count exceeds either list. shownCount() keeps it within both.
    for (size_t i = 0; i < count; ++i) purchaseItems.at(i)->init(items.at(i));
}

size_t SaleItemsView::shownCount(const std::vector<Item>& items) const
{
    // One item and three widgets give min(1, 5, 3) = 1.
    return std::min({items.size(), static_cast<size_t>(PurchaseCountState::Five), purchaseItems.size()});
}

}
