/*
 * Builds the widgets of three things: a bundle's market row, a prize piece, and the pop-up that
 * shows such pieces in a list. Each layOut adds its component to the given root and hands the new
 * parts to the component's fields. Labels made with an empty text get it later, when an offer is
 * bound to the component.
 */
#include "engine/ui/panel.h"
#include "shell/layouts/pop_up_frame.h"
#include "shop/bundles/bundle_pop_up_piece.h"
#include "shop/bundles/shop_bundle_one_row.h"
#include "shop/bundles/shop_bundle_pop_up.h"
#include "shop/market/offer_card.h"
#include "world/art/hud/hud_art.h"
#include "world/art/hud/icons.h"

namespace quarrytide {

void ShopBundleOneRow::layOut(Ref<SceneObject> root)
{
    const auto row = root->addComponent<ShopBundleOneRow>();
    const OfferCard card(root, Palette::orange);
    row->itemName = card.addTitle();
    row->bundleSprite = card.addLargePicture();
    row->itemQuantityLeft = card.addQuantityLeft();
    row->infoButton = card.addInfoButton();
    // Both buttons are built here. Binding an offer then decides by the stock left which of them
    // is active.
    row->buyButton = card.button.moneyButton();
    row->unavailableButton = card.addUnavailableButton();
}

void BundlePopUpPiece::layOut(Ref<SceneObject> root)
{
    const auto piece = root->addComponent<BundlePopUpPiece>();
    Place whole = Place(root, {}).middle(306, 280);
    piece->plusSprite = whole.right(64, 12).picture(HudArt::plus())->object();
    piece->plusSprite->setName("Plus");
    Place plate = whole.plate(Palette::cream);
    piece->quantity = plate.bottom(60).label("", {.size = 46, .color = CandyLabel::LabelColor::SceneLabelColor});
    piece->spriteViewer = OfferCard::addItemViewer(plate);
    piece->chestInfoButton = OfferCard::addInfoButton(plate.top(60).right(60));
}

void ShopBundlePopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1120, 600}, "", Palette::orange);
    const auto popUp = root->addComponent<ShopBundlePopUp>();
    popUp->bundleLabel = frame.title;
    // Kept as a template, because the number of pieces is known only once a bundle is given.
    popUp->popUpPiece = Template(BundlePopUpPiece::TEMPLATE);

    Place inside = frame.inside;
    Place value = inside.bottom(96, 8).middle(860, 96);
    // Each left() takes its width off the place, so the order of these calls is the order on
    // screen: caption, crystal icon, then the number in what remains of the 860.
    value.left(440, 14).label(_("Total value:"), {.size = 42, .align = TextAlign::Right});
    value.left(80, 6).picture(Icons::of(Icon::Crystals));
    popUp->crystalsProfit =
        value.label("", {.size = 48, .color = CandyLabel::LabelColor::SceneLabelColor, .align = TextAlign::Left});

    // The list comes after bottom() has taken the total's row away, so it gets the space above
    // that row.
    const ListParts list = inside.strip();
    popUp->scrollView = list.view;
    popUp->scrollPanel = list.view->panel();
    popUp->table = list.table;
}

}
