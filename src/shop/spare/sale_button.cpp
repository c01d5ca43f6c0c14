/*
 * Shows the button with a sale's countdown and passes its clicks on through signalSaleClick.
 */
#include "shop/spare/sale_button.h"

#include "shell/widgets/backward_timer.h"
#include "shell/widgets/gg_button.h"
#include "shop/sales/sale.h"

namespace quarrytide {

void SaleButton::createSaleButton(const Sale& sale)
{
    button->setActive(true);
    timerScript->startTimer(sale.endTime);
    const SignalVoid& clicks = button->component<GGButton>()->signalOnClick;
    // Removed first, so that a second sale on this button doesn't make one click count twice.
    clicks.RemoveListener(this);
    clicks.AddListener(this, &SaleButton::buttonClick);
}

void SaleButton::hide() const
{
    if (!button) return logError("button is null");
    button->setActive(false);
}

}
