/*
 * Fills a buy button with a price, a period and a trial tag, taken either from a subscription or
 * from a single product. init() looks the subscription up by its id and leaves the labels alone
 * when there is none.
 */
#include "shop/vip/vip_buy_button.h"

#include "data/translations/translation.h"
#include "shop/store/in_app_product.h"
#include "shop/store/subscriptions_core_manager.h"

namespace quarrytide {

void VipBuyButton::init(const std::string& subscriptionId)
{
    const auto subscription = SubscriptionsCoreManager::Instance().getSubscription(subscriptionId);
    // Set both ways, so a later init() with an id that is found shows the button again.
    object()->setActive(static_cast<bool>(subscription));
    if (!subscription) return;
    setPrice(*subscription);
    setDurationLabel(*subscription);
    setTrialLabel(*subscription);
}

void VipBuyButton::setProductData(const InAppProduct& product) const
{
    _button->setButtonText(product.price.ToString());
    _freeTrialTag->setActive(false);
    _durationLabel->object()->setActive(false);
}

void VipBuyButton::setPrice(const InAppSubscription& subscription) const
{
    _button->setButtonText(subscription.price.ToString());
}

void VipBuyButton::setDurationLabel(const InAppSubscription& subscription) const
{
    _durationLabel->setText(subscription.subscriptionMetadata.subscriptionDuration.displayText());
}

void VipBuyButton::setTrialLabel(const InAppSubscription& subscription) const
{
    const auto& trial = subscription.subscriptionMetadata.trialDuration;
    _freeTrialTag->setActive(trial.has_value());
    // Without a trial the label keeps its old text, which is hidden along with the tag around it.
    if (trial) _freeTrialLabel->setText(trial->displayText() + ' ' + Translation::_("Free Trial"));
}

}
