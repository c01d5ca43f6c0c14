/*
 * Fills the pop-up that tells about the game: links, version, player identifier and active
 * subscriptions. init() reads everything once from the configuration, the current player and the
 * subscriptions manager, so later changes don't show until it runs again.
 */
#include "shell/messages/info_pop_up.h"

#include "backend/config/game_config.h"
#include "backend/player/api.h"
#include "data/time/time_utils.h"
#include "data/translations/translation.h"
#include "shop/store/subscriptions_core_manager.h"

#include <fmt/ranges.h>

namespace quarrytide {

namespace {
std::string activeSubscriptionsText()
{
    std::vector<std::string> lines;
    for (const auto& subscription : SubscriptionsCoreManager::Instance().getActiveSubscriptions())
        lines.push_back(fmt::format("ID: {}. {} {}", subscription.subscriptionId, Translation::_("Valid until"),
            TimeUtilsMS::getDateAndTimeString(subscription.validUntil.asDeviceTime())));
    // Without this case the label would stay blank, as joining no lines gives an empty text.
    if (lines.empty()) return Translation::_("You don't have active subscriptions");
    return fmt::to_string(fmt::join(lines, "\n"));
}
}

void InfoPopUp::createPopUp(Ref<GameScene> parent, std::function<void(Ref<InfoPopUp>)> callback)
{
    openPopUp<InfoPopUp>(parent, initThen(callback));
}

void InfoPopUp::init()
{
    // The address is read at the click and not here, and the listener captures nothing, so it
    // keeps no hold on the pop-up.
    privacyPolicyButton->signalOnClick.AddListener([] { IsPackageInstalled::openUrl(GameConfig::PrivacyPolicyUrl()); });
    termsOfUseButton->signalOnClick.AddListener([] { IsPackageInstalled::openUrl(GameConfig::TermsOfServiceUrl()); });
    setTitle(Translation::_("About"));
    labelRightReserved->setText(GameConfig::GameName() + "™ " + Translation::_("All Rights Reserved."));
    labelGameVersion->setText(Translation::_("Your game version:") + " " + GameConfig::ApplicationVersion());

    const auto& player = Api::Instance().currentPlayer();
    const std::string displayId = player ? player->displayId : "";
    // Without a player, or with one whose identifier is empty, the whole label is hidden, or its
    // heading would stand there alone.
    labelPlayerID->object()->setActive(!displayId.empty());
    labelPlayerID->setText(Translation::_("Your player identifier:") + "\n" + displayId);

    _labelSubscriptionInfo->setText(activeSubscriptionsText());
    // The log gets the manager's debug text, while the label above shows active subscriptions.
    logInfo("ALL SUBSCRIPTIONS\n" + SubscriptionsCoreManager::Instance().getSubscriptionsDebugInfo());
}

}
