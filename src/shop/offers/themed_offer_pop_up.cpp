/*
 * Fills and starts what the pop-ups of the themed offers share, once the layout has set the
 * widgets and the sale is known. The countdown and the pulsing line are each started only if the
 * layout made them. The derived class adds its own texts in initContents, which runs before the
 * buy button is connected to the sale.
 */
#include "shop/offers/themed_offer_pop_up.h"

#include "board/model/items_list.h"
#include "board/tables/table_ids.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/widget_tween.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/gg_button.h"
#include "shop/sales/sale.h"

namespace quarrytide {

void ThemedOfferPopUp::init()
{
    if (timer) timer->startTimer(sale->endTime, TimeFormatType::ShortTwoComponents);
    initContents();
    initHero();
    sellWith(buyButton);
    if (timerLabelNode) startColorAnimation();
}

void ThemedOfferPopUp::initHero() const
{
    const bool isSecond = sale->info->currentTableId == SECOND_TABLE_ID;
    // Shows the goods of the world where the sale is offered and hides the other's. A layout may
    // leave any of these icons out.
    for (const auto& icon : {mainTableEnergyIcon, mainTableHeroIcon})
        if (icon) icon->setActive(!isSecond);
    for (const auto& icon : {secondTableEnergyIcon, secondTableHeroIcon})
        if (icon) icon->setActive(isSecond);
}

void ThemedOfferPopUp::startColorAnimation() const
{
    // Stops a pulse that is already running, so that two never drive the same colour.
    tween->stopAllActions(timerLabelNode);
    tween->runAction(timerLabelNode,
        WidgetAnimations::createToggleColor(
            Color::hex(timerLabelColorMax), Color::hex(timerLabelColorMin), FADE_DURATION));
}

void ThemedOfferPopUp::showAmount(const Ref<CandyLabel>& label, int amount)
{
    label->setText("x" + std::to_string(amount));
}

void ThemedOfferPopUp::explainChest(const char* groupId, int level)
{
    // Clears earlier listeners first, so filling the pop-up again does not make one tap open the
    // chest's description twice.
    chestInfoButton->signalOnClick.RemoveAllListeners();
    chestInfoButton->signalOnClick.AddListener(
        this, [this, chest = ItemListBuilder::getItem(groupId, level)] { infoButtonClick(chest); });
}

}
