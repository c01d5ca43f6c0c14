/*
 * Puts a sale's price, sticker and timed button side by side on a scene and checks the texts they
 * show, then lets the items of a row fly to the coin counter. Both tests cut one rectangle into
 * columns for their widgets and wait before they check. The first needs no more than a login,
 * while the second enters the game, because it measures against the coin counter of the running
 * scene.
 */
#include "shop/sales/sales_test.h"

#include "shell/layouts/place.h"
#include "shell/spare/sale_items_view.h"
#include "shop/sale_widgets/sale_sticker.h"
#include "shop/spare/items_view_fly_animation.h"
#include "shop/spare/sale_button.h"
#include "shop/spare/sale_price.h"
#include "world/art/hud/icons.h"
#include "world/board_view/table_sprite.h"
#include "world/feedback/consumable_prize_destination.h"

namespace quarrytide {

namespace {

using SaleWidgets = SalesTest;

TEST_F(SaleWidgets, ShowASalesPriceDiscountAndTime)
{
    logIn();
    const Own<ISaleInfo> info = sales().getSaleInfoById("SuperStarterPack");
    info->currentTableId = "main";
    info->initPurchaseId();
    const Place row(scene()->object(), {-500, -80, 1000, 160});

    const auto price = SalePrice::addTo(row.column(0, 3));
    const SalePriceParams params{SalePrice::BackgroundState::Pink, info};
    price->init(&params);
    const auto sticker = SaleSticker::addTo(row.column(1, 3).middle(200, 200), "");
    sticker->setStyle(SaleStickerState::Yellow, Color::hex(Palette::red));
    sticker->initContent("-30%");
    const auto button = SaleButton::addTo(row.column(2, 3), "Sale");
    // The second setup has to replace the first: three hours less the wait of 1.5 seconds reads 2h
    // 59m, while a leftover of the first would read 4h 59m.
    for (const int hours : {5, 3}) button->createSaleButton({info, BackendTime::Now() + TimeUtilsMS::hours(hours)});
    wait(1.5);
    EXPECT_TRUE(shows("$4.99") && shows("-30%") && shows("2h 59m"));
    screenshot("all");

    // Two setups must still give one signal for one tap.
    int clicks = 0;
    button->signalSaleClick.AddListener(button, [&] { ++clicks; });
    tap(button->button);
    EXPECT_EQ(clicks, 1);
}

TEST_F(SaleWidgets, WhatARowHoldsFliesToTheCoins)
{
    enterAtLevel(2);
    const Place row(scene()->object(), {-200, -50, 400, 100});
    const auto flight = row.object("Row")->addComponent<ItemsViewFlyAnimation>();
    // What flies becomes a child of this zone, so the callback finds it as child(0).
    flight->animationZone = flight->object();
    flight->itemsView = flight->object()->addComponent<SaleItemsView>();
    for (int i = 0; i < 2; ++i)
        flight->itemsView->purchaseItems.push_back(
            row.column(i, 2).picture(Icons::of(Icon::Banknotes))->object()->addComponent<PopUpPurchaseItem>());
    flight->itemsView->purchaseItems[0]->cachedItem = PurchaseItem{PurchaseModeState::Coins, 5};

    std::vector<float> misses;
    flight->startFly(0.5f, [&] {
        const auto counter = as<MergeWorldSceneBase>(scene())->coinsPrizeDestination->destination();
        misses.push_back((flight->object()->child(0)->worldPosition() - counter->worldPosition()).length());
    });
    wait(1.2);
    // A single matcher also demands that the callback ran exactly once.
    EXPECT_THAT(misses, testing::ElementsAre(testing::Lt(1)));
    EXPECT_EQ(flight->object()->childCount(), 0u);
}

}

}
