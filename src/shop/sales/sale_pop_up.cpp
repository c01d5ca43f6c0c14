/*
 * Carries a purchase through a sale's pop-up. open() stores the sale, lets the subclass fill the
 * pop-up and connects the signals; sellWith() ties a button to the purchase, whose result returns
 * through signalOnPurchaseEnd.
 */
#include "shop/sales/sale_pop_up.h"

#include "board/game/merge_game_runner.h"
#include "data/translations/translation.h"
#include "popups/contents/info_content_overview_pop_up.h"
#include "shell/widgets/candy_button.h"
#include "shop/payments/payments_manager.h"
#include "shop/sales/sale_manager.h"

#include <fmt/format.h>

namespace quarrytide {

void SalePopUp::open(Own<Sale> shownSale, Ref<MergeGameRunner> runner, CallbackSuccess onPurchaseEnd)
{
    sale = std::move(shownSale);
    gameRunner = runner;
    init();

    signalOnClose.AddListener(this, [onPurchaseEnd] { onPurchaseEnd(false); });
    signalOnPurchaseEnd.AddListener(this, [this](bool success) {
        if (success) return hide();
        // A failure fills the pop-up again because onBuyClick() has taken the listener off the
        // button; calling sellWith() puts it back.
        if (!hideStarted()) init();
    });
    signalOnPurchaseEnd.AddUnownedListener([onPurchaseEnd](bool success) {
        if (success) onPurchaseEnd(true);
    });
}

void SalePopUp::setColoredTitle(TranslationKey title, unsigned rgb)
{
    setTitle(fmt::format("[c][{:06X}]{}[-][/c]", rgb, Translation::_(title)));
}

void SalePopUp::sellWith(const Ref<CandyButton>& button)
{
    currentButton = button;
    // The button may be passed again after a failed purchase, and a second listener would buy
    // twice on one tap.
    button->signalOnClick.RemoveAllListeners();
    button->signalOnClick.AddListener(this, &SalePopUp::onBuyClick);
    initPrice();
}

void SalePopUp::initPrice() const
{
    if (const auto price = SaleManager::getPrice(*sale->info)) currentButton->setButtonText(price->ToString());
}

void SalePopUp::onBuyClick()
{
    if (hideStarted()) return;
    // Further taps do nothing while the purchase runs.
    currentButton->signalOnClick.RemoveAllListeners();
    forget(PaymentsManager::buySalePurchase(
        sale, parentScene(), RefererCategory::Offer, nullptr, signalOnPurchaseEnd, rewardTableId()));
}

void SalePopUp::infoButtonClick(ItemRef chest) const
{
    InfoContentOverviewPopUp::createPopUp(GameScene::activeScene(), gameRunner, chest);
}

}
