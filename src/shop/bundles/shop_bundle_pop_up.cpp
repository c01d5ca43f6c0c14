/*
 * Opens a pop-up over a scene and lists the prizes of one bundle in it, joined by plus signs.
 * createPopUp sets the game runner before it calls setBenefits, because finding the prizes and
 * drawing their pictures both go through the runner. setBenefits then adds a piece for each prize
 * with addPiece, arranges the list and fills in the texts.
 */
#include "shop/bundles/shop_bundle_pop_up.h"

#include "board/game/merge_game_runner.h"
#include "board/view/i_rendering_api.h"
#include "data/translations/translation.h"
#include "engine/ui/panel.h"
#include "shop/bundles/bundle_pop_up_piece.h"
#include "shop/bundles/shop_bundle_offer.h"
#include "shop/market/chest_info.h"
#include "shop/market/offer_card.h"
#include "shop/market/shown_prize.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/board_view/merge_item_sprite_viewer.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

void ShopBundlePopUp::createPopUp(Ref<GameScene> parent, Own<ShopBundleOffer> offer)
{
    openPopUp<ShopBundlePopUp>(parent, [parent, offer](Ref<ShopBundlePopUp> popUp) {
        const auto world = as<MergeWorldSceneBase>(parent);
        if (!world) return;
        popUp->gameRunner = world->manager;
        popUp->setBenefits(*offer);
        popUp->scrollPanel->depth = GameScene::NextDepth();
    });
}

void ShopBundlePopUp::setBenefits(const ShopBundleOffer& offer)
{
    table->object()->destroyChildren();
    // The crystals piece is added whatever its amount, so last refers to a piece even when the
    // bundle holds nothing else.
    auto last = addPiece(ShownPrize::counted(ShownPrize::topLevelOf("gold-item"), offer.benefit.crystals));
    for (const ShownPrize& prize : ShownPrize::energyAndItemsOf(offer.benefit, *gameRunner)) last = addPiece(prize);
    // A plus sign stands between two prizes, so the final piece hides its own. Crystals and two
    // items give three pieces and two plus signs.
    last->plusSprite->setActive(false);
    OfferCard::arrange({scrollView, table});

    bundleLabel->setText(Translation::_(offer.bundleLabel));
    // The total is the value stated by the offer, not a sum over the pieces. A value of 500 reads
    // "x500".
    crystalsProfit->setText("x" + std::to_string(offer.crystalsValue));
}

Ref<BundlePopUpPiece> ShopBundlePopUp::addPiece(const ShownPrize& prize) const
{
    const auto piece = popUpPiece.instantiate<BundlePopUpPiece>(table->object());
    piece->spriteViewer->setupSpriteWithParameters(
        gameRunner->renderingApi()->itemsRendering().getSpriteParametersForItem(*prize.item));
    piece->quantity->setText(prize.caption);
    ChestInfo::trySetInfoButton(piece->chestInfoButton, prize.item, gameRunner);
    return piece;
}

}
