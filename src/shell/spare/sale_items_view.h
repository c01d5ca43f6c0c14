#pragma once

#include "shell/spare/pop_up_purchase_item.h"

#include <string>
#include <vector>

namespace quarrytide {

struct TransactionBenefit;

// A row that shows what a purchase for real money brings. Of all rewards it knows only coins.
class SaleItemsView : public Component {
public:
    using Item = PurchaseItem;
    enum class PurchaseCountState { One = 1, Two = 2, Three = 3, Four = 4, Five = 5 };

    bool ignoreCoins = false;
    Ref<StateLayout> purchaseCountStateLayout;
    std::vector<Ref<PopUpPurchaseItem>> purchaseItems;

    void init(const std::string& productId); // Shows the product's rewards, as the price list names them.
    void init(const TransactionBenefit* benefit); // Fills the widgets, and leaves the row's layout as it is.
    void initDesign(const TransactionBenefit* benefit); // Also chooses the layout for the number of rewards.
    void initWithDesign(const TransactionBenefit* benefit);

    std::vector<Item> getItemsList(const TransactionBenefit* benefit) const;
    void initItems(size_t count, const std::vector<Item>& items);

private:
    size_t shownCount(const std::vector<Item>& items) const;

    std::string purchaseId;
};

}
