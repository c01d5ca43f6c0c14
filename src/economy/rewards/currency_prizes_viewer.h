#pragma once

#include "board/view/fly_destinations_type.h"
#include "economy/rewards/currency_prize_logic.h"
#include "engine/scene/template.h"
#include "world/feedback/fly_params.h"

namespace quarrytide {

class CurrencyPrizeViewer;
class Place;
class Table;
class WorldIconStorage;

struct CurrencyPrizesViewerInfo {
    PaymentCurrency currency = PaymentCurrency::Coins;
    Ref<CurrencyPrizeViewer> viewer;
};

// The row of prizes in a pop-up. When the reward is taken, they fly to their counters one after the other.
//
//     popUp->prizesViewer = CurrencyPrizesViewer::addTo(inside.bottom(220));
//     ...
//     prizesViewer->init(reward, *worldIconStorage);
//     co_await prizesViewer->showFlyAnimation(PrizeAnimationStyle::Apply, DestinationPositions::Default, 200);
class CurrencyPrizesViewer : public Component {
public:
    // The prizes stand in the middle of the place. The row shrinks when they would not fit.
    static Ref<CurrencyPrizesViewer> addTo(const Place& place);

    Template prizePrefab;
    Ref<Table> prizeTable;

    // Both replace the icons. They change nothing while the backend's time is unknown.
    void init(std::vector<CurrencyPrizeInfo> newPrizes, const WorldIconStorage& worldIconStorage);
    void init(const TransactionBenefit& benefit, const WorldIconStorage& worldIconStorage);
    void clear() { shown.clear(); } // Forgets the icons. They stay on the screen until the next init().
    const std::vector<CurrencyPrizesViewerInfo>& viewers() const { return shown; }

    // The interval, in milliseconds, follows each icon. The task ends when all flights have ended, also when the
    // pop-up or the scene is destroyed meanwhile.
    Task<> showFlyAnimation(PrizeAnimationStyle style, DestinationPositions positions, int interval);
    Task<> showReverseFlyAnimation(PrizeAnimationStyle style, DestinationPositions positions, int interval);
    // Flies a reward that is credited already, from a row that stays hidden.
    Task<> showFlyAnimationAndHide(
        const TransactionBenefit& benefit, const WorldIconStorage& worldIconStorage, DestinationPositions positions);

private:
    using Flight = std::function<Task<>(const CurrencyPrizesViewerInfo&)>;

    bool joinShownIcon(const CurrencyPrizeInfo& prize) const;
    void addIcon(CurrencyPrizeInfo& prize, const WorldIconStorage& worldIconStorage);
    Task<> flyEach(Flight flight, int interval);
    Task<> flyIcon(CurrencyPrizesViewerInfo icon, PrizeAnimationStyle style, DestinationPositions positions);
    Task<> hideAfter(Task<> flight);

    std::optional<std::vector<CurrencyPrizeInfo>> prizes; // None before the first init().
    std::vector<CurrencyPrizesViewerInfo> shown;
    std::vector<Ref<CurrencyPrizeViewer>> flying;
};

}
