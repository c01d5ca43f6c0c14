/*
 * Binds the daily deal to its row, shows its prizes and reacts when the countdown ends.
 * assignParams stores the deal, restarts the timer and chooses between the sale and the
 * out-of-stock look, with isOnSale as the test. It adds no prizes: setupSprite does that from the
 * stored deal and has to follow. At midnight a row that is not on sale fetches the current deal
 * through updateOffer, which makes both calls.
 */
#include "shop/daily_deals/daily_deal_one_row.h"

#include "board/game/merge_game_runner.h"
#include "board/view/i_rendering_api.h"
#include "engine/ui/table.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/state_layout.h"
#include "shop/daily_deals/daily_deals_definitions.h"
#include "shop/daily_deals/prize_spot.h"
#include "shop/daily_deals/singular_daily_deal.h"
#include "shop/market/i_market_routing.h"
#include "shop/market/shown_prize.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/pointers/centered_timer.h"

#include <algorithm>

namespace quarrytide {

Ref<IPurchaseRowPiece> DailyDealOneRow::instantiateDailyDeal(const Template& piece, Own<SingularDailyDeal> deal,
    const Ref<SceneObject>& parent, const Ref<IMarketRouting>& route)
{
    const auto row = piece.instantiate<DailyDealOneRow>(parent);
    row->assignParams(std::move(deal), route);
    return row;
}

void DailyDealOneRow::assignParams(Own<SingularDailyDeal> offer, Ref<IMarketRouting> route)
{
    if (!object()) return;
    currentOffer = std::move(offer);
    currentRoute = route;
    currentButton = buyButton;
    // The row needs an id even when there is no deal to take one from.
    itemID = currentOffer ? currentOffer->productId : DailyDealsDefinitions::FEATURE_KEY;
    // A negative day becomes 0 before the cast, as it would turn into a huge unsigned number. The
    // remainder then goes round the pictures: with eight of them, day 10 shows the one at index 2.
    const auto day = static_cast<size_t>(std::max(0, DailyDealsUtils::getCurrentDay()));
    hero->picture = heroesSprites[day % heroesSprites.size()];

    // Ends the subscription of the previous binding. Otherwise midnight would call onMidnight once
    // for each binding so far.
    context->unsubscribeAll();
    centeredTimer->initTimer(BackendTime::deviceNextDayTime(), TimeFormatType::ShortTwoComponents);
    centeredTimer->timer->signalOnTimeUp.subscribe(context, [this] { onMidnight(); });

    if (isOnSale()) {
        buyButton->setButtonText(currentOffer->getPrice());
        bindOneTap([this] { currentRoute->startInnerPurchase(currentOffer); });
        dealStyle->setState(DailyDealStyle::Default);
    } else {
        // The listener of an earlier deal is removed along with its prizes, so nothing of it can
        // still be bought from this row.
        buyButton->signalOnClick.RemoveAllListeners();
        table->object()->destroyChildren();
        dealStyle->setState(DailyDealStyle::OutOfStock);
    }
}

bool DailyDealOneRow::isOnSale() const
{
    return currentOffer && currentOffer->realMoneyProduct && !DailyDealsUtils::isBought();
}

void DailyDealOneRow::onMidnight()
{
    // The test is made at midnight and not when the row is bound, so a purchase made in between
    // counts.
    if (isOnSale())
        dealStyle->setState(DailyDealStyle::LastChance);
    else
        updateOffer();
}

void DailyDealOneRow::updateOffer()
{
    assignParams(DailyDealsDefinitions::getDeal(), currentRoute);
    setupSprite();
}

Ref<SceneObject> DailyDealOneRow::iconTransform() const
{
    return hero->object();
}

// ---- The prizes ---------------------------------------------------------------------------------------------------

void DailyDealOneRow::setupSprite()
{
    table->object()->destroyChildren();
    // The prizes are read from the current offer, which may be null when nothing is on sale.
    if (!isOnSale()) return;
    const auto spots = addPrizeSpots();
    // The shrink grows with the number of prizes. Three of them take 45 off both sides, so a spot
    // of 180 by 166 becomes 135 by 121.
    const float shrink = PER_ITEM_SHRINK * static_cast<float>(spots.size());
    for (const auto& spot : spots) spot->adjustSize(spot->dimension() - Vector2{shrink, shrink});
    // The table is laid out last, because it must use the reduced sizes.
    table->reposition();
}

std::vector<Ref<PrizeSpot>> DailyDealOneRow::addPrizeSpots() const
{
    const Ref<MergeGameRunner> runner = currentRoute->gameRunner;
    std::vector<Ref<PrizeSpot>> spots;
    const auto add = [&](const SpritesParameters* picture, const ShownPrize& prize) {
        spots.push_back(prizeSpot.instantiate<PrizeSpot>(table->object()));
        spots.back()->setupItem(picture, prize.item, runner, prize.caption);
    };
    const auto addCurrency = [&](PaymentCurrency currency, int amount) {
        // An amount of zero gets no spot. A currency has no item, so the prize carries just the
        // caption and the picture comes from the storage.
        if (amount > 0) add(spritesStorage.dictionary().get(currency), ShownPrize::counted({}, amount));
    };

    const TransactionBenefit& bundle = currentOffer->benefit;
    addCurrency(PaymentCurrency::Crystals, bundle.crystals);
    addCurrency(PaymentCurrency::Coins, bundle.coins);
    // These follow the crystals and the coins, so the spots are created in that order. Each of
    // these prizes must have an item, because its picture is looked up by it.
    for (const ShownPrize& prize : ShownPrize::energyAndItemsOf(bundle, *runner))
        add(runner->renderingApi()->itemsRendering().getSpriteParametersForItem(*prize.item), prize);
    return spots;
}

}
