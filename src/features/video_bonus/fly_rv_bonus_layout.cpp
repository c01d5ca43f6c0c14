/*
 * Builds the pop-up of a video balloon and, as a separate template, the card of a single reward.
 * The parts are stored in the fields of the two components, which have to be set before either
 * init runs. The pop-up starts with an empty grid, and its cards are made from the template once
 * the rewards are known.
 */
#include "economy/rewards/currency_prizes_viewer.h"
#include "engine/ui/grid.h"
#include "features/video_bonus/fly_rv_bonus_piece.h"
#include "features/video_bonus/fly_rv_bonus_pop_up.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/widgets/touch_shield.h"
#include "world/art/hud/balloon_art.h"
#include "world/art/hud/shop_art.h"
#include "world/board_view/item_viewers.h"

namespace quarrytide {

namespace {
// Shared by both layouts, so that the strip and the grid cells of the pop-up fit the card.
constexpr Vector2 rewardCard{320, 480};
}

void FlyRvBonusPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1140, 800}, "", Palette::violet);
    const auto popUp = root->addComponent<FlyRvBonusPopUp>();
    Place inside = frame.inside;

    const Place cards = inside.bottom(rewardCard.y, 8);
    popUp->flyRvBonusPiece = Template(FlyRvBonusPiece::TEMPLATE);
    popUp->flyRvBonusContainer = cards.object("Rewards")->addComponent<Grid>();
    // A cell is 344 wide, a card and a gap of 24. Three cells come to 1032 and fit the frame's
    // 1140; four would need 1376.
    popUp->flyRvBonusContainer->cellWidth = rewardCard.x + 24;
    popUp->flyRvBonusContainer->pivot = Pivot::Center;
    // It lies over the strip of cards, so that a flight starts at their height. A press on a card
    // only changes its x.
    popUp->prizesViewer = CurrencyPrizesViewer::addTo(cards);
    popUp->infoField = inside.inset(70, 4).label("", {.size = 38});

    // The negative insets push the corner out over the edge of the paper.
    const Place corner = Place::within(frame.holder->widget).inset(-70, -50).top(280).left(280);
    const auto balloon = corner.picture(BalloonArt::video());
    balloon->ensureCollider(); // It sticks out of the paper, as the title does.
    balloon->object()->addComponent<TouchShield>();
    balloon->object()->addComponent<Floating>();
}

void FlyRvBonusPiece::layOut(Ref<SceneObject> root)
{
    const auto piece = root->addComponent<FlyRvBonusPiece>();
    Place card = Place(root, {}).middle(rewardCard.x, rewardCard.y);
    card.picture(ShopArt::card(Palette::violet));
    piece->nameLabel =
        card.top(ShopArt::CARD_HEAD).inset(18, 14).label("", {34, CandyLabel::LabelColor::SceneLabelColor});
    // The head above uses the full width of the card. What follows is placed in an area 22 smaller
    // on each side, so 276 wide.
    card = card.inset(22);
    piece->adButton = card.bottom(104, 8).videoButton(_("Watch"));
    piece->adButton->object()->setName("Video");
    // Larger than the item's 210, so that the glow shows around it.
    card.middle(300, 300).picture(StockArt::glow(0xfff8d0));
    piece->itemSprite = ItemViewers::addTo(card.middle(210, 210));
    piece->countLabel = card.bottom(60).right(96).label("", {52, CandyLabel::LabelColor::SceneLabelColor});
}

}
