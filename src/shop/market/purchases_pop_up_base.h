#pragma once

#include "shell/scenes/pop_up.h"

namespace quarrytide {

class CurrencyPrizesViewer;
class InGamePurchase;
class IPurchaseRowPiece;
class WorldIconStorage;
struct TransactionBenefit;

// The base of the shops: the market, the energy market and the crystals shop. It knows their rows, and flies what was
// bought from its row to the counters.
class PurchasesPopUpBase : public PopUp {
public:
    Ref<CurrencyPrizesViewer> prizesViewer; // Set by the layout; see OfferCard::addFlightRow().

    std::optional<std::vector<std::string>> tutorialOffers; // When set, the shop lists these offers only.
    std::vector<Ref<IPurchaseRowPiece>> instantiatedOffers;
    bool animationStarted = false; // True during a flight. No purchase may start meanwhile.

    // The tasks end when all has landed, also when the pop-up is destroyed meanwhile.
    Task<> showFlyAnimation(const InGamePurchase& offer, const WorldIconStorage& worldIconStorage);
    Task<> showFlyAnimation(
        const std::string& itemID, const TransactionBenefit& benefit, const WorldIconStorage& worldIconStorage);
    void setStartFlyPosition(const std::string& itemID);
    Task<> launchFlyAnimation();

protected:
    bool listsOffer(const std::string& offerId) const; // False for an offer that a tutorial leaves out.
};

}
