/*
 * Builds the sheet as a layer of its own, with a shade over the whole screen and a card with
 * heading, product row, note and two buttons. The parts are cut from the card's free area one
 * after another, so the order of the calls decides the layout. Both buttons end in
 * StoreSheet::close(), which gives answer() its value.
 */
#include "backend/config/game_config.h"
#include "engine/device/store.h"
#include "engine/ui/button.h"
#include "services/bridge/desk_layer.h"
#include "shell/layouts/place.h"
#include "shop/records/in_app_price.h"
#include "shop/store/store_sheet.h"
#include "world/art/hud/icons.h"

namespace quarrytide {

namespace {
// The store is not part of the game, so it is plain and cool where the game is wooden and warm.
constexpr unsigned sheetPaper = 0xf7f9fc, sheetRow = 0xe4eaf3, sheetNote = 0xdff3d2;

Own<Picture> sheetShade()
{
    constexpr auto name = "store sheet shade";
    // The picture is painted at the first use and found by its name afterwards. One flat colour
    // needs no more than 16 by 16 to fill a screen.
    if (!Art::find(name))
        Art::add(name, {16, 16},
            [](Painter& painter) { painter.fill(Shape::box(painter.box()), Color::hex(Palette::night)); });
    return Art::get(name);
}

// It takes all clicks that miss the card.
Ref<Sprite> addShade(const Place& screen)
{
    const auto shade = screen.widget<Sprite>("Shade");
    shade->picture = sheetShade();
    shade->anchors.fullScreen = true;
    const auto button = shade->object()->addComponent<Button>();
    // Empty looks and a scale of 1 keep the shade from changing when it is pressed.
    button->looks = {};
    button->pressedScale = 1;
    return shade;
}

void layOutProductRow(Place row, const StoreProduct& product)
{
    const bool isSubscription = product.kind == StoreProductKind::Subscription;
    row.left(140, 20).picture(Icons::of(isSubscription ? Icon::Vip : Icon::Gift));
    const InAppPrice price{product.price, product.currency};
    // Icon and price take their widths from the two sides first, and the texts get what remains
    // between them.
    row.right(230, 12).inset(16, 0).label(price.ToString(), {.size = 60, .align = TextAlign::Right});
    const Place texts = row.inset(0, 14);
    // The title is asked for when the sheet opens, not when the product is registered, so it can
    // follow what has changed since.
    texts.row(0, 2, 0).label(product.title(), {.size = 46, .align = TextAlign::Left});
    texts.row(1, 2, 0).label(GameConfig::GameName(), {.size = 32, .align = TextAlign::Left});
}
}

Ref<StoreSheet> StoreSheet::open(const StoreProduct& product)
{
    const auto root = createDeskLayer("StoreSheet", 2);
    const auto sheet = root->addComponent<StoreSheet>();
    const Place screen(root, {});
    sheet->dimming = addShade(screen);
    sheet->card = screen.middle(900, 600).picture(StockArt::plate(sheetPaper));
    Place inside = Place::within(sheet->card).inset(44, 36);

    Place heading = inside.top(72, 20);
    heading.left(72, 16).picture(Icons::of(Icon::RealMoney));
    heading.label(_("Store"), {.size = 48, .align = TextAlign::Left});
    layOutProductRow(inside.top(168, 20).plate(sheetRow), product);

    const Place buttons = inside.bottom(120, 24);
    // The note comes after the buttons have been cut off, as it fills the rest: 600 - 2 * 36 =
    // 528, less 92 for the heading, 188 for the row and 144 for the buttons, leaves 104.
    inside.plate(sheetNote).label(_("No real money is charged."), {.size = 38});
    const auto cancel = buttons.column(0, 2).button(_("Cancel"), {.color = Palette::grey});
    cancel->object()->setName("Cancel");
    cancel->signalOnClick.AddListener(sheet, [sheet] { sheet->close(false); });
    const auto buy = buttons.column(1, 2).button(_("Buy"));
    buy->object()->setName("Buy");
    buy->signalOnClick.AddListener(sheet, [sheet] { sheet->close(true); });
    // The second click of a double click in the shop answers nothing.
    cancel->mustBeSeen = buy->mustBeSeen = true;

    // One step at 0 seconds puts the card 900 below its place and makes the shade clear, so the
    // finished sheet doesn't flash up before the first frame.
    sheet->rise();
    return sheet;
}

}
