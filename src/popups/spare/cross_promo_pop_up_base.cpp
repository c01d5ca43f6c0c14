/*
 * Runs a pop-up that promotes a game, with the title and the range of designs left to the derived
 * class. The init call hands over the game and the close callback, and must come before a tap on
 * the play button, which reads the game's package.
 */
#include "popups/spare/cross_promo_pop_up_base.h"

#include "data/translations/translation.h"
#include "engine/core/random.h"
#include "shell/widgets/gg_button.h"
#include "shell/widgets/state_layout.h"
#include "social/spare/promo_game.h"

namespace quarrytide {

void CrossPromoPopUpBase::start()
{
    setTitle(Translation::_(getTitle()));
    signalOnClose.AddListener(this, &CrossPromoPopUpBase::onCloseClick);
}

void CrossPromoPopUpBase::init(Own<PromoGame> promoted, CallbackVoid onClose)
{
    game = std::move(promoted);
    callback = std::move(onClose);
    // The upper bound is not drawn: a minimum of 1 and a maximum of 4 give design 1, 2 or 3.
    popupViewStateLayout->setState(static_cast<PopUpViewState>(Random::range(getMinViewNumber(), getMaxViewNumber())));
    playButton->signalOnClick.AddListener(this, &CrossPromoPopUpBase::onPlayClick);
}

void CrossPromoPopUpBase::onPlayClick()
{
    IsPackageInstalled::openPackageOrInstall(game->package);
}

void CrossPromoPopUpBase::onCloseClick()
{
    // The callback is emptied before it runs, so a second close, even one raised from inside it,
    // does nothing.
    if (const CallbackVoid once = std::exchange(callback, {})) once();
}

}
