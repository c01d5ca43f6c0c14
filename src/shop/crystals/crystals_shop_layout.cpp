/*
 * Builds the widgets of a crystal pack's row and of the pop-up that holds such rows. The pop-up
 * gets an empty shelf and two templates, one for packs and one for VIP, from which the rows are
 * made at run time.
 */
#include "engine/ui/panel.h"
#include "shell/layouts/pop_up_frame.h"
#include "shop/crystals/crystals_market_pop_up.h"
#include "shop/market/offer_card.h"
#include "shop/vip/vip_offer_row_piece.h"
#include "world/board_view/merge_item_sprite_viewer.h"

namespace quarrytide {

void CrystalsRowPiece::layOut(Ref<SceneObject> root)
{
    const auto row = root->addComponent<CrystalsRowPiece>();
    const OfferCard card(root, Palette::blue);
    row->itemName = card.addTitle();
    row->itemSprite = card.addItemViewer();
    row->itemAmount = card.addAmountBelow();
    row->titleButton = card.button.moneyButton();
}

void CrystalsMarketPopUp::layOut(Ref<SceneObject> root)
{
    // The frame leaves 30 of the screen's width free, up to a limit of 1830. A width of 1280 gives
    // 1250, and one of 2400 gives 1830.
    const PopUpFrame frame(root, {std::min(1830.0f, UiScreen::width() - 30), 690}, _("Crystals"));
    const auto popUp = root->addComponent<CrystalsMarketPopUp>();
    const Place shelf = frame.inside.inset(-8, 0);
    const ListParts list = OfferCard::addShelf(shelf);
    popUp->uiScrollView = list.view;
    popUp->itemsScroll = list.view->panel();
    popUp->itemsGrid = list.table;
    popUp->offerPiece = Template(CrystalsRowPiece::TEMPLATE);
    popUp->vipOfferPiece = Template(VipOfferRowPiece::TEMPLATE);
    popUp->prizesViewer = OfferCard::addFlightRow(shelf);
}

}
