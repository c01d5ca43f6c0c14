/*
 * Leads a themed offer from its trigger to its pop-up. A board event reaches tryToStart, which
 * hands the table and the item to SalesRoute; commonRoute then shows a timed offer through
 * showOnce and an instant one directly. The record of shown offers is kept here by sale type,
 * shared by routes and descriptions.
 */
#include "shop/offers/themed_offer_route.h"

#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_item.h"
#include "shop/sales/sale.h"
#include "shop/sales/sale_manager.h"
#include "shop/sales/sales_route.h"
#include "world/composition/i_sale_scene.h"
#include "world/composition/merge_world_scene_base.h"

#include <map>

namespace quarrytide {

namespace {
PerRun<std::map<SaleType, SaleShowSaver>> themedShowSavers;
}

SaleShowSaver& ThemedOfferRoute::saleShowSaver(SaleType type)
{
    // The first question about a type creates an empty record, so no type has to be registered
    // beforehand.
    return (*themedShowSavers)[type];
}

// The start of an instant offer is over at once and only counts for its interval, so its pop-up gets a sale of its own.
void ThemedOfferRoute::commonRoute(const ThemedOffer& offer, Ref<GameScene> scene, const MiniRouteParams& args)
{
    if (!offer.isInstant()) return showOnce(scene, args, offer.saleId, offer.makeRoute());
    // A scene that cannot show sales drops the instant offer without a pop-up.
    if (!as<ISaleScene>(scene)) return;
    const auto sale = make<Sale>(Sale{SaleManager::Instance().getSaleInfoById(offer.saleId), BackendTime::Unknown});
    // The item has to be set before the route starts, so that the pop-up can read which merge
    // brought it up.
    sale->info->saleItem = args.item;
    startRoute(scene, sale, offer.makeRoute(), {});
}

void ThemedOfferRoute::tryToStart(SaleType type, Runner runner, const MergeItem* item)
{
    MiniRouteParams params;
    params.currentTableId = runner->currentTableId();
    params.item = item;
    SalesRoute::tryToStartConcreteSale(type, params);
}

void ThemedOfferRoute::onEachMerge(Scene scene, Runner runner, std::function<void(const MergeItem&)> callback)
{
    // The subscription is tied to the scene's context, and the callback is copied into it, so the
    // caller's own copy may go.
    runner->mergeMechanics->lastMove.subscribe(scene->context, [callback](const MergeMoveResult& move) {
        // Other kinds of move, and merges that produced nothing, are passed over. This check also
        // makes front() valid on the next line.
        if (move.moveType != MoveType::CellMerge || move.newItemsProduced.empty()) return;
        if (const auto merged = contentOf(move.newItemsProduced.front())) callback(*merged->item);
    });
}

}
