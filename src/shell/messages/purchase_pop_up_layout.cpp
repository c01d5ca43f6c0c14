/*
 * Lays out the purchase window and arranges its prizes. The room is cut from the bottom up: first
 * the button, then the plate with the status, and the showcase takes the rest. The layout only
 * prepares the large and the small prize template; arrangePrizes() picks one when the number of
 * prizes is known.
 */
#include "economy/rewards/currency_prize_viewer.h"
#include "economy/rewards/currency_prizes_viewer.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/layouts/showcase.h"
#include "shell/messages/purchase_pop_up.h"
#include "world/art/hud/icons.h"

namespace quarrytide {

namespace {
// One or two prizes are shown large; from three on they are small.
constexpr size_t mostLargePrizes = 2;

struct BadgeStroke {
    Vector2 from, to;
};

// Two white strokes on a round plate.
Own<Picture> statusBadge(const std::string& name, unsigned color, BadgeStroke first, BadgeStroke second)
{
    // The badge is registered under its name once, and later calls get that same picture. Two
    // badges therefore need different names, or the second would show the colour and strokes of
    // the first.
    if (!Art::find(name))
        Art::add(name, {84, 84}, [=](Painter& painter) {
            // The brown disc has a radius of 40 and the coloured one 37, which leaves a brown rim
            // 3 wide.
            painter.fill(Shape::disc({42, 42}, 40), Color::hex(Palette::brown));
            painter.fill(Shape::disc({42, 42}, 37), Color::hex(color));
            for (const BadgeStroke& stroke : {first, second})
                painter.fill(Shape::line(stroke.from, stroke.to, 11), Color::hex(0xffffff));
        });
    return Art::get(name);
}
}

void PurchasePopUp::layOutLargePrize(Ref<SceneObject> root)
{
    CurrencyPrizeViewer::layOut(root);
    // The large prize is the usual one scaled as a whole, so changes to the usual layout reach it
    // too.
    root->setLocalScale({1.45f, 1.45f, 1});
}

void PurchasePopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1000, 840}, _("Purchase success!"));
    const auto popUp = root->addComponent<PurchasePopUp>();
    Place inside = frame.inside;
    popUp->continueButton = inside.bottom(120, 16).middle(380, 120).button(_("Continue"));
    popUp->continueButton->object()->setName("ContinueButton");

    Place status = inside.bottom(92, 16).plate();
    // The strokes of the first badge meet at {37, 28}; those of the second cross at {42, 42}, the
    // centre of the plate.
    popUp->purchaseStatusAllIcons = {
        statusBadge("purchase succeeded", Palette::green, {{24, 42}, {37, 28}}, {{37, 28}, {61, 56}}),
        statusBadge("purchase failed", Palette::red, {{28, 28}, {56, 56}}, {{28, 56}, {56, 28}})};
    popUp->purchaseStatusIcon = status.left(64, 12).picture(popUp->purchaseStatusAllIcons.front());
    status.right(64, 12); // This keeps the text in the middle.
    popUp->purchaseStatusLabel = status.label("", {.size = 38});

    inside = Showcase::meadow.addTo(inside);
    // The rays stay outside the goods, so init() can switch them off separately from fading the
    // prizes.
    popUp->shine = inside.object("Shine");
    Place(popUp->shine, {}).middle(380, 380).shine(0xffffff);
    popUp->goods = inside.widget<Widget>("Goods");
    const Place goods = Place::within(popUp->goods);
    popUp->purchaseIcon = goods.middle(260, 260).picture(Icons::of(Icon::Gift));
    popUp->prizesViewer = CurrencyPrizesViewer::addTo(goods);
    popUp->prefabLargePrize = Template(LARGE_PRIZE);
    popUp->prefabSmallPrize = Template(CurrencyPrizeViewer::TEMPLATE);
}

// The table pads each cell on all sides, so the padding is half of the room between two prizes.
void PurchasePopUp::arrangePrizes(size_t count)
{
    Table& table = *prizesViewer->prizeTable;
    if (count > mostLargePrizes) {
        prizesViewer->prizePrefab = prefabSmallPrize;
        // 5 on each side makes 10 between two rows. The horizontal padding and the number of
        // columns stay as the table has them.
        table.padding.y = 10.f / 2;
    } else {
        prizesViewer->prizePrefab = prefabLargePrize;
        // Two prizes get 100 / 2 = 50 on each side, so 100 lies between them. A single one gets
        // 12.5 all round.
        table.padding = Vector2{count == 2 ? 100.f : 25.f, 25} / 2;
        // A count of 0 also ends up here with one column, but showPrizes() hides the viewer then.
        table.columns = count == 2 ? 2 : 1;
    }
}

}
