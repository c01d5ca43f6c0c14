/*
 * Lays out the pop-up that sells an island: its picture on the left, three benefits beside it, and
 * the buy button below them. The route later chooses the picture and the button through the two
 * state layouts filled here. Title and price stay open until then.
 */
#include "popups/islands/extra_islands_pop_up.h"
#include "popups/islands/island_for_sale.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/widgets/state_layout.h"
#include "world/art/hud/icons.h"
#include "world/art/island/postcards.h"

namespace quarrytide {

namespace {
// Makes one floating picture and a state for each island for sale, which swaps the postcard on it.
// An island added to the list gets its state here, under its own style.
Ref<StateLayout> addIslandPicture(const Place& place)
{
    const Place sea = place.plate(0x58c4ec);
    sea.middle(530, 530).shine(0xffffff);
    const auto picture = sea.middle(520, 520).widget<Sprite>("Island");
    picture->object()->addComponent<Floating>()->height = 5;

    const auto styles = sea.parent->addComponent<StateLayout>();
    for (const IslandForSale& island : IslandForSale::all())
        styles->add(island.style, {StateLayoutNode(picture).with(Postcards::extraIsland(island.cloudId))});
    return styles;
}

void addIslandBenefit(const Place& place, Icon icon, TranslationKey text)
{
    Place row = place.plate();
    // The icon takes a square as high as the row, with a gap of 18, and the label gets the rest.
    row.left(row.area.height, 18).picture(Icons::of(icon));
    row.label(text, {.size = 32, .align = TextAlign::Left});
}
}

void ExtraIslandsPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1240, 750}, "");
    const auto popUp = root->addComponent<ExtraIslandsPopUp>();
    popUp->islandTitle = frame.title;
    Place inside = frame.inside;
    // Space is taken from the inside step by step, so the order counts: first the picture, then
    // the buttons, and the three benefits share what is left.
    popUp->islandStyles = addIslandPicture(inside.left(580, 36));

    // Both buttons lie in the same place, and buttonStyles shows the one that fits the currency.
    const Place price = inside.bottom(124, 24).middle(360, 124);
    popUp->realMoneyButton = price.moneyButton();
    popUp->crystalsButton = price.crystalsButton();
    popUp->buttonStyles = root->addComponent<StateLayout>();
    popUp->buttonStyles->add(ButtonStyle::RealMoney, {popUp->realMoneyButton});
    popUp->buttonStyles->add(ButtonStyle::Crystals, {popUp->crystalsButton});
    for (const auto& button : {popUp->realMoneyButton, popUp->crystalsButton}) {
        button->object()->setName("BuyButton");
        button->object()->addComponent<Beckoning>();
    }

    addIslandBenefit(inside.row(0, 3, 12), Icon::Merge, _("More room to merge and build"));
    addIslandBenefit(inside.row(1, 3, 12), Icon::Chest, _("All the treasures on it"));
    addIslandBenefit(inside.row(2, 3, 12), Icon::Experience, _("Yours for good"));
}

}
