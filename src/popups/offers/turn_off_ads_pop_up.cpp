/*
 * Opens the pop-up over the active scene and fills it for one product: title, crystals and price.
 * A click on the button goes out through onBuyClick, and whoever handles the purchase calls
 * purchaseSuccess once it is paid.
 */
#include "popups/offers/turn_off_ads_pop_up.h"

#include "backend/config/pricelist_manager.h"
#include "data/translations/translation.h"
#include "runtime/util/numbers_format.h"
#include "shell/widgets/candy_button.h"
#include "shop/payments/product_id.h"

namespace quarrytide {

Task<bool> TurnOffAdsPopUp::createPopUp(PaymentProductId productId, Fill<TurnOffAdsPopUp> callback)
{
    return show<TurnOffAdsPopUp>(GameScene::activeScene(), initThen(callback, productId));
}

void TurnOffAdsPopUp::init(const PaymentProductId& productId)
{
    setTitle(Translation::_("Remove Ads!"));
    initRewards(productId);
    // Without a known price the button keeps the text that the layout gave it.
    if (const auto price = ProductId::priceById(productId)) buyButton->setButtonText(price->ToString());
    buyButton->signalOnClick.AddListener(onBuyClick);
}

void TurnOffAdsPopUp::initRewards(const PaymentProductId& productId)
{
    // A product without a benefit leaves the label empty.
    if (const auto* benefit = PricelistManager::Instance().getPurchaseBenefit(productId))
        crystalsLabel->setText(NumbersFormat::formatLongNumber(benefit->crystals));
}

void TurnOffAdsPopUp::purchaseSuccess()
{
    // With the button gone first, a second purchase can't be started while the pop-up closes.
    buyButton->object()->setActive(false);
    hideInitiated();
}

}
