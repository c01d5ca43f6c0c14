/*
 * Keeps a hero's look in step with its order. Changes of the hero or of the orders' status lead to
 * onCellUpdated(), which recalculates the order before the shared work animation refreshes the
 * view. A change of ingredients takes a shorter way and touches the pointer alone. updatePointer()
 * then chooses between the order's bubble, the sign of a locked feature and nothing.
 */
#include "features/orders/orders_animation_extension.h"

#include "board/controllers/i_orders_controller.h"
#include "board/game/all_feature_assets.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_orders_logic.h"
#include "board/model/merge_cell.h"
#include "features/orders/orders_extension.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/table_content_renderer.h"

#include <functional>

namespace quarrytide {

void OrdersAnimationExtension::initAnimation(Ref<MergeGameRunner> gameRunner)
{
    WorkAnimationExtension::initAnimation(gameRunner);
    TableContentRenderer& views = tableContentRenderer();
    views.registerPointer(CellPointerType::Hero, featureAssets()->ordersFeatureAssets.pointerHeroProduced);
    views.registerPointer(CellPointerType::FeatureLocked, featureAssets()->lockedFeaturePointer);
}

void OrdersAnimationExtension::initCell(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    using Self = OrdersAnimationExtension;
    IOrdersController& orders = ordersController();
    // These subscriptions are tied to the view, and both lead to a full update because the order
    // itself may have to be recalculated.
    follow(orders.onHeroChange(), *view, std::bind_front(&Self::onCellUpdated, this));
    follow(orders.ordersStatus(), *view, std::bind_front(&Self::onCellUpdated, this));
    // A crop can change what this hero lacks while the status of all heroes together stays the same.
    follow(orders.onIngredientChange(), *view, std::bind_front(&Self::showOrHidePointer, this));
    WorkAnimationExtension::initCell(cell, view);
}

void OrdersAnimationExtension::onCellUpdated(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    MergeOrdersLogic& orders = *gameRunner()->mergeOrdersLogic;
    // The time limit is updated first and the order is recalculated after it. Both come before the
    // base update, which would otherwise work with the old order.
    orders.updateTimeConstraintForOrdersItem(cell->content());
    orders.recalculateOrdersItem(cell);
    WorkAnimationExtension::onCellUpdated(cell, view);
}

void OrdersAnimationExtension::updatePointer(const Own<MergeCellContent>& hero, CellContentRenderer& view)
{
    // Until heroes are introduced, the locked sign shows on the selected hero alone. Afterwards
    // the bubble shows without selection, except while the hero is reloading, when the pointer is
    // hidden.
    const bool isIntroduced = OrdersExtension::areHeroesIntroduced();
    if (isIntroduced && ordersController().getHeroStatus(hero) != OrderStatus::Reloading)
        show(CellPointerType::Hero, view);
    else if (!isIntroduced && mergeMechanics().isSelectedCell(hero))
        show(CellPointerType::FeatureLocked, view);
    else
        view.hidePointer();
}

}
