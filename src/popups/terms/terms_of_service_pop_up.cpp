/*
 * Fills the terms pop-up and wires its buttons. Reject and Reconsider only switch between the two
 * modes, while Accept records the answer and starts the closing.
 */
#include "popups/terms/terms_of_service_pop_up.h"

#include "backend/config/game_config.h"
#include "data/translations/translation.h"
#include "runtime/util/is_package_installed.h"

namespace quarrytide {

Task<bool> TermsOfServicePopUp::createPopUp(Ref<GameScene> parent, Fill<TermsOfServicePopUp> callback)
{
    return show<TermsOfServicePopUp>(parent, initThen(callback));
}

void TermsOfServicePopUp::init()
{
    setTitle(Translation::_("Terms of Service"));
    labelTermsOfService->setText(createLink(Translation::_("Terms of Service")));
    labelPrivacyPolicy->setText(createLink(Translation::_("Privacy Policy")));
    // The address is asked for at the tap and not when the pop-up opens, so a configuration that
    // changes in between is respected.
    linkTermsOfService->signalOnClick.AddListener([] { IsPackageInstalled::openUrl(GameConfig::TermsOfServiceUrl()); });
    linkPrivacyPolicy->signalOnClick.AddListener([] { IsPackageInstalled::openUrl(GameConfig::PrivacyPolicyUrl()); });

    buttonAccept->signalOnClick.AddListener(this, [this] {
        // This must come before the hiding starts, since tryToClose answers with this flag and
        // refuses while it is false.
        accepted = true;
        hideInitiated();
    });
    buttonReject->signalOnClick.AddListener(this, [this] { stateLayout->setState(Mode::Reconsider); });
    buttonReconsider->signalOnClick.AddListener(this, [this] { stateLayout->setState(Mode::Terms); });
    stateLayout->setState(Mode::Terms);
}

}
