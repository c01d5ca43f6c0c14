/*
 * Fills the starter pack pop-up for its sale. init() sets the state, reports the opening to the
 * SaleManager, then derives a look from the sale's id and uses the look's type both to switch the
 * layout and to find the container to fill. The amounts come mainly from the price list, by the
 * sale's purchase id.
 */
#include "shop/starter_packs/starter_pack_pop_up.h"

#include "backend/config/pricelist_manager.h"
#include "board/model/merge_item.h"
#include "board/tables/merge_tables_manager.h"
#include "runtime/util/numbers_format.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/state_layout.h"
#include "shop/sales/sale_manager.h"
#include "shop/starter_packs/new_starter_pack_sale_info.h"
#include "shop/starter_packs/ultimate_value_deal_info.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/board_view/merge_item_sprite_viewer.h"

#include <algorithm>

namespace quarrytide {

namespace {

void showPackAmount(CandyLabel& label, int amount)
{
    label.setText("x" + NumbersFormat::formatLongNumber(amount));
}

}

void StarterPackPopUp::init()
{
    // Starter packs don't finish when they expire, so the sale can be over by now and is then
    // offered as a last chance.
    stateLayout->setState(sale->isExpired() ? StarterPackState::LastChance : StarterPackState::Normal);
    SaleManager::onSalePopUpOpened(sale->info);

    const Look shown = look();
    setColoredTitle(shown.title, shown.titleColor);
    bonusValue->setText(shown.bonus);
    typeLayout->setState(shown.type);

    // The result is used without a check, so packObjects must have an entry for each type that
    // look() returns; layOut() adds all three.
    const ObjectsContainer& container = *std::ranges::find(packObjects, shown.type, &ObjectsContainer::packType);
    sellWith(container.buyButton);
    container.timer->startTimer(sale->endTime);
    initRewards(container);
}

StarterPackPopUp::Look StarterPackPopUp::look() const
{
    const std::string id = sale->info->getSaleId();
    if (id == NewStarterPackSaleInfo::SaleId)
        return {StarterPackType::Simple, _("Starter Pack"), starterPackColor, "3x"};
    if (id == UltimateValueDealInfo::SaleId)
        return {StarterPackType::UltimateValueDeal, _("Ultimate Value Deal"), ultimateValueDeal, "4x"};
    // The super pack has no test of its own: an id that matches neither of the others ends here.
    return {StarterPackType::Super, _("Super Starter Pack"), superStarterPackColor, "3x"};
}

void StarterPackPopUp::initRewards(const ObjectsContainer& container)
{
    const auto id = sale->info->getPurchaseId();
    const TransactionBenefit* benefit = id ? PricelistManager::Instance().getPurchaseBenefit(*id) : nullptr;
    // Without a purchase id or an entry in the price list, the amounts and the chest stay as the
    // layout left them.
    if (!benefit) return;
    showPackAmount(*container.coinsLabel, benefit->coins);
    showPackAmount(*container.crystalsLabel, benefit->crystals);
    // Energy is asked of the sale, not of the benefit. A zero leaves its label alone, while coins
    // and crystals are written even at zero.
    if (const int energy = sale->info->getEntityTypeAmount(EntityType::Energy))
        showPackAmount(*container.energyLabel, energy);
    initChest(container, *benefit);
}

void StarterPackPopUp::initChest(const ObjectsContainer& container, const TransactionBenefit& benefit)
{
    const ItemRef chest = benefit.mergeItems.empty() ? nullptr : benefit.mergeItems.front().item();
    const auto rendering = MergeTablesManager::Instance().mergeItemsRendering();
    // Set before the return below, so that the button is hidden when there is no chest to explain.
    container.chestInfoButton->object()->setActive(chest && rendering);
    if (!chest || !rendering) return;

    container.chestSprite->setupSpriteWithParameters(rendering->getMarketSpriteParametersForItem(*chest));
    showPackAmount(*container.chestLabel, benefit.mergeItems.front().amount);
    // Cleared first, so that a repeated init() leaves one listener, bound to the current chest.
    container.chestInfoButton->signalOnClick.RemoveAllListeners();
    container.chestInfoButton->signalOnClick.AddListener(this, [this, chest] { infoButtonClick(chest); });
}

}
