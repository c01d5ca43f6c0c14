#pragma once

#include "shop/offers/themed_offer.h"
#include "shop/sales/base_sales_route.h"
#include "shop/sales/sale_pop_up.h"

namespace quarrytide {

class MergeWorldSceneBase;
struct MergeItem;
struct MergeMoveResult;

// The route of a themed offer. Each offer adds a registerOffer(), which the world scene calls once and which starts
// the offer whenever the board makes it fitting.
class ThemedOfferRoute : public BaseSalesRoute {
public:
    // A timed offer shows itself once in each world. An instant one shows at each start.
    static void commonRoute(const ThemedOffer& offer, Ref<GameScene> scene, const MiniRouteParams& args);
    static SaleShowSaver& saleShowSaver(SaleType type);

protected:
    using Scene = Ref<MergeWorldSceneBase>;
    using Runner = Ref<MergeGameRunner>;

    explicit ThemedOfferRoute(SaleType type)
        : offer(ThemedOffer::of(type))
    {
    }

    static void tryToStart(SaleType type, Runner runner, const MergeItem* item = nullptr);
    // Calls back with the first item that each merge makes, for as long as the scene lives.
    static void onEachMerge(Scene scene, Runner runner, std::function<void(const MergeItem& merged)> callback);

    std::string routeId() const final { return offer.routeId; }
    SaleShowSaver& showSaver() const final { return saleShowSaver(offer.type); }

private:
    const ThemedOffer& offer;
};

// The route that shows the offer of this kind in that pop-up.
template <SaleType type, class OfferPopUp>
class ThemedOfferRouteOf : public ThemedOfferRoute {
public:
    ThemedOfferRouteOf()
        : ThemedOfferRoute(type)
    {
    }

protected:
    static void tryToStart(Runner runner, const MergeItem* item = nullptr)
    {
        ThemedOfferRoute::tryToStart(type, runner, item);
    }

private:
    Task<bool> showPopUp(CallbackSuccess onPurchaseEnd) final
    {
        return SalePopUp::showPopUp<OfferPopUp>(scene, concreteSale, gameRunner, std::move(onPurchaseEnd));
    }
};

}
