/*
 * Shows one reward of a purchase by switching the row to the layout of its kind. In the new
 * design, coins and lives also get their amount as text.
 */
#include "shell/spare/pop_up_purchase_item.h"

#include "shell/tools/time_format.h"

namespace quarrytide {

void PopUpPurchaseItem::init(const PurchaseItem& item)
{
    cachedItem = item;
    if (isNewDesign) {
        if (item.state == PurchaseModeState::Coins && quantity) quantity->setText(std::to_string(item.quantity));
        if (item.state == PurchaseModeState::Lives && livesQuantity)
            livesQuantity->setText(TimeFormatMS::formatTimeSingleComponent(item.quantity));
    }
    purchaseModeStateLayout->setState(item.state);
}

}
