/*
 * Flies the bought prizes from their row to the counters. showFlyAnimation places the shared
 * prizesViewer at the row, refills it with the bundle and launches it, and animationStarted is
 * true for the length of the flight.
 */
#include "shop/market/purchases_pop_up_base.h"

#include "economy/rewards/currency_prizes_viewer.h"
#include "engine/scene/scene_object.h"
#include "runtime/util/scope_exit.h"
#include "shop/market/i_purchase_row_piece.h"
#include "shop/market/in_game_purchase.h"

#include <algorithm>

namespace quarrytide {

bool PurchasesPopUpBase::listsOffer(const std::string& offerId) const
{
    // No list means no restriction, whereas an empty list leaves out all offers.
    return !tutorialOffers || std::ranges::find(*tutorialOffers, offerId) != tutorialOffers->end();
}

Task<> PurchasesPopUpBase::showFlyAnimation(const InGamePurchase& offer, const WorldIconStorage& worldIconStorage)
{
    return showFlyAnimation(offer.productId, offer.benefit, worldIconStorage);
}

Task<> PurchasesPopUpBase::showFlyAnimation(
    const std::string& itemID, const TransactionBenefit& benefit, const WorldIconStorage& worldIconStorage)
{
    setStartFlyPosition(itemID);
    prizesViewer->clear();
    prizesViewer->init(benefit, worldIconStorage);
    return launchFlyAnimation();
}

void PurchasesPopUpBase::setStartFlyPosition(const std::string& itemID)
{
    if (!prizesViewer) return;
    // References to rows may be empty, so each is tested before its id is read. The first match
    // counts.
    const auto row = std::ranges::find_if(
        instantiatedOffers, [&](const Ref<IPurchaseRowPiece>& piece) { return piece && piece->itemID == itemID; });
    const bool hasRow = row != instantiatedOffers.end();
    // Without a matching row the flight starts at the world's origin.
    prizesViewer->object()->setWorldPosition(hasRow ? (*row)->iconTransform()->worldPosition() : Vector3());
}

Task<> PurchasesPopUpBase::launchFlyAnimation()
{
    constexpr int millisecondsBetweenIcons = 200;
    animationStarted = true;
    // Clears the flag also when the flight ends with an exception; otherwise purchases would stay
    // blocked.
    const ScopeExit landed([this] { animationStarted = false; });
    co_await prizesViewer->showFlyAnimation(
        PrizeAnimationStyle::SubtractBeforeApply, DestinationPositions::Default, millisecondsBetweenIcons);
}

}
