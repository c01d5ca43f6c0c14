/*
 * Asks the last-chance question and turns the answer into a bool: No and closing the question both
 * bring the offer back.
 */
#include "events/battle_pass/screens/last_chance.h"

#include "data/translations/translation.h"
#include "popups/offers/sure_offer_pop_up.h"

namespace quarrytide {

Task<bool> LastChance::wantsOfferAgain(Ref<GameScene> scene)
{
    if (!scene) co_return false;
    const auto answer = co_await SureOfferPopUp::create(scene, {}, {}, Translation::_("Last Chance"));
    co_return answer == MessageAnswer::No || answer == MessageAnswer::Close;
}

}
